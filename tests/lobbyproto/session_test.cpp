#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "core/scene_manager.hpp"
#include "core/text_tables.hpp"
#include "engine/basics/log.hpp"
#include "engine/scene/stage.hpp"
#include "lobbyproto/language_switch.hpp"
#include "lobbyproto/messages_friend.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_lobby.hpp"
#include "lobbyproto/messages_reward.hpp"
#include "lobbyproto/messages_room.hpp"
#include "lobbyproto/messages_session.hpp"
#include "lobbyproto/messages_shop.hpp"
#include "lobbyproto/messages_taixiu.hpp"
#include "lobbyproto/socket_process.hpp"
#include "tests/net/listener.hpp"
#include "tests/temporary_folder.hpp"
#include "web/picture_manager.hpp"
#include <fstream>
#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;
using namespace std::string_literals;

namespace {

// The session in small scenes, and a lobby server that says what a test wants.
struct LobbySession : testing::Test, Listener {
    TemporaryFolder folder;
    Stage stage{nullptr, {}, folder.path};
    std::string seen; // L: the connection is lost, M: the mini-games are closed
    const LobbyHooks before = lobby_hooks;

    LobbySession() {
        for (const char *scene : {"Login", "Main", "Lobby", "Game01", "Tutorial_05"})
            std::ofstream(folder.path / (std::string(scene) + ".xml")) << "<scene/>";
        lobby_hooks = {.connection_lost = [this] { seen += "L"; }, .close_minigames = [this] { seen += "M"; }};
        cGlobalInfos::_g_fPingTime = 10;
        cGlobalInfos::_g_bLogin = false;
        cGlobalInfos::_g_strLoginID = "demo";
        cGlobalInfos::_g_strLoginPassword = "session";
        cSocketProcess::Start();
        show("Login");
    }
    ~LobbySession() {
        GameSocket.End();
        GameSocket.reconnect = {};
        lobby_hooks = before;
    }
    void frame(double seconds = .02) {
        settle(GameSocket);
        stage.frame(seconds);
        settle(GameSocket);
    }
    void run(double seconds) {
        for (double end = stage.now + seconds - 1e-9; stage.now < end;)
            frame();
    }
    void show(const std::string &scene) {
        stage.change_scene(scene);
        frame();
    }
    void connect() {
        GameSocket.Connect("127.0.0.1", port);
        settle(GameSocket);
        ASSERT_TRUE(GameSocket.isActive());
    }
    void log_in() {
        connect();
        send(R_00_CONNECTED{});
        send(R_00_SUCC_LOGIN01{});
        frame();
        heard.clear();
    }
    void ping_time(int milliseconds) { send(R_00_DATA_TIMEOUT{.nWAITPING = milliseconds}); }
    std::vector<int> asked() {
        std::vector<int> ids;
        for (auto &packet : std::exchange(heard, {}))
            ids.push_back(packet.iProtocol);
        return ids;
    }
};

} // namespace

TEST_F(LobbySession, LogsInWhenTheServerGreets) {
    cGlobalInfos::SetPlatform("ANDROID");
    cGlobalInfos::_g_strPushDeviceId = "token";
    Config::setInt(CONFIGIDX::OPTION_PUSH, 0);
    int reconnects = 0;
    GameSocket.reconnect = [&] { ++reconnects; };
    cSocketProcess::req_EnterLobby("01");
    EXPECT_EQ(reconnects, 1);
    show("Game01");
    connect();
    send(R_00_CONNECTED{});
    frame();
    ASSERT_EQ(heard.size(), 1u);
    const auto login = read<S_00_REQ_LOGIN01>(heard[0].body);
    EXPECT_EQ(login.szID + " " + login.szSID, "demo session");
    EXPECT_EQ(login.szDEVICEINFO, "FCMPUSH");
    EXPECT_EQ(login.szPUSHDEVICEID, "");
    EXPECT_EQ(login.nCURSCENECODE, 255);
    EXPECT_EQ(login.nFORCELOGIN, 0);
    EXPECT_EQ(login.szDEVICEID.size(), 32u);
    EXPECT_FALSE(cGlobalInfos::_g_bLogin);
    heard.clear();

    send(R_00_SUCC_LOGIN01{});
    frame();
    EXPECT_TRUE(cGlobalInfos::_g_bLogin);
    ASSERT_EQ(heard.size(), 1u);
    const auto held = read<S_00_REQ_ENTERGAME01>(heard[0].body);
    EXPECT_EQ(held.szGAMECODE, "01");
    EXPECT_EQ(held.nIDX, login.nIDX + 1);
    cGlobalInfos::SetPlatform("PC");
}

TEST_F(LobbySession, TakesOverFromASessionElsewhere) {
    GameSocket.reconnect = [] {};
    log_in();
    cSocketProcess::ResetConnection();
    EXPECT_EQ(seen, "M");
    const auto take_over = [] { cSocketProcess::req_InfoLogin("demo", "session", true); };
    cSocketProcess::req_RecentRoom(); // some screen's, which must not keep it away
    take_over();
    connect();
    send(R_00_CONNECTED{});
    frame();
    ASSERT_EQ(heard.size(), 1u);
    EXPECT_EQ(read<S_00_REQ_LOGIN01>(heard[0].body).nFORCELOGIN, 1);
    send(R_00_SUCC_LOGIN01{});
    frame();
    EXPECT_THAT(asked(), ElementsAre(S_00_REQ_LOGIN01::ID)) << "the login that was held must not follow";

    cSocketProcess::ResetConnection();
    take_over();
    run(1.1); // nobody could be reached, and the player has given up
    connect();
    send(R_00_CONNECTED{});
    frame();
    ASSERT_EQ(heard.size(), 1u);
    EXPECT_EQ(read<S_00_REQ_LOGIN01>(heard[0].body).nFORCELOGIN, 0) << "nobody has asked for it";
}

TEST_F(LobbySession, TakesTenMessagesAFrame) {
    log_in();
    for (int i = 1; i <= 11; ++i)
        i == 5 ? server().send(::frame(cipher, 999, "nobody knows it")) : ping_time(i * 1000);
    frame();
    EXPECT_EQ(cGlobalInfos::_g_fPingTime, 10);
    frame();
    EXPECT_EQ(cGlobalInfos::_g_fPingTime, 11);
}

TEST_F(LobbySession, LogsAnUnknownMessageOnceAndNothingOfItsContent) {
    log_in();
    const LogCapture log;
    for (const int id : {998, int(R_00_REF_PING01::ID), int(R_00_OFF_LOADINGCIRCLE01::ID), 197, 998})
        server().send(::frame(cipher, id, "secret")); // of most of them it matters only that they come, if that
    frame();
    EXPECT_EQ(log.text(), "message 998 of a server is unknown\n");
}

TEST_F(LobbySession, KeepsMessagesDuringEveryChangeOfScene) {
    log_in();
    cGlobalInfos::_g_strGameCode = "05";
    send(R_00_SHOW_SCENE01{.szNEXTSCENE = "Tutorial"});
    ping_time(20'000);
    run(.9);
    EXPECT_EQ(stage.scene_name(), "Login");
    EXPECT_EQ(cGlobalInfos::_g_fPingTime, 10);
    run(.2);
    EXPECT_EQ(stage.scene_name(), "Tutorial_05");
    EXPECT_EQ(cGlobalInfos::_g_fPingTime, 20);

    LogCapture log;
    for (const std::string &nowhere : {""s, "Nowhere"s, "./Main"s, "\0"s}) {
        send(R_00_SHOW_SCENE01{.szNEXTSCENE = nowhere});
        ping_time(int(cGlobalInfos::_g_fPingTime * 1000) + 1000);
        frame();
    }
    EXPECT_EQ(cGlobalInfos::_g_fPingTime, 24);
    run(1.2);
    EXPECT_EQ(stage.scene_name(), "Tutorial_05");

    ping_time(500);
    frame();
    cSceneManager::LoadLevel("Main"); // the client's own
    ping_time(30'000);
    run(.9);
    EXPECT_EQ(cGlobalInfos::_g_fPingTime, .5);
    run(.2);
    EXPECT_EQ(cGlobalInfos::_g_fPingTime, 30);
    EXPECT_EQ(seen, "") << "the wait is no silence";
}

TEST_F(LobbySession, PingsDuringAChangeOfSceneButNotByTheClockOfAnEarlierConnection) {
    log_in();
    run(3.5);
    cSceneManager::LoadLevel("Main");
    run(.7);
    EXPECT_THAT(asked(), ElementsAre(S_00_REQ_PING01::ID));

    run(3.5);
    GameSocket.End();
    frame();
    connect();
    show("Lobby");
    run(1);
    EXPECT_THAT(asked(), IsEmpty()) << "the server has not greeted yet";
}

TEST_F(LobbySession, LoadsNoOtherLayoutForTheServer) {
    const LogCapture log;
    log_in();
    std::ofstream(folder.path / "Gallery.xml") << "<scene/>";
    send(R_00_SHOW_SCENE01{.szNEXTSCENE = "Gallery"});
    run(1.2);
    EXPECT_EQ(stage.scene_name(), "Login");
}

TEST_F(LobbySession, LogsInWithTheSessionThatTheServerGaveLast) {
    log_in();
    send(R_00_REF_AUTHINFO01{"other", "renewed"});
    send(R_00_CONNECTED{});
    frame();
    ASSERT_EQ(heard.size(), 1u);
    EXPECT_EQ(read<S_00_REQ_LOGIN01>(heard[0].body).szID, "other");
    EXPECT_EQ(read<S_00_REQ_LOGIN01>(heard[0].body).szSID, "renewed");
}

TEST_F(LobbySession, PingsAndNoticesSilence) {
    connect();
    run(9.9);
    EXPECT_TRUE(GameSocket.isActive());
    run(.2);
    EXPECT_FALSE(GameSocket.isActive()) << "the server has never greeted";
    EXPECT_THAT(asked(), IsEmpty()) << "before the login";
    EXPECT_EQ(std::exchange(seen, ""), "ML");

    connect();
    send(R_00_CONNECTED{});
    send(R_00_SUCC_LOGIN01{});
    ping_time(6000);
    run(4.1);
    EXPECT_THAT(asked(), ElementsAre(S_00_REQ_LOGIN01::ID, S_00_REQ_PING01::ID));
    send(R_00_REF_PING01{});
    run(4.1);
    EXPECT_THAT(asked(), ElementsAre(S_00_REQ_PING01::ID));
    ping_time(0); // no time at all would end every connection
    run(5.9);
    EXPECT_TRUE(GameSocket.isActive());
    EXPECT_EQ(seen, "");
    run(.2);
    EXPECT_FALSE(GameSocket.isActive());
    EXPECT_EQ(seen, "ML");
}

TEST_F(LobbySession, OffersToConnectAgainInHubAndLobby) {
    bool asking = true;
    lobby_hooks.connecting = [&] { return asking; };
    show("Main");
    log_in();
    server().drop();
    run(6);
    EXPECT_EQ(seen, "");
    asking = false;
    run(2.9);
    EXPECT_EQ(seen, "");
    run(1.2);
    EXPECT_EQ(seen, "L");
    run(4);
    EXPECT_EQ(seen, "LL");
    for (const char *elsewhere : {"Login", "Game01"}) {
        show(elsewhere);
        run(9);
        EXPECT_EQ(seen, "LL");
    }
}

TEST_F(LobbySession, AnswersTheLastPurchaseThatWasLogged) {
    log_in();
    const auto first = cSocketProcess::req_SaveInappLog({.orderId = "1"});
    const auto second = cSocketProcess::req_SaveInappLog({.orderId = "2"});
    frame();
    EXPECT_FALSE(second.ready());
    send(R_00_SUCC_SAVEINAPPLOG01{});
    send(R_00_SUCC_SAVEINAPPLOG01{});
    frame();
    EXPECT_TRUE(second.ready());
    EXPECT_FALSE(first.ready());
}

TEST_F(LobbySession, OffersRequestsThatNoScreenMakes) {
    log_in();
    const auto log_on = [&](const char *platform, size_t receipt) {
        cGlobalInfos::SetPlatform(platform);
        cSocketProcess::req_SaveInappLog(cGlobalInfos::_g_ePlatformCode, "gold", "7", std::string(receipt, 'r'), "app",
                                         "key");
        settle(GameSocket);
        const auto log = read<S_00_REQ_SAVEINAPPLOG01>(std::exchange(heard, {}).back().body);
        EXPECT_EQ(log.szPRODUCTID + log.szORDERID, "gold7");
        return std::tuple(log.szIOS_RECEIPTKEY1.size(), log.szIOS_RECEIPTKEY2.size(),
                          log.szPACKAGENAME + log.szAND_PRODUCTTOKEN);
    };
    EXPECT_EQ(log_on("IOS", 5003), std::tuple(5000u, 3u, ""));
    EXPECT_EQ(log_on("IOS", 9), std::tuple(9u, 0u, ""));
    EXPECT_EQ(log_on("ANDROID", 9), std::tuple(0u, 0u, "appkey"));
    EXPECT_EQ(log_on("PC", 9), std::tuple(0u, 0u, ""));
    run(12);
    EXPECT_THAT(asked(), IsEmpty()) << "no pings meanwhile";
    send(R_00_SUCC_SAVEINAPPLOG01{});
    run(4.2);
    EXPECT_THAT(asked(), ElementsAre(S_00_REQ_PING01::ID));
    log_on("PC", 9);
    GameSocket.End();
    frame();
    log_in();
    run(4.2);
    EXPECT_THAT(asked(), ElementsAre(S_00_REQ_PING01::ID)) << "nobody will answer the purchase any more";

    lobby_hooks.await_money = [this] { seen += "gold"; };
    cSocketProcess::req_AttendReward(2);
    EXPECT_EQ(seen, "gold");
    cSocketProcess::req_PlayDeathMatch(Money::of(500));
    EXPECT_TRUE(std::exchange(cGlobalInfos::_g_bDeathMatch, false));
    cSocketProcess::req_ConsumeOrder({"a", "b"});
    settle(GameSocket);
    EXPECT_THAT(read<S_00_REQ_IABCONSUMEORDER01>(heard.back().body).lORDERIDLIST, ElementsAre("a", "b"));
}

TEST_F(LobbySession, SendsWhatTheScreensAskFor) {
    bool waits = false;
    lobby_hooks.show_loading = [&](bool shown) { waits = shown; };
    log_in();
    const auto sent = [&]<class M>(M) {
        settle(GameSocket);
        EXPECT_EQ(heard.back().iProtocol, M::ID);
        return read<M>(heard.back().body);
    };
    waits = false;
    cSocketProcess::req_SendMessage("nick", "text", true);
    EXPECT_TRUE(std::exchange(waits, false));
    const auto mail = sent(S_00_REQ_SENDMESSAGE01{});
    EXPECT_EQ(mail.szNICK + " " + mail.szMESSAGE, "nick text");
    EXPECT_EQ(mail.nUNBLOCK, 1);

    cSocketProcess::_req_FacebookShareReward_App("person", "code");
    EXPECT_EQ(sent(S_00_REQ_SHAREAPPREWARD01{}).szFACEBOOKIDNO, "person");

    cSocketProcess::req_QuickJoin(4, Money::of(300'000'005), 7);
    const auto room = sent(S_00_REQ_QUICKJOIN01{});
    EXPECT_EQ(room.nPLAYERCOUNT, 4);
    EXPECT_EQ(room.nANTEMONEY.nHI, 3);
    EXPECT_EQ(room.nANTEMONEY.nLO, 5);
    EXPECT_EQ(room.nOPTIONIDX, 7);

    waits = false;
    cSocketProcess::req_TaiXiuBet("nick", BetPosition::XIU, Money::of(100), Money::of(20), "77");
    EXPECT_FALSE(waits);
    const auto bet = sent(S_00_REQ_DS_BET{}).stBET;
    EXPECT_EQ(bet.nBETPOS, 2);
    EXPECT_EQ(bet.stBETMONEY.value(), 100);
    EXPECT_EQ(bet.stBOOKING_BET.value(), 20);
    EXPECT_EQ(Config::getInt(CONFIGIDX::DICE_LASTBET_CHECK), 0);
    EXPECT_EQ(Config::getString(CONFIGIDX::DICE_LASTBET_GAME), "77");
}

TEST_F(LobbySession, FetchesTheOwnPhotoAnewAfterALogin) {
    const TextureP photo(TextureP(), reinterpret_cast<const Texture *>(this)); // never drawn
    cGlobalInfos::_g_pacMainMyInfo = std::make_shared<R_00_REF_MAINMYINFO01>();
    cGlobalInfos::_g_pacMainMyInfo->stPHOTO.szPHOTO = "me.png";
    log_in();
    for (const char *from : {"Lobby", "Login"}) {
        show(from);
        cPictureManager::TexListAdd("me.png", photo, false);
        send(R_00_SHOW_SCENE01{.szNEXTSCENE = "Main"});
        frame();
        EXPECT_EQ(bool(cPictureManager::TexListFind("me.png", false)), from == std::string("Lobby"));
        run(1.2);
    }
    cGlobalInfos::_g_pacMainMyInfo = nullptr;
}

TEST_F(LobbySession, ChangesTheLanguageWhenTheServerAgrees) {
    log_in();
    LTEXTUI::Reset(1);
    const std::string vietnamese = LTEXTUI::get(LTEXTUIIDX::T_LOGIN);
    cTest &button = stage.scene().add().add_component<cTest>();
    for (const int wanted : {0, 1}) {
        button.OnLang();
        frame();
        EXPECT_EQ(read<S_00_REQ_CHANGELANG>(heard.back().body).nLANGCODE, wanted);
        EXPECT_EQ(LTEXTUI::get(LTEXTUIIDX::T_LOGIN) == vietnamese, wanted == 0) << "not yet";
        send(R_00_REF_CHANGELANG{wanted});
        frame();
        EXPECT_EQ(LTEXTUI::get(LTEXTUIIDX::T_LOGIN) == vietnamese, wanted == 1);
    }
}
