/*
 * Tries small separate pieces one by one, from the touch filter and sprite lookup to turning
 * objects, number effects, questions about the connection and a search through source files. A
 * typical test writes a tiny layout, loads it as a scene, calls a component directly and lets time
 * pass before it reads the objects back. Several pieces are reached through shared instances, so a
 * test has to leave them in a state that does not disturb the next.
 */
#include "anim/ani_tick_info.hpp"
#include "anim/figures.hpp"
#include "anim/turning.hpp"
#include "anim/tween_chain.hpp"
#include "dev/language_searcher.hpp"
#include "lobbyproto/socket_process.hpp"
#include "net/game_socket.hpp"
#include "tests/net/listener.hpp"
#include "tests/ui/dialogs.hpp"
#include "ui/atlas_automatching.hpp"
#include "ui/debug_log.hpp"
#include "ui/dialogs/reconnect_questions.hpp"
#include "ui/item_move.hpp"
#include "ui/money/number.hpp"
#include "ui/money/top_depth_eff.hpp"
#include "ui/touch_filter.hpp"
#include <gmock/gmock.h>

// The pieces of the toolkit that no screen uses yet.

namespace {

struct SmallPieces : Dialogs {
    void show_with(const std::string &content) {
        write("Three", content);
        show("Three");
    }
    // Throws with the path in its message when nothing is there, so a misspelt path fails its test
    // and does not end in a null object.
    Object &at(const std::string &path) const {
        Object *o = stage.find(path);
        return o ? *o : throw std::out_of_range(path);
    }
};

struct Steps : Component {
    std::string done;
    // With nothing to wait for the routine ends without suspending, which tries a link that is
    // over the moment it starts.
    Routine Step(char name, double lasts) {
        if (lasts > 0)
            co_await seconds(lasts);
        done += name;
    }
};

TEST_F(SmallPieces, TheTouchFilterBlocksEverySceneWhileItIsOn) {
    const std::string button = R"(<button name="ok" place="0 0 100 100"/>)";
    // Switched on before the scene is loaded, to show that the filter also covers scenes that come
    // later. It is one shared object, so it has to be off again when the test ends.
    TouchFilter::get().FilterOn(true);
    show_with(button);
    EXPECT_FALSE(reached(at("ok")));
    TouchFilter::get().OffFilter();
    EXPECT_TRUE(reached(at("ok")));
}

TEST_F(SmallPieces, SpritesAreFoundInTheFirstAtlasThatHasThem) {
    const Window window({.w = 16, .h = 9, .headless = true});
    // Both atlases are built from the same assets, so comparing with the pointers of the first one
    // tells which of them a sprite came from.
    const Atlases first(built_assets()), second(built_assets());
    show_with(
        R"(<sprite name="coin" sprite="coin"/><object name="row" active="0"><sprite name="1" sprite="plate"/><sprite name="2" sprite="none"/></object>)");
    // The sprites inside row are matched through the second list even though row is inactive,
    // while coin is handed over on its own. A name that neither atlas has leaves null.
    AtlasAutomatching{{&first, &second}, {&at("row")}}.SetAutoMatching({&at("coin")});
    const auto info = [&](const char *path) { return static_cast<SpriteLook &>(*at(path).look).info; };
    EXPECT_EQ(info("coin"), first.find("coin"));
    EXPECT_EQ(info("row/1"), first.find("plate"));
    EXPECT_EQ(info("row/2"), nullptr);
}

TEST_F(SmallPieces, ThingsTurnInSpace) {
    show_with(
        R"(<object name="coin" class="Rotate"><object name="face" scale="2"/></object>
<object name="hand" class="MyTweenRotation" size="120 40"><object name="face"/></object>)");
    const auto expect_seen = [&](const char *face, Vec2 point, Vec2 where, float within) {
        // Taking away the object's own place leaves its turn and scale: where a point given
        // relative to the object ends up.
        const Vec2 seen = at(face).to_canvas()(point) - at(face).canvas_position();
        EXPECT_NEAR(seen.x, where.x, within) << face;
        EXPECT_NEAR(seen.y, where.y, within) << face;
    };
    EXPECT_EQ(stAniTickInfo(at("hand"), true).orgScale, (Vec2{120, 40}));
    MyTweenRotation &hand = *at("hand").get<MyTweenRotation>();
    // Half way from 10 to 350 is 180, so (1, 0) points to (-1, 0). The turn goes the long way and
    // is not shortened to the 20 degrees through zero.
    hand.Play({0, 0, 10}, {0, 0, 350}, {.seconds = 2, .ease = Ease::linear});
    run(1);
    expect_seen("hand/face", {1, 0}, {-1, 0}, .08f);
    run(.78);
    expect_seen("coin/face", {1, 1}, {-2, 2}, .01f); // from behind after 1.8 seconds
    run(1);
    // At half time both angles are 70.7, not 50. The turn about z makes (1, 0) into (.33, .94),
    // and the turn about y shrinks x by .33 once more, to .11.
    hand.Play({0, 100, 0}, {0, 0, 100}, {.seconds = 2, .ease = Ease::linear});
    run(1);
    expect_seen("hand/face", {1, 0}, {.11f, .94f}, .03f); // (0, 70.7, 70.7): on the circle, not across it
    run(1.1);
    // x is turned before y: the point (0, 1) gets the height .5 and the depth .866, and the turn
    // of 30 degrees moves half of that depth, .433, across.
    hand.Play({60, 30, 0}, {60, 30, 0});
    run(.1);
    expect_seen("hand/face", {1, 0}, {.866f, 0}, .01f);
    expect_seen("hand/face", {0, 1}, {.433f, .5f}, .01f); // its upright edge leans
}

TEST_F(SmallPieces, AChainPlaysItsRoutinesInTurn) {
    show("One");
    Steps &host = stage.scene().add().add_component<Steps>();
    Zdq::TweenChain chains;
    // a ends at .5, b at once and c at .6, so after one second d is still running and has left no
    // letter.
    for (auto [name, lasts] : {std::pair{'a', .5}, {'b', 0.}, {'c', .1}, {'d', 1.}})
        chains.Add(1, host.Step(name, lasts), host);
    Zdq::Chain &other = chains.Add(2, host.Step('x', .2), host);
    chains.Play(1);
    chains.Play(2);
    // Stopping one chain must leave the other alone; x is dropped before its .2 seconds are over.
    other.Stop();
    run(1);
    EXPECT_EQ(host.done, "abc");
    // Playing again cuts d off and goes on with e; the routines that already ran are not repeated.
    chains.Add(1, host.Step('e', .1), host);
    chains.Play(1);
    run(2);
    EXPECT_EQ(host.done, "abce") << "what was playing is cut short";
}

TEST_F(SmallPieces, TheKeyAPlaysTheSampleEffect) {
    show_with(R"(<object name="try" class="test"><sprite name="us" drawn="0"/></object>)");
    stage.input({InputEvent::key, {}, 0, {Key::letter, 'a'}});
    run(1.5);
    EXPECT_EQ(Sprite(&at("try/us")).sprite(), "last_effect_5");
    EXPECT_TRUE(at("try/us").drawn);
    run(1.5);
    EXPECT_FALSE(at("try/us").drawn);
}

TEST_F(SmallPieces, AHubsPartsAreTiedToTheScreen) {
    show_with(R"(<object name="hub" class="MainSet"><object name="background"/><object name="menu" size="10 10"/>
                 <object name="scenery" class="BgSpineUpdater"><clip name="idle" length="1"/></object></object>)");
    stage.set_scaling({.fitted = {1600, 900}});
    run(.1);
    // The screen is now 1600 by 900. The menu sits at half the width, and the scenery grows by
    // 900/720 with a factor of 1.05 on top, which makes 1.3125.
    EXPECT_NEAR(at("hub/background").size.x, 1600, .01);
    EXPECT_NEAR(at("hub/menu").position.x, 800, .01);
    EXPECT_NEAR(at("hub/scenery").scale.x, 1.05 * 900 / 720, .001);
    for (const char *path : {"hub/scenery", "hub/menu"})
        SpineDepth::DepthSpineParent(at(path), 7);
    EXPECT_EQ(Panel(&at("hub/scenery")).depth(), 7);
    EXPECT_FALSE(at("hub/menu").panel) << "it is no figure";
    // DepthSpine has to wake an inactive figure as well as set its order.
    at("hub/scenery").set_active(false);
    SpineDepth::DepthSpine(at("hub/scenery"), 3, {2, 2}, 40);
    EXPECT_TRUE(at("hub/scenery").live());
    EXPECT_EQ(at("hub/scenery").panel->order, 40);
}

TEST_F(SmallPieces, AFigureAnswersATapOnceItHasRested) {
    show_with(R"(<object name="figure" class="SpineAnimationHandler" useCoolTime="1" maxTime="2">
                 <clip name="normal" length="1"/><clip name="idle" length="1"/><clip name="idle2" length="1"/></object>)");
    Object &figure = at("figure");
    call_action(figure, "SetNormal");
    // Comes before the 2 seconds of maxTime are over and is ignored. The click after 3 seconds
    // starts idle2, which lasts one second and gives way to idle.
    call_action(figure, "Click");
    run(3);
    EXPECT_TRUE(clip_playing(figure, "normal"));
    call_action(figure, "Click");
    EXPECT_TRUE(clip_playing(figure, "idle2"));
    run(3);
    EXPECT_TRUE(clip_playing(figure, "idle"));
}

TEST_F(SmallPieces, ANumberCountsOnAndFliesAway) {
    show_with(R"(<digits name="won" class="ImageNumber ui::Number"/>)");
    ui::Number &number = *at("won").get<ui::Number>();
    const Digits digits(&at("won"));
    number.NumSet(900'000, true);
    number.NumSetAdd(600'000);
    // The count waits .5 seconds, so 900,000 still stands at .4. It ends after 1.5 seconds at
    // 1,500,000, written as 1,500K.
    number.NumStartAdd(1, .5);
    run(.4);
    EXPECT_EQ(digits.text(), "+900,000");
    run(1.3);
    EXPECT_EQ(digits.text(), "+1,500K");
    // The number comes to rest at the given point, completely faded. The move after it must not
    // start from there.
    number.MoveNumber(50, Vec2{200, -100}, .3, .3, 0);
    run(1.5);
    EXPECT_EQ(at("won").position, (Vec2{200, -100}));
    EXPECT_EQ(at("won").color.a, 0);
    number.MoveNumberUp(30, .3, 0); // from its place in the layout
    run(.5);
    EXPECT_EQ(at("won").position, (Vec2{0, 30}));
}

TEST_F(SmallPieces, CharactersOfANumberFadeOneByOne) {
    show_with(R"(<digits name="won" class="ImageNumber ui::Number"/>)");
    ui::Number &number = *at("won").get<ui::Number>();
    // Characters less than half visible become underscores. alphas counts from the right, so its
    // first value belongs to the K, and a character without a value of its own counts as 1.
    const auto seen = [&] {
        const auto &look = static_cast<DigitsLook &>(*at("won").look);
        std::string text = look.text;
        for (size_t i = 0; i < text.size(); i++)
            if (at("won").color.a * (i < look.alphas.size() ? look.alphas[i] : 1) < .5f)
                text.rbegin()[i] = '_';
        return text;
    };
    number.NumSet(1'234'000, true);
    number.image->SetAlpha(0);
    number.AlphaChange(1, 1, .2, 0);
    number.image->AlphaIndex(99, 1, .2);
    run(.3);
    EXPECT_EQ(seen(), "+___3_K");
    number.image->AlphaChange(1, .2);
    run(.3);
    EXPECT_EQ(seen(), "+1,234K");
    number.image->AlphaIndex(0, 0, .2);
    number.image->SetAlpha(1);
    run(.3);
    EXPECT_EQ(seen(), "+1,234K") << "the fade has been stopped";
}

TEST_F(SmallPieces, ARowShowsThatItIsChosenIfItHasAMark) {
    show_with(R"(<object name="marked"><sprite name="select-mark" active="0"/></object><object name="plain"/>)");
    for (const char *path : {"marked", "plain"}) {
        cItemMove row;
        row.bind_all(at(path));
        // plain has no select-mark, so selecting it has to work without the sprite.
        row.SelectItem(true);
    }
    EXPECT_TRUE(at("marked/select-mark").active());
    EXPECT_EQ(cItemMove::getNum("Item1/2"), "12");
}

TEST_F(SmallPieces, MoneyCountsUpBehindTheLastFlightOfAttendance) {
    show_with(R"(<label name="money" text="500"/>)");
    PANEL_TopDepthEff &effects = *PANEL_TopDepthEff::Instance;
    const Label money(&at("money"));
    // The 900 is held back: the first flight leaves 500 on the label even after 2.5 seconds, and
    // AttendRewardAnimationEnd is what counts on from 500 to 900.
    effects.AwaitMoney();
    effects.HoldMoney(900);
    effects.AttendRewardAnimation(money);
    run(2.5);
    EXPECT_EQ(money.text(), "500");
    effects.AttendRewardAnimationEnd(500, money);
    run(2.5);
    EXPECT_EQ(money.text(), "900");
}

TEST_F(SmallPieces, QuestionsAboutTheConnectionGetTheirAnswers) {
    show_with(R"(<include file="reconnect-questions" name="ask"/>)");
    const auto answer = PANEL_NetReconnector::Instance->MessageYesNo("?");
    // Gives the popup time to finish opening, as it turns taps away until then.
    run(.3);
    tap("ask/net/frame/no");
    ASSERT_TRUE(answer.ready());
    EXPECT_EQ(answer.value(), QA_ACK::NO);

    Listener server;
    GameSocket.Connect("127.0.0.1", server.port);
    // The answer goes out over GameSocket, so the connection has to stand before the button is
    // tapped.
    server.settle(GameSocket);
    PANEL_QuestionReconnectGame::Instance->Show({.szMESSAGE = "?"});
    run(.3);
    tap("ask/game/frame/ok");
    server.settle(GameSocket);
    // Closed before the ASSERT, which returns on failure and would leave the global socket
    // connected for later tests.
    GameSocket.End();
    ASSERT_EQ(server.heard.size(), 1u);
    EXPECT_EQ(read<S_00_REQ_RECONNECTGAME01>(server.heard[0].body).nRECONNECT, 1);
}

TEST_F(SmallPieces, TheDebugLogOutlivesItsScene) {
    show_with(R"(<include file="debug-log" name="log"/>)");
    // Another scene takes the place of the one that held the log, yet the log must still take
    // lines and be found by its path.
    show("One");
    DebugLogMgr::Instance->Add("next");
    EXPECT_EQ(Label(&at("log/lines")).text(), "====== Log Start =====\nnext");
}

TEST_F(SmallPieces, TextsAreFoundInSourceFiles) {
    std::filesystem::create_directories(folder.path / "a/b");
    // This file lies two folders down, and its line occurs twice but is listed once. Neither
    // vietnam.cpp nor the .txt file adds to the list, though both contain a searched letter.
    std::ofstream(folder.path / "a/b/one.cpp") << "say(\"chào\");\nint i;\nsay(\"chào\");\n";
    std::ofstream(folder.path / "a/vietnam.cpp") << "à\n";
    std::ofstream(folder.path / "a/notes.txt") << "à!\n";
    LanguageSearcher::FindText(folder.path, {"à", "ế"});
    EXPECT_THAT(LanguageSearcher::LanguageList, testing::ElementsAre("say(\"chào\");"));
}

} // namespace
