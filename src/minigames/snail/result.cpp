#include "lobbyproto/socket_process.hpp"
#include "minigames/snail/button.hpp"
#include "minigames/snail/game_main.hpp"
#include "ui/hooks.hpp"
#include "ui/money/own_gold.hpp"

static constexpr double appears = .5, win_flies = .4; // the player's result
static constexpr float sinks_by = 50;

// ---- the race

void GameMain_Snail::SetRaceInfo(const R_00_SR_RACE_INFO &info) {
    if (!Runs() || Step > SNAIL_STEP::IS_SNAIL_RESULT_END)
        return;
    const bool first = !race->bRace;
    result_round = info.stGAME_IDX.value();
    if (result_round != 0)
        SetGameNum(*result_round);
    if (first && ColourAt(BetPosition(info.nWINNER)))
        unrecorded = RoundResult{gameIdx, BetPosition(info.nWINNER)};
    bTime = false;
    BetBtnEnable(false);
    if (first) {
        tell(&SnailButton::SetStart);
        replay(StartImg);
        Play("snail/start");
    }
    voice->OnBGM(false);
    race->StartGame(info);
    EnableTimePanel(first && bOpen ? .6 : 0);
}

void GameMain_Snail::SetFirstChange(BetPosition leader) {
    for (SnailColour *colour : colours())
        colour->Lead(*colour->position == leader);
}

void GameMain_Snail::GoalInSnail(BetPosition position, int rank) {
    if (rank == 1) {
        SetFirstChange(position);
        voice->Play(SNAIL_VOICE::FIRST_END);
        tell(&SnailButton::SetResult, position);
    }
    ColourAt(position)->Dim(rank != 1);
    if (rank == 3) {
        AddHistory();
        voice->StopMoveSound();
    }
}

void GameMain_Snail::AddHistory() {
    if (const auto result = std::exchange(unrecorded, {}))
        history->AddResult(*result);
}

void GameMain_Snail::SetHistory(const R_00_SR_HISTORY &past) {
    std::vector<RoundResult> results;
    for (const st00_SR_HISTORY &one : past.lHISTORYS)
        results.push_back({one.stGAME_IDX.value(), BetPosition(one.nWINNER)});
    if (unrecorded && !results.empty() && results.back().round == unrecorded->round)
        results.pop_back(); // the snails tell it first
    history->SetInfo(std::move(results));
    history->SetCount(BetPosition::RED, past.nRED_PER);
    history->SetCount(BetPosition::YELLOW, past.nYELLOW_PER);
    history->SetCount(BetPosition::BLUE, past.nBLUE_PER);
}

// ---- the player's own

void GameMain_Snail::AddResultHistoryList(const List<st00_BET_RESULT_HIS> &list) {
    const bool running =
        !list.empty() && list.front().stGAME_IDX.value() == gameIdx && Step < SNAIL_STEP::IS_PERSONAL_RESULT;
    history->AddResultHistoryList({list.begin() + running, list.end()}); // that one's row comes with its result
}

void GameMain_Snail::SetResultMoney(const R_00_SR_RESULT_MONEY &money) {
    using enum WINTYPE;
    const auto win = WINTYPE(money.nWINLOSE);
    const int64_t winMoney = money.stRESULTMONEY.value() * (win == _WL_LOSE ? -1 : 1);
    NoteResult(money.szTIME, race->Winner(), winMoney);
    OwnGold::promise(money.stHAVEMONEY.value());
    tell(&SnailButton::SetMoney, winMoney);
    if (ranking->object()->active())
        cSocketProcess::req_SnailRank();
    if (win == _WL_WIN)
        Play("snail/win");

    const bool shown = (win == _WL_WIN || win == _WL_LOSE) && std::abs(winMoney) >= least_shown;
    after(this, shown && win == _WL_WIN ? appears + resultTime + win_flies : 1, &GameMain_Snail::ResultHaveMoney);
    MoveSequence.stop();
    stop_tweens(*ResultNumber->object());
    ResultNumber->SetAlpha(shown);
    if (!shown)
        return;
    ResultNumber->SetNumber(winMoney, true);
    ResultNumber->ResetPos();
    MoveSequence = start(win == _WL_WIN ? MoveWin() : MoveLose());
}

Routine GameMain_Snail::MoveWin() {
    Object &number = *ResultNumber->object();
    replay(winnerAni);
    number.scale = {};
    co_await until_ended(scale_to(number, {1.5f, 1.5f}, {.seconds = appears * .7}));
    scale_to(number, {1, 1}, {.seconds = appears * .3});
    co_await seconds(appears * .3 + resultTime);
    winnerAni.set_active(false);
    const Vec2 gold = number.parent()->to_canvas().inverse()(HaveMoneyLabel->canvas_position());
    move_to(number, gold, {.seconds = win_flies});
    ResultNumber->AlphaChange(0, .3, .2);
}

Routine GameMain_Snail::MoveLose() {
    Object &number = *ResultNumber->object();
    number.scale = {1, 1};
    move_to(number, number.position - Vec2{0, sinks_by}, {.seconds = appears});
    co_await seconds(appears + resultTime);
    ResultNumber->AlphaChange(0, .3);
}
