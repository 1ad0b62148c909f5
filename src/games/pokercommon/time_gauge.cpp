#include "games/pokercommon/time_gauge.hpp"

COMPONENT(TimeGauge);

void TimeGauge::run(double seconds, Reaction done) {
    draining.stop();
    drain(0);
    draining = tween(*this, {.seconds = seconds, .ease = Ease::linear, .done = std::move(done)}, &TimeGauge::drain);
}

void TimeGauge::hide() {
    draining.stop();
    object()->set_active(false);
}

void TimeGauge::drain(float share) {
    object()->set_active(share < 1);
    sprGage.set_fill(1 - share);
    sprGageEdge->position.x = sprGage->size.x * (.5f - share);
    sprGageEdge.set_drawn(share > .01f && share < .99f);
}
