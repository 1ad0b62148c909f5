/*
 * Tries every choice of five among the given cards and keeps the one with the highest strength.
 * For each choice judge sorts the cards so that larger groups come first, reads the hand off the
 * sizes of the first two groups, and turns to hand_of_singles only when no two of five cards share
 * a rank. The hand and the ranks then become the digits of one number, so two results compare as
 * plain ints.
 */
#include "peer/tables/poker/hand_rank.hpp"
#include <algorithm>
#include <bit>

namespace peer {
namespace {

constexpr size_t five = 5;
constexpr int ace = 14;

PokerHand hand_of_groups(int largest, int second) {
    using enum PokerHand;
    if (largest == 4)
        return four;
    if (largest == 3)
        return second == 2 ? full_house : triple;
    if (largest == 2)
        return second == 2 ? two_pairs : pair;
    return high;
}

// For five cards of different ranks, sorted from the top. An ace that counts as one goes to the end.
PokerHand hand_of_singles(std::array<int, five> &cards) {
    using enum PokerHand;
    // The ranks differ and are sorted, so behind an ace and a five only 4, 3 and 2 can follow.
    const bool lowest = rank_value(cards[0]) == ace && rank_value(cards[1]) == 5;
    const bool row = lowest || rank_value(cards[0]) - rank_value(cards[4]) == 4;
    const bool suited = std::ranges::all_of(cards, [&](int card) { return card_suit(card) == card_suit(cards[0]); });
    // With the five in front, A 5 4 3 2 ranks below 6 5 4 3 2, and in one suit it is not taken for
    // a royal.
    if (lowest)
        std::ranges::rotate(cards, cards.begin() + 1);
    if (row && suited)
        return rank_value(cards[0]) == ace ? royal : straight_flush;
    if (row)
        return straight;
    return suited ? flush : high;
}

void judge(HandRank &rank) {
    const std::span cards(rank.best.data(), rank.count);
    std::array<int, ace + 1> alike{};
    for (int card : cards)
        alike[rank_value(card)]++;
    const auto group = [&](size_t i) { return i < cards.size() ? alike[rank_value(cards[i])] : 0; };
    // In 7 7 7 K K the sevens weigh 3 * 16 + 7 = 55 and the kings 2 * 16 + 13 = 45, so the triple
    // leads. The suit only settles the order within a rank.
    std::ranges::sort(cards, std::greater{}, [&](int card) {
        return (alike[rank_value(card)] * 16 + rank_value(card)) * 8 + card_suit(card);
    });

    rank.hand = hand_of_groups(group(0), group(group(0)));
    if (rank.hand == PokerHand::high && cards.size() == five)
        rank.hand = hand_of_singles(rank.best);
    // In base 16, a pair of kings with A 9 4 gives the digits 1, 13, 13, 14, 9, 4. Places without
    // a card count as zero.
    rank.strength = int(rank.hand);
    for (size_t i = 0; i < five; i++)
        rank.strength = rank.strength * 16 + (i < cards.size() ? rank_value(cards[i]) : 0);
}

} // namespace

Cards HandRank::made() const {
    // Indexed by PokerHand, so it must follow the order of that enum. An empty rank is "high" with
    // no card, which is why count limits the size.
    constexpr size_t sizes[] = {1, 2, 4, 3, 5, 5, 5, 4, 5, 5};
    return cards().first(std::min(count, sizes[int(hand)]));
}

HandRank best_hand(Cards cards) {
    HandRank best;
    for (unsigned chosen = 1; chosen < 1u << cards.size(); chosen++) {
        if (size_t(std::popcount(chosen)) != std::min(cards.size(), five))
            continue;
        HandRank rank;
        for (size_t i = 0; i < cards.size(); i++)
            if (chosen >> i & 1)
                rank.best[rank.count++] = cards[i];
        judge(rank);
        if (rank.strength > best.strength)
            best = rank;
    }
    return best;
}

} // namespace peer
