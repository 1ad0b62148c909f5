/*
 * Shows the round's mission number as a die, at rest or being thrown. DiceAnimationStart first
 * settles the old show, then, if there is a number, runs Throw, which goes through waiting,
 * tumbling in DiceAni and the flight in DiceMove at the server's times. DiceMove ends with the
 * position, scale and angle that settle sets, so a later settle does not make the die jump.
 */
#include "games/domino/shows/mission_dice.hpp"
#include "anim/curve.hpp"
#include "engine/motion/still.hpp"
#include "games/domino/game_main.hpp"

COMPONENT(MissionDice);

using enum EM_TIME_07;

namespace {
constexpr int FRAMES = 8, FIRST_BOUNCE = 4; // it touches the table at every second frame from there
constexpr Vec2 THROWN{1.5f, 1.5f}, FLYING{.5f, .5f}, RESTING{.85f, .85f};
constexpr float RESTING_ANGLE = -8, SPIN = -700;
} // namespace

void MissionDice::show_face(int pips) { m_sprDice.set_sprite("bone-die-" + std::to_string(pips)); }

void MissionDice::settle() {
    const std::optional<int> pips = domino().round.DiceNumber;
    still(*object());
    m_sprDice.set_active(pips.has_value());
    show_face(pips.value_or(0));
    m_sprDice->position = m_sprDice9Img->position;
    m_sprDice->scale = RESTING;
    m_sprDice->angle = RESTING_ANGLE;
    m_sprDice9Img.set_alpha(0);
    for (const Widget &ring : m_sprDiceEff)
        ring.set_active(false);
}

void MissionDice::blink(double seconds) {
    // A blink that is still running would go on changing the alpha, so it ends before the new one
    // starts from dark.
    stop_tweens(*m_sprDice9Img.object());
    m_sprDice9Img.set_alpha(0);
    fade_to(*m_sprDice9Img.object(), 1, {.seconds = seconds / 2, .times = 2, .swing = true});
}

void MissionDice::DiceAnimationStart() {
    settle();
    if (const std::optional<int> pips = domino().round.DiceNumber)
        start(Throw(*pips));
}

Routine MissionDice::Throw(int pips) {
    // A copy, so that one throw keeps the same times across its waits.
    const Times_07 time = domino().DicAnitime;
    m_sprDice.set_active(false);
    co_await seconds(time[MISSION_SHOW_HEART]);
    co_await DiceAni(pips, time[MISSION_THROW_DICE]);
    co_await seconds(time[MISSION_SHOW_DICE]);
    co_await DiceMove(time[MISSION_RETURN_DICE]);
}

Routine MissionDice::DiceAni(int pips, double time) {
    m_sprDice->position = m_objDiceCenterOrgPos->position;
    m_sprDice->scale = THROWN;
    m_sprDice->angle = 0;
    m_sprDice.set_active(true);
    play_within(*m_sprDice.object(), "throw", time);
    for (int frame = 1; frame <= FRAMES; frame++) {
        co_await seconds(time / FRAMES);
        // The offset shrinks to 0 at the last frame, which therefore shows the true number. With 7
        // faces and pips 2, frames 6, 7 and 8 show 1, 5 and 2.
        show_face((pips + 3 * (FRAMES - frame)) % (MOST_PIPS + 1));
        if (frame >= FIRST_BOUNCE && frame % 2 == 0) {
            // Frames 4, 6 and 8 use rings 0, 1 and 2.
            replay(m_sprDiceEff[(frame - FIRST_BOUNCE) / 2]);
            domino().sound().EffPlay(frame == FRAMES ? "e_DiceFinish" : "e_DicePing");
        }
    }
}

Routine MissionDice::DiceMove(double time) {
    Object &die = *m_sprDice.object();
    domino().sound().EffPlay("e_Jackpot_mark_Centermove");
    // The angle grows with the time, so the die spins equally fast in a short and a long flight.
    turn_to(die, SPIN * float(time), {.seconds = time, .ease = Ease::linear});
    scale_to(die, FLYING, {.seconds = time});
    co_await until_ended(curve_to(die, m_objDiceMiddlePos->position, m_sprDice9Img->position, {.seconds = time}));
    // The spin ends at an angle that depends on the time, so the resting one is set outright.
    die.angle = RESTING_ANGLE;
    m_sprDice9Img.set_alpha(1);
    co_await until_ended(scale_to(die, RESTING, {.seconds = time, .ease = Ease::out_back}));
    fade_to(*m_sprDice9Img.object(), 0, {.seconds = time * 2 / 3});
}
