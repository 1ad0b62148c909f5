#pragma once
#include "engine/basics/geometry.hpp"
#include <cstdint>
#include <optional>

// How gold that a panel has brought reaches the label of hub or lobby. It always ends on the server's newest figure.

void promise_own_gold(int64_t gold);                              // the label waits for fly_own_gold()
void fly_own_gold(int64_t before, std::optional<Vec2> from = {}); // world values; without: the middle of the screen

void set_own_gold(int64_t gold);       // at once, unless free gold was asked for: then it is held back ...
void release_own_gold(int64_t before); // ... until its panel closes
