/*
 * Keeps up to a hundred past results, the oldest first, and shows them on the board, as shares and
 * in the window's strip. SetInfo() replaces them and AddResult() appends one; both go through
 * ChangeAllHistory(), which trims the list and redraws the board in a wave. The player's own
 * results are a separate list, the newest first. The tab last chosen is kept in Config.
 */
#include "minigames/history.hpp"
#include "core/global_functions.hpp"
#include "minigames/window.hpp"

COMPONENT(OwnResultList);
COMPONENT(HistoryPanel);

static constexpr size_t side = 10, cells = side * side; // of the board

void OwnResultList::SubstituteItem(DiceResultHistory &row, cItemInfo<st00_BET_RESULT_HIS> result) {
    const int64_t money = result->stRESULT_MONEY.value();
    const char *sign = money > 0 ? "[00ffa6]+" : money < 0 ? "[ff4a45]-" : "";
    row.GameNum.set_text("#" + std::to_string(result->stGAME_IDX.value()));
    row.ResultTime.set_text(result->szDATE);
    // The sign stands in the colored prefix, so the number itself goes in without one.
    row.ResultMoney.set_text(sign + cGlobalFunctions::GetSeptString(std::abs(money)));
    row.BetPos.set_sprite(bead_of(BetPosition(result->nWINTYPE)));
}

void HistoryPanel::created() {
    for (size_t i = 0; i < cells; i++) {
        Object &bead = cell.clone(*TotalPanel.object(), "History_" + std::to_string(i));
        // Index 23 is column 3 of row 2 and lands at x = 28 * 3 - 126 = -42, y = 27 * 2 - 122 =
        // -68.
        bead.position = {28 * float(i % side) - 126, 27 * float(i / side) - 122};
        AllHistory.emplace_back(bead.find("bead"));
    }
}

void HistoryPanel::enabled() {
    // No wave starts while the panel is hidden, so the cells may be behind Historys.
    for (size_t i = 0; i < cells; i++)
        DrawCell(i);
    SetTab(Config::getInt(MiniGameWindow::of(*this).kind.historyTab) ? HISTORYTAB::DICE : HISTORYTAB::ALL);
}

void HistoryPanel::SetTab(HISTORYTAB tab) {
    const bool own = tab == HISTORYTAB::DICE;
    const MiniGameKind &kind = MiniGameWindow::of(*this).kind;
    AllBtn.set_look(own ? "tab-off" : "tab-on");
    DiceBtn.set_look(own ? "tab-on" : "tab-off");
    TotalPanel.set_active(!own);
    shares.set_active(!own);
    DicePanel.set_active(own);
    Config::setInt(kind.historyTab, own);
    if (!own)
        return;
    // Opening the own results counts as having seen them.
    Config::setInt(kind.lastBetCheck, 1);
    EnableNewMark(false);
    ResultHistorys->scroll_to(0);
}

void HistoryPanel::EnableNewMark(bool bEnable) {
    NewHistoryMark.set_active(bEnable);
    NewHistoryBtnMark.set_active(bEnable);
}

// ---- the last hundred

void HistoryPanel::SetInfo(std::vector<RoundResult> results) {
    // If the list here ends with round 58 and the server's with 57, round 58 is carried over. It
    // has to be copied before Historys is replaced.
    const bool overtaken = !results.empty() && !Historys.empty() && Historys.back().round == results.back().round + 1;
    if (overtaken) // by a result that the window has just shown
        results.push_back(Historys.back());
    Historys = std::move(results);
    ChangeAllHistory();
    strip->SetMainHistory(Historys);
}

void HistoryPanel::AddResult(const RoundResult &result) {
    // Round 0 is never taken for a repeat.
    if (!Historys.empty() && result.round != 0 && Historys.back().round == result.round) // the server's list had it
        return;
    Historys.push_back(result);
    ChangeAllHistory();
    CountWin();
    strip->AddMainHistory(Historys);
}

void HistoryPanel::SetCount(BetPosition winner, int count) {
    // A winner without a share in the layout is passed over.
    if (const Object *share = shares->find(name_of(winner)))
        Label(share->find("count")).set_text(std::to_string(count) + (percent ? "%" : ""));
}

void HistoryPanel::CountWin() {
    using enum BetPosition;
    for (BetPosition winner : {TAI, XIU, RED, BLUE, YELLOW}) {
        const auto wins = double(std::ranges::count(Historys, winner, &RoundResult::winner));
        // AddResult() has just added a result, so the size is not 0. With percent, 33 wins out of
        // 80 give 41.25, shown as 41%; as each share is rounded by itself, they need not add up to
        // 100.
        SetCount(winner, int(std::lround(percent ? wins * 100 / double(Historys.size()) : wins)));
    }
}

void HistoryPanel::ChangeAllHistory() {
    if (Historys.size() > cells)
        Historys.erase(Historys.begin(), Historys.end() - cells);
    // A wave still running is dropped, as the new one draws every cell again from the changed
    // list.
    wave.stop();
    if (object()->live())
        wave = start(Wave());
}

// From the corner of the newest to that of the oldest.
Routine HistoryPanel::Wave() {
    // The newest is drawn at once, wherever it lies on a board that is not yet full.
    if (!Historys.empty())
        DrawCell(Historys.size() - 1);
    // Runs from diagonal 18, the last cell alone, down to 0, the first cell: 19 steps of .05
    // seconds.
    for (size_t diagonal = 2 * side - 1; diagonal-- > 0;) {
        for (size_t i = 0; i < cells; i++)
            if (i / side + i % side == diagonal)
                DrawCell(i);
        co_await seconds(.05);
    }
}

void HistoryPanel::DrawCell(size_t index) {
    // Cells past the end of the list get the "white" bead.
    const BetPosition winner = index < Historys.size() ? Historys[index].winner : BetPosition::NONE;
    AllHistory[index].set_sprite(bead_of(winner, index + 1 == Historys.size()));
}

// ---- the player's own

void HistoryPanel::AddResultHistoryList(List<st00_BET_RESULT_HIS> list) {
    HistoryEmptyLabel.set_active(list.empty());
    ResultHistorys->SetListUpdate(std::move(list));
}

void HistoryPanel::AddResultHistory(const st00_BET_RESULT_HIS &result) {
    auto list = ResultHistorys->dictItemList;
    const auto key = [](const auto &row) { return std::pair(row.stGAME_IDX.value(), row.stRESULT_MONEY.value()); };
    // Round and amount together identify a result, and only the front row is compared.
    if (list.empty() || key(list.front()) != key(result)) // the server's list may have had it
        list.insert(list.begin(), result);
    // Goes through the full update so that the label for an empty list follows.
    AddResultHistoryList(std::move(list));
}
