#pragma once
#include "chat/chat_line.hpp"
#include "chat/emoticons.hpp"
#include "chat/text_list.hpp"
#include "core/codes.hpp"

// The lobby's chat: a strip with the last two lines, the window that it opens, and the window of faces. What the player
// sends shows when the server has sent it back.
class cChatManager final : public Component {
  public:
    static inline Weak<cChatManager> Instance;

    static std::string TransMessage(std::string strMessage); // square brackets become round ones
    void AddChatMessage(__CHATTYPE, const std::string &strNick, const std::string &strMessage);
    void ShowEmoticon(); // the player's own has come back: no other until SetEmoticonBlock(false)

    void EnableChatWindow(bool bEnable);
    void EnableEmoticonWindow(bool bEnable);
    bool IsEnableChatWindow() const { return m_panelChatWindow->active(); }
    bool IsEnableEmoticonWindow() const { return m_panelEmoticonWindow->active(); }
    void OnClose(); // the upper one of the two windows

    void SetEmoticonBlock(bool bBlock) { faces->SetBlock(bBlock); }
    void SetChatBlock(bool bBlock) { _bChatBlock = bBlock; }
    void started() override;

    // ---- offered, but nothing calls them
    void SetInputLock(bool bLock) { m_inputMessage.set_enabled(!bLock); }

  private:
    Button strip{this, "strip", &cChatManager::EnableChatWindow, true};
    Button open_faces{this, "open-faces", &cChatManager::EnableEmoticonWindow, true};
    Label lb_chat1{this, "strip/older"}, lb_chat2{this, "strip/newer"};
    Widget invitation{this, "strip/invitation"};

    Widget m_panelChatWindow{this, "window"};
    Ref<TextList> m_textlistChatWindowListMessage{this, "window/log"};
    Input m_inputMessage{this, "window/input", &cChatManager::OnInputSubmit};
    Ref<ChatInput> typed{this, "window/input"};
    Button send{this, "window/send", &cChatManager::OnInputSubmit};
    Button faces_from_window{this, "window/open-faces", &cChatManager::EnableEmoticonWindow, true};
    Button close_window{this, "window/close", &cChatManager::EnableChatWindow, false};

    Widget m_panelEmoticonWindow{this, "faces"};
    Ref<EmoticonPage> faces{this, "faces/page"};
    Button close_faces{this, "faces/close", &cChatManager::EnableEmoticonWindow, false};

    bool _bChatBlock = false;
    void AddListMsg(const std::string &line); // to the strip
    void OnInputSubmit();
    void OnEmoticon();
};
