#pragma once
#include "engine/widgets/digits.hpp"
#include "games/common/show/fading_mark.hpp"
#include "games/tienlencommon/cards/positions.hpp"
#include "games/tienlencommon/round.hpp"

// A chop: the bomb beside the one who was chopped, the multiplier, and a strip of the twos and bombs that were beaten.
class PENALTY final : public Component {
  public:
    void show(const Chop &); // at once
    void set_PenaltyCard(const Chop &, double delay);
    void setPenalty(const Chop &, double delay); // the bomb comes, or moves on
    void EndBomb(const Chop &);                  // it swells and goes off

    void created() override;

  private:
    Ref<FadingMark> all{this, ""};
    Ref<PositionManager> places{this, "/round/places"};
    Widget P_BombAni{this, "bomb"}, sprBomb{this, "bomb/body"}, sprBombEff{this, "bomb/blast"};
    Sprite sprBombChar{this, "bomb/character"};
    Widget P_BombDummy{this, "old-bomb"};
    Widget sprMulti{this, "multiplier"};
    Digits digits{this, "multiplier/digits"};
    Sprite strip{this, "strip"};
    Template pfImg{this, "small"};
    Vec2 multiplier_home;

    void appear();
    void show_strip(const Chop &);
    void show_multiplier(int nMulti);
    void place_bomb(int serial);
    Routine Bounce(int nMulti, double delay);
    Routine Arrive(int serial, double delay);
    Routine Explode();
};
