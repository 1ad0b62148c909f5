/*
 * Passes animation calls on to the clip functions for the figure's object and does nothing, or
 * gives 0, once that object is gone. Skins need a memory of each part's own sprite, which
 * FigureSkin keeps on the same object.
 */
#include "engine/motion/figure.hpp"
#include "engine/scene/stage.hpp"

void Figure::play(std::string_view animation, bool loop, int track) const {
    clear(track);
    queue(animation, loop, track);
}
void Figure::queue(std::string_view animation, bool loop, int track) const {
    if (on)
        queue_clip(*on, animation, {.track = track, .loop = loop});
}
void Figure::clear(int track) const {
    if (on)
        undo_clips(*on, track);
}
double Figure::length(std::string_view animation) const { return on ? clip_length(*on, animation) : 0; }
void Figure::set_speed(float speed) const {
    if (auto *set = on ? on->get<ClipSet>() : nullptr)
        set->speed = speed;
}

void Figure::set_skin(std::string_view skin) const {
    if (!on || !stage().atlases)
        return;
    auto *worn = on->get<FigureSkin>();
    if (!worn) {
        worn = &on->add_component<FigureSkin>();
        // Taken once, before the first skin, while sprites still bear their own names; parts added
        // later are not dressed.
        on->each_below([&](Object &o) {
            if (const std::string &name = Sprite(&o).sprite(); !name.empty())
                worn->pieces.push_back({o, name});
        });
    }
    if (worn->worn == skin)
        return;
    worn->worn = skin;
    for (auto &p : worn->pieces) {
        // Built from the base, so "body" goes from "body-red" to "body-blue", not to
        // "body-red-blue".
        const std::string dressed = p.base + "-" + worn->worn;
        Sprite(p.object.get()).set_sprite(stage().atlases->has(dressed) ? dressed : p.base);
    }
}
