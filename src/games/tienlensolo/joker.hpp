#pragma once
#include "engine/widgets/widgets.hpp"
#include "games/common/show/fading_mark.hpp"

// A mascot of Solo: the red one is mine, the blue one the opponent's. It is there while its side has the turn and when
// the cards are counted, and is happy or gives thanks at the result.
class Joker_02 final : public Component {
  public:
    enum Joker_Ani_02 { ENTER, WAIT, HIDE, HAPPY, THANKYOU, GONE };
    void StartAni(Joker_Ani_02);

  private:
    Setting<std::string> colour{this, "colour"};
    Ref<FadingMark> figure{this, "figure"};

    Routine Perform(Joker_Ani_02);
};
