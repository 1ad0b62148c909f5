#include "lobbyproto/socket_process.hpp"
#include "core/global_infos.hpp"
#include "core/scene_manager.hpp"
#include "engine/scene/stage.hpp"
#include "lobbyproto/handlers.hpp"
#include "net/game_socket.hpp"

static constexpr double ping_interval = 4, before_the_login = -std::numeric_limits<double>::infinity();

void cSocketProcess::Start() {
    if (!Instance)
        stage().survivors().add("lobby-session").add_component<cSocketProcess>();
}

void cSocketProcess::Reconnect() {
    if (!GameSocket.isActive() && GameSocket.reconnect)
        GameSocket.reconnect();
}

void cSocketProcess::ResetConnection() {
    GameSocket.End();
    lobby_hooks.close_minigames();
}

void cSocketProcess::update() {
    if (!GameSocket.isActive()) {
        _bProcessPing = true;
        _fPingReqCheck = 0;
        _fSendPingTime = before_the_login;
    }
    PingProcess();
    if (!cSceneManager::Fading())
        DisPingProcess();
    SocketProcess();
}

void cSocketProcess::SocketProcess() {
    GameSocket.TakePackets([this](const Connection::Packet &packet) {
        _fPingReqCheck = 0;
        const auto handler = LobbyHandlers::all().find(packet.iProtocol);
        if (handler != LobbyHandlers::all().end())
            handler->second(packet.body);
        else
            log_odd_message(packet.iProtocol, "is unknown");
    });
}

void cSocketProcess::PingProcess() {
    if (!_bProcessPing)
        return;
    if (!cSceneManager::Fading()) // what waits for the next scene is no silence
        _fPingReqCheck += stage().delta;
    _fSendPingTime += stage().delta;
    if (_fSendPingTime > ping_interval) {
        _fSendPingTime = 0;
        req_Ping();
    }
    if (_fPingReqCheck > cGlobalInfos::_g_fPingTime) {
        ResetConnection();
        lobby_hooks.connection_lost();
    }
}

void cSocketProcess::DisPingProcess() {
    if ((_fDisPingProcess += stage().delta) < 1)
        return;
    _fDisPingProcess = 0;
    if (GameSocket.isActive() || GameSocket.isConnecting() || lobby_hooks.connecting())
        return;
    GameSocket.End();
    if (++_nDisPingReqCheck <= 3)
        return;
    _nDisPingReqCheck = 0;
    const __SCENECODE scene = cGlobalInfos::GetSceneCode();
    if (scene == __SCENECODE::MAIN || scene == __SCENECODE::LOBBY)
        lobby_hooks.connection_lost();
}

void cSocketProcess::scene_loaded() {
    _bProcessPing = true;
    _nDisPingReqCheck = 0;
}

void cSocketProcess::quitting() {
    GameSocket.End();
    SubGameSocket.End();
}
