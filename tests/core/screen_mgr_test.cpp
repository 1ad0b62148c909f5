/*
 * Checks how the size of the window in pixels becomes a canvas in units, and how large things
 * appear on it. A cScreenMgr is placed among the stage's survivors and applies its rules as frames
 * go by, so the tests change the window or the setting and then step a frame. Later rules come
 * from the scene: a component may ask for the whole screen, for a minimum height or, by default in
 * the last test, leave bars at the edges.
 */
#include "core/config.hpp"
#include "core/screen_mgr.hpp"
#include "engine/device/places.hpp"
#include "engine/device/store.hpp"
#include "engine/scene/stage.hpp"
#include <gtest/gtest.h>

TEST(ScreenMgr, GivesEveryScreenItsCanvas) {
    Window window{{.w = 1280, .h = 720, .headless = true}};
    Stage stage{&window, built_assets(), {}};
    stage.unseen = true;
    stage.survivors().add().add_component<cScreenMgr>();
    struct Case {
        Vec2 pixels;
        int fixed;
        Vec2 canvas;
    };
    // With 1 the canvas is the smallest of the window's shape that holds 1280 by 720: 2560 by 1080
    // is divided by 1.5 and gives 1706.667 by 720, 1024 by 600 by 0.8 and gives 1280 by 750. With
    // 0 more units may fit: 1440 pixels divided by 1.6 make a height of 900. A 4:3 window gets
    // 1600 by 1200 either way.
    for (auto [pixels, fixed, canvas] : {Case{{2048, 1536}, 0, {1600, 1200}}, // 4:3, whatever is set
                                         {{2048, 1536}, 1, {1600, 1200}},
                                         {{1024, 600}, 1, {1280, 750}}, // nearly 4:3 is none
                                         {{2560, 1080}, 1, {1706.667f, 720}},
                                         {{1280, 800}, 0, {1280, 800}},
                                         {{2960, 1440}, 0, {1850, 900}},
                                         {{640, 360}, 0, {1280, 720}}}) {
        window.resize(int(pixels.x), int(pixels.y));
        stage.resized();
        cScreenMgr::SetScreenFixed(fixed);
        stage.frame(.02);
        EXPECT_NEAR(stage.canvas().x, canvas.x, .01) << pixels.x << " " << fixed;
        EXPECT_NEAR(stage.canvas().y, canvas.y, .01) << pixels.x << " " << fixed;
    }
    // stage.resized() is left out on purpose: the next frame has to notice the new size by itself.
    window.resize(1280, 960); // nobody has told it
    stage.frame(.02);
    EXPECT_EQ(stage.canvas().x, 1600);
    store() = {};
}

TEST(ScreenMgr, AFlexibleScreenShowsThingsSmallerAndAScenesOwnRuleComesLast) {
    Window window{{.w = 1920, .h = 1080, .headless = true}};
    Stage stage{&window, built_assets(), {}};
    stage.unseen = true;
    stage.survivors().add().add_component<cScreenMgr>();
    // Measures the scale: a point 100 units right of the scene's middle is taken to the window,
    // and the middle of the window is subtracted. At 1920 pixels, 150 means that 1280 units fill
    // the width, and 120 means 1600.
    const auto pixels_of_100_units = [&] {
        return stage.to_window(stage.scene().to_canvas()({100, 0})).x - float(window.width()) / 2;
    };
    cScreenMgr::SetScreenFixed(1);
    EXPECT_NEAR(pixels_of_100_units(), 150, .01);
    cScreenMgr::SetScreenFixed(0);
    EXPECT_NEAR(pixels_of_100_units(), 120, .01);
    EXPECT_NEAR(stage.scene().size.x, 1600, .01) << "what is docked moves outwards";

    Object &table = stage.scene().add();
    // While an object with this component is in the scene, the flexible setting has no effect and
    // the scale is back at 1.5. Destroying it lifts the rule.
    table.add_component<WholeScreen>();
    stage.frame(.02);
    EXPECT_NEAR(pixels_of_100_units(), 150, .01) << "but not a table";
    table.destroy();
    window.resize(1024, 768);
    stage.frame(.02);
    // 1024 pixels over 1280 units are 0.8 pixels a unit, hence 80. The scene keeps this width
    // although the canvas of a 4:3 window is 1600 units wide.
    EXPECT_NEAR(pixels_of_100_units(), 80, .01) << "and nothing on 4:3";
    EXPECT_NEAR(stage.scene().size.x, 1280, .01);

    window.resize(1280, 800);
    stage.frame(.02);
    Object &root = stage.scene().add();
    Object &slot = root.add("obj").add();
    slot.position = {90, 180};
    // The component changes the canvas height and also moves the slot below "obj", so both are
    // checked after one frame.
    root.add_component<RootMinHeightInit>();
    stage.frame(.02);
    EXPECT_NEAR(stage.canvas().y, 888, .01);
    EXPECT_NEAR(slot.position.y, 200, .01);
    store() = {};
}

TEST(ScreenMgr, CanPutASceneBetweenBars) {
    Window window{{.w = 2400, .h = 1080, .headless = true}};
    Stage stage{&window, built_assets(), {}};
    stage.unseen = true;
    stage.survivors().add().add_component<cScreenMgr>().UpdateResolution();
    const auto corner = [&] {
        // Canvas y points upwards, so y + h is the top edge, and the corner is the upper left one.
        // In a 2400 by 1080 window 3:2 takes 1620 pixels, which leaves (2400 - 1620) / 2 = 390 at
        // the side. At 1920 by 1200, 16:9 takes 1080 in height and leaves 60 above.
        const Rect shown = *stage.scene().panel->clip;
        return stage.to_window(stage.scene().to_canvas()({shown.x, shown.y + shown.h}));
    };
    EXPECT_LT((corner() - Vec2{390, 0}).length(), .1) << "3:2, bars at the sides";
    window.resize(1920, 1200);
    stage.frame(.02);
    EXPECT_LT((corner() - Vec2{0, 60}).length(), .1) << "16:9, bars above and below";
}
