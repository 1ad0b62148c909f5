#pragma once
#include "engine/motion/tween.hpp"
#include "engine/widgets/particles.hpp"
#include "games/common/show/fading_mark.hpp"
#include "games/tienlencommon/cards/card_manager.hpp"

// The banner of a hand that wins at once. Where several have one, each banner goes on to its player and stays there.
class SPJokbo final : public Component {
  public:
    static constexpr double SHOWN = 3; // seconds; less where the next hand comes sooner
    void SetSPJokbo(PATTERN, double startDelay, double shown, bool textMove, int player);
    void show_at(PATTERN, int player); // at once, where it stays
    void give_way();                   // to the hands that are opened: what is left of its show lies below them
    void Clear();

    Particles coinEff{this, "coins"}; // for prizes that have no ceremony

  private:
    Ref<CardManager> cards{this, "/round/cards"};
    Ref<FadingMark> body{this, "body"};
    Widget sprChar{this, "body/character"}, sprBack{this, "body/rays"};
    Sprite sprText{this, "body/word"};

    bool dress(PATTERN); // false: no hand that has a banner
    Routine StartSPJokbo(PATTERN, double startDelay, double shown, bool textMove, int player);
};
