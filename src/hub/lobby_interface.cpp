/*
 * Runs the lobby screen of a game: it reconnects on start, and the two handlers then name the game
 * and fill the player's box. Both buttons and the back key only send a request to leave; nothing
 * here changes the screen.
 */
#include "hub/lobby_interface.hpp"
#include "core/global_infos.hpp"
#include "hub/own_box.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/messages_lobby.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/hooks.hpp"
#include "ui/popup_manager.hpp"

COMPONENT(cLobbyInterface);

using g = cGlobalInfos;

void cLobbyInterface::started() { cSocketProcess::Reconnect(); }
void cLobbyInterface::update() {
    if (cPopupManager::BackKey())
        OnBack();
}
void cLobbyInterface::SetGameTitle() { m_lbTitle.set_text(g::GetGameVietName(g::_g_strGameCode)); }
void cLobbyInterface::OnBack() { cSocketProcess::req_ExitLobby(); }

static void _rec_LobbyInfo(const R_00_REF_LOBBYINFO01 &message) {
    // Set before the title is told, because SetGameTitle takes no argument and looks the name up
    // by this code.
    g::_g_strGameCode = message.szGAMECODE;
    tell(&cLobbyInterface::SetGameTitle);
}

static void _rec_LobbyMyInfo(const R_00_REF_LOBBYMYINFO01 &message) {
    g::_g_pacLobbyMyInfo = std::make_shared<R_00_REF_LOBBYMYINFO01>(message);
    tell(&OwnBox::SetMyInfo<R_00_REF_LOBBYMYINFO01>, message);
}

static const LobbyHandlers lobby{_rec_LobbyInfo, _rec_LobbyMyInfo};
