#pragma once
#include "hub/game_button.hpp"

// The games on the hub. One after the other draws the eye; the one under the pointer keeps moving.
class cOtherGamesManager final : public Component {
  public:
    static inline Weak<cOtherGamesManager> Instance;

    void SetGamesInfo(); // as the server said last
    void SetCCU(const List<st00_GAMECCU01> &);
    void CheckAssetBundle(const std::string &strGameCode, const List<st00_ASSETBUNDLE01> &listAssetInfo);

    void OnItemOver(ItemMainOtherGame &);
    void OnItemLeave();
    void OnItemClick(ItemMainOtherGame &);

  private:
    struct Place : Part {
        Ref<ItemMainOtherGame> game{this, ""};
    };
    Each<Place> m_OtherGame{this, ""};
    size_t over = 0; // the last one that was under the pointer
    ItemMainOtherGame *GetOtherGameInfo(const std::string &strGameCode) const;
    Routine GameButtomAni(size_t first);
};
