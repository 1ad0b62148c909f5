/*
 * Takes a player from his credentials to a lobby connection. webLogin::Login() starts Ask()
 * through Try() to get a session from the web server; take_session() stores it in cGlobalInfos,
 * and webConnectInfo::Connect() then asks for the lobby's address and opens GameSocket. The
 * session must be stored first, since GetConnectInfo() does nothing without a login id. Both
 * routines put a failed request to the player and can go round again; starting another way stops
 * them and ends the connection.
 */
#include "login/web_login.hpp"
#include "core/config.hpp"
#include "core/device_key.hpp"
#include "core/global_infos.hpp"
#include "core/scene_manager.hpp"
#include "core/text_tables.hpp"
#include "engine/device/app.hpp"
#include "lobbyproto/socket_process.hpp"
#include "login/login_ui_manager.hpp"
#include "login/panel_login.hpp"
#include "login/passwords.hpp"
#include "net/game_socket.hpp"
#include "ui/dialogs/message_box.hpp"
#include "ui/hooks.hpp"
#include "ui/loading.hpp"
#include "web/www_manager.hpp"

COMPONENT(webLogin);

using g = cGlobalInfos;

Result<QA_ACK> ask_to_retry(std::string why) {
    if (why.empty())
        why = LTEXTUI::get(LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER);
    return PANEL_MessageBox::Ask(MESSAGE_WINDOW_TYPE::YES_NO, "", why + "\n" + LTEXTUI::get(LTEXTUIIDX::M_WANT_RETRY));
}

void webLogin::Login(const std::string &strID, const std::string &strPassword) {
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
    if (Instance)
        Instance->Try(strID + "\n" + strPassword, *Instance, Instance->Ask(strID, strPassword));
}

// The attempt itself ends as soon as the connecting has begun, so both are looked at before the
// same way is taken as still under way. For Login() the way is id and password on two lines: a
// corrected password counts as another way.
void webLogin::Try(const std::string &way, Component &host, Routine routine) {
    if (way == tried && (attempt.running() || webConnectInfo::_bIsProcess()))
        return;
    attempt.stop();
    webConnectInfo::GiveUp();
    tried = way;
    attempt = ::start(host, std::move(routine));
}

// The strings are taken by value, as the routine outlives the call that started it.
Routine webLogin::Ask(std::string strID, std::string strPassword) {
    Reply reply;
    while (true) {
        PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
        reply = co_await cWWWManager::StartDownloadURL(WEBURL::REQ_LOGIN, {{"userid", strID},
                                                                           {"passwd", strPassword},
                                                                           {"ccode", g::_g_strClientCode},
                                                                           {"gversion", g::_g_strVersion},
                                                                           {"platform", g::GetPlatformString()},
                                                                           {"gcode", g::_g_strGameCode},
                                                                           {"accuniqid", device_id()}});
        if (!reply.empty())
            break;
        PANEL_Loading::StopLoading();
        const QA_ACK again = co_await ask_to_retry();
        // NO ends the program, YES asks again, and any other answer just ends the attempt.
        if (again == QA_ACK::NO)
            app().end();
        if (again != QA_ACK::YES)
            co_return;
    }
    const Reply session = fields(reply[0]);
    // A session has at least an id and a session password; a shorter answer carries a refusal code
    // in its first field.
    if (session.size() < 2) {
        PANEL_Loading::StopLoading();
        PANEL_Login::Instance->Refuse(session.number(0), strID, strPassword);
        Config::setInt(CONFIGIDX::LOGINFAILED, Config::getInt(CONFIGIDX::LOGINFAILED) + 1);
        co_return;
    }
    Config::setInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE, 0);
    take_session(session);
    webConnectInfo::GetConnectInfo(strID);
}

void take_session(const Reply &session) {
    webConnectInfo::GiveUp();
    // Compared before the id is overwritten: the same account logging in again keeps its infos.
    if (session[0] != g::_g_strLoginID)
        g::ClearInfos(true);
    g::_g_strLoginID = session[0];
    g::_g_strLoginPassword = session[1];
}

// ---- the way to the lobby

// A table has no use for the lobby; a logout leaves no session.
static bool lobby_wanted() { return !g::IsTableScene() && !g::_g_strLoginID.empty(); }

void webConnectInfo::GetConnectInfo(const std::string &strID) {
    if (!lobby_wanted())
        return;
    // Created on first use among the survivors, so that the connecting goes on through a change of
    // scene.
    if (!Instance)
        stage().survivors().add("connect-info").add_component<webConnectInfo>();
    if (!_bIsProcess())
        Instance->process = Instance->start(Instance->Connect(strID));
}

void webConnectInfo::GiveUp() {
    if (Instance)
        Instance->process.stop();
    GameSocket.End();
}

void webConnectInfo::scene_loaded() {
    if (!lobby_wanted())
        GiveUp();
}

bool webConnectInfo::_bIsProcess() { return Instance && Instance->process.running(); }

Routine webConnectInfo::Connect(std::string strID) {
    constexpr int closed = 1002, crowded = 1003;
    constexpr double patience = 20; // in hub and lobby, where nothing works meanwhile
    using enum LTEXTUIIDX;
    std::optional<Download<Reply>> reply; // if it comes while the player is asked, it counts
    while (true) {
        PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
        if (!reply)
            reply = cWWWManager::StartDownloadURL(WEBURL::REQ_CONNECT_INFO, {{"userid", strID},
                                                                             {"ccode", g::_g_strClientCode},
                                                                             {"platform", g::GetPlatformString()},
                                                                             {"version", g::_g_strVersion},
                                                                             {"partnerid", g::_g_strPartnerID},
                                                                             {"gcode", g::_g_strGameCode}});
        // On the login screen this waits as long as it takes; elsewhere the player is asked once
        // patience has run out, and the request stays open for the next round.
        co_await until([reply, asks = stage().now + patience] {
            return reply->ready() || (stage().now > asks && g::GetSceneCode() != __SCENECODE::LOGIN);
        });
        // Taking the reply out empties the optional, so the next round sends a new request.
        // Without an answer the place has too few fields, and the socket is left alone.
        const Reply place = fields(reply->ready() ? std::exchange(reply, {})->value()[0] : "");
        const int state = place.number(0);
        if (place.size() >= 3 && state != closed && state != crowded) {
            co_await GameSocket.Connect(place[1], place.number(2));
            co_await until([] { return GameSocket.greeted || !GameSocket.isActive(); });
            const bool failed = GameSocket.m_bfaileMsg() || GameSocket.m_bdisMessage();
            if (GameSocket.greeted || !failed) // silent for too long: then the player has been asked
                co_return;
        }
        co_await until([] { return !cSceneManager::Fading(); }); // the old scene would take the message along
        PANEL_Loading::StopLoading();
        // While closed or crowded there is only OK: 1003 then tries again, 1002 leads back to the
        // login scene.
        const bool may_choose = state != closed && state != crowded;
        const std::string why = LTEXTUI::get(state == closed ? M_CHECKING_SERVER : M_RETRY_JOIN_SERVER);
        const QA_ACK answer =
            co_await (may_choose ? ask_to_retry() : PANEL_MessageBox::Ask(MESSAGE_WINDOW_TYPE::OK, "", why));
        if (answer == QA_ACK::NONE) // the scene has changed
            co_return;
        // Declining here leads to the login scene and does not end the program as in
        // webLogin::Ask().
        if (answer == QA_ACK::NO || state == closed) {
            if (stage().scene_name() != g::_g_strLoginSceneName)
                cSceneManager::LoadLevel(g::_g_strLoginSceneName);
            co_return;
        }
    }
}

// Initialising this constant fills the hooks, through which other code reaches the login without
// including it.
static const bool installed = [] {
    lobby_hooks.connecting = webConnectInfo::_bIsProcess;
    ui_hooks.show_login_buttons = [] { tell(&cLoginUIManager::EnableLoginButtonPad, true); };
    ui_hooks.change_password = [] { tell(&PANEL_ChangePassword::Show, PASSWORD::ACCOUNT); };
    return true;
}();
