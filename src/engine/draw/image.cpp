/*
 * Halves pictures in memory and writes them as PNG, through an SDL surface laid over the pixels
 * without a copy; save_png() stores what png() returns.
 */
#include "engine/draw/draw.hpp"
#include <SDL_image.h>
#include <cmath>
#include <cstring>
#include <fmt/core.h>
#include <stdexcept>

namespace {
struct Free {
    void operator()(SDL_Surface *s) const { SDL_FreeSurface(s); }
    void operator()(SDL_RWops *f) const { SDL_RWclose(f); }
};
using Surface = std::unique_ptr<SDL_Surface, Free>;
using File = std::unique_ptr<SDL_RWops, Free>;

} // namespace

// Works in place: each result lands at or before the bytes it is made from, so nothing still
// needed is overwritten. An odd last row or column is dropped. 1000 x 700 with longest 300 becomes
// 500 x 350, then 250 x 175.
void Image::shrink(int longest) {
    while (std::max(w, h) > longest && std::min(w, h) > 1) {
        const int half_w = w / 2, half_h = h / 2;
        for (int y = 0; y < half_h; y++)
            for (int i = 0; i < half_w * 4; i++) {
                // For i = 5, the green of pixel 1, p is byte 9 of the row, the green of column 2.
                const uint8_t *p = &rgba[size_t(2 * y) * w * 4 + i / 4 * 8 + i % 4], *below = p + w * 4;
                rgba[size_t(y) * half_w * 4 + i] = uint8_t((p[0] + p[4] + below[0] + below[4] + 2) / 4);
            }
        w = half_w;
        h = half_h;
        rgba.resize(size_t(w) * h * 4);
    }
}

std::vector<std::byte> Image::png() const {
    Surface s(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t *>(rgba.data()), w, h, 32, w * 4,
                                                 SDL_PIXELFORMAT_RGBA32));
    std::vector<std::byte> bytes(4096 + rgba.size() + rgba.size() / 64 + h); // more than the worst case
    File file(SDL_RWFromMem(bytes.data(), int(bytes.size())));
    if (!s || !file || IMG_SavePNG_RW(s.get(), file.get(), 0) != 0)
        throw std::runtime_error(fmt::format("Can't write a picture of {} x {}: {}", w, h, SDL_GetError()));
    bytes.resize(SDL_RWtell(file.get()));
    return bytes;
}

void Image::save_png(const std::filesystem::path &path) const {
    // Encoded before the file is opened, so a failure here leaves an older file as it was.
    auto bytes = png();
    File file(SDL_RWFromFile(path.c_str(), "wb"));
    if (!file || SDL_RWwrite(file.get(), bytes.data(), 1, bytes.size()) != bytes.size())
        throw std::runtime_error(fmt::format("Can't write the picture {}", path.string()));
}
