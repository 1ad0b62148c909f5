#include "engine/atlas.hpp"
#include "engine/log.hpp"
#include <fstream>

Atlases::Atlases(const std::filesystem::path &folder) : folder(folder) {
    std::ifstream in(folder / "art.txt");
    if (!in)
        throw std::runtime_error("the art is missing: " + (folder / "art.txt").string());
    std::string name;
    int page;
    float x, y, w, h, scale, l, t, r, b;
    while (in >> name >> page >> x >> y >> w >> h >> scale >> l >> t >> r >> b)
        all[name] = {{nullptr, x, y, x + w, y + h, {w / scale, h / scale}, l, t, r, b}, page}; // u and v in pixels till it loads
}
void Atlases::load(int page) const {
    auto texture = std::make_shared<Texture>(Image::load(folder / ("art-" + std::to_string(page) + ".png")));
    for (auto &[name, e] : all)
        if (e.on == page) {
            e.page = texture;
            e.u0 /= texture->w, e.u1 /= texture->w;
            e.v0 /= texture->h, e.v1 /= texture->h;
        }
}
const SpriteInfo *Atlases::find(std::string_view name) const {
    if (auto i = all.find(name); i != all.end()) {
        if (!i->second.page)
            load(i->second.on);
        return &i->second;
    }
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
