/*
 * Steps routines that await each other: advance() runs the innermost first and resumes the outer
 * one once it has ended. The inner wait is copied up, so a driver reads just the outermost. An
 * error climbs the same way, to the co_await or, uncaught, to step().
 */
#include "engine/motion/routine.hpp"
#include "engine/basics/log.hpp"
#include "engine/scene/stage.hpp"

// True while it goes on.
static bool advance(Routine::Handle h) {
    auto &p = h.promise();
    if (p.over())
        return false;
    if (p.inner) {
        auto inner = p.inner;
        if (advance(inner)) {
            p.waits = inner.promise().waits;
            return true;
        }
        // Taken before destroy(), which frees the promise that holds it.
        p.error = inner.promise().error;
        std::exchange(p.inner, {}).destroy();
    }
    h.resume();
    return !p.error && !h.done();
}

bool Routine::promise_type::Inner::await_suspend(Handle h) const {
    auto &p = h.promise();
    if (advance(p.inner)) {
        p.waits = p.inner.promise().waits;
        return true;
    }
    p.error = p.inner.promise().error;
    std::exchange(p.inner, {}).destroy();
    // False means no suspension: an inner routine that ends in its first step costs the outer one
    // no wait.
    return false;
}

bool Routine::step() {
    if (advance(h))
        return true;
    if (auto e = std::exchange(h.promise().error, nullptr)) {
        try {
            std::rethrow_exception(e);
        } catch (const std::exception &x) {
            if (stage().on_error)
                stage().on_error(x);
            else
                log_line("a routine ended: {}", x.what());
        } catch (...) {
            log_line("a routine ended by an unknown error");
        }
    }
    return false;
}

bool Routine::over() const { return h.promise().over(); }

bool Routine::drop_inner() {
    // From the outside in: the first one that is over goes, with whatever it awaits in turn.
    for (auto *p = &h.promise(); p->inner; p = &p->inner.promise())
        if (p->inner.promise().over()) {
            std::exchange(p->inner, {}).destroy();
            h.promise().waits = next_frame();
            return true;
        }
    return false;
}

const Wait &Routine::wait() const { return h.promise().waits; }
