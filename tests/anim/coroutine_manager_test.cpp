/*
 * Tests how a step scheduler runs coroutines frame by frame. Table supplies steps that write a
 * word at each round, with one ending for a finished and another for a cut step.
 * StepScheduler::frame() advances the stage and hands back the words gathered, so the expected
 * strings give the order and the frame of what happened. A step of two words needs three
 * resumptions: the third runs off its loop and brings the ending.
 */
#include "anim/coroutine_manager.hpp"
#include "anim/wqz_coroutines.hpp"
#include "engine/basics/log.hpp"
#include "engine/scene/stage.hpp"
#include "tests/temporary_folder.hpp"
#include <fstream>
#include <gtest/gtest.h>

namespace {

struct Table : Component {
    std::string heard;
    StepList steps;
    void Say(std::string what) { heard += what + " "; }
    void Fail() { throw std::runtime_error("no such card"); }
    void Next(int n) {
        Say(std::to_string(n));
        if (n < 3)
            steps.run(package("x", "x", {this, &Table::Next, n + 1}));
    }
    CoroutinePackage package(std::string step, std::string cut, Reaction finished) {
        return {Steps(step, 2), {this, &Table::Say, cut}, std::move(finished), step};
    }
    Routine StopAll() {
        steps.stop();
        co_return;
    }
    // No test lets 100 seconds pass, so a second word shows that the scheduler resumes a step
    // without heeding what it awaits.
    Routine Steps(std::string name, int count) {
        for (int i = 0; i < count; i++) {
            Say(name);
            co_await seconds(100);
        }
    }
};

struct StepScheduler : testing::Test {
    // Order matters: the stage takes folder.path when it is built, and table is a component in
    // that stage's scene.
    TemporaryFolder folder;
    Stage stage{nullptr, {}, folder.path};
    Table &table = stage.scene().add("table").add_component<Table>();
    // heard is emptied here alone, so words said between two frames also come back from the next
    // call.
    std::string frame(double seconds = .02) {
        stage.frame(seconds);
        return std::exchange(table.heard, {});
    }
    Reaction say(std::string what) { return {&table, &Table::Say, std::move(what)}; }
    StartCoroutineResult start(std::string name, CoKind kind = CoKind::WaitEndOfFrame) {
        return CoroutineManager::instance().StartCoroutine(kind,
                                                           table.package(name, name + "-cut", say(name + "-end")));
    }
};

TEST_F(StepScheduler, StepsInOrderWhateverARoutineWaitsFor) {
    start("a");
    start("b");
    start("frame", CoKind::Update);
    start("fixed", CoKind::WaitFIxedUpdate);
    EXPECT_EQ(frame(), "fixed frame a b ");
    // fixed is resumed twice within .05 seconds, once for its second word and once to end, while
    // the others get one turn.
    EXPECT_EQ(frame(.05), "fixed fixed-end frame a b ");
    EXPECT_EQ(frame(), "frame-end a-end b-end ");
    EXPECT_EQ(frame(), "");
    // An animation of widgets counts the time itself.
    Object &thing = stage.scene().add("thing");
    table.steps.run({WqzCoroutines::ObjMove(&thing, .2, {0, 0}, {8, 0}), say("cut"), say("there")});
    frame(.1);
    EXPECT_EQ(thing.position.x, 0);
    frame(.1);
    EXPECT_EQ(thing.position.x, 6);
    EXPECT_EQ(frame(.1), "");
    EXPECT_EQ(frame(.1), "there ");
}

TEST_F(StepScheduler, AStoppedStepHasItsOtherEnding) {
    auto a = start("a"), b = start("b");
    EXPECT_EQ(frame(), "a b ");
    EXPECT_TRUE(CoroutineManager::Instance->StopCoroutine(a));
    EXPECT_FALSE(CoroutineManager::Instance->StopCoroutine(a));
    EXPECT_EQ(frame(), "a-cut b ");
    EXPECT_EQ(frame(), "b-end ");
    EXPECT_FALSE(CoroutineManager::Instance->StopCoroutine(b));
    EXPECT_FALSE(CoroutineManager::Instance->StopCoroutine({}));
}

TEST_F(StepScheduler, EndingsStartStepsAndStopTheirList) {
    table.steps.run(table.package("x", "x-cut", {&table, &Table::Next, 1}));
    EXPECT_EQ(frame() + frame(), "x x ");
    EXPECT_EQ(frame(), "1 x "); // the next one begins in the same round
    EXPECT_EQ(frame() + frame(), "x 2 x ");
    // Of a list that is stopped, what an ending adds goes on.
    table.steps.run({table.Steps("y", 9), {&table, &Table::Next, 3}, {}});
    table.steps.run({table.Steps("z", 9), {&table, &Table::Next, 2}, {}});
    table.steps.stop();
    // The running x is cut with the word x, y's ending says 3 and adds nothing, and z's says 2 and
    // runs a new x, which speaks in this same frame. y and z were stopped before their first word.
    EXPECT_EQ(frame(), "x 3 2 x ");
    // A step that stops its own list does not finish besides.
    table.steps.stop();
    frame();
    table.steps.run({table.StopAll(), say("cut"), say("finished")});
    EXPECT_EQ(frame() + frame(), "cut ");
}

TEST_F(StepScheduler, AnErrorHoldsUpNothing) {
    LogCapture log;
    // Zero rounds end at the first resumption, so Fail throws in the very frame in which b must
    // still speak.
    table.steps.run({table.Steps("a", 0), {}, {&table, &Table::Fail}, "deal"});
    start("b");
    EXPECT_EQ(frame(), "b ");
    EXPECT_NE(log.text().find("deal: no such card"), std::string::npos) << log.text();
    EXPECT_THROW(start("c", CoKind::None), std::invalid_argument);
}

TEST_F(StepScheduler, NumbersComeAroundButOldHandlesFitNothing) {
    auto &manager = CoroutineManager::instance();
    std::vector<StartCoroutineResult> all;
    for (int i = 0; i < 2000; i++)
        all.push_back(start("s"));
    EXPECT_EQ(all[0].UniqueID, 0);
    EXPECT_EQ(all[1999].UniqueID, 1999);
    EXPECT_THROW(start("one too many"), std::length_error);
    manager.StopCoroutine(all[5]);
    // All 2000 numbers were in use, so the one just freed is the only one to give. The old handle
    // has that same number and must still not stop the new step.
    EXPECT_EQ(start("s").UniqueID, 5);
    EXPECT_FALSE(manager.StopCoroutine(all[5]));
    manager.StopAllCoroutine();
    frame();
    EXPECT_EQ(frame(), "");
}

TEST_F(StepScheduler, TheSceneTakesItsStepsAlong) {
    std::ofstream(folder.path / "Next.xml") << "<scene/>";
    // table has to outlive the scene, since start() and frame() go on using it after the change.
    table.object()->survive();
    auto a = start("a");
    EXPECT_EQ(frame(), "a ");
    stage.change_scene("Next");
    EXPECT_EQ(frame(), "");
    EXPECT_FALSE(CoroutineManager::Instance);
    EXPECT_EQ(start("b").UniqueID, 0);
    EXPECT_FALSE(CoroutineManager::Instance->StopCoroutine(a));
    EXPECT_EQ(frame(), "b ");
}

} // namespace
