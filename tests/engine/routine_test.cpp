#include "engine/basics/log.hpp"
#include "engine/motion/tween.hpp"
#include "engine/scene/stage.hpp"
#include <gtest/gtest.h>

namespace {

struct Routines : testing::Test {
    Stage stage{nullptr, {}, {}};
    static inline std::string log;
    void frames(int n) {
        for (int i = 0; i < n; i++)
            stage.frame(1 / 50.);
    }
    void SetUp() override { log.clear(); }
};

struct Walker : Component {
    Object *other = nullptr;
    std::string &log = Routines::log;
    Result<std::string> reply;

    Routine both_phases() {
        co_await seconds(.05);
        log += "f" + std::to_string(stage().frames);
        co_await end_of_frame();
        log += "e" + std::to_string(stage().frames);
    }
    Routine endless(char c) {
        for (;;) {
            log += c;
            co_await next_frame();
        }
    }
    Routine says(double s, char c) {
        co_await seconds(s);
        log += c;
    }
    Routine stops_itself() {
        stop_all();
        log += 'a';
        co_await next_frame();
        log += 'b';
    }
    Routine fails() {
        co_await next_frame();
        throw std::runtime_error("broken");
    }
    Routine outer() {
        try {
            co_await fails();
        } catch (const std::exception &e) {
            log += e.what();
        }
        co_await says(.1, '!');
        log += co_await reply;
    }
    void called(int n) { log += std::to_string(n); }
    void glided(float) {}
};

TEST_F(Routines, StepInBothPhasesAfterAWaitInSeconds) {
    auto &w = stage.scene().add("w").add_component<Walker>();
    w.start(w.both_phases());
    frames(4);
    EXPECT_EQ(log, "f3e3");
}

TEST_F(Routines, EndWithTheirHostAndWithTheObjectWhoseMembersTheyAre) {
    for (int what = 0; what < 4; what++) {
        log.clear();
        Object &a = stage.scene().add("owner"), &b = stage.scene().add("host");
        auto &owner = a.add_component<Walker>();
        auto &host = b.add_component<Walker>();
        Task t = start(host, owner.endless('x'));
        frames(1);
        EXPECT_TRUE(t.running());
        Object &hit = what % 2 ? a : b;
        if (what < 2)
            hit.destroy();
        else {
            hit.set_active(false);
            hit.set_active(true); // too late: it has ended
        }
        EXPECT_FALSE(t.running());
        frames(2);
        EXPECT_EQ(log, "xx") << what;
    }
}

TEST_F(Routines, OfARecordEndWithItsRow) {
    struct Row : Part {
        Routine Blink() {
            for (;;) {
                log += 'x';
                co_await next_frame();
            }
        }
    } row;
    auto &w = stage.scene().add("w").add_component<Walker>();
    Object &place = w.object()->add("row");
    row.bind_all(place);
    w.start(row.Blink());
    frames(1);
    place.destroy();
    frames(2);
    EXPECT_EQ(log, "xx");
}

TEST_F(Routines, StopAllEndsWhatIsHostedAndLateStopsDoNothing) {
    auto &w = stage.scene().add("w").add_component<Walker>();
    Task old = w.start(w.says(0, 'o'));
    Task self = w.start(w.stops_itself()); // runs on to its next wait
    Task next = w.start(w.says(0, 'n'));
    EXPECT_FALSE(old.running() || self.running());
    old.stop();
    frames(2);
    EXPECT_EQ(log, "an");
    EXPECT_FALSE(next.running());
}

TEST_F(Routines, WhatFallsDueTogetherRunsByTimeThenByStart) {
    auto &w = stage.scene().add("w").add_component<Walker>();
    for (auto [s, c] : {std::pair{.3, 'd'}, {.1, 'b'}, {.05, 'a'}, {.1, 'c'}})
        w.start(w.says(s, c));
    after(&w, .1, &Walker::called, 1);
    after(&w, .2, &Walker::called, 2);
    cancel(&w, &Walker::called);
    after(&w, .2, &Walker::called, 3);
    w.stop_all(); // calls stay
    for (auto [s, c] : {std::pair{.3, 'd'}, {.1, 'b'}, {.05, 'a'}, {.1, 'c'}})
        w.start(w.says(s, c));
    stage.frame(1);
    EXPECT_EQ(log, "abc3d");
    for (int tenth : {3, 1, 2})
        tween(w, {.seconds = tenth * .1, .done = {&w, &Walker::called, tenth}}, &Walker::glided);
    stage.frame(1);
    EXPECT_EQ(log, "abc3d123");
}

TEST_F(Routines, AwaitOthersTheirErrorsAndResults) {
    auto &w = stage.scene().add("w").add_component<Walker>();
    w.start(w.outer());
    frames(10);
    EXPECT_EQ(log, "broken!");
    w.reply.set("done");
    frames(2);
    EXPECT_EQ(log, "broken!done");
    LogCapture lines;
    w.start(w.fails());
    frames(2);
    EXPECT_NE(lines.text().find("broken"), std::string::npos);
}

} // namespace
