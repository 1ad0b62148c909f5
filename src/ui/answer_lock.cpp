/*
 * Works out from the clock and the count of notices whether an answer is still awaited, so the
 * lock opens without a call; update() compares this with what was last shown and tells the
 * listeners of a change.
 */
#include "ui/answer_lock.hpp"
#include "engine/scene/stage.hpp"

bool AnswerLock::waits() const { return stage().now < until && heard == notices; }

bool AnswerLock::close() {
    if (waits())
        return false;
    heard = notices;
    until = stage().now + patience;
    update();
    return true;
}

void AnswerLock::open() {
    until = 0;
    update();
}

void AnswerLock::update() {
    if (const bool before = std::exchange(shown, waits()); shown != before)
        for (const Reaction &show : shows)
            show();
}
