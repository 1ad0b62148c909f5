#pragma once
#include <algorithm>

// A message's milliseconds in seconds. No show lasts longer than a round can.
constexpr double show_time(int ms) { return std::clamp(ms, 0, 10'000) / 1000.; }

// Any other time, such as that of a turn.
constexpr double in_seconds(int ms) { return std::max(0, ms) / 1000.; }
