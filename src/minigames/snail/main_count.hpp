#pragma once
#include "engine/motion/tween.hpp"
#include "engine/widgets/digits.hpp"

std::string minutes_and_seconds(int seconds); // 01:15; whole hours are left out

// The board over the track while bets are taken: the time left, what a win pays, and a bar that a small snail eats up.
class MainCount_Snail final : public Component {
  public:
    void SetTimerInfo(int total, int multi, int notice); // seconds of the full bar; in 1/1000; seconds of the last call
    bool SetNumber(int num);                             // true: one of the last seconds has begun
    void ShowWaiting();                                  // until the next number
    void Enable(bool bShow, double time);

    // ---- offered, but nothing calls them
    void Clear() { Timer.set_text(""); }

  private:
    Digits Timer{this, "board/time"};
    Label Msg{this, "board/message"};
    Sprite LoadingBar{this, "board/bar"};
    Widget board{this, "board"}, SnailImg{this, "board/snail"};
    int totalTime = 120, betEndNotice = 5;
    double winMulti = 1;
    int shown = -1;
    Tween running;

    void RunDown(float share);
};
