#pragma once
#include "minigames/bet_tile.hpp"

// A snail's tile: its share of all bets and the player's own. It shines while the snail leads.
class SnailColour final : public BetTile {
  public:
    void SetRate(double percent);
    void SetOwnBet(int64_t bet);
    bool counted = false; // the total has my bet already, although its echo is still to come
    bool HasOwnBet() const { return own > 0; }
    void Lead(bool leads);
    void Clear();

    const std::string &Name() const { return name.text(); }
    Color Ink() const; // of words on its button

  private:
    Label name{this, "words/name"}, rate{this, "words/rate"}, ownLabel{this, "words/own"};
    Widget FirstChange{this, "words/burst"};
    int64_t own = 0;
};
