#include "core/global_infos.hpp"
#include "core/scene_manager.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_reward.hpp"
#include "lobbyproto/messages_session.hpp"
#include "lobbyproto/socket_process.hpp"
#include "tests/net/listener.hpp"
#include "tests/ui/dialogs.hpp"
#include "ui/dialogs/questions.hpp"
#include "ui/loading.hpp"
#include "ui/popup_manager.hpp"
#include "ui/scroll_message.hpp"
#include "web/java_call_test.hpp"
#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// What the player sees of a connection to a lobby server that says what a test wants.
struct ConnectionDialogs : Dialogs, Listener {
    int reconnects = 0;
    ConnectionDialogs() {
        for (const char *scene : {"Login", "Main", "Lobby"})
            write(scene, "");
        cGlobalInfos::_g_fPingTime = 10;
        cGlobalInfos::_g_strGameCode = "03";
        GameSocket.reconnect = [this] { ++reconnects; };
        cSocketProcess::Start();
        show("Main");
    }
    ~ConnectionDialogs() {
        GameSocket.End();
        GameSocket.reconnect = {};
    }
    void connect() {
        GameSocket.Connect("127.0.0.1", port);
        settle(GameSocket);
        send(R_00_CONNECTED{});
        send(R_00_SUCC_LOGIN01{});
        pass(.1);
    }
    void pass(double seconds) {
        for (double end = stage.now + seconds - 1e-9; stage.now < end;) {
            settle(GameSocket);
            stage.frame(.02);
        }
        settle(GameSocket);
    }
    static constexpr const char *lost = "dialogs/ping-disconnect", *taken = "dialogs/reconnect",
                                *notice = "dialogs/system-message-box", *line = "dialogs/scroll-message/line";
};

} // namespace

TEST_F(ConnectionDialogs, LeadBackWhereThePlayerWas) {
    connect();
    server().drop();
    pass(4.2);
    ASSERT_TRUE(shown(lost));
    tap(std::string(lost) + "/frame/yes");
    EXPECT_EQ(reconnects, 1);
    EXPECT_TRUE(PANEL_Loading::IsLoadingActive());
    heard.clear();
    connect(); // before the login screen is there
    pass(1);
    ASSERT_EQ(heard.size(), 2u);
    EXPECT_EQ(read<S_00_REQ_LOGIN01>(heard[0].body).nCURSCENECODE, __SCENECODE::LOGIN);
    EXPECT_EQ(heard[1].iProtocol, S_00_REQ_ENTERGAME01::ID);
    send(R_00_SHOW_SCENE01{.szNEXTSCENE = "Main"});
    pass(1.2);
    EXPECT_EQ(stage.scene_name(), "Main");
    EXPECT_FALSE(shown(lost));

    show("Lobby");
    server().drop();
    pass(4.2);
    ASSERT_TRUE(shown(lost));
    tap(std::string(lost) + "/frame/yes");
    EXPECT_EQ(reconnects, 2);
    heard.clear();
    connect();
    pass(1);
    ASSERT_EQ(heard.size(), 2u);
    EXPECT_EQ(read<S_00_REQ_LOGIN01>(heard[0].body).nCURSCENECODE, __SCENECODE::LOBBY);
    EXPECT_EQ(read<S_00_REQ_ENTERGAME01>(heard[1].body).szGAMECODE, "03");
    pass(1.2);
    EXPECT_EQ(stage.scene_name(), "Lobby");

    server().drop();
    pass(4.2);
    tap(std::string(lost) + "/frame/no");
    pass(1.2);
    EXPECT_EQ(stage.scene_name(), "Login");
    EXPECT_EQ(reconnects, 2);
}

TEST_F(ConnectionDialogs, LeadFromALobbyThatWasNeverNamedToTheHub) {
    cGlobalInfos::_g_strGameCode = "00";
    show("Lobby");
    connect();
    ASSERT_FALSE(heard.empty());
    EXPECT_EQ(read<S_00_REQ_LOGIN01>(heard[0].body).nCURSCENECODE, __SCENECODE::LOGIN);
}

TEST_F(ConnectionDialogs, OpenInTheSceneThatComesAfterYes) {
    pass(4.5);
    tap(std::string(lost) + "/frame/yes");
    GameSocket.Connect("127.0.0.1", port);
    settle(GameSocket);
    send(R_00_CONNECTED{});
    send(R_00_SHOW_ALREADYCONNECTED01{.szMESSAGE = "elsewhere"});
    server().finish();
    pass(2);
    EXPECT_EQ(stage.scene_name(), "Login");
    EXPECT_TRUE(shown(taken));
}

TEST_F(ConnectionDialogs, GoWithANewLogin) {
    connect();
    send(R_00_SHOW_NOTICEMSG01{.nOKBTNACTION = int(__OKBTNACTION::RELOGIN), .nDISCONNECT = 1});
    pass(5);
    ASSERT_TRUE(shown(lost)) << "behind the notice";
    cSocketProcess::req_DMBtnState(1);
    EXPECT_EQ(reconnects, 0) << "a countdown that ends";
    tap(std::string(notice) + "/frame/ok");
    EXPECT_EQ(reconnects, 1);
    connect();
    pass(1.5);
    EXPECT_FALSE(shown(lost));
    EXPECT_EQ(stage.scene_name(), "Main");
}

TEST_F(ConnectionDialogs, TakeTheAccountBack) {
    connect();
    send(R_00_SHOW_ALREADYCONNECTED01{.nBTN_CHANGEPASS = int(__BTNSTATE::ENABLE), .szMESSAGE = "elsewhere"});
    pass(6);
    EXPECT_FALSE(GameSocket.isActive());
    EXPECT_TRUE(shown(taken));
    EXPECT_FALSE(shown(lost)) << "one question at a time";
    tap(std::string(taken) + "/frame/reconnect");
    EXPECT_EQ(reconnects, 1);
    heard.clear();
    connect();
    ASSERT_EQ(heard.size(), 1u);
    EXPECT_EQ(read<S_00_REQ_LOGIN01>(heard[0].body).nFORCELOGIN, 1);
    pass(.3);
    EXPECT_FALSE(shown(taken));
}

TEST_F(ConnectionDialogs, TheirCrossesSayNo) {
    connect();
    send(R_00_SHOW_ALREADYCONNECTED01{.nBTN_CHANGEPASS = int(__BTNSTATE::ENABLE)});
    pass(.5);
    tap(std::string(taken) + "/frame/close");
    pass(.5);
    EXPECT_FALSE(shown(taken));
    pass(4.2);
    tap(std::string(lost) + "/frame/close");
    pass(1.2);
    EXPECT_EQ(stage.scene_name(), "Login");
    EXPECT_EQ(reconnects, 0);
}

TEST_F(ConnectionDialogs, OnlyTheButtonsOfTheReviewAnswerIt) {
    write("Main", R"(<include file="hub-dialogs" name="hub"/>)");
    show("Main");
    connect();
    const std::pair<std::string, std::vector<int>> cases[] = {
        {"next", {160}}, {"close", {160}}, {"review", {S_00_REQ_APPREVIEWREWARD01::ID}}, {"", {}}};
    for (const auto &[button, expected] : cases) {
        PANEL_Loading::StopLoading();
        PANEL_QuestionReview::Instance->Show("");
        pass(.3);
        heard.clear();
        if (button.empty())
            cPopupManager::get().DeleteHighPopup();
        else
            tap(PANEL_QuestionReview::Instance->object()->find("frame/" + button)->canvas_position());
        pass(.3);
        std::vector<int> asked;
        for (const auto &packet : heard)
            asked.push_back(packet.iProtocol);
        EXPECT_EQ(asked, expected) << button;
        EXPECT_FALSE(PANEL_QuestionReview::Instance->IsOpen());
    }
}

TEST_F(ConnectionDialogs, ThePushTokenIsAwaitedVisibly) {
    cGlobalInfos::SetPlatform("ANDROID");
    cGlobalInfos::_g_strPushDeviceId = "";
    Config::setInt(CONFIGIDX::OPTION_PUSH, 1);
    const auto device = std::exchange(JavaCallTest::activity, [](auto &, auto &) {});
    write("Login", R"(<object class="LoginGetFCM"/>)");
    show("Login");
    EXPECT_TRUE(PANEL_Loading::IsLoadingActive());
    JavaCallTest::Receive("RecFCMToken", "token");
    run(.1);
    EXPECT_FALSE(PANEL_Loading::IsLoadingActive());
    EXPECT_EQ(std::exchange(cGlobalInfos::_g_strPushDeviceId, ""), "token");
    JavaCallTest::activity = device;
    cGlobalInfos::SetPlatform("PC");
}

TEST_F(ConnectionDialogs, ShowWhatTheServerSays) {
    const auto say = [&](__MESSAGEFORM form, bool skip, bool ends) {
        R_00_SHOW_NOTICEMSG01 n{.nMESSAGEFORM = int(form), .nSKIP = skip, .szMESSAGE = "text"};
        n.nDISCONNECT = ends;
        n.nCLOSESEC = 1;
        n.szJACKPOT_MESSAGE = "jackpot";
        send(n);
        pass(.4);
    };
    const auto text = [&] { return Label(stage.find(std::string(line) + "/text")).text(); };
    connect();
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
    send(R_00_OFF_LOADINGCIRCLE01{});
    pass(.1);
    EXPECT_FALSE(PANEL_Loading::IsLoadingActive());

    say(__MESSAGEFORM::TOPSCROLL, false, false);
    EXPECT_TRUE(shown(line));
    EXPECT_EQ(text(), "text");
    say(__MESSAGEFORM::JACKPOT, false, false);
    pass(1.2);
    EXPECT_EQ(text(), "jackpot");
    pass(2);
    EXPECT_FALSE(shown(notice));
    say(__MESSAGEFORM::POPUP, false, false);
    EXPECT_TRUE(shown(notice));
    EXPECT_TRUE(GameSocket.isActive());
    say(__MESSAGEFORM::QUEST, false, true);
    EXPECT_FALSE(shown(line));
    EXPECT_FALSE(GameSocket.isActive());

    connect();
    say(__MESSAGEFORM::TOPSCROLL, false, true);
    EXPECT_FALSE(GameSocket.isActive());
    connect();
    pass(3);
    EXPECT_FALSE(shown(line));
    EXPECT_TRUE(GameSocket.isActive()) << "the line has ended an earlier session, not this one";
}
