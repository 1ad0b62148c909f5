/*
 * Runs widget coroutines on a single object and compares what they leave after each frame with
 * worked-out numbers. record() has the host component start a routine, advances the stage by equal
 * frames and collects one reading per frame, while said() makes an ending whose word lands in
 * host.heard. The calls within a test share the object, so a routine may meet the position, alpha
 * or scale that the one before it left, and heard keeps growing unless a test resets it.
 */
#include "anim/wqz_coroutines.hpp"
#include "engine/motion/clip_data.hpp"
#include "engine/scene/stage.hpp"
#include "tests/temporary_folder.hpp"
#include <gtest/gtest.h>

namespace {

struct Host : Component {
    std::string heard;
    void Said(std::string what) { heard += what + " "; }
};

struct WidgetAnimations : testing::Test {
    TemporaryFolder folder;
    Stage stage{nullptr, {}, folder.path};
    Host &host = stage.scene().add("host").add_component<Host>();
    Object &thing = stage.scene().add("thing");
    // The reference needs the look to exist, so the initializer installs it first; it is valid
    // only as long as thing keeps this look.
    SpriteLook &picture = [this]() -> SpriteLook & {
        thing.look = std::make_unique<SpriteLook>();
        return static_cast<SpriteLook &>(*thing.look);
    }();
    Reaction said(std::string what) { return {&host, &Host::Said, std::move(what)}; }

    // Starts within a frame, as everything in the client does, and tells a value at the end of each one.
    template <class F> auto record(Routine r, double frame, int frames, F value) {
        std::vector<decltype(value())> all;
        host.start(std::move(r));
        for (int i = 0; i < frames; i++) {
            stage.frame(frame);
            all.push_back(value());
        }
        return all;
    }
};
using Floats = std::vector<float>;

TEST_F(WidgetAnimations, FadesEndExactlyAndReportAFrameLater) {
    auto alpha = [&] { return thing.color.a; };
    // A second in quarters takes .25 off at each frame; 0 is reached in the fourth, and the word
    // comes only in the fifth.
    EXPECT_EQ(record(WqzCoroutines::AlphaChange(&thing, false, 1, said("out")), .25, 4, alpha),
              (Floats{.75, .5, .25, 0}));
    EXPECT_EQ(host.heard, "");
    stage.frame(.25);
    EXPECT_EQ(host.heard, "out ");
    EXPECT_EQ(record(WqzCoroutines::AlphaChange(&thing, .2f, .6f, false, .5), .25, 3, alpha), (Floats{.4f, .2f, .2f}));
    // without time the value stays, but the end is told in the first frame
    EXPECT_EQ(record(WqzCoroutines::AlphaChange(&thing, true, 0, said("at once")), .25, 1, alpha), (Floats{.2f}));
    EXPECT_EQ(host.heard, "out at once ");
}

TEST_F(WidgetAnimations, MovesStartFastAndArriveSlowly) {
    thing.position = {7, 7};
    auto x = [&] { return thing.position.x; };
    // The first step comes with the frame's routines, the second with its end.
    EXPECT_EQ(record(WqzCoroutines::ObjMove(&thing, 1, {0, 0}, {100, 0}, said("there")), .25, 4, x),
              (Floats{75, 87.5, 100, 100}));
    EXPECT_EQ(host.heard, "there ");
    // Even motion: two steps of .25 seconds in the first frame give 50, then each frame adds 25.
    EXPECT_EQ(record(WqzCoroutines::ObjMoveNormal(&thing, 1, {0, 0}, {100, 0}), .25, 3, x), (Floats{50, 75, 100}));
    // Without time this one leaves x where it was, at 100, whereas ObjMove below jumps to its
    // goal.
    EXPECT_EQ(record(WqzCoroutines::ObjMoveNormal(&thing, 0, {0, 0}, {50, 0}), .25, 2, x), (Floats{100, 100}));
    EXPECT_EQ(record(WqzCoroutines::ObjMove(&thing, 0, {0, 0}, {50, 0}), .25, 1, x), (Floats{50}));
    // One unit of global position is 360 of the thing's own.
    EXPECT_EQ(record(WqzCoroutines::ObjGlobalMove(&thing, 0, {0, 0}, {1, 0}), .25, 1, x), (Floats{360}));
    // x keeps its 360 during the two frames of waiting; both quarter-second steps of the move then
    // fall into the third.
    EXPECT_EQ(record(WqzCoroutines::ObjMoveDelay(&thing, .5, {0, 0}, {8, 0}, .5), .25, 5, x),
              (Floats{360, 360, 8, 8, 8}));
}

TEST_F(WidgetAnimations, ScalesAndTurns) {
    auto scale = [&] { return thing.scale.y; };
    EXPECT_EQ(record(WqzCoroutines::ScaleChange(&thing, true, .5f, 1.5f, 1), .25, 5, scale),
              (Floats{.75, 1, 1.25, 1.5, 1.5}));
    auto angle = [&] { return thing.angle; };
    // 180 counts degrees a second, so .25 seconds turn by 45, and true turns towards the negative.
    EXPECT_EQ(record(WqzCoroutines::RotateZRoop(&thing, .5, 180, true, said("round")), .25, 3, angle),
              (Floats{-45, -90, -90}));
    EXPECT_EQ(host.heard, "round ");
    thing.angle = 30;
    // Here 90 is the whole turn, taken off the 30 the thing already has: 30 - 45, then 30 - 90.
    EXPECT_EQ(record(WqzCoroutines::RotateZAddRotate(&thing, true, 90, .5), .25, 2, angle), (Floats{-15, -60}));
    EXPECT_EQ(record(WqzCoroutines::RotateZChange(&thing, false, 100, 40, .5), .25, 2, angle), (Floats{70, 40}));
    // Angles lose whole turns: halfway is 360 and the end 720, and both read 0.
    EXPECT_EQ(record(WqzCoroutines::RotateZChange(&thing, true, 0, 720, .5), .25, 2, angle), (Floats{0, 0}));
    auto both = [&] { return thing.scale; };
    // The last two flags pick the axes: x keeps the 1.5 of the first change while y falls from 2
    // to 0.
    EXPECT_EQ(record(WqzCoroutines::ScaleChange(&thing, false, 0, {1, 2}, .5, false, true), .25, 2, both),
              (std::vector<Vec2>{{1.5, 1}, {1.5, 0}}));
    Task spin = host.start(WqzCoroutines::RotateZRoop(&thing, 10, false));
    stage.frame(1);
    EXPECT_EQ(thing.angle, 10);
    EXPECT_TRUE(spin.running());
    // This turn has no end of its own; it must stop when its object goes, although host lives on.
    thing.destroy();
    stage.frame(1);
    EXPECT_FALSE(spin.running());
}

TEST_F(WidgetAnimations, PicturesFollowTheirNumbers) {
    auto name = [&] { return picture.name; };
    using Names = std::vector<std::string>;
    // Readings are .1 apart and pictures .2, so f2 comes with the second reading and f3 with the
    // fourth.
    EXPECT_EQ(record(WqzCoroutines::AniSprite(&thing, "f", .2, 1, 3, said("end")), .1, 5, name),
              (Names{"f1", "f2", "f2", "f3", "f3"}));
    EXPECT_EQ(host.heard, "end ");
    EXPECT_EQ(record(WqzCoroutines::AniSprite(&thing, "g", .1, 1, 2, 2, said("twice")), .1, 4, name),
              (Names{"g2", "g1", "g2", "g2"}));
    EXPECT_EQ(host.heard, "end twice ");
    EXPECT_EQ(record(WqzCoroutines::AniSpriteEnd(&thing, "e", .1, 0, 1, 0), .1, 2, name), (Names{"e1", "e0"}));
    EXPECT_EQ(record(WqzCoroutines::AniSprite(&thing, "h", .1, 5, 5, true, .2), .1, 2, name), (Names{"h5", "h5"}));
}

TEST_F(WidgetAnimations, LoopsGoThereAndBack) {
    auto alpha = [&] { return thing.color.a; };
    EXPECT_EQ(record(WqzCoroutines::AlphaOnOffLoop(&thing, .5, .25, true, false, 1), .25, 5, alpha),
              (Floats{.5, 1, 0, 0, 0}));
    // With 0 as the last argument it goes on into a second round, so stop_all() has to end it
    // before the next routine writes the same alpha.
    EXPECT_EQ(record(WqzCoroutines::AlphaMinOnOffLoop(&thing, .5, .5, .5, false, true, 0), .25, 6, alpha),
              (Floats{.75, .5, .75, 1, .75, .5}));
    host.stop_all();
    EXPECT_EQ(record(WqzCoroutines::AlphaDealyChange(&thing, false, .5, .25), .25, 6, alpha),
              (Floats{.5, 0, 0, .5, 1, 1}));

    auto x = [&] { return thing.position.x; };
    // One round goes to 8 and back to 0, and then the thing is left at the far end.
    EXPECT_EQ(record(WqzCoroutines::PingPongMove(&thing, {0, 0}, {8, 0}, .5, .5, false, 1, said("far")), .25, 5, x),
              (Floats{4, 8, 4, 0, 8}));
    EXPECT_EQ(host.heard, "far ");
    auto y = [&] { return thing.position.y; };
    // 4 a second is 1 a frame, down to -2 and up again; after 1.5 seconds it rests where it is,
    // not at 0.
    EXPECT_EQ(record(WqzCoroutines::MoveYIdling(&thing, 1.5, 2, false, 4), .25, 7, y),
              (Floats{-1, -2, -1, 0, -1, -2, -2}));

    EXPECT_EQ(record(WqzCoroutines::RotateZIdling(&thing, 1, 2, false, 4), .25, 5, [&] { return thing.angle; }),
              (Floats{-1, -2, -1, 0, 0}));

    auto scale = [&] { return thing.scale; };
    EXPECT_EQ(record(WqzCoroutines::ScaleXYChangePingPongLoop(&thing, 1, 2, .5, .25, true, false, 1), .25, 3, scale),
              (std::vector<Vec2>{{1.5, 1.5}, {2, 2}, {1, 1}}));
    EXPECT_EQ(record(WqzCoroutines::ScaleYChangePingPongLoop(&thing, .5, .5, .5, false, false, 1), .25, 3, scale),
              (std::vector<Vec2>{{1, .75}, {1, .5}, {1, .75}}));
}

TEST_F(WidgetAnimations, SomethingComesDownAndGoes) {
    auto y = [&] { return thing.position.y; };
    thing.position = {0, 8};
    EXPECT_EQ(record(WqzCoroutines::DownMove(&thing, 4, .5, true, .25), .25, 5, y), (Floats{6, 4, 4, 8, 8}));
    EXPECT_EQ(record(WqzCoroutines::DownMoveEndMethod(&thing, 8, .5, said("down")), .25, 3, y), (Floats{4, 0, 0}));
    thing.set_active(false);
    // The fall begins 50 above 0 and has to show the hidden thing; the frame of its ending hides
    // it again.
    EXPECT_EQ(record(WqzCoroutines::RainDownMove(&thing, 50, .5, true, said("fallen")), .25, 2, y), (Floats{25, 0}));
    EXPECT_TRUE(thing.active());
    stage.frame(.25);
    EXPECT_FALSE(thing.active());
    EXPECT_EQ(host.heard, "down fallen ");
    auto shown = [&] { return thing.active(); };
    EXPECT_EQ(record(WqzCoroutines::SpriteActive(&thing, true, .5), .25, 3, shown), (std::vector{true, true, false}));
    EXPECT_EQ(record(WqzCoroutines::MoveIdling(&thing, 1.5, {0, 2}, 1.5, false, 4), .25, 7, y),
              (Floats{2, 0, 2, 0, 2, 0, 0}));

    thing.anchor = std::make_unique<Anchor>(Anchor{.left = {{0, 0}}, .right = {{1, 0}}});
    auto width = [&] { return thing.size.x; };
    // Offsets are cut to whole numbers, 5.5 to 5 and -5.5 to -5, so the width loses 10 and not 11.
    EXPECT_EQ(record(WqzCoroutines::AnchorsWidgetMove(&thing, .5, {0, 0, 0, 0}, {5.5, -5.5, 9, 9}), .25, 1, width),
              (Floats{stage.scene().size.x - 10}));
    auto scale = [&] { return thing.scale.x; };
    EXPECT_EQ(record(WqzCoroutines::ScaleChange1(&thing, true, .5, 2, 0, .5, .25), .25, 4, scale),
              (Floats{1.5, 1, 1, 1}));
}

TEST_F(WidgetAnimations, ColoursAndFillings) {
    using Names = std::vector<std::string>;
    auto name = [&] { return picture.name; };
    EXPECT_EQ(record(WqzCoroutines::AniSpriteChange(&thing, "c", .1, 0, 2, 2, 2, .2), .1, 7, name),
              (Names{"c1", "c1", "c2", "c0", "c1", "c1", "c2"}));
    // All four pictures, then x1 to x3, then x2 and x3 twice; at the end x0 returns and the thing
    // is hidden.
    EXPECT_EQ(
        record(WqzCoroutines::EffSprite(&thing, "x", 2, .1, 3, {}, true, false, 1, 3, 2, true, false), .1, 12, name),
        (Names{"x0", "x1", "x2", "x3", "x1", "x2", "x3", "x2", "x3", "x2", "x3", "x0"}));
    EXPECT_FALSE(thing.active());
    thing.set_active(true);
    const Color gold = Color::hex(0xFFC000), white;
    auto color = [&] { return thing.color; };
    EXPECT_EQ(record(WqzCoroutines::ColorRGBChangeLoop(Label(&thing), gold, white, .1, .1, false, 1), .1, 3, color),
              (std::vector{white, gold, gold}));
    EXPECT_EQ(record(WqzCoroutines::ColorRGBChangeLoop(Sprite(&thing), white, gold, .1, false, 1), .1, 2, color),
              (std::vector{gold, gold}));
    EXPECT_EQ(record(WqzCoroutines::ColorRGBBlinkLoop(&thing, gold, white, .5, .25, false, 1), .25, 4, color),
              (std::vector{white, white, gold, gold}));
    auto fill = [&] { return picture.fill; };
    EXPECT_EQ(record(WqzCoroutines::SpriteFillAmount(&thing, false, .5, false, said("empty")), .25, 3, fill),
              (Floats{.5, 0, 0}));
    // Filling from 0 to .5 starts over each time, so its ending must never be told.
    EXPECT_EQ(record(WqzCoroutines::SpriteFillAmount(&thing, 0, .5, true, .5, true, said("never")), .25, 4, fill),
              (Floats{.25, .5, .25, .5}));
    EXPECT_EQ(host.heard, "empty ");
}

TEST_F(WidgetAnimations, SomeWaitFirst) {
    auto alpha = [&] { return thing.color.a; };
    // The alpha stays 1 while waiting and only then starts from 0: .25, .5.
    EXPECT_EQ(record(WqzCoroutines::StartDealyAlphaChange(&thing, 0, .5, true, .5, .5, said("in")), .25, 5, alpha),
              (Floats{1, 1, .25, .5, .5}));
    EXPECT_EQ(host.heard, "in ");

    Object &money = stage.scene().add("money"), &ground = stage.scene().add("ground");
    // After the fade to 0 the alpha is set back to 1, with money and ground hidden and the thing
    // at global 1, which is 360.
    EXPECT_EQ(record(WqzCoroutines::AlphaChange1(&thing, false, .5, &money, &ground, {1, 0}, .5), .25, 4, alpha),
              (Floats{.5, .5, 0, 1}));
    EXPECT_FALSE(money.active() || ground.active());
    EXPECT_EQ(thing.position, (Vec2{360, 0}));

    auto clip = std::make_shared<ClipData>();
    clip->length = .6;
    thing.add_component<ClipSet>().all = {clip};
    play_clip(thing, "");
    // Readings fall at .25, .5 and .75 seconds, and the clip's .6 are over only by the third.
    EXPECT_EQ(record(WqzCoroutines::DelayAniEndMethod(&thing, said("over")), .25, 3, [&] { return host.heard; }),
              (std::vector<std::string>{"in ", "in ", "in over "}));
}

TEST_F(WidgetAnimations, CallsComeLaterUnlessTheirHostOrCalleeStopped) {
    host.start(WqzCoroutines::DelayMethod(0, said("now")));
    EXPECT_EQ(host.heard, "");
    stage.frame(.1);
    EXPECT_EQ(host.heard, "now ");
    for (double time : {.3, .1, .2}) // one long frame must not turn them round
        host.start(WqzCoroutines::DelayMethod(time, said(std::to_string(int(time * 10)))));
    stage.frame(1);
    stage.frame(.1);
    // All three delays are over within the one long frame; heard goes back to "now " for the check
    // at the end.
    EXPECT_EQ(std::exchange(host.heard, "now "), "now 1 2 3 ");
    Host &gone = stage.scene().add("gone").add_component<Host>();
    host.start(WqzCoroutines::DelayMethod(.1, {&gone, &Host::Said, "lost"}));
    // The callee of "lost" is gone before its time comes; the call started next is dropped by
    // stop_all() after .1 of its .2 seconds.
    gone.object()->destroy();
    host.start(WqzCoroutines::DelayMethod(.2, said("never")));
    stage.frame(.1);
    host.stop_all();
    host.start(WqzCoroutines::AlphaChange(&thing, false, .2, said("never")));
    stage.frame(.1);
    // Switching host off halfway through the fade ends it: alpha stays at .5 and its word is not
    // told.
    host.object()->set_active(false);
    for (int i = 0; i < 5; i++)
        stage.frame(.1);
    EXPECT_EQ(host.heard, "now ");
    EXPECT_EQ(thing.color.a, .5f);
}

} // namespace
