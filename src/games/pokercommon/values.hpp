#pragma once
#include "games/common/cards.hpp"
#include "games/common/show/times.hpp"
#include <cstdint>
#include <string>

// Times, amounts and cards as both poker tables take them from their messages.

int64_t sum_of(int64_t, int64_t); // balance_of() for amounts that are no losses: never below 0

// What a bet is called, which also gives it its colour.
enum class BetKind { none, raise, check, call, fold };

int GetJokboTopCard(Cards made);    // the one of the highest rank; 0 of none
std::string GetHandCard(int value); // 2 to 10, J, Q, K, and A for 14

// ---- offered, but nothing calls them

char GetMarkOfCard(int value);  // C, D, H or S, for each thirteen values
int GetMyTopCard(Cards hole);   // its rank; -1 of none
int GetMyLowCard(Cards hole);   // its rank; -1 of none
bool MyChanceCheck(Cards hole); // a starting hand that is worth playing
