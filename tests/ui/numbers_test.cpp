/*
 * Runs amounts of money through the pieces that draw and animate them, and compares the text left
 * on screen with the text expected. Each test gets its own stage, whose one scene is written to a
 * temporary folder and loaded from there. Time moves only when a test runs frames, which makes
 * half-finished counts repeatable. A test usually sets an amount, starts its roll, lets part of
 * the time pass and reads the text of the digits or of a label.
 */
#include "core/global_functions.hpp"
#include "engine/scene/stage.hpp"
#include "tests/temporary_folder.hpp"
#include "ui/money/image_number.hpp"
#include "ui/money/money_count.hpp"
#include "ui/money/number.hpp"
#include "ui/money/own_gold.hpp"
#include "ui/money/top_depth_eff.hpp"
#include <fstream>
#include <gtest/gtest.h>

namespace {

struct Numbers : testing::Test {
    TemporaryFolder folder;
    Stage stage{nullptr, {}, folder.path};
    Label label{&stage.scene()};
    // The layout has to be on disk before change_scene reads it. Until the money label exists,
    // label is bound to the scene's root.
    void SetUp() override {
        std::ofstream(folder.path / "Hub.xml") << R"(<scene>
            <digits name="number" class="ImageNumber"/><label name="money" text="1,000"/>
            <digits name="gain" class="ImageNumber ui::Number" at="10 20"><sprite name="back" active="0"/></digits>
            <object name="effects" class="PANEL_TopDepthEff"><object name="start"/><template name="coins"/></object></scene>)";
        stage.change_scene("Hub");
        stage.frame(.01);
        label = stage.find("money");
    }
    // Stopping at 1e-9 and not at zero keeps the rounding left by repeated subtraction from adding
    // a frame: .5 seconds are ten frames.
    void pass(double seconds) {
        for (double left = seconds; left > 1e-9; left -= .05)
            stage.frame(.05);
    }
};

TEST_F(Numbers, AmountsHaveTheirSignUnitAndSprites) {
    auto &number = *stage.find("number")->get<ImageNumber>();
    auto &look = static_cast<DigitsLook &>(*number.object()->look);
    // Zero gets no sign even when one is asked for, yet uses the winning sprites. With ONLY_K
    // 999,999 is still written out, while 1,234,567 loses its last three digits without rounding
    // up and becomes 1,234K.
    const struct {
        int64_t amount;
        bool sign;
        UNIT_TYPE unit;
        NUMBER_TYPE type;
        const char *text, *sprites;
    } cases[]{
        {0, true, UNIT_TYPE::ONLY_K, NUMBER_TYPE::DEFALUT, "0", "win-"},
        {999'999, true, UNIT_TYPE::ONLY_K, NUMBER_TYPE::DEFALUT, "+999,999", "win-"},
        {1'234'567, true, UNIT_TYPE::ONLY_K, NUMBER_TYPE::DEFALUT, "+1,234K", "win-"},
        {-9'999'999'999, true, UNIT_TYPE::NOT_USE, NUMBER_TYPE::DEFALUT, "-9,999,999,999", "lose-"},
        {12'345, false, UNIT_TYPE::ONLY_K, NUMBER_TYPE::NO_DICISION, "12345", "win-"},
    };
    for (auto &c : cases) {
        number.InitImageNumber(c.sign, c.unit, c.type);
        number.SetNumber(c.amount, true);
        EXPECT_EQ(look.text, c.text);
        EXPECT_EQ(look.prefix, c.sprites);
    }
}

TEST_F(Numbers, RollToTheirAmount) {
    auto &number = *stage.find("number")->get<ImageNumber>();
    auto &look = static_cast<DigitsLook &>(*number.object()->look);
    number.InitImageNumber(false, UNIT_TYPE::NOT_USE, NUMBER_TYPE::NO_DICISION);
    number.SetNumber(1200, true);
    number.SetNumber(3400, false);
    number.RollNumber(1);
    pass(.5);
    const int half = std::stoi(look.text);
    EXPECT_TRUE(half > 1200 && half < 3400) << half;
    number.SetNumber(100, false);
    number.RollNumber(1); // from where it is
    pass(.05);
    EXPECT_LT(std::stoi(look.text), half);
    EXPECT_GT(std::stoi(look.text), 200);
    pass(1);
    EXPECT_EQ(look.text, "100");

    number.SetNumber(1200, true);
    number.SetNumber(3400, false);
    number.SetRollType(ROLLING_TYPE::SLOT_DtU);
    number.RollNumber(.5); // a reel after the other, each a whole turn more
    pass(.25);
    // Units go from 0 to 10 and are half way at 5. The tens do the same next, giving 1250; the
    // hundreds go from 2 to 14 and pass 8, giving 1800; the thousands finish after four times .5
    // seconds.
    EXPECT_EQ(look.text, "1205");
    pass(.5);
    EXPECT_EQ(look.text, "1250");
    pass(.5);
    EXPECT_EQ(look.text, "1800");
    pass(.75);
    EXPECT_EQ(look.text, "3400");
}

TEST_F(Numbers, AGainCountsUpFromNothingOrFromTheAmountBefore) {
    auto &gain = *stage.find("gain")->get<ui::Number>();
    const Digits digits(gain.object());
    // Cuts the sign off before parsing, so the text must not be empty: substr(1) throws on an
    // empty string.
    const auto shown = [&] { return StringExtender::ToLongNumber(digits.text().substr(1)); };
    gain.NumSet(4000, false);
    gain.NumStart(1, .5);
    pass(.4);
    // The count of one second begins after a delay of .5, so nothing is drawn at .4 and the count
    // is under way at .8.
    EXPECT_EQ(digits.text(), "");
    pass(.4);
    EXPECT_TRUE(shown() > 0 && shown() < 4000) << digits.text();
    EXPECT_TRUE(stage.find("gain/back")->active());
    pass(1);
    EXPECT_EQ(digits.text(), "+4,000");

    gain.NumSetAdd(1000);
    gain.NumStartAdd(1, 0);
    pass(.2);
    EXPECT_TRUE(shown() > 4000 && shown() < 5000) << digits.text();
    gain.NumSet(-2'500'000, true); // ends the count
    pass(1);
    EXPECT_EQ(digits.text(), "-2,500K");
    gain.NumSetNotComma(1'234'567, true);
    EXPECT_EQ(digits.text(), "1234567");
    gain.Clear();
    EXPECT_EQ(digits.text(), "");
    EXPECT_FALSE(stage.find("gain/back")->active());

    // A start of -1 keeps the one given before: half way from 1000 to 3000 is 2000, while -1 taken
    // as an amount would give about 1500.
    gain.LabelSet(1000, 0);
    gain.LabelSet(-1, 3000);
    gain.labelRolling(label, 1, 0);
    pass(.5);
    EXPECT_NEAR(StringExtender::ToLongNumber(label.text()), 2000, 1);
}

TEST_F(Numbers, LabelsCountToTheirLastAmountOnly) {
    // The target does not fit in 32 bits. Half way from the label's 1,000 is 1,500,000,500.5,
    // shown without its fraction.
    StringExtender::SetNumberTween(label, 3'000'000'001, 1);
    pass(.5);
    EXPECT_EQ(label.text(), "1,500,000,500");
    StringExtender::SetNumberTween(label, 500, .2);
    // Long enough for the first count to have ended too, so one that was not replaced would show
    // up here.
    pass(1);
    EXPECT_EQ(label.text(), "500");
    StringExtender::SetNumberTween(label, 900, 1);
    StringExtender::SetNumber(label, 7);
    pass(1);
    EXPECT_EQ(label.text(), "7");
    label.set_text("nobody knows");
    StringExtender::SetNumberTween(label, 10, .5);
    pass(.5);
    EXPECT_EQ(label.text(), "10");

    std::vector<std::string> shown;
    start(*label.object(), cGlobalFunctions::LabelDirection(label, 1000, 500, false));
    // The first text is read before a frame has run, so start already takes one step. Twenty steps
    // of 10 lead from 1000 to 800, and the next one jumps to 500.
    for (int i = 0; i < 22; i++, stage.frame(.02))
        shown.push_back(label.text());
    EXPECT_EQ(shown[0], "990");
    EXPECT_EQ(shown[19], "800");
    EXPECT_EQ(shown[20], "500");
}

TEST_F(Numbers, FreeGoldShowsWhenItsCoinsArrive) {
    auto &effects = *PANEL_TopDepthEff::Instance;
    EXPECT_FALSE(effects.HoldMoney(2000)); // nobody waits for it
    // From here until the coins have arrived HoldMoney accepts amounts. The later 2,400,000
    // replaces 2,500,000, and it reaches OwnGold before the label has finished counting.
    effects.AwaitMoney();
    EXPECT_TRUE(effects.HoldMoney(2'500'000));
    effects.FreeChageAnimation(1000, label);
    pass(.9);
    EXPECT_EQ(label.text(), "1,000");
    EXPECT_TRUE(effects.HoldMoney(2'400'000)); // a bet while the coins fly
    pass(.7);
    EXPECT_EQ(OwnGold::amount(), 2'400'000);
    EXPECT_NE(label.text(), "1,000");
    pass(1);
    EXPECT_EQ(label.text(), "2,400K");
    EXPECT_EQ(effects.object()->children().size(), 2u); // the coins are gone

    effects.AwaitMoney(); // refused: what was shown stays
    effects.FreeChageAnimation(2'400'000, label);
    pass(3);
    EXPECT_EQ(label.text(), "2,400K");
    EXPECT_FALSE(effects.HoldMoney(1));
}

} // namespace
