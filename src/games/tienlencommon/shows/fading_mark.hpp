#pragma once
#include "engine/widgets/digits.hpp"

// A mark of a seat that fades in and out. Its layout has it off and clear.
class FadingMark : public Component {
  public:
    void show(bool on, double seconds); // nothing if it is on its way there
    void hide_at_once();

  private:
    bool wanted = false;
};

// A seat's number of cards, which count against it.
class Score final : public FadingMark {
  public:
    void ScoreSet(int score); // nothing for a negative one
    void EnableScore(bool bEnable, double fTime) { show(bEnable, fTime); }

  private:
    Digits digits{this, "digits"};
};
using Score_02 = Score;
