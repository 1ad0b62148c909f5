#pragma once
#include "engine/basics/geometry.hpp"

// How a card lies.
struct Pose {
    Vec2 at;
    float angle = 0, scale = 1;
    bool operator==(const Pose &) const = default;
};
