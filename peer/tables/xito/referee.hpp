#pragma once
#include "games/xito/messages.hpp"
#include "games/xito/steps.hpp"
#include "peer/tables/poker/betting.hpp"
#include "peer/tables/poker/hand_rank.hpp"
#include "peer/tables/referee.hpp"

namespace peer {

// Stud poker with seven cards (rule 1) or five. The best open cards bet first. Orders:
//
//   deal 0: As Kh Kd 7c        in the order in which they come; who is not a player opens the last of the first ones
//   move 1 fold | check | ante | call | double | quarter | half | full      each for one turn of that seat
class XitoReferee final : public Referee {
  public:
    explicit XitoReferee(Table &);

    struct Hand {                  // of a seat
        std::vector<int> cards;    // once the choice is over, those that stay hidden come first
        int chosen = -1;           // the card to open
        bool has_answered = false; // the last question, by a request
    };

    PokerBetting betting;
    std::vector<Hand> hands; // by serial
    GAME_STEP_04 now = GAME_STEP_04::IS_STOP;
    int turn = -1;
    std::optional<R_04_RESULT> result;

    bool choosing() const { return now == GAME_STEP_04::IS_CHOICE; }
    size_t first_cards() const { return table.room.rule == 1 ? 3 : 2; }
    size_t all_cards() const { return table.room.rule == 1 ? 7 : 5; }
    std::vector<int> cards_seen_by(int viewer, int serial) const; // 53 for a hidden one
    std::optional<int64_t> cost(int serial, BUTTONLIST_04) const; // nothing: that bet is not possible
    BUTTONLIST_04 choice(const Seat &);

    void begin() override;
    void act(Seat &) override;
    void time_out(Seat &) override;
    bool obey(Seat &, Words &) override;
    bool asks_for_a_move() const override { return !choosing(); }
    void snapshot(Seat &) override;
    void clear() override;
    List<st_BUTTONSET> auto_buttons(const Seat &) const override;

  private:
    std::map<std::string, int> daring; // of automatic play, -1 to 1
    int dealer = -1, sun = -1;
    int street = 0; // card rounds so far

    Seat &player(int serial) const { return *table.at(serial); }
    void step(GAME_STEP_04, int ms = 0);
    int64_t put_in(Seat &, int64_t amount);
    st04_USERBET bet_data(const Seat &, int64_t chips) const;
    HandRank open_rank(int serial) const;
    List<st04_CARD> wire_cards(const Seat &to, int serial) const;
    List<st04_DIVIDCARD> dealt(const Seat &to, CMOVE_TYPE_04) const;

    // referee.cpp: the cards
    void ask_choices();
    void chose(Seat &, const S_04_CARDACTION &);
    void choose(Seat &, int position);
    void open_choices();
    void deal_card();
    void show_down();
    void pay_out();
    R_04_RESULT result_for(const Seat &) const;

    // turns.cpp
    void next_turn(int after);
    R_04_CURRENTBET turn_message(int ms) const;
    R_04_BETBUTTON bet_buttons(const Seat &) const;
    void offer_bets(const Seat &);
    void betted(Seat &, const S_04_USERBATTING &);
    void make(Seat &, BUTTONLIST_04);
    void offer_auto(Seat &, const S_04_REQ_AUTOINFO &);
    void choose_auto(Seat &, const S_04_REQ_AUTOSET &);
};

GRADE_POINT_04 grade_of(const HandRank &);

} // namespace peer
