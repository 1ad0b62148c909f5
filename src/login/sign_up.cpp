/*
 * Takes a new account from the form to the first login. The OK button runs CheckCapcha(), which
 * opens the captcha only for faultless input; OnOK() then sends the fields, ShowResult() turns the
 * server's code into a message, and after a success that message leads on to JoinLogin(). After a
 * failure both the form and its input stay, for another try.
 */
#include "login/sign_up.hpp"
#include "core/device_key.hpp"
#include "core/global_infos.hpp"
#include "core/text_tables.hpp"
#include "login/captcha.hpp"
#include "login/panel_login.hpp"
#include "ui/dialogs/message_box.hpp"
#include "ui/scroll_message.hpp"

COMPONENT(PANEL_SignUp);

void PANEL_SignUp::CheckCapcha() {
    const AccountFault fault =
        account_fault(m_inputID.text(), m_inputPW.text(), m_inputPWConfirm.text(), m_inputEmail.text());
    if (fault == AccountFault::NONE)
        PANEL_Capcha::Instance->Show(_CAPCHA::SIGHUP);
    else
        Refuse(fault);
}

void PANEL_SignUp::Refuse(AccountFault fault) {
    constexpr double pause = 3;
    switch (fault) {
    case AccountFault::ID: return refuse(m_inputID, LTEXTUI::get(LTEXTUIIDX::M_REGIST_ERROR_ID), pause);
    case AccountFault::PASSWORD: return refuse(m_inputPW, LTEXTUI::get(LTEXTUIIDX::M_REGIST_ERROR_PW), pause);
    case AccountFault::EMAIL: return refuse(m_inputEmail, LTEXTUI::get(LTEXTUIIDX::M_REGIST_ERROR_EMAIL), pause);
    case AccountFault::CONFIRMATION:
        return refuse(m_inputPWConfirm, LTEXTUI::get(LTEXTUIIDX::M_REGIST_ERROR_CONFIRM), pause);
    case AccountFault::BLANK: return refuse(m_inputPW, LTEXTUI::get(LTEXTUIIDX::M_LOGIN_ERROR_PW), pause);
    case AccountFault::WEAK_PASSWORD:
        return refuse(m_inputPW, "Không thể sử dụng mật khẩu này. Vui lòng tạo mật khẩu mới.", pause);
    case AccountFault::NONE: return;
    }
}

void PANEL_SignUp::OnOK() {
    using g = cGlobalInfos;
    // Copied, because OnClose() empties the fields before JoinLogin() needs both.
    const std::string strID = m_inputID.text(), strPW = m_inputPW.text();
    Send(WEBURL::REQ_ACCOUNT_REGISTER,
         {{"accName", strID},
          {"accpass", strPW},
          {"accemail", m_inputEmail.text()},
          {"provideid", g::_g_strPartnerID},
          {"platform", g::GetPlatformString()},
          {"accuniqid", device_id()},
          {"gcode", g::_g_strGameCode},
          {"gversion", g::_g_strVersion}},
         &PANEL_SignUp::ShowResult, strID, strPW);
}

// Codes 99 to 109 have a text each, found by offset: 103 gives the fourth after
// M_REGIST_ACCOUNT_RESULT_99. Those entries of LTEXTUIIDX must therefore stay in a row and in this
// order; other codes but 0 share the default text.
static LTEXTUIIDX result_text(int code) {
    using enum LTEXTUIIDX;
    if (code == 0)
        return M_REGIST_ACCOUNT_RESULT_0;
    if (code >= 99 && code <= 109)
        return LTEXTUIIDX(int(M_REGIST_ACCOUNT_RESULT_99) + code - 99);
    return M_REGIST_ACCOUNT_RESULT_DEFAULT;
}

void PANEL_SignUp::ShowResult(const Reply &reply, const std::string &strID, const std::string &strPW) {
    const int code = fields(reply[0]).number(0);
    // Stays empty after a failure, so that the message leads nowhere.
    Reaction then;
    if (code == 0) {
        PANEL_Capcha::Instance->OnClose(); // in front of a second try
        OnClose();
        then = {this, &PANEL_SignUp::JoinLogin, strID, strPW};
    }
    PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::OK, "", LTEXTUI::get(result_text(code)), then);
}

void PANEL_SignUp::JoinLogin(const std::string &strID, const std::string &strPW) {
    PANEL_Login::Instance->Login(strID, strPW);
}

// Empties the fields, so that the next opening starts blank and no password stays in them.
void PANEL_SignUp::OnClose() {
    for (auto *input : {&m_inputID, &m_inputPW, &m_inputPWConfirm, &m_inputEmail})
        input->set_text("");
    PopupPanel::OnClose();
}
