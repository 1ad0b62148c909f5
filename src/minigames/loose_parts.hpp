#pragma once
#include "lobbyproto/messages_snail.hpp"
#include "minigames/common.hpp"
#include "ui/popup_panel.hpp"
#include "ui/scroll_view_manager.hpp"

// Offered, but nothing calls it.

// Pieces for layouts that arrange the mini-games otherwise, as minigame-loose does; the two windows use none of them.

// Shows the column that stands in it as a popup of its own. With outside="1" a tap beside it closes it.
class ColumnPopup final : public PopupPanel {
    Setting<bool> outside{this, "outside"};

    void EnableWindow(bool) override { bIsNullClose = outside; }
};

// A holder for the chat of Tai Xiu that begins hidden.
class ChatPanel_TaiXiu final : public Component {
  public:
    static inline Weak<ChatPanel_TaiXiu> Instance;

    void EnableChatPanel(bool bEnable) { object()->set_active(bEnable); }
    void created() override { EnableChatPanel(false); }
};

// One bet on a snail, outside any list.
class BetListItem_Snail final : public Component {
  public:
    void SetInfo(const st00_SR_BET &, bool bMy);

  private:
    Sprite BetPos{this, "BetPosition"}, MyBet{this, "MyBet"};
    Label TimeLabel{this, "Time"}, Name{this, "Name"}, Gold{this, "Money"};
};

struct SnailHistoryItem : Part {
    Sprite Snail1{this, "1"}, Snail2{this, "2"}, Snail3{this, "3"};
};

// The three places of each past race, the oldest first; the newest is marked. SetListUpdate() gives it the races,
// AddHistoryInfo() one more, ClearList() takes them.
class SnailHistoryList final : public cCustumItem<SnailHistoryItem, st00_SR_HISTORY> {
  public:
    void AddHistoryInfo(const st00_SR_HISTORY &);

  private:
    void SubstituteItem(SnailHistoryItem &row, cItemInfo<st00_SR_HISTORY> race) override;
};
