#pragma once
#include "minigames/common.hpp"
#include "ui/scroll_view_manager.hpp"

struct customBetListItem {
    BetPosition betPos;
    std::string strName, strTime;
    int64_t money;
    bool nMyBet = false;
    bool nBet = false; // Tai Xiu: the other side covers it
};

struct customBetListSet : Part {
    Label lbBetPos{this, "BetPosition"}, lbName{this, "Name"}, lbTime{this, "Time"}, lbGold{this, "Money"};
    Sprite sprBetPos{this, "Bead"}, sprBet{this, "Get"}, sprMyBet{this, "MyBet"};
};

class cCustomBetList final : public cCustumItem<customBetListSet, customBetListItem> {
    void SubstituteItem(customBetListSet &row, cItemInfo<customBetListItem> bet) override;
};

// The column with the bets of the round, the oldest first. It keeps the newest in view unless the player has scrolled.
class BetListPanel final : public Component {
  public:
    void ClearList();
    void AddItem(Byte nBETPOS, const std::string &nick, const std::string &time, Money);
    void GridReposition(); // after the last of a message

  private:
    Ref<cCustomBetList> Custom{this, "list"};
    Widget EmptyLabel{this, "empty"};
};
using BetListPanel_TaiXiu = BetListPanel;
using BetListPanel_Snail = BetListPanel;

// Marks each bet of Tai Xiu for which the other side has anything left when its turn comes.
void CheckInBetting(std::vector<customBetListItem> &);
