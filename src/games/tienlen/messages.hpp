#pragma once
#include "games/tienlencommon/tienlen_messages.hpp"

TIENLEN_MESSAGES(01)

enum class RULE_01 { RANK_RULE = 1, SCORE_RULE, TRADITION }; // nRULE1 of the room
