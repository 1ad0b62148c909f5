#pragma once
#include "games/domino/bones/card_manager.hpp"

// The shows that go from seat to seat: a penalty for passing, the opening of the hands, and the result. The round and
// the chairs have their outcome already.
class Payout final : public Component {
  public:
    struct Share {
        int serial;
        int64_t amount;
    };

    void PassPanalty(Share collector, Share payer);
    void end_penalty(); // at once, if it is running: no amounts, and the money rolls
    void OpenBone(int place);
    void Result(const std::vector<Share> &, int winner_serial, int multiplier);

  private:
    Task penalty;

    Routine Penalty(Share collector, Share payer);
    Routine BoneOpen(int place);
    Routine Lose(Share, int winner_serial, std::optional<int> multiplier);
    Routine RollMoney(int serial, double wait);
};
