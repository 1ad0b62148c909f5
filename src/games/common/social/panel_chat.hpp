#pragma once
#include "chat/chat_line.hpp"
#include "chat/text_list.hpp"
#include "games/common/social/emoticons.hpp"
#include "ui/popup_panel.hpp"

// A table's chat window with its three pages: faces, ten phrases that the player can change, and the log. A line or a
// face shows when the server sends it back, the player's own ones too.
class Panel_Chat final : public PopupPanel {
  public:
    static inline Weak<Panel_Chat> Instance;

    void AddListMsg(const std::string &id, const std::string &msg, bool system);
    void UnlockEmoticon();

    void ShowFadeInEmoBtns() { mEMOTICONWin->ShowAnimation(true); }

    void started() override;

    // ---- offered, but nothing calls them
    void OnClickEmo(); // opens the page of the faces, or fades it away
    void ShowFadeOutEmoBtns() { mEMOTICONWin->ShowAnimation(false); }
    void SetPrimaryID(std::string id) { priID = std::move(id); }

  private:
    enum class Page { faces, phrases, log };
    struct Macro : Part {
        Input input{this, "words"};
        Button send{this, "send"};
    };
    bool emoticonAction = true; // a face may be chosen
    bool blocked = false;       // by the server
    bool bEmoticon = false;     // the page of the faces is open, and not fading away
    std::string priID;          // goes with a face

    Ref<SeatEmoticons> seats{this, "../emoticons"};
    Maybe<Button> chat_button{this, "/hud/chat", &Panel_Chat::ChatBtnClick};
    Maybe<Button> face_button{this, "/hud/face", &Panel_Chat::ChatBtnClick};
    Maybe<Widget> ticker{this, "/hud/ticker"};
    Maybe<Label> lb_chat1{this, "/hud/ticker/older"}, lb_chat2{this, "/hud/ticker/newer"};
    Button faces_tab{this, "frame/tabs/faces", &Panel_Chat::EmoticonBtnClick};
    Button phrases_tab{this, "frame/tabs/phrases", &Panel_Chat::ShowPage, Page::phrases};
    Button log_tab{this, "frame/tabs/log", &Panel_Chat::ShowPage, Page::log};
    Each<Button> tabs{this, "frame/tabs"};
    Each<Widget> pages{this, "frame/pages"};
    Ref<EmoticonPage> mEMOTICONWin{this, "frame/pages/faces"};
    Each<Macro> m_objMacroChatInput{this, "frame/pages/phrases/content"};
    Ref<TextList> m_TlistMain{this, "frame/pages/log"};
    Input mInput{this, "frame/line", &Panel_Chat::OnEnter};
    Ref<ChatInput> typed{this, "frame/line"};

    void EnableWindow(bool bShow) override;
    void EnableInput();
    void ShowPage(Page);
    void HideFaces() { mEMOTICONWin->object()->set_active(false); }
    void ChatBtnClick();
    void EmoticonBtnClick();
    void OnEnter();
    void OnMacreEnter(size_t macro);
    void OnClickEmoticon();
    void LockEmoticon();
    void Send_Chat(const std::string &msg);
    void MacroChatIndexConfig();

    void _rec_ChatMsg(const Any<R_CHAT> &);
    void _rec_ChatState(const Any<R_CHATSTATE> &);
    void _rec_Emoticon(const Any<R_EMOSEND> &);
};
