#pragma once
#include "peer/tables/table.hpp"

namespace peer {

// A table's loudest moment, for four seconds: all who sit there say a long line, the opponents make a face, and a long
// notice comes. Scripts order it with "table noise".
void make_noise(Table &);

} // namespace peer
