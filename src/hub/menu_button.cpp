/*
 * Turns the server's button states and counts into looks, and scales menu buttons as they are
 * touched.
 */
#include "hub/menu_button.hpp"
#include "core/codes.hpp"
#include "engine/motion/tween.hpp"

COMPONENT(ItemMainBtn);

void set_state(const Button &button, Byte nBTNSTATE) {
    using enum __BTNSTATE;
    button.set_active(nBTNSTATE != INVISIBLE);
    // INVISIBLE leaves the enabled flag as it was.
    if (nBTNSTATE == ENABLE || nBTNSTATE == DISABLE)
        button.set_enabled(nBTNSTATE == ENABLE);
}

void set_count(const Widget &badge, int nWaiting) {
    // Asked before set_active changes the answer: going from 0 to 3 makes the badge pop up, going
    // from 3 to 5 only changes its number.
    const bool appears = nWaiting > 0 && !badge->active();
    badge.set_active(nWaiting > 0);
    Label(badge->find("count")).set_text(nWaiting > 0 ? std::to_string(nWaiting) : "");
    if (!appears)
        return;
    badge->scale = {};
    scale_to(*badge.object(), {1, 1}, {.ease = Ease::out_back});
}

static constexpr float larger = 1.03f, smaller = .97f;

static void scale(Object &o, float to, double seconds) {
    // A press can come while the button still grows, and two tweens would then pull at one scale.
    // The name limits the stop to touch tweens.
    stop_tweens(o, "touch");
    scale_to(o, {to, to}, {.seconds = seconds, .name = "touch"});
}

void ItemMainBtn::created() {
    object()->each_below([this](Object &area) {
        if (!area.touch)
            return;
        react(area, TouchEvent::over, {this, &ItemMainBtn::OnItemOver});
        react(area, TouchEvent::out, {this, &ItemMainBtn::OnItemLeave});
        react(area, TouchEvent::press, {this, &ItemMainBtn::OnPress});
        react(area, TouchEvent::release, {this, &ItemMainBtn::OnRelease});
    });
}

void ItemMainBtn::OnItemOver() {
    over = true;
    scale(*object(), larger, .3);
}
void ItemMainBtn::OnItemLeave() {
    over = false;
    scale(*object(), 1, .3);
}
void ItemMainBtn::OnPress() { scale(*object(), smaller, .06); }
// Back to 1.03 if the pointer is still over it, or to 1 if it has left during the press.
void ItemMainBtn::OnRelease() { scale(*object(), over ? larger : 1, .12); }
