#pragma once
#include "engine/draw.hpp"
#include <string_view>
#include <unordered_map>

// Sprites by name. The build packs all drawings into a few pages beside an index with a line for each sprite. A page is
// loaded when the first of its sprites is asked for.

struct SpriteInfo {
    TextureP page;
    float u0, v0, u1, v1;           // of the whole sprite, transparent edges included
    Vec2 size;                      // its own size in canvas units
    float left = 0, top = 0, right = 0, bottom = 0; // margins that do not stretch; all 0: no nine slices
    bool sliced() const { return left + top + right + bottom > 0; }
};

class Atlases {
  public:
    explicit Atlases(const std::filesystem::path &folder);
    const SpriteInfo *find(std::string_view name) const; // null for "" and unknown names; an unknown one is logged once
    bool has(std::string_view name) const { return all.contains(name); }
    std::vector<std::string_view> names() const;
  private:
    struct Hash : std::hash<std::string_view> { using is_transparent = void; };
    struct Entry : SpriteInfo { int on = 0; }; // number of its page
    void load(int page) const;
    std::filesystem::path folder;
    mutable std::unordered_map<std::string, Entry, Hash, std::equal_to<>> all;
    mutable std::unordered_map<std::string, int, Hash, std::equal_to<>> missed;
};
