#include "engine/draw/atlas.hpp"
#include "engine/basics/log.hpp"
#include "engine/basics/missing.hpp"
#include <fstream>
#include <lz4.h>
#include <malloc.h>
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
        if (!(in >> name >> page >> x >> y >> w >> h >> scale >> l >> t >> r >> b) || scale <= 0 || page > 999)
            throw std::runtime_error(fmt::format("{}:{}: not a sprite: {}", index.string(), number, line));
        while (pages.size() <= page)
            pages.push_back(std::make_unique<ArtPage>(folder / fmt::format("art-{}.page", pages.size())));
        std::string edge;
        in >> edge;
        ArtPage *on = pages[page].get();
        const float pw = float(on->w), ph = float(on->h);
        const Vec2 size{w / scale, h / scale};
        const bool hard_edged = edge == "hard";
        sprites[name] = {on, x / pw, y / ph, (x + w) / pw, (y + h) / ph, size, l, t, r, b, hard_edged};
    }
}

const SpriteInfo *Atlases::find(std::string_view name) const {
    auto i = sprites.find(name);
    if (i == sprites.end()) {
        if (!name.empty() && !missed[std::string(name)]++)
            report_missing("sprite", name);
        return nullptr;
    }
    i->second.page->wanted = true;
    return &i->second;
}

std::vector<std::string_view> Atlases::names() const {
    std::vector<std::string_view> all;
    for (auto &[name, sprite] : sprites)
        all.push_back(name);
    return all;
}

void Atlases::load_next() {
    const auto next = std::ranges::find_if(pages, [](const auto &page) { return page->wanted && !page->loaded; });
    if (next != pages.end())
        (*next)->load();
}

void Atlases::want_none() {
    for (const auto &page : pages)
        page->wanted = false;
}

void Atlases::drop_unwanted() {
    for (const auto &page : pages)
        if (!page->wanted)
            page->loaded = nullptr;
#ifdef __GLIBC__
    malloc_trim(0); // and what else the last scene has held
#endif
}

size_t Atlases::loaded() const {
    return size_t(std::ranges::count_if(pages, [](const auto &page) { return bool(page->loaded); }));
}

// ---- a page

ArtPage::ArtPage(std::filesystem::path from) : file(std::move(from)) {
    int32_t size[2]{};
    std::ifstream(file, std::ios::binary).read(reinterpret_cast<char *>(size), sizeof size);
    w = size[0];
    h = size[1];
    if (std::min(w, h) < 1 || std::max(w, h) > 8192)
        throw std::runtime_error(fmt::format("A page of the art is missing or broken: {}", file.string()));
}

const TextureP &ArtPage::texture() {
    if (!loaded)
        load();
    return loaded;
}

// Strip by strip: a buffer for a whole page would cost more time than unpacking it.
void ArtPage::load() {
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
                loaded = std::make_shared<Texture>(Image{1, 1, {0, 0, 0, 0}}, false);
                return;
            }
            page->write(level, y, rows, reinterpret_cast<uint8_t *>(strip.data()));
        }
    loaded = page;
}
