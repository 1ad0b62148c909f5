#pragma once
#include "peer/people.hpp"
#include <map>

namespace peer {

int card_named(std::string_view); // "3s", "10h", "Ad", "qc"; 0 if it is none

// The cards or bones of a round, numbered from 1. The table shuffles it before each round. What an order has laid aside
// ("deal 0: 3s 3h", "deal board: As") comes first to the one it names, and to nobody else while others are left.
class Deck {
  public:
    int draw(const std::string &for_whom); // 0: none is left
    int draw(int serial) { return draw(std::to_string(serial)); }
    std::vector<int> draw(int serial, int count);
    int left() const;
    bool stacked() const { return was_stacked; } // an order had a hand in this round

    void lay_aside(const std::string &for_whom, const std::vector<int> &pieces); // for the next round
    void shuffle(int pieces, Chance &);

  private:
    using Piles = std::map<std::string, std::deque<int>>;
    std::vector<int> pile;
    Piles aside, next;
    bool was_stacked = false;
};

} // namespace peer
