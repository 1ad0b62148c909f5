#pragma once
#include "minigames/strip.hpp"
#include "ui/scroll_view_manager.hpp"

// A round of the player's own.
struct DiceResultHistory : Part {
    Label GameNum{this, "round"}, ResultTime{this, "time"}, ResultMoney{this, "money"};
    Sprite BetPos{this, "bead"};
};

class OwnResultList final : public cCustumItem<DiceResultHistory, st00_BET_RESULT_HIS> {
    void SubstituteItem(DiceResultHistory &row, cItemInfo<st00_BET_RESULT_HIS> result) override;
};

enum class HISTORYTAB { ALL, DICE }; // the board, the player's own results

// The column that looks back: a board of the last hundred winners under the share of each, or the player's own
// results. It keeps the results for the window's strip, too, and does so while it is hidden.
class HistoryPanel final : public Component {
  public:
    void SetInfo(std::vector<RoundResult> results); // the oldest first
    void SetCount(BetPosition, int count);          // as the server has counted
    void AddResult(const RoundResult &);

    void AddResultHistoryList(List<st00_BET_RESULT_HIS>); // the newest first
    void AddResultHistory(const st00_BET_RESULT_HIS &);
    void EnableNewMark(bool bEnable); // a result has come that the player has not seen
    void SetTab(HISTORYTAB);

    void created() override;
    void enabled() override;

  private:
    Setting<bool> percent{this, "percent"}; // shares in place of counts
    Ref<ResultStrip> strip{this, "../table/strip"};
    Button AllBtn{this, "all", &HistoryPanel::SetTab, HISTORYTAB::ALL};
    Button DiceBtn{this, "own", &HistoryPanel::SetTab, HISTORYTAB::DICE};
    Widget TotalPanel{this, "board"}, shares{this, "shares"}, DicePanel{this, "results"};
    Template cell{this, "board/cell"};
    Ref<OwnResultList> ResultHistorys{this, "results/list"};
    Widget HistoryEmptyLabel{this, "results/empty"};
    Widget NewHistoryMark{this, "own/new"}, NewHistoryBtnMark{this, "../tools/history/new"};
    std::vector<RoundResult> Historys;
    std::vector<Sprite> AllHistory;
    Task wave;

    void CountWin();
    void ChangeAllHistory();
    Routine Wave();
    void DrawCell(size_t index);
};
using HistoryPanel_TaiXiu = HistoryPanel;
using HistoryPanel_Snail = HistoryPanel;
