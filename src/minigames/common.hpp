#pragma once
#include "engine/widgets/widgets.hpp"
#include "lobbyproto/messages_minigame.hpp"

// Small things that all parts of the mini-games use.

// The sorting orders of a window's parts; the layouts have the same numbers.
struct MINIGAME_LAYER {
    static constexpr int LAYER_0 = -2; // closed
    static constexpr int LAYER_1 = 41; // the open window, above its wall
    static constexpr int LAYER_2 = 42; // what flies over it
};

enum class WINTYPE { _WL_NONE, _WL_WIN, _WL_LOSE, _WL_TIE }; // of a player's round; a tie is a round without a bet

// "tai", "xiu", "red", "blue", "yellow" in the names of sprites and objects; "white" for what is none of them.
const char *name_of(BetPosition);
std::string bead_of(BetPosition, bool newest = false);

// How a round has ended.
struct RoundResult {
    int64_t round = 0;
    BetPosition winner = BetPosition::NONE;
    int score = 0; // of the dice
};

// An effect is an object whose clips and particles start by themselves; it is off in the layout.
void replay(const Widget &effect);
