/*
 * Passes what the lobby server says on to the screen's components. Each small function takes one
 * kind of message and either stores its fields in cGlobalInfos or hands them through tell to a
 * component's method, converting them where the receiver wants another form. The functions are
 * collected in static LobbyHandlers objects, grouped by theme. Hardly any state is kept here, so
 * what matters is the order of calls within a function, as later calls read what earlier ones have
 * stored.
 */
#include "core/global_infos.hpp"
#include "hub/main_interface.hpp"
#include "hub/other_games_manager.hpp"
#include "hub/own_box.hpp"
#include "hub/saved_money.hpp"
#include "lobby/channels.hpp"
#include "lobby/chat_manager.hpp"
#include "lobby/crowd.hpp"
#include "lobby/lobby_interface.hpp"
#include "lobby/make_room.hpp"
#include "lobby/quick_join.hpp"
#include "lobby/room_list.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/messages_chat.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_session.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/hooks.hpp"
#include "web/avt_downloader.hpp"

// The lobby server's messages that feed the lobby of a game.

using g = cGlobalInfos;

// ---- the game and the player

static void _rec_LobbyInfo(const R_00_REF_LOBBYINFO01 &message) {
    g::_g_strGameCode = message.szGAMECODE;
    tell(&cLobbyInterface::SetGameTitle);
}

// The copy goes into the globals before anybody is told, so that code run by the calls below
// already finds the new data there.
static void _rec_LobbyMyInfo(const R_00_REF_LOBBYMYINFO01 &message) {
    g::_g_pacLobbyMyInfo = std::make_shared<R_00_REF_LOBBYMYINFO01>(message);
    tell(&cLobbyCrowdManager::KnowMe);
    // Own box and saved money are brought up to date from here only while a lobby exists.
    if (cLobbyInterface::Instance) {
        OwnBox::Instance->SetMyInfo(message);
        SavedMoney::Instance->SetSaveMoneyInfo();
    }
    // A shop request that was booked earlier goes out now that the player's data is here. The flag
    // is cleared either way, so one booking leads to one request and not to another with each
    // later message.
    if (cSocketProcess::_bBookReqShop)
        cSocketProcess::req_ShopInfo();
    cSocketProcess::_bBookReqShop = false;
    tell(&cLobbyInterface::CheckFirstJoinLobby);
}

static void _rec_AuthInfo(const R_00_REF_AUTHINFO01 &message) {
    g::_g_strLoginID = message.szID;
    g::_g_strLoginPassword = message.szSID;
}

static void _rec_ReconnectRoom(const R_00_REF_RECENTROOM01 &message) {
    tell(&cLobbyInterface::SetReconnectRoom, message.nBTN_RECENTROOM);
}

static void _rec_ShowUIAni(const R_00_SHOW_INCOMINGUI &) {
    tell(&cMainInterface::Enter);
    tell(&cLobbyInterface::Enter);
}

// Hub and lobby both get the list, together with the code of the game that it belongs to.
static void _rec_CheckAssetBundle(const R_00_CHECK_ASSETBUNDLE01 &message) {
    tell(&cOtherGamesManager::CheckAssetBundle, message.szGAMECODE, message.lBUNDLELIST);
    tell(&cLobbyInterface::CheckAssetBundle, message.szGAMECODE, message.lBUNDLELIST);
}

// No message is named here: the parameter type of each function tells which one it handles.
static const LobbyHandlers screen{_rec_LobbyInfo,     _rec_LobbyMyInfo, _rec_AuthInfo,
                                  _rec_ReconnectRoom, _rec_ShowUIAni,   _rec_CheckAssetBundle};

// ---- quick join and channels

static void _rec_GamePlaySet(const R_00_REF_GAMEPLAYSET01 &message) {
    // SetInfo has to come first. SetOptions puts the switches back to the first entry and redraws
    // from the stored choices, so in the other order it would draw the old lists, and a marked
    // entry would then move the switches again.
    tell(&cPlayInfomationManager::SetInfo, PlayChoices(message));
    tell(&QuickJoin::SetOptions);
}

static void _rec_AnteData(const R_00_REF_ANTECCUDATA01 &message) {
    tell(&QuickJoin::EntySetting, message.lANTECCULIST);
}

static void _rec_ChannelLevel(const R_00_REF_CHANNELLEVEL01 &message) {
    tell(&cChannelButtonManager::SetChannelInfo, message.lCHLVLIST);
    // The hub's data about the player may not have arrived yet, hence the test before the photo's
    // name is read.
    if (const auto me = g::_g_pacMainMyInfo)
        cAvtDownloader::ReSet(me->stPHOTO.szPHOTO);
}

static void _rec_ChannelPorogress(const R_00_REF_CHLVCCUINFO01 &message) {
    tell(&cChannelButtonManager::SetChannelCrowds, message.lCHLVCCULIST);
}

static const LobbyHandlers settings{_rec_GamePlaySet, _rec_AnteData, _rec_ChannelLevel, _rec_ChannelPorogress};

// ---- the rooms

static void _rec_RoomList(const R_00_SHOW_ROOMLIST01 &message) { tell(&PANEL_RoomList::Show, message.lROOMLIST); }

static void _rec_RefreshRoomList(const R_00_REF_ROOMLIST01 &message) {
    tell(&PANEL_RoomList::RefreshRoomList, message.lROOMLIST);
}

static void _rec_AddRoomList(const R_00_ADD_ROOMLIST01 &message) {
    tell(&PANEL_RoomList::AddRoomList, message.lROOMLIST);
}

// The form's lists have the same layout as those of the quick join settings, so the same
// PlayChoices constructor reads both.
static void _rec_MakeRoomInfo(const R_00_SHOW_MAKEROOMFORM01 &message) {
    tell(&PANEL_MakeRoom::Show, PlayChoices(message));
}

static const LobbyHandlers rooms{_rec_RoomList, _rec_RefreshRoomList, _rec_AddRoomList, _rec_MakeRoomInfo};

// ---- the crowd and its chat

static void _rec_UserListInfo(const R_00_REF_LOBBYUSERLIST01 &message) {
    tell(&cLobbyCrowdManager::SetInfo, message.lUSERLIST);
}

static void _rec_UserIn(const R_00_REF_LOBBYUSERIN01 &message) {
    // The player's own arrival is not passed on. Until the server has said who is playing,
    // is_own_nick is false and everybody's is.
    if (!is_own_nick(message.stUSER.szNICK))
        tell(&cLobbyCrowdManager::UserIn, message.stUSER);
}

static void _rec_UserOut(const R_00_REF_LOBBYUSEROUT01 &message) { tell(&cLobbyCrowdManager::UserOut, message.szNICK); }

static void _rec_ChatMessage(const R_00_REF_LOBBYCHAT01 &message) {
    tell(&cLobbyInterface::ReceiveChatMessage, __CHATTYPE(message.nCHATTYPE), message.szNICK, message.szMESSAGE);
}

static void _rec_ChatEmoticon(const R_00_SHOW_LOBBYEMOTICON01 &message) {
    tell(&cLobbyInterface::ReceiveChatEmoticon, message.szNICK, message.nEMOTICONIDX);
}

static void _rec_ChatLock(const R_00_REF_LOBBYCHATLOCK &message) {
    // The meaning is turned round: 1 gives SetChatBlock(false), while 0 or another number gives
    // true.
    tell(&cChatManager::SetChatBlock, message.nBTN_LOCK != 1);
}

static const LobbyHandlers crowd{_rec_UserListInfo, _rec_UserIn,       _rec_UserOut,
                                 _rec_ChatMessage,  _rec_ChatEmoticon, _rec_ChatLock};
