#pragma once
#include "games/common/cards.hpp"
#include <array>
#include <bitset>

// What the lines of a Mau Binh hand are worth, for guiding the player only: the server scores them itself. A hand is
// the back line's five cards, the middle line's five and the front line's three.

struct JokboScore {
    enum Kind { high_card, pair, two_pairs, triple, straight, flush, full_house, four, straight_flush };
    unsigned score = 0; // higher is better; a kind's ranks and suits stand below it
    std::bitset<5> hit; // the places of the cards that make it
    Kind kind() const { return Kind(score >> 16); }
};

enum class SpecialHand {
    none,
    all_numbers, // ace to king
    full_house,  // in the middle, with a better back line
    three_flushes,
    three_straights,
    six_pairs,
    two_straight_flushes, // in the back and middle lines, like the next ones
    straight_flush,
    straight_flush_and_four,
    two_fours,
    front_triple, // with better lines behind it
    straight_flush_and_four_and_triple
};

struct TraceJokbo_05 {
    static JokboScore GetJokboScore(Cards line);
    static SpecialHand GetSPJokboScore(Cards hand);
    static bool isBigAforTopCard(Cards a, Cards b);          // decides between lines with equal scores
    static std::array<int, 5> SortCardsTopBottm(Cards line); // its ranks, highest first: the ace 14, the two 2

    // Back, middle, front: does the line stand in order with both others?
    static std::array<bool, 3> CheckLines(Cards hand);
};
