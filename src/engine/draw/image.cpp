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

// Only the two formats that we use: SDL_image would try a dozen decoders on whatever a server sends.
Image read(SDL_RWops *file, std::string_view name) {
    Surface any(IMG_isPNG(file) ? IMG_LoadPNG_RW(file) : IMG_isJPG(file) ? IMG_LoadJPG_RW(file) : nullptr);
    Surface s(any ? SDL_ConvertSurfaceFormat(any.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr);
    if (!s)
        throw std::runtime_error(fmt::format("{} is no readable PNG or JPEG picture", name));
    Image image{s->w, s->h, std::vector<uint8_t>(size_t(s->w) * s->h * 4)};
    for (int y = 0; y < s->h; y++)
        std::memcpy(&image.rgba[size_t(y) * s->w * 4], static_cast<uint8_t *>(s->pixels) + y * s->pitch, s->w * 4);
    return image;
}
} // namespace

Image Image::load(const std::filesystem::path &path) {
    File file(SDL_RWFromFile(path.c_str(), "rb"));
    if (!file)
        throw std::runtime_error(fmt::format("Can't open the picture {}", path.string()));
    return read(file.get(), path.string());
}

// How many pixels a PNG or JPEG file claims to have; unpacking takes memory for all of them.
static double pixels_of(std::span<const std::byte> file) {
    auto number = [&](size_t at, int width) {
        double n = 0;
        for (size_t i = at; i < at + width && i < file.size(); i++)
            n = n * 256 + int(file[i]);
        return n;
    };
    if (number(0, 1) != 0xFF)
        return number(16, 4) * number(20, 4);
    for (size_t at = 2; at + 9 < file.size();) { // a JPEG's segments
        const int kind = int(number(at + 1, 1));
        if (kind >= 0xC0 && kind <= 0xCF && kind != 0xC4 && kind != 0xC8 && kind != 0xCC)
            return number(at + 5, 2) * number(at + 7, 2);
        at += kind == 0xFF ? 1 : 2 + size_t(number(at + 2, 2));
    }
    return INFINITY;
}

Image Image::decode(std::span<const std::byte> bytes) {
    if (!bytes.empty() && pixels_of(bytes) > 16e6)
        throw std::runtime_error("The picture is too large");
    File file(SDL_RWFromConstMem(bytes.data(), int(bytes.size())));
    if (!file)
        throw std::runtime_error("The picture is empty");
    return read(file.get(), "The picture");
}

void Image::shrink(int longest) {
    while (std::max(w, h) > longest && std::min(w, h) > 1) {
        const int half_w = w / 2, half_h = h / 2;
        for (int y = 0; y < half_h; y++)
            for (int i = 0; i < half_w * 4; i++) {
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
    auto bytes = png();
    File file(SDL_RWFromFile(path.c_str(), "wb"));
    if (!file || SDL_RWwrite(file.get(), bytes.data(), 1, bytes.size()) != bytes.size())
        throw std::runtime_error(fmt::format("Can't write the picture {}", path.string()));
}
