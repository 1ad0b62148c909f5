#pragma once
#include "engine/widgets/input.hpp"
#include "ui/popup_panel.hpp"

enum class _CAPCHA { LOGIN, SIGHUP }; // what it guards: another try after refused logins, or a new account

// Digits that a person can read and a program can't; the client draws and judges them.
class PANEL_Capcha final : public PopupPanel {
  public:
    static inline Weak<PANEL_Capcha> Instance;
    PANEL_Capcha() { bIsNullClose = true; }
    void Show(_CAPCHA);

  private:
    Each<Label> m_lbCapcha{this, "frame/digits"};
    Label m_lbFailMsg{this, "frame/failed"};
    Input m_inputCapcha{this, "frame/answer"};
    Button ok{this, "frame/ok", &PANEL_Capcha::OnCapcha}, refresh{this, "frame/refresh", &PANEL_Capcha::StartCaptcha};
    std::string _strCaptcha;
    _CAPCHA type = _CAPCHA::LOGIN;
    void StartCaptcha();
    void OnCapcha();
};
