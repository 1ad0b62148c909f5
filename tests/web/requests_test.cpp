#include "tests/web/portal.hpp"
#include "web/app_infos.hpp"
#include "web/safe_box.hpp"

using enum WEBURL;

namespace {

using WebRequests = Portal;

TEST_F(WebRequests, FillWhatTheLoginScreenAsksFor) {
    EXPECT_TRUE(webAppInfos::ProcessAppInfos_josn(wait(get(cWWWManager::Request(GET_GAMES_INFO))).text));
    ASSERT_TRUE(webAppInfos::GetAppGameInfo("05"));
    EXPECT_TRUE(webAppInfos::GetAppGameInfo("05")->bOpen);
    EXPECT_FALSE(webAppInfos::GetAppGameInfo("99"));
    EXPECT_FALSE(webAppInfos::ProcessAppInfos_josn("{\"gamelist\": 5}"));
    EXPECT_TRUE(webAppInfos::ProcessAppInfos_josn("{\"gamelist\": []}"));

    EXPECT_EQ(webVersion::ProcessVersionInfo_json(wait(get(cWWWManager::Request(REQ_CHECK_VERSION))).text), "Y");
    EXPECT_EQ(webVersion::ProcessVersionInfo_json("{}"), "Y") << "no verdict changes nothing";

    webFacebookRewardInfo::ProcessFacebookRewardInfo_json(
        wait(get(cWWWManager::Request(GET_FACEBOOK_LOGIN_REWARD))).text);
    webFacebookRewardInfo::ProcessFacebookRewardInfo_json("{\"jsonrtn0\": \"7\"}");
    EXPECT_EQ(webFacebookRewardInfo::_strReward, "5000");
}

TEST_F(WebRequests, CarryAnyPassword) {
    const std::string secret = "a&b=c+d #%\"'é";
    EXPECT_TRUE(wait(webSetSafeBoxPassword::SetSafeBoxPassword("demo", secret)));
    EXPECT_TRUE(wait(webSafeBoxLogin::SafeBoxLogin("demo", secret)));
    EXPECT_FALSE(wait(webSafeBoxLogin::SafeBoxLogin("demo", "a")));
    auto change = [&](const std::string &old) {
        return accepted(
            wait(cWWWManager::StartDownloadURL(REQ_CHANGE_PASSWORD, {{"id", "demo"}, {"old", old}, {"new", secret}})));
    };
    EXPECT_TRUE(change("demo123"));
    EXPECT_FALSE(change("demo123"));
}

TEST_F(WebRequests, AlwaysEndWithAnAnswer) {
    auto login = [&] {
        return wait(cWWWManager::StartDownloadURL(REQ_LOGIN, {{"userid", "demo"}, {"passwd", "demo123"}}));
    };
    for (auto *trouble : {"web down", "web nonsense", "web slow 70"}) {
        servers.fault(trouble);
        EXPECT_TRUE(login().empty()) << trouble;
        EXPECT_FALSE(wait(webSafeBoxLogin::SafeBoxLogin("demo", "demo123"))) << trouble;
        servers.fault("web well");
    }
    servers.fault("web slow 3");
    EXPECT_EQ(fields(login()[0]).size(), 2u);
}

} // namespace
