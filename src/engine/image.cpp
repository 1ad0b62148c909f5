/*
 * Turns PNG or JPEG data into gapless RGBA pixels, four bytes each, and writes such pixels back as
 * PNG. Files and memory blocks are both wrapped in an SDL_RWops, so one reader serves both. What
 * fails on the way is thrown as a std::runtime_error.
 */
#include "engine/draw.hpp"
#include <SDL_image.h>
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
    // Both tests put the stream back where it was, so the loader still starts at the first byte.
    Surface any(IMG_isPNG(file) ? IMG_LoadPNG_RW(file) : IMG_isJPG(file) ? IMG_LoadJPG_RW(file) : nullptr);
    Surface s(any ? SDL_ConvertSurfaceFormat(any.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr);
    if (!s)
        throw std::runtime_error(fmt::format("{} is no readable PNG or JPEG picture", name));
    Image image{s->w, s->h, std::vector<uint8_t>(size_t(s->w) * s->h * 4)};
    // Row by row, since SDL may pad rows: pitch can exceed w * 4.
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

Image Image::decode(std::span<const std::byte> bytes) {
    File file(SDL_RWFromConstMem(bytes.data(), int(bytes.size())));
    if (!file)
        throw std::runtime_error("The picture is empty");
    return read(file.get(), "The picture");
}

std::vector<std::byte> Image::png() const {
    // The surface borrows the pixels of this image, so it must not outlive them.
    Surface s(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t *>(rgba.data()), w, h, 32, w * 4,
                                                 SDL_PIXELFORMAT_RGBA32));
    // A memory stream can't grow, so the room must suffice beforehand: 100 x 100 pixels get 4096 +
    // 40000 + 625 + 100 = 44821 bytes.
    std::vector<std::byte> bytes(4096 + rgba.size() + rgba.size() / 64 + h); // more than the worst case
    File file(SDL_RWFromMem(bytes.data(), int(bytes.size())));
    if (!s || !file || IMG_SavePNG_RW(s.get(), file.get(), 0) != 0)
        throw std::runtime_error(fmt::format("Can't write a picture of {} x {}: {}", w, h, SDL_GetError()));
    bytes.resize(SDL_RWtell(file.get()));
    return bytes;
}

void Image::save_png(const std::filesystem::path &path) const {
    // Encoded before the file is opened: if that throws, an older file keeps its content.
    auto bytes = png();
    File file(SDL_RWFromFile(path.c_str(), "wb"));
    if (!file || SDL_RWwrite(file.get(), bytes.data(), 1, bytes.size()) != bytes.size())
        throw std::runtime_error(fmt::format("Can't write the picture {}", path.string()));
}
