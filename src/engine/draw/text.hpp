#pragma once
#include "engine/draw/draw.hpp"
#include <string_view>

// Lays texts out and keeps their letters in a texture. Letters: all Vietnamese ones, precomposed or combining.
// Inline codes: [RRGGBB] colour until [-], [b] [/b] bold, [i] [/i] italic, [u] [/u], [s] [/s]; "[[" is a bracket, and
// anything that is no code is plain text.

enum class Face : uint8_t { sans, serif_display, serif, sans_display }; // Noto Sans, Serif Display, Serif, Sans Display

struct TextStyle {
    Face face = Face::sans;
    float size = 24; // canvas units from line to line's baseline scale: the font's em
    bool bold = true, italic = false;
    bool codes = true;   // off: brackets are plain text (typed input, nicknames)
    float width = 0;     // 0: one endless line; else lines are wrapped at blanks, words that are too long anywhere
    float height = 0;    // 0: as high as it gets
    int max_lines = 0;   // 0: any number; what does not fit ends in "…"
    bool shrink = false; // smaller letters until width and height hold the text, instead of "…"
    float spacing_x = 0, spacing_y = 0;
    float align = 0; // of each line: 0 left, 0.5 middle, 1 right
    bool operator==(const TextStyle &) const = default;
};

struct Glyph {
    Rect box; // from the text's upper left corner, y down, canvas units
    float u0, v0, u1, v1;
    Color color; // from inline codes; white where none applies
    bool coded;  // a code gave the colour: the label's own colour does not tint it
};

struct TextLayout {
    std::vector<Glyph> glyphs;
    Vec2 size; // printed size
    int lines = 0;
    float line_height = 0;
    std::vector<Vec2> carets; // upper end of the caret before each 16-bit unit of the text and after the last one
};

class Fonts {
  public:
    explicit Fonts(const std::filesystem::path &folder); // the built fonts
    ~Fonts();
    // pixels: how many pixels of the window one canvas unit takes, so that letters are drawn sharp
    TextLayout layout(std::string_view text, const TextStyle &, float pixels = 1);
    const Texture &texture() const; // holds the glyphs of every layout made since the last new generation
    int generation() const;         // grows when the texture was emptied because it was full: lay out again
  private:
    struct Impl;
    std::unique_ptr<Impl> my;
};
