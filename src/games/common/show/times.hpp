#pragma once
#include "games/common/records.hpp"
#include "net/wire.hpp"
#include <algorithm>
#include <array>

// A message's milliseconds in seconds. No show lasts longer than a round can.
constexpr double show_time(int ms) { return std::clamp(ms, 0, 10'000) / 1000.; }

// Any other time, such as that of a turn.
constexpr double in_seconds(int ms) { return std::max(0, ms) / 1000.; }

// The seconds of a game's phases, as the server said last; 0 for one that it has never named.
template <class Phase> class PhaseTimes {
  public:
    PhaseTimes() = default;
    explicit PhaseTimes(const List<st_TIME> &times) { take(times); }

    void take(const List<st_TIME> &times) {
        for (const st_TIME &time : times)
            if (size_t(time.nINDEX) < all.size())
                all[time.nINDEX] = show_time(time.nTIME);
    }
    double operator[](Phase phase) const { return all[size_t(phase)]; }

  private:
    std::array<double, size_t(Phase::MAX_TIME)> all{};
};
