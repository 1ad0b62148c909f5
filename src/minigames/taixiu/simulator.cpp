// Offered, but nothing calls it.
#include "minigames/taixiu/simulator.hpp"
#include "engine/basics/random.hpp"
#include "engine/device/sound.hpp"
#include "minigames/taixiu/game_main.hpp"
#include "ui/hooks.hpp"
#include <fmt/chrono.h>

COMPONENT(TaiXiuTester);
COMPONENT(ExampleScript);
COMPONENT(DiceRoller);
COMPONENT(Dice);

static constexpr int maxDummy = 100, sendTime = 30, round_number = 10;
static constexpr double RollTimeout = 5;

void TaiXiuTester::created() {
    // The crowd is DummyTest0 to DummyTest99, each with less than 1,000,000 and on place 1 or 2,
    // so none is without a side.
    for (int i = 0; i < maxDummy; i++)
        users.push_back(
            {"DummyTest" + std::to_string(i), Money::of(random_below(1'000'000)), BET_PLACE(1 + random_below(2))});
}

void TaiXiuTester::RollRnd() {
    const int dice1 = 1 + random_below(6), dice2 = 1 + random_below(6), dice3 = 1 + random_below(6);
    // The round is not 0, so the window rolls these dice instead of laying them down. The same
    // faces twice in a row are ignored until the window is cleared.
    tell(&GameMain_TaiXiu::SetResultDice,
         R_00_DS_RESULT_DICE{Int64::of(round_number), dice1, dice2, dice3, dice1 + dice2 + dice3});
}

void TaiXiuTester::SendTime() { tell(&GameMain_TaiXiu::SetCount, sendTime); }

void TaiXiuTester::SetBet(Money bet, BetPosition pos, const std::string &nick) {
    if (pos == BetPosition::TAI || pos == BetPosition::XIU)
        (pos == BetPosition::TAI ? TotalTai : TotalXiu) += bet.value();
    const std::string now = fmt::format("{:%d/%m/%Y %H:%M:%S}", fmt::localtime(std::time(nullptr)));
    lLIST.push_back(st00_DS_BETLIST{.nBETPOS = {int(pos)}, .szTIME = now, .szNICK = nick, .stBETMONEY = bet});
}

void TaiXiuTester::CheckList() {
    // Works on copies, so the totals survive and can be checked again. Bets are covered in list
    // order: against 100 on the other side, bets of 60 and 50 leave 40 and then -10, and only the
    // first is marked.
    int64_t tai = TotalTai, xiu = TotalXiu;
    for (st00_DS_BETLIST &bet : lLIST) {
        int64_t &against = bet.nBETPOS == BetPosition::TAI ? xiu : tai;
        against -= bet.stBETMONEY.value();
        if (against >= 0)
            bet.nIN_BETTING = 1;
    }
}

void ExampleScript::OnRollButton() {
    status.set_text("Rolling...");
    roller->RollDice(DiceNum);
}

void DiceRoller::Roll() {
    RollDice(ExampleScript::DiceNum, {this, &DiceRoller::Knock});
    // Drops the repeat still waiting, so that a second start does not leave two chains of throws.
    cancel_calls();
    after(this, RollTimeout, &DiceRoller::Roll);
}

void DiceRoller::Knock() { widget_sound("taixiu/dice"); }

void Dice::created() {
    least_hop = 80;
    most_hop = 140;
}
