#pragma once
#include "peer/lobby.hpp"

namespace peer {

// A connection of the table server of one game: it seats the player among others; nobody deals yet.
std::unique_ptr<Talk> table(const std::string &game, Lobby &, Line &);

} // namespace peer
