#include "account/gold/payout.hpp"
#include "account/panel.hpp"
#include "account/shop/iap_manager.hpp"
#include "engine/motion/tween.hpp"
#include "hub/main_interface.hpp"
#include "lobbyproto/messages_reward.hpp"
#include <deque>

namespace {

constexpr double pause_between = 1; // seconds
constexpr size_t most_waiting = 50; // the gold of further ones comes without a word

// Tells of gold that the player was given. Notices wait for their turn; the coins fly when one is closed.
class PANEL_Reward final : public AccountPanel {
  public:
    static inline Weak<PANEL_Reward> Instance;
    PANEL_Reward() { bIsNullClose = false; }

    void InputRewardQueue(const R_00_SHOW_MONEYREWARD01 &);
    void OnClose() override;

    static Tween ImgScaler(Widget img, float plusScale, int cnt, double scaleTime); // pulses

  private:
    std::deque<R_00_SHOW_MONEYREWARD01> queue_RewardShow; // the first one is on the screen, or about to be

    Label m_lbSubTitle{this, "frame/subtitle"}, m_lbMessage{this, "frame/message"};
    Widget m_EffImg{this, "frame/glow"};
    Button ok{this, "frame/ok", &PANEL_Reward::OnClose};

    void ShowFirst();
    void AfterAnimation() override { ImgScaler(m_EffImg, .2f, 1, .4); }
};

void PANEL_Reward::InputRewardQueue(const R_00_SHOW_MONEYREWARD01 &notice) {
    if (queue_RewardShow.size() == most_waiting)
        return;
    queue_RewardShow.push_back(notice);
    if (queue_RewardShow.size() == 1)
        after(this, std::max<int>(notice.nDELAYSEC, 0), &PANEL_Reward::ShowFirst);
}

void PANEL_Reward::ShowFirst() {
    const auto &notice = queue_RewardShow.front();
    m_lbSubTitle.set_text(notice.szTITLE.empty() ? "Thông báo" : notice.szTITLE);
    m_lbMessage.set_text(notice.szMESSAGE);
    PopupPanel::Show(true);
}

void PANEL_Reward::OnClose() {
    if (!IsOpen())
        return;
    fly_own_gold(queue_RewardShow.front().nBEFORE.value());
    queue_RewardShow.pop_front();
    tell(&cMainInterface::ShowWaitingGuide, true);
    AccountPanel::OnClose();
    IAPManager_UI::CloseAllPopup();
    if (!queue_RewardShow.empty())
        after(this, pause_between, &PANEL_Reward::ShowFirst);
}

Tween PANEL_Reward::ImgScaler(Widget img, float plusScale, int cnt, double scaleTime) {
    img->scale = {1, 1};
    return scale_to(*img.object(), {1 + plusScale, 1 + plusScale},
                    {.seconds = scaleTime, .ease = Ease::linear, .times = cnt});
}

} // namespace

COMPONENT(PANEL_Reward);

static void _rec_LoginReward(const R_00_SHOW_MONEYREWARD01 &message) {
    promise_own_gold(message.nAFTER.value());
    tell(&PANEL_Reward::InputRewardQueue, message);
}

static const LobbyHandlers rewards{_rec_LoginReward};
