#pragma once
#include "engine/motion/tween.hpp"

// Moves along a quadratic curve, which bends towards `over` without touching it.

constexpr Vec2 on_curve(Vec2 from, Vec2 over, Vec2 to, float share) {
    return lerp(lerp(from, over, share), lerp(over, to, share), share);
}

// Like move_to(): from where the object is when the delay is over, in its parent's coordinates.
Tween curve_to(Object &, Vec2 over, Vec2 to, TweenOptions = {});

// A place on the canvas in the coordinates of the object's parent: where the object has to go to be there.
Vec2 beside(const Object &, Vec2 on_canvas);
