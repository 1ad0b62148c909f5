#pragma once
#include "games/common/seats/seating.hpp"
#include "games/common/show/card.hpp"

// The cards of a poker table stand in its layout, each where it will lie; none is made or destroyed in a hand. To deal
// one is to put it in its place and then to throw it there:
//
//   lay_card(card, {{20, 0}, -7.5, .4});
//   hold_back(card);
//   ...
//   throw_card(card, dealer->canvas_position(), .3);

// One round of a deal: all chairs, by falling serials from `first` on; from the highest one if that is no chair.
std::vector<int> dealing_walk(const Seating &, int first);

struct CardPose {
    Vec2 place;
    float angle = 0, scale = 1;
};
void lay_card(Card &, CardPose); // shown, at rest
void glide_card(Card &, CardPose, double seconds);
void put_card_away(Card &);
void hold_back(Card &); // out of sight until it is thrown or laid

// It comes spinning from a place on the canvas, at `scale` there, and ends as it lies now.
Tween throw_card(Card &, Vec2 from, double seconds, float scale = .4f);
void sweep_card(Card &, double seconds); // it slides aside and fades, and is put away
