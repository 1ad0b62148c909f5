#pragma once
#include "engine/scene/object.hpp"

// What all do alike who play in place of a person.

// Where on the canvas a touch reaches the object: its middle, or else the middle of what is not covered.
std::optional<Vec2> free_spot(const Object &);

// The client goes to the background and comes back so much later; no frame runs between.
void pause_for(double seconds);
