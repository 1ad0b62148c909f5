#include "games/common/frame/move_lock.hpp"
#include "engine/scene/stage.hpp"

static constexpr double longest_wait = 3; // seconds

void MoveLock::close() { set(stage().now + longest_wait); }

void MoveLock::open() {
    if (waits())
        set({});
}

void MoveLock::update() {
    if (waits() && stage().now >= *until)
        open();
}

void MoveLock::set(std::optional<double> time) {
    until = time;
    for (const Reaction &show : shows)
        show();
}
