/*
 * Runs the lobby screen: it dresses it for the current game, hands chat to balloons, crowd and
 * log, and turns buttons into requests. Without a network it goes back to the login before
 * anything else starts. A check of asset bundles either answers the server at once or runs as a
 * routine that asks, loads and then answers. Every way out, be it a refusal, a failed load or the
 * back key, ends in OnExitLobby.
 */
#include "lobby/lobby_interface.hpp"
#include "anim/scene_ani.hpp"
#include "chat/chat_line.hpp"
#include "chat/slang_filter.hpp"
#include "core/config.hpp"
#include "core/device_info.hpp"
#include "core/global_infos.hpp"
#include "core/scene_manager.hpp"
#include "core/screen_mgr.hpp"
#include "core/text_tables.hpp"
#include "engine/motion/figure.hpp"
#include "hub/game_button.hpp"
#include "hub/menu_button.hpp"
#include "hub/own_box.hpp"
#include "lobby/chat_manager.hpp"
#include "lobby/crowd.hpp"
#include "lobby/lobby_game.hpp"
#include "lobby/quick_join.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/dialogs/message_box.hpp"
#include "ui/dialogs/questions.hpp"
#include "ui/loading.hpp"
#include "ui/popup_manager.hpp"
#include "web/address.hpp"
#include "web/asset_bundle_manager.hpp"

COMPONENT(cLobbyInterface);

using g = cGlobalInfos;

static constexpr double shines_every = 7;

bool is_own_nick(const std::string &nick) { return g::_g_pacLobbyMyInfo && g::_g_pacLobbyMyInfo->szNICK == nick; }

static bool offline() {
    const std::string &portal = g::_g_strWebServerSetURL;
    // An empty address or a server on this machine needs no network, so neither counts as offline.
    return !portal.empty() && !is_on_this_machine(portal) && !on_any_network();
}

void cLobbyInterface::started() {
    if (offline()) {
        cSceneManager::LoadLevel(g::_g_strLoginSceneName);
        return;
    }
    m_BtnScreen.set_active(!g::IsPlatformMobile());
    cSocketProcess::Reconnect();
    SetGameTitle();
    // The fallback: the scene comes in after this wait even if Enter is never called.
    after(this, SceneAniMgr::patience, &cLobbyInterface::ComeIn);
    start(Shine());
}

void cLobbyInterface::update() {
    if (cPopupManager::BackKey())
        OnQUIT();
    m_BtnScreen.set_icon(cScreenMgr::IsFullScreen() ? "ICON_MINI" : "ICON_FULL");
}

// ---- the picture

void cLobbyInterface::SetGameTitle() {
    constexpr float widest_title = 330; // it ends before the death match's button
    const std::string word(lobby_game() ? lobby_game()->title : "");
    // An unknown game gives empty sprite names, not a bare prefix such as TITLE_.
    const auto named = [&](const char *kind) { return word.empty() ? "" : kind + word; };
    m_sprGameTitle.set_sprite(named("TITLE_"));
    m_sprGameTitle.set_native_size();
    // Needs the native size set just before. A title of 440 by 80 is scaled by 0.75 to 330 by 60,
    // so its shape is kept.
    if (const float width = m_sprGameTitle->size.x; width > widest_title)
        m_sprGameTitle->size = m_sprGameTitle->size * (widest_title / width);
    m_sprBG.set_sprite(named("PATTERN_"));
    m_sprLight.set_sprite(named("LIGHT_"));
    m_sprBackLight.set_sprite(named("BG_"));
    // An emblem is matched by its object's name, which has to equal the title in the game's row;
    // for an unknown game they all hide.
    for (const Widget &emblem : emblems)
        emblem.set_active(emblem->name == word);
}

void cLobbyInterface::Enter() { after(this, SceneAniMgr::opens, &cLobbyInterface::ComeIn); }

void cLobbyInterface::ComeIn() {
    SceneAniMgr::Instance->AniPlay({QuickJoin::Instance.get(), &QuickJoin::SceneAniEndEntyEff});
}

Routine cLobbyInterface::Shine() {
    while (true) {
        co_await seconds(shines_every);
        for (const Widget &emblem : emblems)
            if (emblem->active())
                Figure(emblem.object()).play("idle");
    }
}

// ---- what the server tells

void cLobbyInterface::CheckFirstJoinLobby() {
    // Nothing is asked for a game without such a setting, or once its value is no longer 0.
    if (const auto asked = tutorial_setting(g::_g_strGameCode); asked && Config::getInt(*asked) == 0)
        cSocketProcess::req_ShowPopupTutorial();
}

void cLobbyInterface::CheckAssetBundle(const std::string &strGameCode, const List<st00_ASSETBUNDLE01> &bundles) {
    // While the question or a download is still going on, another message is dropped, so the
    // player isn't asked twice.
    if (bundles.empty() || fetching.running())
        return;
    if (bundles_are_here(bundles))
        cSocketProcess::req_CompleteCheckAsset(strGameCode);
    else
        fetching = start(FetchBundles(strGameCode, bundles));
}

// Without them the way leads back to the hub.
Routine cLobbyInterface::FetchBundles(std::string strGameCode, List<st00_ASSETBUNDLE01> bundles) {
    // The routine outlives the call that started it, which is why it takes its code and bundles as
    // copies and not as references.
    PANEL_Loading::StopLoading();
    const QA_ACK answer =
        co_await PANEL_MessageBox::Ask(MESSAGE_WINDOW_TYPE::YES_NO, LTEXTUI::get(LTEXTUIIDX::T_ASSETDOWNLOAD_TITLE),
                                       LTEXTUI::get(LTEXTUIIDX::M_ASSETBULDLE_QUESTION_DOWNLOAD));
    if (answer != QA_ACK::YES)
        co_return OnExitLobby();
    for (const st00_ASSETBUNDLE01 &bundle : bundles) {
        // Set anew for each bundle, as the circle has to be there while that one loads.
        PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
        const std::string why = co_await AssetBundleManager::Load(bundle.szURL, bundle.nVERSIONIDX);
        // An empty text means that the bundle has loaded. Anything else is shown to the player,
        // and the first failure ends the whole round without an answer to the server.
        if (!why.empty()) {
            PANEL_Loading::StopLoading();
            co_await PANEL_MessageBox::Ask(MESSAGE_WINDOW_TYPE::OK, "", why);
            co_return OnExitLobby();
        }
    }
    cSocketProcess::req_CompleteCheckAsset(strGameCode);
}

void cLobbyInterface::SetReconnectRoom(Byte nBTNSTATE) {
    set_state(m_btnRejoin, nBTNSTATE);
    // Comes after set_state, so that without a game channel the button is hidden whatever state
    // the server sent.
    if (!g::_g_pacGameChannel)
        m_btnRejoin.set_active(false);
}

void cLobbyInterface::ReceiveChatMessage(__CHATTYPE type, const std::string &strNick, const std::string &strMessage) {
    const bool servers_own = type == __CHATTYPE::SYSTEM || type == __CHATTYPE::JACKPOT;
    // Only players' text is forced onto one line; the server's own may have several.
    const std::string line = servers_own ? strMessage : on_one_line(strMessage);
    // Brackets are changed first and the filter sees the result. The same words then go to the
    // balloon and to the log, so the two can't differ.
    const std::string words = CSlangFilter::Instance.filterSlang(cChatManager::TransMessage(line));
    if (is_own_nick(strNick))
        m_myBalloon->ShowMessage(words);
    else
        cLobbyCrowdManager::Instance->ShowMessage(strNick, words);
    cChatManager::Instance->AddChatMessage(type, strNick, words);
}

void cLobbyInterface::ReceiveChatEmoticon(const std::string &strNick, int nIdx) {
    if (!is_own_nick(strNick))
        return cLobbyCrowdManager::Instance->ShowEmoticon(strNick, nIdx);
    // Blocks further faces first; the callback given to the balloon below lifts the block again.
    cChatManager::Instance->ShowEmoticon();
    m_myBalloon->ShowEmoticon(nIdx, {cChatManager::Instance.get(), &cChatManager::SetEmoticonBlock, false});
}

// ---- buttons and keys

void cLobbyInterface::OnReJoin() {
    // The button's state alone isn't relied on; the channel is checked again at the click.
    if (g::_g_pacGameChannel)
        cSocketProcess::req_RecentRoom();
}

void cLobbyInterface::OnMakeRoom() { cPlayInfomationManager::Instance->AskForForm(); }
void cLobbyInterface::OnRoomList() { cSocketProcess::req_RoomList(); }
void cLobbyInterface::OnShop() { OwnBox::Instance->OnShop(); }
void cLobbyInterface::OnScreen() { cScreenMgr::SetFullScreen(!cScreenMgr::IsFullScreen()); }
void cLobbyInterface::OnExitLobby() { cSocketProcess::req_ExitLobby(); }

void cLobbyInterface::OnQUIT() {
    cChatManager &chat = *cChatManager::Instance;
    // An open chat window takes the key before the lobby does: with both windows open, the first
    // press closes the faces, the second the chat, and the third leaves.
    if (chat.IsEnableChatWindow() || chat.IsEnableEmoticonWindow())
        chat.OnClose();
    else
        OnExitLobby();
}
