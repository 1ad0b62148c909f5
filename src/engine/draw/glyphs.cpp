/*
 * Shapes text into placed letters and keeps a picture of each letter drawn so far in one texture.
 * shape() asks HarfBuzz for the glyphs and their places; picture() looks a glyph up by size, file
 * and slant, and on a miss has FreeType draw it and put() copy it into the texture. When the
 * texture is full, start_over() swaps in an empty one and raises generation, after which
 * coordinates handed out earlier do not fit the new texture. shape() and picture() both go through
 * sized(), as a font has one current size.
 */
#include "engine/draw/glyphs.hpp"
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include <hb-ft.h>
#include <hb.h>
#include <stdexcept>
#include <utility>

Glyphs::Glyphs(const std::filesystem::path &folder) {
    if (FT_Init_FreeType(&library))
        throw std::runtime_error("the font library does not start");
    // In the order of File, whose values index fonts.
    constexpr std::array names{"sans", "sans-bold", "sans-display", "serif", "serif-display"};
    for (size_t i = 0; i < names.size(); i++) {
        const auto path = folder / (std::string(names[i]) + ".ttf");
        if (FT_New_Face(library, path.c_str(), 0, &fonts[i].face))
            throw std::runtime_error("the font " + path.string() + " is missing or broken");
        FT_Set_Char_Size(fonts[i].face, 64, 64, 72, 72);
        fonts[i].shaper = hb_ft_font_create_referenced(fonts[i].face);
        // Widths come unhinted, in fractions of a pixel. The light hinting in picture() moves
        // outlines only up and down, so the two agree.
        hb_ft_font_set_load_flags(fonts[i].shaper, FT_LOAD_NO_HINTING);
    }
    buffer = hb_buffer_create();
    start_over();
}

Glyphs::~Glyphs() {
    hb_buffer_destroy(buffer);
    for (auto &f : fonts) {
        hb_font_destroy(f.shaper);
        FT_Done_Face(f.face);
    }
    // Last, since faces belong to the library.
    FT_Done_FreeType(library);
}

Glyphs::File Glyphs::file_of(Face f, bool bold) {
    switch (f) {
    case Face::serif_display: return serif_display;
    case Face::serif: return serif;
    case Face::sans_display: return sans_display;
    default: return bold ? sans_bold : sans;
    }
}

Glyphs::Font &Glyphs::sized(File file, float pixels) {
    Font &f = fonts[file];
    // At least one pixel; 13.5 pixels become 864. A new font has size 0, so its first use gets
    // here with a difference and sets it.
    const int size = std::max(64, int(std::lround(pixels * 64)));
    if (f.size != size) {
        FT_Set_Char_Size(f.face, size, size, 72, 72);
        // The shaper goes on with the scale of the old size until it is told.
        hb_ft_font_changed(f.shaper);
        f.size = size;
    }
    return f;
}

void Glyphs::shape(File file, float pixels, std::string_view text, uint32_t first, std::vector<Shaped> &out) {
    Font &f = sized(file, pixels);
    hb_buffer_reset(buffer);
    hb_buffer_add_utf8(buffer, text.data(), int(text.size()), 0, int(text.size()));
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(f.shaper, buffer, nullptr, 0);
    unsigned count = 0;
    const auto *info = hb_buffer_get_glyph_infos(buffer, &count);
    const auto *place = hb_buffer_get_glyph_positions(buffer, &count);
    for (unsigned i = 0; i < count; i++)
        out.push_back({info[i].codepoint, first + info[i].cluster, float(place[i].x_advance) / 64,
                       float(place[i].x_offset) / 64, float(place[i].y_offset) / 64});
}

Glyphs::Heights Glyphs::heights(File file, float pixels) {
    const auto *f = fonts[file].face;
    // Design units, so the size that is set does not matter. FreeType counts the descender as
    // negative; down is positive.
    const float em = pixels / float(f->units_per_EM);
    return {float(f->ascender) * em, -float(f->descender) * em};
}

const Glyphs::Picture &Glyphs::picture(File file, float pixels, bool slanted, uint32_t glyph) {
    Font &f = sized(file, pixels);
    const Key key{glyph, f.size, file, slanted};
    if (auto i = pictures.find(key); i != pictures.end())
        return i->second;
    // A glyph that can't be loaded is kept as an empty picture and not tried again.
    if (FT_Load_Glyph(f.face, glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_FORCE_AUTOHINT | FT_LOAD_NO_BITMAP))
        return pictures[key] = {};
    FT_GlyphSlot slot = f.face->glyph;
    if (slanted) {
        // In 16.16 fixed point 0x3000 is 3/16: a point 16 pixels up moves 3 to the right.
        const FT_Matrix lean{0x10000, 0x3000, 0, 0x10000};
        FT_Outline_Transform(&slot->outline, &lean);
    }
    FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL);
    const FT_Bitmap &b = slot->bitmap;
    Image image{int(b.width), int(b.rows), std::vector<uint8_t>(size_t(b.width) * b.rows * 4, 255)};
    for (unsigned j = 0; j < b.rows; j++)
        for (unsigned i = 0; i < b.width; i++)
            image.rgba[(size_t(j) * b.width + i) * 4 + 3] = b.buffer[int(j) * b.pitch + int(i)];
    const Picture made = put(image, slot->bitmap_left, slot->bitmap_top); // may start over
    // Stored only after put(), since that may clear the map. Such a clearing also ends all
    // references returned before.
    return pictures[key] = made;
}

const Glyphs::Picture &Glyphs::block() { return pictures[{}]; }

Glyphs::Picture Glyphs::put(const Image &image, int left, int top) {
    constexpr int gap = 1;
    // A blank has no pixels and gets an empty picture, and so does a letter too large for the
    // texture.
    if (!image.w || !image.h || image.w >= side || image.h >= side)
        return {};
    // Rows fill from the left: with side 1024 and x at 1000, a letter 30 wide needs 1031 and opens
    // a new row below the tallest letter of this one.
    if (x + image.w + gap > side) {
        x = 0;
        y += row;
        row = 0;
    }
    if (y + image.h + gap > side)
        start_over();
    texture->update(x, y, image);
    const float u = 1 / float(side);
    const Picture p{float(x) * u, float(y) * u, float(x + image.w) * u, float(y + image.h) * u, left, top,
                    image.w,      image.h};
    x += image.w + gap;
    row = std::max(row, image.h + gap);
    return p;
}

void Glyphs::start_over() {
    side = generation++ ? 2048 : 1024; // the smaller one is enough for most windows
    pictures.clear();
    x = y = row = 0;
    full = std::exchange(texture, std::make_unique<Texture>(side, side, false));
    // A new texture holds anything, so it is cleared, 64 rows at a time; put() writes only the
    // letters, not the gaps between them.
    const std::vector<uint8_t> empty(size_t(side) * 64 * 4);
    for (int row = 0; row < side; row += 64)
        texture->write(0, row, 64, empty.data());
    Picture white = put({4, 4, std::vector<uint8_t>(64, 255)}, 0, 0);
    const float in = 1 / float(side); // its inner part only: no edge shines through
    pictures[{}] = {white.u0 + in, white.v0 + in, white.u1 - in, white.v1 - in, 0, 0, 4, 4};
}
