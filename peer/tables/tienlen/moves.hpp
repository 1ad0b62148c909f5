#pragma once
#include "games/tienlencommon/check_tienlen.hpp"
#include "peer/people.hpp"

// How the stand-in opponents, and the finger of the soak, play Tien Len.

namespace peer {

// A play for this hand by a rule of thumb: lead long and low, follow as low as will do. Empty: pass.
std::vector<int> tienlen_move(Cards hand, const CHECK_TIENLEN &trick, Chance &);

// The cards of a dealt hand that win at once; PT_NULL where there are none.
stPATTERN special_hand(Cards hand);

} // namespace peer
