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

void end_playing(Seating &seating) {
    for (const Chair &chair : seating.chairs())
        if (chair.taken() && chair.playing())
            seating.chair(chair.serial)->state = USERSTATE::US_SIT;
}
