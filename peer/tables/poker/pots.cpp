#include "peer/tables/poker/pots.hpp"
#include <algorithm>
#include <limits>
#include <set>

namespace peer {

// Shares an amount among the best of those who have put in at least so much.
static Pot share_out(std::span<const Claim> claims, int64_t amount, int64_t level, int first) {
    std::vector<int> rivals;
    int best = 0;
    for (size_t i = 0; i < claims.size(); i++) {
        const int serial = int((first + i) % claims.size());
        if (claims[serial].strength > 0 && claims[serial].put >= level) {
            rivals.push_back(serial);
            best = std::max(best, claims[serial].strength);
        }
    }
    Pot pot{.contested = rivals.size() > 1};
    std::erase_if(rivals, [&](int serial) { return claims[serial].strength < best; });
    const int64_t winners = std::ssize(rivals);
    for (int64_t i = 0; i < winners; i++)
        pot.shares.push_back({rivals[i], amount / winners + (i < amount % winners)});
    return pot;
}

std::vector<Pot> split_pots(std::span<const Claim> claims, int first) {
    std::set<int64_t> levels;
    for (const Claim &claim : claims)
        if (claim.strength > 0)
            levels.insert(claim.put);

    std::vector<Pot> pots;
    int64_t below = 0;
    for (int64_t level : levels) {
        // The last pot also takes what a folded seat has put in beyond all others.
        const int64_t top = level == *levels.rbegin() ? std::numeric_limits<int64_t>::max() : level;
        int64_t amount = 0;
        for (const Claim &claim : claims)
            amount += std::clamp(claim.put, below, top) - below;
        if (amount > 0)
            pots.push_back(share_out(claims, amount, level, first));
        below = level;
    }
    return pots;
}

} // namespace peer
