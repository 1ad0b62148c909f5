#pragma once
#include "core/codes.hpp"
#include "ui/popup_panel.hpp"

// A mail that the player opened: who wrote it, the text, and a button to answer.
class PANEL_ShowMessage final : public PopupPanel {
  public:
    static inline Weak<PANEL_ShowMessage> Instance;
    PANEL_ShowMessage() { bIsNullClose = true; }
    void Show(__MSGTYPE nMsgType, const std::string &strNick, const std::string &strMessage);

  private:
    Label m_lbSender{this, "frame/sender"}, m_lbMessage{this, "frame/message"};
    Button m_btnSend{this, "frame/reply", &PANEL_ShowMessage::OnReply};
    std::string _strNick;
    void OnReply();
};
