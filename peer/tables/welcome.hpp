#pragma once
#include "peer/tables/extra.hpp"

namespace peer {

// A player who comes from the lobby has cards within ten seconds of sitting down: an opponent is there, no round begins
// while the player looks for a chair, and one that has begun without any player is hurried through.
class Welcome : public Extra {
  public:
    using Extra::Extra;
    void switch_on(); // it is off at the tables that scripts open

    bool skips_the_draw() const { return on && table.rounds == 1; } // for who begins
    bool owes_first_cards() const { return on && !dealt; }          // no long show may come before them
    void greet(Seat &) override;
    void before_round(Then go_on) override;

  private:
    bool on = false, dealt = false;
    double greeted = 0; // on the lobby's clock
    std::optional<double> usual_pace;

    double since_greeting() const { return table.lobby.now - greeted; }
    void look_after_players();
};

} // namespace peer
