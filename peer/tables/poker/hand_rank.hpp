#pragma once
#include "games/common/cards.hpp"
#include <array>

namespace peer {

// In the order in which they beat each other, and with the numbers that Hold'em gives them on the wire.
enum class PokerHand { high, pair, two_pairs, triple, straight, flush, full_house, four, straight_flush, royal };

// The best that can be made of some cards.
//
//   if (best_hand(mine).strength > best_hand(yours).strength) ...
struct HandRank {
    PokerHand hand = PokerHand::high;
    int strength = 0; // the higher one wins, equal ones share; suits don't count

    Cards cards() const { return {best.data(), count}; } // at most five, the most telling one first
    Cards made() const;                                  // the first of them: the hand without its kickers

    std::array<int, 5> best{};
    size_t count = 0;
};
HandRank best_hand(Cards); // of up to seven; the ace also begins the lowest straight

} // namespace peer
