#pragma once
#include "games/common/seats/player.hpp"
#include "games/domino/shows/seat_marks.hpp"

// A seat of Domino. Its marks belong to the round, like its bones: they stay when the player leaves.
class Player_07 final : public Player {
  public:
    Ref<SeatMarks> marks{this, "round"};

    void AddJackpotResult(int64_t, int64_t total, double time) override { marks->roll_amount(total, time); }

  private:
    void timer_runs(double before, double left, double whole) override;
};
