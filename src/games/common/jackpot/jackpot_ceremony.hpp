#pragma once
#include "engine/widgets/particles.hpp"
#include "games/common/seats/seating.hpp"
#include "games/common/show/rolling_digits.hpp"

// Pot, dragons and title, and for a payout the gold bar. It lies on the felt, below all cards; only a payout comes to
// the front and veils the table. Touches go through it. Its pieces come in by their own clips when they are switched
// on; the routines are steps of the Jackpot's.
class JackpotCeremony final : public Component {
  public:
    struct Times { // of a payout
        double bar_at, bar, roll_at, roll, finale, hide;
    };

    Routine _StartJackpotOpen(); // flash, title, dragons
    void show_dragons();         // all three at once

    Routine _startJackpot(int64_t amount, Chair winner, Times); // until the digits are to roll
    void _startRoll(int64_t amount, double rollingTime, bool coins);
    void GoldRollEnd();

    void step_back(); // whatever it shows goes on, on the felt
    Routine _HideAll(double fTime);
    void clear();

    void created() override { step_back(); }

  private:
    Setting<float> modest{this, "modest", 1};
    Setting<Vec2> modest_place{this, "modest-at"};
    Setting<int> front{this, "front", 0};
    Widget body{this, "body"}, veil{this, "body/veil"};
    Widget sprBGEff{this, "body/rays"}, sprJackPotChar{this, "body/dragons"}, sprJackPotText{this, "body/title"};
    Widget sprGoldBar{this, "body/bar"}, plate{this, "body/winner"};
    Picture photo{this, "body/winner/photo"};
    Label name{this, "body/winner/name"};
    Ref<RollingDigits> pGold{this, "body/digits"};
    Particles coinEff{this, "body/coins"}, sprLightEff{this, "body/sparks"};
    Action coins_off{this, "_coinEffOff", &JackpotCeremony::_coinEffOff};
    Action blink{this, "AlphaRoop", &JackpotCeremony::AlphaRoop};

    void take_the_front();
    void SprSizeX(float width, double seconds);
    void _coinEffOff() { coinEff.stop(); }

    // ---- offered, but nothing calls them
    void AlphaRoop(const std::string &path);
};
