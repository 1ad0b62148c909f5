#include "engine/device/places.hpp"
#include "engine/motion/figure.hpp"
#include "engine/scene/stage.hpp"
#include "engine/widgets/input.hpp"
#include "tests/allocations.hpp"
#include "tests/temporary_folder.hpp"
#include <SDL.h>
#include <fstream>
#include <gtest/gtest.h>

namespace {

struct Writer : Component {
    Input name{this, "name", {this, &Writer::OnEnter}, {this, &Writer::OnEdit}};
    Input code{this, "code"}, pass{this, "pass"}, hidden{this, "hidden"};
    Button send{this, "send", &Writer::OnSend};
    int entered = 0, edits = 0, sent = 0;
    void OnEnter() { entered++; }
    void OnEdit() { edits++; }
    void OnSend() { sent++; }
};
COMPONENT(Writer);

std::string clipboard() {
    std::unique_ptr<char, void (*)(void *)> text(SDL_GetClipboardText(), SDL_free);
    return text.get();
}

struct Inputs : testing::Test {
    TemporaryFolder folder;
    Window window{{.headless = true}};
    Stage stage{&window, built_assets(), folder.path};
    Writer *form = nullptr;
    void SetUp() override {
        std::ofstream(folder.path / "Form.xml") << R"(<scene class="Writer">
            <input name="name" place="100 100 300 64" limit="8" hint="Tên"/>
            <input name="code" place="100 200 300 64" kind="number"/>
            <input name="hidden" place="100 300 300 64"/><object name="wall" place="100 300 300 64" touch="1"/>
            <input name="pass" place="100 400 300 64" secret="1"/>
            <button name="send" sprite="" place="500 100 200 64" enter="1"/>
            <object name="dialog" place="0 0 1280 720" touch="1" active="0"/></scene>)";
        stage.change_scene("Form");
        stage.frame(.01);
        form = stage.scene().get<Writer>();
    }
    void TearDown() override { typing_method = nullptr; }
    void type(std::u32string_view letters) {
        for (char32_t c : letters)
            stage.input({InputEvent::key, {}, 0, {Key::letter, c}});
        stage.frame(.01);
    }
    void press(std::initializer_list<Key> all, bool shift = false) {
        for (Key k : all)
            stage.input({InputEvent::key, {}, 0, {k, 0, shift}});
        stage.frame(.01);
    }
    void click(Vec2 from, Vec2 to) {
        stage.input({InputEvent::press, from});
        stage.input({InputEvent::move, to});
        stage.input({InputEvent::release, to});
        stage.frame(.5);
    }
};

TEST_F(Inputs, KeysEditTheTextThatHasTheFocus) {
    type(U"lost");
    EXPECT_EQ(form->name.text(), "");
    form->name.set_focus(true);
    type(U"añh😀");
    press({Key::left, Key::left, Key::backspace}); // an emoticon is one step, though two units
    EXPECT_EQ(form->name.text(), "ah😀");
    press({Key::end, Key::backspace, Key::home, Key::del});
    EXPECT_EQ(form->name.text(), "h");
    press({Key::end});
    press({Key::home}, true);
    type(U"xy");
    EXPECT_EQ(form->name.text(), "xy");
    EXPECT_EQ(form->edits, 9);
    press({Key::enter});
    EXPECT_EQ(form->entered, 1);
    form->name.set_text("quiet", false);
    EXPECT_EQ(form->edits, 9);
}

TEST_F(Inputs, LimitsCountUnitsAndNeverHalveACharacter) {
    form->name.set_focus(true);
    type(U"1234567😀");
    EXPECT_EQ(form->name.text(), "1234567");
    SDL_SetClipboardText("ab\ncdef😀");
    press({Key::select_all, Key::copy, Key::backspace});
    EXPECT_EQ(clipboard(), "1234567");
    SDL_SetClipboardText("ab\ncdef😀😀");
    press({Key::paste});
    EXPECT_EQ(form->name.text(), "abcdef😀");
    form->code.set_focus(true);
    press({Key::paste});
    type(U"1a2 ٣3");
    EXPECT_EQ(form->code.text(), "123");
}

TEST_F(Inputs, TabVisitsWhatCanBeTouched) {
    form->name.set_focus(true);
    press({Key::tab});
    EXPECT_TRUE(form->code.focused());
    press({Key::tab});
    EXPECT_TRUE(form->pass.focused()); // the covered one is left out
    press({Key::tab});
    EXPECT_TRUE(form->name.focused());
    press({Key::tab}, true);
    EXPECT_TRUE(form->pass.focused());
    type(U"secret");
    press({Key::select_all, Key::copy});
    EXPECT_NE(clipboard(), "secret");
    form->pass->set_active(false);
    type(U"more");
    EXPECT_EQ(form->pass.text(), "secret");
}

TEST_F(Inputs, WhatLiesOverThemTakesTheKeys) {
    form->name.set_focus(true);
    Widget dialog(stage.find("dialog"));
    dialog.set_active(true);
    type(U"a");
    press({Key::tab, Key::enter});
    EXPECT_EQ(form->name.text(), "");
    EXPECT_EQ(form->entered + form->sent, 0);
    dialog.set_active(false);
    type(U"b");
    press({Key::enter});
    EXPECT_EQ(form->name.text(), "b");
    EXPECT_EQ(form->entered, 1);
    EXPECT_EQ(form->sent, 0);
    form->name.set_focus(false);
    press({Key::enter});
    EXPECT_EQ(form->sent, 1);
    press({Key::tab});
    EXPECT_TRUE(form->name.focused());
}

TEST_F(Inputs, ThePointerPlacesTheCaretAndSelects) {
    form->name.set_text("iiiWWW");
    stage.frame(.01);
    const Vec2 middle = form->name->canvas_position();
    click(middle - Vec2{130, 0}, middle - Vec2{130, 0});
    type(U"a");
    EXPECT_EQ(form->name.text(), "aiiiWWW");
    click(middle + Vec2{100, 0}, middle - Vec2{140, 0}); // back over everything
    type(U"b");
    EXPECT_EQ(form->name.text(), "b");
    click({500, 300}, {500, 300});
    EXPECT_FALSE(form->name.focused());
}

TEST_F(Inputs, AtRestNothingIsAllocated) {
    form->pass.set_text("secret");
    form->name.set_focus(true);
    type(U"writing");
    stage.frame(.01);
    const size_t before = allocations().count;
    for (int i = 0; i < 100; i++)
        stage.frame(.02);
    EXPECT_EQ(allocations().count, before);
}

TEST_F(Inputs, ATypingMethodReplacesWhatStandsBeforeTheCaret) {
    typing_method = [](const std::string &before, const std::string &key, int limit) {
        EXPECT_EQ(limit, 8);
        return before.ends_with("a") && key == "s" ? before.substr(0, before.size() - 1) + "á" : before + key;
    };
    form->name.set_text("xyz");
    form->name.set_focus(true);
    press({Key::left});
    type(U"as");
    EXPECT_EQ(form->name.text(), "xyáz");
    type(U"bcdef");
    EXPECT_EQ(form->name.text(), "xyábcdez"); // full
}

TEST_F(Inputs, WhatIsStillBeingComposedIsShownButNotYetText) {
    form->name.set_text("ab");
    form->name.set_focus(true);
    stage.frame(.01);
    const Image before = window.read();
    input_composing("việt");
    stage.frame(.01);
    EXPECT_NE(window.read().rgba, before.rgba);
    EXPECT_EQ(form->name.text(), "ab");
    input_composing("");
    stage.frame(.01);
    EXPECT_EQ(window.read().rgba, before.rgba);
}

TEST_F(Inputs, AFiguresSkinDressesThePartsThatHaveIt) {
    Object &snail = stage.scene().add("snail");
    for (const char *part : {"input", "coin"})
        snail.add(part).look = std::make_unique<SpriteLook>();
    const Sprite face(snail.find("input")), shell(snail.find("coin"));
    face.set_sprite("input");
    shell.set_sprite("coin");
    for (const char *skin : {"focus", "wrong"}) {
        Figure(&snail).set_skin(skin);
        EXPECT_EQ(face.sprite(), std::string("input-") + skin);
        EXPECT_EQ(shell.sprite(), "coin");
    }
}

} // namespace
