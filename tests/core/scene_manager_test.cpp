/*
 * Plays scene changes on a stage without a window, with layouts written to a temporary folder.
 * LoadLevel starts to close a cover over the old scene; after about a second the scene is swapped
 * and the cover opens again for another second. The tests step the time by hand and look at the
 * cover's alpha, the scene's name and Fading(). They also cover calls that overlap, scenes that
 * fail to load and scenes that ask for the next one at once.
 */
#include "core/scene_manager.hpp"
#include "engine/basics/log.hpp"
#include "engine/scene/stage.hpp"
#include "tests/temporary_folder.hpp"
#include <fstream>
#include <gtest/gtest.h>

namespace {

struct Scenes : testing::Test {
    TemporaryFolder folder;
    Stage stage{nullptr, {}, folder.path};
    Scenes() {
        layout("Login", "<scene/>");
        layout("Main", "<scene/>");
        layout("Lobby", "<scene/>");
    }
    void layout(const std::string &name, const std::string &text) {
        std::ofstream(folder.path / (name + ".xml")) << text;
    }
    void pass(double seconds) {
        // Half a frame of tolerance keeps rounding in the summed time from adding a frame too
        // many.
        for (double end = stage.now + seconds; stage.now < end - .005;)
            stage.frame(.01);
    }
    float cover() { return cSceneManager::Instance->object()->color.a; }
};

// Asks for the next scene while its own is still being created, that is, in the middle of a
// change.
struct GoesOn : Component {
    void created() override { EXPECT_TRUE(cSceneManager::LoadLevel("Lobby")); }
};
COMPONENT(GoesOn);

} // namespace

TEST_F(Scenes, CoverClosesWithinASecondAndOpensOverTheNextScene) {
    stage.change_scene("Login");
    pass(.1);
    EXPECT_FALSE(cSceneManager::Fading());
    EXPECT_TRUE(cSceneManager::LoadLevel("Main"));
    pass(.5);
    EXPECT_NEAR(cover(), .5, .03);
    EXPECT_EQ(stage.scene_name(), "Login");
    // 1.05 seconds after the call, just past the closing. Fading() is false from the swap on,
    // although the cover is still almost opaque and has yet to open.
    pass(.55);
    EXPECT_EQ(stage.scene_name(), "Main");
    EXPECT_FALSE(cSceneManager::Fading());
    EXPECT_GT(cover(), .9);
    pass(1);
    EXPECT_EQ(cover(), 0);
}

TEST_F(Scenes, OfSeveralCallsTheLastOneCountsAndLoadsOnce) {
    stage.change_scene("Login");
    pass(.1);
    cSceneManager::LoadLevel("Main");
    pass(.6);
    // Comes .6 seconds into the closing and replaces the target without starting the second anew:
    // .45 later the swap is done.
    cSceneManager::LoadLevel("Lobby");
    pass(.45);
    ASSERT_EQ(stage.scene_name(), "Lobby");
    // A weak pointer turns empty when its object is destroyed, so it gives away a second load that
    // the scene's name would not show.
    const Weak<Object> lobby = &stage.scene();
    pass(2);
    EXPECT_TRUE(lobby) << "the scene was loaded a second time";
}

TEST_F(Scenes, ANewSceneMayGoOnToAnotherAtOnce) {
    layout("Main", R"(<scene class="GoesOn"/>)");
    stage.change_scene("Main"); // the first of a run
    pass(.5);
    EXPECT_EQ(stage.scene_name(), "Main");
    EXPECT_EQ(cSceneManager::scene(), "Lobby");
    pass(.6);
    EXPECT_EQ(stage.scene_name(), "Lobby");
    cSceneManager::LoadLevel("Main");
    // Main arrives after one second and asks for Lobby at once, so the cover stays shut for a
    // further second. At 1.5 it is fully closed, and at 2.1 Lobby is there.
    pass(1.5);
    EXPECT_EQ(stage.scene_name(), "Main");
    EXPECT_EQ(cover(), 1) << "it is never seen";
    pass(.6);
    EXPECT_EQ(stage.scene_name(), "Lobby");
    EXPECT_FALSE(cSceneManager::Fading());
    pass(1);
    EXPECT_EQ(cover(), 0);
}

TEST_F(Scenes, WhatCannotBeShownLeavesTheOldScene) {
    LogCapture log;
    layout("Broken", "<scene><nonsense/></scene>");
    stage.change_scene("Login");
    pass(.1);
    EXPECT_FALSE(cSceneManager::LoadLevel("Nowhere"));
    EXPECT_FALSE(cSceneManager::Fading());
    // Unlike "Nowhere", this layout exists, so the failure shows after the cover has closed. 2.1
    // seconds leave time for closing and for opening again over the old scene.
    cSceneManager::LoadLevel("Broken");
    pass(2.1);
    EXPECT_EQ(stage.scene_name(), "Login");
    EXPECT_FALSE(cSceneManager::Fading());
    EXPECT_EQ(cover(), 0);
    EXPECT_NE(log.text(), "");
}

TEST_F(Scenes, TheFirstSceneOfARunAppears) {
    layout("Login", R"(<scene><object name="cover" class="cSceneManager"/></scene>)");
    stage.change_scene("Login");
    pass(.1);
    EXPECT_GT(cover(), .8);
    pass(1);
    EXPECT_EQ(cover(), 0);
    cSceneManager::LoadLevel("Main");
    pass(2);
    // The layout of Login carries a cSceneManager of its own. One alone may remain among the
    // survivors, and the cover must go on opening when the second turns up.
    cSceneManager::LoadLevel("Login"); // brings a second one
    pass(1.1);
    EXPECT_EQ(stage.scene_name(), "Login");
    EXPECT_LT(cover(), 1);
    EXPECT_EQ(stage.survivors().children().size(), 1u);
}
