#pragma once
#include "games/holdem/messages.hpp"
#include "games/holdem/steps.hpp"
#include "peer/tables/poker/betting.hpp"
#include "peer/tables/poker/hand_rank.hpp"
#include "peer/tables/poker/pots.hpp"
#include "peer/tables/referee.hpp"

namespace peer {

// Hold'em without a limit; the blinds are one and two antes. Orders:
//
//   deal 0: As Kh        deal board: Kd 9c Ad 4h Kc        button 3
//   move 1 fold | check | call | raise AMOUNT | allin      each for one turn of that seat
class HoldemReferee final : public Referee {
  public:
    explicit HoldemReferee(Table &);

    struct Move {
        BTN_IDX_03 action;
        int64_t amount = 0; // what it puts in
    };
    struct Hand { // of a seat
        std::vector<int> cards;
        int64_t front = 0; // bet since the last gathering
        int64_t won = 0;   // shown as won, and still in the table's pot
        BTN_IDX_03 last = BTN_IDX_03::BTN_MAX;
        std::optional<Move> booked;
        bool open = false;
        bool has_answered = false; // the last turn, by a request
    };

    PokerBetting betting;
    std::vector<Hand> hands; // by serial
    std::vector<int> board;
    int turn = -1;
    bool looking = false; // at the cards that have just been dealt
    int next_button = -1; // by order

    int64_t pot_shown() const;
    Move choice(const Seat &);
    st03_RAISE_BTN raise_offer(int serial) const;

    void begin() override;
    void act(Seat &) override;
    void time_out(Seat &) override;
    bool obey(Seat &, Words &) override;
    bool asks_for_a_move() const override { return !looking; }
    void snapshot(Seat &) override;
    void clear() override;
    List<st_BUTTONSET> auto_buttons(const Seat &) const override;
    int button_place(int index) const override;
    void short_of_money(Seat &) override;
    void wants_to_leave(Seat &) override;
    bool releases(Seat &) override;

  private:
    struct Guest { // from sitting down to standing up
        int64_t brought = 0;
        bool buys_again = true;
    };
    std::map<std::string, Guest> guests;
    std::map<std::string, int> boldness; // of automatic play, 0 to 2
    GAME_STEP_03 now = GAME_STEP_03::IS_STOP;
    int button = 0;
    int street = 0;       // 0 to 3
    bool decided = false; // nobody can fold any more
    std::vector<Pot> pots;

    Seat *player(int serial) const; // null: not in this hand, or gone
    Guest &guest(const Seat &);     // one who is new has brought what he has now
    Money gap(const Seat &);
    st03_BET_DATA bet_data(const Seat &);
    List<st03_CARD> cards_seen_by(const Seat &, int serial) const;
    HandRank rank(int serial) const;
    int level(int serial) const; // how good the cards are, 1 to 10
    void step(GAME_STEP_03, int ms = 0);

    // The course of a hand
    void post_blinds();
    void deal();
    void synced(Seat &, const S_03_GAMESYNC &);
    void has_looked(Seat &);
    void name_hand(const Seat &);
    void gather(GAME_STEP_03, Then next);
    void end_street();
    void open_board();
    R_03_COMCARDOPEN board_message(size_t known) const;

    // Turns
    void next_turn(int after);
    R_03_CURRENTTURN turn_message(const Seat &to, int ms) const;
    void offer_bookings(const Seat &);
    void betted(Seat &, const S_03_BETTING &);
    void booked(Seat &, const S_03_BET_BOOKING &);
    std::optional<Move> legal(int serial, Move) const; // as it is carried out
    void make(Seat &, Move);
    void announce(Seat &, Move);

    // The result
    void show_down();
    bool wins_a_pot(int serial) const;
    void name_winners(size_t pot);
    void share_out(size_t pot);
    void leave_room_for_a_prize();
    void pay_out(int lucky, int64_t prize);
    st03_RESULTDATA result(Seat &, bool wins, int64_t amount);

    // Beside the hand
    bool give_up(Seat &); // false: it is too late for that, and the seat stays until the end
    void offer_buy_in(Seat &, const S_03_REQ_BUYIN_INFO &);
    void buy_in(Seat &, const S_03_REQ_BUYINSET &);
    void stand_up(Seat &, const S_03_REQ_STANDUP &);
    void tip(Seat &, const S_03_REQ_SENDTO_TIP &);
    void offer_auto(Seat &, const S_03_REQ_AUTOINFO &);
    void choose_auto(Seat &, const S_03_REQ_AUTOSET &);
};

st03_BUTTONSET button_entry(BTN_IDX_03, BTN_STATE, int64_t amount = 0);

} // namespace peer
