/*
 * Sends typed lines, stored phrases and picked faces to the table's server, and draws chat and
 * seat faces from the messages that come back. Send_Chat takes both typed lines and phrases;
 * AddListMsg puts player and system lines alike into the log, the global chat log and the ticker.
 * Two flags gate input: blocked follows the server's chat state, while emoticonAction is cleared
 * by LockEmoticon and set again by UnlockEmoticon, after the face has faded or a timer has run
 * out. ShowPage is the way between the pages and keeps bEmoticon in step.
 */
#include "games/common/social/panel_chat.hpp"
#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "core/keyed_texts.hpp"

COMPONENT(Panel_Chat);

namespace {

constexpr const char *system_name = "Hệ thống";
constexpr double longest_lock = 10; // seconds; the server may never send my face back
constexpr float other_tabs_alpha = .6f;

// The phrases' settings must follow each other from MACROCHAT_01 on: macro 3 is the setting three
// places after it.
CONFIGIDX macro_setting(size_t macro) { return CONFIGIDX(size_t(CONFIGIDX::MACROCHAT_01) + macro); }

} // namespace

void Panel_Chat::started() {
    table()->on(this, &Panel_Chat::_rec_ChatMsg);
    table()->on(this, &Panel_Chat::_rec_ChatState);
    table()->on(this, &Panel_Chat::_rec_Emoticon);
    table()->ui().add_side_popup({this, &Panel_Chat::OnClose});
    mEMOTICONWin->OnPick({this, &Panel_Chat::OnClickEmoticon});
    for (size_t macro = 0; macro < m_objMacroChatInput.size(); macro++) {
        const Macro &row = m_objMacroChatInput[macro];
        const Reaction send(this, &Panel_Chat::OnMacreEnter, macro);
        // The stored text goes in before the listener for changes is added. MacroChatIndexConfig
        // compares all rows, so a call while later rows are unfilled would overwrite their
        // settings.
        row.input.set_text(Config::getString(macro_setting(macro)));
        row.input->get<InputState>()->submits.push_back(send);
        row.input->get<InputState>()->changes.emplace_back(this, &Panel_Chat::MacroChatIndexConfig);
        react(*row.send.object(), TouchEvent::tap, send);
    }
    bIsNullClose = true;
    PopupPanel::started();
}

// ---- the window

void Panel_Chat::ChatBtnClick() {
    table()->ui().SidePopupOff(this);
    Show(!IsOpen());
}

void Panel_Chat::EnableWindow(bool bShow) {
    if (!bShow)
        return;
    mInput.set_text("");
    EnableInput();
    ShowPage(Page::faces);
}

// Having no seat outranks a block in the hint. It runs on opening and on each chat state, so a
// block takes hold in an open window too.
void Panel_Chat::EnableInput() {
    const bool sits = table()->seating.sits();
    mInput.set_enabled(sits && !blocked);
    mInput.set_hint(!sits     ? text_for("WATCHERS_CANNOT_CHAT")
                    : blocked ? text_for("CHAT_BLOCKED")
                              : text_for("CHAT_HINT"));
}

void Panel_Chat::ShowPage(Page page) {
    for (size_t i = 0; i < pages.size(); i++) {
        // The children of frame/pages and of frame/tabs must stand in the order of Page, as one
        // index serves all three.
        const bool chosen = Page(i) == page;
        pages[i].set_active(chosen);
        tabs[i].set_look(chosen ? "tab-on" : "tab-off");
        Widget(tabs[i]->find("icon")).set_alpha(chosen ? 1 : other_tabs_alpha);
    }
    // A hide still pending from a fade would otherwise close the faces just after they were opened
    // again.
    cancel(this, &Panel_Chat::HideFaces);
    bEmoticon = page == Page::faces;
    if (bEmoticon)
        ShowFadeInEmoBtns();
}

void Panel_Chat::EmoticonBtnClick() {
    // A second tap on the tab hides the faces and leaves no page open; the cleared flag makes the
    // next tap show them again.
    if (std::exchange(bEmoticon, false))
        HideFaces();
    else
        ShowPage(Page::faces);
}

// ---- lines

void Panel_Chat::OnEnter() { Send_Chat(typed->Take()); }

void Panel_Chat::OnMacreEnter(size_t macro) { Send_Chat(m_objMacroChatInput[macro].input.text()); }

void Panel_Chat::Send_Chat(const std::string &msg) {
    if (!isThereMsg(msg))
        return;
    const Seating &seating = table()->seating;
    const std::string sender = table()->kind.social.watchers_act ? seating.my_id : seating.GetMyID();
    table()->send(Any<S_REQ_CHAT>{.szREQID = sender, .szMSG = msg});
    ShowPage(Page::log);
}

void Panel_Chat::MacroChatIndexConfig() {
    // A change does not say which row it came from, so all are compared, and just those that
    // differ are written.
    for (size_t macro = 0; macro < m_objMacroChatInput.size(); macro++)
        if (const std::string &words = m_objMacroChatInput[macro].input.text();
            words != Config::getString(macro_setting(macro)))
            Config::setString(macro_setting(macro), words);
}

void Panel_Chat::AddListMsg(const std::string &id, const std::string &msg, bool system) {
    // Without the test for an empty id, a line with no sender would count as mine whenever my_id
    // is empty too.
    const bool mine = !id.empty() && id == table()->seating.my_id;
    const Speaker speaker = system ? Speaker::system : mine ? Speaker::me : Speaker::other;
    const std::string line = chat_line(speaker, id, msg);
    m_TlistMain->Add(line);
    cGlobalInfos::ChatLogAdd(line);
    ticker.set_active(true);
    // The newer line must move up before it is overwritten, or both would show the same words.
    lb_chat1.set_text(lb_chat2.text());
    lb_chat2.set_text(chat_line(speaker, "<" + id + ">", msg, " "));
}

void Panel_Chat::_rec_ChatMsg(const Any<R_CHAT> &message) {
    if (const char *sound = table()->kind.social.chat_sound)
        table()->sound().EffPlay(sound);
    const std::string words = on_one_line(message.szMSG);
    AddListMsg(message.szMSGID, words, false);
    // A speaker without a seat gets a line in the log but no bubble.
    if (const Player *speaker = table()->seat(message.szMSGID))
        speaker->m_ItemChat->StartShowMessage(words);
}

void Panel_Chat::_rec_ChatState(const Any<R_CHATSTATE> &message) {
    if (!message.szMSG.empty())
        AddListMsg(system_name, message.szMSG, true);
    blocked = table()->kind.social.server_blocks_chat && message.nBLOCK != 0;
    EnableInput();
}

// ---- faces

void Panel_Chat::OnClickEmoticon() {
    if (!emoticonAction)
        return;
    if (table()->kind.social.lock == EmoticonLock::from_tap)
        LockEmoticon();
    table()->send(Any<S_EMOSEND>{.szID = priID, .nEINDEX = mEMOTICONWin->Picked()});
    OnClose();
}

void Panel_Chat::_rec_Emoticon(const Any<R_EMOSEND> &message) {
    const Player *player = table()->seat(message.szID);
    if (!player)
        return;
    // With from_tap this locks a second time, which starts the longest wait afresh from the echo.
    if (player->mine() && table()->kind.social.lock != EmoticonLock::busy_seat)
        LockEmoticon();
    seats->EmoticonOn(*player, message.nEINDEX,
                      player->mine() ? Reaction(this, &Panel_Chat::UnlockEmoticon) : Reaction());
}

void Panel_Chat::LockEmoticon() {
    emoticonAction = false;
    mEMOTICONWin->SetBlock(true);
    // A tap at 0 s and its echo at 4 s must unlock at 14 s at the latest; the first timer, if
    // left, would do it at 10 s.
    cancel(this, &Panel_Chat::UnlockEmoticon);
    after(this, longest_lock, &Panel_Chat::UnlockEmoticon);
}

void Panel_Chat::UnlockEmoticon() {
    emoticonAction = true;
    mEMOTICONWin->SetBlock(false);
    // Once the face has faded, the timer left over could end the next lock too early.
    cancel(this, &Panel_Chat::UnlockEmoticon);
}

// ---- offered, but nothing calls them

void Panel_Chat::OnClickEmo() {
    if (!std::exchange(bEmoticon, false))
        return ShowPage(Page::faces);
    ShowFadeOutEmoBtns();
    // bEmoticon is already false during the fade, so another tap reopens the page, and ShowPage
    // cancels this hide.
    after(this, EmoticonPage::wave_seconds, &Panel_Chat::HideFaces);
}
