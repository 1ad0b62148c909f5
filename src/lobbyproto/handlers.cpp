/*
 * Registers one handler per message id in a map built on first use, ready for static
 * registrations.
 */
#include "lobbyproto/handlers.hpp"
#include <cassert>

std::map<int, LobbyHandlers::Handler> &LobbyHandlers::all() {
    static std::map<int, Handler> handlers;
    return handlers;
}

void LobbyHandlers::add(int id, Handler handler) {
    [[maybe_unused]] const bool first = all().emplace(id, std::move(handler)).second;
    assert(first); // a message has one handler
}
