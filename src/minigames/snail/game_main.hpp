#pragma once
#include "minigames/snail/colour.hpp"
#include "minigames/snail/main_count.hpp"
#include "minigames/snail/race.hpp"
#include "minigames/window.hpp"
#include <deque>

// The window of the snail race: a colour is chosen, chips add up to an amount, a button bets it; each colour once a
// round. The server has run the race before it is shown.
class GameMain_Snail final : public MiniGameWindow {
  public:
    static inline Weak<GameMain_Snail> Instance;
    GameMain_Snail();

    // ---- the round (round.cpp)
    void SetGameInfo(const R_00_SR_GAMEINFO &); // opens the window
    void BetStart(int Time);
    void SetGameStep(int nStep, int nTime) override;
    void SetCount(int idleTime, int raceTime); // seconds run, seconds left
    void EnableWindow(bool) override;
    MiniGameButton *Icon() const override;
    void update() override;

    // ---- bets (betting.cpp)
    void BetMoneyPlus(int64_t money) override;
    void BetInfo(const st00_SR_BET &); // the player's own was taken
    void OtherBetInfo(const List<st00_SR_BET> &);
    void SetBetList(const List<st00_SR_BET> &);

    // ---- race and result (result.cpp)
    void SetRaceInfo(const R_00_SR_RACE_INFO &);
    void SetFirstChange(BetPosition leader);
    void GoalInSnail(BetPosition, int rank);
    void BackAtStart() { EnableTimePanel(.6); }
    void SetResultMoney(const R_00_SR_RESULT_MONEY &);
    void SetHistory(const R_00_SR_HISTORY &);
    void AddResultHistoryList(const List<st00_BET_RESULT_HIS> &) override;

    Ref<SnailVoice> voice{this, ""};

    // ---- offered, but nothing calls them
    void NewGame(int64_t round); // without opening the betting

  private:
    Ref<SnailColour> red{this, "window/colours/red"}, yellow{this, "window/colours/yellow"},
        blue{this, "window/colours/blue"};
    Button RedBtn{this, "window/colours/red/tap", &GameMain_Snail::SelectColor, BetPosition::RED};
    Button YellowBtn{this, "window/colours/yellow/tap", &GameMain_Snail::SelectColor, BetPosition::YELLOW};
    Button BlueBtn{this, "window/colours/blue/tap", &GameMain_Snail::SelectColor, BetPosition::BLUE};
    Button BetBtn{this, "window/chips/bet", &GameMain_Snail::OnBet};
    Button BackBtn{this, "window/chips/back", &GameMain_Snail::OnBack};
    Panel ColorPanel{this, "window/colours"}, BetPanel{this, "window/chips"};
    Label BettingLabel{this, "window/chips/bet/label"}, MaxBet{this, "window/chips/most"};
    Label chosenName{this, "window/chips/amount/name"};
    Sprite chosenSnail{this, "window/chips/amount/snail"};
    Widget sentEffect{this, "window/chips/sent"};
    Ref<SnailRace> race{this, "window/track"};
    Ref<MainCount_Snail> MainTimer{this, "window/track/timer"};
    Widget StartImg{this, "window/top/start"}, winnerAni{this, "window/top/winner"};

    SNAIL_STEP Step = SNAIL_STEP::IS_STOP;
    int nowRaceTime = 0;     // seconds since the countdown was set; below 0 it stands still
    double resultTime = 0;   // for which the player's result stays
    bool bBet = false;       // bets are taken
    bool round_over = false; // the one that a snapshot has named
    int64_t minBetMoney = 0, maxBetMoney = 0;
    BetPosition nowBetColor = BetPosition::NONE;
    std::deque<UserBetInfo> OtherBetQueue;
    int lane = 0;
    std::optional<RoundResult> unrecorded; // of the race on show, until the history has it
    Task MoveSequence;

    SnailColour *ColourAt(BetPosition) const; // null for what is no colour
    std::array<SnailColour *, 3> colours() const { return {red.get(), yellow.get(), blue.get()}; }
    void ClearGame() override;
    void Opened() override;
    void Closed() override;
    void SoundChanged() override;
    void EnableTimePanel(double time); // it is there while the window is open and no race is on show

    void BetBtnEnable(bool bEnable);
    void ShowColours();
    void ShowChips(bool bShow, double time = 0);
    void SelectColor(BetPosition);
    void OnBack();
    void OnBet();
    void sendBetMoney();
    void ClearBets();
    void SetOtherBet();
    void CountIn(const UserBetInfo &, double time);
    void CalcQueue();

    void AddHistory();
    Routine MoveWin();
    Routine MoveLose();
};
