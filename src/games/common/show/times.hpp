#pragma once
#include <algorithm>

// A message's milliseconds in seconds. No show lasts longer than a round can.
constexpr double show_time(int ms) { return std::clamp(ms, 0, 10'000) / 1000.; }
