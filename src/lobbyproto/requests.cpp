#include "lobbyproto/requests.hpp"
#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "lobbyproto/all_messages.hpp"
#include "lobbyproto/socket_process.hpp"
#include "net/game_socket.hpp"

using Requests = LobbyRequests;

template <class Request> static void quietly(const Request &request) { GameSocket.send(request); }
template <class Request> static void ask(const Request &request) {
    lobby_hooks.show_loading(true);
    GameSocket.send(request);
}

// ---- the session

void Requests::_req_GameReconnect(bool nReconnect) { ask(S_00_REQ_RECONNECTGAME01{.nRECONNECT = nReconnect}); }
void Requests::req_RecentRoom() { ask(S_00_REQ_RECENTROOM01{}); }
void Requests::req_ChangeLanguage(__LANGCODE nLang) { ask(S_00_REQ_CHANGELANG{.nLANGCODE = int(nLang)}); }
void Requests::req_Ping() { quietly(S_00_REQ_PING01{}); }
void Requests::req_NPCMsg() { quietly(S_00_REQ_NPCMSG01{}); }

// ---- options

void Requests::_req_OptionInfo() { ask(S_00_REQ_OPTIONINFO01{}); }
void Requests::_req_Notice() { ask(S_00_REQ_NOTICEINFO01{}); }
void Requests::req_OptionChange() {
    ask(S_00_REQ_OPTIONCHANGE01{.nRECEIVEMESSAGE = Config::getInt(CONFIGIDX::OPTION_MESSAGE),
                                .nRECEIVEPUSH = Config::getInt(CONFIGIDX::OPTION_PUSH),
                                .szPUSHDEVICEID = cGlobalInfos::_g_strPushDeviceId});
}

// ---- the hub

void Requests::req_EnterLobby(const String &strGameCode) { ask(S_00_REQ_ENTERGAME01{.szGAMECODE = strGameCode}); }
void Requests::req_CompleteCheckAsset(const String &strGameCode) {
    ask(S_00_REQ_BUNDLECHECKDONE01{.szGAMECODE = strGameCode});
}
void Requests::req_ExitLobby() { ask(S_00_REQ_EXITLOBBY01{}); }
void Requests::req_RefreshMoney() { ask(S_00_REQ_REFRESHASSET01{}); }
void Requests::_req_SetNickname(int nSex, const String &strNick) {
    ask(S_00_REQ_SETNICKNAME01{.nSEX = nSex, .szNICK = strNick});
}
void Requests::_req_OtherGames() { ask(S_00_REQ_OTHERGAMES01{}); }

// ---- rewards, sharing, reviews, tutorials, events

void Requests::_req_AttendInfo() { ask(S_00_REQ_ATTENDINFO01{}); }
void Requests::req_ReceiveCoupon(const String &strCouponCode) {
    ask(S_00_REQ_COUPONREWARD01{.szCOUPONCODE = strCouponCode});
}
void Requests::req_ShareApp() { ask(S_00_REQ_SHAREAPPINFO01{}); }
void Requests::_req_FacebookShareReward_App(const String &strFacebookID, const String &strAppCode) {
    ask(S_00_REQ_SHAREAPPREWARD01{.szSHARECODE = strAppCode, .szFACEBOOKIDNO = strFacebookID});
}
void Requests::req_Review() { ask(S_00_REQ_APPREVIEWREWARD01{}); }
void Requests::req_NextReview() { ask(S_00_REQ_APPREVIEWSKIP01{}); }
void Requests::req_StartTutorial() { ask(S_00_REQ_TUTORIALSTART01{}); }
void Requests::req_ShowPopupTutorial() { ask(S_00_REQ_TUTORIALPOP01{}); }
void Requests::req_EventWeb() { ask(S_00_REQ_EVENTWEBVIEW01{}); }
void Requests::req_Quest() { ask(S_00_REQ_QUESTLIST01{}); }
void Requests::req_QuestReward(const String &strCode) { ask(S_00_REQ_QUESTREWARD01{.szQUESTCODE = strCode}); }
void Requests::req_DeathMatch() { ask(S_00_REQ_DEATHMATCH01{}); }
void Requests::req_DMBtnState(int nState) {
    if (GameSocket.isActive()) // a clock asks this, and only the player may bring a dead connection back
        ask(S_00_REQ_REF_DEATHMATCH01{.nBTNSTATE = nState});
}

// ---- the lobby of a game and its rooms

template <class Request> static void ask_room(Money money, int nOptionIdx, int nPlayerCount) {
    ask(Request{.nPLAYERCOUNT = nPlayerCount, .nANTEMONEY = money, .nOPTIONIDX = nOptionIdx});
}
void Requests::req_ChangeChannel(int nChannelLevel) { ask(S_00_REQ_CHANGECHANNEL01{.nCHANNELLEVEL = nChannelLevel}); }
void Requests::req_RoomList() { ask(S_00_REQ_ROOMLIST01{}); }
void Requests::req_RefreshRoomList() { ask(S_00_REQ_ROOMLISTREF01{}); }
void Requests::req_JoinRoom(int nRoomNO) { ask(S_00_REQ_ENTERROOM01{.nROOMNO = nRoomNO}); }
void Requests::req_QuickJoin(int nPlayerCount, Money nAnti, int nOptionIdx) {
    ask_room<S_00_REQ_QUICKJOIN01>(nAnti, nOptionIdx, nPlayerCount);
}
void Requests::req_MakeRoom(Money money, int nOptionIdx, int nPlayerCount) {
    ask_room<S_00_REQ_CREATEROOM01>(money, nOptionIdx, nPlayerCount);
}
void Requests::req_ChatMessage(const String &strMessage) { quietly(S_00_REQ_LOBBYCHAT01{.szMESSAGE = strMessage}); }
void Requests::req_ChatEmoticon(int nIdx) { quietly(S_00_REQ_LOBBYEMOTICON01{.nEMOTICONIDX = nIdx}); }

// ---- the shop, free and saved gold

void Requests::req_ShopInfo() { ask(S_00_REQ_SHOPINFO01{}); }
void Requests::req_BronzeInfo() { ask(S_00_REQ_CHALLENGERSILVER01{}); }
Result<bool> Requests::req_SaveInappLog(const InappLogInfo &info) {
    quietly(S_00_REQ_SAVEINAPPLOG01{.nPLATFORM = int(info.platform),
                                    .szORDERID = info.orderId,
                                    .szPACKAGENAME = info.packageName,
                                    .szPRODUCTID = info.productId,
                                    .szAND_PRODUCTTOKEN = info.androidProductKey});
    return cSocketProcess::_inappResult = {};
}
void Requests::_req_FreeChargeShow() { ask(S_00_REQ_FREECHALLENGERFORM01{}); }
void Requests::_req_FreeCharge(int nMoney) {
    ask(S_00_REQ_FREECHALLENGER01{.nSHOT_MONEY_L = nMoney});
    lobby_hooks.await_money();
}
void Requests::req_SaveMoney() { ask(S_00_REQ_MYFEEBUYINFO01{}); }
void Requests::req_Refresh() { ask(S_00_REQ_REFMYFEEINFO01{}); }

// ---- profiles, friends and mails

void Requests::req_UserInfo(const String &strNick) { ask(S_00_REQ_USERINFO01{.szNICK = strNick}); }
void Requests::req_UserPhotoInfo() { ask(S_00_REQ_PHOTOSTATE01{}); }
void Requests::req_SetStatusMessage(const String &strStatus, int nSex) {
    ask(S_00_REQ_SETSTATUSMSG01{.szSTATUSMSG = strStatus, .nSEX = nSex});
}
void Requests::req_UserBlock(const String &strNick) { ask(S_00_REQ_BLOCKUSER01{.szNICK = strNick}); }
void Requests::req_UnBlock(const String &strNick) { ask(S_00_REQ_UNBLOCKFRIEND01{.szNICK = strNick}); }
void Requests::req_UserLike(const String &strNick) { ask(S_00_REQ_USERLIKE01{.szNICK = strNick}); }
void Requests::_req_FriendShow() { ask(S_00_REQ_FRIENDFRAME01{}); }
void Requests::_req_FriendList() { ask(S_00_REQ_FRIENDLIST01{}); }
void Requests::_req_MessageList() { ask(S_00_REQ_MESSAGELIST01{}); }
void Requests::req_BlockList() { ask(S_00_REQ_BLOCKLIST01{}); }
void Requests::req_AddFriend(const String &strNick, bool nUnblock) {
    ask(S_00_REQ_ADDFRIEND01{.szNICK = strNick, .nUNBLOCK = nUnblock});
}
void Requests::_req_DeleteFriend(const String &strNick) { ask(S_00_REQ_DELFRIEND01{.szNICK = strNick}); }
void Requests::_req_FollowFriend(const String &strNick) { ask(S_00_REQ_CHASEFRIEND01{.szNICK = strNick}); }
void Requests::_req_FindFriend(const String &strNick) { ask(S_00_REQ_SEARCHUSER01{.szNICK = strNick}); }
void Requests::req_SendMessage(const String &strNick, const String &strMessage, bool nUnblock) {
    ask(S_00_REQ_SENDMESSAGE01{.szNICK = strNick, .szMESSAGE = strMessage, .nUNBLOCK = nUnblock});
}
void Requests::req_SendBeggin(const String &strNick, bool nUnblock) {
    ask(S_00_REQ_SENDBEGGING01{.szNICK = strNick, .nUNBLOCK = nUnblock});
}
void Requests::_req_DeleteMessageList(bool nDeleteAll, Int64 nIdx) {
    ask(S_00_REQ_DELMESSAGE01{.nDELETEALL = nDeleteAll, .nMESSAGEIDX = nIdx});
}
void Requests::_req_FacebookShare(Int64 nIdx) { ask(S_00_REQ_JOKBOSHAREINFO01{.nMESSAGEIDX = nIdx}); }
void Requests::_req_FacebookShareReward_Jokbo(const String &strFacebookID, Int64 nIdx) {
    ask(S_00_REQ_JOKBOSHAREREWARD01{.nMESSAGEIDX = nIdx, .szFACEBOOKIDNO = strFacebookID});
}

// ---- presents, gifts and the safe box

void Requests::req_PresentInfo() { ask(S_00_REQ_SENDGIFTFORM01{}); }
void Requests::req_SendPresent(const String &strNick, int64_t lMoney) {
    ask(S_00_REQ_SENDGIFT01{.szNICK = strNick, .nGAMEMONEY = Money::of(lMoney)});
}
void Requests::_req_GiftInfo() { ask(S_00_REQ_GIFTBOXINFO01{}); }
void Requests::_req_ReceiveGift(bool nReceiveAll, Int64 nGiftIdx) {
    ask(S_00_REQ_RECEIVEGIFT01{.nRECEIVEALL = nReceiveAll, .nGIFTIDX = nGiftIdx});
}
void Requests::_req_FacebookFriendReward() { ask(S_00_REQ_FBFRIENDREWARD01{}); }
void Requests::_req_SafeOpenCheck() { ask(S_00_REQ_SAFEOPENCHECK01{}); }
void Requests::_req_SafeOpen() { ask(S_00_REQ_SAFEOPEN01{}); }
void Requests::_req_SafeInfo() { ask(S_00_REQ_SAFESAFE01{}); }
void Requests::_req_SafeHistory() { ask(S_00_REQ_SAFEHISTORY01{}); }
void Requests::_req_MoreSafeHistory(int nReqPage) { ask(S_00_REQ_SAFEHISTORYMORE01{.nREQPAGE = nReqPage}); }
void Requests::_req_SafeInOut(__SAFEMOVETYPE nType, const String &strSessionID, Money money) {
    ask(S_00_REQ_SAFEINOUT01{.szSAFESESSIONID = strSessionID, .nMOVETYPE = int(nType), .nMOVEMONEY = money});
}

// ---- the mini-games

void Requests::req_OpenMiniGame(const String &gameCode) { quietly(S_00_REQ_OPENMINIGAME{.szGAMECODE = gameCode}); }
void Requests::req_CloseMiniGame(const String &gameCode) { quietly(S_00_REQ_CLOSEMINIGAME{.szGAMECODE = gameCode}); }
void Requests::req_BetResultHistory(const String &gameCode) {
    quietly(S_00_REQ_MINI_BET_RESULT_HIS{.szGAMECODE = gameCode});
}
void Requests::req_SendMiniChatChat(const String &gameCode, const String &message) {
    quietly(S_00_REQ_MINI_CHAT{.szGAMECODE = gameCode, .szMESSAGE = message});
}
void Requests::req_TaiXiuBet(const String &nick, BetPosition betPos, Money stBet, Money stScheduleBet,
                             const String &gameIdx) {
    quietly(S_00_REQ_DS_BET{
        .stBET = {.nBETPOS = int(betPos), .szNICK = nick, .stBETMONEY = stBet, .stBOOKING_BET = stScheduleBet}});
    Config::setInt(CONFIGIDX::DICE_LASTBET_CHECK, 0);
    Config::setString(CONFIGIDX::DICE_LASTBET_GAME, gameIdx);
}
void Requests::req_TaiXiuHistory() { quietly(S_00_REQ_DS_HISTORY{}); }
void Requests::req_TaiXiuRank() { quietly(S_00_REQ_DS_RANK{}); }
void Requests::req_TaiXiuBetList() { quietly(S_00_REQ_DS_BETLIST{}); }
void Requests::req_SnailBet(const String &nick, BetPosition betPos, Money stBet, const String &gameIdx) {
    quietly(S_00_REQ_SR_BET{.szGAMECODE = "52",
                            .szID = cGlobalInfos::_g_strLoginID,
                            .szNICK = nick,
                            .stBET = {.nBETPOS = int(betPos), .szNICK = nick, .stBETMONEY = stBet}});
    Config::setInt(CONFIGIDX::SNAIL_LASTBET_CHECK, 0);
    Config::setString(CONFIGIDX::SNAIL_LASTBET_GAME, gameIdx);
}
void Requests::req_SnailHistory() { quietly(S_00_REQ_SR_HISTORY{}); }
void Requests::req_SnailRank() { quietly(S_00_REQ_SR_RANK{}); }
void Requests::req_SnailBetList() { quietly(S_00_REQ_SR_BETLIST{}); }

// ---- offered, but nothing calls them

void Requests::req_DelayPing(__PINGDELAYTYPE type) { quietly(S_00_REQ_DELAYPING01{.nPINGDELAYTYPE = int(type)}); }
void Requests::req_AttendReward(int nStep) {
    ask(S_00_REQ_ATTENDREWARD01{.nSTEP = nStep});
    lobby_hooks.await_money();
}
void Requests::req_ShowCouponPopup() { ask(S_00_REQ_COUPONFORM01{}); }
void Requests::req_TutorialReward(bool bIsSuccess) { ask(S_00_REQ_TUTORIALREWARD01{.nISFINISHED = bIsSuccess}); }
void Requests::req_PlayDeathMatch(Money Buyin) {
    ask(S_00_REQ_PLAYDEATHMATCH01{.nBUYINMONEY = Buyin});
    cGlobalInfos::_g_bDeathMatch = true;
}
void Requests::req_ChangePlaySet(Money money, int nOptionIdx, int nPlayerCount) {
    ask_room<S_00_REQ_SAVEGAMEPLAYSET01>(money, nOptionIdx, nPlayerCount);
}
void Requests::req_ShopInfo(__GOODSTYPE nType) { ask(S_00_REQ_GOODSLIST01{.nGOODSTYPE = int(nType)}); }
void Requests::req_ShopInApp() { ask(S_00_REQ_INAPPGOODSLIST01{}); }
void Requests::req_ShopSMS() { ask(S_00_REQ_SMSGOODSLIST01{}); }
void Requests::req_ConsumeOrder(const List<String> &listOrder) {
    ask(S_00_REQ_IABCONSUMEORDER01{.lORDERIDLIST = {listOrder.begin(), listOrder.end()}});
}

void Requests::req_SaveInappLog(__PLATFORMCODE ePlatform, const String &strProductID, const String &strOrderID,
                                const String &strReceipKey, const String &strPackageName,
                                const String &strProductToken) {
    constexpr size_t first_half = 5000; // characters of an iPhone's receipt
    cSocketProcess::_bProcessPing = false;
    S_00_REQ_SAVEINAPPLOG01 log{.nPLATFORM = int(ePlatform), .szORDERID = strOrderID, .szPRODUCTID = strProductID};
    if (cGlobalInfos::IsPlatformIOS()) {
        log.szIOS_RECEIPTKEY1 = strReceipKey.substr(0, first_half);
        log.szIOS_RECEIPTKEY2 = strReceipKey.substr(log.szIOS_RECEIPTKEY1.size());
    } else if (cGlobalInfos::IsPlatformAndroid()) {
        log.szPACKAGENAME = strPackageName;
        log.szAND_PRODUCTTOKEN = strProductToken;
    }
    quietly(log);
}
