#pragma once
#include <algorithm>
#include <array>
#include <cstdint>

using CoinLadder = std::array<int, 6>; // from how many stakes on 5, 10, 15, 25, 35 and 45 coins fly

// How many coins fly for a win of so many stakes.
constexpr int CoinCount(int64_t Mult, const CoinLadder &ladder = {0, 2, 5, 10, 15, 20}) {
    constexpr int coins[] = {0, 5, 10, 15, 25, 35, 45};
    return coins[std::ranges::upper_bound(ladder, Mult) - ladder.begin()];
}
