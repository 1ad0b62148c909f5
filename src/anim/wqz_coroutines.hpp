#pragma once
#include "engine/routine.hpp"
#include "engine/widgets.hpp"

// Animations of single widgets and objects. Each call makes a routine; its caller starts it on a host, with which it
// ends, or awaits it in a routine of its own:
//
//   start(WqzCoroutines::ObjMove(m_sprCard, .3, from, to, {this, &Card::Landed, 3}));
//   co_await WqzCoroutines::AlphaChange(m_lbTitle, false, .5);
//
// Every widget handle and every Object * will do. What is called at the end is a member function with its arguments; it
// comes a frame after the last value, and not at all when the routine was stopped or the widget or the callee has died.
//
// Steps come at the end of each frame and add the frame's time; the last one sets the end value exactly. `crescendo`
// is up, from the minimum to the maximum; not up is down, from the maximum. Loops run `cnt` times up and down, or with
// `roop` until they are stopped. Two routines on one value: the later one wins, so stop the first.
class WqzCoroutines {
  public:
    // ---- calls
    static Routine Delay(double totalTime);
    static Routine DelayMethod(double totalTime, Reaction call); // unlike after(), ends with what its host runs

    // ---- alpha
    static Routine AlphaChange(Widget, bool crescendo, double totalTime, Reaction end = {});
    static Routine AlphaChange(Widget, float min, float max, bool crescendo, double totalTime, Reaction end = {});

    // ---- places. The plain ones start fast and arrive slowly, the Normal ones keep their speed. Global: world values.
    static Routine ObjMove(Widget, double time, Vec2 startPos, Vec2 EndPos, Reaction end = {});
    static Routine ObjMoveDelay(Widget, double time, Vec2 startPos, Vec2 EndPos, double DelayTime, Reaction end = {});
    static Routine ObjMoveNormal(Widget, double time, Vec2 startPos, Vec2 EndPos, Reaction end = {});
    static Routine ObjGlobalMove(Widget, double time, Vec2 startPos, Vec2 EndPos, Reaction end = {});
    static Routine ObjGlobalMoveNormal(Widget, double time, Vec2 startPos, Vec2 EndPos, Reaction end = {});

    // ---- scale
    static Routine ScaleChange(Widget, bool crescendo, float minScale, float maxScale, double totalTime,
                               Reaction end = {});

    // ---- turns, in degrees and degrees a second
    static Routine RotateZRoop(Widget, float speed, bool clockwise); // until it is stopped
    static Routine RotateZRoop(Widget, double totalTime, float speed, bool clockwise, Reaction end = {});

    // ---- pictures: the sprites name + startFrame to name + endFrame, each for frameSpeed seconds
    static Routine AniSprite(Sprite, std::string name, double frameSpeed, int startFrame, int endFrame,
                             Reaction end = {});
    // roopCnt times, each picture in its own size
    static Routine AniSprite(Sprite, std::string name, double frameSpeed, int startFrame, int endFrame, int roopCnt,
                             Reaction end = {});
    // then plays a clip, and with `init` shows the first picture again initTimer seconds later
    static Routine AniSprite(Sprite, std::string name, double frameSpeed, int startFrame, int endFrame, bool init,
                             double initTimer, std::string endAnimation = {});
};
