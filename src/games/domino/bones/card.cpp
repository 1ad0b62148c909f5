/*
 * Shows one bone and moves it. Changes of place here go through take, which sets position, scale
 * and angle together and then recomputes the shadow; put does so once, fly in each step of a
 * tween. A bone has one flight at a time: a new one, a put or a reset stops the one before.
 */
#include "games/domino/bones/card.hpp"
#include "anim/glide.hpp"
#include "core/config.hpp"
#include <fmt/core.h>

COMPONENT(Card_07);

namespace {
constexpr double TURN_TIME = .1;
constexpr float SHADOW_DROP = 9, LIFTED_FROM = .9f, LIFTED_DROP = 40; // the last for each unit of scale above that
} // namespace

bool Card_07::ivory() { return Config::getInt(CONFIGIDX::BONE_COLOR) != 0; }

void Card_07::show(Bone bone) {
    shown = bone;
    CardSpriteOpen();
}

void Card_07::CardSpriteOpen() {
    sprMySpr.set_sprite(shown.known() ? fmt::format("bone-{}{}-{}", ivory() ? "" : "dark-", shown.up, shown.down)
                                      : "bone-back");
}

void Card_07::reset() {
    // Motion is stopped first, or a tween still running could write over the values set below.
    flight.stop();
    stop_tweens(*object());
    object()->color.a = 1;
    show({});
    set_shade(1);
    set_on_top(false);
    RegisterBoneMark(false);
    mark_chosen(false);
    mark_open(false, false);
}

void Card_07::RegisterBoneMark(bool playable) { sprBoneSeletLight.set_active(playable); }

void Card_07::mark_chosen(bool chosen) { sprBoneSelect.set_active(chosen); }

void Card_07::mark_open(bool up_half, bool down_half) {
    sprFirst.set_active(up_half);
    sprSecond.set_active(down_half);
}

void Card_07::set_shade(float brightness) {
    // Dimming leans to blue: a brightness of .5 gives {.5, .575, .775}, and 1 gives white.
    sprMySpr.set_color({brightness, lerp(brightness, 1.f, .15f), lerp(brightness, 1.f, .55f)});
}

// ---- places

Card_07::Pose Card_07::pose() const { return {object()->position, object()->scale.x, object()->angle}; }

void Card_07::take(Pose pose) {
    object()->position = pose.at;
    object()->scale = {pose.scale, pose.scale};
    object()->angle = pose.angle;
    cast_shadow();
}

// Downwards on the screen however the bone lies, and the farther the more it is lifted.
void Card_07::cast_shadow() {
    // At scale 1.2 the drop is 9 + 40 * .3 = 21; at .9 or less it stays 9.
    const float drop = SHADOW_DROP + LIFTED_DROP * std::max(0.f, object()->scale.x - LIFTED_FROM);
    sprMySprShadow->position = Affine::placed({}, -object()->angle, {1, 1})({0, -drop});
}

void Card_07::put(Pose pose) {
    flight.stop();
    take(pose);
}

void Card_07::fly(Pose to, double seconds, Curve curve) {
    if (seconds <= 0)
        return put(to);
    // The turn is done within TURN_TIME while the move goes on: in a flight of .3 s the factor is
    // 3, so the angle is reached after a third.
    const float turning = float(std::max(1., seconds / TURN_TIME));
    const auto step = [this, from = pose(), to, turning, curve = curve ? curve : fast_start](float share) {
        take({lerp(from.at, to.at, curve(share)), lerp(from.scale, to.scale, curve(share)),
              lerp(from.angle, to.angle, std::min(1.f, share * turning))});
    };
    flight.stop();
    flight = Tween(tweens().add(*this, {.seconds = seconds, .ease = Ease::linear}, step));
}
