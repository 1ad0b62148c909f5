#include "hub/main_interface.hpp"
#include "anim/scene_ani.hpp"
#include "anim/wqz_coroutines.hpp"
#include "core/config.hpp"
#include "core/device_info.hpp"
#include "core/global_infos.hpp"
#include "core/scene_manager.hpp"
#include "core/text_tables.hpp"
#include "hub/download_questions.hpp"
#include "hub/girl.hpp"
#include "hub/menu_button.hpp"
#include "hub/own_box.hpp"
#include "lobbyproto/messages_free_gold.hpp"
#include "lobbyproto/messages_friend.hpp"
#include "lobbyproto/messages_gift.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_minigame.hpp"
#include "lobbyproto/messages_option.hpp"
#include "lobbyproto/messages_quest.hpp"
#include "lobbyproto/messages_safe.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/hooks.hpp"
#include "ui/loading.hpp"
#include "ui/message_box.hpp"
#include "ui/popup_manager.hpp"
#include "ui/top_depth_eff.hpp"
#include "web/java_call_test.hpp"

COMPONENT(cMainInterface);

using g = cGlobalInfos;

static constexpr double patience = 3; // until the screen's parts come in without the server's word
static constexpr double opens = .5;   // the cover over the new scene, far enough to see them come

void cMainInterface::started() {
    m_audioBGM.set_clip("hub");
    if (Config::getInt(CONFIGIDX::SOUND_BGM) == 1) {
        m_audioBGM.set_volume(.5f);
        m_audioBGM.play(true);
    }
    cSocketProcess::_bBookReqShop = false;
    PANEL_QuestionPictureDownload::AskOnce();
    cSocketProcess::Reconnect();
    after(this, patience, &cMainInterface::Enter);
}

void cMainInterface::update() {
    if (cPopupManager::BackKey())
        OnQUIT();
}

void cMainInterface::Enter() { after(this, opens, &cMainInterface::ComeIn); }
void cMainInterface::ComeIn() { SceneAniMgr::Instance->AniPlay({this, &cMainInterface::Greet}); }

// ---- the menu

void cMainInterface::SetGiftCount() {
    if (const auto info = g::_g_pacGiftBoxCount) {
        set_state(m_btnGift, info->nBTNSTATE);
        set_count(m_sprGiftCount, info->nGIFTCOUNT);
    }
}

void cMainInterface::SetMessageCount() {
    if (const auto info = g::_g_pacMessageCount) {
        set_state(m_btnFriend, info->nBTNSTATE);
        set_state(m_btnMail, info->nBTNSTATE);
        set_count(m_sprFriendCount, info->nMESSAGECOUNT);
    }
}

void cMainInterface::SetOptionCount() {
    if (const auto info = g::_g_pacOptionNewCount) {
        set_state(m_btnOption, info->nBTNSTATE);
        set_count(m_sprOptionCount, info->nNEWCNT);
    }
}

void cMainInterface::SetSafeState() {
    if (const auto info = g::_g_pacSafeState)
        set_state(m_btnSafe, info->nBTNSTATE);
}

void cMainInterface::SetQuestCount() {
    if (const auto info = g::_g_pacQuestCount)
        set_count(m_sprQuestCount, info->nREWARDCNT);
}

void cMainInterface::SetShopState() {
    const auto info = g::_g_pacShopTooltip;
    if (!info)
        return;
    set_state(m_btnShop, info->nBTNSTATE);
    sale.stop();
    m_sprShopSale.set_active(info->nONEVENT == 1);
    m_lbShopSale.set_text(info->szTIPMSG);
    if (info->nONEVENT == 1)
        sale = start(ShowSale());
}

Routine cMainInterface::ShowSale() {
    while (true) { // a light runs over it
        co_await WqzCoroutines::AniSprite(m_sprShopSale, "ICON_BALLOON_", .1, 1, 7);
        m_sprShopSale.set_sprite("ICON_BALLOON_1");
        co_await seconds(4.1);
    }
}

void cMainInterface::SetShareButton(Byte nBTNSTATE, const std::string &strMessage) {
    set_state(m_btnShare, nBTNSTATE);
    m_lbShareGuide.set_text(strMessage);
}

void cMainInterface::SetEventButton(Byte nBTNSTATE, const std::string &strTitle, bool bEvent) {
    set_state(m_btnEvent, nBTNSTATE);
    m_btnEvent.set_look(bEvent ? "BTN_MINI_EVENT" : "BTN_MINI_LOCAL");
    m_lbEventText.set_text(strTitle);
}

void cMainInterface::OnShop() { OwnBox::Instance->OnShop(); }
void cMainInterface::OnQuest() {
    cSocketProcess::req_Quest();
    opens_panel<R_00_SHOW_QUESTFRAME01>();
}
void cMainInterface::OnGift() {
    cSocketProcess::_req_GiftInfo();
    opens_panel<R_00_SHOW_GIFTBOX01>();
}
void cMainInterface::OnFreeCharge() {
    cSocketProcess::_req_FreeChargeShow();
    opens_panel<R_00_SHOW_FREECHALLENGERFORM01>();
}
void cMainInterface::OnSafe() {
    cSocketProcess::_req_SafeOpenCheck();
    opens_panel<R_00_SHOW_INPUTSAFEPASS01>();
}
void cMainInterface::OnFriend() {
    cSocketProcess::_req_FriendShow();
    opens_panel<R_00_SHOW_FRIENDFRAME01>();
}
void cMainInterface::OnOption() {
    cSocketProcess::_req_OptionInfo();
    opens_panel<R_00_SHOW_OPTION01>();
}
void cMainInterface::OnShare() {
    cSocketProcess::req_ShareApp();
    opens_panel<R_00_DATA_SHAREAPPINFO01>();
}
void cMainInterface::OnMiniGame() { opens_panel<R_00_MINIGAMELIST>(); }
void cMainInterface::OnEvent() { cSocketProcess::req_EventWeb(); }
void cMainInterface::OnRank() { OpenPage(_strRankUrl); }

void cMainInterface::OpenPage(const std::string &address) {
    JavaCallTest::JavaOpenWeb(address);
}

Routine cMainInterface::ShowReward(R_00_SHOW_MONEYREWARD01 reward) {
    co_await seconds(reward.nDELAYSEC);
    co_await until([] { return !PANEL_MessageBox::Instance->IsOpen(); }); // an earlier one
    co_await PANEL_MessageBox::Ask(MESSAGE_WINDOW_TYPE::OK, reward.szTITLE, reward.szMESSAGE, true);
    PANEL_TopDepthEff::Instance->RewardAnimation(reward.nBEFORE.value(), reward.nAFTER.value(),
                                                 OwnBox::Instance->m_lbMoney, OwnBox::Instance->m_sprMoney);
    OnMainGuide();
    SetTodayFirstLoginGirlBalloon();
}

// ---- the way out

void cMainInterface::OnQUIT() {
    PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::CLOSE_YES_NO, "", LTEXTUI::get(LTEXTUIIDX::M_WANT_LOGOUT),
                           {this, &cMainInterface::LogOut}, {}, true);
}

void cMainInterface::LogOut() {
    ask(ui_hooks.logged_out);
    JavaCallTest::JavaCookieReset();
    cSocketProcess::ResetConnection();
    g::ClearInfos(true);
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
    cSceneManager::LoadLevel(g::_g_strLoginSceneName);
}
