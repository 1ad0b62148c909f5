#include "anim/wqz_coroutines.hpp"
#include "engine/clip.hpp"
#include "engine/stage.hpp"

namespace {

// ---- what changes

void alpha(Object &o, float a) { o.color.a = std::clamp(a, 0.f, 1.f); }
void color(Object &o, Color c) { o.color = c; }
void place(Object &o, Vec2 p) { o.position = p; }
void world_place(Object &o, Vec2 p) { o.set_world_position(p); }
void scale(Object &o, Vec2 s) { o.scale = s; }
void scale_y(Object &o, float s) { o.scale.y = s; }
void angle(Object &o, float degrees) { o.angle = degrees; }
void fill(Object &o, float share) { Sprite(&o).set_fill(share); }

// ---- how

float even(float share) { return share; }
float fast_start(float share) { return share / 2 + std::min(share, .5f); } // three quarters of the way in half the time

Wait tick(double left) { return {Wait::end, left}; } // after a long frame, what was due first ends first

// From one value to another, beginning now. The last step is exact; without time nothing is set.
template <auto set, auto curve = even, class V> Routine glide(Widget w, V from, V to, double time) {
    for (double past = 0; w && past < time; co_await tick(time - past)) {
        past += stage().delta;
        set(*w.object(), past >= time ? to : lerp(from, to, curve(float(past / time))));
    }
}

Routine then(Widget w, Routine animation, Reaction end) {
    co_await std::move(animation);
    if (w)
        end();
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

// There and back. The step that ends a half may shoot over by its share.
template <auto set, class V>
Routine swing(Widget w, V low, V high, double up, double down, bool rising, bool roop, int cnt) {
    co_await end_of_frame();
    double past = 0;
    for (int64_t halves = 0; w && (roop || halves < 2 * int64_t(cnt)); co_await end_of_frame()) {
        past += stage().delta;
        const double half = rising ? up : down;
        const float share = half > 0 ? float(past / half) : 1;
        set(*w.object(), rising ? lerp(low, high, share) : lerp(high, low, share));
        if (past >= half) {
            past = 0;
            rising = !rising;
            halves++;
        }
    }
}

Routine rest(double time) {
    for (double past = 0; past < time; co_await tick(time - past))
        past += stage().delta;
}

Routine spin(Widget w, double time, float speed, bool clockwise) {
    co_await end_of_frame();
    for (double past = 0; w && past < time; co_await tick(time - past)) {
        past += stage().delta;
        w->angle += float(stage().delta) * (clockwise ? -speed : speed);
    }
}

// A picture is held for whole frames; what it was late is not made up for.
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

using W = WqzCoroutines;

// ---- calls

Routine W::Delay(double totalTime) {
    co_await end_of_frame();
    co_await rest(totalTime);
}
Routine W::DelayMethod(double totalTime, Reaction call) {
    co_await Delay(totalTime);
    call();
}
Routine W::DelayAniEndMethod(Widget go, Reaction call) {
    do
        co_await end_of_frame();
    while (go && clip_playing(*go.object()));
    if (go)
        call();
}

// ---- alpha

Routine W::AlphaChange(Widget w, bool crescendo, double totalTime, Reaction end) {
    return AlphaChange(w, 0, 1, crescendo, totalTime, std::move(end));
}
Routine W::AlphaChange(Widget w, float min, float max, bool crescendo, double totalTime, Reaction end) {
    return change<alpha>(w, crescendo ? min : max, crescendo ? max : min, totalTime, std::move(end));
}
Routine W::StartDealyAlphaChange(Widget w, float min, float max, bool crescendo, double totalTime, double DelayTime,
                                 Reaction end) {
    co_await Delay(DelayTime);
    co_await glide<alpha>(w, crescendo ? min : max, crescendo ? max : min, totalTime);
    if (w)
        end();
}
Routine W::AlphaDealyChange(Widget w, bool crescendo, double totalTime, double nexttime) {
    const float from = crescendo ? 0 : 1, to = 1 - from;
    co_await end_of_frame();
    co_await glide<alpha>(w, from, to, totalTime);
    co_await rest(nexttime);
    co_await glide<alpha>(w, to, from, totalTime);
}
Routine W::AlphaOnOffLoop(Widget w, double onTime, double offTime, bool crescendo, bool roop, int cnt) {
    return swing<alpha>(w, 0.f, 1.f, onTime, offTime, crescendo, roop, cnt);
}
Routine W::AlphaMinOnOffLoop(Widget w, float minimunAlpah, double onTime, double offTime, bool crescendo, bool roop,
                             int cnt) {
    return swing<alpha>(w, minimunAlpah, 1.f, onTime, offTime, crescendo, roop, cnt);
}

// ---- colours

Routine W::ColorRGBChangeLoop(Label w, Color start, Color end, double onTime, double offTime, bool roop, int cnt) {
    return swing<color>(w, start, end, onTime, offTime, true, roop, cnt);
}
Routine W::ColorRGBChangeLoop(Sprite w, Color start, Color end, double onTime, bool roop, int cnt) {
    co_await end_of_frame();
    for (int i = 0; w && onTime > 0 && (roop || i < cnt); i += !roop)
        co_await glide<color>(w, start, end, onTime);
}

// ---- places

Routine W::ObjMove(Widget w, double time, Vec2 startPos, Vec2 EndPos, Reaction end) {
    return travel<place, fast_start>(w, time, startPos, EndPos, 0, std::move(end));
}
Routine W::ObjMoveDelay(Widget w, double time, Vec2 startPos, Vec2 EndPos, double DelayTime, Reaction end) {
    return travel<place, fast_start>(w, time, startPos, EndPos, DelayTime, std::move(end));
}
Routine W::ObjMoveNormal(Widget w, double time, Vec2 startPos, Vec2 EndPos, Reaction end) {
    return travel<place, even>(w, time, startPos, EndPos, 0, std::move(end));
}
Routine W::ObjGlobalMove(Widget w, double time, Vec2 startPos, Vec2 EndPos, Reaction end) {
    return travel<world_place, fast_start>(w, time, startPos, EndPos, 0, std::move(end));
}
Routine W::ObjGlobalMoveNormal(Widget w, double time, Vec2 startPos, Vec2 EndPos, Reaction end) {
    return travel<world_place, even>(w, time, startPos, EndPos, 0, std::move(end));
}
Routine W::PingPongMove(Widget w, Vec2 startPos, Vec2 EndPos, double goTime, double backTime, bool roop, int cnt,
                        Reaction end) {
    co_await swing<place>(w, startPos, EndPos, goTime, backTime, true, roop, cnt);
    if (!w)
        co_return;
    place(*w.object(), EndPos);
    end();
}
Routine W::MoveYIdling(Widget w, double effTime, float idleAngle, bool roop, float speed) {
    co_await end_of_frame();
    float moved = 0;
    bool down = true;
    for (double past = 0; w && (roop || past < effTime); co_await end_of_frame()) {
        past += stage().delta;
        const float by = speed * float(stage().delta) * (down ? -1 : 1);
        w->position.y += by;
        moved += by;
        if (down ? moved <= -idleAngle : moved >= 0)
            down = !down;
    }
}

// ---- scale

Routine W::ScaleChange(Widget w, bool crescendo, float minScale, float maxScale, double totalTime, Reaction end) {
    return ScaleChange(w, crescendo, minScale, {maxScale, maxScale}, totalTime, true, true, std::move(end));
}
Routine W::ScaleChange(Widget w, bool crescendo, float minScale, Vec2 maxScale, double totalTime, bool bChangeX,
                       bool bChangeY, Reaction end) {
    co_await end_of_frame();
    if (!w)
        co_return;
    const Vec2 now = w->scale, min{bChangeX ? minScale : now.x, bChangeY ? minScale : now.y},
               max{bChangeX ? maxScale.x : now.x, bChangeY ? maxScale.y : now.y};
    co_await glide<scale>(w, crescendo ? min : max, crescendo ? max : min, totalTime);
    if (!w)
        co_return;
    w->scale = crescendo ? max : min;
    end();
}
Routine W::ScaleXYChangePingPongLoop(Widget w, float minimumXY, float maximumXY, double onTime, double offTime,
                                     bool crescendo, bool roop, int cnt) {
    return swing<scale>(w, Vec2{minimumXY, minimumXY}, Vec2{maximumXY, maximumXY}, onTime, offTime, crescendo, roop,
                        cnt);
}
Routine W::ScaleYChangePingPongLoop(Widget w, float minimumY, double onTime, double offTime, bool crescendo, bool roop,
                                    int cnt) {
    return swing<scale_y>(w, minimumY, 1.f, onTime, offTime, crescendo, roop, cnt);
}

// ---- turns

Routine W::RotateZRoop(Widget w, float speed, bool clockwise) {
    return spin(w, std::numeric_limits<double>::infinity(), speed, clockwise);
}
Routine W::RotateZRoop(Widget w, double totalTime, float speed, bool clockwise, Reaction end) {
    return then(w, spin(w, totalTime, speed, clockwise), std::move(end));
}
Routine W::RotateZAddRotate(Widget w, bool clockwise, float moveValue, double totalTime, Reaction end) {
    co_await end_of_frame();
    if (!w)
        co_return;
    co_await glide<angle>(w, w->angle, w->angle + (clockwise ? -moveValue : moveValue), totalTime);
    if (w)
        end();
}
Routine W::RotateZChange(Widget w, bool clockwise, float startRotate, float endRotate, double totalTime, Reaction end) {
    float by = std::abs(endRotate - startRotate);
    if (by > 360)
        by = std::fmod(by, 360.f);
    return change<angle>(w, startRotate, startRotate + (clockwise ? by : -by), totalTime, std::move(end));
}

// ---- pictures

Routine W::AniSprite(Sprite w, std::string name, double frameSpeed, int startFrame, int endFrame, Reaction end) {
    return then(w, flip_book(w, name, frameSpeed, startFrame, endFrame, 1, false), std::move(end));
}
Routine W::AniSprite(Sprite w, std::string name, double frameSpeed, int startFrame, int endFrame, int roopCnt,
                     Reaction end) {
    return then(w, flip_book(w, name, frameSpeed, startFrame, endFrame, roopCnt, true), std::move(end));
}
Routine W::AniSprite(Sprite w, std::string name, double frameSpeed, int startFrame, int endFrame, bool init,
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
Routine W::AniSpriteEnd(Sprite w, std::string name, double frameSpeed, int startFrame, int endFrame, int endSet) {
    co_await flip_book(w, name, frameSpeed, startFrame, endFrame, 1, false);
    w.set_sprite(name + std::to_string(endSet));
}

// ---- filling

Routine W::SpriteFillAmount(Sprite w, bool crescendo, double time, bool roop, Reaction end) {
    return SpriteFillAmount(w, 0, 1, crescendo, time, roop, std::move(end));
}
Routine W::SpriteFillAmount(Sprite w, float startValue, float EndValue, bool crescendo, double time, bool roop,
                            Reaction end) {
    const float from = crescendo ? startValue : EndValue, to = crescendo ? EndValue : startValue;
    co_await end_of_frame();
    do
        co_await glide<fill>(w, from, to, time);
    while (roop && w && time > 0);
    if (!w)
        co_return;
    w.set_fill(to);
    end();
}
