#pragma once
#include "engine/widgets/particles.hpp"

// How a game's coins fly.
struct CoinRule {
    Vec2 scatter{0, 108};       // how far each coin's curve may stray
    bool always_curved = false; // over the middle of the table, if nothing else is said
    bool first_at_once = false;
};

// Streams of spinning coins, each with its sound and a burst where it lands:
//
//   table()->coins().CoinEff(loser->photo_place(), winner->money_place(), 10, 1, .3);
class CoinEffect final : public Component {
  public:
    // All places are on the canvas. After WaitTime the coins leave during the first half of MoveTime, and each flies for
    // half of it: straight, or on a curve that bends towards middlePos.
    void CoinEff(Vec2 StartPos, Vec2 EndPos, int CoinCount, double MoveTime, double WaitTime = 0,
                 std::optional<Vec2> middlePos = {});
    void ClearCoin();
    bool flying() const { return !coins.empty(); } // or waiting to

    void update() override;

  private:
    struct Coin {
        Vec2 from, to;
        std::optional<Vec2> over;
        double age, seconds; // below 0 it waits
        float angle;
        Widget sprite; // once it has left
    };
    std::vector<Coin> coins;
    std::vector<Widget> spare;
    size_t next_burst = 0;
    Template coin{this, "coin"};
    Widget air{this, "air"};
    Each<Particles> bursts{this, "bursts"};

    void launch(Coin &);
    void land(Coin &);
    void put_away(Coin &);
};
