#pragma once
#include "minigames/common.hpp"

// What can be bet on, a side of the dice or a snail: a tile with all that is staked on it and the player's own part.
class BetTile : public Component {
  public:
    Setting<BetPosition> position{this, "position"};

    int64_t Total() const { return total; }
    void SetTotal(int64_t all);
    void AddToTotal(int64_t bet, double seconds = .2);
    void EnableBet(bool bEnable) { tap.set_enabled(bEnable); }
    void Dim(bool bDim);                 // it is out of the game
    void ShowOwnBet() { replay(coins); } // the server has taken it
    const Object &Pile() const { return *totalLabel.object(); }

  protected:
    Widget picture{this, "words/picture"}, aura{this, "aura"}, rays{this, "rays"};

  private:
    Sprite tile{this, "tile"};
    Button tap{this, "tap"};
    Label totalLabel{this, "words/total"};
    Widget halo{this, "halo"}, coins{this, "coins"};
    int64_t total = 0;
};
