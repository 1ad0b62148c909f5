#include "engine/basics/log.hpp"
#include "engine/basics/utf.hpp"
#include "engine/device/places.hpp"
#include "engine/draw/text.hpp"
#include <gtest/gtest.h>

namespace {

struct Printing : testing::Test {
    static inline std::unique_ptr<Window> window;
    static inline std::unique_ptr<Fonts> fonts;
    static void SetUpTestSuite() {
        window = std::make_unique<Window>(Window::Options{.w = 64, .h = 64, .headless = true});
        fonts = std::make_unique<Fonts>(built_assets("fonts"));
    }
    static void TearDownTestSuite() {
        fonts.reset();
        window.reset();
    }
    static TextLayout lay(std::string_view text, TextStyle s = {}) { return fonts->layout(text, s); }
};

TEST_F(Printing, CodesColourAndBoldenButTakeNoRoom) {
    const auto plain = lay("Thắng 50K"), coded = lay("[FFD25E]Thắng[-] 50K");
    EXPECT_EQ(plain.size, coded.size);
    EXPECT_TRUE(coded.glyphs.front().coded);
    EXPECT_FALSE(coded.glyphs.back().coded);
    EXPECT_EQ(lay("[FFD25E]a", {.codes = false}).carets.size(), 10u);
    const TextStyle thin{.bold = false};
    EXPECT_GT(lay("[b]Thắng[/b]", thin).size.x, lay("Thắng", thin).size.x);
    EXPECT_EQ(lay("[b]a[/b]Thắng").size, lay("aThắng").size); // bold before, bold after
    for (auto not_a_code : {"[x]", "[GGGGGG]", "[", "[b"})    // stays as it is
        EXPECT_GT(lay(not_a_code).glyphs.size(), 0u) << not_a_code;
    EXPECT_EQ(lay("[[b]").glyphs.size(), 3u);
    const auto under = lay("[u]a[/u]").glyphs, through = lay("[s]a[/s]").glyphs; // the letter, and its line
    ASSERT_EQ(under.size() + through.size(), 4u);
    EXPECT_GT(under.back().box.y, through.back().box.y);
}

TEST_F(Printing, LinesWrapAtBlanksAndLongWordsAnywhere) {
    const float word = lay("chữ").size.x;
    const auto three = lay("chữ chữ chữ", {.width = word * 1.5f});
    EXPECT_EQ(three.lines, 3);
    EXPECT_NEAR(three.size.x, word, .01f);
    EXPECT_EQ(lay("a\n\nb").lines, 3);
    EXPECT_GT(lay("chữchữchữchữ", {.width = word * 1.5f}).lines, 2);
    EXPECT_LE(lay("chữ chữ chữ chữ", {.width = word * 2.5f, .max_lines = 1}).size.x, word * 2.5f + 1);
    const auto small = lay("chữ chữ chữ chữ", {.width = word * 2.5f, .height = 40, .max_lines = 1, .shrink = true});
    EXPECT_EQ(small.lines, 1);
    EXPECT_EQ(small.glyphs.size(), 12u); // all of them
    const TextStyle narrow{.width = word * 1.6f, .height = 40, .max_lines = 1, .shrink = true};
    EXPECT_LT(lay("chữ chữ chữ chữ", narrow).glyphs.size(), 12u) << "cut, rather than too small to be read";
    EXPECT_LT(lay("chữ chữ chữ 1999", narrow).glyphs.size(), 13u);
    EXPECT_EQ(lay("8,888,888,888", narrow).glyphs.size(), 13u);
    const float two = lay("chữ chữ").size.x;
    EXPECT_GT(lay("chữ chữ chữ chữ", {.width = word * 4}).size.x, two + word);
    EXPECT_NEAR(lay("chữ chữ chữ chữ", {.width = word * 4, .align = .5f}).size.x, two, .01f); // two and two
    EXPECT_NEAR(lay("chữ. chữ chữ chữ", {.width = word * 4, .align = .5f}).size.x, lay("chữ chữ chữ").size.x, .01f);
}

TEST_F(Printing, CombiningMarksPrintLikeWholeLetters) {
    EXPECT_EQ(lay("ế").size, lay("e\u0302\u0301").size);
    EXPECT_EQ(lay("ợ").glyphs.size(), 1u);
}

TEST_F(Printing, CaretsStandBeforeEach16BitUnit) {
    const auto l = lay("aế😀b\nc", {.codes = false});
    ASSERT_EQ(l.carets.size(), 8u);
    EXPECT_EQ(l.carets[0].x, 0);
    EXPECT_LT(l.carets[1].x, l.carets[2].x);
    EXPECT_EQ(l.carets[2], l.carets[3]);
    EXPECT_EQ(l.carets[6], (Vec2{0, l.line_height}));
    EXPECT_GT(l.carets[7].x, 0);
    EXPECT_EQ(lay("").carets.size(), 1u);
}

TEST_F(Printing, AFullTextureStartsANewGeneration) {
    const int before = fonts->generation();
    TextLayout last;
    for (int size = 20; size < 220; size++)
        last = lay("Mậu Binh, Tiến Lên, Xì Tố 0123456789", {.size = float(size)});
    EXPECT_GT(fonts->generation(), before);
    for (auto &g : last.glyphs)
        EXPECT_GT(g.u1, g.u0);
}

TEST_F(Printing, NoTextTakesLongOrFillsTheTexture) {
    std::u16string different, marks = u"a";
    for (char16_t c = 0x21; different.size() < 10'000; c = c == 0x52F ? 0x1D00 : c == 0x1FFF ? 0x21 : c + 1)
        different += c;
    marks.append(30'000, u'\u0301');
    const std::clock_t begin = std::clock();
    for (const std::string &text : {to_utf8(different), to_utf8(marks), std::string(30'000, '\x80')}) {
        const TextStyle style{.width = 760};
        EXPECT_FALSE(fonts->layout(text, style, 3).glyphs.empty());
        const int generation = fonts->generation();
        fonts->layout(text, style, 3);
        EXPECT_EQ(fonts->generation(), generation) << "else all labels are laid out anew in every frame";
    }
    EXPECT_LT(double(std::clock() - begin) / CLOCKS_PER_SEC, 2.5);
}

} // namespace
