#pragma once
#include "games/maubinh/messages.hpp"
#include <set>

// Who has beaten whom in all three lines, from every list of the message that tells it.
class Kills_05 {
  public:
    explicit Kills_05(const R_05_RESULTALLKILL &);

    // The banner's sprite. It is "Sập hầm" between two players, and "Sập làng" between one and all the others.
    std::string_view word_for_loser(int serial) const;
    std::string_view word_for_winner(int serial) const;

  private:
    struct Kill {
        int winner, loser;
        auto operator<=>(const Kill &) const = default;
    };
    std::set<Kill> all;
    int opponents;

    bool against_everybody(int serial, int Kill::*role) const;
};
