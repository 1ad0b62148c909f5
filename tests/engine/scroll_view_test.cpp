#include "engine/scene/stage.hpp"
#include "engine/widgets/scroll_view.hpp"
#include "tests/temporary_folder.hpp"
#include <fstream>
#include <gtest/gtest.h>

namespace {

struct Taps : Component {
    int taps = 0;
    void OnTap() { taps++; }
    Button button{this, "view/content/button", &Taps::OnTap};
    ScrollView view{this, "view"};
    ScrollBar bar{this, "view/bar"};
};
COMPONENT(Taps);

// A window 300 high onto 1000 that begin with a button.
struct ScrollViews : testing::Test {
    TemporaryFolder folder;
    Stage stage{nullptr, {}, folder.path};
    Taps *page = nullptr;
    ScrollBox *box = nullptr;

    void show(const std::string &more = "") {
        std::ofstream(folder.path / "Scene.xml")
            << "<scene><object name='page' class='Taps'><object name='view' class='ScrollBox' size='200 300' " << more
            << "><object name='content' size='200 1000'><sprite name='button' at='0 450' touch='200 100'/></object>"
               "<scrollbar name='bar' place='190 0 10 300'/></object></object></scene>";
        stage.change_scene("Scene");
        stage.frame(.01);
        page = stage.find("page")->get<Taps>();
        box = stage.find("page/view")->get<ScrollBox>();
    }
    void send(InputEvent::Kind kind, float y, float wheel = 0) {
        stage.input({kind, {0, y}, wheel});
        stage.frame(.01);
    }
    void run(double seconds) {
        for (double t = 0; t < seconds; t += .01)
            stage.frame(.01);
    }
    double top() { // of the content, from the window's upper edge down
        const Object &content = *stage.find("page/view/content");
        return 150 - (content.canvas_position().y + 500);
    }
    void flick() {
        send(InputEvent::press, -100);
        for (float y : {-80, -40, 0, 40, 80})
            send(InputEvent::move, y);
        send(InputEvent::release, 80);
    }
};

TEST_F(ScrollViews, ADragMovesTheContentWithThePointerAndIsNoTap) {
    show();
    EXPECT_EQ(top(), 0);
    send(InputEvent::press, 100); // on the button
    send(InputEvent::move, 95);
    EXPECT_EQ(top(), 0);
    send(InputEvent::release, 95);
    EXPECT_EQ(page->taps, 1);

    bool &down = page->button->add_component<ButtonState>().down;
    send(InputEvent::press, 100);
    EXPECT_TRUE(down);
    send(InputEvent::move, 110);
    EXPECT_FALSE(down);
    send(InputEvent::move, 130);
    EXPECT_EQ(top(), -20);
    run(.5); // it rests in the hand, so it doesn't fly
    send(InputEvent::release, 130);
    run(.5);
    EXPECT_EQ(top(), -20);
    EXPECT_EQ(page->taps, 1);
    EXPECT_NEAR(page->bar.value(), 20. / 700, 1e-6);
    EXPECT_FLOAT_EQ(page->bar.size(), .3f);
}

TEST_F(ScrollViews, BeyondAnEndItFollowsLessAndComesBack) {
    show();
    send(InputEvent::press, 0);
    send(InputEvent::move, -10);
    send(InputEvent::move, -100);
    EXPECT_EQ(top(), 30);
    send(InputEvent::move, -10); // the way back is the same
    EXPECT_EQ(top(), 0);
    send(InputEvent::move, -100);
    send(InputEvent::release, -100);
    run(.1);
    EXPECT_GT(top(), 0);
    run(1);
    EXPECT_EQ(box->offset(), 0);
    page->view.to_end();
    stage.frame(.01);
    flick();
    double furthest = 0;
    for (int i = 0; i < 100; i++) {
        stage.frame(.01);
        furthest = std::min(furthest, top());
    }
    EXPECT_LT(furthest, -700);
    EXPECT_GT(furthest, -800);
    EXPECT_EQ(box->offset(), 700);
}

TEST_F(ScrollViews, AFlickGoesOnTheSameAtEveryFrameRateAndATouchCatchesIt) {
    show();
    flick();
    const double released = box->offset();
    run(.1);
    EXPECT_GT(box->offset(), released + 100);
    send(InputEvent::press, 100);
    const double caught = box->offset();
    run(.2);
    send(InputEvent::release, 100);
    run(.2);
    EXPECT_EQ(box->offset(), caught);
    EXPECT_EQ(page->taps, 0);

    double ends[2];
    for (int rate : {0, 1}) {
        show();
        flick();
        for (int i = 0; i < (rate ? 100 : 10); i++)
            stage.frame(rate ? .002 : .02);
        ends[rate] = box->offset();
    }
    EXPECT_NEAR(ends[0], ends[1], 1);
}

TEST_F(ScrollViews, WheelAndBarMoveIt) {
    show();
    send(InputEvent::move, 0);
    send(InputEvent::wheel, 0, -1);
    run(1);
    EXPECT_EQ(top(), -120);
    send(InputEvent::move, 300); // beside it
    send(InputEvent::wheel, 0, -1);
    run(1);
    EXPECT_EQ(top(), -120);
    page->bar.set_value(.5f);
    stage.frame(.01);
    EXPECT_EQ(top(), -350);
    page->bar.set_value(0);
    stage.frame(.01);
    EXPECT_EQ(top(), 0);
}

TEST_F(ScrollViews, WhatIsAddedAtTheEndStaysInViewOnlyForThoseWhoStandThere) {
    show("follow='1'");
    Object &content = *stage.find("page/view/content");
    auto grow = [&](float by) {
        content.size.y += by;
        run(1);
    };
    EXPECT_EQ(box->offset(), 700);
    grow(50);
    EXPECT_EQ(box->offset(), 750);
    box->scroll_to(600);
    grow(50);
    EXPECT_EQ(box->offset(), 600);
    EXPECT_FALSE(page->view.at_end());
    grow(-900); // all fits
    EXPECT_EQ(box->offset(), 0);
    EXPECT_TRUE(page->view.at_end());
    EXPECT_FALSE(box->object()->touch->drags);
}

} // namespace
