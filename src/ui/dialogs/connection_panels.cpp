/*
 * Turns the buttons of two connection dialogs into requests, scene changes and hooks. Both answers
 * of the first go through Leave, which closes it, shows the loading circle and loads a scene. The
 * second arranges its buttons anew at each Show.
 */
#include "ui/dialogs/connection_panels.hpp"
#include "core/global_infos.hpp"
#include "core/scene_manager.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/hooks.hpp"
#include "ui/loading.hpp"

COMPONENT(PANEL_PingDisconnect);
COMPONENT(PANEL_Reconnect);

void PANEL_PingDisconnect::Leave(const std::string &scene) {
    // OnClose would count as a no here and come back to Leave without end.
    Withdraw();
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
    cSceneManager::LoadLevel(scene);
}

void PANEL_PingDisconnect::PingReconnetYes() {
    const bool in_lobby = cGlobalInfos::GetSceneCode() == __SCENECODE::LOBBY;
    Leave(in_lobby ? cGlobalInfos::_g_strLobbySceneName : cGlobalInfos::_g_strLoginSceneName);
    cSocketProcess::req_EnterLobby(cGlobalInfos::_g_strGameCode); // brings the connection back
}

void PANEL_PingDisconnect::PingReconnetNo() { Leave(cGlobalInfos::_g_strLoginSceneName); }

void PANEL_Reconnect::created() {
    PopupPanel::created();
    // Kept from the layout, since Show moves the button to 0 when it stands alone.
    beside = m_btnReconnect->position.x;
}

void PANEL_Reconnect::Show(__BTNSTATE nPasswordState, const std::string &strMessage) {
    m_lbMsg.set_text(strMessage);
    const bool may_change = nPasswordState != __BTNSTATE::INVISIBLE;
    m_btnChangePassword.set_active(may_change);
    m_btnChangePassword.set_enabled(nPasswordState != __BTNSTATE::DISABLE);
    m_btnClose.set_active(may_change);
    m_btnReconnect->position.x = may_change ? beside : 0;
    PopupPanel::Show(true);
}

void PANEL_Reconnect::OnReconnect() {
    // Closes without the hook for the login buttons, which OnClose would run.
    Withdraw();
    cSocketProcess::req_InfoLogin(cGlobalInfos::_g_strLoginID, cGlobalInfos::_g_strLoginPassword, true);
}

void PANEL_Reconnect::OnChangePassword() { ask(ui_hooks.change_password); }

void PANEL_Reconnect::OnClose() {
    ask(ui_hooks.show_login_buttons);
    PopupPanel::OnClose();
}
