#include "anim/scene_ani.hpp"
#include "core/global_infos.hpp"
#include "core/scene_manager.hpp"
#include "hub/girl.hpp"
#include "hub/main_interface.hpp"
#include "hub/other_apps.hpp"
#include "hub/other_games_manager.hpp"
#include "hub/own_box.hpp"
#include "hub/saved_money.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/messages_free_gold.hpp"
#include "lobbyproto/messages_lobby.hpp"
#include "lobbyproto/messages_quest.hpp"
#include "lobbyproto/messages_session.hpp"
#include "ui/hooks.hpp"
#include "ui/questions.hpp"

// The lobby server's messages that feed the hub. Most are kept, and shown where their screen is.

using g = cGlobalInfos;

template <class Message> static void keep(std::shared_ptr<Message> &copy, const Message &message) {
    copy = std::make_shared<Message>(message);
}
template <class Screen> static void show(void (Screen::*set)()) {
    if (Screen::Instance)
        (Screen::Instance.get()->*set)();
}

// ---- the player

static void show_me() {
    if (OwnBox::Instance && g::_g_pacMainMyInfo)
        OwnBox::Instance->SetMyInfo(*g::_g_pacMainMyInfo);
}

static void _rec_MainMyInfo(const R_00_REF_MAINMYINFO01 &message) {
    keep(g::_g_pacMainMyInfo, message);
    show_me();
    g::_g_strGameCode = "00";
    if (!message.szNICK.empty())
        ask(ui_hooks.player_known);
}

static void _rec_RefreshMainMyInfo(const R_00_REF_MAINMYASSET01 &message) {
    const auto me = g::_g_pacMainMyInfo;
    if (!me)
        return;
    me->szNICK = message.szNICK;
    me->nSEX = message.nSEX;
    me->stPHOTO.szPHOTO = message.stPHOTO.szPHOTO;
    me->nMYMONEY = message.nMYMONEY;
    me->nMYSILVER = message.nMYSILVER;
    me->stMYLEVEL = message.stMYLEVEL;
    show_me();
}

static void _rec_RefreshMoney(const R_00_REF_REFRESHASSET01 &message) {
    const int scene = g::GetSceneCode();
    if (scene == int(__SCENECODE::MAIN) && g::_g_pacMainMyInfo) {
        g::_g_pacMainMyInfo->nMYMONEY = message.nGAMEMONEY;
        g::_g_pacMainMyInfo->nMYSILVER = message.nSILVER;
    } else if (scene == int(__SCENECODE::LOBBY) && g::_g_pacLobbyMyInfo) {
        g::_g_pacLobbyMyInfo->nMYMONEY = message.nGAMEMONEY;
        g::_g_pacLobbyMyInfo->nSILVER = message.nSILVER;
    }
    if (OwnBox::Instance)
        OwnBox::Instance->UpdateMoneyInfo(message.nGAMEMONEY.value());
}

static void _rec_SaveMoney(const R_00_REF_MYFEEINFO01 &message) {
    keep(g::_g_pacSaveMoneyInfo, message);
    show(&SavedMoney::SetSaveMoneyInfo);
}

static void _rec_PlayTime(const R_00_REF_REMAINPLAYTIME01 &message) { keep(g::_g_pacPlayTime, message); }

// ---- the menu

static void _rec_GiftBoxCount(const R_00_REF_GIFTBOXCOUNT01 &message) {
    keep(g::_g_pacGiftBoxCount, message);
    show(&cMainInterface::SetGiftCount);
}
static void _rec_MessageCount(const R_00_REF_MESSAGECOUNT01 &message) {
    keep(g::_g_pacMessageCount, message);
    show(&cMainInterface::SetMessageCount);
}
static void _rec_SafeState(const R_00_REF_SAFESTATE01 &message) {
    keep(g::_g_pacSafeState, message);
    show(&cMainInterface::SetSafeState);
}
static void _rec_OptionNewCount(const R_00_REF_OPTIONNEWCOUNT01 &message) {
    keep(g::_g_pacOptionNewCount, message);
    show(&cMainInterface::SetOptionCount);
}
static void _rec_ShopToolTip(const R_00_REF_SHOPTOOLTIP01 &message) {
    keep(g::_g_pacShopTooltip, message);
    show(&cMainInterface::SetShopState);
}
static void _rec_QuestNotice(const R_00_REF_QUESTNOTICE01 &message) {
    keep(g::_g_pacQuestCount, message);
    show(&cMainInterface::SetQuestCount);
}
static void _rec_ShareButtonState(const R_00_REF_SHAREAPP01 &message) {
    if (cMainInterface::Instance)
        cMainInterface::Instance->SetShareButton(message.nBTN_SHARE, message.szMESSAGE);
}
static void _rec_EventButton(const R_00_EVENTWEBVIEWBTN01 &message) {
    if (cMainInterface::Instance)
        cMainInterface::Instance->SetEventButton(message.nBTNSTATE, message.szNAME, message.nISEVENT == 1);
}
static void _rec_RankUrl(const R_00_RANK_URL01 &message) {
    if (cMainInterface::Instance)
        cMainInterface::Instance->_strRankUrl = message.szLINK_URL;
}
static void _rec_EventWeb(const R_00_EVENTWEBVIEW01 &message) { cMainInterface::OpenPage(message.szLINK_URL); }
static void _rec_ShowOtherGames(const R_00_SHOW_OTHERGAMES01 &message) {
    if (PANEL_OtherGames::Instance)
        PANEL_OtherGames::Instance->Show(message.lGAMELIST);
}

// ---- the games

static void _rec_GameList(const R_00_REF_MAINGAMELIST01 &message) {
    keep(g::_g_pacGameList, message);
    show(&cOtherGamesManager::SetGamesInfo);
}
static void _rec_CCUGage(const R_00_REF_GAMECCUDATA01 &message) {
    if (cOtherGamesManager::Instance)
        cOtherGamesManager::Instance->SetCCU(message.lGAMECCULIST);
}
static void _rec_CheckAssetBundle(const R_00_CHECK_ASSETBUNDLE01 &message) {
    if (cOtherGamesManager::Instance)
        cOtherGamesManager::Instance->CheckAssetBundle(message.szGAMECODE, message.lBUNDLELIST);
}

// ---- guides and rewards

static void _rec_ShowUIAni(const R_00_SHOW_INCOMINGUI &) {
    if (cMainInterface::Instance)
        cMainInterface::Instance->Enter();
    else if (SceneAniMgr::Instance)
        SceneAniMgr::Instance->AniPlay();
}

static void _rec_MainGuide(const R_00_DATA_MAINGUIDEINFO01 &message) {
    cMainInterface *hub = cMainInterface::Instance.get();
    if (!hub)
        return;
    hub->_MainGuide = message;
    if (message.nISFIRSTLOGIN != 1 && message.nISDAYFIRSTLOGIN != 1)
        hub->SetEnterMain(message.nQUESTREWARDCNT);
}

static void _rec_LoginReward(const R_00_SHOW_MONEYREWARD01 &message) {
    if (g::_g_pacMainMyInfo)
        g::_g_pacMainMyInfo->nMYMONEY = message.nAFTER;
    if (g::_g_pacLobbyMyInfo)
        g::_g_pacLobbyMyInfo->nMYMONEY = message.nAFTER;
    if (cMainInterface *hub = cMainInterface::Instance.get())
        hub->start(hub->ShowReward(message));
}

static void _rec_NoticeMsg(const R_00_NPCMSG01 &message) {
    if (Girl::Instance)
        Girl::Instance->SetMessage(message.szNOTICE);
}

static void _rec_ShowReviewPopup(const R_00_SHOW_APPREVIEW01 &message) {
    if (PANEL_QuestionReview::Instance)
        PANEL_QuestionReview::Instance->Show(message.szGUIDEMSG);
}
static void _rec_ShowReviewWeb(const R_00_DATA_APPREVIEWURL01 &message) {
    cMainInterface::OpenPage(message.szREVIEWURL);
}

static const LobbyHandlers hub{
    _rec_MainMyInfo,     _rec_RefreshMainMyInfo, _rec_RefreshMoney, _rec_SaveMoney,        _rec_PlayTime,
    _rec_GiftBoxCount,   _rec_MessageCount,      _rec_SafeState,    _rec_OptionNewCount,   _rec_ShopToolTip,
    _rec_QuestNotice,    _rec_ShareButtonState,  _rec_EventButton,  _rec_RankUrl,          _rec_EventWeb,
    _rec_ShowOtherGames, _rec_GameList,          _rec_CCUGage,      _rec_CheckAssetBundle, _rec_ShowUIAni,
    _rec_MainGuide,      _rec_LoginReward,       _rec_NoticeMsg,    _rec_ShowReviewPopup,  _rec_ShowReviewWeb};
