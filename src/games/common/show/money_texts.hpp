#pragma once
#include "ui/money/money_count.hpp"

// How amounts are written at the tables; from a million on in thousands. See also short_money(): 2,500K.

using MoneyText = std::string (*)(int64_t);

std::string gain_money(int64_t);      // 1,500    -2,500K    0
std::string plus_gain_money(int64_t); // +1,500   -2,500K    0
std::string dotted_gain(int64_t);     // +1.500   -2.500K    0
std::string GetRoomAnti(int64_t);     // 1,500 G  2,500 K    0 G
std::string MoneyTostrComma(int64_t); // 1,500   2,500,000  -1500

std::string with_dots(std::string); // in the place of its commas
