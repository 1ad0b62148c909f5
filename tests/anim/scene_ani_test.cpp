/*
 * Checks an entrance animation that brings scene items in group by group, and a tap counter that
 * refuses taps for a while once it is used up. Both depend on time, which the tests pass with
 * stage.frame(), reading the state between frames.
 */
#include "anim/figures.hpp"
#include "anim/scene_ani.hpp"
#include "engine/scene/stage.hpp"
#include "tests/temporary_folder.hpp"
#include <fstream>
#include <gtest/gtest.h>

TEST(SceneEntry, GroupsEnterInOrderOfFirstMention) {
    TemporaryFolder folder;
    Stage stage{nullptr, {}, folder.path};
    std::ofstream(folder.path / "Hub.xml") << R"(<scene class="SceneAniMgr">
        <object name="a" class="SceneAniItem" at="100 0" dock="right" alpha="0" groupNum="2" startPos="0 -50"/>
        <object name="b" class="SceneAniItem" alpha="0" groupNum="1" fixedMove="1" startPos="10 0" endPos="20 0"/>
        <object name="c" class="SceneAniItem" alpha="0" groupNum="2"/></scene>)";
    stage.change_scene("Hub");
    stage.frame(.05);
    Object &a = *stage.find("a"), &b = *stage.find("b"), &c = *stage.find("c");
    auto &player = *SceneAniMgr::Instance;
    int ended = 0;
    struct Screen : Part {
        int &ended;
        explicit Screen(int &n) : ended(n) {}
        void Entered() { ended++; }
    } screen{ended};
    player.AniPlay({&screen, &Screen::Entered});
    // The second call comes while the first is under way; ended must still reach 1, not 2.
    player.AniPlay({&screen, &Screen::Entered});
    stage.frame(.05);
    EXPECT_GT(c.canvas_alpha(), 0);
    EXPECT_EQ(b.canvas_alpha(), 0);
    for (int i = 0; i < 4; i++)
        stage.frame(.05);
    EXPECT_FLOAT_EQ(a.canvas_alpha(), .5);
    EXPECT_FLOAT_EQ(a.canvas_position().y, -25);
    // b's group has begun although a is only halfway, at y -25 of -50, so groups overlap.
    EXPECT_GT(b.canvas_alpha(), 0);
    stage.scene().size.x += 200; // the window grows
    stage.scene().update_anchors();
    EXPECT_EQ(ended, 0);
    while (player.bAniStart && stage.now < 2)
        stage.frame(.05);
    EXPECT_NEAR(stage.now, .05 + .6, .06);
    EXPECT_EQ(ended, 1);
    // The final place follows the dock even during the entrance: the 200 added to the width move a
    // from 100 to 200.
    EXPECT_EQ(a.canvas_position(), (Vec2{200, 0}));
    EXPECT_EQ(b.canvas_position(), (Vec2{20, 0}));
    EXPECT_EQ(b.canvas_alpha(), 1);
    player.AniPlay({&screen, &Screen::Entered});
    EXPECT_FALSE(player.bAniStart);
}

TEST(Figures, ThreeQuickTapsThenABreak) {
    Stage stage{nullptr, {}, {}};
    TapBudget empty(3, false), full(3, true);
    EXPECT_FALSE(empty.take()); // and so it blocks from now on
    EXPECT_TRUE(full.take() && full.take() && full.take());
    EXPECT_FALSE(full.take());
    stage.frame(2.9);
    // Refused taps must not prolong the break: these come at 2.9 seconds, and at 3.1 both budgets
    // give again.
    EXPECT_FALSE(full.take() || empty.take());
    stage.frame(.2);
    EXPECT_TRUE(full.take() && empty.take());
}
