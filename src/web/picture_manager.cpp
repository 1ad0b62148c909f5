#include "web/picture_manager.hpp"
#include <algorithm>

TextureP cPictureManager::TexListFind(const std::string &name, bool bSmall) {
    Cache &all = cache(bSmall);
    auto found = std::ranges::find(all, name, &stCacheTex::name);
    if (found == all.end())
        return nullptr;
    all.splice(all.begin(), all, found);
    return found->tex;
}

bool cPictureManager::TexListAdd(const std::string &name, TextureP tex, bool bSmall) {
    if (name.empty() || !tex)
        return false;
    TexListDelete(name, bSmall);
    Cache &all = cache(bSmall);
    all.push_front({name, std::move(tex)});
    if (all.size() > MAX_TEX)
        all.pop_back();
    return true;
}

void cPictureManager::TexListDelete(const std::string &name, bool bSmall) {
    std::erase_if(cache(bSmall), [&](auto &entry) { return entry.name == name; });
}

TextureP read_picture(const std::string &file, int longest) {
    try {
        Image image = Image::decode(std::as_bytes(std::span(file)));
        image.shrink(longest);
        return std::make_shared<Texture>(image);
    } catch (const std::runtime_error &) {
        return nullptr;
    }
}
