#pragma once
#include "engine/sound.hpp"
#include "hub/balloon.hpp"
#include "lobbyproto/messages_reward.hpp"

// The hub: menu, guide, music and the way out. The player's own things, the games and the mascot stand beside it
// (own_box, other_games_manager, girl). What it shows comes from the server, and each Set...() shows the last message
// of its kind (hub_messages.cpp).
class cMainInterface final : public Component {
  public:
    static inline Weak<cMainInterface> Instance;

    void SetGiftCount(), SetMessageCount(), SetOptionCount(), SetSafeState(), SetQuestCount(), SetShopState();
    void SetShareButton(Byte nBTNSTATE, const std::string &strMessage);
    void SetEventButton(Byte nBTNSTATE, const std::string &strTitle, bool bEvent);
    std::string _strRankUrl; // the page of the ranking

    // What the balloons beside the buttons say. The one of a first login waits until the reward for it has been seen.
    std::optional<R_00_DATA_MAINGUIDEINFO01> _MainGuide;
    void SetEnterMain(int nCount); // quest rewards that wait
    void OnMainGuide();            // shows what waits, once

    void SetNoticeMsg(const std::string &strNoticeMsg); // the mascot says it now ...
    void SetTodayFirstLoginGirlBalloon();               // ... and again

    void Enter(); // the screen's parts come in, and then the mascot greets the player
    Routine ShowReward(R_00_SHOW_MONEYREWARD01);
    static void OpenPage(const std::string &address); // that the server names: of an event, a ranking, a store
    SoundPlayer m_audioBGM;

    void started() override;
    void update() override;

  private:
    Button m_btnShop{this, "menu/shop", &cMainInterface::OnShop},
        m_btnQuest{this, "menu/quest", &cMainInterface::OnQuest}, m_btnGift{this, "menu/gift", &cMainInterface::OnGift},
        m_btnFreeGold{this, "menu/crown", &cMainInterface::OnFreeCharge},
        m_btnSafe{this, "menu/chest", &cMainInterface::OnSafe},
        m_btnFriend{this, "menu/friends", &cMainInterface::OnFriend},
        m_btnRank{this, "menu/trophy", &cMainInterface::OnRank}, m_btnMail{this, "top/mail", &cMainInterface::OnFriend},
        m_btnOption{this, "top/options", &cMainInterface::OnOption},
        m_btnQuit{this, "top/exit", &cMainInterface::OnQUIT}, m_btnDice{this, "menu/dice", &cMainInterface::OnMiniGame},
        m_btnSnail{this, "menu/snail", &cMainInterface::OnMiniGame},
        m_btnShare{this, "extras/share", &cMainInterface::OnShare},
        m_btnEvent{this, "extras/event", &cMainInterface::OnEvent};
    Widget m_sprQuestCount{this, "menu/quest/badge"}, m_sprGiftCount{this, "menu/gift/badge"},
        m_sprFriendCount{this, "top/mail/badge"}, m_sprOptionCount{this, "top/options/badge"};
    Sprite m_sprShopSale{this, "menu/sale"};
    Label m_lbShopSale{this, "menu/sale/text"}, m_lbShareGuide{this, "extras/share/guide"},
        m_lbEventText{this, "extras/event/title"};
    void OnShop(), OnQuest(), OnGift(), OnFreeCharge(), OnSafe(), OnFriend(), OnRank(), OnOption(), OnMiniGame(),
        OnShare(), OnEvent(), OnQUIT(), LogOut();

    Task sale;
    Routine ShowSale();

    Ref<Balloon> photo{this, "top/me/guide"}, saved{this, "top/saved/guide"}, safe{this, "menu/chest/guide"},
        friends{this, "menu/friends/guide"}, options{this, "top/options/guide"}, shop{this, "menu/shop/guide"},
        quest{this, "menu/quest/guide"};
    bool _bBallonAni = false;
    void SetFirstLogin(), SetTodayFirstLogin(), BeginBallonAni(), EndBallonAni();

    Setting<std::string> greeting{this, "greeting"}, gifts{this, "gifts"}; // with @nick and @gift
    std::string _strNoticeMsg;
    void ComeIn(), Greet();
};
