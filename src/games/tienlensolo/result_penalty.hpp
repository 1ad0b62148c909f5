#pragma once
#include "engine/widgets/digits.hpp"
#include "engine/widgets/particles.hpp"
#include "games/common/show/fading_mark.hpp"
#include "games/tienlencommon/cards/card_manager.hpp"
#include "games/tienlensolo/scoring.hpp"

// The panel that ends a game of Solo. The loser's cards turn one by one and are counted, each item flies into the
// multiplier, and with the result the ante rolls up to what is lost.
class ResultPenalty_02 final : public Component {
  public:
    struct Times {
        double card, item, extra; // from one to the next; before the thirteen cards' item and the heart
        double item_starts(const Scoring &, size_t index) const;
    };

    void SetAnti(int64_t);
    void show(const Scoring &); // at once, as it ends; without a loser the panel fades away
    void count(const Scoring &, Times);
    void NumStart(const Scoring &, double seconds, double delay = 0);
    void endAnti();           // the multiplier flares up
    void SetRemainCardInfo(); // the panel, with nothing counted

    // ---- offered, but nothing calls them
    void AntiSet(int cards, double seconds);                     // the ante's label counts up to so many antes
    void StartCntAni(double rollTime, double delay);             // the multiplier rolls to what it is, and pulses
    void startCountAni(const Scoring &);                         // the number of cards flies in like an item
    Routine ResultMove(double delay, double seconds, int place); // the money goes to that seat and fades
    void _playEarthQuake();

  private:
    int64_t m_nAnti = 0;
    int64_t _nowMulti = 1, m_nMulti = 1, _nGold = 0; // where the rolls start and end
    int64_t endLbMoney = 0;
    int spinning = 0; // the digit that stands for a rolling multiplier below ten
    Tween pRoll;

    Ref<CardManager> cards{this, "/round/cards"};
    Ref<FadingMark> all{this, ""}, items{this, "items"};
    Widget objMain{this, "/round"};
    Widget resultPanel{this, "panel"}, m_numPanel{this, "panel/money"};
    Label m_lbAnti{this, "panel/ante"};
    Widget m_objMultiScale{this, "panel/multiplier"}, m_sprMultiEff1{this, "panel/multiplier/glow"};
    Widget m_sprMultiEff2{this, "panel/multiplier/rays"};
    Digits multiplier{this, "panel/multiplier/digits"}, money{this, "panel/money/digits"};
    Sprite pHeartDummy{this, "spare-heart"};
    Particles openDummy{this, "turning"}, flare{this, "panel/multiplier/flare"};
    Template pfMulti{this, "item"}, pfMark{this, "mark"};

    void Clear(bool has_cards); // without them their marks go, too
    void write_multiplier(int64_t);
    void roll_multiplier(float share);
    void _penatlyScale();
    void roll_money(float share);
    void roll_ante(float share);
    Vec2 source(const Scoring::Item &, int place) const;
    TableCard *card_of_item(const Scoring::Item &, int place) const; // the last one; null if the hand lacks it
    void _setHistory(const Scoring::Item &, int place);
    Routine TurnCards(int place, double step);
    Routine ShowItem(Scoring::Item, int place, int64_t makes, double delay, double card_step);
    Routine FlySpareHeart(Vec2 from, int factor);
    Vec2 multiplier_place() const { return resultPanel->position + m_objMultiScale->position; }
    void _raisePenlaty(int64_t makes);
    void PenaltyRoll(double seconds, double delay);
};
