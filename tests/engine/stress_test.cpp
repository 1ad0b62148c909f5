#include "engine/basics/log.hpp"
#include "engine/motion/clip.hpp"
#include "engine/motion/tween.hpp"
#include "engine/scene/stage.hpp"
#include "tests/temporary_folder.hpp"
#include <fstream>
#include <gtest/gtest.h>
#include <random>

// Everything may happen inside everything else. Objects do random things to each other from within all their callbacks,
// routines, tweens, clips and touches, and each component checks that its own callbacks still come in their order.

namespace {

struct Source : Component {
    static inline Weak<Source> Instance;
    Template copy{this, "copy"};
};
COMPONENT(Source);

struct Wild : Component {
    static inline std::minstd_rand chance;
    static inline std::vector<Weak<Object>> all;
    static inline int depth = 0, steps = 0;
    static int below(size_t n) { return int(chance() / 7 % n); }

    enum { fresh, off, on, dead } state = fresh;
    bool begun = false;
    int switches = 0;
    Action call{this, "Call", &Wild::Called};

    ~Wild() override { EXPECT_TRUE(state == dead || state == fresh); }
    void created() override {
        EXPECT_EQ(state, fresh);
        state = off;
        all.push_back(object());
        react(*object(), TouchEvent(below(7)), {this, &Wild::Called});
        act();
    }
    void enabled() override {
        EXPECT_EQ(state, off);
        state = on;
        switches++;
        act();
    }
    void disabled() override {
        EXPECT_EQ(state, on);
        state = off;
        switches++;
        act();
    }
    void destroyed() override {
        EXPECT_EQ(state, off);
        state = dead;
        act();
    }
    void started() override {
        EXPECT_TRUE(state == on && !begun);
        begun = true;
        act();
    }
    void stepped() {
        EXPECT_TRUE(state == on && begun && object()->live());
        act();
    }
    void update() override { stepped(); }
    void fixed_step() override { stepped(); }
    void scene_loaded() override { Called(); }
    void paused(bool) override { Called(); }
    void Called() {
        EXPECT_TRUE(Weak<Wild>(this));
        act();
    }
    void Glided(float share) {
        EXPECT_TRUE(share >= 0 && share <= 1);
        Called();
    }
    Routine Wander(int length) {
        struct Guard { // ends while its object still stands
            Wild *of;
            ~Guard() { of->steps++; }
        } guard{this};
        while (length-- > 0) {
            const int before = switches;
            const Wait waits[]{next_frame(), end_of_frame(), next_step(), seconds(.03),
                               until([this] { return state == on && below(2); })};
            co_await waits[below(5)];
            EXPECT_TRUE(state == on && switches == before);
            act();
            if (below(3) == 0)
                if (Wild *other = one(); other && other->state == on && other->object()->live())
                    co_await other->Wander(length / 2);
        }
    }

    static Object &any() {
        std::erase(all, nullptr);
        Object *o = all.empty() ? nullptr : all[below(all.size())].get();
        return o ? *o : stage().scene();
    }
    static Wild *one() { return any().get<Wild>(); }
    void act() {
        if (depth > 5 || below(3))
            return;
        depth++;
        steps++;
        Object &o = below(3) ? any() : *object();
        Wild *w = o.get<Wild>();
        const int track = below(3);
        const char *clip = below(2) ? "call" : "shake";
        const Reaction done = w ? Reaction{w, &Wild::Called} : Reaction{};
        switch (below(24)) {
        case 0:
        case 1:
        case 2:
            if (all.size() < 60)
                o.add("new").add_component<Wild>();
            break;
        case 3:
            if (Source::Instance && all.size() < 60)
                Source::Instance->copy.clone(any(), "clone");
            break;
        case 4: o.destroy(); break;
        case 5:
        case 6: o.set_active(!o.active()); break;
        case 7: o.move_to(any(), below(2)); break;
        case 8: o.bring_to_front(); break;
        case 9:
        case 10:
            if (w && w->state == on && o.live())
                ::start(*this, w->Wander(below(6)));
            break;
        case 11: stop_all(); break;
        case 12: after(this, below(5) * .01, &Wild::Called); break;
        case 13: cancel(this, &Wild::Called); break;
        case 14: move_to(o, {1, 1}, {.seconds = below(4) * .02, .name = "a", .done = done}); break;
        case 15: tween(*this, {.seconds = .05, .times = 2, .swing = true, .done = done}, &Wild::Glided).stop(); break;
        case 16: tween(*this, {.seconds = .05, .done = done}, &Wild::Glided).finish(); break;
        case 17: tween(*this, {.seconds = .05, .done = done}, &Wild::Glided); break;
        case 18: stop_tweens(o); break;
        case 19: play_clip(o, clip, {.track = track, .loop = below(4) == 0, .done = done}); break;
        case 20: queue_clip(o, clip, {.track = track, .done = done}); break;
        case 21: below(2) ? stop_clips(o, track) : undo_clips(o, track); break;
        case 22:
            if (below(20) == 0)
                stage().change_scene(below(2) ? "One" : "Two");
            break;
        case 23:
            if (below(20) == 0)
                o.survive();
            break;
        }
        depth--;
    }
};
COMPONENT(Wild);

void check(const Object &o, bool above) {
    ASSERT_EQ(o.live(), above && o.active()) << o.name;
    for (auto &c : o.children()) {
        ASSERT_EQ(c->parent(), &o);
        check(*c, o.live());
    }
    for (auto &c : o.components())
        if (auto *w = dynamic_cast<Wild *>(c.get())) {
            ASSERT_EQ(w->state == Wild::on, o.live());
        }
}

TEST(Stress, NothingInsideAnythingElseBreaksTheStage) {
    TemporaryFolder folder;
    for (const char *name : {"One", "Two"})
        std::ofstream(folder.path / (std::string(name) + ".xml")) << R"(<scene class="Source">
            <template name="copy" class="Wild"><object name="in" class="Wild"/></template>
            <object name="a" class="Wild" touch="300 300"><object name="b" class="Wild" touch="200 200" drags="1"/></object>
            <object name="c" class="Wild" active="0"/></scene>)";
    std::ofstream(folder.path / "clips.xml") << R"(<clips>
        <clip name="call" length="0.05"><call at="0" do="Call"/><call at="0.03" do="Call"/><call at="0.05" do="Call"/></clip>
        <clip name="shake"><move target="in" keys="0: 0 | 0.1: 5"/><move target="" keys="0: 0 | 0.1: 5"/></clip></clips>)";
    LogCapture log; // refused routines and actions
    for (int seed = 1; seed <= 20; seed++) {
        SCOPED_TRACE(seed);
        Wild::chance.seed(seed);
        Wild::all.clear();
        Stage stage{nullptr, {}, folder.path};
        stage.change_scene("One");
        for (int i = 0; i < 200 && !testing::Test::HasFailure(); i++) {
            Wild::any().set_active(true);
            if (Wild::all.size() < 20)
                stage.scene().add("more").add_component<Wild>();
            const Vec2 at{float(Wild::below(400)), 0};
            stage.input({InputEvent::Kind(Wild::below(3)), at});
            if (i % 50 == 0)
                stage.paused(i % 100);
            stage.frame(i % 40 ? .02 : .5);
            check(stage.scene(), true);
            check(stage.survivors(), true);
        }
    }
    EXPECT_GT(Wild::steps, 10'000);
}

} // namespace
