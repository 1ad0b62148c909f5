#pragma once
#include "games/common/show/card.hpp"
#include "games/pokercommon/time_gauge.hpp"

// My first cards, of which I tap the one that all may see. When the time is over nothing is sent.
class ChoicePanel_04 final : public Component {
  public:
    void ChoicePanelOn(double time); // for so long it is shown whenever I play this hand and have my cards
    void settle();
    void ChoicePaneOff();

    void created() override;

  private:
    struct Offer : Part {
        Button holder{this, ""};
        Ref<Card> card{this, "card"};
    };
    Widget panel{this, "panel"};
    Each<Offer> objCards{this, "panel/cards"};
    Ref<TimeGauge> sprTimebar{this, "panel/time"};
    double ends = 0; // by the stage's clock; 0: I am not asked

    void ChoiceRandom();
    void ClickCard(int num);
};
