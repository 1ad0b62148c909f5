#pragma once
#include "engine/motion/routine.hpp"
#include "engine/widgets/widgets.hpp"

// Animations of single widgets and objects. Each call makes a routine; its caller starts it on a host, with which it
// ends, or awaits it in a routine of its own:
//
//   start(WqzCoroutines::ObjMove(m_sprCard, .3, from, to, {this, &Card::Landed, 3}));
//   co_await WqzCoroutines::AlphaChange(m_lbTitle, false, .5);
//
// Every widget handle and every Object * will do. `end` is a member function with its arguments; it is called a frame
// after the last value, and not at all when the routine was stopped or the widget or the callee has died.
//
// Steps come at the end of each frame and add the frame's time; the last one sets the end value exactly. With
// `crescendo` a value rises from its minimum to its maximum, without it falls from there. Loops go there and back `cnt`
// times, or until they are stopped with `roop`. Of two routines on one value the later one wins: stop the first.
struct AnchorOffsets {
    float left, right, bottom, top;
};
class WqzCoroutines {
  public:
    static Routine AlphaChange(Widget, bool crescendo, double totalTime, Reaction end = {});
    static Routine AlphaChange(Widget, float min, float max, bool crescendo, double totalTime, Reaction end = {});

    // The plain moves start fast and arrive slowly, the Normal ones are even; Global: in world values.
    static Routine ObjMove(Widget, double time, Vec2 startPos, Vec2 EndPos, Reaction end = {});
    static Routine ObjGlobalMoveNormal(Widget, double time, Vec2 startPos, Vec2 EndPos, Reaction end = {});

    // Turns are in degrees, and degrees a second.
    static Routine RotateZRoop(Widget, float speed, bool clockwise); // until it is stopped

    // The sprites name + startFrame to name + endFrame, each for frameSpeed seconds.
    static Routine AniSprite(Sprite, std::string name, double frameSpeed, int startFrame, int endFrame,
                             Reaction end = {});
    static Routine SpriteFillAmount(Sprite, float startValue, float EndValue, bool crescendo, double time, bool roop,
                                    Reaction end = {});

    // ---- offered, but nothing calls them

    // Calls
    static Routine Delay(double totalTime);
    static Routine DelayMethod(double totalTime, Reaction call); // unlike after(), ends with what its host runs
    static Routine DelayAniEndMethod(Widget go, Reaction call);  // as soon as no clip plays on it

    // Alpha
    static Routine StartDealyAlphaChange(Widget, float min, float max, bool crescendo, double totalTime,
                                         double DelayTime, Reaction end = {});
    static Routine AlphaDealyChange(Widget, bool crescendo, double totalTime, double nexttime); // and after it back
    static Routine AlphaChange1(Sprite, bool crescendo, double totalTime, Label lbMoney, Sprite BgMoney,
                                Vec2 v3PlayerinfoOrgpos, double WaitTime); // money that vanishes: all goes back
    static Routine AlphaOnOffLoop(Widget, double onTime, double offTime, bool crescendo, bool roop, int cnt);
    static Routine AlphaMinOnOffLoop(Widget, float minimunAlpah, double onTime, double offTime, bool crescendo,
                                     bool roop, int cnt);

    // Colours. A label goes there and back; a sprite begins anew each time and keeps the end colour.
    static Routine ColorRGBChangeLoop(Label, Color start, Color end, double onTime, double offTime, bool roop, int cnt);
    static Routine ColorRGBChangeLoop(Sprite, Color start, Color end, double onTime, bool roop, int cnt);
    static Routine ColorRGBBlinkLoop(Label, Color startColor, Color endColor, double onTime, double offTime, bool roop,
                                     int cnt); // first the end colour, nothing between them

    // Places
    static Routine ObjMoveDelay(Widget, double time, Vec2 startPos, Vec2 EndPos, double DelayTime, Reaction end = {});
    static Routine ObjMoveNormal(Widget, double time, Vec2 startPos, Vec2 EndPos, Reaction end = {});
    static Routine ObjGlobalMove(Widget, double time, Vec2 startPos, Vec2 EndPos, Reaction end = {});
    static Routine PingPongMove(Widget, Vec2 startPos, Vec2 EndPos, double goTime, double backTime, bool roop, int cnt,
                                Reaction end = {}); // rests at EndPos
    static Routine DownMove(Widget, float downHeight, double totalTime, bool init,
                            double initTimer); // `init`: and back
    static Routine DownMoveEndMethod(Widget, float downHeight, double totalTime, Reaction end);
    static Routine RainDownMove(Widget, float rainHeight, double totalTime, bool endOff, Reaction end = {}); // appears
    static Routine AnchorsWidgetMove(Widget, double time, AnchorOffsets startPos, AnchorOffsets EndPos,
                                     Reaction end = {}); // in whole units, of the sides that its layout docks
    static Routine MoveIdling(Widget, double effTime, Vec2 vDirection, float fDistance, bool roop, float speed);
    static Routine MoveYIdling(Widget, double effTime, float idleAngle, bool roop, float speed); // bobs so far down

    // Scale
    static Routine ScaleChange(Widget, bool crescendo, float minScale, float maxScale, double totalTime,
                               Reaction end = {});
    static Routine ScaleChange(Widget, bool crescendo, float minScale, Vec2 maxScale, double totalTime, bool bChangeX,
                               bool bChangeY, Reaction end = {});
    static Routine ScaleChange1(Widget, bool crescendo, float minScale, float maxScale, int64_t UserSerial,
                                double totalTime, double WaitTime, Reaction end = {}); // then at once to its own size;
                                                                                       // of the player 0 to 1.5
    static Routine ScaleXYChangePingPongLoop(Widget, float minimumXY, float maximumXY, double onTime, double offTime,
                                             bool crescendo, bool roop, int cnt);
    static Routine ScaleYChangePingPongLoop(Widget, float minimumY, double onTime, double offTime, bool crescendo,
                                            bool roop, int cnt); // up to 1

    // Turns
    static Routine RotateZRoop(Widget, double totalTime, float speed, bool clockwise, Reaction end = {});
    static Routine RotateZIdling(Widget, double effTime, float idleAngle, bool roop, float speed); // rocks
    static Routine RotateZAddRotate(Widget, bool clockwise, float moveValue, double totalTime, Reaction end = {});
    static Routine RotateZChange(Widget, bool clockwise, float startRotate, float endRotate, double totalTime,
                                 Reaction end = {}); // by the difference; unlike the others `clockwise` adds

    // Pictures
    static Routine AniSprite(Sprite, std::string name, double frameSpeed, int startFrame, int endFrame, int roopCnt,
                             Reaction end = {}); // so many times, each picture in its own size
    static Routine AniSprite(Sprite, std::string name, double frameSpeed, int startFrame, int endFrame, bool init,
                             double initTimer, std::string endAnimation = {}); // then a clip; `init`: then the first
                                                                               // picture again, initTimer later
    static Routine AniSpriteEnd(Sprite, std::string name, double frameSpeed, int startFrame, int endFrame, int endSet);
    static Routine AniSpriteChange(Sprite, std::string name, double frameSpeed, int startFrame, int endFrame,
                                   int roopCnt, int ChangeFrame, double ChangeSpeed); // so long before that picture
    // Pictures 0 to maxFrame effCnt times; `rooping`: then roopStart + 1 to roopEnd, with BG behind them; `objDisable`:
    // at last it vanishes, slowly with objDisableAlpha.
    static Routine EffSprite(Sprite, std::string name, int effCnt, double frameSpeed, int maxFrame, Widget BG,
                             bool rooping, bool infiniteRoop, int roopStart, int roopEnd, int roopCnt, bool objDisable,
                             bool objDisableAlpha);
    static Routine SpriteActive(Sprite, bool activeOff, double offTime); // shown, and for so long

    // How much of a sprite is drawn
    static Routine SpriteFillAmount(Sprite, bool crescendo, double time, bool roop, Reaction end = {});
};
