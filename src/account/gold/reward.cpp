#include "account/gold/payout.hpp"
#include "account/panel.hpp"
#include "account/shop/iap_manager.hpp"
#include "core/global_infos.hpp"
#include "engine/motion/tween.hpp"
#include "engine/scene/stage.hpp"
#include "hub/main_interface.hpp"
#include "lobbyproto/messages_reward.hpp"
#include <deque>

namespace {

constexpr double pause_between = 1; // seconds
constexpr size_t most_waiting = 50; // the gold of further ones comes without a word

// A notice waits out its delay, also through a change of scene, and stays here until the player has closed it.
struct Reward {
    R_00_SHOW_MONEYREWARD01 notice;
    double due; // by the stage's clock
};
struct RewardQueue final : Component {
    static constexpr bool survivor = true;
    static inline Weak<RewardQueue> Instance;
    std::deque<Reward> rewards; // by that time; the first one is on the screen, or the next to be
    void scene_loaded() override {
        if (cGlobalInfos::GetSceneCode() == __SCENECODE::LOGIN) // the next player was given other gold
            rewards.clear();
    }
};
std::deque<Reward> &queue() {
    if (!RewardQueue::Instance)
        stage().survivors().add("rewards").add_component<RewardQueue>();
    return RewardQueue::Instance->rewards;
}

// Tells of gold that the player was given. The coins fly when a notice is closed.
class PANEL_Reward final : public AccountPanel {
  public:
    static inline Weak<PANEL_Reward> Instance;
    PANEL_Reward() { bIsNullClose = false; }

    void ShowNext(); // once its time has come and none is on the screen
    void started() override;
    void OnClose() override;

    static Tween ImgScaler(Widget img, float plusScale, int cnt, double scaleTime); // pulses

  private:
    double free_from = 0;

    Label m_lbSubTitle{this, "frame/subtitle"}, m_lbMessage{this, "frame/message"};
    Widget m_EffImg{this, "frame/glow"};
    Button ok{this, "frame/ok", &PANEL_Reward::OnClose};

    void Pause();
    void AfterAnimation() override { ImgScaler(m_EffImg, .2f, 1, .4); }
};

void PANEL_Reward::started() {
    AccountPanel::started();
    Pause();
}

void PANEL_Reward::Pause() {
    free_from = stage().now + pause_between;
    ShowNext();
}

void PANEL_Reward::ShowNext() {
    cancel(this, &PANEL_Reward::ShowNext);
    std::deque<Reward> &rewards = queue();
    if (IsOpen() || rewards.empty())
        return;
    if (const double from = std::max(rewards.front().due, free_from); stage().now < from) {
        after(this, from - stage().now, &PANEL_Reward::ShowNext);
        return;
    }
    const R_00_SHOW_MONEYREWARD01 &notice = rewards.front().notice;
    m_lbSubTitle.set_text(notice.szTITLE.empty() ? "Thông báo" : notice.szTITLE);
    m_lbMessage.set_text(notice.szMESSAGE);
    Show(true);
}

void PANEL_Reward::OnClose() {
    if (!IsOpen())
        return;
    fly_own_gold(queue().front().notice.nBEFORE.value());
    queue().pop_front();
    tell(&cMainInterface::ShowWaitingGuide, true);
    AccountPanel::OnClose();
    IAPManager_UI::CloseAllPopup();
    Pause();
}

Tween PANEL_Reward::ImgScaler(Widget img, float plusScale, int cnt, double scaleTime) {
    img->scale = {1, 1};
    return scale_to(*img.object(), {1 + plusScale, 1 + plusScale},
                    {.seconds = scaleTime, .ease = Ease::linear, .times = cnt});
}

} // namespace

COMPONENT(RewardQueue);
COMPONENT(PANEL_Reward);

static void _rec_LoginReward(const R_00_SHOW_MONEYREWARD01 &message) {
    promise_own_gold(message.nAFTER.value());
    std::deque<Reward> &rewards = queue();
    if (rewards.size() == most_waiting)
        return;
    const double delay = if_open<PANEL_Reward>() ? 0 : std::max<int>(message.nDELAYSEC, 0);
    const Reward reward{message, stage().now + delay};
    rewards.insert(std::ranges::upper_bound(rewards, reward.due, {}, &Reward::due), reward);
    tell(&PANEL_Reward::ShowNext);
}

static const LobbyHandlers rewards{_rec_LoginReward};
