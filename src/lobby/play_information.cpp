/*
 * Keeps the kinds of rooms on offer with the player's selection, and builds the requests to the
 * server from them. SetInfo replaces the lists; the other methods only read them.
 */
#include "lobby/play_information.hpp"
#include "lobbyproto/messages_room.hpp"
#include "lobbyproto/socket_process.hpp"
#include "net/game_socket.hpp"
#include "ui/loading.hpp"

COMPONENT(cPlayInfomationManager);

void cPlayInfomationManager::SetInfo(PlayChoices newer) {
    // The mark wins; without one the old position is carried over, not the old value. Position 2
    // stays 2 even if another entry is there now, and past the end of a shorter list value() gives
    // 0.
    for (auto list : {&PlayChoices::ante, &PlayChoices::player, &PlayChoices::option})
        (newer.*list).selected = (newer.*list).marked.value_or((choices.*list).selected);
    choices = std::move(newer);
}

std::string cPlayInfomationManager::GetOptionFilterName(int nIdx) const {
    const auto &options = choices.option.entries;
    const auto option = std::ranges::find(options, nIdx, &ChoiceList::Entry::value);
    return option == options.end() ? "Not Find" : option->name;
}

void cPlayInfomationManager::QuickJoin(int64_t ante) const {
    cSocketProcess::req_QuickJoin(int(choices.player.value()), Money::of(ante), int(choices.option.value()));
}

// The filter comes from the caller, so this works without an instance.
void cPlayInfomationManager::AskForCrowds(int nPlayerCount, int nOptionIdx) {
    GameSocket.send(S_00_REQ_ANTECCUINFO01{.nPLAYERCOUNT = nPlayerCount, .nOPTIONIDX = nOptionIdx});
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
}

void cPlayInfomationManager::AskForForm() const {
    GameSocket.send(S_00_REQ_MAKEROOMINFO01{.nPLAYERCOUNT = int(choices.player.value()),
                                            .nANTEMONEY = Money::of(choices.ante.value()),
                                            .nOPTIONIDX = int(choices.option.value())});
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
}
