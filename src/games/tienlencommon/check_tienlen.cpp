#include "games/tienlencommon/check_tienlen.hpp"
#include <algorithm>

namespace {
int highest(Cards cards) { return cards.empty() ? 0 : *std::ranges::max_element(cards, {}, tienlen_order); }
} // namespace

PATTERN CHECK_TIENLEN::check_pattern(Cards cards) {
    const int n = cards.size();
    if (n == 0 || n > 13)
        return PT_NULL;
    std::vector<int> ranks(n);
    std::ranges::transform(cards, ranks.begin(), tienlen_rank);
    std::ranges::sort(ranks);

    const bool two = ranks.back() == TWO;
    if (n <= 4 && ranks.front() == ranks.back())
        return n < 4 ? PATTERN(n) : two ? PT_QUARD_NO2 : PT_QUADRUPLE;

    if (n >= 3 && std::ranges::adjacent_find(ranks, [](int a, int b) { return b != a + 1; }) == ranks.end()) {
        if (two)
            return n == 13 ? PT_STRAIGHT13 : PT_NULL;
        return n == 12 ? PT_STRAIGHT12 : PATTERN(PT_SERIES_3 + n - 3);
    }

    bool pairs = n % 2 == 0, in_a_row = !two;
    for (int i = 0; pairs && i < n; i += 2) {
        pairs = ranks[i] == ranks[i + 1];
        in_a_row &= i == 0 || ranks[i] == ranks[i - 1] + 1;
    }
    if (!pairs || n < 6 || (n < 12 && !in_a_row))
        return PT_NULL;
    return n == 6 ? PT_DB_SERIES_3 : n == 8 ? PT_DB_SERIES_4 : n == 10 ? PT_DB_SERIES_5 : PT_DB_SERIES_6;
}

bool CHECK_TIENLEN::is_Regist(Cards cards) const {
    const PATTERN mine = check_pattern(cards), theirs = GetPattern();
    if (!mine || !theirs)
        return mine;

    // Bombs chop twos and lesser bombs, whatever their rank.
    const bool two = tienlen_rank(top()) == TWO;
    const bool single_two = two && theirs == PT_SINGLE, pair_of_twos = two && theirs == PT_PAIR;
    if ((mine == PT_DB_SERIES_3 && single_two) ||
        (mine == PT_QUADRUPLE && (single_two || pair_of_twos || theirs == PT_DB_SERIES_3)) ||
        (mine == PT_DB_SERIES_4 && (single_two || pair_of_twos || theirs == PT_DB_SERIES_3 || theirs == PT_QUADRUPLE)))
        return true;

    return mine == theirs && tienlen_order(highest(cards)) > tienlen_order(top());
}

bool CHECK_TIENLEN::is_last_play(Cards cards) const {
    return !_lPattern.empty() && std::ranges::is_permutation(cards, _lPattern.back().lCard);
}

int CHECK_TIENLEN::top() const { return _lPattern.empty() ? 0 : highest(_lPattern.back().lCard); }
