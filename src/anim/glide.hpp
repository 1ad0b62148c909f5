#pragma once
#include "engine/scene/stage.hpp"

// What the widget animations are made of: steps at the end of each frame that add the frame's time.

inline Wait tick(double left) { return {Wait::end, left}; } // after a long frame, what was due first ends first

inline float even(float share) { return share; }
inline float fast_start(float share) { return share / 2 + std::min(share, .5f); } // three quarters in half the time

// From one value to another, beginning now. The last step is exact; without time nothing is set.
template <auto set, auto curve = even, class V> Routine glide(Widget w, V from, V to, double time) {
    for (double past = 0; w && past < time; co_await tick(time - past)) {
        past += stage().delta;
        set(*w.object(), past >= time ? to : lerp(from, to, curve(float(past / time))));
    }
}

inline Routine rest(double time) {
    for (double past = 0; past < time; co_await tick(time - past))
        past += stage().delta;
}

inline Routine then(Widget w, Routine animation, Reaction end) {
    co_await std::move(animation);
    if (w)
        end();
}
