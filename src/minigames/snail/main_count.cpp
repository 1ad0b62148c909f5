#include "minigames/snail/main_count.hpp"
#include "core/keyed_texts.hpp"
#include "core/text_tables.hpp"
#include <fmt/format.h>

COMPONENT(MainCount_Snail);

static constexpr int ticks_from = 5;
static constexpr float way_out = 300;

std::string minutes_and_seconds(int seconds) { return fmt::format("{:02}:{:02}", seconds / 60 % 60, seconds % 60); }

void MainCount_Snail::SetTimerInfo(int total, int multi, int notice) {
    if (total > 0)
        totalTime = total;
    winMulti = multi * .001;
    betEndNotice = notice;
}

bool MainCount_Snail::SetNumber(int num) {
    num = std::max(num, 0);
    const bool begins = std::exchange(shown, num) != num;
    Msg.set_text(num > betEndNotice ? text_with(LTEXTUI::get(LTEXTUIIDX::MINIGAME_SNAIL_TIMER_1), "{0}",
                                                fmt::format("{:.2f}", winMulti))
                                    : LTEXTUI::get(LTEXTUIIDX::MINIGAME_SNAIL_TIMER_2));
    Timer.set_text(minutes_and_seconds(std::min(num, totalTime)));
    running.stop();
    running = tween(*this, {.seconds = double(num), .ease = Ease::linear}, &MainCount_Snail::RunDown);
    return begins && num >= 1 && num <= ticks_from;
}

void MainCount_Snail::ShowWaiting() {
    running.stop();
    RunDown(1);
    Timer.set_text(minutes_and_seconds(0));
    Msg.set_text(text_for("WAIT_FOR_RACE"));
}

void MainCount_Snail::RunDown(float share) {
    LoadingBar.set_fill(float(shown) / float(totalTime) * (1 - share));
    SnailImg->position.x = LoadingBar->position.x + (LoadingBar.fill() - .5f) * LoadingBar->size.x;
}

void MainCount_Snail::Enable(bool bShow, double time) {
    stop_tweens(*board.object());
    move_to(*board.object(), {0, bShow ? 0 : way_out}, {.seconds = time});
    fade_to(*board.object(), bShow, {.seconds = time});
}
