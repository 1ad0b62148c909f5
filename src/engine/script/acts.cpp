#include "engine/script/acts.hpp"
#include "engine/scene/real_time.hpp"
#include "engine/scene/stage.hpp"
#include "engine/scene/taps.hpp"

std::optional<Vec2> free_spot(const Object &object) {
    if (taps_ignored(&object))
        return {};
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

static void gather_touch_areas(const Object &object, std::vector<const Object *> &found) {
    if (!object.active())
        return;
    if (object.touch && object.touch->enabled)
        found.push_back(&object);
    for (const auto &child : object.children())
        gather_touch_areas(*child, found);
}

std::optional<Vec2> any_touch_area(std::minstd_rand &chance) {
    constexpr int tries = 12;
    std::vector<const Object *> areas;
    gather_touch_areas(stage().scene(), areas);
    gather_touch_areas(stage().survivors(), areas);
    for (int i = 0; i < tries && !areas.empty(); ++i) {
        const Object &area = *areas[chance() % areas.size()];
        const Rect rect = area.rect();
        const auto share = [&] { return float(chance() % 100) / 100; };
        const Vec2 spot = area.to_canvas()({rect.x + rect.w * share(), rect.y + rect.h * share()});
        if (pick(spot) == &area)
            return spot;
    }
    return {};
}

void pause_for(double seconds) {
    stage().focused(false);
    stage().paused(true);
    stand_still(seconds);
    stage().paused(false);
    stage().focused(true);
}
