#pragma once
#include "engine/motion/clip.hpp"
#include "engine/widgets/widgets.hpp"

// An effect is an object whose clips and particles start by themselves when it is switched on.

// From its beginning, also while it is still running.
inline void replay(const Widget &effect) {
    effect.set_active(false);
    effect.set_active(true);
}

// A clip that is drawn for a phase of one second, at the pace of the time that the server gives that phase.
inline void play_within(Object &object, std::string_view clip, double seconds) {
    constexpr double shortest = .01;
    play_clip(object, clip, {.speed = float(1 / std::max(seconds, shortest))});
}

// For a holder of clones.
inline void destroy_children(const Widget &holder) {
    while (!holder->children().empty())
        holder->children().back()->destroy();
}
