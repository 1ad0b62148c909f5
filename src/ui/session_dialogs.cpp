/*
 * Connects messages and events of the lobby session with what the player sees. Three handlers take
 * the server's notice, its word that the account is already connected, and its request to open a
 * web page; three hooks let the connection code show the loading circle, report a loss and
 * withdraw the questions after login. Where the connection is reset, the circle is taken away too,
 * as nothing would end it otherwise.
 */
#include "core/codes.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/messages_session.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/answer_lock.hpp"
#include "ui/dialogs/connection_panels.hpp"
#include "ui/dialogs/system_message_box.hpp"
#include "ui/hooks.hpp"
#include "ui/loading.hpp"
#include "ui/scroll_message.hpp"
#include "web/java_call_test.hpp"
#include "web/session_page.hpp"

// What the session with the lobby server shows.

static void show_loading(bool bShow) { PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE, bShow); }

// Calling it again while its dialog is open changes nothing, so a loss that is reported twice asks
// once.
static void show_disconnect() {
    PANEL_PingDisconnect *panel = PANEL_PingDisconnect::Instance.get();
    if (!panel || panel->IsOpen() || PANEL_Reconnect::Instance->IsOpen())
        return;
    show_loading(false);
    panel->Show(true);
}

static void withdraw_questions() {
    tell(&PANEL_PingDisconnect::Withdraw);
    tell(&PANEL_Reconnect::Withdraw);
}

static void _rec_NoticeMessage(const R_00_SHOW_NOTICEMSG01 &message) {
    if (message.nDISCONNECT == 1) {
        cSocketProcess::ResetConnection();
        show_loading(false); // no answer will come
    }
    // nSKIP has two effects: it tells AnswerLock, as a popup does, and it puts a scrolling line
    // before those that wait.
    if (message.nMESSAGEFORM == __MESSAGEFORM::POPUP || message.nSKIP == 1) // else a line for everybody
        AnswerLock::notice_came();
    const auto scroll = [&](const String &text, SCROLLKIND kind, const String &photo) {
        PANEL_ScrollMessage::ShowMessage({text, double(message.nCLOSESEC), kind, photo}, message.nSKIP == 1);
    };
    // A form that is none of these shows nothing, though a disconnect asked for above has been
    // carried out by then.
    if (message.nMESSAGEFORM == __MESSAGEFORM::POPUP)
        PANEL_SystemMessageBox::Show(message);
    else if (message.nMESSAGEFORM == __MESSAGEFORM::TOPSCROLL)
        scroll(message.szMESSAGE, SCROLLKIND::PLAIN, "");
    else if (message.nMESSAGEFORM == __MESSAGEFORM::JACKPOT)
        scroll(message.szJACKPOT_MESSAGE, SCROLLKIND::JACKPOT, message.szJACKPOT_PHOTO);
}

static void _rec_AlreadyConnected(const R_00_SHOW_ALREADYCONNECTED01 &message) {
    cSocketProcess::ResetConnection();
    show_loading(false);
    tell(&PANEL_Reconnect::Show, __BTNSTATE(message.nBTN_CHANGEPASS), message.szMESSAGE);
}

static void _rec_WebView(const R_00_SHOW_WEBURL01 &message) {
    // Only the first address of the list is opened.
    if (!message.lOPENURLLIST.empty() && JavaCallTest::MayOpenForServer())
        JavaCallTest::JavaOpenWeb(session_page(message.lOPENURLLIST.front().szURL));
}

static const LobbyHandlers session{_rec_NoticeMessage, _rec_AlreadyConnected, _rec_WebView};

// Runs during static initialisation; the variable exists just to have the hooks filled without
// anybody calling for it.
static const bool installed = [] {
    lobby_hooks.show_loading = show_loading;
    lobby_hooks.connection_lost = show_disconnect;
    lobby_hooks.logged_in = withdraw_questions;
    return true;
}();
