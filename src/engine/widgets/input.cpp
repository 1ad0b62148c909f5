/*
 * Edits text in 16-bit units and passes on what has changed. The handle Input forwards to the
 * InputState of its object, and does nothing or returns something empty if there is none. Keys
 * come in through input_key to the one input in Focused, and go from key() to type() and insert().
 * Edits end in replace(), which moves the caret, and then changed(), which renews the UTF-8 copy
 * and calls the reactions; a replace() without changed() would leave text() stale.
 */
#include "engine/widgets/input.hpp"
#include "engine/basics/utf.hpp"
#include "engine/scene/layout.hpp"
#include "engine/scene/stage.hpp"
#include <SDL.h>

std::function<std::string(const std::string &, const std::string &, int)> typing_method;

static InputState *state_of(const Object *o) { return o ? o->get<InputState>() : nullptr; }
static bool low(char16_t c) { return c >= 0xDC00 && c < 0xE000; } // the second half of a pair
// Letters from 0x10000 on become a pair: 0x1F600 gives 0xD83D and 0xDE00.
static std::u16string units_of(char32_t c) {
    if (c < 0x10000)
        return {char16_t(c)};
    return {char16_t(0xD800 + ((c - 0x10000) >> 10)), char16_t(0xDC00 + (c & 0x3FF))};
}

// ---- the handle

void Input::bind(Part &owner, Object &root, const Attributes &given, const std::string &where) {
    Widget::bind(owner, root, given, where);
    // Reactions are added, not set, so several handles can be bound to the same input.
    if (auto *s = state_of(object())) {
        if (submit)
            s->submits.push_back(submit);
        if (change)
            s->changes.push_back(change);
    }
}
const std::string &Input::text() const {
    static const std::string none;
    auto *s = state_of(object());
    return s ? s->text() : none;
}
void Input::set_text(std::string_view text, bool notify) const {
    if (auto *s = state_of(object()))
        s->set_text(text, notify);
}
void Input::set_hint(std::string_view hint) const {
    if (auto *s = state_of(object()))
        s->hint = hint;
}
void Input::set_limit(int limit) const {
    // A text that is already longer isn't cut; the limit holds for what is typed or pasted.
    if (auto *s = state_of(object()))
        s->limit = size_t(std::max(limit, 0));
}
void Input::set_enabled(bool enabled) const {
    if (auto *s = state_of(object())) {
        touchable(*on).enabled = enabled;
        if (!enabled)
            s->focus(false);
    }
}
void Input::set_focus(bool focus) const {
    if (auto *s = state_of(object()))
        s->focus(focus);
}
bool Input::focused() const { return on && InputState::Focused && InputState::Focused->object() == on.get(); }
void Input::set_wrong(bool wrong) const {
    if (auto *s = state_of(object())) {
        s->wrong = wrong;
        s->refresh();
    }
}

// ---- writing

void InputState::created() {
    react(*object(), TouchEvent::press, {this, &InputState::OnPress});
    react(*object(), TouchEvent::drag, {this, &InputState::OnDrag});
    refresh();
}

// A wrong input shows "-wrong" even while it has the focus. Without a base name the ground is left
// alone.
void InputState::refresh() {
    if (auto *look = dynamic_cast<InputLook *>(object()->look.get()); look && !base.empty())
        look->ground.set(base + (wrong ? "-wrong" : Focused == this ? "-focus" : ""));
}

// Does nothing if the state is already right, and refuses the focus to an input that is off or
// disabled. The former input gives up the focus first, so that it changes its sprite back.
void InputState::focus(bool on) {
    if (on == (Focused == this) || (on && (!object()->live() || !object()->touch->enabled)))
        return;
    if (on && Focused)
        Focused->focus(false);
    Focused = on ? this : nullptr;
    input_composing({});
    if (on)
        select(units.size(), units.size());
    // Without a window, as when headless, SDL's text input is left alone.
    if (stage().window) {
        if (on)
            SDL_StartTextInput();
        else
            SDL_StopTextInput();
    }
    refresh();
}

std::string InputState::part(size_t begin, size_t end) const {
    return to_utf8(std::u16string_view(units).substr(begin, end - begin));
}

// Stays put at either end. If the new place is the second half of a pair, it goes one further in
// the same direction: from behind a pair at 3 and 4, that is from 5, to 4 and on to 3.
size_t InputState::step(size_t at, int by) const {
    if (by < 0 ? at == 0 : at >= units.size())
        return at;
    at += by;
    return at < units.size() && low(units[at]) ? at + by : at;
}

void InputState::select(size_t a, size_t c) {
    anchor = a;
    caret = c;
    // OnPress measures from this time whether a press is the second of two.
    touched = stage().now;
}

void InputState::replace(size_t begin, size_t end, std::u16string_view with) {
    units.replace(begin, end - begin, with);
    select(begin + with.size(), begin + with.size());
}

// The same text again leaves caret and selection as they are. Neither limit nor kind is checked
// here.
void InputState::set_text(std::string_view text, bool notify) {
    if (text == as_utf8)
        return;
    replace(0, units.size(), to_utf16(text));
    changed(notify);
}

// The copy is renewed before the reactions run, so they read the new text, and one that sets the
// same text again ends here instead of going round.
void InputState::changed(bool notify) {
    std::string now = to_utf8(units);
    if (now == as_utf8)
        return;
    as_utf8 = std::move(now);
    if (std::exchange(wrong, false))
        refresh();
    if (notify)
        for (auto called = changes; auto &c : called)
            stage().guard(c);
}

// For typed letters and pastes: drops what the kind doesn't allow and cuts the rest to the limit.
// If nothing is left, the selection stays as it was.
void InputState::insert(std::u16string_view text) {
    std::u16string fitting;
    for (char16_t c : text) {
        const bool sign = c < ' ' || c == 0x7F || (c >= 0xF700 && c <= 0xF703) || c == 0xF728; // keys, not letters
        const bool wanted = kind == InputKind::number  ? c >= '0' && c <= '9'
                            : kind == InputKind::email ? c > ' ' && c < 0x7F
                                                       : true;
        if (!sign && wanted)
            fitting += c;
    }
    if (limit > 0) {
        // The selection is about to go, so its units are free: with limit 10, 8 units and 3 of
        // them selected, 5 others remain and there is room for 5.
        const size_t others = units.size() - (to() - from()), room = limit > others ? limit - others : 0;
        if (fitting.size() > room)
            fitting.resize(room > 0 && low(fitting[room]) ? room - 1 : room);
    }
    if (fitting.empty())
        return;
    replace(from(), to(), fitting);
    changed(true);
}

// A line break that doesn't fit falls through to insert(), which drops it.
void InputState::type(char32_t letter) {
    if (letter == '\n' && (limit == 0 || units.size() < limit)) { // no keyboard sends it: the input's owner does
        replace(from(), to(), u"\n");
        return changed(true);
    }
    if (typing_method && kind == InputKind::text && letter > ' ') {
        // The method sees all that stands before the selection, and its answer replaces everything
        // up to the selection's end, as it may alter earlier letters. An answer that exceeds the
        // limit is dropped together with the key.
        const std::u16string composed = to_utf16(typing_method(part(0, from()), to_utf8(units_of(letter)), int(limit)));
        if (!composed.empty()) {
            if (const size_t rest = units.size() - to(); limit == 0 || composed.size() + rest <= limit) {
                replace(0, to(), composed);
                changed(true);
            }
            return;
        }
    }
    insert(units_of(letter));
}

void InputState::key(const KeyPress &k) {
    // With shift the anchor stays and the selection grows or shrinks; without it both ends meet at
    // the new place.
    auto go = [&](size_t to) { select(k.shift ? anchor : to, to); };
    // Takes the selection if there is one, else one character in the direction of by. Cut passes
    // 0, since it has made sure of a selection.
    auto erase = [&](int by) {
        const size_t other = caret != anchor ? anchor : step(caret, by);
        if (other != caret) {
            replace(std::min(caret, other), std::max(caret, other), {});
            changed(true);
        }
    };
    // Left and right without shift only collapse a selection to its start or end.
    const bool selected = caret != anchor && !k.shift;
    auto *look = dynamic_cast<InputLook *>(object()->look.get());
    switch (k.key) {
    case Key::letter: return type(k.letter);
    case Key::backspace: return erase(-1);
    case Key::del: return erase(1);
    case Key::left: return go(selected ? from() : step(caret, -1));
    case Key::right: return go(selected ? to() : step(caret, 1));
    case Key::up: return go(look ? look->index_beside(caret, -1) : 0);
    case Key::down: return go(look ? look->index_beside(caret, 1) : units.size());
    case Key::home: return go(0);
    case Key::end: return go(units.size());
    case Key::select_all: return select(0, units.size());
    case Key::copy:
    case Key::cut:
        // A secret text can't be copied or cut, but pasting into it works.
        if (caret == anchor || secret)
            return;
        SDL_SetClipboardText(part(from(), to()).c_str());
        if (k.key == Key::cut)
            erase(0);
        return;
    case Key::paste:
        if (char *text = SDL_GetClipboardText()) {
            // Pasted text passes the same filter and limit as typed letters; SDL wants its string
            // freed afterwards.
            insert(to_utf16(text));
            SDL_free(text);
        }
        return;
    case Key::tab: return next(this, k.shift ? -1 : 1);
    case Key::enter:
        for (auto called = submits; auto &s : called)
            stage().guard(s);
        return;
    default: return;
    }
}

// Goes on to the next input of the tree that can be touched, or to the first one.
void InputState::next(const InputState *from, int by) {
    std::vector<InputState *> all;
    for (Object *root : {&stage().scene(), &stage().survivors()})
        root->each_below([&](Object &o) {
            if (auto *s = o.live() ? state_of(&o) : nullptr; s && reached(o))
                all.push_back(s);
        });
    if (all.empty())
        return;
    const auto me = std::ranges::find(all, from);
    // Adding all.size() keeps the sum from going below zero: from the first of three, by -1 gives
    // 0 + 3 - 1 = 2, the last. An unknown or null start leads to the first input.
    const size_t at = me == all.end() ? 0 : size_t(me - all.begin()) + all.size() + size_t(by);
    InputState &other = *all[at % all.size()];
    other.focus(true);
    // The whole text is selected, so that typing replaces it.
    other.select(0, other.units.size());
}

void InputState::OnPress() {
    auto *look = dynamic_cast<InputLook *>(object()->look.get());
    // Must be worked out before focus(), which would make this input the focused one and renew
    // touched.
    const bool again = Focused == this && stage().now - touched < .35;
    focus(true);
    const size_t at = look ? std::min(look->index_at(*object(), pointer().at), units.size()) : units.size();
    if (again && at == caret) { // pressed twice: the word
        // Only spaces end a word: in "abc def" a double press at 5 selects 4 to 7.
        auto blank = [&](size_t i) { return units[i] == ' '; };
        size_t begin = at, end = at;
        while (begin > 0 && !blank(begin - 1))
            begin--;
        while (end < units.size() && !blank(end))
            end++;
        select(begin, end);
    } else
        select(at, at);
}

// The anchor stays where the press has set it, so the selection stretches from there to the
// pointer.
void InputState::OnDrag() {
    if (auto *look = dynamic_cast<InputLook *>(object()->look.get()))
        select(anchor, look->index_at(*object(), pointer().at));
}

// What lies over an input keeps the keys from it as well.
bool input_key(const KeyPress &k) {
    InputState *s = InputState::Focused.get();
    // Enter without a submit reaction isn't taken, which leaves it to the caller.
    const bool takes = s && reached(*s->object()) && !(k.key == Key::enter && s->submits.empty());
    if (takes)
        s->key(k);
    else if (k.key == Key::tab)
        InputState::next(s, 1);
    return takes;
}
void input_pressed(const Object *o) {
    if (InputState *s = InputState::Focused.get(); s && s->object() != o)
        s->focus(false);
}
void input_composing(std::string_view text) {
    if (InputState *s = InputState::Focused.get())
        if (auto *look = dynamic_cast<InputLook *>(s->object()->look.get()))
            look->composed = text;
}

// ---- in layouts

static const ElementKind input_kind("input", [](Object &o, const Attributes &a) {
    auto look = std::make_unique<InputLook>();
    auto &state = o.add_component<InputState>();
    state.base = a.text("sprite", "input");
    state.hint = layout_words(a.text("hint"));
    state.limit = size_t(a.number("limit"));
    state.secret = a.flag("secret");
    // The order of the words must match that of InputKind, as the index is cast to it.
    state.kind = InputKind(a.choice("kind", std::array{"text", "number", "email"}, 0));
    state.set_text(layout_words(a.text("text")), false);
    // Set directly, since refresh() finds the look only after it has been moved into the object
    // below.
    look->ground.set(state.base);
    look->style = {.size = a.number("font", 24), .codes = false};
    look->wrap = a.flag("wrap");
    const Vec2 inset = a.pair("inset", {look->left, look->right});
    look->left = inset.x;
    look->right = inset.y;
    if (look->ground.info)
        o.size = look->ground.info->size;
    o.look = std::move(look);
    touchable(o).drags = true;
});
