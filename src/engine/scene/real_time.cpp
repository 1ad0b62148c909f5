#include "engine/scene/real_time.hpp"
#include "engine/scene/stage.hpp"

static double unseen = 0;

double real_time() { return stage().now + unseen; }

void stand_still(double seconds) { unseen += std::max(0., seconds); }
