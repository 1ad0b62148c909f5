/*
 * Turns the loser's penalties into an ordered list of factors and multiplies them with the number
 * of cards and the ante. The order matters to the display, which takes partial products from it.
 */
#include "games/tienlensolo/scoring.hpp"

namespace {
using enum PENALTY_TYPE;
constexpr int64_t MOST = 999'999'999'999'999; // what no server means is cut here

// Dividing before multiplying finds an overflow without causing one.
int64_t times(int64_t a, int64_t b) { return b > 0 && a > MOST / b ? MOST : a * b; }

bool is_kept(PENALTY_TYPE type) { return (type >= PENALTY_PAIR && type <= PENALTY_NO2_H) || type == PENALTY_NOREG_S3; }
} // namespace

Scoring::Scoring(int loser, size_t cards, const List<st_PENALTY_INFO> &lPenalty, int heart)
    : loser(loser), count(cards) {
    for (const st_PENALTY_INFO &penalty : lPenalty)
        if (const auto type = PENALTY_TYPE(int(penalty.nTYPE)); type == LASTREG_S3_SUCCESS)
            items.insert(items.begin(), {Item::LAST_THREE, 2});
        else if (is_kept(type))
            items.push_back({Item::KEPT, std::max(1, int(penalty.nMULT)), cards_of(penalty)});
    if (cards == FULL_HAND)
        items.push_back({Item::THIRTEEN, 2});
    if (heart)
        items.push_back({Item::HEART, heart});
}

int64_t Scoring::multiplier(size_t items_counted) const {
    // An empty hand counts as 1, so the product can't drop to 0. Five cards with factors 2 and 3
    // make 30.
    int64_t product = std::max(1, count);
    for (size_t i = 0; i < items_counted; i++)
        product = times(product, items[i].factor);
    return product;
}

int64_t Scoring::money(int64_t ante) const { return times(std::max<int64_t>(0, ante), multiplier()); }
