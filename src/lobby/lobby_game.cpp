/*
 * Finds the current game's row by its code in a fixed table, where a row names only what departs
 * from the defaults of LobbyGame.
 */
#include "lobby/lobby_game.hpp"
#include "core/global_infos.hpp"
#include <algorithm>

static constexpr LobbyGame games[] = {
    {.code = "01", .title = "TIENLEN"},
    {.code = "02", .title = "TIENLENSOLO", .filter_option = false, .whole_form = false},
    {.code = "03", .title = "DARVENOKE"},
    {.code = "04", .title = "XITO", .filter_seats = false, .seats = 5},
    {.code = "05", .title = "MAUBINH", .filter_option = false, .whole_form = false},
    {.code = "06", .title = "PHOMJOKER", .filter_option = false, .whole_form = false},
    {.code = "07", .title = "DOMINO"},
};

const LobbyGame *lobby_game() {
    const auto game = std::ranges::find(games, cGlobalInfos::_g_strGameCode, &LobbyGame::code);
    // The pointer leads into the static table, so it stays valid and nobody has to free it.
    return game == std::end(games) ? nullptr : game;
}
