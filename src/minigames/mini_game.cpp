/*
 * Takes the lobby server's messages that concern both games and hands them to the window whose
 * code they name. Each receiver at the end unpacks a message and passes it through tell() to a
 * method, which looks up the window with WindowOf(); a code that fits no window is ignored. Beside
 * that it polls the connection and tells both windows when it is lost.
 */
#include "minigames/mini_game.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/socket_process.hpp"
#include "net/game_socket.hpp"
#include "ui/hooks.hpp"

COMPONENT(MiniGame);

static constexpr int usable = 1, out_of_view = 3; // states of an icon

void MiniGame::created() {
    lobby_hooks.close_minigames = [] { tell(&MiniGame::CloseEndServer); };
    // Taken here so that a loss before the first update() is noticed as well.
    up = GameSocket.isActive();
}

// A bet that waited for the next connection would land in some later round.
void MiniGame::update() {
    // exchange() returns the old state while up already holds the new one, so this is true only in
    // the frame that first finds the connection gone.
    if (std::exchange(up, GameSocket.isActive()) && !up)
        CloseEndServer();
}

MiniGameWindow *MiniGame::WindowOf(const std::string &gameCode) const {
    for (MiniGameWindow *window : windows())
        if (window->kind.code == gameCode)
            return window;
    return nullptr;
}

void MiniGame::SetGameList(const List<st00_MINIGAME01> &list) {
    GameList = list;
    for (const auto &game : GameList)
        SetNowGameBtn(game);
}

void MiniGame::SetNowGameBtn(const st00_MINIGAME01 &game) {
    MiniGameWindow *window = WindowOf(game.szGAMECODE);
    if (!window)
        return;
    // Set before the icon is looked for, so a window without an icon learns of it too.
    window->bMaintanace = game.nISMAINTENANCE == 1;
    MiniGameButton *icon = window->Icon();
    if (!icon)
        return;
    // Any other state leaves the icon as it is.
    if (game.nBTNSTATE == usable)
        icon->EnableButton(true);
    else if (game.nBTNSTATE == out_of_view)
        icon->MoveGroupOut();
    // Called even when nothing has changed, because SetCheck() then wakes an icon that was at
    // rest.
    icon->SetCheck(window->bMaintanace);
}

void MiniGame::SetGameStep(const std::string &gameCode, int nStep, int nTime) {
    if (MiniGameWindow *window = WindowOf(gameCode))
        window->SetGameStep(nStep, nTime);
}

void MiniGame::ReceiveChat(const std::string &gameCode, __CHATTYPE type, const std::string &name,
                           const std::string &msg) {
    // An empty game code means every open window. Closed windows get no lines.
    for (MiniGameWindow *window : windows())
        if (window->bOpen && (gameCode.empty() || window->kind.code == gameCode))
            window->chat->AddChatMessage(type, name, msg);
}

void MiniGame::CloseGame(const std::string &gameCode) {
    if (MiniGameWindow *window = WindowOf(gameCode))
        window->EnableWindow(false);
}

void MiniGame::BetResultHistory(const std::string &gameCode, const List<st00_BET_RESULT_HIS> &list) {
    if (MiniGameWindow *window = WindowOf(gameCode))
        window->AddResultHistoryList(list);
}

void MiniGame::CloseEndServer() {
    for (MiniGameWindow *window : windows())
        window->CloseEndServer();
}

void MiniGame::CloseOthers(const MiniGameWindow &open) {
    for (MiniGameWindow *window : windows())
        if (window != &open)
            window->CloseWindow();
}

// ---- the lobby server's messages

static void _rec_MiniGameList(const R_00_MINIGAMELIST &message) { tell(&MiniGame::SetGameList, message.lLIST); }

static void _rec_MiniGameChat(const R_00_MINI_CHAT &message) {
    // The number is cast unchecked; MiniChat drops the types it does not show.
    tell(&MiniGame::ReceiveChat, message.szGAMECODE, __CHATTYPE(message.nCHATTYPE), message.szNICK, message.szMESSAGE);
}

static void _rec_MiniGameStep(const R_00_MINI_STEP &message) {
    tell(&MiniGame::SetGameStep, message.szGAMECODE, message.nSTEP, message.nTIME);
}

static void _rec_MiniGameClose(const R_00_MINI_CLOSEGAME &message) { tell(&MiniGame::CloseGame, message.szGAMECODE); }

static void _rec_BetResultHistory(const R_00_MINI_BET_RESULT_HIS &message) {
    tell(&MiniGame::BetResultHistory, message.szGAMECODE, message.lHIS);
}

// The receivers are reached only through this object, so a new one must be listed here.
static const LobbyHandlers both{_rec_MiniGameList, _rec_MiniGameChat, _rec_MiniGameStep, _rec_MiniGameClose,
                                _rec_BetResultHistory};
