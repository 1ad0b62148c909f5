#include "ui/answer_lock.hpp"
#include "engine/scene/stage.hpp"

bool AnswerLock::close() {
    if (waits())
        return false;
    heard = notices;
    set(stage().now + patience);
    return true;
}

void AnswerLock::open() {
    if (waits())
        set({});
}

void AnswerLock::update() {
    if (waits() && (stage().now >= *until || heard != notices))
        open();
}

void AnswerLock::set(std::optional<double> time) {
    until = time;
    for (const Reaction &show : shows)
        show();
}
