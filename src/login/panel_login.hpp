#pragma once
#include "core/text_ids.hpp"
#include "engine/widgets/input.hpp"

// Account and password on the pad of the login screen.
class PANEL_Login final : public Component {
  public:
    static constexpr int start_order = -100;
    static inline Weak<PANEL_Login> Instance;
    void started() override;
    void Focus();                                                              // what is to be typed next
    void Login(const std::string &strID, const std::string &strPW);            // and keeps them for the next start
    void Refuse(int code, const std::string &strID, const std::string &strPW); // the web server's answer to them

  private:
    Input m_inputAccount{this, "account", &PANEL_Login::OnOK}, m_inputPassword{this, "password", &PANEL_Login::OnOK};
    Button m_btnLogin{this, "ok", &PANEL_Login::OnOK}, m_btnFindPW{this, "find", &PANEL_Login::OnFindPassword};
    void OnOK();
    void OnFindPassword();
    static void Refuse(const Input &, LTEXTUIIDX why);
};
