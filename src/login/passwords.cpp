/*
 * Two forms that have the web server send or change a password, each for the login account or for
 * the safe box. Show() stores which of the two is meant, OnOK() checks the input and picks the
 * page by it, and ShowResult() receives the server's answer through WebForm::Send(). The e-mail
 * address, or the new password's length, spaces and repetition, are checked here; the old password
 * is left to the server.
 */
#include "login/passwords.hpp"
#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "core/text_tables.hpp"
#include "engine/basics/utf.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "login/account_rules.hpp"
#include "ui/dialogs/message_box.hpp"
#include "ui/scroll_message.hpp"

COMPONENT(PANEL_FindPassword);
COMPONENT(PANEL_ChangePassword);

// ---- forgotten

void PANEL_FindPassword::Show(PASSWORD which) {
    nType = which;
    const auto &me = cGlobalInfos::_g_pacMainMyInfo;
    // For the account the player types the id himself, as he need not be logged in; for the safe
    // box it is filled in, if his data is there.
    m_inputID.set_text(which == PASSWORD::SAFE_BOX && me ? me->szID : "");
    m_inputEmail.set_text("");
    PopupPanel::Show(true);
}

void PANEL_FindPassword::OnOK() {
    if (!is_email(m_inputEmail.text()))
        return refuse(m_inputEmail, LTEXTUI::get(LTEXTUIIDX::M_REGIST_ERROR_EMAIL));
    Send(nType == PASSWORD::ACCOUNT ? WEBURL::REQ_FIND_PASSWORD : WEBURL::REQ_FIND_BOX_PASSWORD,
         {{"id", m_inputID.text()}, {"email", m_inputEmail.text()}}, &PANEL_FindPassword::ShowResult);
}

void PANEL_FindPassword::ShowResult(const Reply &reply) {
    using enum LTEXTUIIDX;
    OnClose();
    PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::OK, "",
                           LTEXTUI::get(accepted(reply) ? M_SEND_PW_TO_EMAIL : M_FIND_PASS_ERROR_EMAIL));
}

// ---- to be changed

void PANEL_ChangePassword::Show(PASSWORD which) {
    constexpr int of_account = 40, of_safe_box = 4; // one that is too long is refused, not cut unseen
    nType = which;
    for (auto *input : {&m_inputPassword, &m_inputNewPassword, &m_inputConfirmNewPassword})
        input->set_limit(which == PASSWORD::ACCOUNT ? of_account : of_safe_box);
    PopupPanel::Show(true);
}

void PANEL_ChangePassword::OnClose() {
    for (auto *input : {&m_inputPassword, &m_inputNewPassword, &m_inputConfirmNewPassword})
        input->set_text("");
    PopupPanel::OnClose();
}

void PANEL_ChangePassword::OnOK() {
    if (text_length(m_inputNewPassword.text()) > longest_password)
        return refuse(m_inputNewPassword, LTEXTUI::get(LTEXTUIIDX::M_REGIST_ERROR_PW));
    if (nType == PASSWORD::ACCOUNT && m_inputNewPassword.text().find(' ') != std::string::npos) // no login takes one
        return refuse(m_inputNewPassword, LTEXTUI::get(LTEXTUIIDX::M_LOGIN_ERROR_PW));
    if (m_inputNewPassword.text() != m_inputConfirmNewPassword.text())
        return refuse(m_inputConfirmNewPassword, LTEXTUI::get(LTEXTUIIDX::M_REGIST_ERROR_CONFIRM));
    const std::string fresh = m_inputNewPassword.text();
    // Kind and password travel with the request, because nType and the fields may have changed by
    // the time the answer comes.
    Send(nType == PASSWORD::ACCOUNT ? WEBURL::REQ_CHANGE_PASSWORD : WEBURL::REQ_CHANGE_BOX_PASSWORD,
         {{"id", cGlobalInfos::_g_strLoginID}, {"old", m_inputPassword.text()}, {"new", fresh}},
         &PANEL_ChangePassword::ShowResult, nType, fresh);
}

void PANEL_ChangePassword::ShowResult(const Reply &reply, PASSWORD which, const std::string &fresh) {
    // After a refusal the form stays open with what was typed.
    if (!accepted(reply))
        return PANEL_ScrollMessage::ShowMessage({LTEXTUI::get(LTEXTUIIDX::M_PW_CHANGE_FAILED)});
    PANEL_ScrollMessage::ShowMessage({LTEXTUI::get(LTEXTUIIDX::M_PW_CHANGE_SUCCESS)});
    // An empty stored password means that none is kept, as on a PC, and it stays so.
    if (which == PASSWORD::ACCOUNT && !Config::getString(CONFIGIDX::LOGIN_PASS).empty())
        Config::setString(CONFIGIDX::LOGIN_PASS, fresh); // for the next automatic login
    OnClose();
}
