/*
 * Drives the icon through countdown, dice, sum and money. SetResult plays this as a timed routine,
 * while SetResultNow goes straight to the dice and sum without the money. Both begin with Prepare,
 * which ends an earlier sequence and loads the new faces while the dice are still hidden.
 */
#include "minigames/taixiu/button.hpp"
#include "engine/motion/clip.hpp"

COMPONENT(TaiXiuButton);

static constexpr int shakes_at = 10;

void TaiXiuButton::SetTime(int num) {
    if (num >= 0)
        Wake();
    count->SetNumber(num);
    // Tests for exactly 10, so a count that jumps from 11 to 9 does not shake.
    if (num == shakes_at)
        Shake();
}

void TaiXiuButton::ClearRound() {
    // Stopped first, or the old routine would show its dice again later.
    resultSeq.stop();
    undo_clips(*object());
    dice.set_active(false);
    Result->AlphaChange(0, .2);
    figure.set_alpha(1);
}

void TaiXiuButton::Prepare(Faces faces, int score) {
    Wake();
    ClearRound();
    SetTime(-1);
    Result->SetNumber(score);
    for (size_t i = 0; i < faces.size(); i++)
        Dice[i].set_sprite(faces[i] >= 1 && faces[i] <= 6 ? "die-" + std::to_string(faces[i]) : "");
}

void TaiXiuButton::ShowDice() {
    figure.set_alpha(0);
    dice.set_active(true);
}

void TaiXiuButton::SetResultNow(Faces faces, int score) {
    Prepare(faces, score);
    ShowDice();
    Dim(true);
    Result->AlphaChange(1, .3);
}

void TaiXiuButton::SetResult(Faces faces, int score) {
    Prepare(faces, score);
    resultSeq = start(ShowResult());
}

Routine TaiXiuButton::ShowResult() {
    // Counted from the start, the dice appear at 1.3 seconds, the sum at 2.1 and the money at 4.1.
    play_clip(*object(), "start");
    co_await seconds(1.3);
    ShowDice();
    play_clip(*object(), "effect");
    co_await seconds(.8);
    Dim(true);
    Result->AlphaChange(1, .3);
    co_await seconds(2); // the sum pulses
    StartResultMoneyAni();
}
