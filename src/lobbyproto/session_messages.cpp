#include "core/config.hpp"
#include "core/device_info.hpp"
#include "core/device_key.hpp"
#include "core/global_infos.hpp"
#include "core/scene_manager.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/language_switch.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_session.hpp"
#include "lobbyproto/messages_shop.hpp"
#include "lobbyproto/socket_process.hpp"
#include "net/game_socket.hpp"
#include "web/avt_downloader.hpp"

void LobbyRequests::req_InfoLogin(const String &szID, const String &szPwd, bool nForceLogin) {
    using Infos = cGlobalInfos;
    if (nForceLogin)
        GameSocket.ClearDelayPacket();
    // A lobby whose line was lost before it said which one it is can't be found again: the way leads to the hub.
    const bool lost = Infos::GetSceneCode() == __SCENECODE::LOBBY && Infos::_g_strGameCode == "00";
    lobby_hooks.show_loading(true);
    GameSocket.send(S_00_REQ_LOGIN01{
        .szID = szID,
        .szSID = szPwd,
        .nCLIENTCODE = int(Infos::_g_eClientCode),
        .nPLATFORMCODE = int(Infos::_g_ePlatformCode),
        .nLANGCODE = int(Infos::_g_curLanguage),
        .szVERSION = Infos::_g_strVersion,
        .szPARTNERID = Infos::_g_strPartnerID,
        .szIMEICODE = Infos::_g_strIMEINumber,
        .szDEVICEINFO = Infos::IsPlatformAndroid() ? "FCMPUSH" : device_name(),
        .szPUSHDEVICEID = Config::getInt(CONFIGIDX::OPTION_PUSH) == 1 ? Infos::_g_strPushDeviceId : "",
        .nNETWORKTYPE = int(on_local_network() ? __NETWORKTYPE::LAN : __NETWORKTYPE::CDN),
        .nCURSCENECODE = int(lost ? __SCENECODE::LOGIN : Infos::GetSceneCode()),
        .szGAMECODE = Infos::_g_strGameCode,
        .nFORCELOGIN = nForceLogin,
        .szDEVICEID = device_id(),
    });
}

static void _rec_Connected(const R_00_CONNECTED &) {
    if (GameSocket.holds(S_00_REQ_LOGIN01::ID)) // one that takes over from a session elsewhere
        GameSocket.SendDelayPacket();
    else
        LobbyRequests::req_InfoLogin(cGlobalInfos::_g_strLoginID, cGlobalInfos::_g_strLoginPassword);
    cSocketProcess::Instance->ResetPingTime();
}

static void _rec_SuccessLogin(const R_00_SUCC_LOGIN01 &) {
    cGlobalInfos::_g_bLogin = true;
    lobby_hooks.logged_in();
    GameSocket.SendDelayPacket();
}

static void _rec_MoveScene(const R_00_SHOW_SCENE01 &message) {
    std::string scene = message.szNEXTSCENE;
    if (scene == cGlobalInfos::_g_strTutorialSceneName)
        scene += "_" + cGlobalInfos::_g_strGameCode;
    const auto &me = cGlobalInfos::_g_pacMainMyInfo;
    if (me && scene == cGlobalInfos::_g_strMainSceneName && cGlobalInfos::GetSceneCode() == __SCENECODE::LOGIN)
        cAvtDownloader::ReSet(me->stPHOTO.szPHOTO); // it may have changed since the last login
    const bool changes = cSceneManager::LoadOrderedLevel(scene);
    lobby_hooks.show_loading(changes);
}

static void _rec_LoadingOff(const R_00_OFF_LOADINGCIRCLE01 &) { lobby_hooks.show_loading(false); }

static void _rec_ReconnectGame(const R_00_SHOW_RECONNECTGAME01 &) { LobbyRequests::_req_GameReconnect(true); }

static void _rec_ChangeLanguage(const R_00_REF_CHANGELANG &message) { cTest::ChangeLang(message.nLANGCODE); }

static void _rec_DataTimeOut(const R_00_DATA_TIMEOUT &message) {
    if (message.nWAITPING > 0)
        cGlobalInfos::_g_fPingTime = message.nWAITPING / 1000.;
    cGlobalInfos::_g_fLoadingTime = message.nLOADING / 1000.;
    cGlobalInfos::_g_fInappAuthTime = message.nINAPPAUTH / 1000.;
    cGlobalInfos::_g_fDisPingTime = message.nDISPINGTIME / 1000.;
}

static void _rec_SuccessSaveInappLog(const R_00_SUCC_SAVEINAPPLOG01 &) {
    cSocketProcess::_bProcessPing = true;
    cSocketProcess::_inappResult.set(true);
}

static const LobbyHandlers session{_rec_Connected,     _rec_SuccessLogin,   _rec_MoveScene,   _rec_LoadingOff,
                                   _rec_ReconnectGame, _rec_ChangeLanguage, _rec_DataTimeOut, _rec_SuccessSaveInappLog};

// A portal sends these, too, and no screen shows them. Of the ping's answer it matters only that it comes.
template <int Id> static void drop(const EmptyMessage<Id> &) {}
static const LobbyHandlers unshown{
    drop<8>,   drop<22>,  drop<24>,  drop<27>,  drop<33>,  drop<97>,  drop<103>,
    drop<166>, drop<184>, drop<188>, drop<197>, drop<199>, drop<201>, drop<R_00_REF_PING01::ID>};
