#pragma once
#include "core/codes.hpp"
#include "engine/motion/routine.hpp"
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
    // With the web server's session password. A forced login takes over from a session elsewhere.
    static void req_InfoLogin(const String &szID, const String &szPwd, bool nForceLogin = false);
    static void _req_GameReconnect(bool nReconnect); // back to the table that the player has left
    static void req_RecentRoom();
    static void req_ChangeLanguage(__LANGCODE);
    static void req_Ping();   // quiet
    static void req_NPCMsg(); // quiet

    // ---- options
    static void _req_OptionInfo();
    static void _req_Notice();
    static void req_OptionChange(); // as the settings of this device are

    // ---- the hub
    static void req_EnterLobby(const String &strGameCode);
    static void req_CompleteCheckAsset(const String &strGameCode); // the game's bundles are here
    static void req_ExitLobby();
    static void req_RefreshMoney();
    static void _req_SetNickname(int nSex, const String &strNick);
    static void _req_OtherGames();

    // ---- rewards, sharing, reviews, tutorials, events
    static void _req_AttendInfo();
    static void req_ReceiveCoupon(const String &strCouponCode);
    static void req_ShareApp();
    static void _req_FacebookShareReward_App(const String &strFacebookID, const String &strAppCode);
    static void req_Review();
    static void req_NextReview();
    static void req_StartTutorial();
    static void req_ShowPopupTutorial();
    static void req_EventWeb();
    static void req_Quest();
    static void req_QuestReward(const String &strCode);
    static void req_DeathMatch();
    static void req_DMBtnState(int nState);

    // ---- the lobby of a game and its rooms
    static void req_ChangeChannel(int nChannelLevel);
    static void req_RoomList();
    static void req_RefreshRoomList();
    static void req_JoinRoom(int nRoomNO);
    static void req_QuickJoin(int nPlayerCount, Money nAnti, int nOptionIdx);
    static void req_MakeRoom(Money, int nOptionIdx, int nPlayerCount);
    static void req_ChatMessage(const String &strMessage); // quiet
    static void req_ChatEmoticon(int nIdx);                // quiet

    // ---- the shop, free and saved gold
    static void req_ShopInfo();
    static void req_BronzeInfo();
    static Result<bool> req_SaveInappLog(const InappLogInfo &); // quiet; the answer may not come
    static void _req_FreeChargeShow();
    static void _req_FreeCharge(int nMoney);
    static void req_SaveMoney(); // the offer for the saved gold
    static void req_Refresh();   // how much saved gold there is

    // ---- profiles, friends and mails
    static void req_UserInfo(const String &strNick);
    static void req_UserPhotoInfo();
    static void req_SetStatusMessage(const String &strStatus, int nSex);
    static void req_UserBlock(const String &strNick);
    static void req_UnBlock(const String &strNick);
    static void req_UserLike(const String &strNick);
    static void _req_FriendShow();
    static void _req_FriendList();
    static void _req_MessageList();
    static void req_BlockList();
    static void req_AddFriend(const String &strNick, bool nUnblock);
    static void _req_DeleteFriend(const String &strNick);
    static void _req_FollowFriend(const String &strNick);
    static void _req_FindFriend(const String &strNick);
    static void req_SendMessage(const String &strNick, const String &strMessage, bool nUnblock);
    static void req_SendBeggin(const String &strNick, bool nUnblock);
    static void _req_DeleteMessageList(bool nDeleteAll, Int64 nIdx = {});
    static void _req_FacebookShare(Int64 nIdx);
    static void _req_FacebookShareReward_Jokbo(const String &strFacebookID, Int64 nIdx);

    // ---- presents, gifts and the safe box
    static void req_PresentInfo();
    static void req_SendPresent(const String &strNick, int64_t lMoney);
    static void _req_GiftInfo();
    static void _req_ReceiveGift(bool nReceiveAll, Int64 nGiftIdx = {});
    static void _req_FacebookFriendReward();
    static void _req_SafeOpenCheck();
    static void _req_SafeOpen();
    static void _req_SafeInfo();
    static void _req_SafeHistory();
    static void _req_MoreSafeHistory(int nReqPage);
    static void _req_SafeInOut(__SAFEMOVETYPE, const String &strSessionID, Money);

    // ---- the mini-games; all quiet. Bets carry the nickname that the server gave with the game, and the number of
    // the round, which is kept until its result has been shown.
    static void req_OpenMiniGame(const String &gameCode);
    static void req_CloseMiniGame(const String &gameCode);
    static void req_BetResultHistory(const String &gameCode);
    static void req_SendMiniChatChat(const String &gameCode, const String &message);
    static void req_TaiXiuBet(const String &nick, BetPosition, Money stBet, Money stScheduleBet, const String &gameIdx);
    static void req_TaiXiuHistory();
    static void req_TaiXiuRank();
    static void req_TaiXiuBetList();
    static void req_SnailBet(const String &nick, BetPosition, Money stBet, const String &gameIdx);
    static void req_SnailHistory();
    static void req_SnailRank();
    static void req_SnailBetList();

    // ---- offered, but nothing calls them
    static void req_DelayPing(__PINGDELAYTYPE); // quiet
    static void req_AttendReward(int nStep);
    static void req_ShowCouponPopup();
    static void req_TutorialReward(bool bIsSuccess);
    static void req_PlayDeathMatch(Money Buyin);
    static void req_ChangePlaySet(Money, int nOptionIdx, int nPlayerCount);
    static void req_ShopInfo(__GOODSTYPE);
    static void req_ShopInApp();
    static void req_ShopSMS();
    static void req_ConsumeOrder(const List<String> &listOrder);
    // Quiet, and no pings go out until it is answered.
    static void req_SaveInappLog(__PLATFORMCODE, const String &strProductID, const String &strOrderID,
                                 const String &strReceipKey, const String &strPackageName,
                                 const String &strProductToken);
};
