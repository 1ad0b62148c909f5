#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace peer {

// A game as the lobby offers it. Options are numbered from 1.
struct Game {
    const char *code, *name;
    std::vector<int> seats;
    std::vector<const char *> options;
};
const Game *find_game(const std::string &code); // null if there is none

// The antes of a channel, the lowest first.
std::vector<int64_t> antes(int channel);

} // namespace peer
