#pragma once
#include "games/common/cards.hpp"
#include <array>
#include <bitset>
#include <string_view>

// Thirteen cards as they lie: the back line in the slots 0 to 4, the middle line in 5 to 9, the front line in 10 to 12.
constexpr int slot_count = 13, line_count = 3, line_length = 5;
using Arrangement = std::array<int, slot_count>;

constexpr int first_slot(int line) { return line * line_length; }
constexpr int cards_in_line(int line) { return line == line_count - 1 ? 3 : line_length; }
constexpr int line_of_slot(int slot) { return slot / line_length; }
constexpr Cards line_in(const Arrangement &cards, int line) {
    return Cards(cards).subspan(size_t(first_slot(line)), size_t(cards_in_line(line)));
}

// What the player is told about an arrangement while making it.
struct Advice {
    std::array<bool, line_count> in_order{};
    std::bitset<slot_count> hit;            // the cards that make the lines' hands
    std::string_view banner, second_banner; // sprites, for a special hand that may be handed in
    std::string_view voice;

    bool isAllRuleTrue() const { return in_order == std::array{true, true, true}; }
};
Advice advise(const Arrangement &); // all must be real cards
