#pragma once
#include "core/text_ids.hpp"
#include "games/common/show/coin_count.hpp"
#include "games/tienlencommon/cards/card_manager.hpp"
#include "games/tienlencommon/sounds.hpp"
#include "games/tienlencommon/tienlen_player.hpp"

class CardWinEff;
class ChoiceSun;
class HandTouch;
class Mission;
class PENALTY;
class SPJokbo;
class TienLenButtons;

// The table of Tien Len and of Solo, up to the last card. A handler changes the round at once and then starts its show;
// how a game ends is each game's own.
class TienLenMain : public GameMain {
  public:
    Round round;
    Mission &mission() const;

    const Hand &hand_at(int place) const;
    const Hand &my_hand() const;             // empty while I watch or wait
    TienLenPlayer *player(int serial) const; // see at(): a leaver's hand is played out and settled
    TienLenPlayer &player_at(int place) const { return static_cast<TienLenPlayer &>(*players[place]); }
    virtual const std::string &text(LTEXTTIENLENIDX) const = 0;

    // ---- what I do
    bool may_touch() const;  // my cards
    bool may_answer() const; // it is my turn, and I haven't yet
    bool may_play() const;   // the raised cards beat the table
    void hand_changed();     // the row and the buttons follow the round; a drag ends
    void Sort();
    void HandCardReturn();
    void OnRegCard(); // also out of turn, which is for the server to judge
    void OnPASS();
    void pick_card(int place_in_row);

    void DivideEnd(); // the cards have been dealt before everybody's eyes
    void settle() override;

    // ---- offered, but nothing calls them
    void Add13StraightMoney(int place, int64_t money, double seconds);
    void _rec_RankStop(const Any<R_ALLCARDDROP> &); // a rank by the player's name, and the win where it is paid
    void _setSpecialWin(int nPT);                   // the colour of the light for a special hand
    void AntiEffOn();                               // sparks run over the room's plate

  protected:
    struct ResultTimes {
        double wait, roll, move;
    };
    static constexpr double LABEL_ROLL = .3; // of the money on a seat
    int nRuleCardOption = 0;
    int64_t stAnte = 0;
    int currentSun = NOBODY;

    TienLenMain(const TableKind &, const CHECK_TIENLEN &rules);
    static TableKind kind_of(int family, int chairs, int (*place)(int, int, int), MoneyText profile_money);
    static constexpr CoinLadder USUAL_COINS{1, 2, 5, 10, 15, 20};
    int64_t in_antes(int64_t money) const { return stAnte > 0 ? std::abs(money / stAnte) : 0; }

    void entered() override; // a game calls it, after it has read its room
    CardManager &cards() const { return *card_manager.get(); }
    Hand &hand_of(const Player &seat) { return round.hands[seat.serial()]; }
    void show_seats();
    void clear_chop();
    void pay(TienLenPlayer &, const st_RESULT &, double delay, bool adds_up); // or shows the server's sum
    void end_play(int step);                    // nothing is dragged, raised or chopped any more
    void open_plainly(const Any<R_CARDOPEN> &); // every hand turns over, card by card
    void fly_coins(const Player &from, const Player &to, int count, double move, double wait, int bends_at) const;
    void say_later(double delay, tienlen_sounds::Remark, int sex); // unless the table is set anew before

    // ---- the moments in which the games differ
    virtual void cleared() {}                            // the round is empty; settle() follows
    virtual void hand_gone(const Player &) {}            // it has been taken off the table before the round is cleared
    virtual bool shows_summary() const { return false; } // the last play lies as a plain row
    virtual void order_play(std::vector<int> &) const {} // as it is sent and laid down
    virtual int first_dealt() const { return 0; }        // the place that gets the first card
    virtual bool shows_draw_timers() const { return seating.sits(); }
    virtual void turn(const Player &) {}
    virtual void answered(const Player &) {} // with a play or a pass
    virtual void last_card(const TienLenPlayer &, PlayTimes) = 0;
    virtual void ranked(const Player &) {}
    virtual void penalised(const Player &, int /*rank*/, double /*seconds*/) = 0; // for not having played a card
    virtual void open_hands(const Any<R_CARDOPEN> &) = 0;
    virtual void penaltyInfoSetting(Hand &, const List<st_PENALTY_INFO> &) const {} // of a hand that is opened plainly
    virtual void result(const Any<R_RESULT> &, ResultTimes) = 0;
    virtual void restored(const Any<R_GAMESTATE> &) = 0; // the round has what both games take of it

  private:
    bool waits_for_deal = false; // from the start of a game to its first turn
    Widget shows{this, "round"}, above{this, "above"};
    Ref<CardManager> card_manager{this, "round/cards"};
    Widget choice{this, "round/choice"}, effects{this, "round/cards/effects"};
    Widget chop{this, "round/chop"}, hearts{this, "above/mission"};
    Widget spr_SPWin{this, "above/special"}, AntiEff{this, "hud/room/ante"};
    Each<Widget> spJokbo{this, "above/banners"};

    TienLenButtons &buttons() const;
    HandTouch &touch() const;
    ChoiceSun &m_choice_sun() const;
    PENALTY &_check_Penaly() const;
    CardWinEff &win_effects() const;
    SPJokbo &banner(size_t) const;

    void refused() override { DisConnectGotoLobby(); }
    void booked(Player &, bool) override;
    void chairs_changed() override;

    // tienlen_main.cpp: steps, the draw and the deal
    void _rec_GameStep(const Any<R_GAMESTEP> &);
    void StepProcess(GAME_STEP, double steptime);
    void take_local_step(int nSTEP);
    void _game_clear();
    void end_game();
    void take_hand_away(TienLenPlayer &);
    void clear_trick();
    void start_clock(double seconds);
    void stop_clock();
    void show_timers();
    void clear_draw();
    void _rec_CurrentSun(const Any<R_CURRENTSUN> &);
    void _rec_ChoiceSun(const Any<R_CHOICE_SUN> &);
    void _rec_ChoiceCard(const Any<R_CHOICE_CARD> &);
    void _rec_ChoiceError(const Any<R_CHOICE_ERROR> &);
    void _rec_DivideCard(const Any<R_DIVIDE> &);

    // tienlen_snapshot.cpp
    void _rec_gameData(const Any<R_GAMESTATE> &);
    void restore_hand(const st_STATE_PLAYER &);
    void restore_trick(const Any<R_GAMESTATE> &);

    // tienlen_plays.cpp
    void listen_to_plays();
    void _rec_currentTurn(const Any<R_CURRENTTURN> &);
    void _rec_CardReg(const Any<R_CARDREG> &);
    void lay_play(TienLenPlayer &, const Any<R_CARDREG> &, PlayTimes);
    void start_chop(const Any<R_CARDREG> &, double delay);
    void _rec_CardRegError(const Any<R_CARDREGERROR> &);
    void _rec_GamePass(const Any<R_GAMEPASS> &);
    void _rec_SP_Reg(const Any<R_SP_REG> &);
    void _rec_Penalty(const Any<R_PENALTY> &);
    void hide_payment(); // of a chop
    void pay_chop(int serial, int64_t amount, int64_t gain, double gain_delay);
    void _rec_SetMission(const Any<R_SETMISSION> &);
    void set_mission(int type);
    void _rec_MissionState(const Any<R_MISSIONSTATE> &);
    void _rec_ViewCardCnt(const Any<R_VIEW_CARDCNT> &);

    // tienlen_endings.cpp
    void setRank(int serial, int rank, double seconds);
    void _rec_AllCardDrop(const Any<R_ALLCARDDROP> &);
    void _rec_RankInfo(const Any<R_RANKINFO> &);
    void _rec_13penalty(const Any<R_13PENALTY> &);
    void _rec_CardOpen(const Any<R_CARDOPEN> &);
    void _rec_Result(const Any<R_RESULT> &);
    void _rec_SystemJackpot(const Any<R_SYSTEMJACKPOT> &);
    Routine Say(double delay, tienlen_sounds::Remark, int sex);
};

inline TienLenMain &tienlen() { return static_cast<TienLenMain &>(*table()); }
