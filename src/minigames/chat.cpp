/*
 * Turns messages from the server into lines of the list, and typed text into requests under the
 * game code of the surrounding window. Lines of players also go to the chat log, system lines do
 * not.
 */
#include "minigames/chat.hpp"
#include "chat/slang_filter.hpp"
#include "core/global_infos.hpp"
#include "lobbyproto/socket_process.hpp"
#include "minigames/window.hpp"

COMPONENT(MiniChat);

void MiniChat::AddChatMessage(__CHATTYPE type, const std::string &strNick, std::string strMessage) {
    const bool system = type == __CHATTYPE::SYSTEM;
    // Other chat types are dropped here, so callers may pass on whatever number they received.
    if (!system && type != __CHATTYPE::NORMAL)
        return;
    strMessage = with_round_brackets(system ? strMessage : on_one_line(strMessage));
    const Speaker player = strNick == MiniGameWindow::of(*this).Nick ? Speaker::me : Speaker::other;
    const std::string line =
        chat_line(system ? Speaker::system : player, strNick, CSlangFilter::Instance.filterSlang(strMessage));
    m_textlistChatWindowListMessage->Add(line);
    if (!system)
        cGlobalInfos::ChatLogAdd(line);
}

void MiniChat::SendMsg() {
    if (m_inputMessage.text().empty() && cGlobalInfos::IsPlatformMobile())
        m_inputMessage.set_focus(true);
    // This runs after the focus was set, too; an empty line is not sent.
    OnInputSubmit();
}

void MiniChat::OnInputSubmit() {
    if (const std::string line = typed->Take(); !line.empty())
        cSocketProcess::req_SendMiniChatChat(MiniGameWindow::of(*this).kind.code, line);
}
