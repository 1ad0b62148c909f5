#pragma once
#include "chat/chat_line.hpp"
#include "chat/text_list.hpp"
#include "core/codes.hpp"

// The column in which the players of a mini-game talk. The own line shows when the server sends it back.
class MiniChat final : public Component {
  public:
    void AddChatMessage(__CHATTYPE, const std::string &strNick, std::string strMessage);
    void Clear() { m_textlistChatWindowListMessage->Clear(); }

  private:
    Input m_inputMessage{this, "input", &MiniChat::OnInputSubmit};
    Ref<ChatInput> typed{this, "input"};
    Button send{this, "send", &MiniChat::SendMsg};
    Ref<TextList> m_textlistChatWindowListMessage{this, "lines"};

    void SendMsg();
    void OnInputSubmit();
};
using MiniChat_Taixiu = MiniChat;
using MiniaChat_Snail = MiniChat;
