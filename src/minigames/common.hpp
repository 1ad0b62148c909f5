#pragma once
#include "anim/effects.hpp"
#include "engine/widgets/widgets.hpp"
#include "lobbyproto/messages_minigame.hpp"

// Small things that all parts of the mini-games use.

// The sorting orders of a window. Its wall has 40, and in the layouts what flies over it has 42.
struct MINIGAME_LAYER {
    static constexpr int LAYER_0 = -2; // closed
    static constexpr int LAYER_1 = 41; // open
};

enum class WINTYPE { _WL_NONE, _WL_WIN, _WL_LOSE, _WL_TIE }; // of a player's round; a tie is a round without a bet

// "tai", "xiu", "red", "blue", "yellow" in the names of sprites and objects; "white" for what is none of them.
const char *name_of(BetPosition);
std::string bead_of(BetPosition, bool newest = false);

// A stake that the server names: never below 0, and small enough for any sum of stakes.
constexpr int64_t most_gold = 999'999'999'999'999;
inline int64_t stake_of(Money money) { return std::clamp<int64_t>(money.value(), 0, most_gold); }

// How a round has ended.
struct RoundResult {
    int64_t round = 0;
    BetPosition winner = BetPosition::NONE;
    int score = 0; // of the dice
};
