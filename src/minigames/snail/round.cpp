#include "core/global_functions.hpp"
#include "hub/main_interface.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/socket_process.hpp"
#include "minigames/snail/button.hpp"
#include "minigames/snail/game_main.hpp"
#include "ui/hooks.hpp"

COMPONENT(GameMain_Snail);

using enum SNAIL_STEP;

static constexpr double longest_result = 10; // seconds for which the gold may wait for its effect

static const MiniGameKind snail_race{.code = "52",
                                     .bets = {CONFIGIDX::SNAIL_BETLIST, cSocketProcess::req_SnailBetList},
                                     .chat = {CONFIGIDX::SNAIL_CHAT},
                                     .ranking = {CONFIGIDX::SNAIL_RANKING, cSocketProcess::req_SnailRank},
                                     .history = {CONFIGIDX::SNAIL_HISTORY, cSocketProcess::req_SnailHistory},
                                     .sound = CONFIGIDX::SOUND_MINI_SNAIL,
                                     .historyTab = CONFIGIDX::SNAIL_HISTORY_INFO,
                                     .lastBetCheck = CONFIGIDX::SNAIL_LASTBET_CHECK,
                                     .lastBetGame = CONFIGIDX::SNAIL_LASTBET_GAME};

GameMain_Snail::GameMain_Snail() : MiniGameWindow(snail_race) {}

MiniGameButton *GameMain_Snail::Icon() const { return SnailButton::Instance.get(); }

SnailColour *GameMain_Snail::ColourAt(BetPosition position) const {
    for (SnailColour *colour : colours())
        if (*colour->position == position)
            return colour;
    return nullptr;
}

void GameMain_Snail::update() {
    MiniGameWindow::update();
    if (bMaintanace)
        return;
    if (bOpen && !OtherBetQueue.empty() && flights->Due())
        SetOtherBet();
    if (!bTime || Step > IS_BET_WAIT || !SecondPassed())
        return;
    nowRaceTime++;
    if (mainCnt > 0) // the end of betting is the server's to say
        SetCount(nowRaceTime, mainCnt);
}

// ---- opening and closing

void GameMain_Snail::SetGameInfo(const R_00_SR_GAMEINFO &info) {
    Join(info.szNICK, info.stGAME_IDX.value(), info.nSTEP, info.lBTNS, info.stHAVEMONEY.value());
    minBetMoney = info.stMIN_BET.value();
    maxBetMoney = info.stMAX_BET.value();
    MaxBet.set_text("Max : " + cGlobalFunctions::GetSeptString(maxBetMoney));
    MainTimer->SetTimerInfo(info.nRACERANGESEC, info.nWIN_MULT, info.nBETEND_SEC);
    SetGameStep(info.nSTEP, 0);
    if (Step > IS_BET_END || mainCnt < 0)
        MainTimer->ShowWaiting();
    SetGameNum(info.stGAME_IDX.value()); // a step that clears has counted on
    round_over = Step >= IS_CLEAR;
    BetBtnEnable(Step == IS_BET || Step == IS_BET_WAIT);
    OtherBetQueue.clear();
    for (const st00_SR_TOTALBETINFO &total : info.lBETINFO)
        if (SnailColour *colour = ColourAt(BetPosition(total.nSNAIL))) {
            colour->SetTotal(total.stTOTAL.value());
            colour->SetRate(total.nPER * .1);
            colour->counted = unanswered > 0 && total.stUSERBET.value() > 0;
        }
    bTime = true;
    EnableTimePanel(.3);
}

void GameMain_Snail::EnableWindow(bool bIsEnable) {
    if (!bIsEnable && bOpen)
        ClearGame();
    MiniGameWindow::EnableWindow(bIsEnable);
}

void GameMain_Snail::Opened() {
    if (!bets->object()->active()) // the list tells on which colours the player has bet
        cSocketProcess::req_SnailBetList();
}

void GameMain_Snail::Closed() {
    OnBack();
    ClearBet();
    EnableTimePanel(0);
}

void GameMain_Snail::SoundChanged() {
    tell(&cMainInterface::EnableBGM, !bOpen);
    voice->Enable(bOpen && SoundOn());
    voice->OnBGM(!race->bRace);
}

void GameMain_Snail::EnableTimePanel(double time) { MainTimer->Enable(bOpen && !race->bRace, time); }

// ---- the steps

void GameMain_Snail::BetStart(int Time) {
    BetBtnEnable(true);
    SetGameStep(int(IS_BET), Time);
}

void GameMain_Snail::SetGameStep(int nStep, int nTime) {
    const SNAIL_STEP before = std::exchange(Step, SNAIL_STEP(nStep));
    const bool betting = Step == IS_BET || Step == IS_BET_WAIT;
    const bool ends = (Step == IS_STOP || Step == IS_CLEAR) && Step != before;
    const bool begins = betting && (before < IS_BET || before >= IS_CLEAR);
    if (ends || (betting && race->bRace))
        ClearGame();
    else if (begins) { // what came since the clear was of the round before
        ClearBets();
        if (std::exchange(round_over, false))
            SetGameNum(gameIdx + 1);
    }
    if (betting)
        bTime = true;
    if (Step == IS_BET && (nTime > 0 || mainCnt < 0))
        SetCount(0, nTime);
    else if (Step == IS_BET_END)
        BetBtnEnable(false);
    else if (Step == IS_DISPLAY_END)
        bTime = false;
    else if (Step == IS_PERSONAL_RESULT && nTime > 0)
        resultTime = std::min(nTime * .001, longest_result);
}

void GameMain_Snail::SetCount(int idleTime, int raceTime) {
    if (bMaintanace)
        return;
    if (idleTime <= 0)
        nowRaceTime = idleTime;
    if (idleTime < 0)
        return;
    const int left = idleTime == 0 ? raceTime : mainCnt;
    if (left <= 0 && mainCnt < 0 && Step != IS_BET) // between two races nothing runs down
        return;
    mainCnt = left;
    mainTime = 0;
    if (MainTimer->SetNumber(mainCnt))
        Play("snail/tick");
    tell(&SnailButton::SetTime, Step <= IS_BET_END && !race->bRace ? mainCnt : -1);
}

void GameMain_Snail::ClearGame() {
    AddHistory(); // if the race is cut short, its result counts all the same
    result_round.reset();
    mainCnt = -1;
    round_over = false;
    SetGameNum(gameIdx + 1);
    OnBack();
    ClearBet();
    ForgetBets();
    MoveSequence.stop();
    ResultNumber->AlphaChange(0, .3);
    winnerAni.set_active(false);
    race->MoveOut();
    MainTimer->ShowWaiting();
    ClearBets();
    if (MiniGameButton *icon = Icon())
        icon->ClearButton(false);
}

// ---- the lobby server's messages

using Game = GameMain_Snail;

static void _rec_SnailRaceInfo(const R_00_SR_RACE_INFO &message) { tell(&Game::SetRaceInfo, message); }
static void _rec_SnailResultMoney(const R_00_SR_RESULT_MONEY &message) { tell(&Game::SetResultMoney, message); }
static void _rec_SnailGameInfo(const R_00_SR_GAMEINFO &message) { tell(&Game::SetGameInfo, message); }
static void _rec_SnailHistory(const R_00_SR_HISTORY &message) { tell(&Game::SetHistory, message); }
static void _rec_SnailBetList(const R_00_SR_BETLIST &message) { tell(&Game::SetBetList, message.lLIST); }
static void _rec_SnailBet(const R_00_SR_BET &message) { tell(&Game::BetInfo, message.stBET); }
static void _rec_SnailOtherBet(const R_00_SR_OTHERBET &message) { tell(&Game::OtherBetInfo, message.lBET); }
static void _rec_BetStart(const R_00_SR_BETSTART &message) { tell(&Game::BetStart, message.nRAST_SEC); }

static void _rec_SnailTime(const R_00_SR_SEC &message) {
    tell(&Game::SetCount, message.nRACE_PAST_SEC, message.nRAST_SEC);
}

static void _rec_SnailRank(const R_00_SR_RANK &message) {
    if (Game::Instance)
        Game::Instance->ranking->SetRank(message.lRANKS);
}

static const LobbyHandlers handlers{_rec_SnailTime,    _rec_SnailRaceInfo, _rec_SnailResultMoney, _rec_SnailGameInfo,
                                    _rec_SnailHistory, _rec_SnailRank,     _rec_SnailBetList,     _rec_SnailBet,
                                    _rec_BetStart,     _rec_SnailOtherBet};

// ---- offered, but nothing calls them

void GameMain_Snail::NewGame(int64_t round) {
    if (!Runs())
        return;
    ClearGame();
    SetGameNum(round);
}
