/*
 * Reads the index of the sprites at the start and their pages on demand. The constructor takes
 * only the size from each page file, which is enough to turn pixels into texture coordinates.
 * find() then loads a page when a sprite on it is first asked for, and hands the same texture to
 * the page's other sprites.
 */
#include "engine/atlas.hpp"
#include "engine/log.hpp"
#include <fstream>
#include <lz4.h>
#include <sstream>
#include <stdexcept>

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
        // Blank lines fail here too. A negative page number wraps to a huge one and is caught by
        // the limit.
        if (!(in >> name >> page >> x >> y >> w >> h >> scale >> l >> t >> r >> b) || scale <= 0 || page > 99)
            throw std::runtime_error(fmt::format("{}:{}: not a sprite: {}", index.string(), number, line));
        // Pages are opened in order up to the one named, so that a page's number is its place in
        // the list.
        while (pages.size() <= page) {
            const auto file = folder / fmt::format("art-{}.page", pages.size());
            // Zeros remain if the file cannot be read, and the check below then refuses it.
            int32_t size[2]{};
            std::ifstream(file, std::ios::binary).read(reinterpret_cast<char *>(size), sizeof size);
            if (std::min(size[0], size[1]) < 1 || std::max(size[0], size[1]) > 8192)
                throw std::runtime_error(fmt::format("A page of the art is missing or broken: {}", file.string()));
            pages.push_back({file, size[0], size[1], nullptr});
        }
        const float pw = float(pages[page].w), ph = float(pages[page].h);
        // With x 256 and w 128 on a page 1024 wide, u runs from 0.25 to 0.375; at scale 2 the
        // sprite is 64 units wide.
        sprites[name] = {{nullptr, x / pw, y / ph, (x + w) / pw, (y + h) / ph, {w / scale, h / scale}, l, t, r, b},
                         int(page)};
    }
}

const SpriteInfo *Atlases::find(std::string_view name) const {
    auto i = sprites.find(name);
    if (i == sprites.end()) {
        if (!name.empty() && !missed[std::string(name)]++)
            log_line("there is no sprite {}", name);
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

void Atlases::Page::load() {
    std::string packed(std::filesystem::file_size(file), 0);
    std::ifstream(file, std::ios::binary).read(packed.data(), std::streamsize(packed.size()));
    // The 4 bytes are the last level of 1 x 1, which the loop leaves out. A page of 4 x 2 takes 32
    // + 8 + 4 = 44 bytes.
    size_t size = 4;
    for (int a = w, b = h; a > 1 || b > 1; a = std::max(1, a / 2), b = std::max(1, b / 2))
        size += size_t(a) * b * 4;
    const auto levels = std::make_unique_for_overwrite<uint8_t[]>(size);
    // The first 8 bytes are the width and height that the constructor read. Anything but the exact
    // size counts as broken.
    if (LZ4_decompress_safe(packed.data() + 8, reinterpret_cast<char *>(levels.get()), int(packed.size()) - 8,
                            int(size)) == int(size))
        texture = std::make_shared<Texture>(w, h, levels.get());
    else {
        log_line("{} is broken: its sprites stay invisible", file.string());
        // A texture must be set even now, or find() would load the page again for its next sprite.
        texture = std::make_shared<Texture>(1, 1);
    }
}
