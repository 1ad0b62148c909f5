#pragma once
#include "engine/widgets/widgets.hpp"

// Offered, but nothing calls it.

// Finds sprites again by their names when art has moved to another atlas. The first atlas that has a name wins; a
// sprite that none has stays as it is.
class AtlasAutomatching {
  public:
    std::vector<const Atlases *> atlasList;
    std::vector<Widget> templates; // all sprites in them are matched as well, also those that are off

    void SetAutoMatching(const std::vector<Sprite> &sprites) const;
    const Atlases *GetSpriteAtlasToName(std::string_view name) const; // null: none

  private:
    void SetSpriteAtlasToName(Object &) const;
};
