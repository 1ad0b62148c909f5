/*
 * Tests the helpers with which scripts steer what happens on the stage: ending motion, finding a
 * free spot to tap, pausing, and playing clips. Busy is a component that keeps something going in
 * several ways at once, so that a test can tell what was ended and what went on. Layouts are
 * written as short XML, shown, and then run for a stretch of time.
 */
#include "engine/basics/log.hpp"
#include "engine/basics/missing.hpp"
#include "engine/motion/still.hpp"
#include "engine/scene/real_time.hpp"
#include "engine/script/acts.hpp"
#include "engine/widgets/particles.hpp"
#include "tests/ui/dialogs.hpp"

namespace {

struct Busy : Component {
    int happenings = 0;
    double away = 0;

    // A routine, a timer, a tween, a move and a clip all end in happen(), so any one that survives
    // still() raises the counter.
    void begin() {
        start(tick());
        after(this, .2, &Busy::happen);
        tween(*this, {.seconds = 1}, &Busy::glide);
        move_to(*object(), {100, 0}, {.seconds = 1, .done = {this, &Busy::happen}});
        play_clip(*object(), "hop", {.done = {this, &Busy::happen}});
    }
    void happen() { ++happenings; }
    void glide(float) { happen(); }
    Routine tick() {
        for (;; co_await next_frame())
            happen();
    }
    // At the start of a pause away holds the clock's time, at the end the difference: 5 and then
    // 25 leave 20.
    void paused(bool on) override { away = real_time() - (on ? 0 : away); }
};

struct Acts : Dialogs {
    Object &at(const char *path) { return *stage.find(path); }
};

} // namespace

TEST_F(Acts, StillEndsAllBelowAnObjectAndNothingElse) {
    const std::string hop = R"(<clip name="hop" length="1"><move keys="0: 0 0 | 1: 0 50"/></clip>)";
    // The card lies below "round" and the chat beside it, both with the same clip, so that the
    // chat shows what would have happened without still(). The particles live for 9 seconds and
    // could not have ended by themselves within the test.
    write("One", R"(<object name="round"><object name="card">)" + hop +
                     R"(</object><emitter name="win" burst="5" life="9 9"/></object><object name="chat">)" + hop +
                     "</object>");
    show("One");
    Busy &card = at("round/card").add_component<Busy>(), &chat = at("chat").add_component<Busy>();
    card.begin();
    chat.begin();
    Particles(&at("round/win")).play();
    run(.1);

    still(at("round"));
    const Vec2 stopped = card.object()->position;
    card.happenings = 0;
    // Longer than the one second of the move, the tween and the clip, so a callback merely delayed
    // would be counted too, and the chat reaches its goal.
    run(1.5);
    EXPECT_EQ(card.happenings, 0);
    EXPECT_EQ(card.object()->position, stopped);
    EXPECT_EQ(card.object()->motion, Motion{});
    EXPECT_FALSE(Particles(&at("round/win")).playing());
    EXPECT_EQ(chat.object()->position, (Vec2{100, 0}));
}

TEST_F(Acts, ATapFindsWhatIsFreeOfACoveredCard) {
    // Both are 140 wide and 30 apart, so a strip of 30 stays free on the left of the lower one,
    // while its middle is covered. A tap on the middle would hit the upper one.
    write("One", R"(<object name="under" place="100 100 140 200" touch="1"/>
                    <object name="over" place="130 100 140 200" touch="1"/>)");
    show("One");
    EXPECT_EQ(pick(free_spot(at("under")).value()), &at("under"));
    // Now the cover is complete, and no spot may be returned.
    at("over").position = at("under").position;
    EXPECT_FALSE(free_spot(at("under")));
}

TEST_F(Acts, APauseCountsInRealTimeOnly) {
    show("One");
    Busy &busy = stage.scene().add("busy").add_component<Busy>();
    const double before = stage.now;
    pause_for(20);
    // The pause is told to the component in real time, while the stage's own clock must stand
    // still.
    EXPECT_NEAR(busy.away, 20, 1e-6);
    EXPECT_EQ(stage.now, before);
}

TEST_F(Acts, AnUnknownClipIsKeptForTheScript) {
    LogCapture log;
    show("One");
    // Clears what was recorded before, so that the message below can come from this clip alone.
    // Reading the record empties it, as the second call shows.
    take_missing();
    play_clip(stage.scene(), "nowhere");
    EXPECT_EQ(take_missing(), "there is no clip nowhere");
    EXPECT_EQ(take_missing(), "");
}
