#include "login/login_interface.hpp"
#include "core/build_variant.hpp"
#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "core/text_tables.hpp"
#include "engine/app.hpp"
#include "login/facebook_login_pc.hpp"
#include "login/login_ui_manager.hpp"
#include "login/sign_up.hpp"
#include "login/web_login.hpp"
#include "ui/loading.hpp"
#include "ui/message_box.hpp"
#include "ui/popup_manager.hpp"
#include "web/reply.hpp"

COMPONENT(cLoginInterface);

using g = cGlobalInfos;

void cLoginInterface::started() {
    Config::setInt(CONFIGIDX::OPTION_KEYBOARDCHANGE, 1);
    g::_g_bFacebookLogin = g::_g_bLogin = false;
    g::ChatLogClear();
}

void cLoginInterface::AutoLogin() {
    const bool typed = !g::IsPlatformPC();
    const std::string id = typed ? Config::getString(CONFIGIDX::LOGIN_ID) : BuildApplier::id,
                      password = typed ? Config::getString(CONFIGIDX::LOGIN_PASS) : BuildApplier::password;
    if (typed && Config::getInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE) == 1)
        OnFacebookLogin();
    else if (!id.empty() && !password.empty())
        webLogin::Login(id, password);
}

void cLoginInterface::update() {
    if (!key_pressed(Key::back))
        return;
    if (g::IsPlatformAndroid())
        OnQUIT();
    else if (g::IsPlatformPC()) {
        app().window.set_fullscreen(false);
        Config::setInt(CONFIGIDX::FULL_SCREEN, 1);
    }
}

void cLoginInterface::OnQUIT() {
    if (!cPopupManager::get().DeleteHighPopup())
        PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::CLOSE_YES_NO, "", LTEXTUI::get(LTEXTUIIDX::M_WANT_QUIT),
                               {this, &cLoginInterface::Quit}, {}, true);
}

void cLoginInterface::Quit() { app().end(); }

void cLoginInterface::OnSignUp() { PANEL_SignUp::Instance->Show(true); }

void cLoginInterface::OnFacebookLogin() { cFacebookLoginForPC::Instance->OnFacebookLogin(); }

static bool take_session(const std::string &text) {
    const Reply session = fields(text);
    if (session.size() != 2)
        return false;
    g::_g_strLoginID = session[0];
    g::_g_strLoginPassword = session[1];
    return true;
}

void cLoginInterface::CallFromWeb(const std::string &obj) {
    PANEL_Loading::StopLoading();
    cLoginUIManager::Instance->EnableLoginButtonPad(true);
    if (take_session(obj))
        webConnectInfo::GetConnectInfo(g::_g_strLoginID);
    else
        PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::OK, "", LTEXTUI::get(LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER));
}

void cLoginInterface::FacebookIdConnection(const std::string &szMsg) {
    if (!take_session(szMsg)) {
        PANEL_Loading::StopLoading();
        return PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::OK, "", LTEXTUI::get(LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER));
    }
    g::_g_bFacebookLogin = true;
    Config::setInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE, 1);
    webConnectInfo::GetConnectInfo(g::_g_strLoginID);
}
