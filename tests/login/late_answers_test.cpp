#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "core/scene_manager.hpp"
#include "core/sound_manager.hpp"
#include "core/text_tables.hpp"
#include "engine/device/get.hpp"
#include "engine/device/options.hpp"
#include "lobbyproto/messages_free_gold.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_session.hpp"
#include "lobbyproto/socket_process.hpp"
#include "login/facebook_photo.hpp"
#include "login/passwords.hpp"
#include "login/web_login.hpp"
#include "peer/http.hpp"
#include "tests/net/listener.hpp"
#include "tests/ui/dialogs.hpp"
#include "ui/loading.hpp"
#include "web/www_manager.hpp"
#include <fmt/format.h>
#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// The login screen of a portal whose pages take 15 seconds, longer than the circle turns.
struct LateAnswers : Dialogs, Listener {
    static constexpr double circle = 10;
    double held = 15;
    std::string picture;            // at Facebook
    std::vector<std::string> asked; // the pages
    std::string password = "old";   // of who changes it
    int web = ports.listen(0, [this](peer::Line &line) {
        line.delay(held);
        return peer::http(line, [this](const peer::Request &r) { return peer::Reply{answer(r)}; });
    });

    LateAnswers() {
        cWWWManager::ReadServerInfo(fmt::format(
            R"({{"jsonrtn0":"0","jsonrtn1":"","jsonrtn2":"http://127.0.0.1:{0}","jsonrtn3":"http://127.0.0.1:{0}"}})",
            web));
        cWWWManager::_bIsCompleteGetGameInfos = cWWWManager::_bIsCompleteGetFacebookRewardInfos =
            cWWWManager::_bIsCompleteCheckVersion = true;
        cGlobalInfos::_g_fLoadingTime = cGlobalInfos::_g_fPingTime = 10;
        cGlobalInfos::_g_strLoginID = cGlobalInfos::_g_strLoginPassword = "";
        Config::setInt(CONFIGIDX::LOGINFAILED, 0);
        GameSocket.reconnect = [] { webConnectInfo::GetConnectInfo(cGlobalInfos::_g_strLoginID); };
        write("Main", "");
        write("Lobby", "");
        cSocketProcess::Start();
        stage.survivors().add("sounds").add_component<cSoundManager>();
        show("Login");
        pass(3);
    }
    ~LateAnswers() {
        GameSocket.End();
        GameSocket.reconnect = {};
        cWWWManager::ReadServerInfo(R"({"jsonrtn0":"1"})");
        cWWWManager::_bIsCompleteGetGameInfos = cWWWManager::_bIsCompleteGetFacebookRewardInfos =
            cWWWManager::_bIsCompleteCheckVersion = false;
    }

    std::string answer(const peer::Request &r) {
        const std::string page = r.path.substr(r.path.rfind('/') + 1);
        asked.push_back(page.substr(0, page.find_first_of("_.")) + " " + r["userid"] + r["accName"] + r["id"]);
        if (page.starts_with("login"))
            return value(r["passwd"] == "right" ? r["userid"] + "|session" : "2");
        if (page.starts_with("picture"))
            return picture;
        if (page.starts_with("gamecnnt"))
            return value(fmt::format("0|127.0.0.1|{}", port));
        if (page.starts_with("changepass"))
            return value(r["old"] == password ? password = r["new"], "0" : "1");
        return value("0");
    }
    static std::string value(const std::string &text) { return R"({"jsonrtn0":")" + text + R"("})"; }

    void pass(double seconds) {
        for (double end = stage.now + seconds - 1e-9; stage.now < end; stage.frame(.02)) {
            now = stage.now;
            settle(GameSocket);
            for (int wait = 0; wait < 500 && http().busy() && !holding(); wait++)
                ports.poll(now, .001);
        }
    }
    bool holding() const { return std::ranges::any_of(ports.traffic(), &peer::Traffic::later); }

    void fill(const std::string &path, const std::string &text) {
        Input(&at(path)).set_text(text);
        stage.frame(.02);
    }
    void log_in(const std::string &id, const std::string &password) {
        fill("login/account", id);
        fill("login/password", password);
        tap("login/ok");
    }
    void open_change() {
        Config::setString(CONFIGIDX::LOGIN_PASS, "old");
        PANEL_ChangePassword::Instance->Show(PASSWORD::ACCOUNT);
        pass(.5);
    }
    void change(const std::string &old, const std::string &fresh) {
        const std::string form = "player/change-password/frame/";
        fill(form + "old", old);
        fill(form + "new", fresh);
        fill(form + "again", fresh);
        tap(form + "ok");
    }
    std::vector<std::string> sessions() { // that the lobby server has been told
        std::vector<std::string> all;
        for (const auto &packet : heard)
            if (packet.iProtocol == S_00_REQ_LOGIN01::ID)
                all.push_back(read<S_00_REQ_LOGIN01>(packet.body).szID);
        return all;
    }
    void greet() {
        pass(.1);
        ASSERT_TRUE(GameSocket.isActive());
        send(R_00_CONNECTED{});
        pass(.1);
    }
    static constexpr const char *box = "dialogs/message-box", *line = "dialogs/scroll-message/line";
};

} // namespace

TEST_F(LateAnswers, LetThePlayerInOnce) {
    log_in("hoanglan", "right");
    pass(circle + 1);
    EXPECT_FALSE(PANEL_Loading::IsLoadingActive());
    tap("login/ok"); // nothing seems to happen
    EXPECT_TRUE(PANEL_Loading::IsLoadingActive());
    pass(held);
    tap("login/ok"); // nor now, while the way to the lobby is asked for
    pass(circle + 1);
    tap("login/ok"); // nor now, while the lobby server is silent
    greet();
    EXPECT_FALSE(shown(box));
    EXPECT_THAT(asked, ElementsAre("login hoanglan", "gamecnnt hoanglan"));
    EXPECT_THAT(sessions(), ElementsAre("hoanglan"));
}

TEST_F(LateAnswers, BelongToTheLoginThatWasAskedForLast) {
    log_in("hoanglan", "guess");
    pass(circle + 1);
    log_in("hoanglan", "right");
    pass(held - circle + 1); // the first answer would be here
    EXPECT_FALSE(shown(line)) << "the right password is called wrong";
    pass(2 * held);
    greet();
    EXPECT_THAT(sessions(), ElementsAre("hoanglan"));
    EXPECT_EQ(Config::getInt(CONFIGIDX::LOGINFAILED), 0);

    send(R_00_OFF_LOADINGCIRCLE01{});
    pass(.1);
    cGlobalInfos::_g_pacSaveMoneyInfo = std::make_shared<R_00_REF_MYFEEINFO01>();
    log_in("tuankiet", "right"); // the lobby server has not answered the first
    EXPECT_FALSE(GameSocket.isActive());
    pass(2 * held + 1);
    greet();
    EXPECT_THAT(sessions(), ElementsAre("hoanglan", "tuankiet"));
    EXPECT_FALSE(cGlobalInfos::_g_pacSaveMoneyInfo) << "another player's";
}

TEST_F(LateAnswers, RefuseOnlyWhatWasSent) {
    log_in("hoanglan", "guess");
    pass(circle + 1);
    tap("login/sign-up");
    fill("sign-up/frame/id", "hoamai");
    Input(&at("sign-up/frame/id")).set_focus(true);
    pass(held - circle);
    EXPECT_TRUE(shown(line));
    EXPECT_TRUE(Input(&at("sign-up/frame/id")).focused()) << "the player is typing there";
    EXPECT_EQ(text("login/password/note"), "");

    show("Login");
    pass(3);
    log_in("hoanglan", "guess");
    pass(circle + 1);
    fill("login/password", "right");
    pass(held - circle);
    EXPECT_TRUE(shown(line));
    EXPECT_EQ(text("login/password/note"), "") << "this one is not wrong";
}

TEST_F(LateAnswers, ToANewAccountLeadOnWithIt) {
    const auto fill_in = [&](const std::string &id) {
        fill("sign-up/frame/id", id);
        fill("sign-up/frame/password", "hoamai95");
        fill("sign-up/frame/again", "hoamai95");
        fill("sign-up/frame/email", "hoa@example.com");
        tap("sign-up/frame/ok");
        pass(.5);
    };
    tap("login/sign-up");
    pass(.5);
    fill_in("hoanglan");
    std::string digits;
    for (int i = 1; i <= 5; i++)
        digits += text("captcha/frame/digits/" + std::to_string(i));
    fill("captcha/frame/answer", digits);
    tap("captcha/frame/ok");
    pass(circle + 1);
    fill_in("another"); // as nothing seems to happen
    EXPECT_TRUE(shown("captcha"));
    pass(held - circle);
    EXPECT_EQ(text("dialogs/message-box/frame/message"), LTEXTUI::get(LTEXTUIIDX::M_REGIST_ACCOUNT_RESULT_0));
    EXPECT_FALSE(shown("sign-up") || shown("captcha"));
    tap("dialogs/message-box/frame/ok");
    pass(held + 1);
    EXPECT_THAT(asked, ElementsAre("register hoanglan", "login hoanglan"));
}

TEST_F(LateAnswers, ToAFormCountForWhatWasSentAndItIsSentOnce) {
    open_change();
    change("old", "hoamai95");
    pass(circle + 1);
    change("old", "hoamai95");
    EXPECT_TRUE(PANEL_Loading::IsLoadingActive());
    PANEL_ChangePassword::Instance->OnClose();
    pass(2 * held);
    EXPECT_EQ(asked.size(), 1u);
    EXPECT_EQ(Config::getString(CONFIGIDX::LOGIN_PASS), "hoamai95") << "the next automatic login needs it";

    PANEL_ChangePassword::Instance->Show(PASSWORD::SAFE_BOX);
    pass(.5);
    change("1234", "4321");
    pass(held + 1);
    EXPECT_EQ(asked.size(), 2u);
    EXPECT_EQ(Config::getString(CONFIGIDX::LOGIN_PASS), "hoamai95") << "the safe's is another one";
}

TEST_F(LateAnswers, ToAFormThatWasCorrectedMeanwhile) {
    open_change();
    change("odl", "hoamai95");
    pass(circle + 1);
    change("old", "hoamai95");
    pass(held - circle + 3);
    EXPECT_EQ(asked.size(), 2u);
    EXPECT_FALSE(shown(line)) << "the first one's refusal";
    pass(held);
    const auto last_said = [&] { return text("dialogs/scroll-message/line/text"); };
    EXPECT_EQ(last_said(), LTEXTUI::get(LTEXTUIIDX::M_PW_CHANGE_SUCCESS));

    pass(9);
    password = "old";
    open_change();
    change("old", "hoamai96");
    pass(circle + 1);
    change("old", "hoamai97"); // too late: the first one will be accepted
    pass(2 * held);
    EXPECT_EQ(asked.size(), 4u);
    EXPECT_EQ(last_said(), LTEXTUI::get(LTEXTUIIDX::M_PW_CHANGE_SUCCESS)) << "not the second one's refusal";
    EXPECT_EQ(Config::getString(CONFIGIDX::LOGIN_PASS), "hoamai96");
}

TEST_F(LateAnswers, DoNotReachALobbyForAPlayerWhoHasLeft) {
    log_in("hoanglan", "right");
    pass(held + 5);
    cGlobalInfos::ClearInfos(true); // as a logout does
    cSceneManager::LoadLevel("Login");
    pass(held + 2);
    EXPECT_FALSE(GameSocket.isActive() || webConnectInfo::_bIsProcess());
}

TEST_F(LateAnswers, ALobbyServerThatHangsUpBeforeItGreetsHasFailed) {
    log_in("hoanglan", "right");
    pass(2 * held + 1);
    server().drop();
    pass(.5);
    EXPECT_TRUE(shown(box));
    EXPECT_FALSE(PANEL_Loading::IsLoadingActive());
}

TEST_F(LateAnswers, ALobbyServerThatNeverGreetsIsLost) {
    log_in("hoanglan", "right");
    pass(2 * held + 1);
    ASSERT_TRUE(GameSocket.isActive());
    pass(10);
    EXPECT_FALSE(GameSocket.isActive());
    EXPECT_TRUE(shown("dialogs/ping-disconnect"));
    EXPECT_THAT(heard, testing::IsEmpty()) << "no ping comes before the login";
}

TEST_F(LateAnswers, LeaveNobodyInADeadLobbyWithoutAQuestion) {
    held = 25;
    cGlobalInfos::_g_strLoginID = "hoanglan";
    show("Lobby");
    cSocketProcess::req_ExitLobby(); // the line is down
    pass(19);
    EXPECT_FALSE(shown(box));
    pass(2);
    ASSERT_TRUE(shown(box));
    pass(5);
    tap(std::string(box) + "/frame/yes");
    greet();
    EXPECT_THAT(asked, ElementsAre("gamecnnt hoanglan")) << "the answer has come while the question stood";
    EXPECT_THAT(sessions(), ElementsAre("hoanglan"));
}

TEST_F(LateAnswers, GiveNobodyThePhotoOfThePlayerBeforeHim) {
    const auto png = Image{50, 50, std::vector<uint8_t>(50 * 50 * 4, 255)}.png();
    picture.assign(reinterpret_cast<const char *>(png.data()), png.size());
    set_setting("facebook_graph", fmt::format("http://127.0.0.1:{}", web));
    for (const bool logs_out : {true, false}) {
        cGlobalInfos::_g_strLoginID = "hoanglan";
        cGlobalInfos::_g_pacMainMyInfo =
            std::make_shared<R_00_REF_MAINMYINFO01>(R_00_REF_MAINMYINFO01{.nACCOUNTTYPE = 1, .szFACEBOOKIDNO = "7"});
        asked.clear();
        cFacebookPhotoUpload::StartProcess();
        pass(1);
        if (logs_out)
            take_session(fields("lannhi|session"));
        pass(held + 1);
        EXPECT_EQ(asked.size(), logs_out ? 1u : 2u) << testing::PrintToString(asked);
    }
}
