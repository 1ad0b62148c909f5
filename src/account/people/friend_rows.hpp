/*
 * Ties the widgets of each row to requests built from the row's own _info. A friend or blocked
 * player is named by nickname, a mail by its nIDX. Tapping the row of a friend or a blocked player
 * leads straight to OnProfile, whereas a mail checks its sender first.
 */
#pragma once
#include "account/people/player_row.hpp"
#include "lobbyproto/messages_friend.hpp"

// The rows of the three lists in the friends' panel. They send requests, and change when the server has answered.

struct ItemFriend : PlayerRow<st00_FRIEND01> {
    Button back{this, "back", &ItemFriend::OnProfile};
    Button m_btnFollow{this, "follow", &ItemFriend::OnFollow};
    Button m_btnDeleteFriend{this, "delete", &ItemFriend::OnDeleteFriend};
    Sprite m_sprOnOffLine{this, "online"}, m_sprFacebookMark{this, "facebook"}, emblem{this, "emblem"};
    Label m_lbCurrentGame{this, "game"}, m_lbLevel{this, "level"};

    void ItemSetting();
    void OnFollow() { cSocketProcess::_req_FollowFriend(_info.szNICK); }
    void OnDeleteFriend() { cSocketProcess::_req_DeleteFriend(_info.szNICK); }
};

struct ItemMessage : PlayerRow<st00_MESSAGE01> {
    Sprite m_sprUserInfoPad{this, "back"};
    Button photo{this, "photo", &ItemMessage::OnPhoto};
    Button m_sprMessagePad{this, "balloon", &ItemMessage::OnMessage};
    Button m_btnDelete{this, "delete", &ItemMessage::OnDeleteMessage};
    // Shown on mobile for a mail of type SYSTEM_FBSHARE; elsewhere share-hint takes its place.
    Button m_btnFacebookShare{this, "share", &ItemMessage::OnFacebookShare};
    Label m_lbDate{this, "date"}, m_lbMessage{this, "text"}, m_lbFacebookShare{this, "share-hint"};

    void ItemSetting();
    bool IsFromPlayer() const;
    void OnPhoto();
    void OnMessage();
    // false deletes the one mail with this nIDX; the panel's delete-all button passes true and no
    // number.
    void OnDeleteMessage() { cSocketProcess::_req_DeleteMessageList(false, _info.nIDX); }
    void OnFacebookShare() { cSocketProcess::_req_FacebookShare(_info.nIDX); }
};

struct ItemBlock : PlayerRow<st00_BLOCKFRIEND01> {
    Button back{this, "back", &ItemBlock::OnProfile};
    Button m_btnUnBlock{this, "unblock", &ItemBlock::OnUnBlock};
    Label m_lbLevel{this, "level"};

    void ItemSetting();
    void OnUnBlock() { cSocketProcess::req_UnBlock(_info.szNICK); }
};

// Classes of their own and not aliases, so that COMPONENT and Ref have a distinct name for each
// list.
class FriendList final : public RowList<ItemFriend> {};
class MessageList final : public RowList<ItemMessage> {};
class BlockList final : public RowList<ItemBlock> {};
