#include "login/login_interface.hpp"
#include "core/build_variant.hpp"
#include "core/config.hpp"
#include "core/device_key.hpp"
#include "core/global_infos.hpp"
#include "core/keyed_texts.hpp"
#include "core/sound_manager.hpp"
#include "core/text_tables.hpp"
#include "engine/device/app.hpp"
#include "login/facebook.hpp"
#include "login/facebook_login_pc.hpp"
#include "login/sign_up.hpp"
#include "login/web_login.hpp"
#include "ui/dialogs/message_box.hpp"
#include "ui/hooks.hpp"
#include "ui/loading.hpp"
#include "ui/popup_manager.hpp"
#include "web/ip_manager.hpp"
#include "web/java_call_test.hpp"
#include "web/www_manager.hpp"
#include <fmt/ranges.h>

COMPONENT(cLoginInterface);

using g = cGlobalInfos;

void cLoginInterface::started() {
    g::_g_bFacebookLogin = g::_g_bLogin = false;
    const bool sounds = Config::getInt(CONFIGIDX::SOUND_EFF) == 1;
    cSoundManager::Instance->SetMute(!sounds, 0);
    set_click_volume(sounds);
    version.set_text(LTEXTUI::get(LTEXTUIIDX::T_VERSION) + " " + g::_g_strVersion);
    g::ChatLogClear();
    if (g::IsPlatformMobile())
        start(InitializeFacebook());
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
    if (cPopupManager::BackKey())
        OnQUIT();
}

void cLoginInterface::OnQUIT() {
    PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::CLOSE_YES_NO, "", LTEXTUI::get(LTEXTUIIDX::M_WANT_QUIT),
                           {this, &cLoginInterface::Quit}, {}, true);
}

void cLoginInterface::Quit() { app().end(); }

void cLoginInterface::OnSignUp() { PANEL_SignUp::Instance->Show(true); }

// Takes an account id and its session, joined by "|".
static bool take_session(const std::string &text) {
    const Reply session = fields(text);
    if (session.size() == 2)
        take_session(session);
    return session.size() == 2;
}

static void say(const std::string &text, MESSAGE_WINDOW_TYPE type = MESSAGE_WINDOW_TYPE::CLOSE) {
    PANEL_Loading::StopLoading();
    PANEL_MessageBox::Show(type, "", text);
}

void cLoginInterface::CallFromWeb(const std::string &obj) {
    if (take_session(obj))
        webConnectInfo::GetConnectInfo(g::_g_strLoginID);
    else
        say(LTEXTUI::get(LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER), MESSAGE_WINDOW_TYPE::OK);
}

// ---- Facebook

void cLoginInterface::FacebookIdConnection(const std::string &szMsg) {
    if (take_session(szMsg))
        FacebookIdConnection();
    else
        say(LTEXTUI::get(LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER), MESSAGE_WINDOW_TYPE::OK);
}

void cLoginInterface::FacebookIdConnection() {
    g::_g_bFacebookLogin = true;
    Config::setInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE, 1);
    webConnectInfo::GetConnectInfo(g::_g_strLoginID);
}

void cLoginInterface::OnFacebookLogin() {
    if (g::IsPlatformPC())
        cFacebookLoginForPC::Instance->OnFacebookLogin();
    else
        webLogin::Instance->Try("Facebook", *this, LoginByFacebook());
}

Routine cLoginInterface::InitializeFacebook() {
    Facebook &facebook = Facebook::get();
    const bool still_good = co_await facebook.Initialize();
    JavaCallTest::GetANDVersion();
    if (still_good || !facebook.IsLoggedIn())
        co_return;
    g::ClearInfos(true);
    facebook.LogOut();
}

Routine cLoginInterface::LoginByFacebook() {
    Facebook &facebook = Facebook::get();
    if (!facebook.IsLoggedIn() && !co_await facebook.LogIn())
        co_return;
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
    Config::setInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE, 1);
    const std::string user = facebook.UserId();
    const Reply key = co_await cWWWManager::StartDownloadURL(WEBURL::GET_FACEBOOKKEY, {{"uopenid", user}});
    if (fields(key[0]).empty())
        co_return say(text_for("FACEBOOK_NO_TOKEN"));
    const HttpReply page = co_await get(
        cWWWManager::Request(WEBURL::REQ_LOGIN_FACEBOOK, {{"ccode", g::_g_strClientCode},
                                                          {"gversion", g::_g_strVersion},
                                                          {"platform", g::GetPlatformString()},
                                                          {"uopenid", user},
                                                          {"fbookkey", fields(key[0])[0]},
                                                          {"clientip", IPManager::GetIP(ADDRESSFAM::IPv4).value_or("")},
                                                          {"gcode", g::_g_strGameCode},
                                                          {"accuniqid", device_id()}}));
    if (!page.good || !take_session(between(page_body(page.text), "('", "')")))
        co_return say(text_for("FACEBOOK_LOGIN_FAILED"));
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
    const std::string friends = fmt::format("{}", fmt::join(co_await facebook.Friends(), ","));
    cWWWManager::StartDownloadURL(WEBURL::REQ_FACEBOOKFRIEND, {{"userid", g::_g_strLoginID}, {"fbookidlist", friends}});
    Config::setString(CONFIGIDX::LOGIN_ID, "");
    Config::setString(CONFIGIDX::LOGIN_PASS, "");
    FacebookIdConnection();
}

static const bool installed = [] {
    JavaCallTest::session_given = [](const std::string &session) { tell(&cLoginInterface::CallFromWeb, session); };
    JavaCallTest::facebook_session_given = [](const std::string &session) {
        if (cLoginInterface::Instance)
            cLoginInterface::Instance->FacebookIdConnection(session);
    };
    JavaCallTest::activated = [] { Facebook::get().ActivateApp(); };
    return true;
}();
