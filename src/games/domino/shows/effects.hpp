#pragma once
#include "engine/motion/clip.hpp"
#include "engine/motion/tween.hpp"
#include "engine/widgets/widgets.hpp"

// For an effect whose clip starts by itself: from its beginning, also while it is still running.
inline void show_anew(const Widget &effect) {
    effect.set_active(false);
    effect.set_active(true);
}

// The glow of a pad, if it has one, comes and goes once.
inline void WinGoldEff(double Movetime, double Waittime, Object &Pad) {
    if (Object *glow = Pad.find("MoneyWinEff")) {
        glow->color.a = 0;
        fade_to(*glow, 1, {.seconds = Movetime / 2, .delay = Waittime, .times = 2, .swing = true});
    }
}

// A chip on its way at the result.
struct resultMoneySet_07 {
    Weak<Object> resultGO;
    int64_t money = 0, endMoney = 0;
    Vec2 endPos;
    int bIdx = 0; // a button's number
};

// A clip that is drawn for a phase of one second, at the pace of the time that the server gives that phase.
inline void play_within(Object &object, std::string_view clip, double seconds) {
    constexpr double shortest = .01;
    play_clip(object, clip, {.speed = float(1 / std::max(seconds, shortest))});
}
