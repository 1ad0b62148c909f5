/*
 * Draws one row of the room list: number, ante, rule, whether there is a place free, and the seats
 * with their players' photos. The seats' size and arrangement follow from the table's size. A tap
 * goes back to the room list with the row's room number.
 */
#include "lobby/room_rows.hpp"
#include "lobby/room_list.hpp"
#include "ui/money/money_count.hpp"
#include "web/avt_downloader.hpp"

COMPONENT(cCustomH);

namespace {

// The more seats a table has, the smaller they are drawn.
struct SeatGrid {
    // The largest table that the entry is for, and how many seats stand in one line.
    size_t up_to, abreast;
    float pitch, scale;
};
// Must stay sorted by up_to, as ShowSeats does a binary search in it.
constexpr SeatGrid grids[] = {{4, 4, 76, 1}, {5, 5, 62, .86f}, {10, 5, 40, .56f}};

Color option_color(const std::string &name) {
    constexpr Color quick = Color::hex(0x7DFFFF);
    // The rule is recognised by its displayed name, so other wording gets the default colour.
    return name == "รวดเร็ว" || name == "3ใบ" ? quick : Color{};
}

} // namespace

void customHSet::Show(const st00_ROOM01 &room) {
    nROOMNO = room.nROOMNO;
    number.set_text(std::to_string(nROOMNO));
    ante.set_text(short_money(room.nANTEMONEY.value()));
    option.set_text(cPlayInfomationManager::Instance->GetOptionFilterName(room.nOPTIONIDX));
    option.set_color(option_color(option.text()));

    const bool open = std::ssize(room.lUSERLIST) < room.nMAXCOUNT;
    back.set_sprite(open ? "row-open" : "row");
    enter.set_active(open);
    full.set_active(!open);
    ShowSeats(room);
}

void customHSet::ShowSeats(const st00_ROOM01 &room) {
    // Limited to the last grid's up_to as well, so that the search below always finds an entry.
    const size_t count = std::min({size_t(room.nMAXCOUNT), seats.size(), std::rbegin(grids)->up_to});
    const SeatGrid &grid = *std::ranges::lower_bound(grids, count, {}, &SeatGrid::up_to);
    // Two lines are centred around 0. With 7 seats the pitch is 40, so the lines lie at 20 and
    // -20, and seat 6 stands at x 60 in the second.
    const float first_line = count > grid.abreast ? grid.pitch / 2 : 0;
    for (size_t i = 0; i < seats.size(); i++) {
        Seat &seat = seats[i];
        Object &place = *seat.object();
        const bool taken = i < count && i < room.lUSERLIST.size();
        place.set_active(i < count);
        place.position = {(float(i % grid.abreast) + .5f) * grid.pitch,
                          first_line - float(i / grid.abreast) * grid.pitch};
        place.scale = {grid.scale, grid.scale};
        seat.photo.set_active(taken);
        seat.empty.set_active(!taken);
        // Free seats are set too, since the same row can be shown again for another room.
        if (taken)
            cAvtDownloader::reqTexture(seat.texPhoto, {room.lUSERLIST[i].stPHOTO.szPHOTO, room.lUSERLIST[i].nSEX});
        else
            cAvtDownloader::SetBreakUITexture(seat.texPhoto);
    }
}

void customHSet::OnItemClick() { PANEL_RoomList::Instance->OnItemClick(nROOMNO); }
