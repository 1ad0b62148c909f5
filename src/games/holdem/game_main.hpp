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

    Player_03 *player(int serial) const; // see at()
    Player_03 *me() const;
    Hand_03 *my_hand();                  // null while I watch or wait
    bool offers_chair(int serial) const; // I may sit down there
    Vec2 pot_place() const { return pot->object()->canvas_position(); }
    CardCheckPanel_03 &squeeze() const { return *card_check.get(); }
    void set_step(int nSTEP);
    void have_looked(); // at my cards: the server is told
    void show_places(); // the marks of every chair: see Player_03::show_chair()

    void settle() override;

    // ---- offered, but nothing calls them
    void SoftKeySetting(); // after the soft keyboard has closed

  private:
    Ref<CardManager_03> cards{this, "round/cards"};
    Ref<MoneyPad> pot{this, "round/pot"};
    Ref<CardCheckPanel_03> card_check{this, "squeeze"};
    Widget sprTableLight{this, "light"};
    Ref<SeatEmoticons> emoticons{this, "table/social/emoticons"};
    int nRuleCardOption = 0;    // 1: the others don't lift their cards to look at them
    double rebuilt_until = 0;   // community cards that follow a snapshot lie at once
    bool chairs_offered = true; // not after I have stood up, until the others have moved
    // My turn has come ahead of my cards.
    std::optional<R_03_CURRENTTURN> my_turn_ahead;

    UIManager_03 &hud_03() const;
    BetManager_03 &bets() const;
    void entered() override;
    void has_left(int serial) override;
    void chairs_changed() override;
    void turned() override;
    void booked(Player &, bool) override {}
    double stand_up_delay() const override;
    void SitBtnActive();
    void SitBtnOff();
    void offer_chairs_soon();
    void settle_but_cards();
    void GameLight(bool on);
    void put_cards_back(Player_03 &);
    void end_looking();
    void end_dealing();
    void end_turn();

    // game_main.cpp: steps, chairs, the snapshot
    void _rec_GameStep(const R_03_GAMESTEP &);
    void FrontMoneyCollect(double steptime);
    void forget_hand();
    void end_game();
    void _rec_RoomMoveOk(const R_03_MOVEOK &);
    void _rec_GameStat(const R_03_GAMESTATE &);
    void _rec_ChairState(const R_03_CHAIRSTATE &);
    template <class Notice> void hear_of_a_taken_chair(const Notice &);
    void _rec_SitError(const R_03_SITERR &);
    void _rec_StandUpError(const R_03_STANDUPERR &);
    void _rec_StandUpBooking(const R_03_STANDUPBOOKING &);
    void _rec_BuyIn(const R_03_BUYIN &);
    void _rec_TipToNPC(const R_03_SENDTO_TIP &);

    // game_betting.cpp
    void listen_to_betting();
    void _rec_SetPlayer(const R_03_STARTPLAYER &);
    Player_03 *takes_part(const st03_USER_BASE &);
    void _rec_CurrentSun(const R_03_CURRENTSUN &);
    void _rec_BlindBet(const R_03_BLINDBET &);
    void take_cards(const List<st03_DIVIDEDATA> &);
    void change_cards(const List<st03_DIVIDEDATA> &);
    void _rec_DivideCard(const R_03_DIVIDE &);
    void _rec_CardAdd(const R_03_CARDADD &);
    void _rec_CheckOK(const R_03_CHECKOK &);
    void _rec_CurrentTurn(const R_03_CURRENTTURN &);
    void begin_my_turn();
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
