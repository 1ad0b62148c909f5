#pragma once
#include "lobbyproto/messages_session.hpp"
#include "ui/dialogs/message_box.hpp"

// Offered, but nothing calls it.

// A box for questions about the connection, beside the usual one. Its layout: reconnect-questions.xml.
class PANEL_NetReconnector final : public PANEL_MessageBox {
  public:
    static inline Weak<PANEL_NetReconnector> Instance;
    PANEL_NetReconnector() { bDeleteHigh = false; }
    Result<QA_ACK> MessageYesNo(const std::string &msg) {
        return ask(this, MESSAGE_WINDOW_TYPE::YES_NO, "", msg, false);
    }
    Result<QA_ACK> MessageOK(const std::string &msg) { return ask(this, MESSAGE_WINDOW_TYPE::OK, "", msg, false); }
    void SetMessage(const std::string &msg) { message.set_text(msg); }

  private:
    Label message{this, "frame/message"};
};

// Whether the player wants to go back to a game that was interrupted.
class PANEL_QuestionReconnectGame final : public PopupPanel {
  public:
    static inline Weak<PANEL_QuestionReconnectGame> Instance;
    PANEL_QuestionReconnectGame() { bIsNullClose = true; }
    void Show(const R_00_SHOW_RECONNECTGAME01 &info);

  private:
    Label m_lbMessage{this, "frame/message"};
    Button m_btnOk{this, "frame/ok", &PANEL_QuestionReconnectGame::Answer, true};
    Button m_btnNo{this, "frame/no", &PANEL_QuestionReconnectGame::Answer, false};
    void Answer(bool nReconnect);
};
