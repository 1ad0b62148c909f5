/*
 * Covers the global state of the client: what is derived from the build settings, what a logout
 * clears, the chat log and the room entries per table. These are static members, so values outlive
 * a test, and some tests put them back at their end. The last test is about finding the client's
 * own entry in a JSON file by package name.
 */
#include "core/build_variant.hpp"
#include "core/global_infos.hpp"
#include "engine/device/options.hpp"
#include "games/common/shared_messages.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_lobby.hpp"
#include "lobbyproto/messages_quest.hpp"
#include <gmock/gmock.h>

using Infos = cGlobalInfos;

TEST(GlobalInfos, TakeTheBuildFromTheSettings) {
    // The second and third arguments become the id and password for signing in without the player
    // typing them, which autoSet announces.
    BuildApplier::Apply({"token", "player", "secret"});
    EXPECT_EQ(Infos::_g_strVersion, "C1.1.0.5");
    EXPECT_EQ(Infos::_g_strClientCode, "C1");
    EXPECT_EQ(Infos::_g_strGameCode, "00");
    EXPECT_EQ(Infos::GetWebServerSetURL(), setting("server") + "15");
    EXPECT_EQ(Infos::GetPlatformString(), "PC");
    EXPECT_TRUE(BuildApplier::autoSet);
    EXPECT_EQ(BuildApplier::id + BuildApplier::password, "playersecret");

    // The same three arguments are given again, so the platform alone accounts for autoSet being
    // off now.
    set_setting("platform", "ANDROID");
    BuildApplier::Apply({"token", "player", "secret"});
    EXPECT_EQ(Infos::GetPlatformString(), "ANDROID");
    EXPECT_TRUE(Infos::IsPlatformMobile());
    EXPECT_FALSE(BuildApplier::autoSet) << "phones have no launcher";

    // A platform that is not known must be refused with an exception. PC is then set again, both
    // for the call below and because settings outlive the test.
    set_setting("platform", "Linux");
    EXPECT_THROW(BuildApplier::Apply({}), OptionError);
    set_setting("platform", "PC");
    // With the third argument absent, neither of the others is taken: the id is empty although
    // "player" was given.
    BuildApplier::Apply({"token", "player"});
    EXPECT_FALSE(BuildApplier::autoSet);
    EXPECT_EQ(BuildApplier::id, "");
}

TEST(GlobalInfos, ForgetThePlayerAtLogout) {
    Infos::_g_bLogin = true;
    Infos::_g_strLoginID = Infos::_g_strLoginPassword = "x";
    Infos::_g_pacMainMyInfo = std::make_shared<R_00_REF_MAINMYINFO01>();
    Infos::_g_pacLobbyMyInfo = std::make_shared<R_00_REF_LOBBYMYINFO01>();
    Infos::_g_pacGiftBoxCount = std::make_shared<R_00_REF_GIFTBOXCOUNT01>();
    Infos::_g_pacQuestCount = std::make_shared<R_00_REF_QUESTNOTICE01>();
    // The argument decides about the login flag alone. With false the player's data, id and
    // password go while _g_bLogin stays true; the second call, with true, clears the flag too.
    Infos::ClearInfos(false);
    EXPECT_FALSE(Infos::_g_pacMainMyInfo || Infos::_g_pacLobbyMyInfo);
    EXPECT_FALSE(Infos::_g_pacGiftBoxCount || Infos::_g_pacQuestCount) << "marks on the next player's buttons";
    EXPECT_TRUE(Infos::_g_bLogin);
    EXPECT_EQ(Infos::_g_strLoginID + Infos::_g_strLoginPassword, "");
    Infos::ClearInfos(true);
    EXPECT_FALSE(Infos::_g_bLogin);
}

TEST(GlobalInfos, KeepTheLast50LinesOfChat) {
    // One line more than the log holds, so "1" has to fall out at the front and "2" becomes the
    // oldest.
    for (int i = 1; i <= 51; ++i)
        Infos::ChatLogAdd(std::to_string(i));
    EXPECT_EQ(Infos::listChatLog.size(), 50u);
    EXPECT_EQ(Infos::listChatLog.front() + " " + Infos::listChatLog.back(), "2 51");
    Infos::ChatLogClear();
}

TEST(GlobalInfos, KeepTheRoomEntryOfEachTable) {
    // The room entry is a template variable with a separate pointer for a table number, so filling
    // the one for 3 must leave the one for 4 empty.
    Infos::_g_pacIntoRoomOK<3> = std::make_shared<R_INTOROOMOK<3>>(R_INTOROOMOK<3>{.nMAXUSER = 9});
    EXPECT_FALSE(Infos::_g_pacIntoRoomOK<4>);
    EXPECT_EQ(Infos::_g_pacIntoRoomOK<3>->nMAXUSER, 9);
    Infos::_g_pacIntoRoomOK<3> = nullptr;
}

TEST(PluginInfoItem, FindsTheFirstClientWhosePackageHoldsItsOwn) {
    auto client = [](std::string name) {
        return R"({"client_info": {"android_client_info": {"package_name": ")" + name + R"("}}})";
    };
    // The client at index 0 has no package and is passed over, but still counts. "a.cards.vn" at
    // index 1 contains "a.cards" and wins over the exact match at index 2, since the first hit
    // ends the search.
    std::string file = "{\"client\": [{}, " + client("a.cards.vn") + "," + client("a.cards") + "]}";
    EXPECT_EQ(PluginInfoItem{.package = "a.cards"}.FindMyBundle(file), 1);
    EXPECT_THROW(PluginInfoItem{.package = "b"}.FindMyBundle(file), std::runtime_error);
    EXPECT_THROW(PluginInfoItem{.package = "b"}.FindMyBundle(""), std::runtime_error);
}
