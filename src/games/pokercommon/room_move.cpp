#include "games/pokercommon/room_move.hpp"
#include "games/common/connect_info.hpp"
#include "games/common/frame/game_main.hpp"
#include "net/game_socket.hpp"
#include "ui/loading.hpp"

COMPONENT(RoomMove);

static constexpr double lock_after_coming = .3, lock_after_move = 3, lock_after_asking = 5; // seconds

void RoomMove::started() {
    locked_until = stage().now + (table()->moved_in ? lock_after_move : lock_after_coming);
    table()->on(this, &RoomMove::_rec_GameMsg);
    table()->on(this, &RoomMove::_rec_RoomMoveOk);
    table()->on(this, &RoomMove::_rec_Connected);
}

void RoomMove::update() {
    const Player *me = table()->my_seat();
    if ((me && me->on_turn()) || stage().now >= locked_until)
        end_wait();
}

void RoomMove::ask() {
    if (stage().now < locked_until)
        return;
    locked_until = stage().now + lock_after_asking;
    waits = true;
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
    table()->ui().SidePopupOff();
    table()->send(S_REQ_MOVEROOM<3>{});
}

void RoomMove::end_wait() {
    if (std::exchange(waits, false))
        PANEL_Loading::StopLoading();
}

void RoomMove::_rec_GameMsg(const Any<R_GAMEMESSAGE> &) { end_wait(); }

void RoomMove::_rec_RoomMoveOk(const R_MOVEOK<3> &move) {
    backupMoveOk = move;
    if (move.nRECONNECT == 0)
        return end_wait();
    waits = false; // this wall stays until the table is left
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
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
