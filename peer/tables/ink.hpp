#pragma once
#include "engine/scene/object.hpp"

// Where an object's own look puts something on the screen. Places are in the object's coordinates.

namespace peer {

std::vector<Rect> letters_of(Object &); // of a label or digits; else none
Rect extent_of(Object &);               // empty for sparks and light
float opacity_at(Object &, Vec2);       // 0 to 1, apart from the object's alpha

} // namespace peer
