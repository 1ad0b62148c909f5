/*
 * Tests sprite atlases from the index and page files on disk up to the pixels on the screen. The
 * Art fixture gives a test its own window and folder: some tests write a tiny index and page there
 * and look at lookups, log and errors, others write scene files and run a Stage on the built
 * assets. The BuiltArt tests ask those assets which sprites share a page and whether a card is
 * drawn at several scales.
 */
#include "engine/basics/log.hpp"
#include "engine/device/places.hpp"
#include "engine/draw/atlas.hpp"
#include "engine/scene/layout.hpp"
#include "engine/scene/stage.hpp"
#include "tests/temporary_folder.hpp"
#include <fstream>
#include <gtest/gtest.h>

namespace {

struct Art : testing::Test {
    Window window{{.w = 16, .h = 16, .headless = true}};
    TemporaryFolder folder;
    // A page of 1 x 1, as LZ4 stores four bytes.
    void write(std::string_view index, std::string_view page = {"\1\0\0\0\1\0\0\0\5\0\0\0\x40\x10\x20\x30\xFF", 17}) {
        // Both streams are temporaries, so each file is closed by the end of its statement, before
        // an Atlases reads it. A second call replaces both files.
        std::ofstream(folder.path / "art.txt") << index;
        std::ofstream(folder.path / "art-0.page") << page;
    }
    // Gives the message with which loading the folder fails, or an empty text if it succeeds, in
    // which no file name is found.
    std::string refusal() {
        try {
            Atlases a(folder.path);
        } catch (std::runtime_error &e) {
            return e.what();
        }
        return "";
    }
};

TEST_F(Art, UnknownSpritesAreLoggedOnce) {
    write("dot 0 0 0 1 1 0.5 1 2 3 4\n");
    Atlases atlases(folder.path);
    LogCapture log;
    EXPECT_EQ(atlases.find(""), nullptr);
    EXPECT_EQ(log.text(), "");
    EXPECT_EQ(atlases.find("dott"), nullptr);
    const auto once = log.text();
    EXPECT_NE(once.find("dott"), once.npos);
    EXPECT_EQ(atlases.find("dott"), nullptr);
    EXPECT_EQ(log.text(), once);
    ASSERT_NE(atlases.find("dot"), nullptr);
    EXPECT_EQ(atlases.find("dot")->size, (Vec2{2, 2}));
}

TEST_F(Art, MissingOrBrokenPartsAreNamed) {
    EXPECT_NE(refusal().find("art.txt"), std::string::npos);
    write("dot 0 0 0 1 1 1 0 0 0 0\ndot 0 0 zero\n");
    EXPECT_NE(refusal().find("art.txt:2"), std::string::npos);
    write("dot 1 0 0 1 1 1 0 0 0 0\n");
    EXPECT_NE(refusal().find("art-1.page"), std::string::npos);

    // A page cut short does not stop the constructor. It comes to light when the texture is
    // wanted: the log then names the file, and there is still a texture to draw with.
    write("dot 0 0 0 1 1 1 0 0 0 0\n", {"\1\0\0\0\1\0\0\0\5\0\0\0\x40\x10", 14});
    Atlases atlases(folder.path);
    LogCapture log;
    EXPECT_NE(atlases.find("dot")->page->texture(), nullptr);
    EXPECT_NE(log.text().find("art-0.page"), std::string::npos);
}

TEST_F(Art, ATiltedCardHasNoStepsInItsEdge) {
    std::ofstream(folder.path / "One.xml") << R"(<scene><sprite sprite="card-2" angle="6"/></scene>)";
    window.resize(1280, 720);
    Stage stage(&window, built_assets(), folder.path);
    stage.change_scene("One");
    stage.frame(.02);
    const Image picture = window.read();
    // Adds up the red of 50 pixels, which places the edge to a fraction of a pixel: on a white
    // card a shift of 0.1 pixel changes the sum by about 25, a jump of a whole pixel by 255, well
    // over the 100 allowed below.
    const auto light_in = [&](int row) { // from the black ground across the left edge
        int sum = 0;
        for (int x = 550; x < 600; x++)
            sum += picture.rgba[size_t(row * picture.w + x) * 4];
        return sum;
    };
    for (int row = 385; row < 430; row++) // the edge moves by a tenth of a pixel a row
        EXPECT_NEAR(light_in(row + 1), light_in(row), 100) << row;
    // Over 45 rows the edge moves by nearly 5 pixels, so the light must fall; a blank picture
    // would pass the loop but not this.
    EXPECT_GT(light_in(385), light_in(430) + 500);
}

TEST_F(Art, TheNextSceneIsLoadedAheadAndTheLastOneLetGo) {
    std::ofstream(folder.path / "One.xml") << R"(<scene><sprite sprite="bg-hub"/></scene>)";
    std::ofstream(folder.path / "Two.xml") << R"(<scene><include file="part"/><art sprites="card-2"/></scene>)";
    std::ofstream(folder.path / "part.xml")
        << R"(<object><template name="t"><sprite sprite="bg-table"/></template></object>)";
    Stage stage(&window, built_assets(), folder.path);
    stage.change_scene("One");
    stage.frame(.02);
    EXPECT_EQ(stage.atlases->loaded(), 1u);
    want_art_of("Two");
    // A page comes with each of the first two frames: those of card-2 and of bg-table, which
    // stands in a template of an included file. The third frame shows that nothing more follows.
    for (const size_t pages : {2, 3, 3}) {
        stage.frame(.02);
        EXPECT_EQ(stage.atlases->loaded(), pages);
    }
    stage.change_scene("Two");
    stage.frame(.02);
    EXPECT_EQ(stage.atlases->loaded(), 2u);
}

// Where these overlap in crowds, each change of the page is a draw call.
TEST(BuiltArt, WhatComesInCrowdsLiesOnOnePage) {
    const Atlases atlases(built_assets());
    const std::pair<const char *, const char *> neighbours[] = {{"coin", "coin-tilt"},
                                                                {"coin", "glow"},
                                                                {"card-2", "card-shadow"},
                                                                {"card-tight-2", "card-tight-shadow"},
                                                                {"card-bold-2", "card-bold-shadow"}};
    for (const auto &[one, other] : neighbours)
        EXPECT_EQ(atlases.find(one)->page, atlases.find(other)->page) << other;
}

// A card is mostly white, also where one of its smaller copies is drawn.
TEST(BuiltArt, IsDrawnInAllSizes) {
    Window window({.w = 200, .h = 200, .headless = true});
    Atlases atlases(built_assets());
    const SpriteInfo *s = atlases.find("card-2");
    ASSERT_TRUE(s);
    for (float scale : {1.f, .3f, .02f}) {
        const float x = s->size.x / 2 * scale, y = s->size.y / 2 * scale;
        window.begin({200, 200});
        window.quad(*s->page->texture(), {{{-x, y}, s->u0, s->v0, ~0u},
                                          {{x, y}, s->u1, s->v0, ~0u},
                                          {{x, -y}, s->u1, s->v1, ~0u},
                                          {{-x, -y}, s->u0, s->v1, ~0u}});
        window.end();
        const Image i = window.read();
        int lit = 0;
        for (size_t p = 0; p < i.rgba.size(); p += 4)
            lit += i.rgba[p + 1] > 128;
        // x and y are half the width and height, so x * y * 4 is the card's area. The 4 extra
        // pixels below give room to the smallest scale, where the edge is a large part of the
        // card.
        EXPECT_GT(float(lit), x * y * 4 * .6f) << scale;
        EXPECT_LT(float(lit), x * y * 4 * 1.2f + 4) << scale;
    }
}

} // namespace
