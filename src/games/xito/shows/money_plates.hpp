// Offered, but nothing calls it.
#pragma once
#include "games/common/seats/player.hpp"
#include "games/pokercommon/money_pad.hpp"

// Amounts in figures that lie in front of a seat, or fly between its money, its bet and its share of a result. Xi To's
// own hands are told in chips; these are for whoever wants the figures.
class MoneyPlates final : public Component {
  public:
    void BetAction(int64_t betMoney, int64_t sumBetMoney, double betSpeed); // from the money to the bet
    void TipAction(int64_t tipMoney, Vec2 to, double time);
    // Between two places on the canvas. Where it `is_paid`, the amount adds to the seat's share when it lands.
    void ResultMoneyTakeAction(bool is_paid, int64_t actionMoney, double time, Vec2 startPos, Vec2 endPos,
                               double delayTime);
    void ResultMoneySum(int64_t resSumMoney, double time);       // the share lies on, as a bet does
    void ResultMoneySumSecond(int64_t resSumMoney, double time); // or goes into the money that the chair has now
    void ReByIn();                                               // the money blinks, and rolls to the chair's
    void clear();

  private:
    Ref<Player> seat{this, "../.."};
    Ref<MoneyPad> bet{this, "bet"}, result{this, "result"}, flying{this, "flying"};
    int64_t tempResSumMoney = 0;

    Vec2 bet_place() const { return bet->object()->canvas_position(); }
    void SumEndGetMoney(int64_t sumMoney);
    void WinResActionEnd(int64_t money);
};
