#pragma once
#include "engine/draw/text.hpp"
#include <map>

struct FT_FaceRec_;
struct FT_LibraryRec_;
struct hb_font_t;
struct hb_buffer_t;

// Font files, shaping, and the texture that holds every letter in the sizes in which it was printed.
class Glyphs {
  public:
    explicit Glyphs(const std::filesystem::path &folder);
    ~Glyphs();

    enum File : uint8_t { sans, sans_bold, sans_display, serif, serif_display };
    static File file_of(Face, bool bold);

    // Letters from a run of text, placed by the font's own rules. All numbers in pixels, y up.
    struct Shaped {
        uint32_t glyph;
        uint32_t from; // byte of the text that it stands for
        float advance, dx, dy;
    };
    void shape(File, float pixels, std::string_view, uint32_t first_byte, std::vector<Shaped> &);

    struct Picture {
        float u0, v0, u1, v1;
        int left, top, w, h; // from the pen; top is up
    };
    const Picture &picture(File, float pixels, bool slanted, uint32_t glyph);
    const Picture &block(); // plain white, for lines

    struct Heights {
        float up, down; // above and below the baseline
    };
    Heights heights(File, float pixels);

    std::unique_ptr<Texture> texture;
    int generation = 0;

  private:
    struct Font {
        FT_FaceRec_ *face;
        hb_font_t *shaper;
        int size; // in 64th of a pixel
    };
    FT_LibraryRec_ *library;
    hb_buffer_t *buffer;
    std::array<Font, 5> fonts{};
    struct Key {
        uint32_t glyph;
        int size;
        uint8_t file;
        bool slanted;
        auto operator<=>(const Key &) const = default;
    };
    std::map<Key, Picture> pictures;
    std::unique_ptr<Texture> full; // the texture before: quads of this picture may still wait for it
    int side = 0;                  // of the texture
    int x = 0, y = 0, row = 0;     // where the next letter goes

    Font &sized(File, float pixels);
    Picture put(const Image &, int left, int top);
    void start_over();
};
