/*
 * Opens and closes up to four popups in one scene and checks which lies on top, which wall is
 * dark, and who gets a tap or the back key. The popups and the ground beneath them write what
 * happens into one shared string, so a comparison covers the events and their order. The manager
 * is reached through get() and outlives a scene; loading the scene again brings it back to an
 * empty stack. A popup that is opening or has just changed turns input away, so tests let frames
 * pass before they tap.
 */
#include "tests/ui/dialogs.hpp"
#include "ui/loading.hpp"
#include "ui/popup_manager.hpp"
#include "ui/popup_panel.hpp"

namespace {

// A letter is the popup's name; + and - mean that its window was enabled or disabled, ! that an
// animation ended, * that its button was pressed. SetUp empties the string last, so events from
// loading do not count.
std::string events;

struct TestPopup : PopupPanel {
    // With outside a tap on the wall closes the popup; with back the back key may close it.
    void set(bool outside, bool back) {
        bIsNullClose = outside;
        bDeleteHigh = back;
    }
    void EnableWindow(bool on) override { events += object()->name + (on ? "+" : "-"); }
    void AfterAnimation() override { events += object()->name + "!"; }
    void Press() { events += object()->name + "*"; }
    using PopupPanel::SetTitle;
    Button ok{this, "frame/ok", &TestPopup::Press};
};
// Fills the canvas below the popups, so a touch that gets past them is logged.
struct Ground : Component {
    void Press() { events += "ground"; }
    Button ground{this, "touch", &Ground::Press};
};
COMPONENT(TestPopup);
COMPONENT(Ground);

struct Popups : Dialogs {
    // Tests also call this between cases: loading the scene again clears away what the last case
    // left open.
    void SetUp() override {
        std::string layout = R"(<object place="0 0 1280 720" class="Ground">
            <object name="touch" place="0 0 1280 720" touch="1"/></object>)";
        for (const char *name : {"a", "b", "c", "d"})
            layout += std::string("<object style=\"popup\" class=\"TestPopup\" name=\"") + name + R"(">
                <sprite name="wall" style="wall"/>
                <include file="popup-frame" name="frame" place="340 160 600 400">
                  <button name="ok" place="200 200 200 100"/></include></object>)";
        write("Popups", layout);
        show("Popups");
        run(.1);
        events.clear();
    }
    TestPopup &popup(char name) { return *stage.find(std::string(1, name))->get<TestPopup>(); }
    void play(const std::string &moves) { // "ab-a": opens a and b, closes a
        for (size_t i = 0; i < moves.size(); i++) {
            const bool closes = moves[i] == '-';
            // A dash moves the index on to the letter after it, so a dash must be followed by a
            // name.
            popup(moves[i += closes]).Show(!closes);
            run(.3);
        }
    }
    // From below to above, by what lies under the same place; a popup whose wall is dark is followed by "#".
    std::string order() {
        std::string all;
        std::vector<std::pair<Panel_, char>> open;
        for (char c : {'a', 'b', 'c', 'd'})
            if (popup(c).IsOpen())
                open.push_back({*popup(c).object()->panel, c});
        // A panel's order outranks its depth, which decides only among equal orders.
        std::ranges::sort(open, {}, [](auto &p) { return std::pair(p.first.order, p.first.depth); });
        for (auto &[panel, c] : open)
            all += std::string(1, c) + (popup(c).object()->find("wall")->color.a > .6f ? "#" : "");
        return all;
    }
    // Measured from the middle of the canvas, with y upwards. The frame spans 340 to 940 across,
    // so -250 hits it at 390, left of the button at 540 to 740; -600 lands at 40, on the wall.
    const Vec2 button{0, -70}, frame{-250, 0}, outside{-600, 300};
};

} // namespace

TEST_F(Popups, EachCoversThoseBeforeAndOnlyTheTopmostDarkens) {
    // In abc-a-bd a, b and c open, a and b close, and d opens above c, hence cd#. Opening b again
    // in abcb does not raise it.
    const std::pair<const char *, const char *> cases[]{
        {"", ""},
        {"a", "a#"},
        {"abc", "abc#"},
        {"ba", "ba#"},
        {"abcb", "abc#"},    // open already
        {"abc-b", "ac#"},    //
        {"abc-c", "ab#"},    //
        {"abc-a-bd", "cd#"}, // above what is still open
        {"ab-a-ba", "a#"},   //
        {"a-a-ab", "b#"},    // closing twice
    };
    for (auto [moves, expected] : cases) {
        SetUp();
        play(moves);
        EXPECT_EQ(order(), expected) << moves;
    }
}

TEST_F(Popups, ManyStayBelowTheNotices) {
    popup('a').Show(true);
    // Eighty openings follow while one popup or the other stays open. Depths have to be used
    // again: raising each by 100 would end far above the limit checked below.
    for (int i = 0; i < 40; i++) // never empty, so depths keep rising
        for (char c : {'b', 'a'}) {
            popup(c).Show(true);
            popup(c == 'a' ? 'b' : 'a').Show(false);
        }
    EXPECT_EQ(order().front(), 'a');
    EXPECT_LT(popup('a').object()->panel->depth, 1000);
}

TEST_F(Popups, TheOrderOfItsLayerComesFirst) {
    // Though b opens last, the order that a gets from its layer is above 20, so a is the topmost
    // and the one that closes.
    popup('b').object()->panel->order = 20; // a table's own
    play("ab");
    EXPECT_TRUE(cPopupManager::get().IsHighPopup(popup('a')));
    cPopupManager::get().DeleteHighPopup();
    EXPECT_FALSE(popup('a').IsOpen());
    EXPECT_TRUE(popup('b').IsOpen());
}

TEST_F(Popups, TheBackKeyClosesTheTopmostIfItMay) {
    // The key goes to the topmost popup alone. If that one may not close, as b in the last case,
    // the key still counts as taken and a stays open below it. With nothing open the key is not
    // taken.
    struct {
        const char *open, *fixed; // those that the key may not close
        bool taken;
        const char *left;
    } cases[]{
        {"", "", false, ""},   {"a", "", true, ""},    {"a", "a", true, "a"},
        {"ab", "", true, "a"}, {"ab", "a", true, "a"}, {"ab", "b", true, "ab"},
    };
    for (auto &c : cases) {
        SetUp();
        for (const char *f = c.fixed; *f; f++)
            popup(*f).set(false, false);
        play(c.open);
        EXPECT_EQ(cPopupManager::get().DeleteHighPopup(), c.taken) << c.open << " " << c.fixed;
        std::string left;
        for (char name : {'a', 'b'})
            if (popup(name).IsOpen())
                left += name;
        EXPECT_EQ(left, c.left) << c.open << " " << c.fixed;
    }
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
    EXPECT_TRUE(cPopupManager::get().DeleteHighPopup());
    EXPECT_TRUE(popup('a').IsOpen());
}

TEST_F(Popups, TouchesNeverPassThem) {
    popup('a').Show(true);
    for (Vec2 place : {outside, frame})
        tap_at_once(place);
    EXPECT_EQ(events, "a+") << "while it opens";
    run(.3);
    for (Vec2 place : {outside, frame, button})
        tap(place);
    EXPECT_EQ(events, "a+a!a*");
    popup('a').set(true, true);
    tap(frame);
    EXPECT_TRUE(popup('a').IsOpen());
    // A tap outside would close a by now, but b's wall lies above a's and takes it.
    popup('b').Show(true);
    tap(outside); // b's wall
    EXPECT_TRUE(popup('a').IsOpen());
    popup('b').Show(false);
    tap(outside);
    EXPECT_FALSE(popup('a').IsOpen());
    events.clear();
    tap(button);
    // IsOpen turns false before the window is disabled, which is why a- comes after the clear. The
    // tap at the button's old place then reaches the ground.
    EXPECT_EQ(events, "a-ground");
}

TEST_F(Popups, ATapOrKeyMeansWhatThePlayerSaw) {
    const auto key = [this](Key k) {
        stage.input({InputEvent::key, {}, 0, {k, 'x'}});
        stage.frame(.02);
    };
    // The scene is not loaded again between these changes, so each one starts from what the one
    // before left.
    const std::function<void()> changes[]{
        [&] { popup('a').Show(true); },
        [&] { // it asks something else
            popup('a').SetTitle("else");
            popup('a').Show(true);
        },
        [&] { popup('b').Show(true); },
        [&] { popup('b').Show(false); },
        [&] { popup('a').Show(false); },
    };
    // Makes the enter key press these buttons; without it the key would prove nothing here.
    at("a/frame/ok").get<ButtonState>()->enter = at("b/frame/ok").get<ButtonState>()->enter = true;
    for (const auto &change : changes) {
        SCOPED_TRACE(&change - changes);
        stage.input({InputEvent::press, button}); // it is held, and released on what is new
        stage.frame(.02);
        change();
        stage.input({InputEvent::release, button});
        run(.3);
        // What the change and the release logged is the baseline. More than .3 seconds after the
        // change a tap, enter and back must still add nothing to it, and after another .1 they
        // work again.
        const std::string told = events;
        tap_at_once(button);
        key(Key::enter);
        key(Key::back);
        EXPECT_FALSE(key_pressed(Key::back));
        EXPECT_EQ(events, told);
        run(.1);
        events.clear();
        tap_at_once(button);
        key(Key::back);
        EXPECT_TRUE(key_pressed(Key::back));
        EXPECT_NE(events, "");
        events.clear();
    }
}

TEST_F(Popups, OneThatIsToldAgainAndAgainHearsEveryTap) {
    play("a");
    // Lets the pause after the opening run out. Showing an open popup again must neither start
    // that pause anew nor drop a press that is being held.
    run(.2);
    events.clear();
    for (int i = 0; i < 3; i++) {
        popup('a').Show(true);
        stage.input({InputEvent::press, button});
        stage.frame(.02);
        popup('a').Show(true);
        stage.input({InputEvent::release, button});
        stage.frame(.02);
    }
    EXPECT_EQ(events, "a*a*a*");
}

TEST_F(Popups, OpeningOneThatIsStillClosing) {
    play("a");
    popup('a').Show(false);
    // Too short for the closing animation to end. The closing is still logged as a- before the
    // second a+, so enabling and disabling stay paired.
    run(.06);
    popup('a').Show(true);
    run(.5);
    EXPECT_EQ(events, "a+a!a-a+a!");
    EXPECT_TRUE(shown("a/frame"));
    tap(button);
    EXPECT_EQ(events, "a+a!a-a+a!a*");
}

TEST_F(Popups, ANewSceneBeginsWithoutThem) {
    play("ab");
    // The manager has to drop the popups of the old scene; depth 100 for c shows that depths start
    // over as well.
    show("Popups");
    EXPECT_EQ(order(), "");
    EXPECT_FALSE(cPopupManager::get().DeleteHighPopup());
    play("c");
    EXPECT_EQ(popup('c').object()->panel->depth, 100);
}
