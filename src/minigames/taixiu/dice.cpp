/*
 * Throws three dice whose faces are known beforehand and shows their sum. The roller starts a
 * Throw on each die and waits for all three; a die flies up tumbling, is laid on its face, reports
 * the landing and hops once more. Height is computed from elapsed time, so the frame rate changes
 * the smoothness but not the length of a flight beyond the last frame.
 */
#include "minigames/taixiu/dice.hpp"
#include "engine/basics/random.hpp"
#include "engine/draw/text_colors.hpp"
#include "engine/motion/clip.hpp"
#include "engine/motion/tween.hpp"
#include "engine/scene/stage.hpp"
#include <fmt/format.h>

COMPONENT(DiceScript);
COMPONENT(DiceRollerScript);
COMPONENT(DiceResult);

// In the dice's own world, where a push lasts one step.
static constexpr double gravity = 9.8, push_lasts = .02, highest = 4;
static constexpr int least_throw = 380, most_throw = 440;
static constexpr int pictures = 12, pictures_a_second = 24; // of the tumbling

// Both ends are included, hence the + 1.
static int random_push(int least, int most) { return least + random_below(most - least + 1); }

BetPosition CalcPos(int score) {
    return score <= 0 ? BetPosition::NONE : score <= 10 ? BetPosition::TAI : BetPosition::XIU;
}

void DiceScript::Lay(int face) {
    // What is no face becomes 0, which also hides the shadow.
    Num = face >= 1 && face <= 6 ? face : 0;
    undo_clips(*object());
    SetHeight(0);
    body.set_sprite(Num ? fmt::format("dice-{}-{}", Num, *place) : "");
    shadow.set_drawn(Num);
}

void DiceScript::SetHeight(float share) {
    lift->position.y = 40 * share;
    lift->scale = Vec2{1, 1} * (1 + share / 2);
    shadow.set_alpha(1 - .7f * share);
}

Routine DiceScript::Throw(int face, Reaction landed) {
    // Number() is 0 from here until Lay. Clear hides the shadow too, so it is switched on again.
    Clear();
    shadow.set_drawn(true);
    co_await Fly(random_push(least_throw, most_throw), true);
    Lay(face);
    landed();
    play_clip(*object(), std::array{"DiceAni", "DiceAni2", "DiceAni3"}[random_below(3)]);
    co_await Fly(random_push(least_hop, most_hop), false);
    co_await until([this] { return !clip_playing(*object()); });
}

Routine DiceScript::Fly(int push, bool tumbles) {
    // A push of 400 gives speed 8 and a flight of about 1.63 seconds. The strongest throw, 440,
    // peaks at about 3.95, so dividing by highest keeps the share below 1.
    const double speed = push * push_lasts, lasts = 2 * speed / gravity;
    const float seen = tumbles ? 1 : 2; // a hop looks higher than it is
    for (double past = 0; past < lasts; past += stage().delta) {
        SetHeight(seen * float((speed - gravity * past / 2) * past / highest));
        if (tumbles) {
            // The seats start 4 pictures apart in the cycle of 12, and seat 2 runs through it
            // backwards, so the dice do not tumble in step.
            const int picture = (int(past * pictures_a_second) + 4 * place) % pictures;
            body.set_sprite("dice-roll-" + std::to_string(place == 2 ? pictures - 1 - picture : picture));
        }
        co_await next_frame();
    }
    // The last frame drawn lies a little before the landing, so the die is put down explicitly.
    SetHeight(0);
}

void DiceRollerScript::RollDice(Faces faces, Reaction landed, Reaction ended) {
    // Ends an unfinished roll, whose ended reaction is then not called.
    ClearDice();
    roll = start(Roll(faces, std::move(landed), std::move(ended)));
}

Routine DiceRollerScript::Roll(Faces faces, Reaction landed, Reaction ended) {
    std::array<Task, 3> throws;
    for (size_t i = 0; i < faces.size(); i++)
        throws[i] = DiceArray[i]->start(DiceArray[i]->Throw(faces[i], landed));
    // The throws already run side by side; waiting for them in turn lasts as long as the slowest.
    for (Task one : throws)
        co_await one;
    ended();
}

void DiceRollerScript::SetWithoutRoll(Faces faces) {
    roll.stop();
    for (size_t i = 0; i < faces.size(); i++) {
        // The throws run on the dice themselves, so stopping roll alone would leave them flying.
        DiceArray[i]->stop_all();
        DiceArray[i]->Lay(faces[i]);
    }
}

void DiceResult::SetNumber(int num) {
    BG.set_sprite(bead_of(CalcPos(num), true));
    number.set_text(std::to_string(num));
    number.set_color(CalcPos(num) == BetPosition::TAI ? text_color::on_gold : Color{});
}

void DiceResult::AlphaChange(float value, double time) {
    stop_tweens(*object());
    fade_to(*object(), value, {.seconds = time});
}
