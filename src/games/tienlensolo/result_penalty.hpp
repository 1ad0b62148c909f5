#pragma once
#include "engine/widgets/digits.hpp"
#include "engine/widgets/particles.hpp"
#include "games/tienlencommon/cards/card_manager.hpp"
#include "games/tienlensolo/scoring.hpp"

// The panel that ends a game of Solo. The loser's cards turn one by one and are counted, each item flies into the
// multiplier, and with the result the ante rolls up to what is lost.
class ResultPenalty_02 final : public Component {
  public:
    struct Times {
        double card, item, extra; // from one to the next; before the last two kinds of items
    };

    void SetAnti(int64_t);
    void show(const Scoring &); // at once, as it ends
    void count(const Scoring &, Times);
    void NumStart(const Scoring &, double seconds);

    // ---- further shows, which no message starts yet
    void AntiSet(int cards, double seconds);                     // the ante's label counts up to so many antes
    void startCountAni(const Scoring &);                         // the number of cards flies in like an item
    Routine ResultMove(double delay, double seconds, int place); // the money goes to that seat and fades

  private:
    int64_t m_nAnti = 0;
    int64_t _nowMulti = 1, m_nMulti = 1, _nGold = 0; // where the rolls start and end
    int64_t endLbMoney = 0;
    Tween pRoll;

    Ref<CardManager> cards{this, "/round/cards"};
    Widget resultPanel{this, "panel"}, m_numPanel{this, "panel/money"};
    Label m_lbAnti{this, "panel/ante"};
    Widget m_objMultiScale{this, "panel/multiplier"}, m_sprMultiEff1{this, "panel/multiplier/glow"};
    Widget m_sprMultiEff2{this, "panel/multiplier/rays"};
    Digits multiplier{this, "panel/multiplier/digits"}, money{this, "panel/money/digits"};
    Particles openDummy{this, "turning"};
    Template pfMulti{this, "item"}, pfMark{this, "mark"};
    Widget items{this, "items"};

    void write_multiplier(int64_t);
    void roll_multiplier(float share);
    void roll_money(float share);
    void roll_ante(float share);
    Vec2 source(const Scoring::Item &, int place) const;
    TableCard *card_of_item(const Scoring::Item &, int place) const; // the last one; null if the hand lacks it
    void _setHistory(const Scoring::Item &, int place);
    Routine Count(Scoring, Times);
    Routine TurnCards(int place, double step);
    Routine ShowItem(Scoring::Item, int place, int64_t makes);
};
