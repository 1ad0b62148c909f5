/*
 * Declares two popup forms that share one pattern: Show() takes the kind of password, and OK sends
 * the fields to the web server, whose answer arrives in ShowResult().
 */
#pragma once
#include "engine/widgets/input.hpp"
#include "login/web_form.hpp"

enum class PASSWORD { ACCOUNT, SAFE_BOX };

// Has a forgotten password sent to the account's e-mail address.
class PANEL_FindPassword final : public WebForm {
  public:
    static inline Weak<PANEL_FindPassword> Instance;
    PANEL_FindPassword() { bIsNullClose = true; }
    void Show(PASSWORD);

  private:
    Input m_inputID{this, "frame/id"}, m_inputEmail{this, "frame/email"};
    Button m_btnOK{this, "frame/ok", &PANEL_FindPassword::OnOK};
    PASSWORD nType = PASSWORD::ACCOUNT;
    void OnOK();
    void ShowResult(const Reply &);
};

// Changes a known password. ShowResult() gets the kind and the new password as they were sent, and
// OnClose() empties the three fields, so nothing typed shows up at the next opening.
class PANEL_ChangePassword final : public WebForm {
  public:
    static inline Weak<PANEL_ChangePassword> Instance;
    PANEL_ChangePassword() { bIsNullClose = true; }
    void Show(PASSWORD);
    void OnClose() override;

  private:
    Input m_inputPassword{this, "frame/old"}, m_inputNewPassword{this, "frame/new"},
        m_inputConfirmNewPassword{this, "frame/again"};
    Button m_btnOk{this, "frame/ok", &PANEL_ChangePassword::OnOK};
    PASSWORD nType = PASSWORD::ACCOUNT;
    void OnOK();
    void ShowResult(const Reply &, PASSWORD, const std::string &fresh);
};
