#include "games/pokercommon/room_move.hpp"
#include "games/common/connect_info.hpp"
#include "games/common/frame/game_main.hpp"
#include "net/game_socket.hpp"
#include "ui/loading.hpp"

COMPONENT(RoomMove);

void RoomMove::started() {
    table()->on(this, &RoomMove::_rec_RoomMoveOk);
    table()->on(this, &RoomMove::_rec_Connected);
}

void RoomMove::_rec_RoomMoveOk(const R_MOVEOK<3> &move) {
    backupMoveOk = move;
    if (move.nRECONNECT == 0)
        return PANEL_Loading::StopLoading();
    SubGameSocket.End();
    table()->await_room();
    connecting.stop();
    connecting = start(DealyConnect());
}

Routine RoomMove::DealyConnect() {
    co_await seconds(3);
    co_await SubGameSocket.Connect(backupMoveOk.szIP, backupMoveOk.nPORT);
    if (!SubGameSocket.isActive())
        table()->connection_lost();
}

void RoomMove::_rec_Connected(const Any<R_CONNECTED> &) {
    Any<S_CONNECT_INFO> info = connect_info();
    info.nCHANNELNO = backupMoveOk.nCHNO;
    info.stUSER_ANTE = backupMoveOk.stUSER_ANTE;
    info.nUSER_OPT = backupMoveOk.nUSER_OPT;
    info.nUSER_PLAYCNT = backupMoveOk.nUSER_PLAYCNT;
    info.nMAKE = backupMoveOk.nMAKE;
    info.stINFO.nROOMNO = backupMoveOk.nROOMNO;
    info.nROOMMOVE = 1;
    info.nFROMCHANNEL = backupMoveOk.nFROMCHANNEL;
    table()->send(info);
}
