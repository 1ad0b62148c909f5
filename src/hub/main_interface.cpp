/*
 * Runs the hub screen: it starts the music, reconnects and brings the parts in after a delay. Menu
 * setters without arguments read the last message from cGlobalInfos and change nothing if none has
 * come, so they can be called again at will; the others take their values from the caller. Most
 * taps just send the server a request.
 */
#include "hub/main_interface.hpp"
#include "anim/scene_ani.hpp"
#include "anim/wqz_coroutines.hpp"
#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "core/text_tables.hpp"
#include "hub/download_questions.hpp"
#include "hub/menu_button.hpp"
#include "hub/own_box.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_quest.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/dialogs/log_out.hpp"
#include "ui/popup_manager.hpp"
#include "web/java_call_test.hpp"

COMPONENT(cMainInterface);

using g = cGlobalInfos;

void cMainInterface::started() {
    m_audioBGM.set_clip("hub");
    m_audioBGM.set_volume(.5f);
    EnableBGM(true);
    // This flag belongs to the socket class and outlives the screen, so a value left from earlier
    // is cleared before reconnecting.
    cSocketProcess::_bBookReqShop = false;
    PANEL_QuestionPictureDownload::AskOnce();
    cSocketProcess::Reconnect();
    // Brings the parts in even if nobody calls Enter.
    after(this, SceneAniMgr::patience, &cMainInterface::ComeIn);
}

void cMainInterface::EnableBGM(bool bEnable) {
    // The setting is read on each call, so true with any value but 1 stops the music just as false
    // does. Music that already plays is left alone, so a repeated call doesn't start it over.
    if (!bEnable || Config::getInt(CONFIGIDX::SOUND_BGM) != 1)
        m_audioBGM.stop();
    else if (!m_audioBGM.playing())
        m_audioBGM.play(true);
}

void cMainInterface::update() {
    if (cPopupManager::BackKey())
        OnQUIT();
}

void cMainInterface::Enter() { after(this, SceneAniMgr::opens, &cMainInterface::ComeIn); }
void cMainInterface::ComeIn() { SceneAniMgr::Instance->AniPlay(); }

// ---- the menu

void cMainInterface::SetGiftCount() {
    // Until the first message comes, button and badge stay as they are.
    if (const auto info = g::_g_pacGiftBoxCount) {
        set_state(m_btnGift, info->nBTNSTATE);
        set_count(m_sprGiftCount, info->nGIFTCOUNT);
    }
}

void cMainInterface::SetMessageCount() {
    if (const auto info = g::_g_pacMessageCount) {
        // One state serves two buttons, since both lead to OnFriend. The count sits on the mail
        // button's badge.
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
    // Stopped whatever the message says: a sale that has ended would otherwise keep its loop
    // running, and a renewed one starts afresh below.
    sale.stop();
    // Only 1 counts as a sale; otherwise the balloon goes and no loop is started.
    if (info->nONEVENT != 1)
        return m_lbShopSale->Hide();
    m_lbShopSale->Say(info->szTIPMSG);
    sale = start(ShowSale());
}

Routine cMainInterface::ShowSale() {
    // The loop has no end of its own and runs until SetShopState stops the task. Each co_await
    // gives control back, so the screen goes on meanwhile.
    while (true) { // a light runs over it
        co_await WqzCoroutines::AniSprite(m_sprShopSale, "ICON_BALLOON_", .1, 1, 7);
        // Rests on the first picture for 4.1 seconds before the next run.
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

using Server = cSocketProcess;

// Handed to OwnBox, unlike the taps below that send their request from here.
void cMainInterface::OnShop() { OwnBox::Instance->OnShop(); }
void cMainInterface::OnQuest() { Server::req_Quest(); }
void cMainInterface::OnGift() { Server::_req_GiftInfo(); }
void cMainInterface::OnFreeCharge() { Server::_req_FreeChargeShow(); }
void cMainInterface::OnSafe() { Server::_req_SafeOpenCheck(); }
void cMainInterface::OnFriend() { Server::_req_FriendShow(); }
void cMainInterface::OnOption() { Server::_req_OptionInfo(); }
void cMainInterface::OnShare() { Server::req_ShareApp(); }
void cMainInterface::OnEvent() { Server::req_EventWeb(); }
void cMainInterface::OnAttendReward() { Server::_req_AttendInfo(); }
// Opens the address that SetRankUrl stored earlier, so no request is sent at the time of the tap.
void cMainInterface::OnRank() { JavaCallTest::JavaOpenWeb(_strRankUrl); }

// ---- the way out

void cMainInterface::OnQUIT() { offer_log_out(LTEXTUIIDX::M_WANT_LOGOUT); }
