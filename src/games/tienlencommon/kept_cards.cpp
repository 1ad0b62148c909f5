#include "games/tienlencommon/kept_cards.hpp"
#include "games/tienlencommon/round.hpp"
#include <algorithm>

namespace {
using enum PENALTY_TYPE;

st_PENALTY_INFO item(PENALTY_TYPE type, int factor, Cards cards = {}) {
    st_PENALTY_INFO info{int(type), factor, {}};
    for (int card : cards)
        info.lCARDS.push_back({card - 1});
    return info;
}
} // namespace

List<st_PENALTY_INFO> FindPenalty(Cards hand) {
    auto held = [&](int card) { return std::ranges::count(hand, card) > 0; };
    List<st_PENALTY_INFO> items;
    for (int suit = 1; suit <= 4; suit++)
        if (held(card_of(2, suit)))
            items.push_back(item(PENALTY_TYPE(int(PENALTY_NO2_S) + suit - 1), suit > 2 ? 3 : 2));

    CHECK_TIENLEN_02 climb; // each row of pairs must beat the one before it
    climb.reg_Card(std::array{card_of(2, 1)}, PT_SINGLE);
    for (std::vector<int> row; !(row = climb.get_auto_jokbo(hand)).empty();) {
        climb.reg_Card(row, CHECK_TIENLEN::check_pattern(row));
        items.push_back(item(PENALTY_PAIR, climb.GetPattern() == PT_DB_SERIES_3 ? 3 : 4, row));
    }
    for (int number = 1; number <= 13; number++) {
        const std::array four{card_of(number, 1), card_of(number, 2), card_of(number, 3), card_of(number, 4)};
        if (number != 2 && std::ranges::all_of(four, held))
            items.push_back(item(PENALTY_QUAD, 4, four));
    }

    if (held(THREE_OF_SPADES))
        items.push_back(item(PENALTY_NOREG_S3, 2));
    return items;
}
