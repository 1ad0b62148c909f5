#include "games/maubinh/timer.hpp"
#include "engine/scene/real_time.hpp"
#include "games/maubinh/game_main.hpp"

COMPONENT(Timer_05);

static constexpr double full_ring = 60;                                 // seconds
static constexpr int gold_from = 30, ticks_from = 10, shaking_from = 4; // seconds left

void Timer_05::GameTimer(double seconds) {
    stop();
    game_05().sounds_05().play("GS_TIME");
    if (seconds <= 0)
        return;
    deadline = real_time() + seconds;
    clock.set_active(true);
    update();
}

void Timer_05::stop() {
    deadline.reset();
    shown = -1;
    clock.set_active(false);
}

void Timer_05::beside_hand(bool on) {
    at_hand = on;
    clock->position = on ? *hand_place : Vec2{};
    clock->scale = on ? Vec2{.86f, .86f} : Vec2{1, 1};
}

double Timer_05::left() const { return deadline ? std::max(0., *deadline - real_time()) : 0; }

// Five degrees to each side, five times a second.
static float shaken(double time) {
    constexpr double period = .2;
    const double phase = std::fmod(time, period);
    return float(std::min(phase, period - phase) * 100 - 5);
}

void Timer_05::update() {
    if (!deadline)
        return;
    const double GameT = left();
    if (GameT <= 0) {
        stop();
        if (!bRoundstart) {
            game_05().sounds_05().play("GS_E_TIMEREND");
            time_is_up();
        }
        return;
    }
    ring.set_fill(float(std::min(1., GameT / full_ring)));
    clock->angle = !at_hand && GameT <= shaking_from ? shaken(GameT) : 0;
    if (const int second = int(std::ceil(GameT)); second != shown)
        show_second(second);
}

void Timer_05::show_second(int second) {
    shown = second;
    spr_TimeCount.set_text(std::to_string(second));
    ring.set_sprite(second > gold_from ? "timer" : second > ticks_from ? "timer-gold" : "timer-red");
    if (second <= ticks_from)
        game_05().sounds_05().play("DM_COUNT");
}
