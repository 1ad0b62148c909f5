#pragma once
#include <algorithm>
#include <vector>

// Tells a leak from pools that fill and shows that come and go: a count, taken after every round, whose lowest value
// rises in every stretch of rounds.
class Growth {
  public:
    void add(int count) { counts.push_back(count); }
    void forget() { counts.clear(); }

    bool leaks() const {
        if (int(counts.size()) < stretch * stretches)
            return false;
        for (int i = 1; i < stretches; ++i)
            if (lowest(i - 1) < lowest(i) + least_rise)
                return false;
        return true;
    }

  private:
    static constexpr int stretch = 10, stretches = 4, least_rise = 5;
    std::vector<int> counts;

    int lowest(int stretches_ago) const {
        const auto end = counts.end() - stretches_ago * stretch;
        return *std::min_element(end - stretch, end);
    }
};
