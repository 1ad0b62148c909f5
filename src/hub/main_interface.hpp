#pragma once
#include "engine/device/sound.hpp"
#include "lobbyproto/messages_reward.hpp"
#include "ui/balloon.hpp"

// The hub: menu, guide, music and the way out. The player's own things, the games and the mascot stand beside it
// (own_box, saved_money, other_games_manager, girl). All that it shows comes from the server (hub_messages.cpp).
class cMainInterface final : public Component {
  public:
    static inline Weak<cMainInterface> Instance;
    void started() override;
    void update() override;
    void Enter();                 // the screen's parts come in
    void EnableBGM(bool bEnable); // off while something else has music; on: as the settings say

    // ---- the menu; the first ones show the last message of their kind
    void SetGiftCount();
    void SetMessageCount();
    void SetOptionCount();
    void SetSafeState();
    void SetQuestCount();
    void SetShopState();
    void SetShareButton(Byte nBTNSTATE, const std::string &strMessage);
    void SetEventButton(Byte nBTNSTATE, const std::string &strTitle, bool bEvent);
    void SetRankUrl(const std::string &url) { _strRankUrl = url; }

    // ---- the guide: balloons beside the buttons. That of a first login waits until its reward has been seen.
    void SetMainGuide(const R_00_DATA_MAINGUIDEINFO01 &);
    void EndBallonAni();                        // it has been seen
    void ShowWaitingGuide(bool bFirstLoginToo); // a reward or the quests have been seen

    // ---- offered, but nothing calls them
    void SetNoticeMsg(const std::string &strNoticeMsg); // the mascot says it, and again after the guide

  private:
    SoundPlayer m_audioBGM;

    Button m_btnShop{this, "menu/shop", &cMainInterface::OnShop};
    Button m_btnQuest{this, "menu/quest", &cMainInterface::OnQuest};
    Button m_btnGift{this, "menu/gift", &cMainInterface::OnGift};
    Button m_btnFreeGold{this, "menu/crown", &cMainInterface::OnFreeCharge};
    Button m_btnSafe{this, "menu/chest", &cMainInterface::OnSafe};
    Button m_btnFriend{this, "menu/friends", &cMainInterface::OnFriend};
    Button m_btnRank{this, "menu/trophy", &cMainInterface::OnRank};
    Button m_btnMail{this, "top/mail", &cMainInterface::OnFriend};
    Button m_btnOption{this, "top/options", &cMainInterface::OnOption};
    Button m_btnQuit{this, "top/exit", &cMainInterface::OnQUIT};
    Button m_btnShare{this, "extras/share", &cMainInterface::OnShare};
    Button m_btnAttendReward{this, "offers/attend", &cMainInterface::OnAttendReward};
    Button m_btnEvent{this, "offers/event", &cMainInterface::OnEvent};
    Widget m_sprQuestCount{this, "menu/quest/badge"}, m_sprGiftCount{this, "menu/gift/badge"};
    Widget m_sprFriendCount{this, "top/mail/badge"}, m_sprOptionCount{this, "top/options/badge"};
    Label m_lbShareGuide{this, "extras/share/guide"}, m_lbEventText{this, "offers/event/title"};
    void OnShop();
    void OnQuest();
    void OnGift();
    void OnFreeCharge();
    void OnSafe();
    void OnFriend();
    void OnRank();
    void OnOption();
    void OnShare();
    void OnEvent();
    void OnAttendReward();
    void OnQUIT();
    std::string _strRankUrl;

    Sprite m_sprShopSale{this, "menu/sale"};
    Ref<Balloon> m_lbShopSale{this, "menu/sale"};
    Task sale;
    Routine ShowSale();

    Ref<Balloon> photo{this, "top/me/guide"}, saved{this, "top/saved/guide"}, options{this, "top/options/guide"};
    Ref<Balloon> shop{this, "menu/shop/guide"}, quest{this, "menu/quest/guide"}, safe{this, "menu/chest/guide"};
    Ref<Balloon> friends{this, "menu/friends/guide"};
    std::optional<R_00_DATA_MAINGUIDEINFO01> _MainGuide;
    void OnMainGuide(); // shows the one that waits, once
    void SetFirstLogin();
    void SetTodayFirstLogin();
    void SetEnterMain(int nCount);

    void ComeIn();

    std::string _strNoticeMsg;

    void SetTodayFirstLoginGirlBalloon(); // the mascot says it again
};
