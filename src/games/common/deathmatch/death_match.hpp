#pragma once
#include "games/common/deathmatch/death_match_rule.hpp"
#include "games/common/deathmatch/death_match_seat.hpp"
#include "games/common/deathmatch/death_match_start.hpp"
#include "games/common/deathmatch/death_match_winner.hpp"
#include "games/common/deathmatch/panel_dm_buy_in.hpp"
#include "games/common/frame/game_main.hpp"

// A tournament of five rounds over a game's ordinary hands. It comes with table.xml, and hears its messages by itself
// where the TableKind has a DeathMatchRule. Money and steps change at once; the shows follow.
class DeathMatch final : public Component {
  public:
    static const DeathMatchRule &rule() { return *table()->kind.death_match; }
    static bool IsDeathMatch() { return table()->death_match_started; }
    static void SetMoveDone(); // the sound of a ticket's coins, when the first of them land

    void started() override;
    void update() override;

  private:
    int round = 0;       // as the room has said; 0: not known
    int shown_round = 0; // on the room's plate
    int64_t _nAntMoney = 0, shown_ante = 0;
    int64_t m_lBuyIn = 0;
    int64_t m_lGiveUpTotalMoney = 0;
    bool hand_has_ended = false; // the first one: from then on the music waits for the server's next word
    bool looping = false;
    bool in_hand = false; // the server may tell again what comes before one
    Tween ante_roll;
    Task banner, emptying;
    std::vector<Weak<DeathMatchSeat>> seats; // by serial, made when they are first needed

    Ref<DeathMatchStart> opening{this, "start"};
    Ref<DeathMatchWinner> winner{this, "winner"};
    Ref<Panel_DMBuyIn> re_buy{this, "re-buy"};
    Widget marks{this, "seats"};
    Template seat_marks{this, "seat"};
    Widget m_objRoundAni{this, "round"};
    Sprite silk{this, "round/silk"};
    Label m_lbDMRound{this, "round/words"};
    Widget m_sprNoneReBuyIn{this, "no-re-buy"};
    Label m_lbNoneReBuyIn{this, "no-re-buy/words"};
    Particles m_particleAnti{this, "ante"};
    Maybe<Widget> room_plate{this, "/hud/room"};

    DeathMatchSeat *marks_of(int serial); // null: it is no chair
    void play_music();
    void end_music();
    void greet(int serial);
    void DeathMatchGameEnd();
    void seat_again(int serial); // the server has named the chair
    void end_the_interval(int next_round);
    void show_room();
    void roll_ante(int64_t ante);
    Routine StartRoundAni(int number);

    void DMRoomInfo(const Any<R_DMROOMINFO> &);
    void DMReady(const Any<R_DMREADY> &);
    void DMRound(const Any<R_DMROUND> &);
    void DMDealerSelect(const Any<R_DMSUNSELECTION> &);
    void DMReBuyIn(const Any<R_DMREBUYIN> &);
    void DMReBuyInTurn(const Any<R_DMREBUYINTURN> &);
    void DMRebuyInCheck(const R_DMREBUYINCNT<3> &);
    void DMWinner(const Any<R_DMWINNER> &);
    void _rec_GameStep(const Any<R_GAMESTEP> &);
    void _rec_ChairMod(const Any<R_CHAIRMOD> &);
    void _rec_ChairState(const Any<R_CHAIRSTATE> &);

    // death_match_money.cpp
    void DMGiveUp(const Any<R_DMGIVEUPBUYIN> &);
    void DMReBuyInDone(const Any<R_DMREBUYINDONE> &);
    void DMResultInfo(const Any<R_DMRESULTINFO> &);
    void GoldDestory();
    void take_from(DeathMatchSeat &loser, const DeathMatchSeat &winner, int64_t named, double T);
    void pay_plates(const std::vector<DeathMatchSeat *> &winners, double T);
    void fly(Vec2 from, const DeathMatchSeat &winner, int64_t amount, double T) const;
    void play_money_sound() const;
    void play_rolling_sound();
};
