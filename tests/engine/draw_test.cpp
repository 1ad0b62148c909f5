/*
 * Draws into a small window without a screen, reads the picture back and compares single pixels,
 * and in some tests the number of draw calls. The Draw fixture brings the window and a white
 * texture, which fill() stretches and tints into plain rectangles, and at() picks the pixel to
 * look at. The Picture tests need no window: they take Image through PNG, JPEG, shrinking and
 * broken or oversized input.
 */
#include "engine/device/places.hpp"
#include "engine/scene/stage.hpp"
#include "tests/temporary_folder.hpp"
#include <boost/crc.hpp>
#include <gmock/gmock.h>
#include <jpeglib.h>

namespace {

using Pixel = std::array<int, 3>;

Pixel at(const Image &i, int x, int y) {
    auto *p = &i.rgba[(size_t(y) * i.w + x) * 4];
    return {p[0], p[1], p[2]};
}

Image plain(int w, int h, std::array<uint8_t, 4> color) {
    Image i{w, h, {}};
    for (int n = 0; n < w * h; n++)
        i.rgba.insert(i.rgba.end(), color.begin(), color.end());
    return i;
}

// r starts at its lower left corner and y goes up, while the first row of the texture (v = 0) lies
// at the top edge.
void fill(Window &window, const Texture &t, const Rect &r, const Color &c = {}, Blend blend = Blend::normal) {
    uint32_t color = packed(c);
    window.quad(t,
                {{{r.x, r.y + r.h}, 0, 0, color},
                 {{r.x + r.w, r.y + r.h}, 1, 0, color},
                 {{r.x + r.w, r.y}, 1, 1, color},
                 {{r.x, r.y}, 0, 1, color}},
                blend);
}

struct Draw : testing::Test {
    Window window{{.w = 100, .h = 50, .headless = true}};
    Texture white{plain(2, 2, {255, 255, 255, 255}), false};
};

TEST_F(Draw, CanvasHasItsOriginInTheMiddleAndYUp) {
    Image two{1, 2, {255, 0, 0, 255, 0, 0, 255, 255}}; // red over blue
    Texture picture(two, false);
    // The canvas is twice the size of the window, so a pixel is 2 units wide. The rectangle from
    // the middle to (100, 50) covers columns 50 to 99 and rows 0 to 24, and the checks lie on both
    // sides of its edges.
    window.begin({200, 100}, Color::hex(0x102030));
    fill(window, picture, {0, 0, 100, 50});
    window.end();
    Image i = window.read();
    EXPECT_EQ(at(i, 49, 10), (Pixel{0x10, 0x20, 0x30}));
    EXPECT_EQ(at(i, 50, 0), (Pixel{255, 0, 0}));
    EXPECT_EQ(at(i, 99, 24), (Pixel{0, 0, 255}));
    EXPECT_EQ(at(i, 99, 25), (Pixel{0x10, 0x20, 0x30}));
}

TEST_F(Draw, BlendsAndAddsInOneCall) {
    window.begin({100, 50}, {0, 0, 1, 1});
    fill(window, white, {-50, -25, 50, 50}, {1, 0, 0, 0.5});
    fill(window, white, {0, -25, 50, 50}, {1, 0, 0, 0.5}, Blend::add);
    window.end();
    Image i = window.read();
    // Half red over blue leaves half of both, while adding leaves the blue at 255.
    EXPECT_EQ(at(i, 25, 25), (Pixel{128, 0, 127}));
    EXPECT_EQ(at(i, 75, 25), (Pixel{128, 0, 255}));
    EXPECT_EQ(window.draw_calls(), 1);
}

TEST_F(Draw, WhatLiesSideBySideSharesCallsAndNothingChangesItsHeight) {
    const Texture red(plain(2, 2, {255, 0, 0, 255}), false);
    window.begin({100, 50});
    for (float x = -50; x < 50; x += 20) { // a row of red signs on white tiles
        fill(window, white, {x, 0, 15, 15});
        fill(window, red, {x + 5, 5, 5, 5});
    }
    // It has the texture of the tiles but lies over a red sign, so it cannot join their call: five
    // tiles, five signs and this one make three calls, where drawing in plain order would take
    // eleven.
    fill(window, white, {-50, 5, 8, 5}, {0, 1, 0, 1}); // over the first sign
    window.end();
    const Image i = window.read();
    EXPECT_EQ(at(i, 7, 17), (Pixel{0, 255, 0}));
    EXPECT_EQ(at(i, 9, 17), (Pixel{255, 0, 0}));
    EXPECT_EQ(at(i, 87, 17), (Pixel{255, 0, 0}));
    EXPECT_EQ(at(i, 82, 17), (Pixel{255, 255, 255}));
    EXPECT_EQ(window.draw_calls(), 3);
}

// The hidden colour of transparent pixels must not shine through where a picture is enlarged.
TEST_F(Draw, SoftEdgesHaveNoFringe) {
    // Half way between the two pixels, mixing colour and alpha apart would give a grey at half
    // strength, 0.5 * 0.5 + 0.5 = 0.75 of white on the white ground. The result must stay white.
    Texture edge(Image{2, 1, {255, 255, 255, 255, 0, 0, 0, 0}}, false);
    window.begin({100, 50}, {1, 1, 1, 1});
    fill(window, edge, {-50, -25, 100, 50});
    window.end();
    Image i = window.read();
    for (int x = 0; x < 100; x++)
        EXPECT_GE(at(i, x, 25)[0], 254) << x;
}

TEST_F(Draw, ClipCutsWhatFollowsUntilItIsTakenOff) {
    // On this canvas a unit is a pixel, so clip covers columns 40 to 59 and rows 20 to 29. An
    // empty rectangle cuts away everything, while nullptr takes the clip off.
    Rect clip{-10, -5, 20, 10}, none{};
    window.begin({100, 50});
    window.clip(&clip);
    fill(window, white, {-50, -25, 100, 50}, {1, 0, 0, 1});
    window.clip(&none);
    fill(window, white, {-50, -25, 100, 50}, {0, 1, 0, 1});
    window.clip(nullptr);
    fill(window, white, {-50, -25, 10, 10}, {0, 0, 1, 1});
    window.end();
    Image i = window.read();
    for (auto [x, y, red] :
         {std::tuple{40, 20, 255}, {59, 29, 255}, {39, 20, 0}, {40, 19, 0}, {60, 29, 0}, {59, 30, 0}})
        EXPECT_EQ(at(i, x, y), (Pixel{red, 0, 0})) << x << " " << y;
    EXPECT_EQ(at(i, 5, 45), (Pixel{0, 0, 255}));
    EXPECT_EQ(window.draw_calls(), 3);
}

TEST_F(Draw, WhatFadesAsOnePictureHidesWhatLiesBelowItsOwnParts) {
    const Rect upper_half{-50, 0, 100, 25};
    window.begin({100, 50}, {0, 0, 1, 1});
    window.fade(.5f);
    fill(window, white, {-37.5f, -25, 37.5f, 50}, {1, 0, 0, 1}); // from the middle of a pixel
    window.clip(&upper_half);
    fill(window, white, {-20, -25, 40, 50}, {0, 1, 0, 1});
    window.clip(nullptr);
    fill(window, white, {20.5f, -25, 99, 50}, {1, 0, 0, 1},
         Blend::add); // to beyond the edge
    window.fade(.5f); // the next picture, over the first one
    fill(window, white, {10, -25, 5, 50}, {1, 0, 0, 1});
    window.fade(1);
    fill(window, white, {-40, -25, 5, 50}, {0, 1, 0, .5f});
    window.end();
    const Image i = window.read();
    // At (40, 10) the green hides the red of its own picture and lies at half strength over the
    // blue; at (40, 40) the clip has kept the green away. At (62, 10) the second picture lies half
    // over the first, so the green and blue of 128 drop to 64. Column 12 has its middle right on
    // the edge at 12.5 and counts as covered. In column 70 the red is added, so the blue stays
    // 255.
    for (auto [x, y, r, g, b] : {std::tuple{5, 10, 0, 0, 255},
                                 {12, 10, 64, 128, 64},
                                 {20, 10, 128, 0, 128},
                                 {40, 10, 0, 128, 128},
                                 {40, 40, 128, 0, 128},
                                 {55, 10, 0, 128, 128},
                                 {62, 10, 128, 64, 64},
                                 {62, 40, 128, 0, 128},
                                 {69, 10, 0, 128, 128},
                                 {70, 10, 128, 0, 255},
                                 {99, 49, 128, 0, 255}})
        EXPECT_THAT(at(i, x, y), testing::Pointwise(testing::FloatNear(1.5), Pixel{r, g, b})) << x << " " << y;
}

// Keeps a reference to the texture, so the texture must outlive the object that has this look.
struct Paper final : Look {
    Paper(const Texture &white, const Color &c) : white(white), color(c) {}
    const Texture &white;
    const Color color;
    void draw(Object &o, Painter &painter) override { painter.quad(white, o.rect(), 0, 0, 1, 1, color); }
};

// A green card over a red one, by what they show where they overlap.
TEST_F(Draw, CardsOfAWholeRowFadeAsOnePictureAsFarAsTheyFadeAlike) {
    TemporaryFolder nothing;
    Stage stage(&window, built_assets(), nothing.path);
    Object &row = stage.scene().add("row"), &lower = row.add("lower"), &upper = row.add("upper");
    row.whole = upper.whole = true;
    lower.size = upper.size = {400, 400};
    lower.look = std::make_unique<Paper>(white, Color{1, 0, 0, 1});
    upper.look = std::make_unique<Paper>(white, Color{0, 1, 0, 1});
    struct Case {
        float row, lower, upper;
        int red, green;
    };
    // The row's fade is multiplied in: {.5, .5, .5} gives 255 * .25 = 64. The red stays hidden as
    // long as both cards fade alike or the lower one is not seen at all; with {1, 1, .5} they
    // differ, and half of the red shows through the green.
    for (const Case &c : {Case{1, 1, 1, 0, 255},
                          {.5f, 1, 1, 0, 128},
                          {1, .5f, .5f, 0, 128},
                          {.5f, .5f, .5f, 0, 64},
                          {1, 0, .5f, 0, 128},
                          {1, 1, .5f, 128, 128},
                          {.5f, 1, .5f, 64, 64},
                          {0, 1, 1, 0, 0}}) {
        row.color.a = c.row;
        lower.color.a = c.lower;
        upper.motion.alpha = c.upper;
        stage.draw();
        EXPECT_THAT(at(window.read(), 50, 25), testing::Pointwise(testing::FloatNear(1.5), Pixel{c.red, c.green, 0}))
            << c.row << " " << c.lower << " " << c.upper;
    }
}

TEST_F(Draw, HoldsMoreQuadsThanOneCallTakes) {
    window.begin({100, 50});
    // 5,000 quads cover the window once, so there are eight layers, and the last, green one begins
    // at 35,000. The pixel read below belongs to quad 39,999, the very last. If calls are filled
    // in turn, three of them mean a limit between 13,334 and 19,999 quads.
    for (int n = 0; n < 40000; n++)
        fill(window, white, {float(n % 100) - 50, float(n / 100 % 50) - 25, 1, 1}, {0, n < 35000 ? 0.f : 1.f, 0, 1});
    window.end();
    EXPECT_EQ(at(window.read(), 99, 0), (Pixel{0, 255, 0}));
    EXPECT_EQ(window.draw_calls(), 3);
}

TEST_F(Draw, ChangesSizeAndPartsOfTextures) {
    window.resize(60, 80);
    Texture t(plain(4, 4, {0, 0, 0, 0}), false);
    t.update(2, 0, plain(2, 4, {0, 255, 0, 255}));
    window.begin({60, 80});
    fill(window, t, {-30, -40, 60, 80});
    window.end();
    Image i = window.read();
    EXPECT_EQ((std::pair{i.w, i.h}), (std::pair{60, 80}));
    EXPECT_EQ(at(i, 5, 79), (Pixel{0, 0, 0}));
    EXPECT_EQ(at(i, 55, 79), (Pixel{0, 255, 0}));
}

TEST(Picture, SurvivesPng) {
    Image i{2, 1, {1, 2, 3, 4, 250, 251, 252, 253}};
    auto back = Image::decode(i.png());
    EXPECT_EQ((std::pair{back.w, back.h}), (std::pair{2, 1}));
    EXPECT_EQ(back.rgba, i.rgba);
}

std::string png_chunk(const std::string &kind_and_data) {
    const auto number = [](uint32_t n) { return std::string{char(n >> 24), char(n >> 16), char(n >> 8), char(n)}; };
    boost::crc_32_type sum;
    sum.process_bytes(kind_and_data.data(), kind_and_data.size());
    // The length counts the data without the four letters of the kind, while the checksum covers
    // both. The text must therefore have at least four bytes.
    return number(uint32_t(kind_and_data.size() - 4)) + kind_and_data + number(sum.checksum());
}

TEST(Picture, ClaimsNoMoreMemoryThanAPhotoNeeds) {
    using namespace std::string_literals;
    const std::string png = "\x89PNG\r\n\x1A\n", // all say 20,480 x 20,480
        png_head = png_chunk("IHDR\0\0\x50\0\0\0\x50\0\x08\x06\0\0\0"s) + png_chunk("IDAT"),
                      jpeg_head = "\xFF\xC2\0\x0B\x08\x50\0\x50\0\1\1\x11\0\xFF\xDA\0\x08\1\1\0\0\0\0"s,
                      small_head = "\xFF\xC0\0\x0B\x08\0\1\0\1\1\1\x11\0"s;
    // The marker FF 01 has no length. A reader that expects one takes the FF C2 after it for a
    // length of 0xFFC2, skips exactly the large header with its filling and finds small_head,
    // which says 1 x 1.
    const std::string decoy =
        "\xFF\xD8\xFF\x01" + jpeg_head + std::string(0xFFC2 - jpeg_head.size(), 0) + small_head + "....";
    // The same message for all four shows that the size is what is refused, not the missing
    // picture data. As RGBA it would take 20,480 * 20,480 * 4, about 1.7 billion bytes.
    for (const std::string &file :
         {png + png_head, png + png_chunk("fiLl" + std::string(8, 0)) + png_head, "\xFF\xD8" + jpeg_head, decoy})
        EXPECT_THAT([&] { Image::decode(std::as_bytes(std::span(file))); },
                    testing::ThrowsMessage<std::runtime_error>("The picture is too large"));
}

TEST(Picture, ReadsJpeg) {
    jpeg_error_mgr errors;
    jpeg_compress_struct jpeg{.err = jpeg_std_error(&errors)};
    jpeg_create_compress(&jpeg);
    std::array<unsigned char, 4096> file;
    unsigned char *at = file.data();
    unsigned long size = file.size();
    // The library may put a larger buffer into at, and size is right after jpeg_finish_compress(),
    // so the result is read through these two and not from file.
    jpeg_mem_dest(&jpeg, &at, &size);
    jpeg.image_width = 2;
    jpeg.image_height = 1;
    jpeg.input_components = 3;
    jpeg.in_color_space = JCS_RGB;
    jpeg_set_defaults(&jpeg);
    jpeg_simple_progression(&jpeg);
    jpeg_start_compress(&jpeg, true);
    unsigned char pixels[] = {200, 100, 20, 200, 100, 20}, *row = pixels;
    jpeg_write_scanlines(&jpeg, &row, 1);
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);

    const Image image = Image::decode(std::as_bytes(std::span(at, size)));
    ASSERT_EQ(image.rgba.size(), 8u);
    // JPEG loses a little, hence the 4. The second pixel is looked at, and its alpha must be
    // filled in as 255.
    for (int i = 0; const int wanted : {200, 100, 20, 255})
        EXPECT_NEAR(image.rgba[4 + i++], wanted, 4);
}

TEST(Picture, ShrinksToAPowerOfTwoOfItsSize) {
    // Halved once, 5 x 2 becomes 2 x 1: the first value is (0 + 4 + 0 + 4) / 4 = 2, and the fifth
    // column with its 99 is dropped.
    Image i{5, 2, {0, 0, 0, 0, 4, 4, 4, 4, 8, 8, 8, 8, 8, 8, 8, 8, 99, 99, 99, 99,
                   0, 0, 0, 0, 4, 4, 4, 4, 8, 8, 8, 8, 8, 8, 8, 8, 99, 99, 99, 99}};
    i.shrink(4);
    EXPECT_EQ((std::pair{i.w, i.h}), (std::pair{2, 1}));
    EXPECT_EQ(i.rgba, (std::vector<uint8_t>{2, 2, 2, 2, 8, 8, 8, 8}));
}

TEST(Picture, BrokenOnesAreRefused) {
    auto half = plain(50, 50, {1, 2, 3, 255}).png();
    half.resize(half.size() / 2);
    EXPECT_THROW(Image::decode({}), std::runtime_error);
    EXPECT_THROW(Image::decode(half), std::runtime_error);
    EXPECT_THROW(Image::decode(std::as_bytes(std::span("GIF89a is none of ours"))), std::runtime_error);
    EXPECT_THROW(Image::load("/nowhere/at all.png"), std::runtime_error);
}

} // namespace
