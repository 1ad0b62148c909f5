#pragma once
#include "core/codes.hpp"
#include <deque>
#include <memory>
#include <string>

// Messages of the lobby and the tables; whoever reads a copy includes the message.
struct R_00_REF_MAINGAMELIST01;
struct R_00_REF_MAINMYINFO01;
struct R_00_REF_GIFTBOXCOUNT01;
struct R_00_REF_MESSAGECOUNT01;
struct R_00_REF_SAFESTATE01;
struct R_00_REF_OPTIONNEWCOUNT01;
struct R_00_REF_SHOPTOOLTIP01;
struct R_00_REF_REMAINPLAYTIME01;
struct R_00_REF_LOBBYMYINFO01;
struct R_00_REF_MYFEEINFO01;
struct R_00_REF_QUESTNOTICE01;
struct R_00_RECON_GAMECHANNEL01;
template <int Game> struct R_INTOROOMOK;

// What outlives every scene: who the client is, who is logged in, what the lobby server has set.
class cGlobalInfos {
  public:
    // The build and its portal: see BuildApplier
    static inline std::string _g_strVersion, _g_strClientCode, _g_strPartnerID;
    static inline std::string _g_strGameCode;           // of the current game, "01" to "07"; "00" none
    static inline std::string _g_strWebServerSetURL;    // server information, up to "debug="
    static inline std::string _g_strWebServerSetTarget; // the debug code that belongs behind it
    static inline __CLIENTCODE _g_eClientCode = __CLIENTCODE::CARD1;
    static inline __PLATFORMCODE _g_ePlatformCode = __PLATFORMCODE::UNIDENTIFIED;
    static inline __LANGCODE _g_curLanguage = __LANGCODE::LOCAL;

    // The device
    static inline std::string _g_strPushDeviceId, _g_strIMEINumber;
    static inline bool _g_bIsFacebookWebClient = false;

    // The login. The session password comes from the web server, later from a table server.
    static inline std::string _g_strLoginID, _g_strLoginPassword;
    static inline bool _g_bLogin = false; // the lobby server has accepted it
    static inline bool _g_bFacebookLogin = false;

    // Time-outs of the lobby server in seconds
    static inline double _g_fPingTime = 10;    // of silence until the connection ends
    static inline double _g_fLoadingTime = 10; // of the loading overlay
    static inline double _g_fInappAuthTime = 60, _g_fDisPingTime = 10;

    // Scenes
    static inline const std::string _g_strLoginSceneName = "Login", _g_strMainSceneName = "Main",
                                    _g_strLobbySceneName = "Lobby", _g_strTutorialSceneName = "Tutorial";
    static __SCENECODE GetSceneCode();           // a scene counts as soon as it is on its way
    static bool IsTableScene();                  // likewise
    static inline std::string _g_strBeforeScene; // where a death match returns to
    static inline std::string _g_strRoomTitleInfo;
    static inline bool _g_bDeathMatch = false; // at the current table

    // The last copies of what later scenes need; null until the first has come
    template <class Message> using Copy = std::shared_ptr<Message>;
    static inline Copy<R_00_REF_MAINGAMELIST01> _g_pacGameList;
    static inline Copy<R_00_REF_MAINMYINFO01> _g_pacMainMyInfo;
    static inline Copy<R_00_REF_GIFTBOXCOUNT01> _g_pacGiftBoxCount;
    static inline Copy<R_00_REF_MESSAGECOUNT01> _g_pacMessageCount;
    static inline Copy<R_00_REF_SAFESTATE01> _g_pacSafeState;
    static inline Copy<R_00_REF_OPTIONNEWCOUNT01> _g_pacOptionNewCount;
    static inline Copy<R_00_REF_SHOPTOOLTIP01> _g_pacShopTooltip;
    static inline Copy<R_00_REF_REMAINPLAYTIME01> _g_pacPlayTime;
    static inline Copy<R_00_REF_LOBBYMYINFO01> _g_pacLobbyMyInfo;
    static inline Copy<R_00_REF_MYFEEINFO01> _g_pacSaveMoneyInfo;
    static inline Copy<R_00_REF_QUESTNOTICE01> _g_pacQuestCount;
    static inline Copy<R_00_RECON_GAMECHANNEL01> _g_pacGameChannel;
    template <int Game> static inline Copy<R_INTOROOMOK<Game>> _g_pacIntoRoomOK; // of the tables 1 to 7

    static inline std::deque<std::string> listChatLog; // shared by the chat windows: the last 50 lines
    static void ChatLogAdd(std::string msg);
    static void ChatLogClear() { listChatLog.clear(); }

    static void SetBuildInfo(std::string version, std::string gameCode, std::string debugCode);
    static std::string GetWebServerSetURL() { return _g_strWebServerSetURL + _g_strWebServerSetTarget; }
    static void ClearInfos(bool bLoginInfoClear);                       // logout
    static std::string GetGameVietName(const std::string &strGameCode); // as the player's language writes it

    static void SetPlatform(const std::string &name); // PC, ANDROID or IOS, as the web server names them, too
    static std::string GetPlatformString();           // "" for any other
    static bool IsPlatformAndroid() { return _g_ePlatformCode == __PLATFORMCODE::ANDROID; }
    static bool IsPlatformIOS() { return _g_ePlatformCode == __PLATFORMCODE::IOS; }
    static bool IsPlatformMobile() { return IsPlatformAndroid() || IsPlatformIOS(); }
    static bool IsPlatformPC() { return _g_ePlatformCode == __PLATFORMCODE::PC; }
};
