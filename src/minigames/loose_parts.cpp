// Offered, but nothing calls it.
#include "minigames/loose_parts.hpp"
#include "core/global_functions.hpp"

COMPONENT(ColumnPopup);
COMPONENT(ChatPanel_TaiXiu);
COMPONENT(BetListItem_Snail);
COMPONENT(SnailHistoryList);

static constexpr int64_t most_in_full = 1'000'000;

void BetListItem_Snail::SetInfo(const st00_SR_BET &bet, bool bMy) {
    // Clamped to 0 and most_gold before it is shown.
    const int64_t money = stake_of(bet.stBETMONEY);
    BetPos.set_sprite(bead_of(BetPosition(bet.nBETPOS)));
    TimeLabel.set_text(bet.szBETTIME);
    Name.set_text(bet.szNICK);
    // The flag is true only above the limit; exactly 1'000'000 passes false.
    Gold.set_text(cGlobalFunctions::GetMoneyString(money > most_in_full, money));
    MyBet.set_active(bMy);
}

void SnailHistoryList::AddHistoryInfo(const st00_SR_HISTORY &race) {
    AddListUpdate(race);
    // With one race more, the mark has to leave the row that had it, so the rows are drawn again.
    ItemUpdate();
}

void SnailHistoryList::SubstituteItem(SnailHistoryItem &row, cItemInfo<st00_SR_HISTORY> race) {
    // Rows count from 0: of five races, idx 4 is the newest.
    const bool bNew = race.idx + 1 == DictionaryNowCnt();
    row.Snail1.set_sprite(bead_of(BetPosition(race->nWINNER), bNew));
    row.Snail2.set_sprite(bead_of(BetPosition(race->nSECOND), bNew));
    row.Snail3.set_sprite(bead_of(BetPosition(race->nTHIRD), bNew));
}
