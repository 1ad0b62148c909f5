#pragma once
#include "games/common/seats/seating.hpp"
#include "games/common/show/card_moves.hpp"

// The cards of a poker table stand in its layout, each where it will lie; none is made or destroyed in a hand. To deal
// one is to put it in its place and then to throw it there:
//
//   lay_card(card, {{20, 0}, -7.5, .4});
//   hold_back(card);
//   ...
//   throw_card(card, dealer->canvas_position(), .3);

// One round of a deal: all chairs, by falling serials from `first` on; from the highest one if that is no chair.
std::vector<int> dealing_walk(const Seating &, int first);
