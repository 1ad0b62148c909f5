/*
 * Keeps the value of a scroll bar between 0 and 1, draws its thumb and turns presses and drags
 * into new values. ScrollBar is the handle; it finds the ScrollBarState of its object at each call
 * and answers with 0 and 1 if there is none. OnPress notes in held where the thumb was taken, and
 * OnDrag relies on that to compute the value it gives to set, which tells the listeners.
 */
#include "engine/widgets/scroll_bar.hpp"
#include "engine/scene/layout.hpp"
#include "engine/scene/stage.hpp"

static ScrollBarState *state_of(const Object *o) { return o ? o->get<ScrollBarState>() : nullptr; }

void ScrollBar::bind(Part &owner, Object &root, const Attributes &given, const std::string &where) {
    Widget::bind(owner, root, given, where);
    if (moved)
        on_move(moved);
}
float ScrollBar::value() const {
    auto *s = state_of(object());
    return s ? s->value : 0;
}
float ScrollBar::size() const {
    auto *s = state_of(object());
    return s ? s->size : 1;
}
void ScrollBar::set_value(float value, bool notify) const {
    if (auto *s = state_of(object()))
        s->set(value, notify);
}
void ScrollBar::set_size(float size) const {
    if (auto *s = state_of(object()))
        s->size = std::clamp(size, 0.f, 1.f);
}
void ScrollBar::on_move(Reaction r) const {
    if (auto *s = state_of(object()))
        s->moves.push_back(std::move(r));
}

void ScrollBarState::created() {
    react(*object(), TouchEvent::press, {this, &ScrollBarState::OnPress});
    react(*object(), TouchEvent::drag, {this, &ScrollBarState::OnDrag});
}

void ScrollBarState::set(float to, bool notify) {
    to = std::clamp(to, 0.f, 1.f);
    // Nobody is called if the value stays the same. The loop runs over a copy, so a reaction may
    // add another one to moves.
    if (std::exchange(value, to) != to && notify)
        for (auto called = moves; auto &m : called)
            m();
}

bool ScrollBarState::across() const { return object()->size.x > object()->size.y; }

Rect ScrollBarState::thumb() const {
    const Rect r = object()->rect();
    const float length = std::max(r.w, r.h), thick = std::min(r.w, r.h);
    // The thumb is at least three times as long as thick, but not longer than the bar. On 300 by
    // 12 a size of .05 would give 15, so it is 36, and at value .5 it begins at 132.
    const float long_ = std::clamp(length * size, std::min(length, 3 * thick), length), off = (length - long_) * value;
    return across() ? Rect{r.x + off, r.y, long_, r.h} : Rect{r.x, r.y + r.h - off - long_, r.w, long_};
}

float ScrollBarState::place() const {
    const Rect r = object()->rect();
    const Vec2 p = pointer().in(*object());
    // Counted from the left or from the top, where value 0 is.
    return across() ? p.x - r.x : r.y + r.h - p.y;
}

void ScrollBarState::OnPress() {
    const Rect t = thumb(), r = object()->rect();
    const float begin = across() ? t.x - r.x : r.y + r.h - t.y - t.h, length = std::max(t.w, t.h);
    held = place() - begin;
    if (held < 0 || held > length) { // beside the thumb: it jumps there
        // Held by its middle, the thumb comes to stand centered on the pointer, as far as the ends
        // allow.
        held = length / 2;
        OnDrag();
    }
}

void ScrollBarState::OnDrag() {
    // The way the thumb can go. If it fills the bar there is none, and nothing to divide by.
    const float room = std::max(object()->size.x, object()->size.y) - std::max(thumb().w, thumb().h);
    if (room > 0)
        set((place() - held) / room, true);
}

namespace {
class ScrollBarLook final : public Look {
  public:
    SpriteLook track, thumb;
    void draw(Object &o, Painter &p) override {
        track.draw(p, o.rect(), {});
        if (auto *s = state_of(&o); s->size < 1)
            thumb.draw(p, s->thumb(), {o.color.r, o.color.g, o.color.b, 1});
    }
};

const ElementKind kind("scrollbar", [](Object &o, const Attributes &a) {
    auto look = std::make_unique<ScrollBarLook>();
    look->track.set(a.text("sprite"));
    look->thumb.set(a.text("thumb", "thumb"));
    o.look = std::move(look);
    auto &state = o.add_component<ScrollBarState>();
    state.value = a.number("value");
    state.size = a.number("shows", 1);
    touchable(o).drags = true;
});
} // namespace
