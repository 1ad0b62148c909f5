#pragma once
#include "engine/scene/object.hpp"
#include <random>

// What all do alike who play in place of a person.

// Where on the canvas a touch reaches the object: its middle, or else the middle of what is not covered.
std::optional<Vec2> free_spot(const Object &);

// The same for one of all that a touch can reach now, however small; nothing, if a few tries find none.
std::optional<Vec2> any_touch_area(std::minstd_rand &);

// The client goes to the background and comes back so much later; no frame runs between.
void pause_for(double seconds);
