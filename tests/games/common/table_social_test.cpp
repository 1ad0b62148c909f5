#include "core/config.hpp"
#include "games/common/social/panel_chat.hpp"
#include "tests/games/common/sample_table.hpp"
#include "ui/scroll_message.hpp"
#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

const std::string chat = "table/social/chat/frame/", profile = "table/social/profile/frame/";

struct TableSocial : SampleTable {
    void sit(SocialRule rule = {}, int serial = 2) {
        SampleGame::rules.social = rule;
        enter(serial);
        say(R_CHAIRSTATE<5>{{chair(0, "Bao"), chair(1, ""), chair(2, serial == 2 ? "Minh" : "Lan"), chair(3, "Ha")}});
        pass(.6);
        heard.clear();
    }
    void press(const std::string &path) {
        tap(path);
        pass(.4);
    }
    void choose_face() {
        press("hud/chat");
        press(chat + "pages/faces/7");
        if (Panel_Chat::Instance->IsOpen())
            press(chat + "close");
    }
    void write_line(const std::string &line) {
        Input(stage.find(chat + "line")).set_text(line);
        Input(stage.find(chat + "line")).set_focus(true);
        stage.input({InputEvent::key, {}, 0, {Key::enter}});
        pass(.1);
    }
    bool on(const std::string &path) { return shown(path) && Button(stage.find(path)).enabled(); }
    size_t in_the_air() { return stage.find("table/social/emoticons/thrown")->children().size(); }
};

} // namespace

TEST_F(TableSocial, APlayersLineBreaksBecomeBlanks) {
    sit();
    say(R_CHAT<5>{.szMSGID = "Bao", .szMSG = "one\n\ntwo"});
    pass(.1);
    EXPECT_THAT(cGlobalInfos::listChatLog.back(), testing::HasSubstr("one  two"));
}

TEST_F(TableSocial, SendsLinesAndPhrasesButNoBlanks) {
    sit();
    press("hud/chat");
    write_line("   ");
    EXPECT_THAT(asked(), IsEmpty());
    write_line("chao");
    ASSERT_EQ(heard.size(), 1u);
    EXPECT_EQ(read<S_REQ_CHAT<5>>(heard[0].body).szMSG, "chao");
    EXPECT_TRUE(shown(chat + "pages/log"));
    heard.clear();

    press(chat + "tabs/phrases");
    Input(stage.find(chat + "pages/phrases/content/3/words")).set_text("hay qua");
    EXPECT_EQ(Config::getString(CONFIGIDX::MACROCHAT_03), "hay qua");
    press(chat + "pages/phrases/content/3/send");
    ASSERT_EQ(heard.size(), 1u);
    EXPECT_EQ(read<S_REQ_CHAT<5>>(heard[0].body).szMSG, "hay qua");
}

TEST_F(TableSocial, ALineIsLoggedAndItsBalloonLeavesWithTheSpeaker) {
    sit();
    say(R_CHAT<5>{"Bao", "[b]chao"});
    EXPECT_EQ(cGlobalInfos::listChatLog.back(), "[b][EEEEEE]Bao[-][/b]  [FFFFFF][[b]chao[-]");
    EXPECT_EQ(text("seats/2/talk/box/text"), "[b]chao");
    say(R_CHAT<5>{"a watcher", "chao"});
    for (const int place : {0, 1, 2, 3})
        EXPECT_EQ(shown(fmt::format("seats/{}/talk/box", place)), place == 2);
    say(R_CHAIRSTATE<5>{{chair(0, ""), chair(1, ""), chair(2, "Minh"), chair(3, "Ha")}});
    pass(.1);
    EXPECT_FALSE(shown("seats/2/talk/box"));
}

TEST_F(TableSocial, OnlySomeServersBlockTheChatAndWatchersNeverType) {
    for (const auto [blocks, serial, types] : {std::tuple{false, 2, true}, {true, 2, false}, {false, 9, false}}) {
        sit({.server_blocks_chat = blocks}, serial);
        say(R_CHATSTATE<5>{"", 1});
        press("hud/chat");
        EXPECT_EQ(stage.find(chat + "line")->touch->enabled, types) << blocks << serial;
    }
}

TEST_F(TableSocial, TheLockOfFacesEndsWithMineOrAfterTenSeconds) {
    sit({.lock = EmoticonLock::from_tap});
    choose_face();
    choose_face();
    EXPECT_THAT(asked(), ElementsAre(S_EMOSEND<5>::ID));
    pass(10); // no echo has come
    say(R_PING<5>{});
    heard.clear();
    choose_face();
    EXPECT_THAT(asked(), testing::Contains(S_EMOSEND<5>::ID));
    say(R_EMOSEND<5>{"Minh", 1});
    pass(3.5);
    heard.clear();
    choose_face();
    EXPECT_THAT(asked(), testing::Contains(S_EMOSEND<5>::ID));
}

TEST_F(TableSocial, ThrownThingsNeedBothSeatsAndGoAgain) {
    sit();
    for (const auto &wrong : {R_EMO_TOSEND<5>{"Bao", "nobody", 1}, {"NPC_DEALER", "Bao", 1}, {"Bao", "Ha", 13}})
        say(wrong);
    EXPECT_EQ(in_the_air(), 0u);
    say(R_EMO_TOSEND<5>{"Bao", "Ha", 3});
    pass(2.2);
    ASSERT_EQ(in_the_air(), 1u);
    const Vec2 at = stage.find("table/social/emoticons/thrown")->children()[0]->canvas_position();
    EXPECT_NEAR(at.x, table()->seat("Ha")->photo_place().x, 1);
    pass(3.6);
    EXPECT_EQ(in_the_air(), 0u);
}

TEST_F(TableSocial, TheProfileHeedsItsOwnButtonsOnly) {
    sit();
    say(R_USERINFO<5>{.stUSER = {0, "Bao"}, .nLIKECNT = 41, .lBTN = {{12, 2}, {13, 3}, {14, 2}, {22, 3}, {9, 3}}});
    pass(.4);
    EXPECT_EQ(text(profile + "status"), "Người chơi chưa cập nhật trạng thái.");
    EXPECT_FALSE(on(profile + "block") || shown(profile + "things/1"));
    EXPECT_TRUE(on(profile + "things/9"));
    EXPECT_EQ(Sprite(stage.find(profile + "things/2/icon")).sprite(), "throw-crown-off");
    press(profile + "like");
    press(profile + "like");
    EXPECT_EQ(text(profile + "likes"), "42");
    press(profile + "friend");
    EXPECT_TRUE(on(profile + "block") && !on(profile + "friend"));
    press(profile + "things/9");
    EXPECT_THAT(asked(), ElementsAre(S_REQ_SENDLIKE<5>::ID, S_REQ_ADDFRIEND<5>::ID, S_EMO_TOSEND<5>::ID));
    EXPECT_FALSE(shown(profile + "name"));

    say(R_USERINFO<5>{.stUSER = {2, "Minh"}, .lBTN = {{10, 1}, {11, 1}}});
    EXPECT_FALSE(on(profile + "like") || on(profile + "friend"));
    EXPECT_TRUE(shown(profile + "cover"));
}

TEST_F(TableSocial, TheGuideOpensByItselfOnceAndItsTickTurnsThatOff) {
    Config::setInt(CONFIGIDX::GUIDE_CHECK, 1);
    sit();
    const R_BUTTONSET<5> address{{{4, 1, "http://127.0.0.1:1/guide.png"}}};
    say(address);
    pass(.4);
    press("table/social/guide/frame/close");
    say(address);
    EXPECT_FALSE(shown("table/social/guide"));
    sit();
    say(address);
    pass(.4);
    press("table/social/guide/frame/tick");
    EXPECT_FALSE(shown("table/social/guide"));
    EXPECT_EQ(Config::getInt(CONFIGIDX::GUIDE_CHECK), 0);
}

TEST_F(TableSocial, TheGuidesAddressIsStoredWhereItOpensByItselfOrFromTheSetting) {
    const std::string address = "http://127.0.0.1:1/guide.png";
    for (const auto &[by_itself, from_setting] : {std::pair{0, false}, {1, false}, {0, true}}) {
        Config::setInt(CONFIGIDX::GUIDE_CHECK, by_itself);
        Config::setString(CONFIGIDX::GUIDE_URL, "");
        sit({.guide_from_setting = from_setting});
        say(R_BUTTONSET<5>{{{4, 1, address}}});
        EXPECT_EQ(Config::getString(CONFIGIDX::GUIDE_URL), by_itself || from_setting ? address : "");
    }
    sit({.guide_from_setting = true}); // this table's server has named none
    table()->ui().open_guide();
    EXPECT_TRUE(shown("table/social/guide"));
}

TEST_F(TableSocial, ThePageOfFacesFadesAwayUnlessItIsOpenedAgain) {
    sit();
    press("hud/chat");
    Panel_Chat::Instance->OnClickEmo();
    pass(.7);
    EXPECT_FALSE(shown(chat + "pages/faces"));
    for (int times = 0; times < 3; times++)
        Panel_Chat::Instance->OnClickEmo();
    pass(.7);
    press(chat + "pages/faces/7");
    ASSERT_THAT(asked(), ElementsAre(S_EMOSEND<5>::ID));
}

TEST_F(TableSocial, TheTabOfFacesClosesItsPageAndOpensItAgain) {
    sit();
    press("hud/chat");
    for (bool open : {false, true}) {
        press(chat + "tabs/faces");
        EXPECT_EQ(shown(chat + "pages/faces"), open);
    }
}

TEST_F(TableSocial, ANoticeMakesWayForTheChatAndComesBack) {
    sit();
    say(R_MESSAGE<5>{.szMSG = "chao", .nTYPE = 1, .nCLOSESEC = 5});
    const Object &line = *PANEL_ScrollMessage::Instance->object()->find("line");
    pass(.6);
    const Vec2 usual = line.position;
    press("hud/chat");
    EXPECT_LT(line.position.y, 0);
    press(chat + "close");
    EXPECT_EQ(line.position, usual);
}
