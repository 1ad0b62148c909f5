/*
 * Flies coins from a queue that is advanced once a frame. CoinEff() only adds coins with a
 * negative age; update() ages them, gives each a sprite when its age reaches 0, moves it and lands
 * it when its time is up. Sprites of landed or cleared coins go to spare and are used again before
 * new ones are cloned.
 */
#include "games/common/show/coins.hpp"
#include "anim/curve.hpp"
#include "anim/glide.hpp"
#include "engine/basics/random.hpp"
#include "games/common/frame/game_main.hpp"

COMPONENT(CoinEffect);

static constexpr float spin = 1500;      // degrees a second
static constexpr int most_coins = 100;   // of one flight
static constexpr int most_of_all = 500;  // in the air and waiting; what comes on top of that is left out
static constexpr double flip_time = .09; // from its face to its edge

static float stray(float limit) { return limit > 0 ? random_between(-limit, limit) : 0; }

void CoinEffect::CoinEff(Vec2 StartPos, Vec2 EndPos, int CoinCount, double MoveTime, double WaitTime,
                         std::optional<Vec2> middlePos) {
    const CoinRule &rule = table()->kind.coins;
    const Affine here = air->to_canvas().inverse();
    const double half = std::max(MoveTime, 0.) / 2;
    // With 460 coins queued, a request for 60 adds 40. A result of 0 or less adds none, and the
    // division by CoinCount below isn't reached.
    CoinCount = std::min({CoinCount, most_coins, most_of_all - int(coins.size())});
    for (int number = 0; number < CoinCount; ++number) {
        Coin one{.from = here(StartPos), .to = here(EndPos), .seconds = half, .angle = random_between(0, 360)};
        // Ten coins with a MoveTime of 1 and no WaitTime leave at .05, .1 and so on up to .5, and
        // the last lands at 1. With first_at_once each leaves .05 earlier.
        one.age = -WaitTime - half / CoinCount * (number + !rule.first_at_once);
        if (middlePos || rule.always_curved)
            one.over = here(middlePos.value_or(Vec2{})) + Vec2{stray(rule.scatter.x), stray(rule.scatter.y)};
        coins.push_back(std::move(one));
    }
}

void CoinEffect::update() {
    for (Coin &one : coins) {
        one.age += stage().delta;
        if (one.age < 0)
            continue;
        if (!one.sprite)
            launch(one);
        if (one.age >= one.seconds) {
            land(one);
            continue;
        }
        const float share = float(one.age / one.seconds);
        one.sprite->position =
            one.over ? on_curve(one.from, *one.over, one.to, share) : lerp(one.from, one.to, fast_start(share));
        one.sprite->angle = one.angle + spin * float(one.age);
        // At .1 seconds the quotient is 1 and the coin is tilted, at .2 it is 2 and the face is
        // back.
        Sprite(one.sprite->find("face")).set_sprite(int(one.age / flip_time) % 2 ? "coin-tilt" : "coin");
    }
    // This is the condition for landing above, so a coin removed here has already given its sprite
    // back.
    std::erase_if(coins, [](const Coin &one) { return one.age >= one.seconds; });
}

void CoinEffect::launch(Coin &one) {
    if (spare.empty())
        spare.emplace_back(&coin.clone(*air.object(), "coin"));
    one.sprite = spare.back();
    spare.pop_back();
    one.sprite.set_active(true);
    table()->sound().EffPlay("MovingMoney");
}

void CoinEffect::land(Coin &one) {
    // The bursts take turns, so that coins landing shortly after each other don't restart the same
    // one.
    const Particles &burst = bursts[next_burst++ % bursts.size()];
    burst->position = one.to;
    burst.play();
    put_away(one);
}

void CoinEffect::put_away(Coin &one) {
    // A coin that still waits has no sprite to give back.
    if (!one.sprite)
        return;
    one.sprite.set_active(false);
    spare.push_back(one.sprite);
}

void CoinEffect::ClearCoin() {
    for (Coin &one : coins)
        put_away(one);
    coins.clear();
    for (const Particles &burst : bursts)
        burst.clear();
}
