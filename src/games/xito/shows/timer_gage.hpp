// Offered, but nothing calls it.
#pragma once
#include "engine/motion/tween.hpp"
#include "engine/widgets/widgets.hpp"
#include "games/xito/measures.hpp"

// A clock on a seat's photo: its face empties while a line sweeps round. The table's own turns are told by the bar.
class TimerGage_04 final : public Component {
  public:
    void SetTimerGage(float timerPer); // shows it with this share of the time gone
    void TimerStart(double time);      // it runs down, and goes
    void hide();

  private:
    Sprite sprTimerBG{this, "face"}, sprTimerLine{this, "line"};
    RoundSquare_04 cRSquare;
    Tween running;
};
