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

class RankingList final : public cCustumItem<RankingItem, MiniGameRank> {
    void SubstituteItem(RankingItem &row, cItemInfo<MiniGameRank> entry) override;
};

// The column with the eight best players of a game.
class RankingPanel final : public Component {
  public:
    void SetRank(const List<MiniGameRank> &); // rows beyond it keep what they show
    void created() override { SetRank({}); }

  private:
    Ref<RankingList> Ranks{this, "list"};
};
using RankingPanel_TaiXiu = RankingPanel;
using RankingPanel_Snail = RankingPanel;
