/*
 * Changes a widget's alpha, colour, place, scale or angle over time. Small setters say what
 * changes; the templates below them say how: once, after a delay, back and forth, or by adding to
 * a number. The public routines mostly just join a setter to a template and choose the two ends. A
 * widget can vanish during a wait, so the templates ask for it again before they touch it or call
 * `end`, which is dropped when the widget is gone.
 */
#include "anim/wqz_coroutines.hpp"
#include "anim/glide.hpp"
#include "engine/motion/clip.hpp"

// glide() finds this overload for edges(), so each side moves by itself.
static AnchorOffsets lerp(const AnchorOffsets &a, const AnchorOffsets &b, float t) {
    return {std::lerp(a.left, b.left, t), std::lerp(a.right, b.right, t), std::lerp(a.bottom, b.bottom, t),
            std::lerp(a.top, b.top, t)};
}

namespace {

// ---- what changes

void alpha(Object &o, float a) { o.color.a = std::clamp(a, 0.f, 1.f); }
void color(Object &o, Color c) { o.color = c; }
void place(Object &o, Vec2 p) { o.position = p; }
void world_place(Object &o, Vec2 p) { o.set_world_position(p); }
void scale(Object &o, Vec2 s) { o.scale = s; }
void scale_y(Object &o, float s) { o.scale.y = s; }
void angle(Object &o, float degrees) { o.angle = degrees; }

void edges(Object &o, const AnchorOffsets &to) {
    if (!o.anchor)
        return;
    // Only sides that are anchored get a new offset. Fractions are cut towards zero: 12.8 becomes
    // 12, and -12.8 becomes -12.
    Anchor &a = *o.anchor;
    for (auto [side, off] :
         {std::pair{&a.left, to.left}, {&a.right, to.right}, {&a.bottom, to.bottom}, {&a.top, to.top}})
        if (*side)
            (*side)->off = std::trunc(off);
    o.update_anchors();
}

// ---- how

float at_once(float) { return 1; }

// With a time of 0 glide() sets nothing: the value stays as it was, and `end` is called all the
// same.
template <auto set, class V> Routine change(Widget w, V from, V to, double time, Reaction end) {
    co_await end_of_frame();
    co_await glide<set>(w, from, to, time);
    if (w)
        end();
}

template <auto set, auto curve, class V>
Routine travel(Widget w, double time, V from, V to, double delay, Reaction end) {
    co_await seconds(.0001);
    if (delay > 0)
        co_await seconds(delay);
    co_await glide<set, curve>(w, from, to, time);
    if (!w)
        co_return;
    // Matters when the time is 0 and glide() has set nothing: a fast_start move still lands on its
    // goal, while an even one leaves the object where it was.
    if (curve == fast_start)
        set(*w.object(), to);
    end();
}

// There and back. The step that ends a half may shoot over by its share.
template <auto set, auto curve = even, class V>
Routine swing(Widget w, V low, V high, double up, double down, bool rising, bool roop, int cnt) {
    co_await end_of_frame();
    double past = 0;
    // One count is a way there and back, hence two halves; the wide type keeps the doubling from
    // overflowing.
    for (int64_t halves = 0; w && (roop || halves < 2 * int64_t(cnt)); co_await end_of_frame()) {
        past += stage().delta;
        const double half = rising ? up : down;
        // A half without length counts as complete at once, which also avoids a division by zero.
        const float share = curve(half > 0 ? float(past / half) : 1);
        set(*w.object(), rising ? lerp(low, high, share) : lerp(high, low, share));
        if (past >= half) {
            // The surplus is dropped: with halves of .5 seconds and frames of .2, each half takes
            // three frames, .6 seconds.
            past = 0;
            rising = !rising;
            halves++;
        }
    }
}

// Adds to a number, back and forth, downwards first.
template <auto number> Routine rock(Widget w, double time, float way, bool roop, float speed) {
    co_await end_of_frame();
    // The way is summed up apart from the number itself, so something else may change that number
    // meanwhile without moving the turning points.
    float moved = 0;
    bool down = true;
    for (double past = 0; w && (roop || past < time); co_await end_of_frame()) {
        past += stage().delta;
        const float by = speed * float(stage().delta) * (down ? -1 : 1);
        number(*w.object()) += by;
        moved += by;
        // With way = 10 and 5 a frame, `moved` goes -5, -10, turns, then -5, 0, and turns again.
        // When the time is up, the number stays wherever it has got to.
        if (down ? moved <= -way : moved >= 0)
            down = !down;
    }
}
// These return references, as rock() adds to the number instead of setting it.
float &height(Object &o) { return o.position.y; }
float &turn(Object &o) { return o.angle; }

Routine spin(Widget w, double time, float speed, bool clockwise) {
    co_await end_of_frame();
    for (double past = 0; w && past < time; co_await tick(time - past)) {
        past += stage().delta;
        // A positive speed with clockwise lowers the angle. Steps are added whole, so the sum may
        // pass speed * time by part of a frame.
        w->angle += float(stage().delta) * (clockwise ? -speed : speed);
    }
}

} // namespace

using W = WqzCoroutines;

Routine W::AlphaChange(Widget w, bool crescendo, double totalTime, Reaction end) {
    return AlphaChange(w, 0, 1, crescendo, totalTime, std::move(end));
}

Routine W::AlphaChange(Widget w, float min, float max, bool crescendo, double totalTime, Reaction end) {
    // crescendo runs from min to max; without it the ends are swapped.
    return change<alpha>(w, crescendo ? min : max, crescendo ? max : min, totalTime, std::move(end));
}

Routine W::ObjMove(Widget w, double time, Vec2 startPos, Vec2 EndPos, Reaction end) {
    return travel<place, fast_start>(w, time, startPos, EndPos, 0, std::move(end));
}

Routine W::ObjGlobalMoveNormal(Widget w, double time, Vec2 startPos, Vec2 EndPos, Reaction end) {
    return travel<world_place, even>(w, time, startPos, EndPos, 0, std::move(end));
}

Routine W::RotateZRoop(Widget w, float speed, bool clockwise) {
    // Infinite time never runs out: the turning ends with the widget or when the routine is
    // stopped.
    return spin(w, std::numeric_limits<double>::infinity(), speed, clockwise);
}

// ---- offered, but nothing calls them

// Calls

Routine W::Delay(double totalTime) {
    // So even a delay of 0 lasts until the end of the frame.
    co_await end_of_frame();
    co_await rest(totalTime);
}
Routine W::DelayMethod(double totalTime, Reaction call) {
    co_await Delay(totalTime);
    call();
}
Routine W::DelayAniEndMethod(Widget go, Reaction call) {
    // The wait comes before the first question, so when no clip plays, the call still comes at the
    // end of a frame.
    do
        co_await end_of_frame();
    while (go && clip_playing(*go.object()));
    if (go)
        call();
}

// Alpha

Routine W::StartDealyAlphaChange(Widget w, float min, float max, bool crescendo, double totalTime, double DelayTime,
                                 Reaction end) {
    // Until the delay is over the widget keeps the alpha it has; the starting value is not set in
    // advance.
    co_await Delay(DelayTime);
    co_await glide<alpha>(w, crescendo ? min : max, crescendo ? max : min, totalTime);
    if (w)
        end();
}
Routine W::AlphaDealyChange(Widget w, bool crescendo, double totalTime, double nexttime) {
    // Fades one way, rests for nexttime and fades back: with crescendo 0 to 1, then 1 to 0.
    const float from = crescendo ? 0 : 1, to = 1 - from;
    co_await end_of_frame();
    co_await glide<alpha>(w, from, to, totalTime);
    co_await rest(nexttime);
    co_await glide<alpha>(w, to, from, totalTime);
}
Routine W::AlphaChange1(Sprite w, bool crescendo, double totalTime, Label lbMoney, Sprite BgMoney,
                        Vec2 v3PlayerinfoOrgpos, double WaitTime) {
    co_await seconds(WaitTime);
    co_await AlphaChange(w, crescendo, totalTime);
    lbMoney.set_active(false);
    BgMoney.set_active(false);
    // Whichever way the sprite has faded, it ends fully visible, at its new place.
    w.set_alpha(1);
    if (w)
        w->set_world_position(v3PlayerinfoOrgpos);
}
Routine W::AlphaOnOffLoop(Widget w, double onTime, double offTime, bool crescendo, bool roop, int cnt) {
    return swing<alpha>(w, 0.f, 1.f, onTime, offTime, crescendo, roop, cnt);
}
Routine W::AlphaMinOnOffLoop(Widget w, float minimunAlpah, double onTime, double offTime, bool crescendo, bool roop,
                             int cnt) {
    // crescendo chooses which half comes first; onTime stays the length of the rising one.
    return swing<alpha>(w, minimunAlpah, 1.f, onTime, offTime, crescendo, roop, cnt);
}

// Colours

Routine W::ColorRGBChangeLoop(Label w, Color start, Color end, double onTime, double offTime, bool roop, int cnt) {
    return swing<color>(w, start, end, onTime, offTime, true, roop, cnt);
}
Routine W::ColorRGBChangeLoop(Sprite w, Color start, Color end, double onTime, bool roop, int cnt) {
    co_await end_of_frame();
    // Each round runs from start to end and then jumps back to start. Without time glide() would
    // return without waiting, and an endless loop would hang, hence onTime > 0. When it is
    // endless, `i` stays 0 and cannot overflow.
    for (int i = 0; w && onTime > 0 && (roop || i < cnt); i += !roop)
        co_await glide<color>(w, start, end, onTime);
}

Routine W::ColorRGBBlinkLoop(Label w, Color startColor, Color endColor, double onTime, double offTime, bool roop,
                             int cnt) {
    // at_once leaves out the shades between: endColor stands for onTime, then startColor for
    // offTime.
    return swing<color, at_once>(w, startColor, endColor, onTime, offTime, true, roop, cnt);
}

// Places

Routine W::ObjMoveDelay(Widget w, double time, Vec2 startPos, Vec2 EndPos, double DelayTime, Reaction end) {
    return travel<place, fast_start>(w, time, startPos, EndPos, DelayTime, std::move(end));
}
Routine W::ObjMoveNormal(Widget w, double time, Vec2 startPos, Vec2 EndPos, Reaction end) {
    return travel<place, even>(w, time, startPos, EndPos, 0, std::move(end));
}
Routine W::ObjGlobalMove(Widget w, double time, Vec2 startPos, Vec2 EndPos, Reaction end) {
    return travel<world_place, fast_start>(w, time, startPos, EndPos, 0, std::move(end));
}
Routine W::PingPongMove(Widget w, Vec2 startPos, Vec2 EndPos, double goTime, double backTime, bool roop, int cnt,
                        Reaction end) {
    co_await swing<place>(w, startPos, EndPos, goTime, backTime, true, roop, cnt);
    // With roop the swing returns only when the widget is gone, so `end` is never called then.
    if (!w)
        co_return;
    place(*w.object(), EndPos);
    end();
}
Routine W::DownMove(Widget w, float downHeight, double totalTime, bool init, double initTimer) {
    co_await end_of_frame();
    if (!w)
        co_return;
    // Read after the wait, so a place that was set earlier in this frame counts as the start.
    const Vec2 from = w->position;
    co_await glide<place>(w, from, from - Vec2{0, downHeight}, totalTime);
    // With init the object waits at the bottom for initTimer seconds and then jumps back up.
    if (!init)
        co_return;
    co_await rest(initTimer);
    if (w)
        w->position = from;
}
Routine W::DownMoveEndMethod(Widget w, float downHeight, double totalTime, Reaction end) {
    return then(w, DownMove(w, downHeight, totalTime, false, 0), std::move(end));
}
Routine W::RainDownMove(Widget w, float rainHeight, double totalTime, bool endOff, Reaction end) {
    co_await end_of_frame();
    if (!w)
        co_return;
    // The present place is the goal: standing at y = 100 with a rainHeight of 300, the object
    // falls from 400 to 100.
    const Vec2 to = w->position;
    w.set_active(true);
    co_await glide<place>(w, to + Vec2{0, rainHeight}, to, totalTime);
    if (endOff)
        w.set_active(false);
    if (w)
        end();
}
Routine W::AnchorsWidgetMove(Widget w, double time, AnchorOffsets startPos, AnchorOffsets EndPos, Reaction end) {
    // Goes through edges(), so an object without an anchor does not move, though `end` still
    // comes.
    return travel<edges, even>(w, time, startPos, EndPos, 0, std::move(end));
}
Routine W::MoveIdling(Widget w, double effTime, Vec2 vDirection, float fDistance, bool roop, float speed) {
    co_await end_of_frame();
    Vec2 from = w ? w->position : Vec2{};
    for (double past = 0; w && (roop || past < effTime); co_await end_of_frame()) {
        past += stage().delta;
        // The length of vDirection multiplies the speed: (3, 4) at speed 1 makes 5 units a second.
        w->position += vDirection * (speed * float(stage().delta));
        if ((w->position - from).length() > fDistance) {
            // Distance counts from the last turn. With fDistance = 10 and 4 a frame it turns at
            // 12, then back at 0, so overshooting does not add up.
            from = w->position;
            speed = -speed;
        }
    }
}
Routine W::MoveYIdling(Widget w, double effTime, float idleAngle, bool roop, float speed) {
    // idleAngle is a height here: the object moves between its starting y and that much below.
    return rock<height>(w, effTime, idleAngle, roop, speed);
}

// Scale

Routine W::ScaleChange(Widget w, bool crescendo, float minScale, float maxScale, double totalTime, Reaction end) {
    return ScaleChange(w, crescendo, minScale, {maxScale, maxScale}, totalTime, true, true, std::move(end));
}
Routine W::ScaleChange(Widget w, bool crescendo, float minScale, Vec2 maxScale, double totalTime, bool bChangeX,
                       bool bChangeY, Reaction end) {
    co_await end_of_frame();
    if (!w)
        co_return;
    // An axis that is not to change gets its present scale for both ends, so the glide leaves it
    // alone.
    const Vec2 now = w->scale, min{bChangeX ? minScale : now.x, bChangeY ? minScale : now.y},
               max{bChangeX ? maxScale.x : now.x, bChangeY ? maxScale.y : now.y};
    co_await glide<scale>(w, crescendo ? min : max, crescendo ? max : min, totalTime);
    if (!w)
        co_return;
    // Sets the goal also when totalTime is 0 and the glide has done nothing.
    w->scale = crescendo ? max : min;
    end();
}
Routine W::ScaleChange1(Widget w, bool crescendo, float minScale, float maxScale, int64_t UserSerial, double totalTime,
                        double WaitTime, Reaction end) {
    co_await seconds(WaitTime);
    // A UserSerial of 0 replaces maxScale by 1.5.
    const float most = UserSerial == 0 ? 1.5f : maxScale, from = crescendo ? minScale : most,
                to = crescendo ? most : minScale;
    co_await glide<scale>(w, Vec2{from, from}, Vec2{to, to}, totalTime);
    if (!w)
        co_return;
    w->scale = {to, to};
    end();
    // Asked again, since `end` may have destroyed the widget. The scale reached lasts only until
    // `end` has returned.
    if (w)
        w->scale = {1, 1};
}
Routine W::ScaleXYChangePingPongLoop(Widget w, float minimumXY, float maximumXY, double onTime, double offTime,
                                     bool crescendo, bool roop, int cnt) {
    return swing<scale>(w, Vec2{minimumXY, minimumXY}, Vec2{maximumXY, maximumXY}, onTime, offTime, crescendo, roop,
                        cnt);
}
Routine W::ScaleYChangePingPongLoop(Widget w, float minimumY, double onTime, double offTime, bool crescendo, bool roop,
                                    int cnt) {
    // Only the height changes; scale.x keeps its value.
    return swing<scale_y>(w, minimumY, 1.f, onTime, offTime, crescendo, roop, cnt);
}

// Turns

Routine W::RotateZRoop(Widget w, double totalTime, float speed, bool clockwise, Reaction end) {
    return then(w, spin(w, totalTime, speed, clockwise), std::move(end));
}
Routine W::RotateZIdling(Widget w, double effTime, float idleAngle, bool roop, float speed) {
    // The angle swings between where it began and idleAngle degrees below that.
    return rock<turn>(w, effTime, idleAngle, roop, speed);
}
Routine W::RotateZAddRotate(Widget w, bool clockwise, float moveValue, double totalTime, Reaction end) {
    co_await end_of_frame();
    if (!w)
        co_return;
    // Both ends are fixed when the turn begins. They are not wrapped: from 350, a turn of 20
    // against the clock goes to 370, not to 10.
    co_await glide<angle>(w, w->angle, w->angle + (clockwise ? -moveValue : moveValue), totalTime);
    if (w)
        end();
}
Routine W::RotateZChange(Widget w, bool clockwise, float startRotate, float endRotate, double totalTime, Reaction end) {
    float by = std::abs(endRotate - startRotate);
    // More than a full turn is cut to its remainder: 0 to 450 turns by 90, while exactly 360
    // remains a whole turn.
    if (by > 360)
        by = std::fmod(by, 360.f);
    return change<angle>(w, startRotate, startRotate + (clockwise ? by : -by), totalTime, std::move(end));
}
