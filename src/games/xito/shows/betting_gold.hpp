#pragma once
#include "engine/motion/tween.hpp"
#include "engine/widgets/widgets.hpp"

struct ChipStack {
    int place = 0; // a chip is worth ten to this power
    int count = 0; // 1 to 10
    bool operator==(const ChipStack &) const = default;
};

// The stacks that stand for an amount, at most 14. Its first figure is partly changed into smaller chips, so that a
// round sum looks like something.
std::vector<ChipStack> chip_stacks(int64_t money);

// An amount as stacks of chips, around the object's place: the pot, or a bet on its way there.
class PF_BETTING_GOLD_04 final : public Component {
  public:
    void SetBettingGold(int64_t nMoney, bool bPot = false); // bPot: the stacks grow chip by chip from what they were
    void Clear() { SetBettingGold(0); }
    // Between two places on the canvas; from `opaque` of the way on it fades to `last_alpha`, and then it is gone.
    void fly(int64_t nMoney, Vec2 from, Vec2 to, double seconds, float opaque, float last_alpha);

    void created() override;

  private:
    Template stack{this, "stack"};
    std::vector<Sprite> m_sprGold;
    std::vector<ChipStack> shown, wanted;
    Task growing;
    Tween flight;

    void draw() const;
    Routine GoldStack();
};
