#pragma once
#include "games/common/frame/game_main.hpp"
#include "games/common/social/emoticons.hpp"
#include "games/holdem/card_check_panel.hpp"
#include "games/holdem/card_manager.hpp"

class BetManager_03;
class UIManager_03;

// The session at a Hold'em table. Each message changes the round and the chairs at once; the shows follow.
class GameMain_03 final : public GameMain {
  public:
    static inline Weak<GameMain_03> Instance;
    GameMain_03();

    Round_03 round;
    int64_t stBetMin = 0;
    bool chairs_known = false;
    std::vector<Player_03 *> places;

    Player_03 *player(int serial) const; // null where nobody sits
    Player_03 *me() const;
    Hand_03 *my_hand();
    bool offers_chair(int serial) const; // I may sit down there
    Vec2 pot_place() const { return pot->object()->canvas_position(); }
    CardCheckPanel_03 &squeeze() const { return *card_check.get(); }
    void have_looked(); // at my cards: the server is told

    void settle() override;
    void SoftKeySetting(); // after the soft keyboard has closed

  private:
    Ref<CardManager_03> cards{this, "round/cards"};
    Ref<MoneyPad> pot{this, "round/pot"};
    Ref<CardCheckPanel_03> card_check{this, "squeeze"};
    Widget sprTableLight{this, "light"};
    Ref<SeatEmoticons> emoticons{this, "table/social/emoticons"};
    int nRuleCardOption = 0;          // 1: the others don't lift their cards to look at them
    double rebuilt_until = 0;         // community cards that follow a snapshot lie at once
    int laid_out_for = -1;            // my chair when the seats were settled last
    bool just_stood_up = false;       // no chair is offered until the others have moved
    std::vector<std::string> holders; // of the hands, by serial

    UIManager_03 &hud_03() const;
    BetManager_03 &bets() const;
    void entered() override;
    void chairs_changed() override;
    void SitBtnActive();
    void settle_but_cards();
    void GameLight(bool on, double seconds);
    void end_looking();
    void end_turn();
    void set_money(const st03_USER_BASE &, Money, Money gap);

    // game_main.cpp: steps, chairs, the snapshot
    void _rec_GameStep(const R_03_GAMESTEP &);
    void FrontMoneyCollect(double steptime);
    void keep_showdown_clear(); // of what players throw
    void end_game();
    void _rec_GameStat(const R_03_GAMESTATE &);
    void _rec_SitError(const R_03_SITERR &);
    void _rec_StandUpError(const R_03_STANDUPERR &);
    void _rec_StandUpBooking(const R_03_STANDUPBOOKING &);
    void _rec_BuyIn(const R_03_BUYIN &);
    void _rec_TipToNPC(const R_03_SENDTO_TIP &);

    // game_betting.cpp
    void listen_to_betting();
    void _rec_SetPlayer(const R_03_STARTPLAYER &);
    void _rec_CurrentSun(const R_03_CURRENTSUN &);
    void _rec_BlindBet(const R_03_BLINDBET &);
    void take_cards(const List<st03_DIVIDEDATA> &);
    void _rec_DivideCard(const R_03_DIVIDE &);
    void _rec_CardAdd(const R_03_CARDADD &);
    void _rec_CheckOK(const R_03_CHECKOK &);
    void _rec_CurrentTurn(const R_03_CURRENTTURN &);
    void _rec_Betting(const R_03_BETTING &);
    void fold(Player_03 &);
    void _rec_GiveUp(const R_03_GIVEUP &);
    void _rec_BetBooking(const R_03_BET_BOOKING &);
    void _rec_BetBtn(const R_03_BETBUTTON &);
    void _rec_ComCardOpen(const R_03_COMCARDOPEN &);
    void _rec_JokboNotice(const R_03_JOKBONOTICE &);

    // game_result.cpp
    void listen_to_results();
    void _rec_CardOpen(const R_03_CARDOPEN &);
    void _rec_ResultAni(const R_03_RESULTANI &);
    void _rec_ResultInfo(const R_03_RESULTINFO &);
    void _rec_ResultJackpot(const R_03_RESULTJACKPOT &);
    bool share_out(Player_03 &, const st03_RESULTDATA &); // true: money moves
    bool pay_out(Player_03 &, const st03_RESULTDATA &);
};

inline GameMain_03 &game_03() { return *GameMain_03::Instance; }
