// Offered, but nothing calls it.
#include "ui/atlas_automatching.hpp"

// A linear search in the order of atlasList that stops at the first hit. The pointer is borrowed
// from the list, so the atlas must outlive its use.
const Atlases *AtlasAutomatching::GetSpriteAtlasToName(std::string_view name) const {
    const auto found = std::ranges::find_if(atlasList, [&](const Atlases *atlas) { return atlas->has(name); });
    return found == atlasList.end() ? nullptr : *found;
}

void AtlasAutomatching::SetSpriteAtlasToName(Object &o) const {
    // Objects with another kind of look, or none, give null here and are skipped, so the walk
    // through the templates may pass in objects of any kind.
    if (auto *look = dynamic_cast<SpriteLook *>(o.look.get()))
        if (const Atlases *atlas = GetSpriteAtlasToName(look->name))
            look->info = atlas->find(look->name);
}

void AtlasAutomatching::SetAutoMatching(const std::vector<Sprite> &sprites) const {
    for (const Sprite &sprite : sprites)
        if (sprite)
            SetSpriteAtlasToName(*sprite.object());
    for (const Widget &model : templates)
        if (model)
            model->each_below([this](Object &o) { SetSpriteAtlasToName(o); });
}
