#include "peer/tables/maubinh/scoring.hpp"
#include "games/maubinh/trace_jokbo.hpp"
#include <algorithm>
#include <bit>

namespace peer::maubinh {
namespace {

using enum GRADE_POINT_05;
constexpr int ace = 14;

// The score packs ranks into four bits each. Kinds with two ranks keep the leading one at bit 12,
// the others at bit 8: 0xE00 >> 8 & 15 is 14, an ace.
int top_rank(JokboScore score) { // of what makes the hand
    const bool two_ranks = score.kind() == JokboScore::two_pairs || score.kind() == JokboScore::full_house;
    return int(score.score >> (two_ranks ? 12 : 8) & 15);
}

// Roughly how often such a line wins there, and what it brings.
double worth(JokboScore score, int line) {
    // A row for each line, a column for each kind. The value climbs from its own column towards
    // the next, by at most .55, with the square of top_rank / 15: a pair of rank 12 in front gives
    // .45 + .55 * .64 = .802. The tenth column gives the highest kind a next one.
    constexpr double from_kind[line_count][10] = {{0, .01, .05, .15, .2, .38, .66, 3, 4, 5},
                                                  {0, .03, .45, .7, .78, .9, 1.9, 6, 8, 9},
                                                  {0, .45, 1, 2.8, 3, 3, 3, 3, 3, 3}};
    const double *row = from_kind[line];
    const double ceiling = std::min(row[score.kind() + 1], row[score.kind()] + .55);
    return std::lerp(row[score.kind()], ceiling, std::pow(top_rank(score) / 15., 2));
}

// The cards that the bits of `mask` choose, into these places.
void choose(const Arrangement &from, unsigned mask, int *into) {
    for (size_t slot = 0; slot < from.size(); slot++)
        if (mask >> slot & 1)
            *into++ = from[slot];
}

} // namespace

// The score without its low eight bits decides first, the sorted cards only when those are equal.
// The result is 1, 0 or -1.
int compare_lines(Cards a, Cards b) {
    const auto strength = [](Cards line) {
        return std::pair(TraceJokbo_05::GetJokboScore(line).score >> 8, TraceJokbo_05::SortCardsTopBottm(line));
    };
    return (strength(a) > strength(b)) - (strength(a) < strength(b));
}

Jokbo_05 grade_line(const Arrangement &cards, int line) {
    constexpr std::array grades{_TOP, _ONEPAIR, _TWOPAIR, _TRIPLE, _STRAIGHT, _FLUSH, _FULLHOUSE, _POKER, _NORMAL_SF};
    const JokboScore score = TraceJokbo_05::GetJokboScore(line_in(cards, line));
    GRADE_POINT_05 grade = grades[score.kind()];
    // The grade after _STRAIGHT or _NORMAL_SF is the one with an ace on top, so this relies on the
    // order of the enum.
    if (top_rank(score) == ace && (grade == _STRAIGHT || grade == _NORMAL_SF))
        grade = GRADE_POINT_05(int(grade) + 1);
    if (grade == _TRIPLE && line == 2)
        return {extra_grade + int(grade), 3};
    if (grade == _FULLHOUSE && line == 1)
        return {extra_grade + int(grade), 2};
    // Four of a kind brings 4 antes at the back and 4 * 2 = 8 in the middle; straight flushes
    // bring 5 and 10.
    return {int(grade), grade < _POKER ? 1 : (grade == _POKER ? 4 : 5) * (line + 1)};
}

// Starts with the very test that out_of_order negates, so no hand is both failed and an instant
// win.
std::optional<Jokbo_05> instant_win(const Arrangement &cards) {
    if (!advise(cards).isAllRuleTrue())
        return {};
    const bool one_suit = std::ranges::all_of(cards, [&](int card) { return card_suit(card) == card_suit(cards[0]); });
    switch (TraceJokbo_05::GetSPJokboScore(cards)) {
    case SpecialHand::all_numbers:
        return one_suit ? Jokbo_05{int(_SPECIAL_ST_FL13), 24} : Jokbo_05{int(_SPECIAL_ST13), 12};
    case SpecialHand::three_flushes: return Jokbo_05{int(_SPECIAL_FLUSH3), 6};
    case SpecialHand::three_straights: return Jokbo_05{int(_SPECIAL_ST3), 6};
    case SpecialHand::six_pairs: return Jokbo_05{int(_SPECIAL_PAIR6), 6};
    default: return {};
    }
}

bool out_of_order(const Arrangement &cards) { return !advise(cards).isAllRuleTrue(); }

Arrangement best_arrangement(const Arrangement &cards) {
    constexpr unsigned all = (1u << slot_count) - 1;
    std::vector<JokboScore> scores(all + 1);
    std::vector<unsigned> fives;
    for (unsigned mask = 0; mask <= all; mask++) {
        const int count = std::popcount(mask);
        if (count != cards_in_line(0) && count != cards_in_line(2))
            continue;
        std::array<int, line_length> line;
        choose(cards, mask, line.data());
        scores[mask] = TraceJokbo_05::GetJokboScore(Cards(line).first(size_t(count)));
        if (count == line_length)
            fives.push_back(mask);
    }
    // Strongest first, so the inner loop, which starts behind the back line, meets only middles
    // that score no higher than it.
    std::ranges::stable_sort(fives, std::greater(), [&](unsigned mask) { return scores[mask].score; });

    constexpr size_t backs_to_try = 120; // a good back line is among the best ones
    Arrangement best = cards;
    double most = -1;
    for (size_t i = 0; i < backs_to_try; i++)
        for (const unsigned back = fives[i]; const unsigned middle : std::span(fives).subspan(i + 1)) {
            const unsigned front = all & ~(back | middle);
            // Overlapping lines would leave more than three cards for the front, whose score was
            // not computed; the overlap is therefore tested first.
            if (back & middle || scores[front].score > scores[middle].score)
                continue;
            const double sum = worth(scores[back], 0) + worth(scores[middle], 1) + worth(scores[front], 2);
            if (sum <= most)
                continue;
            Arrangement tried;
            for (int line = 0; const unsigned mask : {back, middle, front})
                choose(cards, mask, tried.data() + first_slot(line++));
            // Asked last, so that only splits that would beat the best one so far are built and
            // checked. If none passes, the cards stay as given.
            if (out_of_order(tried))
                continue;
            best = tried;
            most = sum;
        }
    // Sorts within the lines only, which leaves the split alone. Card 1 maps to 12 and comes
    // first, card 13 to 11, card 2 to 0.
    for (int line = 0; line < line_count; line++)
        std::ranges::stable_sort(std::span(best).subspan(size_t(first_slot(line)), size_t(cards_in_line(line))),
                                 std::greater(), [](int card) { return (card + 11) % 13; }); // the ace first
    return best;
}

} // namespace peer::maubinh
