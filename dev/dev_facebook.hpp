#pragma once
#include "login/facebook.hpp"

// The player whom the stand-in portal knows. Message boxes ask in Facebook's place.
Facebook &made_up_facebook();
