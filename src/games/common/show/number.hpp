#pragma once
#include "engine/motion/tween.hpp"
#include "engine/widgets/digits.hpp"
#include "games/common/show/fading_mark.hpp"
#include "games/common/show/money_texts.hpp"

// What a player has won or lost, "+1.234K", in the digits of a gain or a loss on their dark band. It is out of sight
// until it has something to show, and keeps clear of the screen's edges.
//
//   <include file="amount" name="result" at="0 40" scale="0.75" sound="growth"/>       Ref<Number> result{this, "result"};
class Number final : public Component {
  public:
    MoneyText text_of = dotted_gain;

    void show(int64_t amount);                                   // at once
    void pop(int64_t amount, double delay = 0);                  // whole, but rising into its place
    void roll(int64_t amount, double seconds, double delay = 0); // from the amount before it, with the layout's sound
    void Clear();                                                // it fades away, and counts 0
    int64_t getGold() const { return _nGold; }                   // where it ends
    bool shown() const { return body->stays(); }

  private:
    int64_t _nGold = 0, _nGold_old = 0;
    Tween rolling;
    bool begun = false; // the delay of that is over
    Setting<std::string> sound{this, "sound"};
    Setting<float> widest{this, "widest", 0}; // in its parent's units: a longer one shrinks; 0: no limit
    Ref<FadingMark> body{this, "body"};
    Sprite sprBg{this, "body/band"};
    Digits digits{this, "body/digits"};

    void count(float share);
    void write(int64_t amount);
};
