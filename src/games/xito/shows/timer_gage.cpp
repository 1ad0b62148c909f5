// Offered, but nothing calls it.
#include "games/xito/shows/timer_gage.hpp"

COMPONENT(TimerGage_04);

// At .25 the face is still three quarters full. The line's length changes with its angle, so both
// come from cRSquare.
void TimerGage_04::SetTimerGage(float timerPer) {
    object()->set_active(true);
    sprTimerBG.set_fill(1 - timerPer);
    sprTimerLine->size.x = cRSquare.width(timerPer);
    sprTimerLine->angle = cRSquare.angle(timerPer);
}

void TimerGage_04::TimerStart(double time) {
    running.stop();
    // Shows a full face at once and does not wait for the tween's first step.
    SetTimerGage(0);
    running = tween(*this, {.seconds = time, .ease = Ease::linear, .done = {this, &TimerGage_04::hide}},
                    &TimerGage_04::SetTimerGage);
}

void TimerGage_04::hide() {
    running.stop();
    object()->set_active(false);
}
