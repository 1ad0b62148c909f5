#include "games/common/frame/game_main.hpp"
#include "core/global_infos.hpp"
#include "core/scene_manager.hpp"
#include "engine/scene/real_time.hpp"
#include "engine/scene/stage.hpp"
#include "games/common/frame/notices.hpp"
#include "games/common/show/card.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/socket_process.hpp"
#include "net/game_socket.hpp"
#include "ui/loading.hpp"

static constexpr double ping_interval = 4, longest_silence = 15, longest_pause = 15;
static constexpr int of_the_game = 100; // a family's messages have their numbers from here on; the session's are lower
static constexpr size_t most_early = 32;
static constexpr double patience = 5; // for the answer to my leaving

static Weak<GameMain> current;

GameMain *table() { return current.get(); }

// ---- start and end

void GameMain::created() {
    current = this;
    for (const auto &child : seats->children())
        if (Player *player = child->get<Player>()) {
            player->own_place = int(players.size());
            players.push_back(player);
        }
    Card::set_golden_aces(0);

    on(this, &GameMain::_rec_Ping);
    on(this, &GameMain::_rec_ConnectedError);
    on(this, &GameMain::_rec_SessionID);
    listen_to_chairs();
    static constexpr std::array entries{&GameMain::IntoRoomInfoSet<1>, &GameMain::IntoRoomInfoSet<2>,
                                        &GameMain::IntoRoomInfoSet<3>, &GameMain::IntoRoomInfoSet<4>,
                                        &GameMain::IntoRoomInfoSet<5>, &GameMain::IntoRoomInfoSet<6>,
                                        &GameMain::IntoRoomInfoSet<7>};
    (this->*entries.at(size_t(kind.family - 1)))();
}

static bool bRoomMove = false; // from one table's scene to the next

template <int F> void GameMain::IntoRoomInfoSet() {
    const auto &room = cGlobalInfos::_g_pacIntoRoomOK<F>;
    const auto &me = cGlobalInfos::_g_pacMainMyInfo;
    const int most = kind.chairs.count ? kind.chairs.count : int(players.size());
    const int room_seats = room && room->nMAXUSER > 1 ? std::min<int>(room->nMAXUSER, most) : most;
    seating.enter(room ? room->nSERIAL.v : -1, me ? me->szNICK : "", cGlobalInfos::_g_strLoginID, room_seats);
    moved_in = std::exchange(bRoomMove, false);
    on(this, &GameMain::_rec_IntoRoomOK<F>);
}

template <int F> void GameMain::_rec_IntoRoomOK(const R_INTOROOMOK<F> &message) {
    GameSocket.End();
    cGlobalInfos::_g_pacIntoRoomOK<F> = std::make_shared<R_INTOROOMOK<F>>(message);
    _bBlockSocket = true;
    left = true;
    bRoomMove = true;
    cSceneManager::LoadLevel(stage().scene_name());
}

void GameMain::started() {
    lay_out_seats();
    entering = true;
    entered();
    entering = false;
}

// A notice's button can lead to any other scene.
void GameMain::destroyed() {
    if (left)
        return;
    hang_up();
    cGlobalInfos::_g_bDeathMatch = false;
}

// ---- messages

void GameMain::listen(int id, Part &owner, std::function<void(std::string_view)> call) {
    if (id != 0)
        evtFunc.emplace(id, Handler{owner, std::move(call), entering && id % 10000 > of_the_game});
}

void GameMain::write(int id, std::string body, bool numbered) const {
    if (id != 0 && !_bBlockSocket)
        SubGameSocket.WritePacket(id, std::move(body), numbered);
}

void GameMain::update() {
    if (_bBlockSocket)
        return;
    if (SubGameSocket.m_bdisMessage() || SubGameSocket.m_bfaileMsg())
        return connection_lost();
    Socket_Process();
    my_move.update();
    PingProcess();
}

// Servers say these at a table, too, and it has no use for them.
template <template <int> class... Unshown> static bool any_of(int id, int family) {
    return ((FamilyNumbers<Unshown<1>>::of(family) == id) || ...);
}
static constexpr auto is_unshown =
    any_of<R_CONNECTED, R_CONNECT_OK, R_LEVELGAGE, R_REQ_SENDLIKE, R_SENDTO_TIP, R_CHECKOK>;

// What a game says means nothing until it is known who sits where, so its handlers get it then.
void GameMain::Socket_Process() {
    const auto give = [](const Handler &handler, const std::string &body) {
        if (handler.owner)
            stage().guard([&] { handler.call(body); });
    };
    SubGameSocket.TakePackets([&](const Connection::Packet &packet) {
        const auto [first, last] = evtFunc.equal_range(packet.iProtocol);
        if (first == last && !is_unshown(packet.iProtocol, kind.family))
            log_odd_message(packet.iProtocol, "is unknown");
        for (auto entry = first; entry != last; ++entry)
            if (seating.told || !entry->second.waits)
                give(entry->second, packet.body);
            else
                early.emplace_back(&entry->second, packet.body);
        if (early.size() > most_early)
            early.erase(early.begin(), early.end() - most_early);
        if (seating.told)
            for (const auto &[handler, body] : std::exchange(early, {}))
                give(*handler, body);
    });
}

void GameMain::PingProcess() {
    pingTickCount += stage().delta;
    pingReqCheck += stage().delta;
    if (pingTickCount < ping_interval)
        return;
    pingTickCount = 0;
    if (pingReqCheck > longest_silence)
        connection_lost();
    else if (!awaits_room)
        send(Any<S_PING>{});
}

void GameMain::await_room() {
    awaits_room = true;
    pingReqCheck = 0;
}

void GameMain::_rec_Ping(const Any<R_PING> &) { pingReqCheck = 0; }

void GameMain::_rec_ConnectedError(const Any<R_CONNECT_ERROR> &) { refused(); }

void GameMain::_rec_SessionID(const Any<R_SESSIONID> &message) {
    if (kind.takes_new_password)
        cGlobalInfos::_g_strLoginPassword = message.szSESSIONID;
}

void GameMain::notice_came() {
    asked_to_leave.reset();
    wants_auto = bAuto;
    my_move.open();
}

// ---- pauses

// A minimised client goes on and keeps its line; only what no frame has seen counts.
void GameMain::paused(bool away) {
    const double stood_still = real_time() - stage().now;
    if (away) {
        still_before = still_before.value_or(stood_still);
        return;
    }
    const auto before = std::exchange(still_before, {});
    if (!before || left)
        return;
    if (stood_still - *before > longest_pause)
        away_too_long();
    else
        came_back();
}

void GameMain::away_too_long() { connection_lost(); }

// ---- ways out

void GameMain::refused() { connection_lost(); }

void GameMain::shop_offered() { PANEL_TableShop::Instance->Show(true); }

void GameMain::ask_to_leave() {
    cSocketProcess::_bBookReqShop = false;
    const bool ignored = asked_to_leave && stage().now > *asked_to_leave + patience;
    if (ignored || !SubGameSocket.isActive())
        return DisConnectGotoLobby();
    asked_to_leave = asked_to_leave.value_or(stage().now);
    send(Any<S_OUTTOSESSIONROOM>{});
}

void GameMain::leave_for_the_shop() {
    ask_to_leave();
    cSocketProcess::_bBookReqShop = true;
}

void GameMain::hang_up() {
    if (_bBlockSocket)
        return;
    _bBlockSocket = true;
    SubGameSocket.End();
}

void GameMain::connection_lost() {
    if (left || lost)
        return;
    lost = true;
    hang_up();
    PANEL_Loading::StopLoading();
    PANEL_TableLost::Instance->Show(true);
}

void GameMain::DisConnectGotoLobby() {
    if (left)
        return;
    left = true;
    hang_up();
    cGlobalInfos::_g_bDeathMatch = false;
    const std::string &before = cGlobalInfos::_g_strBeforeScene;
    if (!death_match_started || !cSceneManager::LoadLevel(before))
        cSceneManager::LoadLevel(cGlobalInfos::_g_strLobbySceneName);
}
