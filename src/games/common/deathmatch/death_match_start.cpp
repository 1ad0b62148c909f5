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
    m_sprDMReadyAni.set_active(true);
    m_sprDMReadyBG.set_active(false);
    m_lbDMMsg.set_text(words);
    after(this, delay, &DeathMatchStart::begin, whole_seconds);
}

void DeathMatchStart::begin(int whole_seconds) {
    countdown.stop();
    countdown = start(StartDMTime(whole_seconds));
}

void DeathMatchStart::cancel_countdown() {
    cancel_calls();
    countdown.stop();
    m_sprDMCover.set_active(false);
}

void DeathMatchStart::DmStartSetting() {
    cancel_countdown();
    m_sprDMReadyAni.set_active(false);
    m_sprDMReadyBG.set_active(false);
}

void DeathMatchStart::show_title() { m_sprDMTitle.set_active(true); }

Routine DeathMatchStart::StartDMTime(int whole_seconds) {
    m_sprDMCover.set_active(true);
    const double end = stage().now + whole_seconds;
    for (; stage().now < end; co_await next_frame()) {
        const std::string left = std::to_string(std::min(whole_seconds, int(end - stage().now) + 1));
        if (m_sprDMCount.text() == left)
            continue;
        m_sprDMCount.set_text(left);
        play_clip(*m_sprDMCount.object(), "beat");
        table()->sound().EffPlay("DeathMatch_Count");
    }
    DmStartSetting();
    show_title();
}
