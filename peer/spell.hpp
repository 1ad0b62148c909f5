#pragma once
#include <string>

namespace peer {

// A message for the client, spelled out: its number and its fields in order, as in
//   5 [0, 0, "Title", "Text"]
// Records and lists are arrays, money is a number; fields that are left out are zero or empty. Returns the body.
// Throws std::invalid_argument with a text for the person who wrote it.
std::string spelled(int id, const std::string &fields);

} // namespace peer
