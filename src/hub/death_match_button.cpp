/*
 * Runs the button of the death match: a countdown, its wording and a gauge of players. Two lobby
 * handlers pass the server's messages to the button, if there is one. SetDMBtnTime sets the time
 * that update counts down, and at zero update asks the server once for the new state. The gauge is
 * not set at once: its value waits in _nGage until the clip has played up to EndAniGage.
 */
#include "hub/death_match_button.hpp"
#include "core/text_tables.hpp"
#include "engine/motion/clip.hpp"
#include "engine/scene/stage.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/requests.hpp"
#include <fmt/core.h>

COMPONENT(Btn_DMAni);

static constexpr double fill_time = .3;
static constexpr int countdown_ended = 1;

// Hours are not wrapped at a day: 90000 seconds read 25:00:00.
std::string Btn_DMAni::TimeConverter(double nTime) {
    const int whole = int(nTime);
    return fmt::format("{:02}:{:02}:{:02}", whole / 3600, whole % 3600 / 60, whole % 60);
}

void Btn_DMAni::OnDeathMatch() { LobbyRequests::req_DeathMatch(); }

void Btn_DMAni::SetDMBtnTime(const R_00_REF_DEATHMATCHBTN01 &BtnInfo) {
    // The opening comes first: only with no time left to it does the closing count. Where both are
    // equal the countdown runs, but nothing is asked at its end.
    _nDMTime = BtnInfo.nSTART_SEC > 0 ? int(BtnInfo.nSTART_SEC) : int(BtnInfo.nEND_SEC);
    _bSend = _nDMTime > 0 && int(BtnInfo.nSTART_SEC) != int(BtnInfo.nEND_SEC);
    EnableBtn(BtnInfo.nBTNSTATE == 1);
}

void Btn_DMAni::EnableBtn(bool bEnable) {
    _bDMUse = bEnable;
    // No running countdown shows -1, so the next update writes the text anew with the words for
    // the new state.
    shown_time = -1;
    m_sprBtn.set_enabled(bEnable);
    m_sprIcon.set_alpha(bEnable ? 1 : .45f);
    clock.set_active(_nDMTime > 0);
}

void Btn_DMAni::update() {
    if (_nDMTime <= 0) {
        if (_bSend)
            LobbyRequests::req_DMBtnState(countdown_ended);
        // Cleared after the request, or it would go out again in every frame.
        _bSend = false;
        return;
    }
    _nDMTime -= stage().delta;
    // The text is written only when the whole second changes, not in each frame.
    if (std::exchange(shown_time, int(_nDMTime)) == int(_nDMTime))
        return;
    const LTEXTUIIDX words = _bDMUse ? LTEXTUIIDX::DM_CLOSE_TIMER : LTEXTUIIDX::DM_OPEN_TIMER;
    m_lbTime.set_text(LTEXTUI::get(words) + " [FEC620]" + TimeConverter(_nDMTime));
}

// ---- the gauge

void Btn_DMAni::SetDMCCUInfo(float nGage) {
    _nGage = nGage;
    // Several messages within a second lead to one run of the clip, with the latest value.
    cancel(this, &Btn_DMAni::PlayDMAni);
    after(this, 1, &Btn_DMAni::PlayDMAni);
}

void Btn_DMAni::PlayDMAni() { play_clip(*object(), "DeathMatchButton"); }

void Btn_DMAni::ChangeFill(float nGage) {
    filling.stop();
    // The gauge rises from empty each time: for .4 it stands at .2 halfway.
    filling = Tween(tweens().add(*this, {.seconds = fill_time, .ease = Ease::linear},
                                 [this, nGage](float share) { m_sprDMGage.set_fill(nGage * share); }));
}

// ---- messages

static void _rec_DMButton(const R_00_REF_DEATHMATCHBTN01 &state) {
    const bool empty = state.nBTNSTATE == 0 && state.nSTART_SEC == 0 && state.nEND_SEC == 0;
    if (Btn_DMAni::Instance && !empty)
        Btn_DMAni::Instance->SetDMBtnTime(state);
}

// The gauge is full with a hundred players.
static void _rec_DMCCUGage(const R_00_DMCCUDATA01 &loads) {
    float share = 0;
    for (const st00_DMCCU01 &load : loads.lDMCCULIST)
        share += float(int(load.nCURUSER)) / 100;
    // 30 and 45 players fill .75 of it; 250 in all still give 1.
    if (Btn_DMAni::Instance)
        Btn_DMAni::Instance->SetDMCCUInfo(std::clamp(share, 0.f, 1.f));
}

static const LobbyHandlers death_match{_rec_DMButton, _rec_DMCCUGage};

// ---- offered, but nothing calls them

void Btn_DMAni::SetDMTime(double fTime) {
    // Set before EnableBtn, which shows the clock only if there is time left.
    _nDMTime = fTime;
    EnableBtn(false);
}
