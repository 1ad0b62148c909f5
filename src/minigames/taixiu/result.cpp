/*
 * Brings a throw and its payout from the server's messages onto the screen. SetResultDice stores
 * the faces, the round and the winner, then either lays the dice down at once or rolls them; when
 * the roll ends, RollEnd shows the score, writes the history and lights the winning side.
 * SetResultMoney comes by its own message and needs the sides' bets as they stood, so it has to
 * run before ClearGame empties them. diceState tells whether the current throw still has to be
 * written to the history.
 */
#include "minigames/taixiu/button.hpp"
#include "minigames/taixiu/game_main.hpp"
#include "ui/hooks.hpp"
#include "ui/money/own_gold.hpp"

static constexpr double icon_follows = 1.5; // the dice of the window
static constexpr float rise = 50;
static constexpr double rises = .5, win_stays = 2, win_flies = .4, loss_stays = 1;

void GameMain_TaiXiu::SetResultDice(const R_00_DS_RESULT_DICE &dice) {
    if (!Runs())
        return;
    const Faces faces{dice.nDICE1, dice.nDICE2, dice.nDICE3};
    // Without round, side and time they were thrown before the window was opened.
    const bool lying = dice.stGAME_IDX.value() == 0 && dice.nWINTYPE == 0 && dice.nTIME == 0;
    const bool again = lying || result_round == dice.stGAME_IDX.value();
    if (again && diceState != DICE_STATE::IDLE && faces == result) // the window has seen that throw itself
        return;
    // A new throw cuts the old one short, so RollEnd will not run for it. It is written now,
    // before thrown is overwritten below.
    if (diceState == DICE_STATE::ROLLING)
        AddHistory();
    result = faces;
    result_round = dice.stGAME_IDX.value();
    thrown = {dice.stGAME_IDX.value(), CalcPos(dice.nSCORE), dice.nSCORE};
    // A lying throw carries no side, so its winner is worked out from the score.
    winPos = lying ? thrown.winner : BetPosition(dice.nWINTYPE);
    StopCount();
    // ShowResultOnIcon reads the fields when it fires; a timer left from the last throw would give
    // the icon this one too early.
    ResultDelay.stop();
    ResultDiceNumber->AlphaChange(0, 0);
    ShowDice(true);
    if (!lying)
        return RollDice();
    // IDLE lets the full message for the same faces pass the check above and roll.
    diceState = DICE_STATE::IDLE;
    roller->SetWithoutRoll(result);
    tell(&TaiXiuButton::SetResultNow, result, thrown.score);
}

void GameMain_TaiXiu::RollDice() {
    diceState = DICE_STATE::ROLLING;
    roller->RollDice(result, {this, &GameMain_TaiXiu::Play, "taixiu/dice"}, {this, &GameMain_TaiXiu::RollEnd});
    ResultDelay = after(this, icon_follows, &GameMain_TaiXiu::ShowResultOnIcon);
    Play("taixiu/roll");
}

void GameMain_TaiXiu::ShowResultOnIcon() { tell(&TaiXiuButton::SetResult, result, thrown.score); }

void GameMain_TaiXiu::RollEnd() {
    diceState = DICE_STATE::ROLL_END;
    ResultDiceNumber->SetNumber(thrown.score);
    ResultDiceNumber->AlphaChange(1, .3);
    AddHistory();
    for (TaiXiuSide *side : sides()) {
        const bool wins = *side->position == thrown.winner;
        side->Dim(!wins);
        if (wins)
            side->Reveal(side->HasOwnBet());
    }
}

void GameMain_TaiXiu::AddHistory() { history->AddResult(thrown); }

void GameMain_TaiXiu::SetHistory(const R_00_DS_HISTORY &past) {
    std::vector<RoundResult> results;
    for (const st00_DS_HISTORY &one : past.lHISTORYS)
        results.push_back({one.stGAME_IDX.value(), CalcPos(one.nSCORE), one.nSCORE});
    // RollEnd will add the rolling throw itself. Left in the list, it would show the result early
    // and then stand there twice. Round 0 names no round and matches nothing.
    const bool has_this_throw = !results.empty() && thrown.round != 0 && results.back().round == thrown.round;
    if (diceState == DICE_STATE::ROLLING && has_this_throw)
        results.pop_back(); // the dice tell it first
    history->SetInfo(std::move(results));
    history->SetCount(BetPosition::TAI, past.nLOWCNT);
    history->SetCount(BetPosition::XIU, past.nHICNT);
}

// ---- the player's own

void GameMain_TaiXiu::SetResultMoney(const R_00_DS_RESULT_MONEY &money) {
    using enum WINTYPE;
    const auto win = WINTYPE(money.nWINLOSE);
    const int64_t amount = money.stRESULTMONEY.value();
    const int64_t staked = tai->MyBetMoney + xiu->MyBetMoney, booked = tai->MyBetBookMoney + xiu->MyBetBookMoney;
    // With 40,000 covered, 10,000 booked and an amount of 110,000, the number shows 100,000 and
    // the history notes a gain of 50,000.
    const int64_t winMoney = win == _WL_LOSE ? -amount : win == _WL_TIE ? 0 : amount - booked;
    NoteResult(money.szTIME, winPos, win == _WL_LOSE || win == _WL_TIE ? winMoney : winMoney - staked);
    OwnGold::promise(money.stHAVEMONEY.value());
    for (TaiXiuSide *side : sides())
        side->ShowBookedBack();

    const bool shown = (win == _WL_WIN || win == _WL_LOSE) && std::abs(winMoney) >= least_shown;
    // The gold label waits for the number: .5 + 2 + .4 = 2.9 seconds for a win that is shown, 1
    // second for a loss or a small win, none for a tie.
    const double gold_follows = win == _WL_TIE ? 0 : shown && win == _WL_WIN ? rises + win_stays + win_flies : 1;
    after(this, gold_follows, &GameMain_TaiXiu::ResultHaveMoney);
    MoveSequence.stop();
    // An earlier move could still pull at the number after ResetPos.
    stop_tweens(*ResultNumber->object());
    ResultNumber->SetAlpha(0);
    if (!shown)
        return;
    if (MiniGameButton *icon = Icon())
        icon->SetResultMoney(winMoney);
    ResultNumber->SetNumber(winMoney, true);
    ResultNumber->ResetPos();
    ResultNumber->object()->scale = {1, 1};
    MoveSequence = start(win == _WL_WIN ? MoveWin() : MoveLose());
}

Routine GameMain_TaiXiu::MoveWin() {
    Object &number = *ResultNumber->object();
    // ResetPos has just put the number at its resting place, so this is where it flies back to.
    const Vec2 gold = number.position;
    ResultNumber->SetAlpha(1);
    move_to(number, gold + Vec2{0, rise}, {.seconds = rises});
    co_await seconds(rises + win_stays);
    move_to(number, gold, {.seconds = win_flies});
    scale_to(number, {.5f, .5f}, {.seconds = win_flies});
    ResultNumber->AlphaChange(0, .3, .2);
}

Routine GameMain_TaiXiu::MoveLose() {
    Object &number = *ResultNumber->object();
    // With own bets on both sides the last one in sides() sets the place; with none the number
    // rises from its resting place.
    for (const TaiXiuSide *side : sides())
        if (side->HasOwnBet())
            number.set_canvas_position(side->OwnBet().canvas_position());
    number.scale = {.8f, .8f};
    ResultNumber->SetAlpha(1);
    move_to(number, number.position + Vec2{0, rise}, {.seconds = rises});
    co_await seconds(rises + loss_stays);
    ResultNumber->AlphaChange(0, .3);
}
