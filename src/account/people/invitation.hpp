#pragma once
#include "engine/motion/routine.hpp"

// Lets the player choose Facebook friends and invites them. Who has never logged in that way is offered to.
Routine invite_facebook_friends(bool tell_if_cancelled);
