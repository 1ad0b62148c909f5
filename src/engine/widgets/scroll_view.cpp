/*
 * Scrolls content within a window. Each frame update reads the wheel, lets the flick or the goal
 * move the offset unless the pointer holds it, and then fit measures the content, places it and
 * adjusts the bar. The offset at counts from the beginning and comes to rest between low and high;
 * a drag or a flick may carry it beyond them, and move brings it back.
 */
#include "engine/widgets/scroll_view.hpp"
#include "engine/scene/stage.hpp"
#include "engine/scene/touch_state.hpp"

COMPONENT(ScrollBox);

static constexpr double friction = 2, pull = 12; // a second: of a flick, and of what draws the view to a place
static constexpr double give = 3;                // beyond an end the view follows the pointer by a third
static constexpr double notch = 120;             // of the wheel

static ScrollBox *state_of(const Object *o) { return o ? o->get<ScrollBox>() : nullptr; }

void ScrollView::to_end() const {
    if (auto *s = state_of(object())) {
        // Measures first, so that end() counts what was added since the last frame.
        s->fit();
        s->scroll_to(s->end());
    }
}
bool ScrollView::at_end() const {
    auto *s = state_of(object());
    return s && s->at_end();
}

void ScrollBox::created() {
    Object &o = *object();
    if (!content) {
        o.add("content").pivot = {0, 1};
        static_cast<Widget &>(content) = o.find("content");
    }
    if (!o.panel)
        o.panel = std::make_unique<Panel_>();
    react(o, TouchEvent::press, {this, &ScrollBox::OnPress});
    react(o, TouchEvent::drag, {this, &ScrollBox::OnDrag});
    react(o, TouchEvent::drop, {this, &ScrollBox::OnDrop});
    bar.on_move({this, &ScrollBox::OnBar});
    if (endless) {
        // Without ends the clamps let every offset pass, and fit leaves high alone.
        high = std::numeric_limits<double>::infinity();
        low = -high;
        bar.set_active(false);
    }
    fit();
}

void ScrollBox::disabled() {
    held.reset();
    goal.reset();
    velocity = 0;
}

bool ScrollBox::at_end() const { return at > high - length() / 10; }

void ScrollBox::scroll_to(double to, bool glide) {
    to = std::clamp(to, low, high);
    velocity = 0;
    goal.reset();
    if (glide) {
        // Glides over one window at most: with a window of 300, from 0 to 2000 it jumps to 1700
        // first.
        at = std::clamp(at, to - length(), to + length());
        goal = to;
    } else
        at = to;
    // Otherwise update would take the jump for speed while the view is held.
    seen = at;
    if (held)
        held = at - pointed();
}

void ScrollBox::shift(double by) {
    at += by;
    seen += by;
    if (goal)
        *goal += by;
    if (held)
        *held += by;
}

// ---- each frame

void ScrollBox::update() {
    turn_wheel();
    const double seconds = stage().delta;
    // While held, the speed follows that of the drag, smoothed; at 60 frames a second each frame
    // counts for about .39. It is what the flick starts with.
    if (!held)
        move(seconds);
    else if (seconds > 0)
        velocity += ((at - seen) / seconds - velocity) * (1 - std::exp(-30 * seconds));
    seen = at;
    fit();
}

void ScrollBox::move(double seconds) {
    const double window = length(), to = std::clamp(goal.value_or(at), low, high);
    if (!goal && at == to) {
        // Free flight, slowed by friction: a speed of 1000 carries it 500 in all. Beyond an end,
        // the next frame takes the spring below.
        const double left = std::exp(-friction * seconds);
        at = std::clamp(at + velocity * (1 - left) / friction, low - window / 6, high + window / 6);
        velocity = std::abs(velocity) < 5 ? 0 : velocity * left;
        return;
    }
    // A spring without swinging, exact for steps of any length.
    velocity = std::clamp(velocity, -6 * window, 6 * window);
    const double away = at - to, push = velocity + pull * away, left = std::exp(-pull * seconds);
    at = to + (away + push * seconds) * left;
    velocity = (velocity - pull * push * seconds) * left;
    // The spring alone would only come ever closer, so the last bit is skipped and the goal
    // dropped.
    if (std::abs(at - to) < .5 && std::abs(velocity) < 5) {
        at = to;
        velocity = 0;
        goal.reset();
    }
}

void ScrollBox::turn_wheel() {
    if (pointer().wheel == 0 || held)
        return;
    // The innermost box under the pointer takes the wheel; those around it stay still.
    const Object *o = pick(pointer().at);
    while (o && !o->get<ScrollBox>())
        o = o->parent();
    // Counts from the goal if there is one, so that quick notches add up.
    if (o == object())
        goal = std::clamp(goal.value_or(at) - pointer().wheel * notch, low, high);
}

void ScrollBox::fit() {
    if (!content)
        return;
    Object &o = *object(), &c = *content.object();
    const Rect window = o.rect(), own = c.rect();
    const double longer = std::max(0.f, (across ? own.w * c.scale.x : own.h * c.scale.y) - length());
    if (!endless && longer != high) {
        const double before = std::exchange(high, longer);
        // Compares with the old end, since the new one has already moved away. The first filling
        // jumps, later ones glide.
        if (follow && at > before - length() / 10)
            scroll_to(high, before > 0);
        if (at > high + length() / 2)
            at = high;
    }
    // Only what is shown is rounded; at keeps its fractions, or slow movements would get lost.
    const double pixels = std::abs(o.to_canvas().d) * stage().pixels(); // all letters in it stay as sharp as they are
    const auto shown = float(pixels > 0 ? std::round(at * pixels) / pixels : at);
    if (across)
        c.position.x = window.x - shown - own.x * c.scale.x;
    else
        c.position.y = window.y + window.h + shown - (own.y + own.h) * c.scale.y;
    o.panel->clip = window;
    touchable(o).drags = high > low;
    bar.set_size(length() / (length() + float(high)));
    // Without notifying, or OnBar would call scroll_to and end every flick and glide.
    bar.set_value(high > 0 ? float(at / high) : 0, false);
}

// ---- pointer and bar

double ScrollBox::pointed() const {
    const Vec2 p = pointer().in(*object());
    return across ? -p.x : p.y;
}

void ScrollBox::OnPress() { // catches what is moving, and that is no tap
    if (velocity == 0 && !goal)
        return;
    velocity = 0;
    touch_state().begin_drag();
    OnDrag();
}

void ScrollBox::OnDrag() {
    const double rest = std::clamp(at, low, high);
    // Undoes the give: 20 beyond an end count as 60 of the pointer's way, so the view does not
    // jump when it is caught there.
    if (!held)
        held = rest + (at - rest) * give - pointed();
    goal.reset();
    const double to = *held + pointed(), inside = std::clamp(to, low, high);
    at = inside + (to - inside) / give;
}

// The velocity stays, and move goes on with it.
void ScrollBox::OnDrop() { held.reset(); }

void ScrollBox::OnBar() { scroll_to(bar.value() * high); }
