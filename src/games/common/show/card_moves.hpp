#pragma once
#include "games/common/show/card.hpp"
#include "games/common/show/pose.hpp"

// Moves of a card that has its place in the layout.

void lay_card(Card &, Pose); // shown, at rest
void glide_card(Card &, Pose, double seconds);
void put_card_away(Card &);
void hold_back(Card &); // out of sight until it is thrown or laid

// It comes spinning from a place on the canvas, at `scale` there, and ends as it lies now.
Tween throw_card(Card &, Vec2 from, double seconds, float scale = .4f, double delay = 0);
void sweep_card(Card &, double seconds); // it slides aside and fades, and is put away
