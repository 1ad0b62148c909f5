#pragma once
#include "core/codes.hpp"
#include "engine/routine.hpp"
#include "net/wire.hpp"

enum class BetPosition;

// A purchase in the store of a phone.
struct InappLogInfo {
    __PLATFORMCODE platform;
    String packageName, androidProductKey, orderId, productId;
};

// What the client asks of the lobby server; called as cSocketProcess::req_EnterLobby("01"). The answers come as
// messages of their own, whenever they come. All but those marked "quiet" cover the screen with the turning circle.
// Request structs that no function here sends are sent by the one screen that needs them: GameSocket.send(...).
struct LobbyRequests {
    // ---- the session
    static void req_InfoLogin(const String &szID, const String &szPwd); // with the web server's session password
    static void _req_GameReconnect(bool nReconnect);                    // back to the table that the player has left
    static void req_RecentRoom();
    static void req_ChangeLanguage(__LANGCODE);
    static void req_Ping(), req_DelayPing(__PINGDELAYTYPE), req_NPCMsg(); // quiet

    // ---- options
    static void _req_OptionInfo(), _req_Notice();
    static void req_OptionChange(); // as the settings of this device are

    // ---- the hub
    static void req_EnterLobby(const String &strGameCode);
    static void req_CompleteCheckAsset(const String &strGameCode); // the game's bundles are here
    static void req_ExitLobby();
    static void req_RefreshMoney();
    static void _req_SetNickname(int nSex, const String &strNick);
    static void _req_OtherGames();

    // ---- rewards, sharing, reviews, tutorials, events
    static void _req_AttendInfo(), req_AttendReward(int nStep);
    static void req_ShowCouponPopup(), req_ReceiveCoupon(const String &strCouponCode);
    static void req_ShareApp();
    static void _req_FacebookShareReward_App(const String &strFacebookID, const String &strAppCode);
    static void req_Review(), req_NextReview();
    static void req_StartTutorial(), req_ShowPopupTutorial(), req_TutorialReward(bool bIsSuccess);
    static void req_EventWeb();
    static void req_Quest(), req_QuestReward(const String &strCode);
    static void req_DeathMatch(), req_PlayDeathMatch(Money Buyin), req_DMBtnState(int nState);

    // ---- the lobby of a game and its rooms
    static void req_ChangeChannel(int nChannelLevel);
    static void req_ChangePlaySet(Money, int nOptionIdx, int nPlayerCount);
    static void req_RoomList(), req_RefreshRoomList();
    static void req_JoinRoom(int nRoomNO);
    static void req_QuickJoin(int nPlayerCount, Money nAnti, int nOptionIdx);
    static void req_MakeRoom(Money, int nOptionIdx, int nPlayerCount);
    static void req_ChatMessage(const String &strMessage), req_ChatEmoticon(int nIdx); // quiet

    // ---- the shop, free and saved gold
    static void req_ShopInfo(), req_ShopInfo(__GOODSTYPE), req_ShopInApp(), req_ShopSMS(), req_BronzeInfo();
    static void req_ConsumeOrder(const List<String> &listOrder);
    static Result<bool> req_SaveInappLog(const InappLogInfo &); // quiet; the answer may not come
    static void _req_FreeChargeShow(), _req_FreeCharge(int nMoney);
    static void req_SaveMoney(), req_Refresh(); // the offer for the saved gold; how much there is

    // ---- profiles, friends and mails
    static void req_UserInfo(const String &strNick), req_UserPhotoInfo();
    static void req_SetStatusMessage(const String &strStatus, int nSex);
    static void req_UserBlock(const String &strNick), req_UnBlock(const String &strNick);
    static void req_UserLike(const String &strNick);
    static void _req_FriendShow(), _req_FriendList(), _req_MessageList(), req_BlockList();
    static void req_AddFriend(const String &strNick, bool nUnblock), _req_DeleteFriend(const String &strNick);
    static void _req_FollowFriend(const String &strNick), _req_FindFriend(const String &strNick);
    static void req_SendMessage(const String &strNick, const String &strMessage, bool nUnblock);
    static void req_SendBeggin(const String &strNick, bool nUnblock);
    static void _req_DeleteMessageList(bool nDeleteAll, Int64 nIdx = {});
    static void _req_FacebookShare(Int64 nIdx);
    static void _req_FacebookShareReward_Jokbo(const String &strFacebookID, Int64 nIdx);

    // ---- presents, gifts and the safe box
    static void req_PresentInfo(), req_SendPresent(const String &strNick, int64_t lMoney);
    static void _req_GiftInfo(), _req_ReceiveGift(bool nReceiveAll, Int64 nGiftIdx = {}), _req_FacebookFriendReward();
    static void _req_SafeOpenCheck(), _req_SafeOpen(), _req_SafeInfo();
    static void _req_SafeHistory(), _req_MoreSafeHistory(int nReqPage);
    static void _req_SafeInOut(__SAFEMOVETYPE, const String &strSessionID, Money);

    // ---- the mini-games; all quiet. Bets carry the nickname that the server gave with the game, and the number of
    // the round, which is kept until its result has been shown.
    static void req_OpenMiniGame(const String &gameCode), req_CloseMiniGame(const String &gameCode);
    static void req_BetResultHistory(const String &gameCode);
    static void req_SendMiniChatChat(const String &gameCode, const String &message);
    static void req_TaiXiuBet(const String &nick, BetPosition, Money stBet, Money stScheduleBet, const String &gameIdx);
    static void req_TaiXiuHistory(), req_TaiXiuRank(), req_TaiXiuBetList();
    static void req_SnailBet(const String &nick, BetPosition, Money stBet, const String &gameIdx);
    static void req_SnailHistory(), req_SnailRank(), req_SnailBetList();
};
