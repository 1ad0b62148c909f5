#pragma once
#include "games/common/deathmatch/death_match_rule.hpp"

extern const DeathMatchRule DeathMatch_03;
