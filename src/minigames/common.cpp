/*
 * Builds the names of sprites and objects from positions; a number outside the table, such as 9,
 * becomes "white".
 */
#include "minigames/common.hpp"

const char *name_of(BetPosition position) {
    constexpr std::array names{"white", "tai", "xiu", "red", "blue", "yellow"};
    return names[size_t(position) < names.size() ? size_t(position) : 0];
}

std::string bead_of(BetPosition position, bool newest) {
    return std::string("bead-") + name_of(position) + (newest ? "-new" : "");
}
