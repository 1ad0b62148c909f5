/*
 * Drives a seat's chat balloon, the formatting of a chat line and the scrolling chat log. The
 * balloon tests read the result from the widgets, where said() answers with an empty string once
 * the box is hidden. run() lets time pass, and checks stand a little before and after an expected
 * end.
 */
#include "chat/chat_balloon.hpp"
#include "chat/chat_line.hpp"
#include "chat/text_list.hpp"
#include "engine/device/places.hpp"
#include "engine/scene/layout.hpp"
#include "engine/scene/stage.hpp"
#include "tests/ui/dialogs.hpp"

namespace {

struct ChatBalloon : Dialogs {
    ItemGameChatBalloon *balloon;
    ChatBalloon() {
        write("Seat",
              R"(<object name="chat" class="ItemGameChatBalloon"><include file="chat-box" name="box" opens="left"/>
                         <include file="emoticon" name="emoticon"/></object>)");
        show("Seat");
        balloon = stage.find("chat")->get<ItemGameChatBalloon>();
    }
    std::string said() const { return shown("chat/box") ? Label(stage.find("chat/box/text")).text() : ""; }
    std::string face() const { return Sprite(stage.find("chat/emoticon/face")).sprite(); }
};

} // namespace

TEST_F(ChatBalloon, CutsLongLinesAndGivesEachItsTime) {
    balloon->StartShowMessage(std::string(80, 'a'));
    EXPECT_EQ(said(), std::string(80, 'a'));
    run(3);
    balloon->StartShowMessage(std::string(81, 'b'));
    balloon->StartJackMessage("not over a line", 2);
    run(3.8);
    // b still stands at 3.8 seconds though a began 6.8 seconds ago, so a new line brings its own
    // time; the notice has not replaced it.
    EXPECT_EQ(said(), std::string(77, 'b') + "...");
    run(.7);
    EXPECT_EQ(said(), "");

    balloon->object()->set_active(false);
    balloon->StartShowMessage("to nobody");
    balloon->object()->set_active(true);
    EXPECT_EQ(said(), "");
}

TEST_F(ChatBalloon, ANoticeFadesUnlessItIsHeld) {
    balloon->StartJackMessage("fades", 2);
    run(1.8);
    balloon->JackMessageDis(9); // a release without its press
    EXPECT_EQ(said(), "fades");
    run(.4);
    EXPECT_EQ(said(), "");

    balloon->HoldJackMessage("held");
    // A held notice outlasts 9 seconds; its 2 seconds count from the release.
    run(9);
    balloon->JackMessageDis(2);
    run(1.8);
    EXPECT_EQ(said(), "held");
    run(.4);
    EXPECT_EQ(said(), "");
}

TEST_F(ChatBalloon, BlinksOnceAndGoes) {
    balloon->HoldJackMessage("blinks");
    balloon->AniShow(3);
    // Half a second in, the readings fall in the middle of each second: shown, hidden, shown, then
    // gone.
    run(.5);
    for (const char *seen : {"blinks", "", "blinks", ""}) {
        EXPECT_EQ(said(), seen);
        run(1);
    }
}

TEST_F(ChatBalloon, AFacePlaysItsPassesAndSaysWhenItHasFaded) {
    // The ending writes into the balloon itself, so said() tells whether it has been called.
    const Reaction done(balloon, &ItemGameChatBalloon::StartShowMessage, std::string("done"));
    balloon->ShowEmoticon(3, done);
    run(3.2);
    EXPECT_EQ(face(), "face-tease");
    EXPECT_EQ(said(), "");
    run(.4);
    EXPECT_EQ(face(), "");
    EXPECT_EQ(said(), "done");

    balloon->Init();
    // 13 shows no face, yet its ending is expected at once, without time passing.
    balloon->ShowEmoticon(13, done);
    EXPECT_EQ(face(), "");
    EXPECT_EQ(said(), "done");
}

TEST(ChatLine, PlayersCannotBringCodes) {
    // An opening bracket typed by a player is doubled, so [b] becomes [[b] and is no code.
    EXPECT_EQ(chat_line(Speaker::me, "[b]x", "[FF1515]y"), "[b][FFC000][[b]x[-][/b]  [FFFFFF][[FF1515]y[-]");
}

TEST(ChatLog, KeepsItsLastLinesAndFollowsUnlessScrolledBack) {
    Window window({.w = 1280, .h = 720, .headless = true});
    Stage stage{&window, built_assets(), source_assets("layouts")};
    TextList &log = *stage.scene().adopt(build_layout("text-list")).get<TextList>();
    const auto &lines = log.object()->find("content")->children();
    stage.frame(.02);
    for (int i = 0; i < 80; i++)
        log.Add(std::to_string(i));
    stage.frame(.02);
    ASSERT_EQ(lines.size(), 50u);
    EXPECT_EQ(Label(lines.front()->find("text")).text(), "30");
    EXPECT_GT(log.end(), 500);
    EXPECT_EQ(log.offset(), log.end());

    log.scroll_to(300);
    stage.frame(.02);
    // Kept as an object, not as an index: "newer" pushes the oldest line out and shifts the
    // indices, while this line must keep its place on screen.
    const Object &read = *lines[12];
    const float place = read.canvas_position().y;
    log.Add("newer");
    stage.frame(.02);
    EXPECT_NEAR(read.canvas_position().y, place, 1);
}
