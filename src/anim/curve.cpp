/*
 * Moves an object along a bend by a tween that reads its starting place at the first step, and
 * converts canvas places for it.
 */
#include "anim/curve.hpp"

Tween curve_to(Object &o, Vec2 over, Vec2 to, TweenOptions how) {
    return Tween(tweens().add(o, std::move(how), [&o, over, to, from = std::optional<Vec2>()](float share) mutable {
        if (!from)
            from = o.position;
        // The end is set exactly, free of rounding.
        o.position = share == 1 ? to : on_curve(*from, over, to, share);
    }));
}

Vec2 beside(const Object &o, Vec2 on_canvas) {
    return o.parent() ? o.parent()->to_canvas().inverse()(on_canvas) : on_canvas;
}
