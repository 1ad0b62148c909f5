#pragma once
#include "games/common/show/card.hpp"
#include "games/pokercommon/time_gauge.hpp"

// My first cards, of which I tap the one that all may see. When the time is over nothing is sent.
class ChoicePanel_04 final : public Component {
  public:
    void ChoicePanelOn(double time); // nothing unless I play this hand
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

    void ChoiceRandom();
    void ClickCard(int num);
};
