#pragma once
#include "engine/basics/geometry.hpp"

// How a hand of so many bones is arranged: mine around the middle of its row, the others' from their first bone on.
struct HandLayout {
    float scale;
    Vec2 step;
    int per_row, count;
    bool centred;

    static HandLayout mine(int count);
    static HandLayout others(int count);
    static HandLayout offered(int count); // to pick from for the first turn
    int rows() const { return std::max(1, (count + per_row - 1) / per_row); }
    Vec2 slot(int number) const;
};
