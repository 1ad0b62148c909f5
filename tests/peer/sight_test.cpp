/*
 * Checks that what a player must see is neither covered nor off the screen, and that talk, notices
 * and message boxes fit their places. A fixture builds a small scene from a card, an amount and
 * some extra XML, runs frames without a visible window and lets peer::Sight report what is hidden.
 * The layout tests then measure the objects themselves after the animation has had time to run.
 */
#include "chat/chat_balloon.hpp"
#include "engine/device/places.hpp"
#include "engine/scene/stage.hpp"
#include "games/common/show/card.hpp"
#include "games/common/show/number.hpp"
#include "peer/tables/sight.hpp"
#include "tests/temporary_folder.hpp"
#include "ui/dialogs/message_box.hpp"
#include "ui/scroll_message.hpp"
#include <fstream>
#include <gtest/gtest.h>

namespace {

// With real letters and art: an ace in the middle of the screen, its index from -60 86 to -24 -4, and an amount.
struct InSight : testing::Test {
    TemporaryFolder folder;
    Window window{{.w = 640, .h = 360, .headless = true}};
    // Takes the window and the folder, so it has to be declared after them: members are built in
    // this order and destroyed in reverse.
    Stage stage{&window, built_assets(), folder.path};
    const std::string long_line = "Đánh nhanh lên nào bạn ơi, chờ lâu quá rồi đấy, tôi còn phải đi ngủ sớm nữa mà!!";
    int scenes = 0;

    InSight() {
        // The scenes are written into the same folder, so their includes find the layouts beside
        // them.
        std::filesystem::copy(source_assets("layouts"), folder.path, std::filesystem::copy_options::recursive);
        stage.unseen = true;
    }
    void show(const std::string &more) {
        // A fresh name for each call, Scene1, Scene2 and so on, so one test can show several
        // scenes.
        const std::string name = fmt::format("Scene{}", ++scenes);
        std::ofstream(folder.path / (name + ".xml")) << R"(<scene>
            <object name="card" class="Card" size="142 196" panel="1"><include file="card" name="body"/></object>
            <include file="amount" name="amount" at="400 0"/>)"
                                                     << more << "</scene>";
        stage.change_scene(name);
        // One frame for the new scene before its objects are looked up.
        run(.02);
        stage.find("card")->get<Card>()->show(1);
        stage.find("amount")->get<Number>()->show(8'888'888);
    }
    void run(double seconds) {
        // The small allowance keeps rounding from adding a frame: .02 must give one step even if
        // the sum ends a hair below the target.
        for (const double end = stage.now + seconds - 1e-9; stage.now < end;)
            stage.frame(.02);
    }
    ItemChatBalloon &say(const char *who, const std::string &words) {
        ItemChatBalloon &balloon = *stage.find(who)->get<ItemChatBalloon>();
        balloon.ShowMessage(words);
        return balloon;
    }
    static std::string hidden(const peer::Sight &sight = {}) {
        const auto all = sight.hidden();
        // Only the first finding is returned, and an empty text means that nothing is hidden.
        return all.empty() ? "" : all.front().words();
    }
};

TEST_F(InSight, OnlyWhatIsOpaqueAndDrawnLaterCovers) {
    const std::string ace = "card/body/face (card-1) lies under x (white)";
    // The first cover spans x -70 to -10 and y 46 to 86, over the top of the index. The second
    // spans y -12 to 12 and so reaches the lower end of the index at -4. The big ones fail for one
    // reason each: no panel or order to bring it above the card, too transparent, or added light.
    // The one of 90 by 200 begins at x -15, right of the index, which ends at -24.
    for (const auto &[cover, found] : std::initializer_list<std::pair<const char *, std::string>>{
             {R"(sprite="white" size="60 40" at="-40 66" panel="1")", ace},
             {R"(sprite="white" size="200 24" at="0 0" order="1")", ace}, // half of the suit
             {R"(sprite="white" size="300 300")", ""},
             {R"(sprite="white" size="300 300" panel="1" alpha="0.3")", ""},
             {R"(sprite="white" size="300 300" panel="1" add="1")", ""},
             {R"(sprite="white" size="90 200" at="30 0" panel="1")", ""},
             {R"(sprite="lit-gold" size="174 228" panel="1")", ""},
             {R"(sprite="white" size="24 60" at="400 0")", "amount/body/digits (+8.888K) lies under x (white)"}}) {
        show(fmt::format(R"(<sprite name="x" {}/>)", cover));
        EXPECT_EQ(hidden(), found) << cover;
    }
}

TEST_F(InSight, AGameNamesWhatElseDecidesAndWhatDoesNot) {
    show(
        R"(<object name="pots"><object name="0"><label name="sum" text="12,000" at="-650 0" align="middle"/></object></object>
            <sprite name="bone" sprite="bone-0-0" at="-300 0"/>
            <sprite name="x" sprite="white" size="400 60" at="-150 50" order="1"/>)");
    peer::Sight sight;
    // The cover lies over the card as well, so the card must be taken out first. The bone is not
    // reported yet, because nothing has told the sight that it matters.
    sight.ignore("card");
    EXPECT_EQ(hidden(sight), "");
    sight.add_picture("bone");
    EXPECT_EQ(hidden(sight), "bone (bone-0-0) lies under x (white)");
    // Once x may cover things, the bone is no longer a finding, and the sum beyond the left edge
    // is the one that remains.
    sight.allow("x");
    sight.add("pots/*/sum");
    EXPECT_EQ(hidden(sight), "pots/0/sum (12,000) is beyond the screen's edge");
    // A path that matches nothing throws, so a typing error cannot turn into a check that never
    // finds anything.
    EXPECT_THROW(sight.add("misspelt"), std::runtime_error);
}

TEST_F(InSight, TalkStaysInItsRoomBelowTheCardsAndMakesWayForNewerTalk) {
    show(R"(<include file="talk" name="a" at="-200 110" opens="right" room="230 130"/>
            <include file="talk" name="b" at="200 110" opens="left" room="330 100"/>)");
    ItemChatBalloon &older = say("a", long_line);
    // A short answer leaves the older balloon alone. The long one further down needs the room that
    // the two share, from about x -130 to 30, and the older one has to go.
    older.MakeWayFor(say("b", "Ok"));
    run(1);
    const Object &box = *stage.find("a/box");
    EXPECT_TRUE(box.live());
    EXPECT_LE(box.size.x, 231);
    EXPECT_LE(box.size.y, 130);
    EXPECT_EQ(hidden(), "");
    older.MakeWayFor(say("b", long_line));
    run(1);
    EXPECT_FALSE(box.live());
}

TEST_F(InSight, ALongNoticeTurnsPagesInItsRoom) {
    show(R"(<object name="notices" place="440 196 400 62"/><include file="shared-dialogs" name="dialogs"/>)");
    PANEL_ScrollMessage::ShowMessage({long_line + long_line + long_line, 4});
    const Label text(stage.find("dialogs/scroll-message/line/text"));
    // The y axis points up, so side 1 gives the top of the printed text and -1 its foot.
    const auto edge = [&](float side) { return text->canvas_position().y + side * text.printed().y / 2; };
    run(.6);
    EXPECT_NEAR(edge(1), 159, 3) << "the first line is at the top";
    EXPECT_EQ(hidden(), "");
    // By now the text has moved up so far that its end is in view.
    run(3.5);
    EXPECT_NEAR(edge(-1), 118, 3) << "the last one at the foot";
}

TEST_F(InSight, AMessageBoxGrowsWithItsText) {
    show(R"(<include file="shared-dialogs" name="dialogs"/>)");
    const Object &frame = *stage.find("dialogs/message-box/frame");
    // Copied now, because frame refers to the live object, which grows with the message.
    const float usual = frame.size.y;
    const Label text(stage.find("dialogs/message-box/frame/message"));
    const Object &ok = *stage.find("dialogs/message-box/frame/ok");
    PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::OK, "", "1\n2\n3\n4\n5\n6\n7\n8\n9\n10\n11\n12\n13\n14");
    run(.5);
    EXPECT_EQ(static_cast<LabelLook &>(*text->look).layout(*text.object()).lines, 14);
    // The top of the button has to stay below the foot of the text.
    EXPECT_LT(ok.position.y + ok.size.y / 2, text->position.y - text.printed().y / 2);
    PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::OK, "", "Ok");
    // A short message brings the old height back, so growth does not add up from one box to the
    // next.
    EXPECT_EQ(frame.size.y, usual);
}

} // namespace
