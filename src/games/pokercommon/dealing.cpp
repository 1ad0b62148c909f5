#include "games/pokercommon/dealing.hpp"

std::vector<int> dealing_walk(const Seating &seating, int first) {
    const int chairs = int(seating.chairs().size());
    if (!seating.is_chair(first))
        first = chairs - 1;
    std::vector<int> walk;
    for (int way = 0; way < chairs; way++)
        walk.push_back((first - way + chairs) % chairs);
    return walk;
}
