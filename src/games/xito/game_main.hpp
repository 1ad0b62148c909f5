#pragma once
#include "games/common/frame/game_main.hpp"
#include "games/xito/bet_manager.hpp"
#include "games/xito/card_check_panel.hpp"
#include "games/xito/card_manager.hpp"

class CeremonyMgr_04;
class ChoicePanel_04;

// The session at a Xi To table. Each message changes the round and the chairs at once; the shows follow.
class GameMain_04 final : public GameMain {
  public:
    static inline Weak<GameMain_04> Instance;
    GameMain_04();
    ~GameMain_04();

    Round_04 round;
    std::vector<Player_04 *> places;

    Player_04 *player(int serial) const; // see at()
    Player_04 *me() const;               // null while I watch or wait
    BetManager_04 &bets() const { return *bet_manager.get(); }
    CardCheckPanel_04 &squeeze() const { return *card_check.get(); }

    void settle() override;

  private:
    Ref<CardManager_04> cards{this, "round/cards"};
    Ref<BetManager_04> bet_manager{this, "hud/bets"};
    Ref<CardCheckPanel_04> card_check{this, "squeeze"};
    Ref<ChoicePanel_04> choice{this, "choice"};
    Ref<CeremonyMgr_04> ceremony{this, "ceremony"};
    Widget sprTableLight{this, "light"};

    void entered() override;
    void has_left(int serial) override;
    void chairs_changed() override;
    void away_too_long() override;
    void came_back() override;
    void booked(Player &, bool) override {}
    void levelled_up(Player &) override;
    void settle_but_cards();
    void show_round_marks();

    // game_main.cpp: steps, chairs, the snapshot
    void _rec_ChairState(const R_04_CHAIRSTATE &);
    void _rec_GameStep(const R_04_GAMESTEP &);
    void clear_round();
    void end_game();
    void GameLightOff();
    void _rec_UserGameState(const R_04_USERGAMESTATE &);

    // game_hand.cpp: from the deal to the result
    void listen_to_hands();
    void _rec_Start(const R_04_GAMESTART &);
    void deal_in(const st_USER_BASE &);
    void deal(int sun, const List<st04_DIVIDCARD> &, size_t timed_by, bool open);
    void take_hands(const List<st04_DIVIDCARD> &);
    void _rec_CardAction(const R_04_CARDACTION &);
    void _rec_CardRequest(const R_04_CARDREQUEST &);
    void open_hands(const List<st04_DIVIDCARD> &);
    void _rec_CurrentSun(const R_04_CURRENTSUN &);
    void end_turn();
    void clear_bet_marks();
    void _rec_CurrentBet(const R_04_CURRENTBET &);
    void _rec_BetBtnSet(const R_04_BETBUTTON &);
    void _rec_UserBetting(const R_04_USERBATTING &);
    void _rec_Result(const R_04_RESULT &);
    void _rec_ResultJackpot(const R_04_RESULTJACKPOT &);
};

inline GameMain_04 &game_04() { return *GameMain_04::Instance; }
