#pragma once
#include <cstdint>
#include <vector>

namespace peer {

// The rules of betting in one hand of poker without a limit: who must act, and for how much. It moves no money.
class PokerBetting {
  public:
    struct Seat {
        int64_t stack = 0;  // what is left; a seat that begins without any does not play
        int64_t street = 0; // put in since the last card
        int64_t put = 0;    // over the whole hand
        bool plays = false, folded = false;
        bool acted = false; // since the last full raise
        bool in() const { return plays && !folded; }
        bool can_bet() const { return in() && stack > 0; }
    };

    PokerBetting() = default;
    PokerBetting(const std::vector<int64_t> &stacks, int64_t big_blind);
    std::vector<Seat> seats;
    int direction = -1; // turns go by falling serials, or with 1 by rising ones

    int after(int serial) const;        // the next seat that is still in
    int to_act_after(int serial) const; // -1: the betting round is over
    int left() const;                   // how many are still in
    int able() const;                   // how many of them have money to bet
    int64_t pot() const;

    int64_t to_call(int serial) const;     // at most the seat's stack
    int64_t least_raise(int serial) const; // the call included; at most the seat's stack
    bool may_raise(int serial) const;

    int64_t blind(int serial, int64_t amount); // what the seat could pay of it
    void bet(int serial, int64_t amount);      // 0 checks
    void fold(int serial) { seats[serial].folded = true; }
    void next_street();

  private:
    int64_t big_blind = 0;
    int64_t highest = 0; // what a seat must have put in on this street
    int64_t step = 0;    // by how much a raise must go beyond that
    void put_in(Seat &, int64_t amount);
};

} // namespace peer
