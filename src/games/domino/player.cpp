#include "games/domino/player.hpp"
#include "games/domino/game_main.hpp"

COMPONENT(Player_07);

// Anybody's turn warns those who play. While all choose at once, only my own time does.
void Player_07::timer_runs(double before, double left, double whole) {
    constexpr double alarm_share = .3;
    const double alarm = whole * alarm_share;
    if (before >= alarm && left < alarm && domino().seating.sits() && (mine() || !domino().round.choosing))
        domino().sound().EffPlay("e_Timer1");
}
