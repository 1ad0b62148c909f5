#pragma once
#include <cstdint>
#include <span>
#include <vector>

namespace peer {

// Who gets what at the end of a hand of poker. Nobody wins more from another player than he has put in himself.

struct Claim {        // of one seat
    int64_t put = 0;  // over the whole hand
    int strength = 0; // of its cards; 0 for a seat that has folded or is empty
};

struct Share {
    int serial;
    int64_t amount;
    bool operator==(const Share &) const = default;
};

struct Pot {
    std::vector<Share> shares;
    bool contested; // false: one player was left for it, as for a bet that nobody has called
};

// The main pot first, then the side pots; together they hold every coin that was put in. Coins that can't be split go to
// the winners one each, beginning at the seat `first`. At least one claim has a strength.
std::vector<Pot> split_pots(std::span<const Claim> by_serial, int first = 0);

} // namespace peer
