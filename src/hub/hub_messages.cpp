/*
 * Takes the lobby server's messages and passes them to the hub's components. Messages that go
 * through keep are copied into cGlobalInfos before the screen is told, because the methods told
 * there take no argument and read the copy back. Other handlers pass their values straight on, or
 * first store part of them. The static LobbyHandlers objects are built at program start, one for
 * each group of handlers.
 */
#include "core/global_infos.hpp"
#include "hub/girl.hpp"
#include "hub/main_interface.hpp"
#include "hub/other_apps.hpp"
#include "hub/other_games_manager.hpp"
#include "hub/own_box.hpp"
#include "hub/panel_hooks.hpp"
#include "hub/saved_money.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/messages_free_gold.hpp"
#include "lobbyproto/messages_lobby.hpp"
#include "lobbyproto/messages_quest.hpp"
#include "lobbyproto/messages_session.hpp"
#include "ui/dialogs/questions.hpp"
#include "ui/hooks.hpp"
#include "web/java_call_test.hpp"

// The lobby server's messages that feed the hub.

using g = cGlobalInfos;

// Keeps the last message of its kind, which a screen then shows.
template <auto &copy, auto show>
static void keep(const typename std::remove_reference_t<decltype(copy)>::element_type &message) {
    // Stored before the screen is told, or it would show the previous message. Each call makes a
    // new object, so a pointer taken earlier goes on showing the older message. The decay strips
    // const and the reference, which leaves a copy that _rec_RefreshMainMyInfo can change.
    copy = std::make_shared<std::decay_t<decltype(message)>>(message);
    tell(show);
}

// ---- the player

static void _rec_MainMyInfo(const R_00_REF_MAINMYINFO01 &message) {
    keep<g::_g_pacMainMyInfo, &OwnBox::ShowHubInfo>(message);
    // Back to "00" until _rec_LobbyInfo names a game. The lobby's title and the rows of
    // PANEL_OtherGames read this code.
    g::_g_strGameCode = "00";
    if (!message.szNICK.empty())
        ask(ui_hooks.player_known);
}

static void _rec_RefreshMainMyInfo(const R_00_REF_MAINMYASSET01 &message) {
    // A refresh that comes before the first _rec_MainMyInfo has nothing to update and is dropped.
    // The local pointer keeps the object alive while it is changed.
    const auto me = g::_g_pacMainMyInfo;
    if (!me)
        return;
    // Changed in place, field by field, so whatever is not named here stays as the full message
    // left it.
    me->szNICK = message.szNICK;
    me->nSEX = message.nSEX;
    me->stPHOTO.szPHOTO = message.stPHOTO.szPHOTO;
    me->nMYMONEY = message.nMYMONEY;
    me->nMYSILVER = message.nMYSILVER;
    me->stMYLEVEL = message.stMYLEVEL;
    tell(&OwnBox::ShowHubInfo);
}

static void _rec_RefreshMoney(const R_00_REF_REFRESHASSET01 &message) {
    // Called without an instance, so the amounts are remembered whether or not an OwnBox exists.
    // Silver goes only here; the two calls below pass on the gold alone.
    OwnBox::RememberAssets(message.nGAMEMONEY, message.nSILVER);
    tell(&OwnBox::UpdateMoneyInfo, message.nGAMEMONEY.value());
    ask(panel_hooks.money_refreshed, message.nGAMEMONEY.value());
}

// With both template arguments fixed, keep is itself a plain function that takes the message, so
// it serves as the handler without a wrapper.
static constexpr auto _rec_SaveMoney = keep<g::_g_pacSaveMoneyInfo, &SavedMoney::SetSaveMoneyInfo>;
static void _rec_PlayTime(const R_00_REF_REMAINPLAYTIME01 &message) {
    // Stored only: no screen is told, so whoever needs the play time has to read it from
    // cGlobalInfos.
    g::_g_pacPlayTime = std::make_shared<R_00_REF_REMAINPLAYTIME01>(message);
}

// A new handler has to be entered in one of these lists, since nothing else here refers to it.
static const LobbyHandlers player{_rec_MainMyInfo, _rec_RefreshMainMyInfo, _rec_RefreshMoney, _rec_SaveMoney,
                                  _rec_PlayTime};

// ---- the menu

static constexpr auto _rec_GiftBoxCount = keep<g::_g_pacGiftBoxCount, &cMainInterface::SetGiftCount>;
static constexpr auto _rec_SafeState = keep<g::_g_pacSafeState, &cMainInterface::SetSafeState>;
static constexpr auto _rec_OptionNewCount = keep<g::_g_pacOptionNewCount, &cMainInterface::SetOptionCount>;
static constexpr auto _rec_ShopToolTip = keep<g::_g_pacShopTooltip, &cMainInterface::SetShopState>;
static constexpr auto _rec_QuestNotice = keep<g::_g_pacQuestCount, &cMainInterface::SetQuestCount>;

static void _rec_MessageCount(const R_00_REF_MESSAGECOUNT01 &message) {
    // Kept before the hook is asked, so that the hook finds the new count in cGlobalInfos.
    keep<g::_g_pacMessageCount, &cMainInterface::SetMessageCount>(message);
    ask(panel_hooks.mails_counted);
}
static void _rec_ShareButtonState(const R_00_REF_SHAREAPP01 &message) {
    // Not kept: the values go straight to the hub, and nothing here stores them for a hub that is
    // created later.
    tell(&cMainInterface::SetShareButton, message.nBTN_SHARE, message.szMESSAGE);
}
static void _rec_EventButton(const R_00_EVENTWEBVIEWBTN01 &message) {
    // Only 1 counts as an event; any other number gives the button its local look.
    tell(&cMainInterface::SetEventButton, message.nBTNSTATE, message.szNAME, message.nISEVENT == 1);
}
static void _rec_RankUrl(const R_00_RANK_URL01 &message) { tell(&cMainInterface::SetRankUrl, message.szLINK_URL); }
static void _rec_EventWeb(const R_00_EVENTWEBVIEW01 &message) {
    // The page opens without a tap from the player, so MayOpenForServer decides first. After a
    // refusal the address is dropped, not kept for later.
    if (JavaCallTest::MayOpenForServer())
        JavaCallTest::JavaOpenWeb(message.szLINK_URL);
}
static void _rec_ShowOtherGames(const R_00_SHOW_OTHERGAMES01 &message) {
    tell(&PANEL_OtherGames::Show, message.lGAMELIST);
}

static const LobbyHandlers menu{_rec_GiftBoxCount, _rec_MessageCount, _rec_SafeState,     _rec_OptionNewCount,
                                _rec_ShopToolTip,  _rec_QuestNotice,  _rec_EventButton,   _rec_ShareButtonState,
                                _rec_RankUrl,      _rec_EventWeb,     _rec_ShowOtherGames};

// ---- the games

static constexpr auto _rec_GameList = keep<g::_g_pacGameList, &cOtherGamesManager::SetGamesInfo>;
static void _rec_CCUGage(const R_00_REF_GAMECCUDATA01 &message) {
    // The manager finds a game by the info it got from the game list, so a crowd that arrives
    // before that list changes nothing.
    tell(&cOtherGamesManager::SetCCU, message.lGAMECCULIST);
}

static const LobbyHandlers games{_rec_GameList, _rec_CCUGage};

// ---- guides and notices

static void _rec_MainGuide(const R_00_DATA_MAINGUIDEINFO01 &message) { tell(&cMainInterface::SetMainGuide, message); }

static void _rec_NoticeMsg(const R_00_NPCMSG01 &message) { tell(&Girl::SetMessage, message.szNOTICE); }
static void _rec_ShowReviewPopup(const R_00_SHOW_APPREVIEW01 &message) {
    tell(&PANEL_QuestionReview::Show, message.szGUIDEMSG);
}
static void _rec_ShowReviewWeb(const R_00_DATA_APPREVIEWURL01 &message) {
    if (JavaCallTest::MayOpenForServer())
        JavaCallTest::JavaOpenWebIntent(message.szREVIEWURL);
}

static const LobbyHandlers others{_rec_MainGuide, _rec_NoticeMsg, _rec_ShowReviewPopup, _rec_ShowReviewWeb};
