/*
 * Shows the rooms that the server lists, filtered and sorted on the client. The full list stays in
 * _listRoomInfo, and SetListInfo derives the visible rows from it after each new list or change of
 * filter or order. Filters and order start afresh when the window opens, and the list is emptied
 * when it opens or closes.
 */
#include "lobby/room_list.hpp"
#include "lobby/lobby_game.hpp"
#include "lobbyproto/socket_process.hpp"

COMPONENT(PANEL_RoomList);

static constexpr double refresh_lock = 3;
static constexpr Color chosen_ante = Color::hex(0xFB8E1F);

static cPlayInfomationManager &play() { return *cPlayInfomationManager::Instance; }

// ---- what the server tells

void PANEL_RoomList::Show(const List<st00_ROOM01> &listInfo) {
    // EnableWindow reads the game's settings without a test of its own, so the window must not
    // open without a game.
    if (!lobby_game())
        return;
    // Opening comes first, because RefreshRoomList ignores a list while the window is closed.
    PopupPanel::Show(true);
    RefreshRoomList(listInfo);
}

void PANEL_RoomList::RefreshRoomList(const List<st00_ROOM01> &listInfo) {
    if (!IsOpen())
        return;
    _listRoomInfo = listInfo;
    SetListInfo();
    start(DelayRefleshButton());
}

void PANEL_RoomList::AddRoomList(const List<st00_ROOM01> &listInfo) {
    if (!IsOpen())
        return;
    for (const st00_ROOM01 &room : listInfo) {
        // Stored as well as shown, so that the next change of filter or order puts the room in its
        // proper place.
        _listRoomInfo.push_back(room);
        m_Custom->AddListUpdate(room);
        m_panelNoList.set_active(false);
    }
}

// ---- what is shown

void PANEL_RoomList::EnableWindow(bool bIsEnable) {
    _listRoomInfo = {};
    m_Custom->ClearList();
    if (!bIsEnable)
        return;
    m_Custom->scroll_to(0);
    // This is a copy: filtering here leaves the selection of quick join and of the form for a new
    // room as it is.
    filters = play().choices;
    filters.ante.selected = filters.player.selected = filters.option.selected = 0;
    _nStateSort = Sort::none;
    m_btnOption.set_active(lobby_game()->filter_option);
    m_btnPlayerCount.set_active(lobby_game()->filter_seats);
    filter_buttons.lay_out();
    ShowChoices();
}

void PANEL_RoomList::ShowChoices() {
    const auto name = [](const ChoiceList &filter) { return filter.current() ? filter.current()->name : "No Data"; };
    m_btnOption.set_text(name(filters.option));
    m_btnPlayerCount.set_text(name(filters.player));
    m_btnAnti.set_text(name(filters.ante));
    m_lbAnti.set_color(filters.ante.selected == 0 ? Color{} : chosen_ante);

    // The icons stand in the order of Sort's values, which serve as the index.
    constexpr const char *icons[] = {"ICON_DEFAULT", "ICON_MANY", "ICON_MINORITY"};
    m_btnSortPerson.set_icon(icons[int(_nStateSort)]);
}

void PANEL_RoomList::SetListInfo() {
    List<st00_ROOM01> rooms;
    // Copied, not removed, so that a wider filter brings rooms back without asking the server.
    std::ranges::copy_if(_listRoomInfo, std::back_inserter(rooms), [this](const st00_ROOM01 &room) {
        return filters.option.lets_through(room.nOPTIONIDX) && filters.player.lets_through(room.nMAXCOUNT) &&
               filters.ante.lets_through(room.nANTEMONEY.value());
    });
    if (_nStateSort != Sort::none) {
        // Descending order sorts by the negated count: 5 and 2 become -5 and -2, so 5 comes first.
        // Rooms with equal counts keep the server's order.
        const int sign = _nStateSort == Sort::ascending ? 1 : -1;
        std::ranges::stable_sort(rooms, {}, [sign](const st00_ROOM01 &room) { return sign * room.nCURCOUNT; });
    }
    m_panelNoList.set_active(rooms.empty());
    m_Custom->SetListUpdate(std::move(rooms));
}

// Starts with each list taken in, so the button rests for three seconds after the answer, not
// after the tap.
Routine PANEL_RoomList::DelayRefleshButton() {
    m_btnReflesh.set_enabled(false);
    co_await seconds(refresh_lock);
    m_btnReflesh.set_enabled(true);
}

// ---- taps

void PANEL_RoomList::OnFilter(ChoiceList PlayChoices::*list) {
    (filters.*list).next();
    ChoicesChanged();
}

void PANEL_RoomList::OnSortPlayerAmount() {
    // The first tap gives ascending, and further taps alternate. The server's own order returns
    // only when the window is opened again.
    _nStateSort = _nStateSort == Sort::ascending ? Sort::descending : Sort::ascending;
    ChoicesChanged();
}

void PANEL_RoomList::ChoicesChanged() {
    ShowChoices();
    m_Custom->scroll_to(0);
    SetListInfo();
}

void PANEL_RoomList::OnItemClick(int nROOMNO) {
    cSocketProcess::req_JoinRoom(nROOMNO);
    // A new list is requested along with the join, unless the refresh button is still locked.
    if (m_btnReflesh.enabled())
        OnRefresh();
}

void PANEL_RoomList::OnRefresh() { cSocketProcess::req_RefreshRoomList(); }
void PANEL_RoomList::OnMakeRoom() { play().AskForForm(); }
// Uses the shared selection, not the filters of this window.
void PANEL_RoomList::OnImmediatelyStart() { play().QuickJoin(play().choices.ante.value()); }
