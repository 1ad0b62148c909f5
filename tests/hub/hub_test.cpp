/*
 * Tells the Main screen messages directly and reads the outcome back from the scene by object
 * path. The fixture brings the screen up; a test then tells a message, lets time run and compares
 * labels, sprites, fills, colours or angles. State outside the scene counts too: cGlobalInfos
 * keeps the known player across a show(), Config keeps an answer, and JavaCallTest::activity is a
 * hook to be put back after use.
 */
#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "core/text_tables.hpp"
#include "hub/download_questions.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/messages_free_gold.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_reward.hpp"
#include "lobbyproto/messages_session.hpp"
#include "tests/ui/dialogs.hpp"
#include "ui/loading.hpp"
#include "ui/money/top_depth_eff.hpp"
#include "web/java_call_test.hpp"

// The hub on its own: what it makes of the server's messages. tests/screens/hub.drive plays it with a server.
struct Hub : Dialogs {
    Hub() {
        LTEXTUI::Reset(1);
        show("Main");
        run(.1);
    }
    // Adds .08 seconds to every message, so its effect can be read right after the call; the
    // timings below include it.
    template <class Message> void tell(const Message &message) {
        Dialogs::tell(message);
        run(.08);
    }
    bool shown(const std::string &path) const { return at(path).live(); }
};

TEST_F(Hub, ButtonsFollowTheirStateAndCount) {
    // The badge follows the count alone. State 0 hides the button, yet its badge stays switched on
    // and reads 1, so the badge is asked for active() and not for live().
    const struct {
        int state, count;
        bool shown, enabled;
        const char *badge;
    } cases[] = {{1, 3, true, true, "3"},
                 {2, 255, true, false, "255"},
                 {3, 1, true, false, "1"}, // an unknown state only shows it
                 {0, 1, false, false, "1"},
                 {1, 0, true, true, ""}};
    for (auto &c : cases) {
        SCOPED_TRACE(c.state);
        tell(R_00_REF_GIFTBOXCOUNT01{.nGIFTCOUNT = c.count, .nBTNSTATE = c.state});
        EXPECT_EQ(shown("menu/gift"), c.shown);
        EXPECT_EQ(Button(&at("menu/gift")).enabled(), c.enabled);
        EXPECT_EQ(at("menu/gift/badge").active(), *c.badge != 0);
        EXPECT_EQ(text("menu/gift/badge/count"), c.badge);
    }
}

TEST_F(Hub, GamesShowTheirMarksAndCloseAndOpenAgain) {
    tell(
        R_00_REF_MAINGAMELIST01{{{"01", 1, 1, 0, 0, 0}, {"03", 2, 4, 1, 1, 0}, {"04", 0}, {"05", 1, 5, 1}, {"99", 1}}});
    auto mark = [&](const char *game) { return Sprite(&at(std::string("games/") + game + "/flag")).sprite(); };
    EXPECT_EQ(mark("tienlen"), "");
    EXPECT_EQ(mark("holdem"), "LABEL_SOON");
    EXPECT_EQ(mark("maubinh"), "LABEL_NEW");
    EXPECT_TRUE(shown("games/holdem/progress"));
    EXPECT_FALSE(at("games/holdem/open").touch->enabled);
    EXPECT_FALSE(shown("games/xito"));

    tell(R_00_REF_MAINGAMELIST01{{{"03", 1}, {"04", 1}}});
    EXPECT_EQ(mark("holdem"), "");
    EXPECT_FALSE(shown("games/holdem/progress"));
    EXPECT_TRUE(at("games/holdem/open").touch->enabled);
    EXPECT_TRUE(shown("games/xito"));
}

TEST_F(Hub, ASaleStandsOverTheShopAsLongAsItLasts) {
    tell(R_00_REF_SHOPTOOLTIP01{1, "Tặng 20%", 1});
    run(8);
    EXPECT_TRUE(shown("menu/sale"));
    EXPECT_EQ(text("menu/sale/text"), "Tặng 20%");
    tell(R_00_REF_SHOPTOOLTIP01{0, "", 1});
    run(1);
    EXPECT_FALSE(shown("menu/sale"));
}

TEST_F(Hub, MoneyWaitsForTheCoinsThatBringIt) {
    tell(R_00_REF_MAINMYINFO01{.szNICK = "Minh Anh", .nMYMONEY = Money::of(500)});
    run(2);
    EXPECT_EQ(text("top/me/money"), "500");
    // From here the label holds 500 although 900 has been told. FreeChageAnimation() ends the
    // wait, and within three seconds the label has reached 900.
    PANEL_TopDepthEff::Instance->AwaitMoney();
    tell(R_00_REF_MAINMYASSET01{.szNICK = "Minh Anh", .nMYMONEY = Money::of(900)});
    run(2);
    EXPECT_EQ(text("top/me/money"), "500");
    PANEL_TopDepthEff::Instance->FreeChageAnimation(500, Label(&at("top/me/money")));
    run(3);
    EXPECT_EQ(text("top/me/money"), "900");
}

TEST_F(Hub, AFullJarShinesOnceAndAnEmptyOneHasNoShare) {
    // With a limit of 0 there is nothing to divide by, and the share must come out as 0. Below,
    // 200 against a limit of 100 must fill the gauge to 1, not 2.
    tell(R_00_REF_MYFEEINFO01{Money::of(0), Money::of(0), 1});
    EXPECT_EQ(Sprite(&at("top/saved/gauge")).fill(), 0);
    for (int i = 0; i < 3; i++)
        tell(R_00_REF_MYFEEINFO01{Money::of(200), Money::of(100), 1});
    EXPECT_EQ(Sprite(&at("top/saved/gauge")).fill(), 1);
    run(1.2);
    const float turned = at("top/saved/sweep").angle;
    run(.1);
    // The sweep turns back 36 degrees in .1 seconds, so adding 36 leaves about 0, and
    // std::remainder folds full turns away. Three sweeps at once would give -108 + 36 = -72, far
    // outside the 8 allowed.
    EXPECT_NEAR(std::remainder(at("top/saved/sweep").angle - turned + 36, 360), 0, 8); // not three times as fast
    run(2);
    EXPECT_EQ(at("top/saved/sweep").color.a, 0);
}

TEST_F(Hub, EveryGuideHasItsBalloonsForFiveSeconds) {
    // guides() writes the index of a place whose guide is showing: "023" is top/me, menu/chest and
    // menu/friends. Reordering this list changes what the strings below mean.
    const std::vector<std::string> all = {"top/me",      "top/saved", "menu/chest", "menu/friends",
                                          "top/options", "menu/shop", "menu/quest"};
    auto guides = [&] {
        std::string places;
        for (size_t i = 0; i < all.size(); i++)
            if (shown(all[i] + "/guide"))
                places += char('0' + i);
        return places;
    };
    tell(R_00_DATA_MAINGUIDEINFO01{.nQUESTREWARDCNT = 2});
    EXPECT_EQ(guides(), "6");
    // Four seconds and then three make over 7 since the first message, so a balloon on the first
    // one's time would be gone. Three more make 6 since the second, past its five.
    run(4);
    tell(R_00_DATA_MAINGUIDEINFO01{.nQUESTREWARDCNT = 5}); // gets its own time
    run(3);
    EXPECT_EQ(guides(), "6");
    EXPECT_NE(text("menu/quest/guide/text").find("5"), std::string::npos);
    run(3);
    EXPECT_EQ(guides(), "");

    const struct {
        R_00_DATA_MAINGUIDEINFO01 guide;
        const char *places, *safe;
    } cases[] = {{{.nISFIRSTLOGIN = 1, .nSAFEUSELEVEL = 3}, "0245", "Đạt cấp 3 để mở két sắt."},
                 {{.nISDAYFIRSTLOGIN = 1, .nSAFEUSELEVEL = 3}, "023", "Đạt cấp 3 để mở két sắt."},
                 {{.nISDAYFIRSTLOGIN = 1, .nUNLOCKEDSAFE = 1, .nSAFEMONEY = Money::of(700), .nBUYMYFEE = 1},
                  "0123",
                  "Két sắt đang giữ 700 gold."}};
    // These guides wait behind the reward window and come up once its ok is tapped. The 6 seconds
    // at the end clear them for the next case.
    for (auto &c : cases) {
        tell(c.guide);
        EXPECT_EQ(guides(), ""); // not before the reward was seen
        tell(R_00_SHOW_MONEYREWARD01{"Quà", "Của bạn", 0, Money::of(0), Money::of(1)});
        run(.5);
        tap("account/reward/frame/ok");
        run(.5);
        EXPECT_EQ(guides(), c.places);
        EXPECT_EQ(text("menu/chest/guide/text"), c.safe);
        run(6);
        EXPECT_EQ(guides(), "");
    }
}

TEST_F(Hub, ComesInWithoutTheServersWord) {
    EXPECT_EQ(at("games").color.a, 0);
    run(4);
    EXPECT_EQ(at("games").color.a, 1);
}

TEST_F(Hub, AnyNumberOfOtherApplicationsTakesAFewRows) {
    R_00_SHOW_OTHERGAMES01 list;
    // The list must manage with the few rows in view instead of one object for each of the 50,000
    // entries.
    list.lGAMELIST.resize(50'000, {.szGAMENAME = "Cờ Tướng"});
    tell(list);
    int rows = 0;
    at("hub-dialogs/other-games").each_below([&](Object &o) { rows += o.live() && Label(&o).text() == "Cờ Tướng"; });
    EXPECT_GE(rows, 3);
    EXPECT_LE(rows, 6);
}

TEST_F(Hub, TheServerOpensOnePageUntilThePlayerActs) {
    int opened = 0;
    JavaCallTest::activity = [&](auto &, auto &) { opened++; };
    stage.survivors().add("host").add_component<JavaCallTest>();
    // Twenty messages open one page; the tap after them lets the next twenty open one more, hence
    // 1 and then 2.
    for (int wanted : {1, 2}) {
        for (int i = 0; i < 20; i++)
            tell(R_00_EVENTWEBVIEW01{.szLINK_URL = "https://portal.example/event"});
        EXPECT_EQ(opened, wanted);
        tap(Vec2{});
    }
    // The hook is static and its lambda refers to the local counter, so left in place it would
    // write to a dead variable in a later test.
    JavaCallTest::activity = JavaCallTest::Desktop;
}

TEST_F(Hub, MoneyIsNeverBlankOnceItIsKnown) {
    tell(R_00_REF_MAINMYINFO01{.szNICK = "Minh Anh", .nMYMONEY = Money::of(4'321)});
    run(.7);
    EXPECT_EQ(text("top/me/money"), "4,321");
    // No message follows this show(), so the amount has to come from _g_pacMainMyInfo. Once that
    // is cleared, the label must come up empty.
    show("Main");
    EXPECT_EQ(text("top/me/money"), "4,321");
    cGlobalInfos::_g_pacMainMyInfo = nullptr;
    show("One");
    show("Main");
    EXPECT_EQ(text("top/me/money"), "") << "the next player sees none of it";
}

TEST_F(Hub, TheAnswerAboutPhotosOverMobileDataIsKept) {
    PANEL_Loading::StopLoading(); // no server answers here
    for (const auto &[button, allowed] : {std::pair{"ok", 1}, {"no", 0}}) {
        PANEL_QuestionPictureDownload::Instance->Show(true);
        run(.5);
        tap(std::string("hub-dialogs/picture-question/frame/") + button);
        run(.5);
        EXPECT_FALSE(shown("hub-dialogs/picture-question"));
        EXPECT_EQ(Config::getInt(CONFIGIDX::OPTION_3GPHOTODOWN_CONFIRM), allowed);
    }
}
