#include "games/pokercommon/squeeze_cover.hpp"
#include "engine/motion/tween.hpp"
#include "engine/scene/touch.hpp"

COMPONENT(SqueezeCover);

static constexpr float limitMaxX = 45, limitMinX = -135, limitMaxY = 185, limitMinY = -55;
static constexpr float vPower = 10, dragValue = 20, fastest = 2;
static constexpr Vec2 untouched_velocity{.7f, -.1f};

float SqueezeCover::light_at(Vec2 offset) {
    // Towards the far limits the light needs the same last stretch as towards the near ones.
    const float across = (offset.x >= 0 ? offset.x : limitMaxX + limitMinX - offset.x) / limitMaxX;
    const float upright = (offset.y > 0 ? offset.y - limitMaxY - limitMinY : -offset.y) / -limitMinY;
    return std::max({across, upright, 0.f});
}

void SqueezeCover::created() { react(*object(), TouchEvent::press, {this, &SqueezeCover::CheckMouseDown}); }

void SqueezeCover::lay(Vec2 rest, bool glowing) {
    stop_tweens(*object());
    stop_tweens(*sprLightCover.object());
    object()->position = sprLightCover->position = CheckPos = rest;
    object()->color.a = 1;
    sprLightCover.set_active(glowing);
    sprLightCover.set_alpha(0);
    body->velocity = flick = {};
    checkMoveStart = false;
    set_movable(false);
}

void SqueezeCover::set_movable(bool movable) {
    touchable(*object()).enabled = movable;
    checkDragOn &= movable;
}

void SqueezeCover::CheckMouseDown() {
    checkDragOn = true;
    clickPos = pointer().in(*object()->parent());
    pressed();
}

void SqueezeCover::update() {
    if (!checkDragOn)
        return;
    const Vec2 offset = pointer().in(*object()->parent()) - clickPos;
    flick = CheckPos + offset - object()->position;
    object()->position = CheckPos + offset;
    sprLightCover.set_alpha(std::min(light_at(offset), 1.f));
    checkDragOn = pointer().down;
    if (light_at(offset) >= 1)
        uncovered();
}

double SqueezeCover::fling() {
    const auto speed = [](float way) { return std::clamp(way / vPower, -fastest, fastest); };
    checkMoveStart = true;
    set_movable(false);
    body->drag = dragValue;
    body->velocity = flick == Vec2{} ? untouched_velocity : Vec2{speed(flick.x), speed(flick.y)};
    fade_to(*object(), 0, {.seconds = 1, .ease = Ease::linear});

    const double rise = sprLightCover->active() ? (1 - sprLightCover.alpha()) / 2 : 0;
    fade_to(*sprLightCover.object(), 1, {.seconds = rise, .ease = Ease::linear});
    return rise;
}
