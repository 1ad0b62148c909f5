/*
 * Keeps the accounts of one hand of poker. The caller posts blinds, asks to_act_after for the next
 * seat, reports its bet or fold, and calls next_street when -1 comes back. The answers follow from
 * the stacks, the `acted` marks, the highest bet and the step of a raise.
 */
#include "peer/tables/poker/betting.hpp"
#include <algorithm>

namespace peer {

PokerBetting::PokerBetting(const std::vector<int64_t> &stacks, int64_t blind)
    : big_blind(blind), highest(blind), step(blind) {
    for (int64_t stack : stacks)
        seats.push_back({.stack = stack, .plays = stack > 0});
}

int PokerBetting::after(int serial) const {
    // The seat itself is tried last. Adding count keeps the sum from going below 0: from 1 among 4
    // with direction -1, way 2 gives (1 - 2 + 4) % 4 = 3.
    const int count = int(seats.size());
    for (int way = 1; way <= count; way++)
        if (const int next = (serial + direction * way + count) % count; seats[next].in())
            return next;
    return -1;
}

int PokerBetting::to_act_after(int serial) const {
    if (left() < 2)
        return -1;
    for (int asked = 0; asked < left(); asked++) {
        serial = after(serial);
        // blind leaves `acted` unset, so the big blind is still asked when all have merely called.
        if (seats[serial].can_bet() && (to_call(serial) > 0 || (!seats[serial].acted && able() > 1)))
            return serial;
    }
    return -1;
}

int PokerBetting::left() const { return int(std::ranges::count_if(seats, &Seat::in)); }

int PokerBetting::able() const { return int(std::ranges::count_if(seats, &Seat::can_bet)); }

int64_t PokerBetting::pot() const {
    int64_t sum = 0;
    for (const Seat &seat : seats)
        sum += seat.put;
    return sum;
}

int64_t PokerBetting::to_call(int serial) const {
    return std::min(highest - seats[serial].street, seats[serial].stack);
}

int64_t PokerBetting::least_raise(int serial) const { return std::min(to_call(serial) + step, seats[serial].stack); }

bool PokerBetting::may_raise(int serial) const {
    return !seats[serial].acted && seats[serial].stack > to_call(serial) && able() > 1;
}

void PokerBetting::put_in(Seat &seat, int64_t amount) {
    seat.stack -= amount;
    seat.street += amount;
    seat.put += amount;
}

int64_t PokerBetting::blind(int serial, int64_t amount) {
    amount = std::min(amount, seats[serial].stack);
    put_in(seats[serial], amount);
    return amount;
}

void PokerBetting::bet(int serial, int64_t amount) {
    Seat &seat = seats[serial];
    put_in(seat, amount);
    // With highest and step at 100, an all-in to 150 adds only 50: others owe the 50, but their
    // marks stay. Measure the raise before updating highest, and mark the bettor after the loop
    // has cleared the marks.
    if (seat.street - highest >= step) { // an all-in for less must be called, but lets nobody raise again
        step = seat.street - highest;
        for (Seat &other : seats)
            other.acted = false;
    }
    highest = std::max(highest, seat.street);
    seat.acted = true;
}

void PokerBetting::next_street() {
    highest = 0;
    step = big_blind;
    for (Seat &seat : seats) {
        seat.street = 0;
        seat.acted = false;
    }
}

} // namespace peer
