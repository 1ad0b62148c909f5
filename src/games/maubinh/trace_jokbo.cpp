#include "games/maubinh/trace_jokbo.hpp"
#include <algorithm>
#include <bit>

namespace {
constexpr int ACE = 14;

struct Held {
    std::array<unsigned, ACE + 1> suits{}; // a bit for each suit held of a rank; the ace stands at 1 as well
    unsigned all_suits = 0;

    explicit Held(Cards cards) {
        for (int card : cards) {
            suits[rank_value(card)] |= 1u << (card_suit(card) - 1);
            all_suits |= suits[rank_value(card)];
        }
        suits[1] = suits[ACE];
    }
    int count(int rank) const { return std::popcount(suits[rank]); }
    int highest(int cards, int below = ACE + 1) const { // rank with so many cards; 0: none
        for (int rank = below - 1; rank > 1; rank--)
            if (count(rank) == cards)
                return rank;
        return 0;
    }
    int straight(int length) const { // its highest rank; 0: none
        for (int top = ACE, run = 0; top >= 1; top--)
            if (run = suits[top] ? run + 1 : 0; run == length)
                return top + length - 1;
        return 0;
    }
    bool one_suit() const { return std::has_single_bit(all_suits); }
};

Cards back(Cards hand) { return hand.first(5); }
Cards middle(Cards hand) { return hand.subspan(5, 5); }
Cards front(Cards hand) { return hand.subspan(10, 3); }
} // namespace

JokboScore TraceJokbo_05::GetJokboScore(Cards line) {
    using enum JokboScore::Kind;
    const Held held(line);
    const auto &suits = held.suits;
    const int fours = held.highest(4), threes = held.highest(3), twos = held.highest(2), lower = held.highest(2, twos);
    const int row = held.straight(5), single = held.highest(1);
    const bool one_suit = line.size() == 5 && held.one_suit();
    auto score = [](JokboScore::Kind kind, unsigned rank, unsigned rest = 0) { return kind << 16 | rank << 8 | rest; };

    JokboScore result;
    if (row && one_suit)
        result.score = score(straight_flush, row, suits[row]);
    else if (fours)
        result.score = score(four, fours);
    else if (threes && twos)
        result.score = score(full_house, threes << 4 | twos, suits[threes] << 4);
    else if (one_suit)
        result.score = score(flush, single, suits[single]);
    else if (row)
        result.score = score(straight, row, suits[row]);
    else if (threes)
        result.score = score(triple, threes, suits[threes]);
    else if (lower)
        result.score = score(two_pairs, twos << 4 | lower, suits[twos] << 4 | suits[lower]);
    else if (twos)
        result.score = score(pair, twos);
    else
        result.score = score(high_card, single);

    const bool whole = row || one_suit;
    for (size_t i = 0; i < line.size(); i++) {
        const int rank = rank_value(line[i]);
        result.hit[i] = whole || held.count(rank) > 1 || (result.kind() == high_card && rank == single);
    }
    return result;
}

SpecialHand TraceJokbo_05::GetSPJokboScore(Cards hand) {
    using enum JokboScore::Kind;
    const JokboScore b = GetJokboScore(back(hand)), m = GetJokboScore(middle(hand)), f = GetJokboScore(front(hand));
    const Held in_back(back(hand)), in_middle(middle(hand)), in_front(front(hand)), all(hand);

    if (all.straight(13))
        return SpecialHand::all_numbers;
    if (m.kind() == full_house && b.score > m.score)
        return SpecialHand::full_house;
    if (in_back.one_suit() && in_middle.one_suit() && in_front.one_suit())
        return SpecialHand::three_flushes;
    if (in_back.straight(5) && in_middle.straight(5) && in_front.straight(3))
        return SpecialHand::three_straights;
    int pairs = 0;
    for (int rank = 2; rank <= ACE; rank++)
        pairs += all.count(rank) / 2;
    if (pairs == 6)
        return SpecialHand::six_pairs;
    if (b.kind() == straight_flush) {
        if (m.kind() == straight_flush)
            return SpecialHand::two_straight_flushes;
        if (m.kind() != four)
            return SpecialHand::straight_flush;
        return f.kind() == triple ? SpecialHand::straight_flush_and_four_and_triple
                                  : SpecialHand::straight_flush_and_four;
    }
    if (b.kind() == four && m.kind() == four)
        return SpecialHand::two_fours;
    if (b.score > m.score && m.score > f.score && f.kind() == triple)
        return SpecialHand::front_triple;
    return SpecialHand::none;
}

std::array<int, 5> TraceJokbo_05::SortCardsTopBottm(Cards line) {
    std::array<int, 5> ranks{};
    std::ranges::transform(line, ranks.begin(), rank_value);
    std::ranges::sort(ranks, std::greater());
    return ranks;
}

bool TraceJokbo_05::isBigAforTopCard(Cards a, Cards b) {
    auto top_three = [](Cards line) { // different ranks, and the suit of the third
        std::array<int, 5> ranks = SortCardsTopBottm(line);
        std::fill(std::unique(ranks.begin(), ranks.end()), ranks.end(), 0);
        auto third = std::ranges::find(line, ranks[2], rank_value);
        return std::array{ranks[0], ranks[1], ranks[2], third == line.end() ? 0 : card_suit(*third)};
    };
    return top_three(a) > top_three(b);
}

std::array<bool, 3> TraceJokbo_05::CheckLines(Cards hand) {
    auto less = [](Cards a, Cards b) {
        const JokboScore x = GetJokboScore(a), y = GetJokboScore(b);
        if (x.kind() == JokboScore::flush && y.kind() == JokboScore::flush) // suits do not count here
            return SortCardsTopBottm(a) < SortCardsTopBottm(b);
        return x.score == y.score ? isBigAforTopCard(b, a) : x.score < y.score;
    };
    const bool back_middle = !less(back(hand), middle(hand)), back_front = !less(back(hand), front(hand)),
               middle_front = !less(middle(hand), front(hand));
    return {back_middle && back_front, back_middle && middle_front, back_front && middle_front};
}
