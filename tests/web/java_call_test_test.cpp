#include "core/global_infos.hpp"
#include "engine/device/options.hpp"
#include "tests/temporary_folder.hpp"
#include "web/browser.hpp"
#include "web/java_call_test.hpp"
#include <fstream>
#include <gmock/gmock.h>
#include <thread>

using testing::ElementsAre;

namespace {

struct Bridge : testing::Test {
    std::vector<std::string> called;
    JavaCallTest host;
    Bridge() {
        cGlobalInfos::SetPlatform("ANDROID");
        JavaCallTest::activity = [this](auto &method, auto &argument) { called.push_back(method + " " + argument); };
        JavaCallTest::JavaCookieReset(); // pages of other tests
        JavaCallTest::Receive("WebPageClose", "");
        called.clear();
    }
    ~Bridge() {
        JavaCallTest::activity = JavaCallTest::Desktop;
        cGlobalInfos::SetPlatform("PC");
    }
};

TEST_F(Bridge, OpensWebPagesAndNothingElse) {
    int closed = 0;
    const auto before = std::exchange(JavaCallTest::page_closed, [&] { closed++; });
    for (auto *other : {"", "file:///etc/passwd", "javascript:alert(1)", "--help", "mailto:a@b.vn"})
        JavaCallTest::JavaOpenWebIntent(other);
    JavaCallTest::JavaCookieReset();
    host.focused(true);
    JavaCallTest::JavaOpenWeb("https://portal.example/a?b=$(c)");
    for (bool on : {false, true, false, true})
        host.focused(on);
    JavaCallTest::JavaCookieReset();
    JavaCallTest::JavaCookieReset();
    EXPECT_THAT(called, ElementsAre("ReSizeScreen ", "openWebClient https://portal.example/a?b=$(c)", "ReSizeScreen ",
                                    "ReSizeScreen ", "cookieReset reset"));
    EXPECT_EQ(closed, 1);

    called.clear();
    JavaCallTest::Receive("callCloseFromWeb", "");
    EXPECT_EQ(closed, 1);
    JavaCallTest::Receive("WebPageClose", "");
    EXPECT_EQ(closed, 2);
    EXPECT_THAT(called, ElementsAre("closeWebClient close", "closeWebClient close"));
    JavaCallTest::page_closed = before;
}

TEST_F(Bridge, HandsTheBrowserAnAddressAsItIs) {
    TemporaryFolder folder;
    const std::string path = getenv("PATH"), opened = folder.path / "opened",
                      address = "https://a.example/?b=$(id)&c='d'";
    JavaCallTest::activity = JavaCallTest::Desktop;
    std::ofstream(folder.path / "xdg-open")
        << "#!/bin/sh\nprintf '%s|' \"$@\" > " << opened << "_\n/bin/mv " << opened << "_ " << opened;
    std::filesystem::permissions(folder.path / "xdg-open", std::filesystem::perms::owner_all);
    setenv("PATH", folder.path.c_str(), 1);
    JavaCallTest::JavaOpenWebIntent(address);
    setenv("PATH", path.c_str(), 1);
    for (int i = 0; i < 500 && !std::filesystem::exists(opened); i++)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    std::string found;
    std::getline(std::ifstream(opened), found);
    EXPECT_EQ(found, address + "|");
    EXPECT_FALSE(browser_has_failed());
}

TEST(Browser, SaysWhenItCannotOpen) {
    TemporaryFolder folder;
    const std::string path = getenv("PATH");
    const auto fails = [&] {
        setenv("PATH", folder.path.c_str(), 1);
        open_in_browser("https://a.example/");
        setenv("PATH", path.c_str(), 1);
        for (int i = 0; i < 500; i++) {
            if (browser_has_failed())
                return true;
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        return false;
    };
    EXPECT_TRUE(fails()) << "there is no opener";
    EXPECT_FALSE(browser_has_failed()) << "it is told once";
    std::ofstream(folder.path / "xdg-open") << "#!/bin/sh\nexit 3";
    std::filesystem::permissions(folder.path / "xdg-open", std::filesystem::perms::owner_all);
    EXPECT_TRUE(fails()) << "the opener finds no browser";
}

TEST_F(Bridge, AnswersWhoeverAskedLast) {
    auto first = JavaCallTest::JavaSelectPicture(), second = JavaCallTest::JavaSelectPicture();
    auto number = JavaCallTest::GetMyPhoneNumber();
    JavaCallTest::Receive("SetPicturePath", "file:///storage/my photos/a.png");
    JavaCallTest::Receive("SetPicturePath", "late");
    JavaCallTest::Receive("RecMyPhoneNumber", "+84-90-123");
    EXPECT_EQ(first.value(), "");
    EXPECT_EQ(second.value(), "/storage/my photos/a.png");
    EXPECT_EQ(number.value(), "8490123");
}

TEST_F(Bridge, StartsOtherApplicationsOrShowsTheirStorePage) {
    JavaCallTest::JavaCALL("1900 00 00");
    JavaCallTest::OpenOtherAppFromGameCode("99", "com.example", "https://store.example/1");
    JavaCallTest::Receive("callAppOpenResult", "N");
    JavaCallTest::Receive("callAppOpenResult", "N");
    JavaCallTest::OpenOtherAppFromGameCode("13", "", "https://store.example/2");
    JavaCallTest::OpenOtherAppFromGameCode("99", "", "");
    JavaCallTest::OpenOtherAppFromGameCode("15", "", "");
    EXPECT_THAT(called, ElementsAre("runCALLING 19000000", "startApplication com.example",
                                    "openWeb https://store.example/1", "openWeb https://store.example/2",
                                    "openWeb https://store.example/search?q=example.lumaven.game15"));
}

TEST_F(Bridge, ADesktopPlaysAPhoneBySettings) {
    JavaCallTest::activity = JavaCallTest::Desktop;
    set_setting("host_push_token", "abc");
    EXPECT_EQ(JavaCallTest::RegFcmToken().value(), "abc");
    EXPECT_EQ(JavaCallTest::JavaTakePhotoAction().value(), "");
    set_setting("host_push_token", "");
}

TEST_F(Bridge, HandsOnAFacebookLoginOnlyFromThePageOpenedForIt) {
    std::string given;
    const auto before = std::exchange(JavaCallTest::facebook_session_given, [&](auto &session) { given += session; });
    JavaCallTest::Receive("CallFromPlugin", "unasked");
    JavaCallTest::_eWebViewType = WebViewType::LOGIN_FACEBOOK;
    JavaCallTest::Receive("CallFromPlugin", "id|session");
    JavaCallTest::Receive("CallFromPlugin", "again");
    EXPECT_EQ(given, "id|session");
    JavaCallTest::facebook_session_given = before;
}

TEST_F(Bridge, TakesNumbersOnlyWhereTheyAreNumbers) {
    int activations = 0;
    const auto before = std::exchange(JavaCallTest::activated, [&] { activations++; });
    for (const char *level : {"15", "16", "new", ""})
        JavaCallTest::Receive("GetOSVersion", level);
    EXPECT_EQ(activations, 1);
    JavaCallTest::activated = before;
    for (const char *value : {"-0.5", "fast"})
        JavaCallTest::Receive("SetAccelerationY", value);
    EXPECT_EQ(JavaCallTest::accelerationY, -.5f);
}

TEST_F(Bridge, GivesUpPushMessagesAndFindsApplicationsByCode) {
    EXPECT_TRUE(JavaCallTest::RegFcmToken(false).ready());
    const auto refused = JavaCallTest::RegPushMsg(true);
    JavaCallTest::Receive("PushRegError", "no service");
    ASSERT_TRUE(refused.ready());
    EXPECT_EQ(refused.value(), "");
    for (const char *code : {"99", "13"})
        JavaCallTest::OpenOtherApp(code);
    JavaCallTest::Receive("callAppOpenResult", "N");
    EXPECT_THAT(called, ElementsAre("registGCM on", "startApplication example.lumaven.game13",
                                    "openWeb https://store.example/search?q=example.lumaven.game13"));
}

} // namespace
