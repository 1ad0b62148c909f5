#include "tests/ui/dialogs.hpp"
#include "ui/dialogs/message_box.hpp"
#include "ui/popup_manager.hpp"

namespace {

using enum MESSAGE_WINDOW_TYPE;

struct Asker : Component {
    static constexpr bool survivor = true;
    static inline Weak<Asker> Instance;
    std::string heard;
    void Hear(char c) { heard += c; }
    Routine Ask(std::string text) { heard += "0yno"[int(co_await PANEL_MessageBox::Ask(CLOSE_YES_NO, "", text))]; }
    void AskOn() {
        heard += '+';
        PANEL_MessageBox::Show(OK, "", "second", {this, &Asker::Hear, 'k'});
    }
};
COMPONENT(Asker);

struct MessageBox : Dialogs {
    void SetUp() override {
        write("Ask", "<object class=\"Asker\"/>");
        show("Ask");
    }
    Asker &asker() { return *Asker::Instance; }
    std::string buttons() {
        std::string all;
        for (const char *name : {"ok", "yes", "no", "close"})
            if (shown(std::string(box) + name))
                all += std::string(name) + " ";
        return all;
    }
    std::string text() { return Label(stage.find(std::string(box) + "message")).text(); }
    static constexpr const char *box = "dialogs/message-box/frame/";
};

} // namespace

TEST_F(MessageBox, EveryWayOutHasItsAnswer) {
    const std::pair<const char *, char> cases[]{
        {"yes", 'y'}, {"no", 'n'}, {"close", '0'}, {"back", '0'}, {"scene", '0'}};
    for (auto [way, answer] : cases) {
        asker().heard.clear();
        asker().start(asker().Ask("Thoát?"));
        run(.3);
        EXPECT_EQ(asker().heard, "");
        if (way == std::string("back"))
            cPopupManager::get().DeleteHighPopup();
        else if (way == std::string("scene"))
            show("One");
        else
            tap(box + std::string(way));
        run(.3);
        EXPECT_EQ(asker().heard, std::string(1, answer)) << way;
        EXPECT_FALSE(shown("dialogs/message-box"));
    }
}

TEST_F(MessageBox, ShowsTheButtonsOfItsKind) {
    const std::pair<MESSAGE_WINDOW_TYPE, const char *> cases[]{
        {NONE, ""},          {OK, "ok "},
        {CLOSE, "close "},   {OK_CLOSE, "ok close "},
        {YES_NO, "yes no "}, {CLOSE_YES_NO, "yes no close "},
    };
    for (auto [type, expected] : cases) { // each takes the place of the one before
        PANEL_MessageBox::Show(type, "", "");
        EXPECT_EQ(buttons(), expected);
    }
}

TEST_F(MessageBox, ANewerMessageAnswersTheOlderOne) {
    asker().start(asker().Ask("first"));
    run(.3);
    PANEL_MessageBox::Show(OK, "", "second", {&asker(), &Asker::Hear, 'k'});
    run(.3);
    EXPECT_EQ(asker().heard, "0");
    EXPECT_EQ(text(), "second");
    tap(box + std::string("ok"));
    EXPECT_EQ(asker().heard, "0k");
}

TEST_F(MessageBox, AnAnswerMayAskTheNextQuestion) {
    PANEL_MessageBox::Show(YES_NO, "", "first", {&asker(), &Asker::AskOn}, {&asker(), &Asker::Hear, 'n'});
    run(.3);
    tap(box + std::string("yes"));
    run(.3);
    EXPECT_EQ(text(), "second");
    EXPECT_EQ(buttons(), "ok ");
    tap(box + std::string("ok"));
    run(.3);
    EXPECT_EQ(asker().heard, "+k");
    EXPECT_FALSE(shown("dialogs/message-box"));
}

TEST_F(MessageBox, ATapOutsideClosesItOnlyIfAsked) {
    const Vec2 outside{-600, 300};
    PANEL_MessageBox::Show(OK, "", "");
    run(.3);
    tap(outside);
    EXPECT_TRUE(PANEL_MessageBox::Instance->IsOpen());
    PANEL_MessageBox::Show(OK, "", "", {}, {}, true);
    tap(outside);
    EXPECT_FALSE(PANEL_MessageBox::Instance->IsOpen());
}

TEST_F(MessageBox, TheDeviceHasABoxOfItsOwn) {
    asker().start(asker().Ask("Thoát?"));
    auto answer = PANEL_AutorizedMessage::Ask(OK, "", "Hãy cho phép dùng máy ảnh.");
    run(.3);
    tap("dialogs/permission-box/frame/ok");
    ASSERT_TRUE(answer.ready());
    EXPECT_EQ(answer.value(), QA_ACK::OK);
    EXPECT_EQ(asker().heard, "");
    EXPECT_TRUE(PANEL_MessageBox::Instance->IsOpen());
}
