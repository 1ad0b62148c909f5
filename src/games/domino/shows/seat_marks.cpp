/*
 * Draws what a seat shows of its hand: the last-bone notice, the pass text, the mission heart, the
 * pip total and the amounts. settle puts all of it in the state of a given hand, while the other
 * methods animate single parts. Animations can overlap, so a method stops the earlier routine or
 * tween of its part before it sets new values. UpDownSum holds the total now on show, from which
 * show_total rolls on until GameReset2 puts it back to 0.
 */
#include "games/domino/shows/seat_marks.hpp"
#include "anim/curve.hpp"
#include "engine/motion/still.hpp"
#include "games/domino/bones/board.hpp"
#include "games/domino/game_main.hpp"

COMPONENT(SeatMarks);

using enum EM_TIME_07;

namespace {
constexpr int PASS_LINES = 4;
constexpr int MOST_MULTIPLIER = 4; // that a heart can show
constexpr Vec2 SMALL_HEART{.35f, .35f}, LARGE_HEART{.9f, .9f};
constexpr double HEART_FADES = 1, FIGURES_FADE = .3;
constexpr Vec2 LIFTED_TOTAL{0, 50}, LIFTED_SCALE{.6f, .6f};

std::string heart_of(int multiplier) {
    // A multiplier out of range falls back to the plain heart: 3 gives "mission-heart-3", 7 gives
    // "mission-heart-1".
    return "mission-heart-" + std::to_string(multiplier >= 1 && multiplier <= MOST_MULTIPLIER ? multiplier : 1);
}

void pop_anew(Number &number, int64_t amount, double delay) {
    // An earlier fade would go on dimming the new amount, or may have left it invisible.
    stop_tweens(*number.object());
    number.object()->color.a = 1;
    number.pop(amount, delay);
}
} // namespace

void SeatMarks::settle(const DominoRound::Hand &hand) {
    still(*object());
    // The flag is used up here, so the figures fade for one settle only and the next one clears
    // them at once.
    if (std::exchange(figures_fade, false))
        fade_figures();
    else
        GameReset2();
    show_hand(hand);
    show_heart(hand);
    m_pPassText.set_alpha(1);
    m_pPassText.set_active(hand.passed);
    for (const Widget &effect :
         std::initializer_list<Widget>{WinUserParticle, GameWinUserParticle, m_DominoAni, m_MissionAnimation})
        effect.set_active(false);
    if (hand.opened && !hand.bones.empty())
        show_total(hand.total());
}

void SeatMarks::show_hand(const DominoRound::Hand &hand) {
    m_sprBoneNotice.set_active(hand.bones.size() == 1 && domino().round.gStep < GAME_STEP_07::IS_GAMEEND);
    if (hand.passed)
        return;
    // A pass that still waits for its delay would otherwise bring the text up after the hand has
    // moved on.
    passing.stop();
    if (m_pPassText->active())
        fade_to(*m_pPassText.object(), 0, {.seconds = domino().DicAnitime[PASS_TIME] / 2});
}

void SeatMarks::GameReset2() {
    // The roll has to stop before the sum is cleared, or its next step would write the old count
    // back.
    total_roll.stop();
    UpDownSum = 0;
    stop_tweens(*m_objDominoScorePos.object());
    m_objDominoScorePos.set_active(false);
    m_objDominoScorePos.set_alpha(1);
    m_objDominoScorePos->position = {};
    m_objDominoScorePos->scale = {1, 1};
    objResultMoneyPos->Clear();
    hide_penalty();
}

void SeatMarks::fade_figures() {
    hide_penalty();
    fade_to(*objResultMoneyPos->object(), 0, {.seconds = FIGURES_FADE});
    // Both fades last equally long, so the reset at the end of this one clears an amount that is
    // out of sight too.
    fade_to(*m_objDominoScorePos.object(), 0, {.seconds = FIGURES_FADE, .done = {this, &SeatMarks::GameReset2}});
}

// ---- passing

void SeatMarks::TurnPassOn() {
    passing.stop();
    passing = start(Pass());
}

Routine SeatMarks::Pass() {
    co_await seconds(domino().DicAnitime[PASS_DELAY]);
    domino().sound().say(1, PASS_LINES, Sound::my_sex());
    // show_hand may still be fading the text of an earlier pass.
    stop_tweens(*m_pPassText.object());
    m_pPassText.set_alpha(1);
    m_pPassText.set_active(true);
    play_within(*m_pPassText.object(), "letters", domino().DicAnitime[PASS_TIME]);
}

void SeatMarks::show_penalty(int64_t amount, double stays, double fades) {
    pop_anew(*penalty.get(), amount, 0);
    // The stay counts from the call: with stays 1.5 and fades .5 the amount is hidden after 2.
    fade_to(*penalty->object(), 0, {.seconds = fades, .delay = stays, .done = {this, &SeatMarks::hide_penalty}});
}

// ---- the mission

void SeatMarks::show_heart(const DominoRound::Hand &hand) {
    // A flight left running would later set the heart by its own, older copy of the hand.
    heart_flight.stop();
    stop_tweens(*m_objMissionPrefab.object());
    stop_tweens(*m_objMission.object());
    // FlyHeart hides the flying heart only when it arrives, so a stopped flight leaves it in
    // sight.
    m_objMissionPrefab.set_active(false);
    m_objMission.set_alpha(1);
    m_objMission.set_active(hand.hearts > 0);
    m_objMission.set_sprite(heart_of(hand.multiplier));
}

void SeatMarks::fade_heart() { fade_to(*m_objMission.object(), 0, {.seconds = HEART_FADES}); }

void SeatMarks::GameMissionMove(const DominoRound::Hand &hand, double wait) {
    heart_flight.stop();
    heart_flight = start(FetchHeart(hand, wait));
}

// The hand is taken by value, so the heart that lands shows the multiplier of the moment it was
// won, whatever happens during the wait.
Routine SeatMarks::FetchHeart(DominoRound::Hand hand, double wait) {
    co_await seconds(wait);
    const bool first = hand.hearts == 1; // it bears its multiplier; later ones only raise that
    // A first heart worth 2 flies as a 2. A later one flies as a 1, and the heart at the seat
    // changes to the new multiplier when it lands.
    m_objMissionPrefab.set_sprite(heart_of(first ? hand.multiplier : 1));
    if (!first)
        domino().sound().EffPlay("e_MovingHeart");
    co_await FlyHeart(domino().board().last_joint(), heart_place(), domino().DicAnitime[MISSION_MOVE_HEART],
                      SMALL_HEART, LARGE_HEART);
    m_objMission.set_active(true);
    m_objMission.set_sprite(heart_of(hand.multiplier));
    play_clip(*m_objMission.object(), "beat");
}

void SeatMarks::MissionMove(Vec2 from, int multiplier, double seconds) {
    // Only the flying heart is used; the seat's own heart is not touched. It shrinks on the way,
    // the reverse of FetchHeart.
    m_objMissionPrefab.set_sprite(heart_of(multiplier));
    heart_flight.stop();
    heart_flight = start(FlyHeart(from, front(), seconds, LARGE_HEART, SMALL_HEART));
}

// Over the middle of the table.
Routine SeatMarks::FlyHeart(Vec2 from, Vec2 to, double time, Vec2 first_scale, Vec2 last_scale) {
    Object &heart = *m_objMissionPrefab.object();
    stop_tweens(heart);
    heart.set_active(true);
    heart.position = beside(heart, from);
    heart.scale = first_scale;
    scale_to(heart, last_scale, {.seconds = time});
    co_await until_ended(
        curve_to(heart, beside(heart, {}), beside(heart, to), {.seconds = time, .ease = Ease::linear}));
    heart.set_active(false);
}

void SeatMarks::MissionEffON(int multiplier) {
    MultEffect.set_text("x" + std::to_string(multiplier));
    replay(m_MissionAnimation);
    domino().sound().EffPlay("e_MultPang");
}

// ---- the end

void SeatMarks::RoundWinUser(double AniTime) {
    replay(WinUserParticle);
    after(this, AniTime, &SeatMarks::GameWinUser);
}

void SeatMarks::GameWinUser() {
    WinUserParticle.stop();
    GameWinUserParticle.set_active(true);
}

void SeatMarks::WinAniStart() {
    replay(m_DominoAni);
    domino().sound().EffPlay("e_Domino");
}

void SeatMarks::show_total(int pips, double seconds) {
    // Starts from the figure on show, and each step stores its own, so a roll from 3 to 7 that is
    // cut off at 5 goes on from 5.
    const auto count = [this, from = UpDownSum, pips](float share) {
        UpDownSum = int(rolled(from, pips, share));
        total.set_text(std::to_string(UpDownSum));
    };
    m_objDominoScorePos.set_active(true);
    total_roll.stop();
    // Sets the figure at once: the old one if a roll follows, the final one if there is no time to
    // roll.
    count(seconds > 0 ? 0 : 1);
    if (seconds > 0)
        total_roll = Tween(tweens().add(*this, {.seconds = seconds, .ease = Ease::linear}, count));
}

void SeatMarks::fade_total(float alpha, double seconds) {
    // Changes the alpha alone; the total stays active and keeps its count, so that it can be faded
    // in again.
    fade_to(*m_objDominoScorePos.object(), alpha, {.seconds = seconds});
}

void SeatMarks::lift_total(double seconds) {
    // The total stays lifted and small until GameReset2 puts it back.
    move_to(*m_objDominoScorePos.object(), LIFTED_TOTAL, {.seconds = seconds});
    scale_to(*m_objDominoScorePos.object(), LIFTED_SCALE, {.seconds = seconds});
}

void SeatMarks::show_amount(int64_t amount, double delay) { pop_anew(*objResultMoneyPos.get(), amount, delay); }

void SeatMarks::roll_amount(int64_t amount, double seconds) {
    // Popping the present amount first ends any fade and makes it visible, so the roll starts from
    // what was there.
    show_amount(objResultMoneyPos->getGold(), 0);
    objResultMoneyPos->roll(amount, seconds);
}
