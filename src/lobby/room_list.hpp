#pragma once
#include "engine/widgets/grid.hpp"
#include "lobby/play_information.hpp"
#include "lobby/room_rows.hpp"
#include "ui/popup_panel.hpp"

// The rooms of the current game: narrowed by the filters that the game has, ordered by how many sit there.
class PANEL_RoomList final : public PopupPanel {
  public:
    static inline Weak<PANEL_RoomList> Instance;

    void Show(const List<st00_ROOM01> &listInfo);
    void RefreshRoomList(const List<st00_ROOM01> &listInfo); // stays where it is scrolled to
    void AddRoomList(const List<st00_ROOM01> &listInfo);     // at the end, whatever filters and order say
    void OnItemClick(int nROOMNO);

  private:
    enum class Sort { none, ascending, descending };

    Grid filter_buttons{this, "frame/filters"};
    Button m_btnOption{this, "frame/filters/option", &PANEL_RoomList::OnFilter, &PlayChoices::option};
    Button m_btnPlayerCount{this, "frame/filters/seats", &PANEL_RoomList::OnFilter, &PlayChoices::player};
    Button m_btnAnti{this, "frame/filters/ante", &PANEL_RoomList::OnFilter, &PlayChoices::ante};
    Label m_lbAnti{this, "frame/filters/ante/label"};
    Button m_btnSortPerson{this, "frame/sort", &PANEL_RoomList::OnSortPlayerAmount};
    Button m_btnReflesh{this, "frame/refresh", &PANEL_RoomList::OnRefresh};
    Button m_btnMakeRoom{this, "frame/make", &PANEL_RoomList::OnMakeRoom};
    Button m_btnPlay{this, "frame/play", &PANEL_RoomList::OnImmediatelyStart};
    Ref<cCustomH> m_Custom{this, "frame/list"};
    Widget m_panelNoList{this, "frame/none"};

    List<st00_ROOM01> _listRoomInfo; // all, in the server's order
    PlayChoices filters;
    Sort _nStateSort = Sort::none;

    void EnableWindow(bool bIsEnable) override;
    void SetListInfo();
    void ShowChoices();
    Routine DelayRefleshButton();
    void OnFilter(ChoiceList PlayChoices::*list);
    void OnSortPlayerAmount();
    void ChoicesChanged();
    void OnRefresh();
    void OnMakeRoom();
    void OnImmediatelyStart();
};
