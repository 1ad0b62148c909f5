// Offered, but nothing calls it.
#include "ui/dialogs/reconnect_questions.hpp"
#include "lobbyproto/requests.hpp"

COMPONENT(PANEL_NetReconnector);
COMPONENT(PANEL_QuestionReconnectGame);

void PANEL_QuestionReconnectGame::Show(const R_00_SHOW_RECONNECTGAME01 &info) {
    m_lbMessage.set_text(info.szMESSAGE);
    PopupPanel::Show(true);
}

// Both buttons come here, ok with true and no with false. Closing in another way doesn't, and so
// sends no answer from here.
void PANEL_QuestionReconnectGame::Answer(bool nReconnect) {
    LobbyRequests::_req_GameReconnect(nReconnect);
    OnClose();
}
