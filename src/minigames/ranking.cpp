/*
 * Shows a ranking of eight rows. created() makes them once with their ranks, SetRank() overwrites
 * their entries, and ItemUpdate() has them drawn by SubstituteItem(). A rank that nobody holds
 * stays as a row without name and money.
 */
#include "minigames/ranking.hpp"
#include "core/global_functions.hpp"
#include "web/avt_downloader.hpp"

COMPONENT(RankingList);
COMPONENT(RankingPanel);

static constexpr int rows = 8, medals = 3;

void RankingList::SubstituteItem(RankingItem &row, cItemInfo<RankingEntry> entry) {
    const std::string rank = std::to_string(entry->nRANK);
    const bool medal = entry->nRANK >= 1 && entry->nRANK <= medals;
    // A bet of 0 counts only if zeros is set and there is a name.
    const bool taken = entry->stBETMONEY.value() >= 1 || (zeros && !entry->szNICK.empty());
    const bool stands_out = striped ? entry->nRANK % 2 != 0 : medal;
    // A disabled row turns transparent but keeps its place.
    row.object()->color.a = entry->enabled;
    row.Bg.set_sprite(stands_out ? "row" : "well");
    row.RankBG.set_sprite(medal ? "medal-" + rank : "");
    row.RankNum.set_text(medal ? "" : rank);
    row.Name.set_text(taken ? entry->szNICK : "");
    row.Money.set_text(taken ? cGlobalFunctions::GetSeptString(entry->stBETMONEY.value()) : "");
    row.NoData.set_active(!taken);
    row.photo.set_active(taken);
    row.frame.set_sprite(entry->nRANK == 1 ? "frame-gold" : "frame-silver");
    // Rows are filled again at each update, so the picture is requested only when its name differs
    // from the last one.
    if (taken && std::exchange(row.textureName, entry->szPHOTO) != entry->szPHOTO)
        cAvtDownloader::reqTexture(row.Texture, {entry->szPHOTO});
}

void RankingPanel::created() {
    for (int rank = 1; rank <= rows; rank++)
        Ranks->dictItemList.push_back({MiniGameRank{.nRANK = {rank}}});
    Ranks->ItemUpdate();
}

void RankingPanel::SetRank(const List<MiniGameRank> &lRANKS) {
    auto &shown = Ranks->dictItemList;
    // A longer list is cut off at the rows there are; a shorter one leaves the rest untouched.
    // Each row keeps its enabled state.
    for (size_t i = 0; i < std::min(lRANKS.size(), shown.size()); i++)
        shown[i] = {lRANKS[i], shown[i].enabled};
    Ranks->ItemUpdate();
}

// ---- offered, but nothing calls them

void RankingPanel::EnableItem(size_t row, bool bEnable) {
    if (row >= Ranks->dictItemList.size())
        return;
    Ranks->dictItemList[row].enabled = bEnable;
    Ranks->ItemUpdate(int(row));
}
