/*
 * Declares a row of the room list and the scrolling list that fills such rows with rooms. The list
 * calls Show through SubstituteItem, and the row remembers the room's number for a later tap.
 */
#pragma once
#include "lobbyproto/messages_room.hpp"
#include "ui/scroll_view_manager.hpp"

// A row of the room list. A tap joins the room that it shows.
struct customHSet : Part {
    void Show(const st00_ROOM01 &);

  private:
    struct Seat : Part {
        Widget photo{this, "photo"}, empty{this, "free"};
        Picture texPhoto{this, "photo/picture"};
    };
    Button row{this, "", &customHSet::OnItemClick};
    Sprite back{this, "back"};
    Label number{this, "number"}, ante{this, "ante"}, option{this, "option"};
    Widget enter{this, "enter"}, full{this, "full"};
    Each<Seat> seats{this, "seats"};
    // Set by Show; OnItemClick passes it on.
    int nROOMNO = 0;

    void ShowSeats(const st00_ROOM01 &);
    void OnItemClick();
};

class cCustomH final : public cCustumItem<customHSet, st00_ROOM01> {
    void SubstituteItem(customHSet &row, cItemInfo<st00_ROOM01> room) override { row.Show(room.customI); }
    // The number alone decides, so a room whose crowd has changed still counts as the same.
    bool IsSame(const st00_ROOM01 &a, const st00_ROOM01 &b) const override { return a.nROOMNO == b.nROOMNO; }
};
