#pragma once
#include "games/tienlencommon/tienlen_messages.hpp"

// What multiplies the loss of a hand that is left at the end: its twos, its bombs and the three of spades, in this
// order.
List<st_PENALTY_INFO> FindPenalty(Cards hand);
