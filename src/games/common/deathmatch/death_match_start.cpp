#include "games/common/deathmatch/death_match_start.hpp"
#include "engine/motion/clip.hpp"
#include "engine/scene/stage.hpp"
#include "games/common/frame/game_main.hpp"

COMPONENT(DeathMatchStart);

void DeathMatchStart::wait(const std::string &words) {
    cancel_countdown();
    m_sprDMReadyAni.set_active(true);
    m_sprDMReadyBG.set_active(true);
    m_lbDMReady.set_text(words);
}

void DeathMatchStart::count_down(int whole_seconds, int delay, std::string words) {
    countdown.stop();
    m_sprDMReadyAni.set_active(true);
    m_sprDMReadyBG.set_active(false);
    m_lbDMMsg.set_text(words);
    countdown = start(StartDMTime(whole_seconds, delay));
}

void DeathMatchStart::cancel_countdown() {
    countdown.stop();
    m_sprDMCover.set_active(false);
}

void DeathMatchStart::DmStartSetting() {
    cancel_countdown();
    m_sprDMReadyAni.set_active(false);
    m_sprDMReadyBG.set_active(false);
}

void DeathMatchStart::show_title() { m_sprDMTitle.set_active(true); }

Routine DeathMatchStart::StartDMTime(int whole_seconds, int delay) {
    co_await seconds(delay);
    m_sprDMCover.set_active(true);
    const double end = stage().now + whole_seconds;
    for (int shown = 0; stage().now < end; co_await next_frame()) {
        const int left = std::min(whole_seconds, int(end - stage().now) + 1);
        if (shown == left)
            continue;
        shown = left;
        m_sprDMCount.set_text(std::to_string(left));
        play_clip(*m_sprDMCount.object(), "beat");
        table()->sound().EffPlay("DeathMatch_Count");
    }
    DmStartSetting();
    show_title();
}
