#pragma once
#include "minigames/common.hpp"
#include "ui/scroll_view_manager.hpp"

struct RankingItem : Part {
    Sprite Bg{this, "back"}, RankBG{this, "medal"}, frame{this, "photo/frame"};
    Label RankNum{this, "rank"}, Name{this, "name"}, Money{this, "money"};
    Widget NoData{this, "none"}, photo{this, "photo"};
    Picture Texture{this, "photo/picture"};
    std::optional<std::string> textureName; // of the photo that it has asked for
};

struct RankingEntry : MiniGameRank {
    bool enabled = true; // or else its row is a gap
};

class RankingList final : public cCustumItem<RankingItem, RankingEntry> {
    Setting<bool> striped{this, "striped"}; // the odd ranks stand out, in place of those with a medal
    Setting<bool> zeros{this, "zeros"};     // a player without an amount is shown, too

    void SubstituteItem(RankingItem &row, cItemInfo<RankingEntry> entry) override;
};

// The column with the eight best players of a game.
class RankingPanel final : public Component {
  public:
    void SetRank(const List<MiniGameRank> &); // rows beyond it keep what they show
    void created() override;

    // ---- offered, but nothing calls them
    void Clear() { Ranks->ClearList(); }                                       // of all rows
    void AddItem(const MiniGameRank &entry) { Ranks->AddListUpdate({entry}); } // one more row
    void EnableItem(size_t row, bool bEnable);

  private:
    Ref<RankingList> Ranks{this, "list"};
};
using RankingPanel_TaiXiu = RankingPanel;
using RankingPanel_Snail = RankingPanel;
