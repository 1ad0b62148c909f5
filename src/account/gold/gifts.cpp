/*
 * Shows the gifts that wait for the player, beside the reward for invited friends, and claims
 * them. A claim closes a lock before it goes to the server, so repeated taps send nothing more.
 * The answer for one gift marks it as taken, lets its row spin and then removes it by id; a whole
 * new list replaces the gifts together with their locks. The reward has its own lock and a
 * countdown that frees its button at the end.
 */
#include "account/gold/get_gold.hpp"
#include "account/panel.hpp"
#include "account/people/invitation.hpp"
#include "account/people/player_row.hpp"
#include "lobbyproto/messages_gift.hpp"
#include "ui/answer_lock.hpp"
#include "ui/money/money_count.hpp"
#include <fmt/format.h>

namespace {

constexpr double spin_lasts = 1.5; // seconds, on the row of a gift that was taken

// The server's record with this side's own state. Both are kept in the list's data and not in the
// row's widgets, so PANEL_Gift changes the entry in dictItemList and then has the row drawn again.
struct Gift : st00_GIFTDATA01 {
    AnswerLock asked;
    bool taken = false;
};

struct ItemGift : PlayerRow<Gift> {
    Label m_lbMessage{this, "text"}, m_lbGold{this, "take/gold"}, shown_gold{this, "gold"};
    Button photo{this, "photo", &ItemGift::OnPhoto};
    Button m_objGiftButton{this, "take", &ItemGift::OnItemClick};
    Widget obj_GoldGetEff{this, "spin"};

    void ItemSetting() {
        ShowSender();
        const std::string gold = short_money(_info.nREWARDMONEY.value());
        m_lbMessage.set_text(_info.szMESSAGE);
        m_lbGold.set_text(gold);
        // The amount is shown once: on the take button if there is one, or else in this label.
        shown_gold.set_text(_info.nBTN_RECEIVE == 0 ? gold : "");
        m_objGiftButton.set_active(_info.nBTN_RECEIVE != 0);
        m_objGiftButton.set_enabled(!_info.taken);
        obj_GoldGetEff.set_active(_info.taken);
    }
    void OnPhoto() {
        // A gift from the system has no player behind it whose profile could be opened.
        if (_info.nSEX != system_sex)
            OnProfile();
    }
    void OnItemClick();
};

class GiftList final : public RowList<ItemGift> {};

// The gift box, and beside it the reward for invited Facebook friends.
class PANEL_Gift final : public AccountPanel {
  public:
    static inline Weak<PANEL_Gift> Instance;

    void Show(const R_00_SHOW_GIFTBOX01 &);
    void UpdateList(const R_00_REF_GIFTBOX01 &);
    void ReceiveGift(const R_00_SUCC_RECEIVEGIFT01 &);
    void UpdateFacebookReward(const R_00_SUCC_FBFRIENDREWARD01 &);
    void OnItemClick(int place);

  private:
    Task countdown;
    AnswerLock reward;

    Ref<GiftList> gifts{this, "frame/list"};
    Button m_btnReceiveAll{this, "frame/all", &PANEL_Gift::OnReceiveAll};

    Label m_lbNotice{this, "frame/invited/notice"};
    Label m_lbFacebookFriendCount{this, "frame/invited/count"};
    Label m_lbFacebookFriendGiftGold{this, "frame/invited/each"};
    Label m_lbFacebookRewardGold{this, "frame/invited/gold/value"};
    Label m_lbFacebookRewardTime{this, "frame/invited/time/value"};
    Widget m_sprRewardGoldBack{this, "frame/invited/gold"}, m_sprRewardTimeBack{this, "frame/invited/time"};
    Button m_btnFacebookReward{this, "frame/invited/take", &PANEL_Gift::OnReceiveReward};
    Button m_btnInviteFacebookFriend{this, "frame/invited/invite", &PANEL_Gift::OnInviteFacebookFriend};

    int PlaceOf(Int64 id) const;
    void SetReceiveAllButton() { m_btnReceiveAll.set_enabled(!gifts->IsEmpty()); }
    Routine DeleteItemAniEnd(Int64 id);
    void SetFacebookRewardInfo(const st00_FBFRIENDREWARD01 &);
    Routine StartRemainTime(st00_FBFRIENDREWARD01);

    void OnReceiveAll();
    void OnReceiveReward();
    void OnInviteFacebookFriend() { start(invite_facebook_friends(true)); }
};

void PANEL_Gift::Show(const R_00_SHOW_GIFTBOX01 &info) {
    // The panel must be open before the list is set, because UpdateList() returns at once while it
    // is closed.
    PopupPanel::Show(true);
    UpdateList({info.lGIFTLIST});
    SetFacebookRewardInfo(info.stREWARDDATA);
}

// ---- the gifts

void ItemGift::OnItemClick() { tell(&PANEL_Gift::OnItemClick, place); }

void PANEL_Gift::OnItemClick(int place) {
    Gift &gift = gifts->dictItemList[place];
    // close() yields true only when it closes an open lock, so a second tap on the same gift sends
    // no second request.
    if (gift.asked.close())
        cSocketProcess::_req_ReceiveGift(false, gift.nIDX);
}

void PANEL_Gift::OnReceiveAll() {
    int asked = 0;
    // Each lock that closes here counts 1: of five gifts with two already asked for, three are
    // counted and one request goes out for all. With a count of 0 every gift is already asked for,
    // or the list is empty.
    for (Gift &gift : gifts->dictItemList)
        asked += gift.asked.close();
    if (asked > 0)
        cSocketProcess::_req_ReceiveGift(true);
}

void PANEL_Gift::UpdateList(const R_00_REF_GIFTBOX01 &info) {
    if (!IsOpen())
        return;
    // Built anew from the server's records, so each gift starts with a fresh lock and is not
    // marked as taken.
    std::vector<Gift> all;
    for (const auto &gift : info.lGIFTLIST)
        all.push_back({gift});
    gifts->Fill(std::move(all));
    SetReceiveAllButton();
}

int PANEL_Gift::PlaceOf(Int64 id) const {
    // Compares ids and not places, because places shift when a row above is removed. The result is
    // negative if the gift is no longer listed.
    return gifts->Find([id](const Gift &gift) { return gift.nIDX.value() == id.value(); });
}

void PANEL_Gift::ReceiveGift(const R_00_SUCC_RECEIVEGIFT01 &info) {
    // The coins burst even if the box has been closed since the request.
    cGetGoldManager::PlayGetGold();
    // When all gifts were taken at once, an empty list replaces the rows and no row spins.
    if (info.nDELETEALL != 0)
        return UpdateList({});
    const int place = PlaceOf(info.nGIFTIDX);
    if (place < 0 || !IsOpen())
        return;
    // Marked before the row is drawn again, since ItemSetting() reads the mark to disable the
    // button and show the spin.
    gifts->dictItemList[place].taken = true;
    gifts->ItemUpdate(place);
    start(DeleteItemAniEnd(info.nGIFTIDX));
}

Routine PANEL_Gift::DeleteItemAniEnd(Int64 id) {
    co_await seconds(spin_lasts);
    // The place is looked up after the wait. If the gifts at places 2 and 4 are taken together,
    // the second stands at 3 once the first is gone.
    gifts->DelListUpdate(PlaceOf(id));
    SetReceiveAllButton();
}

// ---- the reward for invited friends

void PANEL_Gift::OnReceiveReward() {
    if (reward.close())
        cSocketProcess::_req_FacebookFriendReward();
}

void PANEL_Gift::UpdateFacebookReward(const R_00_SUCC_FBFRIENDREWARD01 &info) {
    widget_sound("AfterAcquireRewards");
    // Opened even if the panel is closed, or the next reward could not be asked for after it opens
    // again.
    reward.open();
    if (IsOpen())
        SetFacebookRewardInfo(info.stREWARDDATA);
}

void PANEL_Gift::SetFacebookRewardInfo(const st00_FBFRIENDREWARD01 &reward) {
    // In this method reward is the server's record and hides the lock of the same name.
    const std::string limit =
        text_with(LTEXTUI::get(LTEXTUIIDX::M_FACEBOOK_REWARD_NOTICE), "@count", std::to_string(reward.nMAXFBFRIENDCNT));
    m_lbNotice.set_text(reward.nMAXFBFRIENDCNT > 0 ? limit : ""); // a server need not name one
    m_lbFacebookFriendCount.set_text(std::to_string(reward.nCURFBFRIENDCNT));
    m_lbFacebookFriendGiftGold.set_text(short_money(reward.nREWARDMONEY_L));
    // Widened before the product: 3000 friends at 1000000 each make 3000000000, more than a 32-bit
    // int holds.
    m_lbFacebookRewardGold.set_text(short_money(int64_t(reward.nCURFBFRIENDCNT) * reward.nREWARDMONEY_L));
    // An older countdown must not go on writing to the same label or enable the button too early.
    countdown.stop();
    countdown = start(StartRemainTime(reward));
}

std::string remaining_text(int seconds) {
    // 3725 seconds give "1H : 02M" and 3599 give "59M"; the last minute reads "0M".
    const int hours = seconds / 3600, minutes = seconds % 3600 / 60;
    return hours > 0 ? fmt::format("{}H : {:02}M", hours, minutes) : fmt::format("{}M", minutes);
}

// The record is taken by value, because the routine lives on after the message that brought it is
// gone.
Routine PANEL_Gift::StartRemainTime(st00_FBFRIENDREWARD01 reward) {
    m_btnFacebookReward.set_enabled(false);
    m_sprRewardGoldBack.set_active(false);
    m_sprRewardTimeBack.set_active(true);
    // With no time remaining the loop is skipped, and the gold takes the place of the time at
    // once.
    for (int left = reward.nREMAINTIMESEC; left > 0; left--) {
        m_lbFacebookRewardTime.set_text(remaining_text(left));
        co_await seconds(1);
    }
    m_sprRewardTimeBack.set_active(false);
    m_sprRewardGoldBack.set_active(true);
    // The end of the wait alone is not enough: without an invited friend there is nothing to take.
    m_btnFacebookReward.set_enabled(reward.nCURFBFRIENDCNT > 0);
}

} // namespace

COMPONENT(GiftList);
COMPONENT(PANEL_Gift);

static constexpr auto _rec_ShowGift = pass_to<&PANEL_Gift::Show>;
static constexpr auto _rec_FBFriendReward = pass_to<&PANEL_Gift::UpdateFacebookReward>;
static constexpr auto _rec_ReceiveGift = pass_to<&PANEL_Gift::ReceiveGift>;
static constexpr auto _rec_GiftBoxUpdate = pass_to<&PANEL_Gift::UpdateList>;

static const LobbyHandlers gift_box{_rec_ShowGift, _rec_FBFriendReward, _rec_ReceiveGift, _rec_GiftBoxUpdate};
