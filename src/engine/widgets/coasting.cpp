/*
 * Moves its object by its velocity in fixed steps and slows it by the drag, until it is so slow
 * that it stops.
 */
#include "engine/widgets/coasting.hpp"
#include "engine/scene/stage.hpp"

COMPONENT(Coasting);

void Coasting::fixed_step() {
    if (velocity == Vec2{})
        return;
    const auto step = float(stage().delta);
    object()->set_world_position(object()->world_position() + velocity * step);
    // A large drag or step would make the factor negative and turn the object back; at 0 it just
    // stops.
    velocity = velocity * std::max(0.f, 1 - drag * step);
    if (velocity.length() < 1e-4f)
        velocity = {};
}
