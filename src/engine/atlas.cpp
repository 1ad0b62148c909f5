#include "engine/atlas.hpp"
#include "engine/log.hpp"
#include <fstream>
#include <map>

Atlases::Atlases(const std::filesystem::path &folder) {
    std::ifstream in(folder / "art.txt");
    if (!in)
        throw std::runtime_error("the art is missing: " + (folder / "art.txt").string());
    std::map<std::string, TextureP> pages;
    std::string name, page;
    float x, y, w, h, scale, l, t, r, b;
    while (in >> name >> page >> x >> y >> w >> h >> scale >> l >> t >> r >> b) {
        TextureP &p = pages[page];
        if (!p)
            p = std::make_shared<Texture>(Image::load(folder / ("art-" + page + ".png")));
        all[name] = {p, x / p->w, y / p->h, (x + w) / p->w, (y + h) / p->h, {w / scale, h / scale}, l, t, r, b};
    }
}
const SpriteInfo *Atlases::find(std::string_view name) const {
    if (auto i = all.find(name); i != all.end())
        return &i->second;
    if (!name.empty() && !missed[std::string(name)]++)
        log_line("there is no sprite {}", name);
    return nullptr;
}
std::vector<std::string_view> Atlases::names() const {
    std::vector<std::string_view> n;
    for (auto &[name, info] : all)
        n.push_back(name);
    return n;
}
