// Offered, but nothing calls it.
#include "games/xito/shows/money_plates.hpp"
#include "engine/motion/clip.hpp"
#include "engine/motion/still.hpp"

COMPONENT(MoneyPlates);

// The only place that sets the running share back to zero; without it the next results would add
// to the old ones.
void MoneyPlates::clear() {
    still(*object());
    tempResSumMoney = 0;
    for (MoneyPad *pad : {bet.get(), result.get(), flying.get()})
        pad->show(0);
}

// sumBetMoney is the whole bet after this one, and replaces the figure on landing instead of being
// added to it.
void MoneyPlates::BetAction(int64_t betMoney, int64_t sumBetMoney, double betSpeed) {
    flying->fly(betMoney, BetKind::none, seat->money_place(), bet_place(),
                {.seconds = betSpeed, .done = {this, &MoneyPlates::SumEndGetMoney, sumBetMoney}});
}

void MoneyPlates::TipAction(int64_t tipMoney, Vec2 to, double time) {
    flying->fly(tipMoney, BetKind::none, seat->money_place(), to, {.seconds = time});
}

// An unpaid amount leaves the bet at once and lands as 0, so the share stays as it was. With a
// share of 300, a paid 200 makes it 500.
void MoneyPlates::ResultMoneyTakeAction(bool is_paid, int64_t actionMoney, double time, Vec2 startPos, Vec2 endPos,
                                        double delayTime) {
    if (!is_paid)
        bet->show(0);
    flying->fly(actionMoney, BetKind::none, startPos, endPos,
                {.seconds = time,
                 .delay = delayTime,
                 .done = {this, &MoneyPlates::WinResActionEnd, is_paid ? actionMoney : 0}});
}

void MoneyPlates::WinResActionEnd(int64_t money) {
    tempResSumMoney = sum_of(tempResSumMoney, money);
    result->show(tempResSumMoney);
}

void MoneyPlates::ResultMoneySum(int64_t resSumMoney, double time) {
    after(this, time, &MoneyPlates::SumEndGetMoney, resSumMoney);
}

void MoneyPlates::SumEndGetMoney(int64_t sumMoney) {
    result->show(0);
    bet->show(sumMoney);
}

// The chair must already hold the sum. With 1500 in the chair and 400 won, the figure starts at
// 1100 and rolls up while the plate flies, for the same time.
void MoneyPlates::ResultMoneySumSecond(int64_t resSumMoney, double time) {
    SumEndGetMoney(0);
    flying->fly(resSumMoney, BetKind::none, bet_place(), seat->money_place(), {.seconds = time}, true);
    seat->show_money(sum_of(seat->chair().money, -resSumMoney));
    seat->roll_money(time);
}

void MoneyPlates::ReByIn() {
    seat->roll_money(1);
    play_clip(*seat->object(), "bought");
}
