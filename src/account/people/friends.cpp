/*
 * Runs the friends' panel on three lists, of which one is filled at a time. A tap on a tab sends a
 * request; the answer clears all lists, selects the tab and fills its list. Messages about single
 * entries then change the rows in place. Leaving a tab therefore loses its rows, and coming back
 * asks for them anew.
 */
#include "account/people/friends.hpp"
#include "account/people/forms.hpp"
#include "account/people/invitation.hpp"
#include "core/global_infos.hpp"
#include "hub/menu_button.hpp"
#include "hub/panel_hooks.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "web/picture_manager.hpp"

COMPONENT(PANEL_Friend);

void PANEL_Friend::Show(const R_00_SHOW_FRIENDFRAME01 &info) {
    set_state(m_btnFacebookInvite, info.nBTN_ADDFBFRIENDS);
    PopupPanel::Show(true);
}

void PANEL_Friend::EnableWindow(bool bShow) {
    if (!bShow)
        return;
    SetType(FRIEND);
    // After SetType, because the mark depends on the tab that is selected.
    SetNewMessage();
}

void PANEL_Friend::OnClose() {
    ClearList();
    AccountPanel::OnClose();
}

void PANEL_Friend::ClearList() {
    _listFriend->ClearList();
    _listMessage->ClearList();
    _listBlock->ClearList();
}

void PANEL_Friend::SetType(FRIEND_TYPE type) {
    tabs.select(type);
    for (size_t i = 0; i < pages.size(); i++)
        pages[i].set_active(i == type);
}

// The tab is not selected here; the old page stays until the answer reaches SetType.
void PANEL_Friend::OnTab(int place) {
    if (place == FRIEND)
        cSocketProcess::_req_FriendList();
    else if (place == MESSAGE)
        cSocketProcess::_req_MessageList();
    else
        cSocketProcess::req_BlockList();
}

// The lambda is generic, so friends and blocked players share this although their records differ.
template <class Item> static void remove_player(RowList<Item> &list, const std::string &nick) {
    list.DelListUpdate(list.Find([&](const auto &player) { return player.szNICK == nick; }));
}

// ---- friends

void PANEL_Friend::SetFriendList(const R_00_REF_FRIENDLIST01 &info) {
    ClearList();
    SetType(FRIEND);
    _listFriend->Fill(info.lFRIENDLIST);
}

void PANEL_Friend::AddFriend(const R_00_REF_ADDFRIEND01 &info) {
    // While another tab is shown the new friend can be left out: returning to this one fetches the
    // whole list.
    if (Shows(FRIEND))
        _listFriend->AddListUpdate(info.stFRIEND);
}

void PANEL_Friend::DeleteFriend(const R_00_REF_DELFRIEND01 &info) { remove_player(*_listFriend.get(), info.szNICK); }

void PANEL_Friend::OnFindFriend() { PANEL_FindFriend::Instance->Show(true); }

void PANEL_Friend::OnInviteFBFriend() { start(invite_facebook_friends(false)); }

// ---- the mailbox

void PANEL_Friend::SetMessageList(const R_00_REF_MESSAGELIST01 &info) {
    // Kept pictures are dropped before Fill sets up the rows, or these could show the old ones.
    for (const auto &mail : info.lMESSAGELIST) // senders are shown as they look today
        cPictureManager::TexListDelete(mail.stPHOTO.szPHOTO, false);
    ClearList();
    SetType(MESSAGE);
    _listMessage->Fill(info.lMESSAGELIST);
    SetMessageCount(info.nCURRENTCOUNT, info.nMAXCOUNT);
}

void PANEL_Friend::AddMessage(const R_00_REF_ADDMESSAGELIST01 &info) {
    if (!Shows(MESSAGE))
        return;
    for (const auto &mail : info.lMESSAGELIST)
        _listMessage->AddListUpdate(mail);
    // The count text is left as it is; the button is set here because the list may have been empty
    // before.
    m_btnAllDelete.set_enabled(!_listMessage->IsEmpty());
}

void PANEL_Friend::DeleteMessage(const R_00_REF_DELMESSAGE01 &info) {
    if (info.nDELETEALL == 1)
        _listMessage->ClearList();
    else
        _listMessage->DelListUpdate(
            _listMessage->Find([&](const auto &mail) { return mail.nIDX.value() == info.nMESSAGEIDX.value(); }));
    // After the removal, since SetMessageCount enables the button by whether rows are left:
    // deleting the last mail turns it off.
    SetMessageCount(info.nCURRENTCOUNT, info.nMAXCOUNT);
}

void PANEL_Friend::SetMessageCount(int nCurrentCount, int nMaxCount) {
    m_lbCountExplanation.set_text(
        text_with_counts(LTEXTUIIDX::M_MAX_MESSAGE_COUNT_EXPLANATION, nCurrentCount, nMaxCount));
    m_btnAllDelete.set_enabled(!_listMessage->IsEmpty());
}

void PANEL_Friend::SetNewMessage() {
    const auto count = cGlobalInfos::_g_pacMessageCount;
    const bool unread = count && count->nMESSAGECOUNT != 0;
    // With 3 unread the mark goes on while another tab is shown; with the mailbox in view it keeps
    // its state. With 0, or no count at all, it goes off on any tab.
    if (!unread || !Shows(MESSAGE))
        m_sprNewMessage.set_active(unread);
}

// ---- blocked players

void PANEL_Friend::SetBlockList(const R_00_REF_BLOCKLIST01 &info) {
    ClearList();
    SetType(BLOCK);
    _listBlock->Fill(info.lBLOCKLIST);
}

void PANEL_Friend::DeleteBlock(const R_00_REF_DELBLOCKFRIEND01 &info) { remove_player(*_listBlock.get(), info.szNICK); }

// ---- the lobby server

static constexpr auto _rec_ShowFriend = pass_to<&PANEL_Friend::Show>;
static constexpr auto _rec_FriendList = pass_to<&PANEL_Friend::SetFriendList>;
static constexpr auto _rec_AddFriend = pass_to<&PANEL_Friend::AddFriend>;
static constexpr auto _rec_DeleteFriend = pass_to<&PANEL_Friend::DeleteFriend>;
static constexpr auto _rec_MessageList = pass_to<&PANEL_Friend::SetMessageList>;
static constexpr auto _rec_AddMessage = pass_to<&PANEL_Friend::AddMessage>;
static constexpr auto _rec_DeleteMessage = pass_to<&PANEL_Friend::DeleteMessage>;
static constexpr auto _rec_BlockList = pass_to<&PANEL_Friend::SetBlockList>;
static constexpr auto _rec_DeleteBlock = pass_to<&PANEL_Friend::DeleteBlock>;

static const LobbyHandlers friends{_rec_ShowFriend,    _rec_FriendList,  _rec_AddFriend,
                                   _rec_DeleteFriend,  _rec_MessageList, _rec_AddMessage,
                                   _rec_DeleteMessage, _rec_BlockList,   _rec_DeleteBlock};

// Runs once at start-up for its effect: mails_counted can then be called by code that does not
// know this panel.
static const bool installed = [] {
    panel_hooks.mails_counted = [] { tell(&PANEL_Friend::SetNewMessage); };
    return true;
}();
