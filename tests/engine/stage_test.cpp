#include "engine/basics/log.hpp"
#include "engine/motion/clip.hpp"
#include "engine/motion/tween.hpp"
#include "engine/scene/layout.hpp"
#include "engine/scene/stage.hpp"
#include "engine/scene/taps.hpp"
#include "tests/temporary_folder.hpp"
#include <fstream>
#include <gtest/gtest.h>

namespace {

std::string calls;

struct Recorder : Component {
    char mark = '?';
    void note(const char *what) { calls += std::string(what) + object()->name + " "; }
    void created() override { note("c"); }
    void enabled() override { note("e"); }
    void started() override { note("s"); }
    void disabled() override { note("d"); }
    void destroyed() override { note("x"); }
};
struct Early : Recorder {
    static constexpr int start_order = -100;
    static inline Weak<Early> Instance;
};
struct Lasting : Component {
    static constexpr bool survivor = true;
    static inline Weak<Lasting> Instance;
    int scenes = 0;
    void scene_loaded() override { scenes++; }
};
COMPONENT(Recorder);
COMPONENT(Early);
COMPONENT(Lasting);

struct Row : Part {
    Label name{this, "name"};
    Button tap{this, "tap"};
};
struct Form : Component {
    int picked = 0;
    void Pick(int a, int b) { picked += a * 10 + b; }
    void Add(int n) { picked += n; }
    Label title{this, "frame/title"};
    Button ok{this, "frame/ok", &Form::Pick, 3, 4};
    Maybe<Sprite> mark{this, "frame/mark"};
    Each<Row> rows{this, "rows"};
    Template line{this, "line"};
    Setting<float> speed{this, "speed", 5};
    Setting<std::string> word{this, "word", "none"};
    void Next() { play_clip(*object(), "c"); }
    Action add{this, "Add", &Form::Add}, next{this, "Next", &Form::Next};
};
COMPONENT(Form);

struct Layouts : testing::Test {
    TemporaryFolder folder;
    Stage stage{nullptr, {}, folder.path};
    void write(const std::string &name, const std::string &text) {
        std::ofstream(folder.path / (name + ".xml")) << text;
    }
    void show(const std::string &name) {
        stage.change_scene(name);
        stage.frame(.01);
    }
    void tap(Object &o) {
        stage.input({InputEvent::press, o.canvas_position()});
        stage.input({InputEvent::release, o.canvas_position()});
        stage.frame(.01);
    }
    void SetUp() override { calls.clear(); }
};

constexpr const char *form = R"(<scene><object name="form" class="Form" speed="7.5">
    <object name="frame"><label name="title"/><sprite name="ok" touch="100 50"/></object>
    <object name="rows">
      <object name="a"><label name="name"/><sprite name="tap"/></object>
      <object name="b"><label name="name"/><sprite name="tap"/></object>
    </object>
    <template name="line"><label name="text" text="new"/></template>
    <clip name="count" length="1"><call at="0.5" do="Add" value="100"/><move target="frame" keys="0: 0 0 | 1: 10 0"/></clip>
  </object></scene>)";

TEST_F(Layouts, CallbacksComeInOrder) {
    write("One", R"(<scene><object name="a" class="Recorder"><object name="b" class="Early"/></object>
                    <object name="off" class="Recorder" active="0"/></scene>)");
    show("One");
    EXPECT_EQ(calls, "ca ea cb eb sb sa ");
    EXPECT_EQ(Early::Instance, stage.find("a/b")->get<Early>());
    calls.clear();
    stage.find("off")->set_active(true);
    stage.frame(.01);
    stage.find("a")->set_active(false);
    EXPECT_EQ(calls, "coff eoff soff db da ");
    calls.clear();
    show("One"); // a late death of the old one must not clear the new Instance
    EXPECT_EQ(Early::Instance, stage.find("a/b")->get<Early>());
}

TEST_F(Layouts, MembersFindTheirWidgets) {
    write("Form", form);
    show("Form");
    Form &f = *stage.find("form")->get<Form>();
    EXPECT_EQ(f.speed, 7.5f);
    EXPECT_EQ(*f.word, "none");
    EXPECT_FALSE(f.mark);
    tap(*f.ok.object());
    EXPECT_EQ(f.picked, 34);
    ASSERT_EQ(f.rows.size(), 2u);
    f.rows[1].name.set_text("late");
    EXPECT_EQ(Label(stage.find("form/rows/b/name")).text(), "late");
    Object &copy = f.line.clone(*f.object(), "copy");
    EXPECT_EQ(Label(copy.find("text")).text(), "new");
    stage.find("form/rows/b")->destroy();
    f.rows[1].name.set_text("gone"); // does nothing
    EXPECT_FALSE(f.rows[1].name);
}

TEST_F(Layouts, AMistakeNamesItsFileAndPathAndLeavesTheOldScene) {
    write("Old", "<scene><object name=\"here\"/></scene>");
    show("Old");
    const std::string good = form;
    auto without = [&](std::string_view part, std::string_view with = "") {
        std::string s = good;
        s.replace(s.find(part), part.size(), with);
        return s;
    };
    const std::pair<std::string, const char *> cases[]{
        {without("<label name=\"title\"/>"), "Bad.xml/scene/form lacks \"frame/title\""},
        {without("speed=\"7.5\"", "speed=\"fast\""), "Bad.xml/scene/form: speed=\"fast\" is no number"},
        {without("speed=", "sped="), "Bad.xml/scene/form: nothing here knows the attribute sped"},
        {without("class=\"Form\"", "class=\"Farm\""), "there is no class Farm"},
        {without("<label", "<lable"), "there is no element <lable>"},
        {without("</scene>"), "Bad.xml: "},
        {without("0: 0 0 |", "zero |"), "clip count"},
    };
    for (auto &[text, message] : cases) {
        write("Bad", text);
        std::filesystem::last_write_time(folder.path / "Bad.xml", std::filesystem::file_time_type::clock::now() +
                                                                      std::chrono::seconds(&text - &cases[0].first));
        LogCapture log;
        show("Bad");
        EXPECT_NE(log.text().find(message), std::string::npos) << message << "\n" << log.text();
        EXPECT_TRUE(stage.find("here"));
    }
    LogCapture log;
    stage.change_scene("Nowhere");
    EXPECT_NE(log.text().find("Nowhere"), std::string::npos);
    EXPECT_FALSE(stage.changing());
}

TEST_F(Layouts, IncludedFilesTakeWordsFromTheirElement) {
    write("tile", R"(<object size="100 50"><label name="title" text="{title}"/></object>)");
    write(
        "Hub",
        R"(<scene><include file="tile" name="a" place="0 0" title="Bài"/><include file="tile" name="b" place="1180 670" title="Cờ"/></scene>)");
    show("Hub");
    EXPECT_EQ(Label(stage.find("a/title")).text(), "Bài");
    EXPECT_EQ(Label(stage.find("b/title")).text(), "Cờ");
    EXPECT_EQ(stage.find("a")->position, (Vec2{-590, 335}));
    EXPECT_EQ(stage.find("b")->position, (Vec2{590, -335}));
}

TEST_F(Layouts, SurvivorsStayAndTheirSecondCopyGoes) {
    write("One", R"(<scene><object name="keeper" class="Lasting"/><object name="next" class="Recorder"/></scene>)");
    show("One");
    auto first = Lasting::Instance;
    show("One");
    ASSERT_TRUE(first);
    EXPECT_EQ(Lasting::Instance, first);
    EXPECT_EQ(first->scenes, 2);
    EXPECT_EQ(stage.survivors().children().size(), 1u);
    EXPECT_EQ(stage.scene().children().size(), 1u);
    EXPECT_EQ(calls, "cnext enext snext dnext xnext cnext enext snext ");
}

TEST_F(Layouts, TouchGoesToWhatIsOnTop) {
    write("Touch", R"(<scene>
        <object name="low" touch="1" size="100 100" tag="Card"/>
        <object name="high" touch="1" size="100 100" panel="5"/>
        <object name="wall" touch="1" size="200 200" panel="3" order="2" alpha="0.01"/>
        <object name="clear" panel="9" order="3" alpha="0"><object name="in" touch="1" size="300 300"/></object>
        <object name="closed" panel="-1" order="4"><object name="in" touch="1" size="300 300"/></object>
      </scene>)");
    show("Touch");
    auto top = [](std::string_view tag = {}, Object *except = nullptr) {
        Object *o = pick({}, tag, except);
        return o ? o->name : "";
    };
    EXPECT_EQ(top(), "wall");   // a panel at alpha 0 and a closed one take nothing
    EXPECT_EQ(top("Card"), ""); // hidden by the wall
    stage.find("wall")->panel->order = 0;
    EXPECT_EQ(top(), "high");
    EXPECT_EQ(top({}, stage.find("high")), "wall");
    stage.find("wall")->touch->enabled = false;
    EXPECT_EQ(top("Card", stage.find("high")), "low");
}

TEST_F(Layouts, APressStaysWithItsWidget) {
    write("Form", form);
    show("Form");
    Form &f = *stage.find("form")->get<Form>();
    const Vec2 ok = f.ok->canvas_position();
    react(*f.ok.object(), TouchEvent::out, {&f, &Form::Add, 100}); // so that it can spring back
    for (auto [to, heard] : {std::pair{Vec2{500, 0}, 100}, {ok, 234}}) {
        stage.input({InputEvent::press, ok});
        stage.frame(.01);
        stage.input({InputEvent::move, {400, 0}});
        stage.frame(.01);
        EXPECT_EQ(pointer().owner, f.ok.object());
        stage.input({InputEvent::release, to});
        stage.frame(.01);
        EXPECT_EQ(f.picked, heard);
    }
}

TEST_F(Layouts, ClicksOfAHitchAreSeenOneAFrame) {
    write("Form", form);
    show("Form");
    const auto click_twice = [&] {
        for (const auto kind : {InputEvent::press, InputEvent::release, InputEvent::press, InputEvent::release})
            stage.input({kind, {}});
    };
    click_twice();
    for (const bool clicked : {true, true, false}) {
        stage.frame(.3);
        EXPECT_EQ(pointer().pressed, clicked);
        EXPECT_EQ(pointer().released, clicked);
    }
    ignore_taps(); // then none waits until they count again
    click_twice();
    for (int frames = 0; frames < 2; frames++) {
        stage.frame(.3);
        EXPECT_FALSE(pointer().pressed);
    }
}

TEST_F(Layouts, ClipsCallAtTheirTimesAndAddToWhatCodeSets) {
    write("Form", form);
    show("Form");
    Form &f = *stage.find("form")->get<Form>();
    Object &frame = *stage.find("form/frame");
    frame.position = {5, 0};
    play_clip(*f.object(), "count", {.done = {&f, &Form::Add, 1}});
    for (int i = 0; i < 49; i++)
        stage.frame(.01);
    EXPECT_EQ(f.picked, 0);
    stage.frame(.02);
    EXPECT_EQ(f.picked, 100);
    EXPECT_NEAR(frame.canvas_position().x, 10.1, .01);
    stage.frame(1);
    EXPECT_EQ(f.picked, 101);
    EXPECT_FALSE(clip_playing(*f.object()));
    play_clip(*f.object(), "missing", {.done = {&f, &Form::Add, 1}}); // ends at once
    EXPECT_EQ(f.picked, 102);
}

TEST_F(Layouts, AClipStoppedByItsOwnCallHasNoEndAndLeavesNothingBehind) {
    write(
        "Form",
        R"(<scene><object name="form" class="Form"><object name="frame"><label name="title"/><object name="ok"/></object>
        <object name="rows"/><template name="line"/>
        <clip name="a" length="0.5"><call at="0.5" do="Next"/><move target="frame" keys="0: 1 0"/></clip>
        <clip name="b" length="1"><move target="frame" keys="0: 10 0"/></clip>
        <clip name="c" length="1"><move target="frame" keys="0: 100 0"/></clip></object></scene>)");
    show("Form");
    Form &f = *stage.find("form")->get<Form>();
    play_clip(*f.object(), "a", {.done = {&f, &Form::Add, 1}});
    play_clip(*f.object(), "b", {.track = 1});
    stage.frame(.4);
    EXPECT_EQ(stage.find("form/frame")->motion.move.x, 11);
    stage.frame(.2); // "a" makes room for "c"
    EXPECT_EQ(stage.find("form/frame")->motion.move.x, 110);
    EXPECT_EQ(f.picked, 0);
    queue_clip(*f.object(), "a");
    f.object()->set_active(false);
    stage.frame(.1);
    f.object()->set_active(true);
    queue_clip(*f.object(), "a"); // does not wait for what was playing then
    EXPECT_TRUE(clip_playing(*f.object(), "a"));
}

TEST_F(Layouts, ThingsKeepTheirPlaceInAnotherParent) {
    Object &table = stage.scene().add("table"), &seat = table.add("seat"), &card = table.add("card");
    table.position = {100, 0};
    seat.position = {20, 0};
    seat.angle = 90;
    seat.scale = {2, 2};
    card.position = {0, 50};
    card.scale = {0, 0}; // about to grow
    card.motion.move = {3, 3};
    card.move_to(seat);
    EXPECT_NEAR(card.position.x, 25, 1e-4);
    EXPECT_NEAR(card.position.y, 10, 1e-4);
    EXPECT_NEAR(card.angle, -90, 1e-4);
    card.scale = {.5, .5};
    seat.scale = {0, 0}; // has no places now
    card.move_to(table);
    seat.scale = {1, 1};
    card.move_to(seat);
    seat.move_to(card); // can't
    EXPECT_EQ(card.scale, (Vec2{.5, .5}));
    EXPECT_EQ(seat.parent(), &table);
    table.add("last");
    seat.bring_to_front();
    EXPECT_EQ(table.children().back().get(), &seat);
    seat.destroy();
    EXPECT_FALSE(Weak<Object>(card)); // also for who asks only now
}

TEST_F(Layouts, AnErrorHoldsUpNobodyElse) {
    struct Faulty : Recorder {
        void started() override { throw std::runtime_error("no such seat"); }
    };
    std::string heard;
    stage.on_error = [&](const std::exception &e) { heard += e.what(); };
    stage.scene().add("a").add_component<Faulty>();
    stage.scene().add("b").add_component<Recorder>();
    stage.frame(.01);
    EXPECT_EQ(heard, "no such seat");
    EXPECT_EQ(calls, "ca ea cb eb sb ");
}

TEST_F(Layouts, AnchorsFollowTheScreensShape) {
    write("Edges", R"(<scene>
        <object name="right" place="1080 20 180 60" dock="right top"/>
        <object name="bar" place="100 600 1080 100" dock="fill-x bottom"><object name="in" place="980 0 100 100" dock="right"/></object>
        <object name="back" place="0 0 1280 720" dock="cover"/>
        <label name="foot" place="1256 698" align="right" dock="right bottom"/></scene>)");
    show("Edges");
    stage.find("foot")->size = {90, 24}; // its text has come
    stage.scene().size = {1600, 720};    // as on a wide screen
    stage.scene().update_anchors();
    EXPECT_EQ(stage.find("right")->position, (Vec2{690, 310}));
    EXPECT_EQ(stage.find("bar")->size, (Vec2{1400, 100}));
    EXPECT_EQ(stage.find("bar/in")->canvas_position().x, 650);
    EXPECT_EQ(stage.find("back")->size, (Vec2{1600, 900}));
    EXPECT_EQ(stage.find("foot")->position, (Vec2{776, -338}));
}

} // namespace
