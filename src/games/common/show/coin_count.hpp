#pragma once
#include <cstdint>
#include <utility>

// How many coins fly for a win of so many stakes.
constexpr int CoinCount(int64_t Mult) {
    constexpr std::pair<int, int> ladder[] = {{20, 45}, {15, 35}, {10, 25}, {5, 15}, {2, 10}, {0, 5}};
    for (const auto &[from, coins] : ladder)
        if (Mult >= from)
            return coins;
    return 0;
}
