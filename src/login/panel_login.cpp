/*
 * Checks the typed account and password, hands them to webLogin and shows what the web server
 * refuses. OnOK() settles what can be judged here, and sends the player to the captcha once the
 * stored count of failures is above free_tries; webLogin raises that count and reports back
 * through the form of Refuse() that takes a code. Account and password are kept in Config for the
 * next start, the password not on a PC.
 */
#include "login/panel_login.hpp"
#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "core/text_tables.hpp"
#include "login/captcha.hpp"
#include "login/passwords.hpp"
#include "login/web_login.hpp"
#include "ui/popup_manager.hpp"
#include "ui/scroll_message.hpp"

COMPONENT(PANEL_Login);

static constexpr int free_tries = 4; // after so many refused logins the captcha comes first

void PANEL_Login::started() {
    cGlobalInfos::_g_strGameCode = "00";
    if (cGlobalInfos::IsPlatformPC()) // others may sit here next
        Config::setString(CONFIGIDX::LOGIN_PASS, "");
    m_inputAccount.set_text(Config::getString(CONFIGIDX::LOGIN_ID));
    m_inputPassword.set_text(Config::getString(CONFIGIDX::LOGIN_PASS));
}

void PANEL_Login::Focus() {
    if (cGlobalInfos::IsPlatformPC()) // a phone's keyboard would hide the screen
        (m_inputAccount.text().empty() ? m_inputAccount : m_inputPassword).set_focus(true);
}

void PANEL_Login::OnFindPassword() { PANEL_FindPassword::Instance->Show(PASSWORD::ACCOUNT); }

void PANEL_Login::Refuse(const Input &input, LTEXTUIIDX why) { refuse(input, LTEXTUI::get(why)); }

// strID and strPW are what was sent. Only if both fields still hold it and no high popup is there
// does the message point at a field: code 2 at the password, -120 and the others at the account.
void PANEL_Login::Refuse(int code, const std::string &strID, const std::string &strPW) {
    using enum LTEXTUIIDX;
    const LTEXTUIIDX why = code == 1                      ? M_LOGIN_ERROR_1
                           : code == 2                    ? M_LOGIN_ERROR_2
                           : code == -120 || code == -140 ? M_LOGIN_ERROR_120_140
                                                          : M_LOGIN_ERROR_DEFAULT;
    const bool unchanged = m_inputAccount.text() == strID && m_inputPassword.text() == strPW;
    if (unchanged && !cPopupManager::get().high())
        Refuse(code == 2 ? m_inputPassword : m_inputAccount, why);
    else // the answer has taken long, and the player does something else by now
        PANEL_ScrollMessage::ShowMessage({LTEXTUI::get(why)});
}

void PANEL_Login::OnOK() {
    const std::string id = m_inputAccount.text(), password = m_inputPassword.text();
    if (id.empty() || password.empty())
        Refuse(id.empty() ? m_inputAccount : m_inputPassword, LTEXTUIIDX::M_LOGIN_ERROR_DEFAULT);
    else if (id.find(' ') != id.npos)
        Refuse(m_inputAccount, LTEXTUIIDX::M_LOGIN_ERROR_ID);
    else if (password.find(' ') != password.npos)
        Refuse(m_inputPassword, LTEXTUIIDX::M_LOGIN_ERROR_PW);
    else if (Config::getInt(CONFIGIDX::LOGINFAILED) > free_tries)
        PANEL_Capcha::Instance->Show(_CAPCHA::LOGIN);
    else
        Login(id, password);
}

// The sign-up form calls this too, so the account field is filled here and not taken as given.
void PANEL_Login::Login(const std::string &strID, const std::string &strPW) {
    m_inputAccount.set_text(strID);
    Config::setString(CONFIGIDX::LOGIN_ID, strID);
    if (!cGlobalInfos::IsPlatformPC())
        Config::setString(CONFIGIDX::LOGIN_PASS, strPW);
    webLogin::Login(strID, strPW);
}
