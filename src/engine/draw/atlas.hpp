#pragma once
#include "engine/draw/draw.hpp"
#include <string_view>
#include <unordered_map>

// Sprites by name. The build packs all drawings into a few pages beside an index with a line for each sprite.

// One picture with many sprites on it. It is in memory while the scene may need it.
class ArtPage {
  public:
    explicit ArtPage(std::filesystem::path file); // throws std::runtime_error if it is missing or broken
    const TextureP &texture();                    // loaded now, unless it was ahead of time
    int w = 0, h = 0;

  private:
    friend class Atlases;
    std::filesystem::path file;
    TextureP loaded;
    bool wanted = false;
    void load();
};

struct SpriteInfo {
    ArtPage *page;
    float u0, v0, u1, v1;                           // of the whole sprite, transparent edges included
    Vec2 size;                                      // its own size in canvas units
    float left = 0, top = 0, right = 0, bottom = 0; // margins that do not stretch; all 0: no nine slices
    bool hard_edged = false;                        // its colour reaches the border, as a card's does
    bool sliced() const { return left + top + right + bottom > 0; }
};

class Atlases {
  public:
    // Throws std::runtime_error if the index or a page is missing.
    explicit Atlases(const std::filesystem::path &folder);

    // Null for "" and unknown names; an unknown one is logged once. Its page is wanted from now on.
    const SpriteInfo *find(std::string_view name) const;
    bool has(std::string_view name) const { return sprites.contains(name); }
    std::vector<std::string_view> names() const;

    // The stage has wanted pages loaded before they are drawn, one a frame, and lets go of those of the last scene.
    void load_next();
    void want_none();
    void drop_unwanted();
    size_t loaded() const; // pages

  private:
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    std::vector<std::unique_ptr<ArtPage>> pages;
    std::unordered_map<std::string, SpriteInfo, Hash, std::equal_to<>> sprites;
    mutable std::unordered_map<std::string, int, Hash, std::equal_to<>> missed;
};
