#include "engine/motion/figure.hpp"
#include "engine/scene/stage.hpp"
#include "engine/widgets/coasting.hpp"
#include "engine/widgets/grid.hpp"
#include "engine/widgets/particles.hpp"
#include "engine/widgets/scroll_bar.hpp"
#include "tests/allocations.hpp"
#include "tests/temporary_folder.hpp"
#include <fstream>
#include <gtest/gtest.h>

namespace {

struct Toolkit : testing::Test {
    TemporaryFolder folder;
    Stage stage{nullptr, {}, folder.path};
    void show(const std::string &layout) {
        std::ofstream(folder.path / "Scene.xml") << "<scene>" + layout + "</scene>";
        stage.change_scene("Scene");
        stage.frame(.01);
    }
    void run(double seconds) {
        for (double t = 0; t < seconds - .001; t += .01)
            stage.frame(.01);
    }
    Object &at(std::string_view path) { return *stage.find(path); }
};

TEST_F(Toolkit, AGridFillsRowsAndLeavesOutWhatIsOff) {
    show(R"(<object name="grid" class="GridBox" place="100 50" columns="2" cell_width="100" cell_height="50" sorted="1">
              <object name="30" size="80 40"/><object name="9" size="80 40"/><object name="10" size="80 40" active="0"/>
              <object name="200" size="80 40"/></object>)");
    auto corner = [&](const char *name) { // from the scene's upper left one
        const Rect r = at(std::string("grid/") + name).rect();
        const Vec2 p = at(std::string("grid/") + name).to_canvas()({r.x, r.y + r.h});
        return Vec2{p.x + 640, 360 - p.y};
    };
    EXPECT_EQ(corner("9"), (Vec2{100, 50}));
    EXPECT_EQ(corner("30"), (Vec2{200, 50}));
    EXPECT_EQ(corner("200"), (Vec2{100, 100}));
    at("grid/10").set_active(true);
    Grid(&at("grid")).lay_out();
    EXPECT_EQ(corner("10"), (Vec2{200, 50}));
    EXPECT_EQ(corner("30"), (Vec2{100, 100}));
    EXPECT_EQ(at("grid").size, (Vec2{200, 100}));
}

struct Mover : Component {
    ScrollBar bar{this, "bar", {this, &Mover::OnMove}};
    int moves = 0;
    void OnMove() { moves++; }
};
COMPONENT(Mover);

TEST_F(Toolkit, AScrollBarIsDraggedByItsThumb) {
    show(R"(<object name="list" class="Mover"><scrollbar name="bar" at="0 0" size="10 200" shows="0.25"/></object>)");
    Mover &m = *at("list").get<Mover>();
    auto send = [&](InputEvent::Kind kind, float y) {
        stage.input({kind, {0, y}});
        stage.frame(.01);
    };
    send(InputEvent::press, 90); // in the thumb: it stays
    EXPECT_EQ(m.bar.value(), 0);
    send(InputEvent::move, 15); // half of the way that is left
    EXPECT_FLOAT_EQ(m.bar.value(), .5f);
    send(InputEvent::move, -500);
    EXPECT_EQ(m.bar.value(), 1);
    EXPECT_EQ(m.moves, 2);
    send(InputEvent::release, -500);
    send(InputEvent::press, 75); // beside it: it comes
    EXPECT_EQ(m.bar.value(), 0);
}

TEST_F(Toolkit, AFigurePlaysTracksTogether) {
    show(R"(<object name="snail">
        <object name="body"/><object name="eyes"/>
        <clip name="move"><move target="body" keys="0: 0 0 | 1: 10 0"/></clip>
        <clip name="rock"><move target="body" keys="0: 0 5 | 2: 0 5"/><turn target="eyes" keys="0: 90 | 2: 90"/></clip>
        <clip name="rest"><turn target="eyes" keys="0: 45 | 3: 45"/></clip></object>)");
    Figure snail(&at("snail"));
    Object &body = at("snail/body"), &eyes = at("snail/eyes");
    snail.set_speed(.5f);
    snail.play("move", true, 3);
    run(1);
    snail.play("rock", false, 1);
    snail.queue("rest", true, 1);
    EXPECT_NEAR(body.motion.move.x, 5, .1); // the other track keeps its picture at once
    EXPECT_EQ(body.motion.move.y, 5);
    run(4.1);
    EXPECT_EQ(eyes.motion.turn, 45);
    EXPECT_EQ(body.motion.move.y, 0); // the clip before it has left nothing behind
    snail.clear(1);
    EXPECT_EQ(eyes.motion.turn, 0);
    EXPECT_GT(body.motion.move.x, 0);
    snail.clear();
    EXPECT_EQ(body.motion.move, (Vec2{}));
}

TEST_F(Toolkit, ParticlesEndWithTheirLives) {
    show(R"(<object name="win"><emitter name="a" burst="10" time="0.2" life="0.5 1"/>
                               <emitter name="b" rate="100" time="2" life="0.5" speed="100 200" loop="1" auto="1"/></object>)");
    Particles all(&at("win")), a(&at("win/a")), b(&at("win/b"));
    EXPECT_FALSE(a.playing());
    run(3);
    EXPECT_TRUE(b.playing());
    const size_t before = allocations().count;
    run(1);
    EXPECT_EQ(allocations().count, before);
    b.set_loop(false);
    run(2.6);
    EXPECT_FALSE(all.playing());
    a.play();
    run(.4);
    EXPECT_TRUE(all.playing());
    at("win").set_active(false);
    EXPECT_FALSE(a.playing());
}

TEST_F(Toolkit, AFlickedThingCoastsToAStop) {
    show(R"(<object name="cover" class="Coasting"/>)");
    auto &cover = *at("cover").get<Coasting>();
    cover.velocity = {2, 0};
    cover.drag = 20;
    run(2);
    EXPECT_NEAR(at("cover").position.x, 36, .5);
    cover.velocity = {1, 0};
    cover.drag = 1000;
    run(1);
    EXPECT_NEAR(at("cover").position.x, 36 + 7.2, .5); // one step
}

} // namespace
