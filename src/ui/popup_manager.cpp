/*
 * Keeps two separate orders: open popups in _listPopup, and server notices in _listSystemPopup,
 * which share a single box. AddPopup() and DeletePopup() change the stack and then give the dark
 * wall to the new topmost popup. Notices don't enter that stack: ShowSystemMessage() raises the
 * box by itself, so high() doesn't count it. DeleteSystemMessage() takes the front notice away,
 * does what its button is for and goes on to the next.
 */
#include "ui/popup_manager.hpp"
#include "core/codes.hpp"
#include "core/global_infos.hpp"
#include "core/scene_manager.hpp"
#include "core/screen_mgr.hpp"
#include "engine/device/app.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/dialogs/system_message_box.hpp"
#include "ui/hooks.hpp"
#include "ui/loading.hpp"
#include "web/java_call_test.hpp"
#include "web/session_page.hpp"

static constexpr int base_layer = 100, system_layer = 1000, above_loading = 2500;
static constexpr size_t most_notices = 32;

cPopupManager &cPopupManager::get() {
    // Instance is weak, so the component is owned by the stage's survivors and not by this
    // pointer.
    if (!Instance)
        stage().survivors().add("popups").add_component<cPopupManager>();
    return *Instance;
}

bool cPopupManager::IsHave(const PopupPanel &popup) const {
    return std::ranges::any_of(_listPopup, [&](auto &p) { return p._objPopup == &popup; });
}

PopupPanel *cPopupManager::high() const {
    const stPOPUP_INFO *high = nullptr;
    // The order decides before the layer: order 200 on layer 100 lies above order 100 on layer
    // 300. Called only for popups that still exist.
    auto place = [](const stPOPUP_INFO &p) { return std::pair(p._objPopup->order(), p._nLayer); };
    for (auto &p : _listPopup)
        if (p._objPopup && (!high || place(p) > place(*high)))
            high = &p;
    return high ? high->_objPopup.get() : nullptr;
}

bool cPopupManager::IsHighPopup(const PopupPanel &popup) const { return high() == &popup; }

void cPopupManager::AddPopup(PopupPanel &popup) {
    std::erase_if(_listPopup, [](auto &p) { return !p._objPopup; }); // those of the last scene
    if (IsHave(popup))
        return popup.show_again();
    int layer = 0;
    for (auto &p : _listPopup)
        layer = std::max(layer, p._nLayer);
    // The layers go 100, 200 and so on to 900, then 901, 902, which keeps popups below the notices
    // at 1000.
    layer += layer + base_layer < system_layer ? base_layer : 1;
    // Must be in the list before SetWallScreen(), which finds the topmost there.
    _listPopup.push_back({popup, layer});
    popup.appear(layer);
    SetWallScreen();
}

void cPopupManager::DeletePopup(PopupPanel &popup) {
    // A second close, for example during the closing animation, ends here.
    if (!std::erase_if(_listPopup, [&](auto &p) { return p._objPopup == &popup; }))
        return;
    // It has left the list, so SetWallScreen() no longer reaches its wall.
    popup.show_wall(false);
    popup.disappear();
    SetWallScreen();
}

bool cPopupManager::BackKey() {
    if (!key_pressed(Key::back))
        return false;
    if (cGlobalInfos::IsPlatformPC() && cScreenMgr::IsFullScreen()) {
        cScreenMgr::SetFullScreen(false);
        return false;
    }
    // The call stands first so that a popup closes on every platform; only Android then hands an
    // unused key to the screen.
    return !get().DeleteHighPopup() && cGlobalInfos::IsPlatformAndroid();
}

bool cPopupManager::DeleteHighPopup() {
    if (PANEL_Loading::IsLoadingActive() || cSceneManager::Fading())
        return true;
    PopupPanel *popup = high();
    if (popup && popup->bDeleteHigh)
        popup->OnClose();
    // True also for a popup that refuses to be closed this way: the key must not reach the screen
    // below it.
    return popup;
}

void cPopupManager::SetWallScreen() { // only the topmost popup darkens what lies below
    for (auto &p : _listPopup)
        if (p._objPopup)
            p._objPopup->show_wall(IsHighPopup(*p._objPopup));
}

// ---- notices of the server

static bool same(const R_00_SHOW_NOTICEMSG01 &a, const R_00_SHOW_NOTICEMSG01 &b) {
    auto shown = [](auto &n) {
        return std::tie(n.szTITLE, n.szMESSAGE, n.nDISCONNECT.v, n.nOKBTNACTION.v, n.szNEXTSCENE, n.szOPENURL,
                        n.nCLOSESEC.v);
    };
    return shown(a) == shown(b);
}

void cPopupManager::AddSystemMessage(R_00_SHOW_NOTICEMSG01 info) {
    // The one on the screen is in the queue too, so a repeat of it is also dropped.
    if (info.nSKIP == 1 && std::ranges::any_of(_listSystemPopup, [&](auto &n) { return same(n, info); }))
        return;
    if (_listSystemPopup.size() >= most_notices)
        _listSystemPopup.erase(_listSystemPopup.begin() + 1); // the one that has waited longest
    const auto ends_session = [](auto &notice) { return notice.nDISCONNECT == 1; };
    // Notices that end the session go before all others but behind earlier ones of their kind.
    // With A and B waiting, such a notice becomes the front and A is shown again after it.
    const auto place =
        ends_session(info) ? std::ranges::find_if_not(_listSystemPopup, ends_session) : _listSystemPopup.end();
    // Must be known before the insertion, which makes the iterators of a deque invalid. It also
    // holds for an empty queue, whose begin is its end.
    const bool first = place == _listSystemPopup.begin();
    _listSystemPopup.insert(place, std::move(info));
    if (first)
        ShowSystemMessage();
}

void cPopupManager::ShowSystemMessage() {
    auto *box = PANEL_SystemMessageBox::Instance.get();
    if (!box || _listSystemPopup.empty())
        return;
    const R_00_SHOW_NOTICEMSG01 &notice = _listSystemPopup.front();
    box->Display(notice);
    PopupPanel &popup = *box;
    popup.appear(notice.nDISCONNECT == 1 ? above_loading : system_layer);
    popup.show_wall(true);
}

void cPopupManager::scene_loaded() {
    if (cGlobalInfos::IsTableScene())
        _listSystemPopup.clear();
    // An action belongs to the scene it was sent for; plain messages stay.
    std::erase_if(_listSystemPopup, [](auto &notice) { return notice.nOKBTNACTION != __OKBTNACTION::NONE; });
}

static void act_on(const R_00_SHOW_NOTICEMSG01 &info) {
    using enum __OKBTNACTION;
    // A number that matches no case does nothing.
    switch (__OKBTNACTION(info.nOKBTNACTION)) {
    case LOADSCENE:
        if (cSceneManager::LoadOrderedLevel(info.szNEXTSCENE))
            PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
        return;
    case EXITPROGRAM: return app().end();
    case SHOW_LOGINUI: return ask(ui_hooks.show_login_buttons);
    case OPENURL_BROWSER: return JavaCallTest::JavaOpenWebIntent(session_page(info.szOPENURL));
    case OPENURL_WEBVIEW: return JavaCallTest::JavaOpenWeb(session_page(info.szOPENURL));
    case RELOGIN: return cSocketProcess::Reconnect();
    case NONE:
    case OPENURL_EXTCALL: return; // a function of the page around a client in the browser
    }
}

void cPopupManager::DeleteSystemMessage() {
    if (_listSystemPopup.empty())
        return;
    // Taken out of the queue first, because the action needs it after the pop and may itself
    // change the queue.
    const auto info = std::move(_listSystemPopup.front());
    _listSystemPopup.pop_front();
    if (PopupPanel *box = PANEL_SystemMessageBox::Instance.get()) {
        box->show_wall(false);
        box->disappear();
    }
    act_on(info);
    // The action may just have started a change of scene.
    if (!cSceneManager::Fading()) // else the next scene goes on with the others
        ShowSystemMessage();
}
