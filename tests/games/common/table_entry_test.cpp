#include "core/global_infos.hpp"
#include "core/scene_manager.hpp"
#include "core/text_tables.hpp"
#include "engine/basics/log.hpp"
#include "games/common/messages.hpp"
#include "hub/own_box.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/messages_lobby.hpp"
#include "lobbyproto/messages_room.hpp"
#include "lobbyproto/socket_process.hpp"
#include "login/web_login.hpp"
#include "tests/net/listener.hpp"
#include "tests/peer/visitor.hpp"
#include "tests/ui/dialogs.hpp"
#include "ui/loading.hpp"

namespace {

struct TableConnection : Dialogs {
    TableConnection() {
        for (const char *scene :
             {"Login", "Main", "Lobby", "Game01", "Game02", "Game03", "Game04", "Game05", "Game06", "Game07"})
            write(scene, "");
        cGlobalInfos::_g_fPingTime = 10;
        cSocketProcess::Start();
        show("Lobby");
    }
    ~TableConnection() {
        GameSocket.End();
        SubGameSocket.End();
    }
};

struct RefusedTableConnection : TableConnection, Listener {
    void pass(double seconds) {
        for (double end = stage.now + seconds - 1e-9; stage.now < end; stage.frame(.02))
            settle(SubGameSocket);
    }
    void enter(const std::string &game) {
        PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
        const R_00_RECON_GAMECHANNEL01 way{.szIP = "127.0.0.1", .nPORT = port, .nCHNO = 7, .szGAMECODE = game};
        LobbyHandlers::all().at(way.ID)(bytes_of(way));
        pass(.1);
    }
    bool in_lobby() {
        pass(1.2);
        return stage.scene_name() == "Lobby" && !SubGameSocket.isActive() && !PANEL_Loading::IsLoadingActive();
    }
};

template <int F> void enter_table(TableConnection &test) {
    const std::string game = "0" + std::to_string(F);
    SCOPED_TRACE(game);
    peer::Servers servers;
    const auto run = [&](double seconds) {
        for (double end = test.stage.now + seconds; test.stage.now < end; test.stage.frame(.02))
            do
                servers.poll(test.stage.now);
            while (GameSocket.busy() || SubGameSocket.busy() || servers.busy());
    };
    const std::string login = value(get(servers, "/mobile_renew/login_mproc.html?userid=demo&passwd=demo123")),
                      way = value(get(servers, "/mobile_renew/gamecnnt_mproc.html"));
    cGlobalInfos::_g_strLoginID = login.substr(0, login.find('|'));
    cGlobalInfos::_g_strLoginPassword = login.substr(login.find('|') + 1);
    GameSocket.Connect("localhost", std::stoi(way.substr(way.rfind('|') + 1)));
    run(1.5);
    cSocketProcess::req_CompleteCheckAsset(game);
    run(1.5);
    ASSERT_EQ(test.stage.scene_name(), "Lobby");
    cSocketProcess::req_QuickJoin(0, Money::of(500), 0);
    run(1.5);

    EXPECT_EQ(test.stage.scene_name(), "Game" + game);
    EXPECT_EQ(cGlobalInfos::_g_strBeforeScene, "Lobby");
    EXPECT_FALSE(GameSocket.isActive());
    ASSERT_TRUE(cGlobalInfos::_g_pacIntoRoomOK<F>);
    EXPECT_EQ(cGlobalInfos::_g_pacIntoRoomOK<F>->nNO, cGlobalInfos::_g_pacGameChannel->nROOMNO);
    if (F >= 5)
        EXPECT_EQ(cGlobalInfos::_g_strRoomTitleInfo, "500G");
    SubGameSocket.send(S_GAMESYNC<F>{});
    run(.1);
    const auto packet = SubGameSocket.GetPacket();
    ASSERT_TRUE(packet);
    EXPECT_EQ(packet->iProtocol, R_CHAIRSTATE<F>::ID);
    SubGameSocket.End();
    EXPECT_TRUE(servers.complaints().empty()) << servers.complaints().front();
}

} // namespace

TEST_F(TableConnection, LeadsToTheTablesOfAllGames) {
    enter_table<1>(*this);
    enter_table<2>(*this);
    enter_table<3>(*this);
    enter_table<4>(*this);
    enter_table<5>(*this);
    enter_table<6>(*this);
    enter_table<7>(*this);
}

TEST_F(RefusedTableConnection, TellsTheTableWhatThePlayerAskedFor) {
    const R_00_RECON_GAMECHANNEL01 way{
        .szIP = "127.0.0.1", .nPORT = port, .nCHNO = 7, .nPLAYERCNT = 4, .szGAMECODE = "03", .nUS_PLAYERCNT = 5};
    LobbyHandlers::all().at(way.ID)(bytes_of(way));
    pass(.1);
    send(R_CONNECTED<3>{});
    pass(.1);
    ASSERT_FALSE(heard.empty());
    EXPECT_EQ(read<S_CONNECT_INFO<3>>(heard.back().body).nUSER_PLAYCNT, 5);
}

TEST_F(RefusedTableConnection, LeavesThePlayerInTheLobby) {
    const auto refuse = [&](int type) {
        enter("03");
        send(R_CONNECTED<3>{});
        send(R_CONNECT_ERROR<3>{type, "full", 0});
        EXPECT_TRUE(in_lobby()) << type;
    };
    refuse(1);
    EXPECT_TRUE(shown("dialogs/scroll-message/line"));
    EXPECT_FALSE(shown("dialogs/system-message-box"));
    refuse(2);
    EXPECT_FALSE(shown("dialogs/system-message-box"));
    refuse(0);
    EXPECT_TRUE(shown("dialogs/system-message-box"));
    tap("dialogs/system-message-box/frame/ok");
    run(1.2);
    EXPECT_EQ(stage.scene_name(), "Login");
    show("Lobby");

    LogCapture log;
    std::filesystem::remove(folder.path / "Game06.xml");
    enter("06");
    send(R_CONNECT_OK<6>{.szCHNNAME = "VIP"});
    pass(.1);
    EXPECT_EQ(cGlobalInfos::_g_strRoomTitleInfo, "VIP");
    send(R_INTOROOMOK<6>{});
    EXPECT_TRUE(in_lobby()) << "there is no such table";
    enter("99");
    EXPECT_TRUE(in_lobby());

    enter("01");
    server().drop();
    EXPECT_TRUE(in_lobby());
    enter("01");
    for (int second = 0; second < 9; second++) {
        send(R_CONNECT_OK<1>{});
        pass(1);
    }
    EXPECT_TRUE(SubGameSocket.isActive());
    pass(1);
    EXPECT_TRUE(in_lobby()) << "the server talks, and never admits";

    enter("01");
    cSceneManager::LoadLevel("Login");
    send(R_INTOROOMOK<1>{});
    pass(2.5);
    EXPECT_EQ(stage.scene_name(), "Login") << "the player has left the portal meanwhile";
    EXPECT_FALSE(SubGameSocket.isActive());
    show("Lobby");

    ports.refuse(port);
    enter("01");
    EXPECT_TRUE(in_lobby());
}

TEST_F(RefusedTableConnection, WhatFollowsTheEntryIsThereInTheTablesFirstFrame) {
    enter("03");
    send(R_INTOROOMOK<3>{});
    send(R_PING<3>{});
    for (int frame = 0; frame < 60 && stage.scene_name() != "Game03"; frame++)
        pass(.02);
    std::vector<int> taken;
    SubGameSocket.TakePackets([&](const Connection::Packet &packet) { taken.push_back(packet.iProtocol); });
    EXPECT_EQ(taken, std::vector{R_PING<3>::ID});
}

TEST_F(RefusedTableConnection, EachConnectionEndsWhereItHasNoScreen) {
    cGlobalInfos::_g_strLoginID = "demo";
    enter("03");
    send(R_INTOROOMOK<3>{});
    pass(1.2);
    ASSERT_EQ(stage.scene_name(), "Game03");
    webConnectInfo::GetConnectInfo("demo");
    EXPECT_FALSE(webConnectInfo::_bIsProcess()) << "no login to the lobby from a table";

    cSceneManager::LoadLevel("Lobby");
    SubGameSocket.Connect("127.0.0.1", port); // as a move to another room does, after its wait
    pass(.5);
    ASSERT_TRUE(SubGameSocket.isActive());
    pass(.7);
    EXPECT_FALSE(SubGameSocket.isActive());
}

TEST_F(RefusedTableConnection, TellsThePlayerOfAServerThatIsSilentOrDown) {
    const auto told = [&] {
        const bool seen =
            shown("dialogs/scroll-message/line") && Label(stage.find("dialogs/scroll-message/line/text")).text() ==
                                                        LTEXTUI::get(LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER);
        pass(6);
        return seen;
    };
    enter("01");
    pass(10);
    EXPECT_TRUE(told());
    enter("01");
    send(R_CONNECT_ERROR<1>{2, "", 0});
    pass(.1);
    EXPECT_FALSE(told()) << "a refusal speaks for itself";
    ports.refuse(port);
    enter("01");
    EXPECT_TRUE(told());
}

TEST_F(RefusedTableConnection, OnlyALobbyThatHasSaidSomethingStaysAsItIs) {
    write("Lobby", R"(<include file="own-box" name="me"/>)");
    peer::Ports lobby;
    struct Silence : peer::Talk {
        size_t take(std::string_view bytes) override { return bytes.size(); }
    };
    const int lobby_port = lobby.listen(0, [](peer::Line &) { return std::make_unique<Silence>(); });
    const struct {
        const char *scene, *game;
        bool told, connected;
    } cases[] = {
        {"Lobby", "01", true, true},    // an invitation that comes to nothing
        {"Lobby", "01", false, false},  // the second loss on the way back to a game: the player is asked what to do
        {"Login", "03", false, false}}; // the first one, right after the login
    for (const auto &[scene, game, told, connected] : cases) {
        SCOPED_TRACE(fmt::format("{} {}", scene, told));
        show(scene);
        cGlobalInfos::_g_strGameCode = "01";
        GameSocket.Connect("127.0.0.1", lobby_port);
        while (GameSocket.isConnecting())
            lobby.poll(0);
        if (told)
            OwnBox::Instance->SetMyInfo(R_00_REF_LOBBYMYINFO01{.szNICK = "Minh Anh"});
        enter("03");
        server().drop();
        pass(1.5);
        EXPECT_EQ(stage.scene_name(), "Lobby");
        EXPECT_EQ(cGlobalInfos::_g_strGameCode, game);
        EXPECT_EQ(GameSocket.isActive(), connected);
    }

    show("Login");
    enter("03");
    send(R_CONNECT_ERROR<3>{1, "The game is over", 0});
    pass(2.5);
    EXPECT_EQ(stage.scene_name(), "Lobby");
    EXPECT_EQ(text("dialogs/scroll-message/line/text"), "The game is over");
    show("Login");
    enter("03");
    send(R_CONNECT_ERROR<3>{0, "Log in again", 0});
    pass(2.5);
    EXPECT_EQ(stage.scene_name(), "Login");
    EXPECT_TRUE(shown("dialogs/system-message-box")) << "it would end with its scene";

    show("Login");
    enter("03");
    send(R_INTOROOMOK<3>{});
    pass(1.2);
    EXPECT_EQ(stage.scene_name(), "Game03");
    EXPECT_EQ(cGlobalInfos::_g_strBeforeScene, "Lobby") << "a death match ends there, not at the login";
}

TEST_F(RefusedTableConnection, TakesTenMessagesAFrameAndWaitsVisibly) {
    enter("01");
    PANEL_Loading::StopLoading();
    for (int i = 0; i < 25; i++)
        send(R_CONNECT_OK<1>{});
    send(R_CONNECTED<1>{});
    pass(.04);
    EXPECT_FALSE(PANEL_Loading::IsLoadingActive());
    pass(.02);
    EXPECT_TRUE(PANEL_Loading::IsLoadingActive());
}
