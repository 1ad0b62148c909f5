#pragma once
#include "account/panel.hpp"

// A mail to one player.
class PANEL_SendMessage final : public AccountPanel {
  public:
    static inline Weak<PANEL_SendMessage> Instance;

    void Show(const std::string &strNick, bool nBlock); // nBlock: sending it ends that player's block

  private:
    std::string _strNick;
    bool _nBlock = false;

    Label addressee{this, "frame/to"};
    Input m_inputMessage{this, "frame/text", &PANEL_SendMessage::OnEnter};
    Button m_btnSend{this, "frame/send", &PANEL_SendMessage::OnSend};

    void OnEnter() { m_inputMessage->get<InputState>()->key({Key::letter, '\n'}); }
    void OnSend();
};

// Looks for a player by name. It stays open until a profile comes.
class PANEL_FindFriend final : public AccountPanel {
  public:
    static inline Weak<PANEL_FindFriend> Instance;

  private:
    Input m_inputNickname{this, "frame/name"};
    Button m_btnSearch{this, "frame/search", &PANEL_FindFriend::OnSearch};

    void EnableWindow(bool) override { m_inputNickname.set_text(""); }
    void OnSearch() { cSocketProcess::_req_FindFriend(m_inputNickname.text()); }
};
