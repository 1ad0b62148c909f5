#include "core/global_infos.hpp"
#include "core/scene_manager.hpp"
#include "engine/basics/log.hpp"
#include "lobbyproto/socket_process.hpp"
#include "net/game_socket.hpp"
#include "tests/ui/dialogs.hpp"
#include "ui/dialogs/questions.hpp"
#include "ui/dialogs/system_message_box.hpp"
#include "ui/hooks.hpp"
#include "ui/loading.hpp"
#include "ui/scroll_message.hpp"
#include "web/java_call_test.hpp"

namespace {

R_00_SHOW_NOTICEMSG01 notice(const char *text, __OKBTNACTION action = __OKBTNACTION::NONE, bool skip = false) {
    R_00_SHOW_NOTICEMSG01 n;
    n.szMESSAGE = text;
    n.nOKBTNACTION = action;
    n.nSKIP = skip;
    n.szNEXTSCENE = "Main";
    n.szOPENURL = "https://portal.example/event?id=7";
    return n;
}

struct Notices : Dialogs {
    std::string done;
    Notices() {
        ui_hooks = {};
        JavaCallTest::activity = [this](auto &method, auto &page) { done += method + " " + page; };
        GameSocket.reconnect = [this] { done += "login"; };
        ui_hooks.show_login_buttons = [this] { done += "buttons"; };
        lobby_hooks.close_minigames = [this] { done += "L"; };
        write("Main", "");
        show("One");
    }
    ~Notices() {
        ui_hooks = {};
        JavaCallTest::activity = JavaCallTest::Desktop;
        lobby_hooks.close_minigames = [] {};
        GameSocket.reconnect = {};
    }
    std::string text() {
        run(.3);
        return shown(box) ? Label(stage.find(box + std::string("/frame/message"))).text() : "";
    }
    void ok() { tap(box + std::string("/frame/ok")); }
    static constexpr const char *box = "dialogs/system-message-box";
};

} // namespace

TEST_F(Notices, AreShownOneAfterTheOther) {
    for (auto n :
         {notice("a"), notice("b", {}, true), notice("b", {}, true), notice("b"), notice("a", {}, true), notice("c")})
        PANEL_SystemMessageBox::Show(n);
    std::string seen;
    for (std::string t = text(); !t.empty() && seen.size() < 9; t = text()) {
        seen += t;
        ok();
    }
    EXPECT_EQ(seen, "abbc");
    EXPECT_EQ(done, "");
}

TEST_F(Notices, DoWhatTheirButtonIsFor) {
    cGlobalInfos::_g_strLoginPassword = "p&w";
    cGlobalInfos::_g_strClientCode = "C1";
    cGlobalInfos::_g_strVersion = "1 2";
    cGlobalInfos::SetPlatform("PC");
    cGlobalInfos::_g_strPartnerID = "P";
    cGlobalInfos::_g_strGameCode = "00";
    const std::string page =
        "https://portal.example/event?id=7&sid=p%26w&ccode=C1&gversion=1%202&platform=PC&partnerid=P&gcode=00";
    using enum __OKBTNACTION;
    const std::pair<__OKBTNACTION, std::string> cases[]{{NONE, ""},
                                                        {SHOW_LOGINUI, "buttons"},
                                                        {OPENURL_BROWSER, "openWeb " + page},
                                                        {OPENURL_WEBVIEW, "openWebClient " + page},
                                                        {RELOGIN, "login"},
                                                        {__OKBTNACTION(8), ""}};
    for (auto &[action, expected] : cases) {
        done.clear();
        PANEL_SystemMessageBox::Show(notice("a", action));
        run(.3);
        EXPECT_EQ(shown(box + std::string("/frame/close")), action == NONE) << int(action);
        ok();
        EXPECT_EQ(done, expected) << int(action);
        EXPECT_EQ(text(), "");
    }
}

TEST_F(Notices, GoOnBehindOneThatNamesNoScreenOfThePortal) {
    const LogCapture log;
    for (const char *scene : {"Nowhere", "Game99", "badge", "Gallery", ""}) {
        auto first = notice("first", __OKBTNACTION::LOADSCENE);
        first.szNEXTSCENE = scene;
        PANEL_SystemMessageBox::Show(first);
        PANEL_SystemMessageBox::Show(notice("second"));
        EXPECT_EQ(text(), "first") << scene;
        ok();
        EXPECT_EQ(text(), "second") << scene;
        ok();
        run(1.2);
        EXPECT_EQ(stage.scene_name(), "One");
    }
}

TEST_F(Notices, OfAFloodTheFirstAndTheNewestAreShown) {
    for (int i = 0; i < 1000; i++) {
        PANEL_SystemMessageBox::Show(notice(std::to_string(i).c_str()));
        PANEL_ScrollMessage::ShowMessage({._strMessage = std::to_string(i), ._fPauseTime = 0});
    }
    std::vector<std::string> seen;
    for (std::string t = text(); !t.empty() && seen.size() < 100; t = text()) {
        seen.push_back(t);
        ok();
    }
    ASSERT_EQ(seen.size(), 32u);
    EXPECT_EQ(seen.front(), "0");
    EXPECT_EQ(seen.back(), "999");
    run(20);
    EXPECT_FALSE(shown("dialogs/scroll-message/line"));
}

TEST_F(Notices, OutliveTheirSceneOnlyIfTheyDoNothing) {
    using enum __OKBTNACTION;
    for (auto n : {notice("go", LOADSCENE), notice("b", RELOGIN), notice("c"), notice("d", EXITPROGRAM)})
        PANEL_SystemMessageBox::Show(n);
    run(.3);
    ok();
    run(1.1);
    EXPECT_EQ(stage.scene_name(), "Main");
    EXPECT_EQ(text(), "c");
    show("One"); // nobody has confirmed it
    EXPECT_EQ(text(), "c");
    ok();
    EXPECT_EQ(text(), "");

    PANEL_SystemMessageBox::Show(notice("e", RELOGIN));
    run(.3);
    cSceneManager::LoadLevel("Main");
    run(.1);
    ok(); // under the closing cover
    run(1);
    EXPECT_EQ(text(), "");
    EXPECT_EQ(done, "");

    PANEL_SystemMessageBox::Show(notice("f"));
    write("Game01", "");
    show("Game01");
    EXPECT_EQ(text(), "") << "none follows the player to a table";
}

TEST_F(Notices, OneThatHasEndedTheSessionCanBeAnsweredAtOnce) {
    PANEL_SystemMessageBox::Show(notice("other"));
    auto last = notice("last", __OKBTNACTION::RELOGIN);
    last.nDISCONNECT = 1;
    PANEL_SystemMessageBox::Show(last);
    PANEL_Loading::EnableShow(LOADING_TYPE::CONNECTING);
    EXPECT_EQ(text(), "last");
    ok();
    EXPECT_EQ(done, "login");
    EXPECT_EQ(text(), "other");
    ok();
    EXPECT_EQ(text(), "other") << "it waits for the circle";
}

TEST_F(Notices, StandAboveThePopupsAndStayWhenTheBackKeyClosesThem) {
    PANEL_SystemMessageBox::Show(notice("a"));
    EXPECT_FALSE(cPopupManager::get().DeleteHighPopup()) << "the key is the screen's";
    PANEL_QuestionTutorial::Instance->Show("", "");
    EXPECT_EQ(text(), "a");
    EXPECT_TRUE(cPopupManager::get().DeleteHighPopup());
    EXPECT_FALSE(PANEL_QuestionTutorial::Instance->IsOpen());
    EXPECT_EQ(text(), "a");
    ok();
    EXPECT_EQ(text(), "");
}

// ---- lines that scroll in

namespace {

struct Lines : Notices {
    using Info = stSCROLLMESSAGE_INFO;
    std::string seen; // each text once, in order
    void watch(double seconds) {
        for (double end = stage.now + seconds; stage.now < end; stage.frame(.02)) {
            const std::string now = shown(line) ? Label(stage.find(line + std::string("/text"))).text() : "";
            if (!now.empty() && !seen.ends_with(now))
                seen += now;
        }
    }
    static constexpr const char *line = "dialogs/scroll-message/line";
};

} // namespace

TEST_F(Lines, WaitForEachOther) {
    for (const char *text : {"a", "b", "c", "b", "a"})
        PANEL_ScrollMessage::ShowMessage({text, 1});
    PANEL_ScrollMessage::ShowMessage({"d", 1}, true);
    watch(8);
    EXPECT_EQ(seen, "adbc");
    EXPECT_FALSE(shown(line));
    PANEL_ScrollMessage::ShowMessage({"a", 1});
    watch(.1);
    EXPECT_EQ(seen, "adbca");
}

TEST_F(Lines, OneThatSendsThePlayerAwayCanBeReadWhereHeArrives) {
    PANEL_ScrollMessage::ShowMessage({"waits", 1});
    PANEL_ScrollMessage::ShowMessage({._strMessage = "away", ._fPauseTime = 1, .goes_along = true});
    show("Two");
    watch(6);
    EXPECT_EQ(seen, "away");
    show("One");
    watch(1);
    EXPECT_EQ(seen, "away");
}

TEST_F(Lines, LeaveEarlyForATap) {
    PANEL_ScrollMessage::ShowMessage({"a", 60});
    run(.1);
    tap(line); // still coming in
    run(3);
    EXPECT_TRUE(shown(line));
    tap(line);
    run(.5);
    EXPECT_FALSE(shown(line));
}

// ---- the loading overlay

TEST_F(Notices, WaitingEndsByItself) {
    cGlobalInfos::_g_fLoadingTime = 10;
    auto hidden_after = [&] {
        double start = stage.now;
        while (PANEL_Loading::IsLoadingActive() && stage.now < start + 60)
            stage.frame(.02);
        return std::round((stage.now - start) * 10) / 10;
    };
    using enum LOADING_TYPE;
    PANEL_Loading::EnableShow(ONLY_CIRCLE);
    EXPECT_EQ(hidden_after(), 10);
    PANEL_Loading::EnableShow(ONLY_CIRCLE);
    run(9);
    PANEL_Loading::EnableShow(ONLY_CIRCLE); // another request
    EXPECT_EQ(hidden_after(), 10);
    PANEL_Loading::AutoHide(2);
    EXPECT_FALSE(PANEL_Loading::IsLoadingActive());
    PANEL_Loading::SetMessage("42%");
    PANEL_Loading::AutoHide(2);
    EXPECT_EQ(hidden_after(), 2);
    PANEL_Loading::EnableShow(LOADING);
    PANEL_Loading::AutoHide(2);
    PANEL_Loading::EnableShow(LOADING);
    PANEL_Loading::PauseLoading();
    run(30);
    PANEL_Loading::ResumeLoading();
    EXPECT_EQ(hidden_after(), 10);
    PANEL_Loading::EnableShow(LOADING);
    PANEL_Loading::PauseLoading();
    PANEL_Loading::EnableShow(LOADING); // is seen again
    EXPECT_GT(stage.find("dialogs/loading")->panel->depth, 0);
}
