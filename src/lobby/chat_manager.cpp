/*
 * Takes chat lines to the log and the strip, and sends what the player types or picks. Sending
 * adds nothing to the log; a line appears only through AddChatMessage. Both windows start closed,
 * and OnClose shuts them one at a time.
 */
#include "lobby/chat_manager.hpp"
#include "core/global_infos.hpp"
#include "lobby/lobby_interface.hpp"
#include "lobbyproto/socket_process.hpp"

COMPONENT(cChatManager);

void cChatManager::started() {
    faces->OnPick({this, &cChatManager::OnEmoticon});
    EnableChatWindow(false);
    EnableEmoticonWindow(false);
}

// ---- what comes

std::string cChatManager::TransMessage(std::string strMessage) { return with_round_brackets(std::move(strMessage)); }

void cChatManager::AddChatMessage(__CHATTYPE type, const std::string &strNick, const std::string &strMessage) {
    // Goes to the log alone, as it came: no speaker, no place on the strip or in the kept chat
    // log.
    if (type == __CHATTYPE::JACKPOT)
        return m_textlistChatWindowListMessage->Add(strMessage);
    if (type != __CHATTYPE::NORMAL && type != __CHATTYPE::SYSTEM)
        return;
    const Speaker speaker = type == __CHATTYPE::SYSTEM ? Speaker::system
                            : is_own_nick(strNick)     ? Speaker::me
                                                       : Speaker::other;
    const std::string line = chat_line(speaker, strNick, strMessage);
    m_textlistChatWindowListMessage->Add(line);
    AddListMsg(chat_line(speaker, strNick, strMessage, " "));
    // System lines are shown but not kept.
    if (type == __CHATTYPE::NORMAL)
        cGlobalInfos::ChatLogAdd(line);
}

void cChatManager::AddListMsg(const std::string &line) {
    invitation.set_active(false);
    // The newer line moves up before it is overwritten; the older one drops out.
    lb_chat1.set_text(lb_chat2.text());
    lb_chat2.set_text(line);
}

void cChatManager::ShowEmoticon() {
    // The block stays on after the window has closed, until someone calls SetEmoticonBlock(false).
    SetEmoticonBlock(true);
    EnableEmoticonWindow(false);
}

// ---- the windows

void cChatManager::EnableChatWindow(bool bEnable) {
    m_panelChatWindow.set_active(bEnable);
    typed->Open(bEnable);
}

void cChatManager::EnableEmoticonWindow(bool bEnable) {
    m_panelEmoticonWindow.set_active(bEnable);
    if (bEnable)
        faces->ShowAnimation(true);
}

void cChatManager::OnClose() {
    // Faces go first, so with both open it takes two calls to close them.
    if (IsEnableEmoticonWindow())
        EnableEmoticonWindow(false);
    else
        EnableChatWindow(false);
}

// ---- what goes

void cChatManager::OnInputSubmit() {
    // Returns before Take, so what was typed is left alone while chat is blocked.
    if (_bChatBlock)
        return;
    if (const std::string line = typed->Take(); !line.empty())
        cSocketProcess::req_ChatMessage(line);
    typed->Open(true); // the button has taken the caret
}

void cChatManager::OnEmoticon() { cSocketProcess::req_ChatEmoticon(faces->Picked()); }
