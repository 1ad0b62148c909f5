#pragma once
#include "core/text_ids.hpp"

// Asks; after a yes the session ends, and the login screen comes.
void offer_log_out(LTEXTUIIDX question);
