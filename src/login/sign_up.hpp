#pragma once
#include "engine/device/get.hpp"
#include "engine/widgets/input.hpp"
#include "login/account_rules.hpp"
#include "ui/popup_panel.hpp"

// The form for a new account. After the captcha the server decides; then the client logs in with it.
class PANEL_SignUp final : public PopupPanel {
  public:
    static inline Weak<PANEL_SignUp> Instance;
    PANEL_SignUp() { bIsNullClose = true; }
    void OnOK(); // sends what CheckCapcha() has found good
    void OnClose() override;

  private:
    Input m_inputID{this, "frame/id"}, m_inputPW{this, "frame/password"}, m_inputPWConfirm{this, "frame/again"},
        m_inputEmail{this, "frame/email"};
    Button m_btnOK{this, "frame/ok", &PANEL_SignUp::CheckCapcha};
    std::string strID, strPW; // of the last attempt
    void CheckCapcha();
    void JoinLogin();
    void ShowResult(HttpReply);
    void Refuse(AccountFault);
};
