#pragma once
#include "engine/draw/draw.hpp"
#include <list>
#include <string>

// Player photos that have been fetched, in memory: the last 100 used, and as many zoomed ones (bSmall).
class cPictureManager {
  public:
    static TextureP TexListFind(const std::string &name, bool bSmall); // null if there is none
    static bool TexListAdd(const std::string &name, TextureP tex, bool bSmall);
    static void TexListDelete(const std::string &name, bool bSmall);

  private:
    struct stCacheTex {
        std::string name;
        TextureP tex;
    };
    using Cache = std::list<stCacheTex>; // the latest used first
    static constexpr size_t MAX_TEX = 100;
    static inline Cache texList, texListSmall;
    static Cache &cache(bool bSmall) { return bSmall ? texListSmall : texList; }
};

// A picture that has come from the web, halved until no side is longer; null if it is none.
TextureP read_picture(const std::string &file, int longest);
