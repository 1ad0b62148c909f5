#pragma once
#include "engine/scene/component.hpp"

// Lets its object glide on after a flick, slower and slower.
class Coasting final : public Component {
  public:
    Vec2 velocity; // in world units a second
    float drag = 0;
    void fixed_step() override;
};
