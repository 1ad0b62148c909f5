#pragma once
#include "peer/tables/maubinh/scoring.hpp"
#include "peer/tables/referee.hpp"

namespace peer {

// Mau Binh: each line against each other player's for an ante; who wins all three against somebody gets three more.
// Orders:
//
//   deal 0: Ah Jh 9h ...      in the order of the slots
//   move 1 keep | best        hands in the cards as they were dealt, or well arranged
//   time 8                    seconds for arranging, from the next game on
class MauBinhReferee final : public Referee {
  public:
    explicit MauBinhReferee(Table &);

    struct Hand {
        Arrangement cards;
        bool submitted = false, reported = false, failed = false;
        std::optional<Jokbo_05> instant;
        int open = 0;      // cards that all have seen
        int64_t total = 0; // of this game
    };
    std::map<int, Hand> hands; // by serial
    int time_to_arrange = 60;

    Arrangement seen_by(const Seat &, int serial) const;

    void begin() override;
    void act(Seat &) override;
    void time_out(Seat &) override {} // the cards count as they lie
    bool obey(Seat &, Words &) override;
    void snapshot(Seat &) override;
    void clear() override;

  private:
    using Pairs = std::map<std::pair<int, int>, int64_t>; // what the first has won from the second

    GAME_STEP_05 now = GAME_STEP_05::IS_STOP;
    int sun = -1, seconds_left = 0;
    std::optional<Said> on_show; // for those who come meanwhile

    Seat &seat(int serial) const { return *table.at(serial); }
    st05_USERMONEY have(int serial) { return seat(serial).have(seat(serial).gain); }
    st05_USER_BASE user(int serial) const { return {serial, unread(seat(serial).id())}; } // as results name it
    st05_TIME time(EM_TIME_05 which, int ms) const { return {int(which), table.ms(ms)}; }

    // Arranging
    void start_arranging();
    void count_down(int round);
    void submit(Seat &, const Arrangement &);
    std::optional<Arrangement> own_cards(Seat &, const List<st05_BCARD> &);
    void submitted(Seat &, const S_05_SETJOKBO &);
    void reported(Seat &, const S_05_CARDINFO &);
    void switched_auto(Seat &, const S_05_REQ_AUTOSET &);
    void stand_up(Seat &, const S_03_REQ_STANDUP &);
    void collect();

    // results.cpp
    void compare();
    void pay(Pairs &, int winner, int loser, int antes);
    int outcome(int serial, int other, int line) const; // above 0: it wins
    st05_RESULT_PART entry(int serial, int line);
    R_05_RESULTPART line_message(GAME_STEP_05, int ms, int line, const std::function<st05_RESULT_PART(int, int)> &);
    void show(GAME_STEP_05, const Said &, int ms, Then next);
    void pay_instant_wins();
    void pay_line(int line);
    void pay_all_kills();
    void finish();
    void show_result();
};

} // namespace peer
