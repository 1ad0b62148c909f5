#pragma once
#include "core/codes.hpp"
#include "ui/popup_panel.hpp"

// The lobby connection is gone: back to it, or to the login screen.
class PANEL_PingDisconnect final : public PopupPanel {
  public:
    static inline Weak<PANEL_PingDisconnect> Instance;
    PANEL_PingDisconnect() { bDeleteHigh = false; }
    void OnClose() override { PingReconnetNo(); }
    void Withdraw() { PopupPanel::OnClose(); } // without an answer

  private:
    Button btnOk{this, "frame/yes", &PANEL_PingDisconnect::PingReconnetYes},
        btnNo{this, "frame/no", &PANEL_PingDisconnect::PingReconnetNo};
    void PingReconnetYes();
    void PingReconnetNo();
    void Leave(const std::string &scene);
};

// The account is in use elsewhere: take it over, or make sure that nobody else can.
class PANEL_Reconnect final : public PopupPanel {
  public:
    static inline Weak<PANEL_Reconnect> Instance;
    PANEL_Reconnect() { bIsNullClose = true; }
    void Show(__BTNSTATE nPasswordState, const std::string &strMessage);
    void OnClose() override;
    void Withdraw() { PopupPanel::OnClose(); }
    void created() override;

  private:
    float beside = 0; // where the button stands beside the other one
    Label m_lbMsg{this, "frame/message"};
    Button m_btnReconnect{this, "frame/reconnect", &PANEL_Reconnect::OnReconnect},
        m_btnChangePassword{this, "frame/password", &PANEL_Reconnect::OnChangePassword};
    void OnReconnect();
    void OnChangePassword();
};
