#pragma once
#include "games/tienlencommon/round.hpp"

constexpr int OPPOSITE = 2; // the place of the opponent

// How the hand that has lost a game of Solo is counted: its cards, times a factor for each item.
struct Scoring {
    struct Item {
        enum Kind { KEPT, LAST_THREE, THIRTEEN, HEART } kind;
        int factor;
        std::vector<int> cards{}; // that were kept
    };

    int loser = NOBODY; // a serial; nobody until the hands are opened
    int count = 0;
    std::vector<Item> items; // in the order in which they are shown
    bool paid = false;

    Scoring() = default;
    // From the loser's penalties, and the factor of the winner's heart, or 0.
    Scoring(int loser, size_t cards, const List<st_PENALTY_INFO> &, int heart);
    int64_t multiplier() const { return multiplier(items.size()); }
    int64_t multiplier(size_t items_counted) const;
    int64_t money(int64_t ante) const;
};
