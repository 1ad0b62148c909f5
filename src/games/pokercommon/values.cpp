#include "games/pokercommon/values.hpp"
#include "games/common/records.hpp"
#include <algorithm>

int64_t sum_of(int64_t a, int64_t b) { return std::max<int64_t>(balance_of(a, b), 0); }

int GetJokboTopCard(Cards made) { return made.empty() ? 0 : *std::ranges::max_element(made, {}, rank_value); }

std::string GetHandCard(int value) {
    return value >= 11 && value <= 14 ? std::string(1, "JQKA"[value - 11]) : std::to_string(value);
}

// ---- offered, but nothing calls them

char GetMarkOfCard(int value) { return value >= 1 && value <= 52 ? "CDHS"[card_suit(value) - 1] : 'C'; }

int GetMyTopCard(Cards hole) { return hole.empty() ? -1 : rank_value(GetJokboTopCard(hole)); }

int GetMyLowCard(Cards hole) { return hole.empty() ? -1 : rank_value(*std::ranges::min_element(hole, {}, rank_value)); }

bool MyChanceCheck(Cards hole) {
    if (hole.size() < 2)
        return false;
    constexpr int ace = 1, jack = 11, king = 13;
    const auto [low, high] = std::minmax({card_number(hole[0]), card_number(hole[1])});
    return card_suit(hole[0]) == card_suit(hole[1]) || high - low <= 1 || (high == king && (low == ace || low == jack));
}
