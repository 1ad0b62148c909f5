/*
 * Gives the server's game data to the hub's places and animates their emblems in turn.
 * SetGamesInfo has to come first, because crowds and bundle checks find only games that have their
 * info. Hovering stops the round, and leaving starts it again.
 */
#include "hub/other_games_manager.hpp"
#include "core/global_infos.hpp"
#include "lobbyproto/socket_process.hpp"
#include "ui/loading.hpp"

COMPONENT(cOtherGamesManager);

void cOtherGamesManager::SetGamesInfo() {
    const auto list = cGlobalInfos::_g_pacGameList;
    if (!list)
        return;
    // Places the list doesn't mention keep what they had, and codes without a place are passed
    // over.
    for (auto &info : list->lGAMELIST)
        for (auto &place : m_OtherGame)
            if (*place.game->gameCode == info.szGAMECODE)
                place.game->SetInfo(info);
    // The list can come again, and a second round would then run beside the first.
    stop_all();
    start(GameButtomAni(0));
}

ItemMainOtherGame *cOtherGamesManager::GetOtherGameInfo(const std::string &strGameCode) const {
    for (auto &place : m_OtherGame)
        if (place.game->_info && place.game->_info->szGAMECODE == strGameCode)
            return place.game.get();
    return nullptr;
}

void cOtherGamesManager::SetCCU(const List<st00_GAMECCU01> &crowds) {
    for (auto &crowd : crowds)
        if (auto *game = GetOtherGameInfo(crowd.szGAMECODE))
            game->SetCCU(crowd);
}

void cOtherGamesManager::CheckAssetBundle(const std::string &strGameCode,
                                          const List<st00_ASSETBUNDLE01> &listAssetInfo) {
    // With no such game nothing is checked, so the loading panel is taken down here.
    if (auto *game = GetOtherGameInfo(strGameCode))
        game->CashingCheck(listAssetInfo);
    else
        PANEL_Loading::StopLoading();
}

// ---- the figures

Routine cOtherGamesManager::GameButtomAni(size_t first) {
    for (size_t n = first;; n++) {
        co_await seconds(1);
        // The remainder wraps the count: with four places, a start at 3 goes 3, 0, 1. So
        // OnItemLeave may pass over + 1 even after the last place.
        ItemMainOtherGame &game = *m_OtherGame[n % m_OtherGame.size()].game.get();
        game.Shine();
        // An idle clip of 4 seconds gives 2 here, plus the 1 above: 3 seconds between shines.
        co_await seconds(game.IdleTime() / 2);
    }
}

void cOtherGamesManager::OnItemOver(ItemMainOtherGame &item) {
    stop_all();
    for (size_t n = 0; n < m_OtherGame.size(); n++) {
        ItemMainOtherGame &game = *m_OtherGame[n].game.get();
        game.Idle(&game == &item);
        if (&game == &item)
            over = n;
    }
}

void cOtherGamesManager::OnItemLeave() {
    m_OtherGame[over].game->Idle(false);
    stop_all();
    start(GameButtomAni(over + 1));
}

void cOtherGamesManager::OnItemClick(ItemMainOtherGame &item) {
    // While any place is downloading, a tap leads to the question about cancelling and no lobby is
    // requested.
    for (auto &place : m_OtherGame)
        if (place.game->isDownLoading())
            return item.AskToCancel();
    cSocketProcess::req_EnterLobby(item.gameCode);
}
