/*
 * Opens the mail form for one nickname and sends what was typed as a single line.
 */
#include "account/people/forms.hpp"

COMPONENT(PANEL_SendMessage);
COMPONENT(PANEL_FindFriend);

void PANEL_SendMessage::Show(const std::string &strNick, bool nBlock) {
    _strNick = strNick;
    _nBlock = nBlock;
    addressee.set_text(strNick);
    m_inputMessage.set_text("");
    m_btnSend->get<ButtonState>()->enter = false; // that key is for new lines
    PopupPanel::Show(true);
}

void PANEL_SendMessage::OnSend() {
    std::string line = m_inputMessage.text();
    // OnEnter lets the text hold several lines; the request carries them joined by spaces.
    std::ranges::replace(line, '\n', ' ');
    cSocketProcess::req_SendMessage(_strNick, line, _nBlock);
    OnClose();
}

// Mails written through this hook do not end a block.
static const bool installed = [] {
    ui_hooks.write_message = [](const std::string &nick) { tell(&PANEL_SendMessage::Show, nick, false); };
    return true;
}();
