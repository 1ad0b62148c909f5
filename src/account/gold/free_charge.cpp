/*
 * Turns an arrow whose angle stands for an amount, and asks the server for the amount at which the
 * player stops it. Show() prepares the wait, AfterAnimation() starts the spin if no time remains,
 * update() moves the arrow and OnStop() sends the amount. After that one routine at a time, kept
 * in step, runs the wait for an answer, the payout or the retry. The answer's gold goes to
 * set_own_gold(), and OnClose() calls release_own_gold() for the label.
 */
#include "account/gold/payout.hpp"
#include "account/panel.hpp"
#include "core/config.hpp"
#include "core/global_functions.hpp"
#include "engine/device/sound.hpp"
#include "engine/motion/clip.hpp"
#include "engine/scene/stage.hpp"
#include "engine/widgets/digits.hpp"
#include "engine/widgets/particles.hpp"
#include "lobbyproto/messages_free_gold.hpp"
#include "ui/answer_lock.hpp"
#include "ui/loading.hpp"
#include "ui/money/own_gold.hpp"
#include <fmt/format.h>

namespace {

constexpr double payout_delay = 1, payout_lasts = 2.5, retry_delay = 4; // seconds
constexpr int smallest_step = 10;                                       // of the amount shown while the arrow turns
constexpr int closing_track = 1;

// The wheel of free gold: the angle of its arrow stands for an amount, and the player stops it. The gold reaches the
// screen's own label when the panel closes.
class PANEL_FreeCharge final : public AccountPanel {
  public:
    static inline Weak<PANEL_FreeCharge> Instance;
    PANEL_FreeCharge() { bIsNullClose = false; }

    void Show(const R_00_SHOW_FREECHALLENGERFORM01 &);
    void SuccessFreeCharge(const R_00_SUCC_FREECHALLENGER01 &);
    void FailedFreeCharge(const R_00_FAIL_FREECHALLENGER01 &);
    void OnClose() override;
    void update() override;

  private:
    // The arrow moves only in SPINNING, and answers change the panel only in STOPPED. A refusal
    // keeps STOPPED, so a second tap on the button sends the same amount again.
    enum class State { WAITING, SPINNING, STOPPED } state = State::WAITING;
    R_00_SHOW_FREECHALLENGERFORM01 form;
    double _nRemainCount = 0;  // seconds until the next turn
    int _nChargeMoney = 0;     // under the arrow
    int _nTempChargeMoney = 0; // on the label
    int64_t gold_before = 0;   // the stop
    bool opened = false;       // its opening is over
    Task step;                 // what follows a stop
    AnswerLock shot;

    Widget m_objArrow{this, "frame/wheel/arrow"}, m_sprLightEffect{this, "frame/wheel/lights"};
    Digits m_lbChargeMoney{this, "frame/amount"};
    Label m_lbTime{this, "frame/time"};
    Widget next_turn{this, "frame/next"}, open_again{this, "frame/again"};
    Button m_sprStopBtn{this, "frame/stop", &PANEL_FreeCharge::OnStop};
    Particles particleGold{this, "frame/coins"};
    Widget m_sprCoinOutput{this, "frame/payout"}, m_sprCloseEffect{this, "beam"};
    SoundPlayer m_audioSourceRotation;

    void EnableWindow(bool) override { opened = false; }
    void AfterAnimation() override;
    void SetState(State);
    void SetRemainTime(double);
    void ShowWaitIsOver(bool);
    void SetCloseButton(bool bIsEnable);
    void ShowAmount();
    void Follow(Routine);

    void OnStop();
    Routine AwaitAnswer();
    Routine SuccessAnimation(int nRemainTime);
    Routine ReStartStopButton();
    void Closed() { AccountPanel::OnClose(); }
};

void PANEL_FreeCharge::Show(const R_00_SHOW_FREECHALLENGERFORM01 &info) {
    form = info;
    // The panel may still be busy with an earlier stop or its closing clip; both are ended before
    // the new form is shown.
    step.stop();
    undo_clips(*object(), closing_track);
    m_objArrow->angle = 0;
    _nChargeMoney = info.nMIN_MONEY_L;
    ShowAmount();
    SetState(State::WAITING);
    SetRemainTime(info.nREMAINTIME);
    ShowWaitIsOver(false);
    SetCloseButton(true);
    m_sprCoinOutput.set_active(false);
    m_sprCloseEffect.set_active(false);
    PopupPanel::Show(true);
    // If the opening is already over, the step that follows it is taken here.
    if (opened)
        AfterAnimation();
}

void PANEL_FreeCharge::AfterAnimation() {
    opened = true;
    // With 30 seconds left the wheel stays in WAITING and only the time runs; with 0 it spins.
    if (form.nREMAINTIME < 1)
        SetState(State::SPINNING);
}

void PANEL_FreeCharge::SetState(State next) {
    state = next;
    const bool spins = state == State::SPINNING;
    m_sprLightEffect.set_active(spins);
    // If nBTN_SHOT is not 1, the arrow turns but the button stays off.
    m_sprStopBtn.set_enabled(spins && form.nBTN_SHOT == 1);
    m_audioSourceRotation.set_clip("wheel");
    if (spins && Config::getInt(CONFIGIDX::SOUND_EFF) == 1)
        m_audioSourceRotation.play(true);
    else
        m_audioSourceRotation.stop();
}

void PANEL_FreeCharge::SetRemainTime(double time) {
    // Clamped at zero, so that update() can test for exactly 0. 125.4 seconds read "02 : 05";
    // hours are not split off, so 3700 read "61 : 40".
    _nRemainCount = std::max(time, 0.);
    m_lbTime.set_text(fmt::format("{:02} : {:02}", int(_nRemainCount) / 60, int(_nRemainCount) % 60));
}

// The end of a wait does not start the wheel: only a new opening does.
void PANEL_FreeCharge::ShowWaitIsOver(bool over) {
    open_again.set_active(over);
    next_turn.set_active(!over);
    m_lbTime.set_active(!over);
}

void PANEL_FreeCharge::SetCloseButton(bool bIsEnable) {
    m_btnClose.set_enabled(bIsEnable);
    bDeleteHigh = bIsEnable;
}

void PANEL_FreeCharge::ShowAmount() {
    _nTempChargeMoney = _nChargeMoney;
    m_lbChargeMoney.set_text(cGlobalFunctions::GetSeptString(_nChargeMoney));
}

void PANEL_FreeCharge::update() {
    // This runs in each state. Once the count is 0 the block is skipped, so the end of a wait is
    // announced once.
    if (_nRemainCount > 0) {
        SetRemainTime(_nRemainCount - stage().delta);
        ShowWaitIsOver(_nRemainCount == 0);
    }
    if (state != State::SPINNING)
        return;
    // nSPEED is the length of a turn in hundredths of a second: 250 gives 2.5 seconds. Zero or
    // less gives 1, which also avoids a division by zero.
    const double turn_lasts = form.nSPEED > 0 ? form.nSPEED / 100. : 1;
    // The share of a full turn, wrapped below 1: from 350 degrees, 0.1 seconds of a 2 second turn
    // add 18 and leave 8.
    const double share = std::fmod(m_objArrow->angle / 360 + stage().delta / turn_lasts, 1);
    m_objArrow->angle = float(share * 360);
    // From 1000 to 5000, an arrow at 90 degrees has the share 0.25 and gives 2000.
    _nChargeMoney = int(std::lerp(double(form.nMIN_MONEY_L), double(form.nMAX_MONEY_L), share));
    // With 1000 on the label, 1007 is not drawn but 1010 is. The absolute difference also catches
    // the fall from the largest amount to the smallest after a full turn.
    if (std::abs(int64_t(_nChargeMoney) - _nTempChargeMoney) >= smallest_step)
        ShowAmount();
}

// ---- the stop, and what the server says to it

void PANEL_FreeCharge::Follow(Routine next) {
    // The former routine must end first, or a retry still waiting could enable the stop button in
    // the middle of a payout.
    step.stop();
    step = start(std::move(next));
}

void PANEL_FreeCharge::OnStop() {
    SetState(State::STOPPED);
    // The label may be up to 9 behind the arrow; the player must see the amount that is sent.
    ShowAmount();
    SetCloseButton(false);
    // Taken before the request, since the answer puts a new figure in its place; OnClose() hands
    // it to release_own_gold().
    gold_before = OwnGold::amount();
    // Opened first, so that a second stop begins its own wait even if the lock is still closed
    // from the one before.
    shot.open();
    shot.close();
    cSocketProcess::_req_FreeCharge(_nChargeMoney);
    Follow(AwaitAnswer());
}

Routine PANEL_FreeCharge::AwaitAnswer() { // none counts as a refusal
    // The player may leave as soon as the loading circle is gone, but the stop button stays off
    // until the lock no longer waits and the retry delay has passed. An answer in time replaces
    // this routine through Follow().
    co_await until([] { return !PANEL_Loading::IsLoadingActive(); });
    SetCloseButton(true);
    co_await until([this] { return !shot.waits(); });
    co_await ReStartStopButton();
}

void PANEL_FreeCharge::SuccessFreeCharge(const R_00_SUCC_FREECHALLENGER01 &result) {
    if (result.nAFTERMONEY.value() > 0) // a server may tell the gold by the screen's own message alone
        set_own_gold(result.nAFTERMONEY.value());
    // The gold above counts even if the panel has closed meanwhile; only the show is left out.
    if (!IsOpen() || state != State::STOPPED)
        return;
    // A late success may find the button already enabled again by ReStartStopButton().
    m_sprStopBtn.set_enabled(false);
    SetCloseButton(false); // it is back on where the circle went before this came
    Follow(SuccessAnimation(result.nREMAINTIME));
}

// The coins come after 1 second and stay for 2.5, so the panel can be closed again after 3.5. The
// state remains STOPPED, which makes OnClose() play the closing clip.
Routine PANEL_FreeCharge::SuccessAnimation(int nRemainTime) {
    co_await seconds(payout_delay);
    widget_sound("SoundAcquire");
    particleGold.play();
    m_sprCoinOutput.set_active(true);
    co_await seconds(payout_lasts);
    m_sprCoinOutput.set_active(false);
    SetRemainTime(nRemainTime);
    SetCloseButton(true);
}

void PANEL_FreeCharge::FailedFreeCharge(const R_00_FAIL_FREECHALLENGER01 &) {
    if (IsOpen() && state == State::STOPPED)
        Follow(ReStartStopButton());
}

Routine PANEL_FreeCharge::ReStartStopButton() {
    SetCloseButton(true);
    co_await seconds(retry_delay);
    m_sprStopBtn.set_enabled(true);
}

void PANEL_FreeCharge::OnClose() {
    // Read before SetState() overwrites it; it decides below between closing at once and closing
    // with the clip.
    const bool stopped = state == State::STOPPED;
    step.stop();
    SetState(State::WAITING);
    // Keeps the player from closing a second time while the clip runs.
    SetCloseButton(false);
    release_own_gold(gold_before);
    if (!stopped)
        return Closed();
    particleGold.clear();
    m_sprCloseEffect.set_active(true);
    // The panel really closes only when the clip ends and calls Closed().
    play_clip(*object(), "StartCloseAnimation", {.track = closing_track, .done = {this, &PANEL_FreeCharge::Closed}});
}

} // namespace

COMPONENT(PANEL_FreeCharge);

static constexpr auto _rec_ShowFreeCharge = pass_to<&PANEL_FreeCharge::Show>;
static constexpr auto _rec_SuccessFreeCharge = pass_to<&PANEL_FreeCharge::SuccessFreeCharge>;
static constexpr auto _rec_FailedFreeCharge = pass_to<&PANEL_FreeCharge::FailedFreeCharge>;

static const LobbyHandlers wheel{_rec_ShowFreeCharge, _rec_SuccessFreeCharge, _rec_FailedFreeCharge};
