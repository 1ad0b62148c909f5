#include "games/tienlencommon/check_tienlen.hpp"
#include <algorithm>
#include <array>

namespace {
using Found = std::vector<int>;

Found first(const std::vector<int> &cards, size_t n) {
    return cards.size() < n ? Found() : Found(cards.begin(), cards.begin() + n);
}

// Each search proposes the first cards that it comes across. They count if all raised cards are among them and they may
// be played now.
class HintSearch {
  public:
    HintSearch(const CHECK_TIENLEN &rules, Cards hand) : rules(rules), raised(rules.lSelect) {
        for (bool up : {true, false})
            for (int card : hand)
                if (is_raised(card) == up)
                    ranks[tienlen_rank(card)].push_back(card);
        for (int card : raised)
            lowest = std::min(lowest, tienlen_rank(card));
    }

    using Search = Found (HintSearch::*)() const;
    Found first_of(std::initializer_list<Search> searches) const {
        for (Search search : searches) {
            Found found = (this->*search)();
            auto included = [&](int card) { return std::ranges::count(found, card) > 0; };
            if (rules.is_Regist(found) && std::ranges::all_of(raised, included)) {
                std::ranges::sort(found, {}, tienlen_order);
                return found;
            }
        }
        return {};
    }

    Found pair() const {
        if (raised.size() != 1 || (!rules.lifts_low_cards && !beats_top(raised[0])))
            return {};
        for (int other : ranks[lowest])
            if (other != raised[0] && (beats_top(raised[0]) || beats_top(other)))
                return {raised[0], other};
        return {};
    }

    Found triple() const { // no twos against another one; when leading, none out of four
        const bool leads = !rules.GetPattern();
        return (leads ? ranks[lowest].size() > 3 : lowest == TWO) ? Found() : first(ranks[lowest], 3);
    }

    Found quadruple() const { return lowest == TWO ? Found() : first(ranks[lowest], 4); }

    Found straight() const { // from the lowest raised card upwards, as far as it goes
        Found found;
        for (int rank = lowest; rank < TWO && !ranks[rank].empty(); rank++)
            found.push_back(ranks[rank][0]);
        return found.size() < 3 || found.size() > 11 ? Found() : found;
    }

    Found same_straight() const { return row(rules.GetPattern(), 1, rules.GetPattern() - PT_SERIES_3 + 3); }
    Found three_pairs() const { return row(PT_DB_SERIES_3, 2, 3); }
    Found four_pairs() const { return row(PT_DB_SERIES_4, 2, 4); }

  private:
    // The lowest row of ranks with `width` cards each; against its own kind it starts where it may beat the table.
    Found row(PATTERN kind, size_t width, int length) const {
        const int own = kind == rules.GetPattern() ? tienlen_rank(rules.top()) : 0;
        int start = TWO;
        for (int card : raised)
            if (tienlen_rank(card) > own)
                start = std::min(start, tienlen_rank(card));
        if (!own || start == TWO)
            start = own;
        for (int highest = std::max(start, 2 + length); highest < TWO; highest++) {
            Found found;
            for (int rank = highest; rank > highest - length; rank--) {
                Found some = rank == own && rank == highest ? higher_suits(width) : first(ranks[rank], width);
                if (some.empty())
                    break;
                found.insert(found.end(), some.begin(), some.end());
            }
            if (found.size() == width * length)
                return found;
        }
        return {};
    }

    // Cards of the table's own rank, one of them higher than the table: a raised one, in a straight any if none is
    // raised.
    Found higher_suits(size_t width) const {
        Found cards = ranks[tienlen_rank(rules.top())];
        const bool any = width == 1 && !cards.empty() && !is_raised(cards[0]);
        auto higher =
            std::ranges::find_if(cards, [&](int card) { return beats_top(card) && (any || is_raised(card)); });
        if (higher == cards.end())
            return {};
        std::rotate(cards.begin(), higher, higher + 1);
        return first(cards, width);
    }

    bool beats_top(int card) const { return tienlen_order(card) > tienlen_order(rules.top()); }
    bool is_raised(int card) const { return std::ranges::count(raised, card) > 0; }

    const CHECK_TIENLEN &rules;
    const std::vector<int> &raised;
    std::array<std::vector<int>, TWO + 2> ranks; // of the hand, raised cards first
    int lowest = TWO + 1;                        // rank of a raised card; without one a rank that no card has
};
} // namespace

std::vector<int> CHECK_TIENLEN::get_auto_jokbo(Cards hand) const {
    using S = HintSearch;
    S search(*this, hand);
    switch (GetPattern()) {
    case PT_NULL: return search.first_of({&S::four_pairs, &S::quadruple, &S::three_pairs, &S::straight, &S::triple});
    case PT_SINGLE:
    case PT_DB_SERIES_3: return search.first_of({&S::four_pairs, &S::three_pairs, &S::quadruple});
    case PT_PAIR: return search.first_of({&S::pair, &S::four_pairs, &S::quadruple});
    case PT_TRIPLE: return search.first_of({&S::triple});
    case PT_QUADRUPLE: return search.first_of({&S::four_pairs, &S::quadruple});
    case PT_DB_SERIES_4: return search.first_of({&S::four_pairs});
    default: return GetPattern() <= PT_SERIES_11 ? search.first_of({&S::same_straight}) : Found();
    }
}
