#pragma once
#include <string_view>

// What differs between the lobbies of the games.
struct LobbyGame {
    std::string_view code;
    std::string_view title;    // the word in the names of its sprites and its emblem
    bool filter_seats = true;  // the room list can be narrowed by the size of the table ...
    bool filter_option = true; // ... and by the rule
    bool whole_form = true;    // who makes a room chooses these two, not only the ante
    int seats = 0;             // of a new room, until the server or the player says otherwise
};

const LobbyGame *lobby_game(); // the current one; null for an unknown code
