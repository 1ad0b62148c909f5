#pragma once
#include <algorithm>
#include <cmath>
#include <span>

// Keeps the mix below full scale, however many clips play together. It turns a peak down at once and comes back
// slowly, so loud moments get quieter instead of distorted. What stays below the ceiling passes as it is.
class Limiter {
  public:
    static constexpr float ceiling = .84f; // 1.5 dB below full scale

    void apply(std::span<float> samples) { // left and right in turn: both get the same gain
        for (float &sample : samples) {
            peak = std::max({std::abs(sample), peak * fall, ceiling});
            sample *= ceiling / peak;
        }
    }

  private:
    static constexpr float fall = .99997f; // a sample: 6 dB in a quarter of a second
    float peak = ceiling;
};
