#include "engine/scene/stage.hpp"
#include "engine/scene/taps.hpp"
#include "engine/scene/touch_state.hpp"
#include "engine/widgets/input.hpp"

static constexpr float drag_starts = 8;  // canvas units
static constexpr double double_tap = .4; // seconds

TouchState &touch_state() {
    static TouchState s;
    return s;
}
const Pointer &pointer() { return touch_state().pointer; }
const std::vector<KeyPress> &keys() { return touch_state().keys; }
bool key_pressed(Key k) {
    return std::ranges::any_of(keys(), [k](const KeyPress &p) { return p.key == k; });
}

void ignore_taps() { touch_state().taps_from = stage().now + double_tap; }
void ignore_taps(Object &area) { area.taps_from = stage().now + double_tap; }

static bool ignored(const Object *on, double when) {
    double from = touch_state().taps_from;
    for (; on; on = on->parent())
        from = std::max(from, on->taps_from);
    return when < from;
}
bool taps_ignored(const Object *on) { return ignored(on, stage().now); }

Touch &touchable(Object &o) {
    if (!o.touch)
        o.touch = std::make_unique<Touch>();
    return *o.touch;
}
void react(Object &o, TouchEvent event, Reaction r) { touchable(o).entries.push_back({event, std::move(r)}); }

// A reaction may destroy the object or change its list of reactions.
static void fire(Weak<Object> o, TouchEvent event) {
    if (!o || !o->touch)
        return;
    auto entries = o->touch->entries;
    for (auto &e : entries)
        if (e.event == event)
            stage().guard(e.reaction);
}

static void press_enter_button() {
    Weak<Object> button;
    for (Object *root : {&stage().scene(), &stage().survivors()})
        root->each_below([&](Object &o) {
            if (auto *b = o.live() && o.touch ? o.get<ButtonState>() : nullptr; b && b->enter && reached(o))
                button = &o;
        });
    fire(button, TouchEvent::tap);
}

void TouchState::handle_events() {
    keys.clear();
    pointer.pressed = pointer.released = pointer.second_pressed = false;
    pointer.wheel = 0;
    pointer.moved = {};
    // After a hitch one click a frame: what looks at the pointer in its update() sees each of them, in order. Those that
    // are ignored don't wait.
    const auto click =
        taps_ignored() ? events.end() : std::ranges::find(events, InputEvent::release, &InputEvent::kind);
    const auto later = click == events.end() ? click : click + 1;
    const std::vector<InputEvent> now(events.begin(), later);
    events.erase(events.begin(), later);
    for (const InputEvent &e : now) {
        const bool answers = e.kind == InputEvent::press || e.kind == InputEvent::second_press ||
                             (e.kind == InputEvent::key && (e.pressed.key == Key::enter || e.pressed.key == Key::back));
        if (answers && taps_ignored())
            continue;
        switch (e.kind) {
        case InputEvent::move: move(e.at); break;
        case InputEvent::press:
            move(e.at);
            press();
            break;
        case InputEvent::release:
            move(e.at);
            release();
            break;
        case InputEvent::second_press: pointer.second_pressed = true; break;
        case InputEvent::wheel: pointer.wheel += e.wheel_by; break;
        case InputEvent::key:
            keys.push_back(e.pressed);
            if (!input_key(e.pressed) && e.pressed.key == Key::enter)
                press_enter_button();
            break;
        }
    }
    if (!(pointer.down && dragging) &&
        (!now.empty() || stage().frames % 8 == 0)) // things move below a pointer at rest, too
        hover();
}

void TouchState::move(Vec2 to) {
    pointer.moved += to - pointer.at;
    pointer.at = to;
    if (!pointer.down || !dragged || (to == pointer.pressed_at && !dragging))
        return;
    if (!dragging && (to - pointer.pressed_at).length() > drag_starts)
        begin_drag();
    if (dragging)
        fire(dragged, TouchEvent::drag);
}

void TouchState::begin_drag() {
    dragging = true;
    if (dragged != pointer.owner)
        fire(std::exchange(pointer.owner, dragged), TouchEvent::release);
    offs = dragged ? dragged->switched_off() : 0;
}

void TouchState::press() {
    hover();
    pointer.down = pointer.pressed = true;
    pointer.pressed_at = pointer.at;
    pressed_when = stage().now;
    dragging = false;
    Object *o = pick(pointer.at);
    pointer.owner = o;
    offs = o ? o->switched_off() : 0;
    while (o && !(o->touch && o->touch->drags))
        o = o->parent();
    dragged = o;
    input_pressed(pointer.owner.get());
    fire(pointer.owner, TouchEvent::press);
    if (dragged != pointer.owner)
        fire(dragged, TouchEvent::press);
}

void TouchState::release() {
    if (!pointer.down)
        return;
    pointer.down = false;
    pointer.released = true;
    const Weak<Object> owner = std::exchange(pointer.owner, {}), moved = std::exchange(dragged, {});
    auto there = [&] { return owner && owner->live() && owner->switched_off() == offs; };
    const bool tapped = there() && !dragging && !ignored(owner.get(), pressed_when) && owner->touch->enabled &&
                        pick(pointer.at) == owner.get();
    if (there())
        fire(owner, TouchEvent::release);
    if (dragging)
        fire(moved, TouchEvent::drop);
    if (tapped && there())
        fire(owner, TouchEvent::tap);
}

void TouchState::hover() {
    Weak<Object> now = pick(pointer.at);
    if (pointer.down && now != pointer.owner) // nobody else feels the pointer until the release
        now = nullptr;
    if (now == over)
        return;
    fire(std::exchange(over, now), TouchEvent::out);
    fire(now, TouchEvent::over);
}
