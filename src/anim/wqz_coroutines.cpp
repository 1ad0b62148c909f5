#include "anim/wqz_coroutines.hpp"
#include "engine/clip.hpp"
#include "engine/stage.hpp"

namespace {

// ---- what changes

void alpha(Object &o, float a) { o.color.a = a; }
void place(Object &o, Vec2 p) { o.position = p; }
void world_place(Object &o, Vec2 p) { o.set_world_position(p); }
void both_scales(Object &o, float s) { o.scale = {s, s}; }

// ---- how

float even(float share) { return share; }
float fast_start(float share) { return share / 2 + std::min(share, .5f); } // three quarters of the way in half the time

// From now on. The end value is set exactly; without time nothing is set.
template <auto set, auto curve = even, class V> Routine glide(Widget w, V from, V to, double time) {
    for (double past = 0; w && past < time; co_await end_of_frame()) {
        past = std::min(past + stage().delta, time);
        set(*w.object(), past == time ? to : lerp(from, to, curve(float(past / time))));
    }
}

template <auto set, class V> Routine change(Widget w, V from, V to, double time, Reaction end) {
    co_await end_of_frame();
    co_await glide<set>(w, from, to, time);
    if (w)
        end();
}

template <auto set, auto curve> Routine travel(Widget w, double time, Vec2 from, Vec2 to, double delay, Reaction end) {
    co_await seconds(.0001);
    if (delay > 0)
        co_await seconds(delay);
    co_await glide<set, curve>(w, from, to, time);
    if (!w)
        co_return;
    if (curve == fast_start)
        set(*w.object(), to);
    end();
}

Routine turn(Widget w, double time, float speed, bool clockwise) {
    co_await end_of_frame();
    for (double past = 0; w && past < time; co_await end_of_frame()) {
        past += stage().delta;
        w->angle += float(stage().delta) * (clockwise ? -speed : speed);
    }
}

Routine flip_book(Sprite img, std::string name, double hold, int first, int last, int plays, bool own_size) {
    auto show = [&](int number) {
        img.set_sprite(name + std::to_string(number));
        if (own_size)
            img.set_native_size();
    };
    co_await end_of_frame();
    show(first);
    const int count = std::max(last - first + 1, 1), all = count * std::max(plays, 1);
    double left = hold;
    for (int i = 0; img && i + 1 < all; co_await end_of_frame())
        if ((left -= stage().delta) <= 1e-6) {
            left = hold;
            show(first + ++i % count);
        }
}

} // namespace

// ---- calls

Routine WqzCoroutines::Delay(double totalTime) {
    co_await end_of_frame();
    for (double past = 0; past < totalTime; co_await end_of_frame())
        past += stage().delta;
}
Routine WqzCoroutines::DelayMethod(double totalTime, Reaction call) {
    co_await Delay(totalTime);
    call();
}

// ---- alpha

Routine WqzCoroutines::AlphaChange(Widget w, bool crescendo, double totalTime, Reaction end) {
    return AlphaChange(w, 0, 1, crescendo, totalTime, std::move(end));
}
Routine WqzCoroutines::AlphaChange(Widget w, float min, float max, bool crescendo, double totalTime, Reaction end) {
    return change<alpha>(w, crescendo ? min : max, crescendo ? max : min, totalTime, std::move(end));
}

// ---- places

Routine WqzCoroutines::ObjMove(Widget w, double time, Vec2 startPos, Vec2 EndPos, Reaction end) {
    return travel<place, fast_start>(w, time, startPos, EndPos, 0, std::move(end));
}
Routine WqzCoroutines::ObjMoveDelay(Widget w, double time, Vec2 startPos, Vec2 EndPos, double DelayTime, Reaction end) {
    return travel<place, fast_start>(w, time, startPos, EndPos, DelayTime, std::move(end));
}
Routine WqzCoroutines::ObjMoveNormal(Widget w, double time, Vec2 startPos, Vec2 EndPos, Reaction end) {
    return travel<place, even>(w, time, startPos, EndPos, 0, std::move(end));
}
Routine WqzCoroutines::ObjGlobalMove(Widget w, double time, Vec2 startPos, Vec2 EndPos, Reaction end) {
    return travel<world_place, fast_start>(w, time, startPos, EndPos, 0, std::move(end));
}
Routine WqzCoroutines::ObjGlobalMoveNormal(Widget w, double time, Vec2 startPos, Vec2 EndPos, Reaction end) {
    return travel<world_place, even>(w, time, startPos, EndPos, 0, std::move(end));
}

// ---- scale

Routine WqzCoroutines::ScaleChange(Widget w, bool crescendo, float minScale, float maxScale, double totalTime,
                                   Reaction end) {
    const float from = crescendo ? minScale : maxScale, to = crescendo ? maxScale : minScale;
    co_await end_of_frame();
    co_await glide<both_scales>(w, from, to, totalTime);
    if (!w)
        co_return;
    both_scales(*w.object(), to);
    end();
}

// ---- turns

Routine WqzCoroutines::RotateZRoop(Widget w, float speed, bool clockwise) {
    return turn(w, std::numeric_limits<double>::infinity(), speed, clockwise);
}
Routine WqzCoroutines::RotateZRoop(Widget w, double totalTime, float speed, bool clockwise, Reaction end) {
    co_await turn(w, totalTime, speed, clockwise);
    if (w)
        end();
}

// ---- pictures

Routine WqzCoroutines::AniSprite(Sprite w, std::string name, double frameSpeed, int startFrame, int endFrame,
                                 Reaction end) {
    co_await flip_book(w, name, frameSpeed, startFrame, endFrame, 1, false);
    if (w)
        end();
}
Routine WqzCoroutines::AniSprite(Sprite w, std::string name, double frameSpeed, int startFrame, int endFrame,
                                 int roopCnt, Reaction end) {
    co_await flip_book(w, name, frameSpeed, startFrame, endFrame, roopCnt, true);
    if (w)
        end();
}
Routine WqzCoroutines::AniSprite(Sprite w, std::string name, double frameSpeed, int startFrame, int endFrame, bool init,
                                 double initTimer, std::string endAnimation) {
    co_await flip_book(w, name, frameSpeed, startFrame, endFrame, 1, false);
    if (w && !endAnimation.empty())
        play_clip(*w.object(), endAnimation);
    if (!init || initTimer <= 0)
        co_return;
    for (double left = initTimer; left > 0; co_await end_of_frame())
        if ((left -= stage().delta) <= 0)
            w.set_sprite(name + std::to_string(startFrame));
}
