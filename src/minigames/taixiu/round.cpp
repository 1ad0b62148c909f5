/*
 * Leads the window through a round. The server's steps and seconds open and close the betting,
 * while update() counts the seconds between its messages and launches the others' bets. mainCnt is
 * -1 when no countdown runs, and bTime says whether update() has anything to do. ClearGame takes
 * the window back to an empty round, and the functions at the end hand the lobby's messages to the
 * methods here and in the other sources of the class.
 */
#include "core/screen_mgr.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/socket_process.hpp"
#include "minigames/taixiu/button.hpp"
#include "minigames/taixiu/game_main.hpp"
#include "ui/hooks.hpp"

COMPONENT(GameMain_TaiXiu);

static const MiniGameKind tai_xiu{.code = "51",
                                  .bets = {CONFIGIDX::DICE_BETLIST, cSocketProcess::req_TaiXiuBetList},
                                  .chat = {CONFIGIDX::DICE_CHAT},
                                  .ranking = {CONFIGIDX::DICE_RANKING, cSocketProcess::req_TaiXiuRank},
                                  .history = {CONFIGIDX::DICE_HISTORY, cSocketProcess::req_TaiXiuHistory},
                                  .sound = CONFIGIDX::SOUND_MINI_DICE,
                                  .historyTab = CONFIGIDX::DICE_HISTORY_INFO,
                                  .lastBetCheck = CONFIGIDX::DICE_LASTBET_CHECK,
                                  .lastBetGame = CONFIGIDX::DICE_LASTBET_GAME};

static bool takes_bets(TAIXIUSTEP step) { return step == TAIXIUSTEP::IS_BET || step == TAIXIUSTEP::IS_BET_WAIT; }

GameMain_TaiXiu::GameMain_TaiXiu() : MiniGameWindow(tai_xiu) {}

MiniGameButton *GameMain_TaiXiu::Icon() const { return TaiXiuButton::Instance.get(); }

TaiXiuSide *GameMain_TaiXiu::SideAt(BetPosition position) const {
    return position == BetPosition::TAI ? tai.get() : position == BetPosition::XIU ? xiu.get() : nullptr;
}

void GameMain_TaiXiu::created() {
    // The shared part goes first in created() and update(); in update() it also keeps the bet lock
    // running when no countdown does.
    MiniGameWindow::created();
    if (cScreenMgr::IsPad() || Config::getInt(CONFIGIDX::FIXED_SCREEN) != 1)
        roller->object()->scale = {.8f, .8f};
    sent_bet.when_changed({this, &GameMain_TaiXiu::ShowSides});
}

void GameMain_TaiXiu::update() {
    MiniGameWindow::update();
    if (bMaintanace || !bTime)
        return;
    // Flights are launched only in an open window. Closed() counts in what was still waiting.
    if (bOpen && flights->Due())
        for (TaiXiuSide *side : sides())
            side->StartBet(*flights.get());
    // SecondPassed has already lowered mainCnt. From 3 the window shows 2 and then 1; at 0 nothing
    // is called, so the 1 stays until the server sends its own 0.
    if (SecondPassed() && mainCnt >= 1) // the end of betting is the server's to say
        SetCount(mainCnt);
}

void GameMain_TaiXiu::SetGameInfo(const R_00_DS_GAMEINFO &info) {
    // Has to come before Join, which overwrites gameIdx with the new round.
    if (!bTime || info.stGAME_IDX.value() != gameIdx) // the seconds are not of this round
        StopCount();
    Join(info.szNICK, info.stGAME_IDX.value(), info.nSTEP, info.lBTNS, info.stHAVEMONEY.value());
    SetGameStep(info.nSTEP, 0);
    // While a bet is unanswered its stake may already be in these figures, so the side must not
    // add it again when the echo comes.
    tai->SetInfo(info.stLOW, unanswered > 0);
    xiu->SetInfo(info.stHI, unanswered > 0);
    sent_bet.open();
    EnableBet(takes_bets(Step)); // also in a step that by itself changes nothing
    // SetGameStep can only switch bTime on; here it is set outright, so joining outside the
    // betting steps leaves no countdown running.
    bTime = bBet;
}

void GameMain_TaiXiu::NewGame(int64_t round, int nSEC) {
    if (!Runs())
        return;
    // result_round is tested for holding a value, so a throw of unnamed round 0 also counts as a
    // finished round. A repeated start of the running round only renews the seconds.
    if (round == 0 || round != gameIdx || result_round) // not if it is only said again
        ClearGame();
    SetGameNum(round);
    SetCount(nSEC);
}

void GameMain_TaiXiu::SetGameStep(int nStep, int) {
    using enum TAIXIUSTEP;
    Step = TAIXIUSTEP(nStep);
    // The steps are compared by their order in the enum, and a number outside its range is dropped
    // here. Step itself has been stored by then, which SetGameInfo relies on.
    if (Step == IS_READY || Step == IS_DISPLAY_WAIT || Step < IS_STAY || Step > IS_CLEAR)
        return;
    EnableBet(takes_bets(Step));
    // A step without betting does not end a countdown that is running; StopCount and
    // IS_DISPLAY_END do.
    bTime |= bBet;
    if (Step == IS_CLEAR)
        ClearGame();
    else if (Step >= IS_DICE_RESULT)
        ShowDice(true);
    // At IS_DISPLAY_END bTime goes off and update() launches nothing more, so the bets still
    // waiting are counted in now.
    for (TaiXiuSide *side : sides())
        if (Step == IS_DISPLAY_END)
            side->CalcQueue();
        else if (Step <= IS_DICE_RESULT)
            side->StopParticles();
    if (Step == IS_DISPLAY_END)
        bTime = false;
}

void GameMain_TaiXiu::SetCount(int num) {
    if (!Runs())
        return;
    // A 0 closes the betting even when no countdown is left to end.
    if (num == 0)
        EnableBet(false);
    if (num == 0 && mainCnt < 0) // no countdown ends: the dice are thrown, or the next round has not begun
        return;
    mainCnt = num;
    // Each number, from the server or from update(), starts a full second anew, so the local count
    // does not run ahead of the server's.
    mainTime = 0;
    bTime = true;
    ShowDice(false);
    if (MainTimer->SetNumber(num))
        Play("taixiu/tick");
    tell(&TaiXiuButton::SetTime, num);
}

void GameMain_TaiXiu::StopCount() {
    // -1 differs from 0: SetCount ignores a late 0 after it, which would otherwise hide the dice
    // that have just been thrown.
    mainCnt = -1;
    bTime = false;
    MainTimer->Clear();
}

void GameMain_TaiXiu::ShowDice(bool bShow) {
    // The roller turns invisible but stays active. The score is hidden along with it, yet comes
    // back only through RollEnd.
    roller->object()->color.a = bShow;
    if (!bShow)
        ResultDiceNumber->AlphaChange(0, 0);
}

void GameMain_TaiXiu::ClearGame() {
    if (diceState == DICE_STATE::ROLLING) // cut short: the result counts all the same
        AddHistory();
    diceState = DICE_STATE::IDLE;
    result_round.reset();
    roller->ClearDice();
    ShowDice(false);
    // Otherwise the icon would get the old result after it has been cleared.
    ResultDelay.stop();
    MoveSequence.stop();
    ResultNumber->SetAlpha(0);
    winPos = BetPosition::NONE;
    bets->ClearList();
    for (TaiXiuSide *side : sides())
        side->Clear();
    ForgetBets();
    DropBet();
    if (MiniGameButton *icon = Icon())
        icon->ClearButton(false);
}

void GameMain_TaiXiu::Closed() {
    // The amount not yet sent is dropped. Bets already in the air still count in, through the
    // timers their sides have set.
    DropBet();
    ShowChips();
    for (TaiXiuSide *side : sides()) {
        side->CalcQueue();
        side->StopParticles();
    }
}

// ---- the lobby server's messages

using Game = GameMain_TaiXiu;

static void _rec_TaiXiuTime(const R_00_DS_SEC &message) { tell(&Game::SetCount, message.nSEC); }
static void _rec_TaiXiuResultDice(const R_00_DS_RESULT_DICE &message) { tell(&Game::SetResultDice, message); }
static void _rec_TaiXiuResultMoney(const R_00_DS_RESULT_MONEY &message) { tell(&Game::SetResultMoney, message); }
static void _rec_TaiXiuGameInfo(const R_00_DS_GAMEINFO &message) { tell(&Game::SetGameInfo, message); }
static void _rec_TaiXiuHistory(const R_00_DS_HISTORY &message) { tell(&Game::SetHistory, message); }
static void _rec_TaiXiBetList(const R_00_DS_BETLIST &message) { tell(&Game::SetBetList, message.lLIST); }
static void _rec_TaiXiuBet(const R_00_DS_BET &message) { tell(&Game::BetInfo, message.stBET); }
static void _rec_TaiXiuBetChange(const R_00_DS_BETCHANGE &message) { tell(&Game::BetChange, message.stBET); }
static void _rec_TaiXiuOtherBet(const R_00_DS_OTHERBET &message) { tell(&Game::OtherBetInfo, message.lBET); }

static void _rec_TaiXiuGameStart(const R_00_DS_GAMESTART &message) {
    tell(&Game::NewGame, message.stGAME_IDX.value(), message.nSEC);
}

static void _rec_TaiXiuRank(const R_00_DS_RANK &message) {
    // The target is the ranking panel and not a method of the window, so the instance is checked
    // here.
    if (Game::Instance)
        Game::Instance->ranking->SetRank(message.lRANKS);
}

static const LobbyHandlers handlers{_rec_TaiXiuTime,      _rec_TaiXiuResultDice, _rec_TaiXiuResultMoney,
                                    _rec_TaiXiuGameInfo,  _rec_TaiXiuHistory,    _rec_TaiXiuRank,
                                    _rec_TaiXiBetList,    _rec_TaiXiuBet,        _rec_TaiXiuBetChange,
                                    _rec_TaiXiuGameStart, _rec_TaiXiuOtherBet};
