#pragma once
#include "engine/widgets/input.hpp"
#include "login/account_rules.hpp"
#include "login/web_form.hpp"

// The form for a new account. After the captcha the server decides; then the client logs in with it.
class PANEL_SignUp final : public WebForm {
  public:
    static inline Weak<PANEL_SignUp> Instance;
    PANEL_SignUp() { bIsNullClose = true; }
    void OnOK(); // sends what CheckCapcha() has found good
    void OnClose() override;

  private:
    Input m_inputID{this, "frame/id"}, m_inputPW{this, "frame/password"}, m_inputPWConfirm{this, "frame/again"},
        m_inputEmail{this, "frame/email"};
    Button m_btnOK{this, "frame/ok", &PANEL_SignUp::CheckCapcha};
    void CheckCapcha();
    void JoinLogin(const std::string &strID, const std::string &strPW);
    void ShowResult(const Reply &, const std::string &strID, const std::string &strPW);
    void Refuse(AccountFault);
};
