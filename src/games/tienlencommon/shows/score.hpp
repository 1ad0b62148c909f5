#pragma once
#include "engine/widgets/digits.hpp"
#include "games/common/show/fading_mark.hpp"

// A seat's number of cards, which count against it.
class Score final : public FadingMark {
  public:
    void ScoreSet(int score); // nothing for a negative one
    void EnableScore(bool bEnable, double fTime) { show(bEnable, fTime); }

  private:
    Digits digits{this, "digits"};
};
using Score_02 = Score;
