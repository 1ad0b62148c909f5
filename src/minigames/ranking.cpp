#include "minigames/ranking.hpp"
#include "core/global_functions.hpp"
#include "web/avt_downloader.hpp"

COMPONENT(RankingList);
COMPONENT(RankingPanel);

static constexpr size_t rows = 8;
static constexpr int medals = 3;

void RankingList::SubstituteItem(RankingItem &row, cItemInfo<MiniGameRank> entry) {
    const std::string rank = std::to_string(entry->nRANK);
    const bool medal = entry->nRANK >= 1 && entry->nRANK <= medals;
    const bool taken = entry->stBETMONEY.value() >= 1;
    row.Bg.set_sprite(medal ? "row" : "well");
    row.RankBG.set_sprite(medal ? "medal-" + rank : "");
    row.RankNum.set_text(medal ? "" : rank);
    row.Name.set_text(taken ? entry->szNICK : "");
    row.Money.set_text(taken ? cGlobalFunctions::GetSeptString(entry->stBETMONEY.value()) : "");
    row.NoData.set_active(!taken);
    row.photo.set_active(taken);
    row.frame.set_sprite(entry->nRANK == 1 ? "frame-gold" : "frame-silver");
    if (taken && std::exchange(row.textureName, entry->szPHOTO) != entry->szPHOTO)
        cAvtDownloader::reqTexture(row.Texture, {entry->szPHOTO});
}

void RankingPanel::SetRank(const List<MiniGameRank> &lRANKS) {
    auto &shown = Ranks->dictItemList;
    while (shown.size() < rows)
        shown.push_back(MiniGameRank{.nRANK = {int(shown.size()) + 1}});
    std::copy_n(lRANKS.begin(), std::min(lRANKS.size(), rows), shown.begin());
    Ranks->ItemUpdate();
}
