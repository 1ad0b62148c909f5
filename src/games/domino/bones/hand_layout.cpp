/*
 * Works out the places of a hand's bones from their count alone. The factories choose scale, step
 * and row length, and slot turns a bone's number into a place, filling rows from left to right and
 * downwards.
 */
#include "games/domino/bones/hand_layout.hpp"

namespace {
constexpr int FULL_ROW = 11;
constexpr float UPPER_ROW = 56; // of two, above where one would be
} // namespace

HandLayout HandLayout::mine(int count) {
    constexpr struct {
        float scale, step;
    } sizes[] = {{.85f, 103}, {.75f, 93.8f}, {.7f, 83.3f}, {.65f, 75.5f}, {.5f, 75}}; // from 8 bones to 12
    // Fewer than 8 bones take the first size, more than 12 the last.
    const auto [scale, step] = sizes[std::clamp(count, 8, FULL_ROW + 1) - 8];
    return {scale, {step, 100}, FULL_ROW, count, true};
}

HandLayout HandLayout::others(int count) {
    return count <= 14 ? HandLayout{.27f, {30, 55}, 7, count, false} : HandLayout{.2f, {21.5f, 38}, 10, count, false};
}

HandLayout HandLayout::offered(int count) {
    return count <= 8 ? HandLayout{.8f, {110, 0}, 8, count, true} : HandLayout{.55f, {62, 112}, 14, count, true};
}

Vec2 HandLayout::slot(int number) const {
    const int row = number / per_row;
    const Vec2 at = step * Vec2{float(number % per_row), float(-row)};
    if (!centred)
        return at;
    // The last row may be short and is centred by its own length. With 13 bones of mine, number 12
    // is second of two: x = 75 - 37.5 = 37.5, y = -100 + 56 = -44.
    const int in_row = std::min(per_row, count - row * per_row);
    return at + Vec2{-step.x * float(in_row - 1) / 2, rows() > 1 ? UPPER_ROW : 0};
}
