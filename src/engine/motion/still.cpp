/*
 * Walks the objects and ends what each drives, then does the same for its components, since
 * scheduler and tweens list each component as an owner of its own.
 */
#include "engine/motion/still.hpp"
#include "engine/motion/clip.hpp"
#include "engine/motion/tween.hpp"
#include "engine/widgets/particles.hpp"

void still(Object &top) {
    top.each_below([](Object &object) {
        stop_all(object);
        stop_tweens(object);
        undo_clips(object);
        for (const auto &component : object.components()) {
            component->stop_all();
            component->cancel_calls();
            tweens().stop(*component, {});
        }
        if (auto *emitter = object.get<Emitter>(); emitter && !(emitter->starts && emitter->loops))
            emitter->clear();
    });
}
