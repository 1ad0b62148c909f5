#pragma once
#include "engine/motion/clip.hpp"
#include "engine/widgets/widgets.hpp"

// For an effect whose clip starts by itself: from its beginning, also while it is still running.
inline void show_anew(const Widget &effect) {
    effect.set_active(false);
    effect.set_active(true);
}

// A clip that is drawn for a phase of one second, at the pace of the time that the server gives that phase.
inline void play_within(Object &object, std::string_view clip, double seconds) {
    constexpr double shortest = .01;
    play_clip(object, clip, {.speed = float(1 / std::max(seconds, shortest))});
}
