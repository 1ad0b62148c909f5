#pragma once
#include "account/choices.hpp"
#include "account/panel.hpp"
#include "account/people/friend_rows.hpp"

// Friends, the mailbox and blocked players. A tab asks for its list, and a list that comes selects its tab, also
// before the panel opens; what the server says about single entries counts for the tab that is shown.
class PANEL_Friend final : public AccountPanel {
  public:
    static inline Weak<PANEL_Friend> Instance;

    void Show(const R_00_SHOW_FRIENDFRAME01 &);
    void SetNewMessage(); // the mark on the mailbox's tab
    void OnClose() override;

    void SetFriendList(const R_00_REF_FRIENDLIST01 &);
    void AddFriend(const R_00_REF_ADDFRIEND01 &);
    void DeleteFriend(const R_00_REF_DELFRIEND01 &);
    void SetMessageList(const R_00_REF_MESSAGELIST01 &);
    void AddMessage(const R_00_REF_ADDMESSAGELIST01 &);
    void DeleteMessage(const R_00_REF_DELMESSAGE01 &);
    void SetBlockList(const R_00_REF_BLOCKLIST01 &);
    void DeleteBlock(const R_00_REF_DELBLOCKFRIEND01 &);

  private:
    enum FRIEND_TYPE { FRIEND, MESSAGE, BLOCK };

    Tabs tabs{this, "frame/tabs", &PANEL_Friend::OnTab};
    Each<Widget> pages{this, "frame/pages"};
    Widget m_sprNewMessage{this, "frame/tabs/messages/new"};

    Ref<FriendList> _listFriend{this, "frame/pages/friends/list"};
    Button find{this, "frame/pages/friends/find", &PANEL_Friend::OnFindFriend};
    Button m_btnFacebookInvite{this, "frame/pages/friends/invite", &PANEL_Friend::OnInviteFBFriend};

    Ref<MessageList> _listMessage{this, "frame/pages/messages/list"};
    Label m_lbCountExplanation{this, "frame/pages/messages/count"};
    Button m_btnAllDelete{this, "frame/pages/messages/delete-all", &PANEL_Friend::OnAllDeleteMessage};

    Ref<BlockList> _listBlock{this, "frame/pages/blocked/list"};

    bool Shows(FRIEND_TYPE type) const { return IsOpen() && tabs.place() == type; }
    void ClearList();
    void SetType(FRIEND_TYPE);
    void SetMessageCount(int nCurrentCount, int nMaxCount);
    void EnableWindow(bool bShow) override;

    void OnTab(int place);
    void OnFindFriend();
    void OnInviteFBFriend();
    void OnAllDeleteMessage() { cSocketProcess::_req_DeleteMessageList(true); }
};
