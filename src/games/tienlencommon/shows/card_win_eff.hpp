#pragma once
#include "engine/widgets/particles.hpp"
#include "games/tienlencommon/cards/card_manager.hpp"

// What goes with cards that land in the middle: a glow as large as the play is strong, sparks and sounds by its
// pattern, and for a hand's last cards a blast.
class CardWinEff final : public Component {
  public:
    void SetPos(const stPATTERN &, int imageIdx, PlayTimes, bool big);
    void last_cards(const stPATTERN &, PlayTimes, double delay, bool first_of_the_game);
    void Clear();

  private:
    Template sprSPEff{this, "glow"}, sprSPEff2{this, "halo"}, sprLastEff{this, "blast"};
    Widget air{this, "air"}, objMain{this, "/round"};
    Particles triple{this, "/above/sparks/triple"}, straight3{this, "/above/sparks/straight3"};
    Particles straight5{this, "/above/sparks/straight5"}, fourCard{this, "/above/sparks/fourCard"};
    Setting<bool> halos{this, "halos"}; // the strongest plays get a second, slower glow

    Widget put_under(Pose card, const Template &);
    Routine Halo(Pose, double delay);
    Routine EffOn(Pose, int level, double delay, bool big);
    Routine _effOn(stPATTERN, double delay);
    Routine Impact(double lands, double all_landed, bool first_of_the_game);
};
