// Offered, but nothing calls it.
#pragma once
#include "engine/basics/geometry.hpp"
#include "games/common/cards.hpp"
#include "games/common/show/money_texts.hpp"
#include "games/pokercommon/card_fan.hpp"
#include <string>

// Small figures and texts of Xi To's cards, seats and money that follow from their arguments alone.

std::string_view GetBTNSprName(int place); // of a bet button; "" of what is none

// One of two or three cards that lie open at a seat, from 1; only tables of ten have such a row.
Vec2 GetOpenCardPos(int max, Vec2 seat, int dummyCnt, int order);

// The line of a turn's clock, which sweeps once round a square with cut corners.
struct RoundSquare_04 {
    float fRadius = 66, fMaxWidth = 174, fStartZRotate = 90;
    float width(float timerPer) const;
    float angle(float timerPer) const { return fStartZRotate - 360 * timerPer; }
};

std::string MoneyTostr(int64_t money); // 999, 1.5K, -1.5M, 1,234.5B
