#pragma once
#include <random>

// Chance for the picture's sake: what scatters, which of several clips. A driven run always draws the same.
inline std::mt19937 chance{std::random_device{}()};

inline int random_below(int count) { return std::uniform_int_distribution(0, count - 1)(chance); }
inline float random_between(float low, float high) { return std::uniform_real_distribution(low, high)(chance); }
