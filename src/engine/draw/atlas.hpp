#pragma once
#include "engine/draw/draw.hpp"
#include <string_view>
#include <unordered_map>

// Sprites by name. The build packs all drawings into a few pages beside an index with a line for each sprite.

struct SpriteInfo {
    TextureP page;
    float u0, v0, u1, v1;                           // of the whole sprite, transparent edges included
    Vec2 size;                                      // its own size in canvas units
    float left = 0, top = 0, right = 0, bottom = 0; // margins that do not stretch; all 0: no nine slices
    bool sliced() const { return left + top + right + bottom > 0; }
};

class Atlases {
  public:
    // Throws std::runtime_error if the index or a page is missing.
    explicit Atlases(const std::filesystem::path &folder);

    // Null for "" and unknown names; an unknown one is logged once. A page is loaded with the first of its sprites.
    const SpriteInfo *find(std::string_view name) const;
    bool has(std::string_view name) const { return sprites.contains(name); }
    std::vector<std::string_view> names() const;

  private:
    struct Page {
        std::filesystem::path file;
        int w, h;
        TextureP texture;
        void load();
    };
    struct Sprite {
        SpriteInfo info;
        int page;
    };
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    mutable std::vector<Page> pages;
    mutable std::unordered_map<std::string, Sprite, Hash, std::equal_to<>> sprites;
    mutable std::unordered_map<std::string, int, Hash, std::equal_to<>> missed;
};
