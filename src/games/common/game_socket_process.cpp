#include "core/global_functions.hpp"
#include "core/global_infos.hpp"
#include "core/scene_manager.hpp"
#include "core/text_tables.hpp"
#include "engine/scene/stage.hpp"
#include "games/common/connect_info.hpp"
#include "games/common/messages.hpp"
#include "hub/own_box.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/messages_room.hpp"
#include "net/game_socket.hpp"
#include "ui/dialogs/system_message_box.hpp"
#include "ui/loading.hpp"
#include "ui/scroll_message.hpp"

S_CONNECT_INFO<1> connect_info() {
    using Infos = cGlobalInfos;
    const auto channel = Infos::_g_pacGameChannel ? *Infos::_g_pacGameChannel : R_00_RECON_GAMECHANNEL01{};
    return {
        .szID = Infos::_g_strLoginID,
        .szPWD = Infos::_g_strLoginPassword,
        .nCHANNELNO = channel.nCHNO,
        .nOSTYPE = int(Infos::_g_ePlatformCode),
        .nLANG = int(Infos::_g_curLanguage),
        .szVERSION = Infos::_g_strVersion,
        .szPROVIDEID = Infos::_g_strPartnerID,
        .stUSER_ANTE = channel.nUS_ANTE,
        .nUSER_OPT = channel.nUS_OPTIONIDX.v,
        .nUSER_PLAYCNT = channel.nUS_PLAYERCNT.v,
        .nMAKE = channel.nISCREATE,
        .stINFO = {.nROOMNO = channel.nROOMNO,
                   .nRULE1 = channel.nOPTIONIDX.v,
                   .stMIN_BETMONEY = channel.nANTE,
                   .nMAXUSER = channel.nPLAYERCNT},
    };
}

namespace {

constexpr double longest_handshake = 10; // however much the server says meanwhile

enum class Entry { going_on, seated, refused, logged_out, failed };

void say(const std::string &text) { // the login screen is left for the lobby
    const bool leaves = cGlobalInfos::GetSceneCode() == __SCENECODE::LOGIN;
    PANEL_ScrollMessage::ShowMessage({._strMessage = text, .goes_along = leaves});
}

template <int F> void req_ConnectGame() {
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
    SubGameSocket.WritePacket(S_CONNECT_INFO<F>::ID, bytes_of(connect_info()), true);
}

// These games give the room a title: at first its channel's name, then its stakes.
template <int F> constexpr bool titled = F >= 5;

template <int F> void _rec_ConnectedOK(const R_CONNECT_OK<F> &message) {
    if (titled<F>)
        cGlobalInfos::_g_strRoomTitleInfo = message.szCHNNAME;
}

// The table has a seat for the player. What comes next belongs to its scene.
template <int F> Entry _rec_IntoRoomOK(R_INTOROOMOK<F> message) {
    using g = cGlobalInfos;
    const bool from_hub = g::GetSceneCode() == __SCENECODE::MAIN;
    const std::string code = "0" + std::to_string(F);
    if (!cSceneManager::LoadLevel("Game" + code))
        return Entry::failed;
    GameSocket.End();
    g::_g_strGameCode = code;
    g::_g_strBeforeScene = from_hub ? g::_g_strMainSceneName : g::_g_strLobbySceneName;
    if constexpr (titled<F>)
        cGlobalInfos::_g_strRoomTitleInfo = cGlobalFunctions::GetMoneyString(true, message.stANTE.value()) + "G";
    cGlobalInfos::_g_pacIntoRoomOK<F> = std::make_shared<R_INTOROOMOK<F>>(std::move(message));
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
    return Entry::seated;
}

template <int F> Entry _rec_ConnectedError(const R_CONNECT_ERROR<F> &message) {
    if (message.nTYPE == 1)
        say(message.szERRMSG);
    if (message.nTYPE != 0)
        return Entry::refused;
    PANEL_SystemMessageBox::Show({.szMESSAGE = message.szERRMSG,
                                  .nOKBTNACTION = int(__OKBTNACTION::LOADSCENE),
                                  .szNEXTSCENE = cGlobalInfos::_g_strLoginSceneName});
    return Entry::logged_out;
}

template <int F> Entry handle(const Connection::Packet &packet) {
    switch (packet.iProtocol) {
    case R_CONNECTED<F>::ID: req_ConnectGame<F>(); break;
    case R_CONNECT_OK<F>::ID: _rec_ConnectedOK<F>(received<R_CONNECT_OK<F>>(packet.iProtocol, packet.body)); break;
    case R_CONNECT_ERROR<F>::ID:
        return _rec_ConnectedError<F>(received<R_CONNECT_ERROR<F>>(packet.iProtocol, packet.body));
    case R_INTOROOMOK<F>::ID: return _rec_IntoRoomOK<F>(received<R_INTOROOMOK<F>>(packet.iProtocol, packet.body));
    }
    return Entry::going_on;
}
constexpr std::array handlers{handle<1>, handle<2>, handle<3>, handle<4>, handle<5>, handle<6>, handle<7>};

} // namespace

// The way to a table: the lobby server names the table's server, which asks who comes and finds a seat.
class cGameSocketProcess final : public Component {
  public:
    static constexpr bool survivor = true;
    static inline Weak<cGameSocketProcess> Instance;

    void Begin(const R_00_RECON_GAMECHANNEL01 &channel) { entering = start(Enter(channel)); }

    // A connection that no table takes over would keep all later invitations out.
    void scene_loaded() override {
        if (cGlobalInfos::GetSceneCode() == __SCENECODE::LOGIN)
            entering.stop();
        if (!entering.running() && !cGlobalInfos::IsTableScene())
            SubGameSocket.End();
    }

  private:
    Task entering;

    Routine Enter(R_00_RECON_GAMECHANNEL01 channel) {
        const size_t game = size_t(std::atoi(channel.szGAMECODE.c_str())) - 1;
        if (game < handlers.size())
            co_await SubGameSocket.Connect(channel.szIP, channel.nPORT);
        if (SubGameSocket.isActive())
            cGlobalInfos::_g_pacGameChannel = std::make_shared<R_00_RECON_GAMECHANNEL01>(channel);

        const double deadline = stage().now + longest_handshake;
        Entry entry = SocketProcess(game);
        while (entry == Entry::going_on) {
            co_await next_frame();
            entry = stage().now < deadline ? SocketProcess(game) : Entry::failed;
        }
        if (entry == Entry::seated)
            co_return;
        SubGameSocket.End();
        PANEL_Loading::StopLoading();
        if (entry == Entry::failed)
            say(LTEXTUI::get(LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER));
        if (entry == Entry::logged_out || (OwnBox::Instance && OwnBox::Instance->known()))
            co_return;
        // On the way back to a game the lobby server has sent nothing else: the player enters the lobby anew.
        GameSocket.End();
        if (cGlobalInfos::GetSceneCode() == __SCENECODE::LOGIN) {
            cGlobalInfos::_g_strGameCode = channel.szGAMECODE;
            cSceneManager::LoadLevel(cGlobalInfos::_g_strLobbySceneName);
        }
    }

    static Entry SocketProcess(size_t game) {
        Entry entry = Entry::going_on;
        SubGameSocket.TakePackets([&](const Connection::Packet &packet) {
            if (entry == Entry::going_on)
                entry = handlers.at(game)(packet);
        });
        return entry == Entry::going_on && !SubGameSocket.isActive() ? Entry::failed : entry;
    }
};

static void _rec_GameChannel(const R_00_RECON_GAMECHANNEL01 &message) {
    if (SubGameSocket.isActive() || SubGameSocket.isConnecting())
        return;
    if (!cGameSocketProcess::Instance)
        stage().survivors().add("table-entry").add_component<cGameSocketProcess>();
    cGameSocketProcess::Instance->Begin(message);
}
static const LobbyHandlers entry{_rec_GameChannel};
