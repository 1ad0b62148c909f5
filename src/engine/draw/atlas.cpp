#include "engine/draw/atlas.hpp"
#include "engine/basics/log.hpp"
#include "engine/basics/missing.hpp"
#include <fstream>
#include <lz4.h>
#include <sstream>
#include <stdexcept>

static constexpr int STRIP = 64; // rows

Atlases::Atlases(const std::filesystem::path &folder) {
    const auto index = folder / "art.txt";
    std::ifstream lines(index);
    if (!lines)
        throw std::runtime_error(fmt::format("The art is missing: {}", index.string()));
    std::string line, name;
    for (int number = 1; std::getline(lines, line); number++) {
        std::istringstream in(line);
        size_t page;
        float x, y, w, h, scale, l, t, r, b;
        if (!(in >> name >> page >> x >> y >> w >> h >> scale >> l >> t >> r >> b) || scale <= 0 || page > 99)
            throw std::runtime_error(fmt::format("{}:{}: not a sprite: {}", index.string(), number, line));
        while (pages.size() <= page) {
            const auto file = folder / fmt::format("art-{}.page", pages.size());
            int32_t size[2]{};
            std::ifstream(file, std::ios::binary).read(reinterpret_cast<char *>(size), sizeof size);
            if (std::min(size[0], size[1]) < 1 || std::max(size[0], size[1]) > 8192)
                throw std::runtime_error(fmt::format("A page of the art is missing or broken: {}", file.string()));
            pages.push_back({file, size[0], size[1], nullptr});
        }
        const float pw = float(pages[page].w), ph = float(pages[page].h);
        sprites[name] = {{nullptr, x / pw, y / ph, (x + w) / pw, (y + h) / ph, {w / scale, h / scale}, l, t, r, b},
                         int(page)};
    }
}

const SpriteInfo *Atlases::find(std::string_view name) const {
    auto i = sprites.find(name);
    if (i == sprites.end()) {
        if (!name.empty() && !missed[std::string(name)]++)
            report_missing("sprite", name);
        return nullptr;
    }
    auto &[info, page] = i->second;
    if (!info.page) {
        if (!pages[page].texture)
            pages[page].load();
        info.page = pages[page].texture;
    }
    return &info;
}

std::vector<std::string_view> Atlases::names() const {
    std::vector<std::string_view> all;
    for (auto &[name, sprite] : sprites)
        all.push_back(name);
    return all;
}

// Strip by strip: a buffer for a whole page would cost more time than unpacking it.
void Atlases::Page::load() {
    std::ifstream in(file, std::ios::binary);
    in.ignore(8);
    auto page = std::make_shared<Texture>(w, h, true);
    std::vector<char> packed, strip(size_t(w) * STRIP * 4);
    for (int level = 0; std::max(w, h) >> level; level++)
        for (int y = 0, high = std::max(1, h >> level); y < high; y += STRIP) {
            const int rows = std::min(STRIP, high - y), size = std::max(1, w >> level) * rows * 4;
            uint32_t length = 0;
            in.read(reinterpret_cast<char *>(&length), sizeof length);
            packed.resize(std::min<size_t>(length, LZ4_compressBound(size)));
            if (!in.read(packed.data(), std::streamsize(packed.size())) ||
                LZ4_decompress_safe(packed.data(), strip.data(), int(packed.size()), size) != size) {
                log_line("{} is broken: its sprites stay invisible", file.string());
                texture = std::make_shared<Texture>(Image{1, 1, {0, 0, 0, 0}}, false);
                return;
            }
            page->write(level, y, rows, reinterpret_cast<uint8_t *>(strip.data()));
        }
    texture = page;
}
