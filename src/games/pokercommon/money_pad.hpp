#pragma once
#include "engine/motion/tween.hpp"
#include "engine/widgets/widgets.hpp"
#include "games/pokercommon/values.hpp"

const char *bet_tone(BetKind);                  // the colour of its pad and its badge: "gold", "jade" ...
std::string stack_sprite(int place, int chips); // a chip is worth ten to the power of `place`, 0 to 8
constexpr int highest_chip_place = 8;

// An amount on the table, behind a stack of chips: a bet, the pot, a share of it. It is as wide as its text asks for.
class MoneyPad final : public Component {
  public:
    void show(int64_t amount, BetKind = BetKind::none); // nothing is shown of 0; a loss is black on a pale pad

    // Shows the amount on its way between two places on the canvas. A flight that is still under way ends first.
    void fly(int64_t amount, BetKind, Vec2 from, Vec2 to, TweenOptions, bool fades = false);
    void created() override;

  private:
    Sprite back{this, "back"}, mark{this, "mark"};
    Label text{this, "text"};
    Tween flight;
};
