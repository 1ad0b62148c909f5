#pragma once
#include "lobbyproto/messages_taixiu.hpp"
#include "minigames/taixiu/bet_panel.hpp"
#include "minigames/taixiu/dice.hpp"
#include "minigames/taixiu/main_count.hpp"
#include "minigames/taixiu/side.hpp"
#include "minigames/window.hpp"

// The window of Tai Xiu: chips add up to an amount, a tap on a side bets it, three dice decide. The server runs the
// rounds; the window only counts the seconds between two of its messages.
class GameMain_TaiXiu final : public MiniGameWindow {
  public:
    static inline Weak<GameMain_TaiXiu> Instance;
    GameMain_TaiXiu();

    // ---- the round (round.cpp)
    void SetGameInfo(const R_00_DS_GAMEINFO &); // opens the window
    void NewGame(int64_t round, int nSEC);
    void SetGameStep(int nStep, int nTime) override;
    void SetCount(int num);
    MiniGameButton *Icon() const override;
    void created() override;
    void update() override;

    // ---- bets (betting.cpp)
    void BetMoneyPlus(int64_t money) override;
    void BetInfo(const st00_DS_BET &);   // the player's own was taken
    void BetChange(const st00_DS_BET &); // and now stands like this
    void OtherBetInfo(const List<st00_DS_BET> &);
    void SetBetList(const List<st00_DS_BETLIST> &);

    // ---- the result (result.cpp)
    void SetResultDice(const R_00_DS_RESULT_DICE &);
    void SetResultMoney(const R_00_DS_RESULT_MONEY &);
    void SetHistory(const R_00_DS_HISTORY &);

  private:
    enum class DICE_STATE { IDLE, ROLLING, ROLL_END };

    Ref<TaiXiuSide> tai{this, "window/table/tai"}, xiu{this, "window/table/xiu"};
    Button TaiBtn{this, "window/table/tai/tap", &GameMain_TaiXiu::OnSide, BetPosition::TAI};
    Button XiuBtn{this, "window/table/xiu/tap", &GameMain_TaiXiu::OnSide, BetPosition::XIU};
    Ref<BetPanel_TaiXiu> chips{this, "window/chips"};
    Button chipsClose{this, "window/chips/close", &GameMain_TaiXiu::OnCloseBtn};
    Button openBtn{this, "window/chips/open", &GameMain_TaiXiu::OnOpenBtn};
    Ref<MainCount> MainTimer{this, "window/table/count"};
    Ref<DiceRollerScript> roller{this, "window/top/dice"};
    Ref<DiceResult> ResultDiceNumber{this, "window/top/sum"};

    TAIXIUSTEP Step = TAIXIUSTEP::IS_STOP;
    bool bBet = false;    // bets are taken
    bool AutoOpen = true; // the chips come out when they are
    BetPosition MyBetPos = BetPosition::NONE;
    DICE_STATE diceState = DICE_STATE::IDLE;
    Faces result{};
    RoundResult thrown;
    BetPosition winPos = BetPosition::NONE; // as the server has named it
    Task ResultDelay, MoveSequence;

    TaiXiuSide *SideAt(BetPosition) const; // null for what is no side
    std::array<TaiXiuSide *, 2> sides() const { return {tai.get(), xiu.get()}; }
    void ClearGame() override;
    void Closed() override;
    void ShowDice(bool bShow);
    void StopCount();

    void EnableBet(bool bEnable);
    void ShowSides();
    void ShowChips();
    void DropBet();
    void OnOpenBtn();
    void OnCloseBtn();
    void OnSide(BetPosition);
    void SendBet(BetPosition);

    void RollDice();
    void RollEnd();
    void AddHistory();
    void ShowResultOnIcon();
    Routine MoveWin();
    Routine MoveLose();
};
