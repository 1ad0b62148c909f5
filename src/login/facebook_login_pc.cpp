#include "login/facebook_login_pc.hpp"
#include "core/device_key.hpp"
#include "core/global_infos.hpp"
#include "core/keyed_texts.hpp"
#include "login/login_interface.hpp"
#include "login/web_login.hpp"
#include "ui/dialogs/message_box.hpp"
#include "ui/loading.hpp"
#include "web/java_call_test.hpp"
#include "web/www_manager.hpp"

COMPONENT(cFacebookLoginForPC);

using g = cGlobalInfos;

void cFacebookLoginForPC::OnFacebookLogin() {
    PANEL_Loading::EnableShow(LOADING_TYPE::MESSAGE_CIRCLE, true, text_for("FACEBOOK_USE_BROWSER"));
    webLogin::Instance->Try("Facebook", *this, Login());
}

Routine cFacebookLoginForPC::Login() {
    constexpr int most_checks = 20;
    constexpr double pause = 3; // seconds between them
    const std::string key = (co_await cWWWManager::StartDownloadURL(
        WEBURL::GET_FACEBOOK_PC_LOGIN_KEY, {{"gcode", g::_g_strGameCode}, {"gversion", g::_g_strVersion}}))[0];
    if (!key.empty())
        JavaCallTest::JavaOpenWebIntent(
            with_query(cWWWManager::Get_Url(WEBURL::GET_FACEBOOK_PC_LOGIN_URL), {{"ccode", g::_g_strClientCode},
                                                                                 {"pckey", key},
                                                                                 {"gcode", g::_g_strGameCode},
                                                                                 {"accuniqid", device_id()}}));
    for (int check = 0; check < most_checks && !key.empty(); check++) {
        const Reply reply =
            co_await cWWWManager::StartDownloadURL(WEBURL::REQ_FACEBOOK_PC_CHECK_KEY, {{"pckey", key},
                                                                                       {"ccode", g::_g_strClientCode},
                                                                                       {"gversion", g::_g_strVersion},
                                                                                       {"gcode", g::_g_strGameCode},
                                                                                       {"accuniqid", device_id()}});
        const Reply answer = fields(reply[0]);
        if (answer[0] == "Y" && answer.size() >= 3) {
            cLoginInterface::Instance->FacebookIdConnection(answer[1] + "|" + answer[2]);
            co_return;
        }
        if (answer[0] == "E") { // the player has given up
            PANEL_Loading::StopLoading();
            co_return;
        }
        if (reply.empty() || answer[0] == "Y")
            break;
        co_await seconds(pause);
        if (JavaCallTest::no_browser) // the player has been told
            co_return;
    }
    PANEL_Loading::StopLoading();
    PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::OK, "", "Hệ thống mạng không ổn định, vui lòng thử lại lần nữa");
}
