#pragma once
#include "engine/widgets/digits.hpp"

// The time for arranging: a clock beside my open hand, or one in the middle of the table while I wait.
class Timer_05 final : public Component {
  public:
    void GameTimer(double seconds); // takes the place of one that runs
    void stop();
    void beside_hand(bool);
    double left() const;

    bool bRoundstart = false; // lines have been compared at this table: the time runs out quietly
    Reaction time_is_up;

    void update() override;

  private:
    std::optional<double> deadline;
    int shown = -1; // seconds
    bool at_hand = false;
    Setting<Vec2> hand_place{this, "beside-hand"};
    Widget clock{this, "clock"};
    Sprite ring{this, "clock/ring"};
    Digits spr_TimeCount{this, "clock/count"};

    void show_second(int);
};
