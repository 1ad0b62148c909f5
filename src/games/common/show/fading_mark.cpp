/*
 * Fades by changing the object's own alpha each frame, with no clip or tween that others could
 * stop. show() sets the direction, and update() carries it out and switches the object off at the
 * end.
 */
#include "games/common/show/fading_mark.hpp"
#include "engine/motion/clip.hpp"
#include "engine/scene/stage.hpp"

COMPONENT(FadingMark);

static constexpr double goes = .25; // seconds

void FadingMark::show(bool on, double seconds) {
    if (std::exchange(wanted, on) == on)
        return;
    if (!on) {
        stop_clips(*object());
        // Only something visible needs a fade; anything else is switched off right here.
        return object()->set_active(object()->live() && object()->canvas_alpha() > 0);
    }
    comes = seconds;
    undo_clips(*object());
    object()->set_active(false); // what starts by itself starts anew
    object()->color.a = comes > 0 ? 0 : 1;
    object()->set_active(true);
}

void FadingMark::update() {
    float &alpha = object()->color.a;
    if (wanted && alpha < 1)
        alpha = std::min(1.f, alpha + float(stage().delta / comes));
    else if (!wanted && (alpha -= float(stage().delta / goes)) <= 0)
        object()->set_active(false);
}
