#pragma once
#include "engine/widgets/widgets.hpp"

// The die that names the round's mission: thrown in the middle, it comes to rest at the table's rim.
class MissionDice final : public Component {
  public:
    void settle(); // at rest with the round's number, or out of sight
    void DiceAnimationStart();
    void blink(double seconds); // a heart has been won

  private:
    Sprite m_sprDice{this, "die"};
    Widget m_sprDice9Img{this, "glow"}; // at the resting place
    Widget m_objDiceCenterOrgPos{this, "centre"}, m_objDiceMiddlePos{this, "over"};
    Each<Widget> m_sprDiceEff{this, "rings"};

    void show_face(int pips);
    Routine Throw(int pips);
    Routine DiceAni(int pips, double seconds);
    Routine DiceMove(double seconds);
};
