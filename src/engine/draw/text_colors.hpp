#pragma once
#include "engine/basics/geometry.hpp"

// The colours that code gives to texts.
namespace text_color {

constexpr Color plain = Color::hex(0xF4F7FF);
constexpr Color soft = Color::hex(0xB7C5E8);    // what matters less
constexpr Color off = Color::hex(0x7F8FB5);     // what can't be chosen now
constexpr Color gold = Color::hex(0xFFD25E);    // money
constexpr Color on_gold = Color::hex(0x4A2300); // on a golden button or tag

} // namespace text_color
