#include "minigames/snail/button.hpp"
#include "engine/motion/clip.hpp"
#include "minigames/snail/main_count.hpp"

COMPONENT(SnailButton);

void SnailButton::SetTime(int num) {
    if (num >= 0)
        Wake();
    clock.set_active(num >= 0);
    Timer.set_text(num >= 0 ? minutes_and_seconds(num) : "");
}

void SnailButton::ClearRound() {
    undo_clips(*object());
    winner.set_active(false);
    figure.set_alpha(1);
}

void SnailButton::SetStart() {
    Wake();
    ClearRound();
    SetTime(-1);
    play_clip(*object(), "start");
    queue_clip(*object(), "start2", {.loop = true});
}

void SnailButton::SetResult(BetPosition winSnail) {
    ClearRound();
    figure.set_alpha(0);
    winner.set_sprite(std::string("snail-") + name_of(winSnail));
    winner.set_active(true);
    Dim(true);
}

void SnailButton::SetMoney(int64_t money) {
    SetResultMoney(money);
    StartResultMoneyAni();
}
