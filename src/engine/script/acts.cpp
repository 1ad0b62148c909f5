#include "engine/script/acts.hpp"
#include "engine/scene/real_time.hpp"
#include "engine/scene/stage.hpp"

std::optional<Vec2> free_spot(const Object &object) {
    const Rect area = object.rect();
    const Affine place = object.to_canvas();
    if (reached(object))
        return place(area.center());

    constexpr int steps = 12; // across and up
    std::vector<Vec2> free;
    Vec2 sum;
    for (int i = 0; i < steps * steps; ++i) {
        const Vec2 share = Vec2{float(i % steps) + .5f, float(i / steps) + .5f} / steps;
        if (const Vec2 spot = place({area.x + area.w * share.x, area.y + area.h * share.y}); pick(spot) == &object) {
            free.push_back(spot);
            sum += spot;
        }
    }
    if (free.empty())
        return {};
    return std::ranges::min(free, {},
                            [middle = sum / float(free.size())](Vec2 spot) { return (spot - middle).length(); });
}

void pause_for(double seconds) {
    stage().focused(false);
    stage().paused(true);
    stand_still(seconds);
    stage().paused(false);
    stage().focused(true);
}
