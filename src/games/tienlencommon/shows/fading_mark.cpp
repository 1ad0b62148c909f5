#include "games/tienlencommon/shows/fading_mark.hpp"
#include "engine/motion/tween.hpp"

COMPONENT(FadingMark);
COMPONENT(Score);

void FadingMark::show(bool on, double seconds) {
    if (std::exchange(wanted, on) == on)
        return;
    stop_tweens(*object());
    object()->set_active(true);
    fade_to(*object(), on, {.seconds = seconds, .done = on ? Reaction() : Reaction(this, &FadingMark::hide_at_once)});
}

void FadingMark::hide_at_once() {
    wanted = false;
    stop_tweens(*object());
    object()->color.a = 0;
    object()->set_active(false);
}

void Score::ScoreSet(int score) {
    if (score >= 0)
        digits.set_text(std::to_string(score));
}
