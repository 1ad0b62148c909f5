#pragma once
#include "engine/basics/geometry.hpp"
#include <cstddef>
#include <filesystem>
#include <memory>
#include <span>
#include <string>
#include <vector>

// The window and the picture in it, on OpenGL ES 2 through SDL. Everything is drawn as textured quads, gathered into as few
// calls as their order allows (quads.hpp).

struct Image { // 8-bit RGBA, alpha not multiplied in, first row on top
    int w = 0, h = 0;
    std::vector<uint8_t> rgba;
    static Image load(const std::filesystem::path &);     // PNG or JPEG; throws std::runtime_error with a clear text
    static Image decode(std::span<const std::byte> file); // the same from memory, of at most 16 million pixels
    void shrink(int longest);                             // halves it until no side is longer
    void save_png(const std::filesystem::path &) const;
    std::vector<std::byte> png() const;
};

class Texture {
  public:
    explicit Texture(const Image &, bool mipmaps = true); // colours are multiplied with alpha on the way in
    Texture(int w, int h, bool mipmaps);                  // holds anything until it is written
    ~Texture();
    Texture(const Texture &) = delete;
    void update(int x, int y, const Image &); // replaces a part; such a texture has no mipmaps
    // Whole rows, colours multiplied already. Level 1 is the picture at half its size, and so on down to 1 x 1.
    void write(int level, int y, int rows, const uint8_t *pixels);
    const int w, h;
    const unsigned id;
};
using TextureP = std::shared_ptr<const Texture>;

struct Vertex {
    Vec2 at; // canvas
    float u, v;
    uint32_t color; // 0xAABBGGRR, alpha multiplied in: see packed()
};
uint32_t packed(const Color &);

enum class Blend { normal, add };

class Window {
  public:
    struct Options {
        int w = 1280, h = 720;
        bool headless = false; // GL without a display
        bool fullscreen = false;
        std::string title = "Lumaven";
    };
    explicit Window(const Options &);
    ~Window();
    Window(const Window &) = delete;

    int width() const; // pixels that can be drawn on
    int height() const;
    void resize(int w, int h);
    void set_fullscreen(bool);
    void set_icon(const Image &);

    // One picture: begin, quads in drawing order, end. The canvas has its origin in the middle, y up.
    void begin(Vec2 canvas_size, const Color &ground = {0, 0, 0, 1});
    void clip(const Rect *on_canvas); // null: none
    // What follows, until the next call, fades as one picture: where it overlaps, only what lies on top shines through.
    void fade(float alpha); // 1: none
    // Corners go around: triangles 0 1 2 and 0 2 3. The texture must live until end().
    void quad(const Texture &, const Vertex (&corners)[4], Blend = Blend::normal);
    void end();         // sends what is left; does not show it yet
    Image read() const; // what has been drawn since begin()
    void show();        // waits for the display where there is one

    int draw_calls() const; // of the last picture

  private:
    struct Impl;
    std::unique_ptr<Impl> my;
};
