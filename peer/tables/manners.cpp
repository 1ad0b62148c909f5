/*
 * Acts out the freedoms that a table may take with its clients: turning down valid requests,
 * leaving out known buttons, and saying again what still holds. The chances come from the table's
 * whims, and a roll is made only when its manner is switched on, so a plain table uses none up.
 */
#include "peer/tables/hall.hpp"
#include "peer/tables/referee.hpp"

// What a table does by its manners.

namespace peer {

// ---- requests

bool Table::refuses(Seat &seat, const Said &error) {
    constexpr int one_in = 6;
    if (!manners.fussy || seat.refused() || whims.roll(1, one_in) > 1)
        return false;
    // Noted before the refusal goes out, so that the seat's record names the question that was
    // turned down.
    seat.refused_question = seat.question;
    refuse(seat, error);
    return true;
}

void Table::refuse(const Seat &seat, const Said &error) {
    switch (manners.refusal) {
    case Manners::Refusal::error: return tell(seat, error);
    case Manners::Refusal::notice: return notice(seat, "Nước đi chưa được nhận. Bạn hãy thử lại.");
    case Manners::Refusal::buttons: return tell(seat, any(R_BUTTONSET<1>{judge->buttons(seat)}));
    case Manners::Refusal::silence: return;
    }
}

// True means that the request is to be dropped. Of the wishes at a grudging table two thirds pass,
// a sixth are dropped with a notice and a sixth without a word.
bool Table::turns_down(const Seat &seat, int id) {
    constexpr int one_in = 3;
    if (!manners.grudging || !wishes.contains(id) || whims.roll(1, one_in) > 1)
        return false;
    if (whims.roll(0, 1))
        notice(seat, "Bây giờ chưa được. Bạn hãy thử lại sau.");
    return true;
}

// ---- what is said

List<st_BUTTONSET> Table::news(const Seat &seat, const List<st_BUTTONSET> &buttons) const {
    if (!manners.only_changes || !seat.present())
        return buttons;
    List<st_BUTTONSET> changed;
    for (const st_BUTTONSET &button : buttons) {
        // The remembered button is replaced whether it changed or not, so the next comparison is
        // with the latest state. A seat that isn't present has left above, since its talker is
        // needed here.
        st_BUTTONSET &known = seat.talker->buttons[judge->button_place(button.nINDEX)];
        if (bytes_of(std::exchange(known, button)) != bytes_of(button))
            changed.push_back(button);
    }
    return changed;
}

void Table::forget_buttons(const Seat &seat) {
    if (seat.talker)
        seat.talker->buttons.clear();
}

// Between two messages, when the referee has done all that belongs to the first.
void Table::add_whims(const Seat &hearer) {
    constexpr int one_in = 8, most_times = 2;
    const bool repeats = manners.repeats && whims.roll(1, one_in) == 1;
    // The chance is one in 64, far rarer than a repeat.
    const bool says_farewell = manners.late_farewells && !lenient && whims.roll(1, one_in * one_in) == 1;
    if (!repeats && !says_farewell)
        return;
    // By the time this runs the table or the seat may be gone. The weak pointer is tested before
    // this is used, and the seat is looked up again by nick instead of being held by reference.
    lobby.after(0, [=, this, table = std::weak_ptr(alive), nick = hearer.person.nick] {
        Seat *seat = table.expired() ? nullptr : find(nick);
        if (!seat || !seat->present())
            return;
        if (says_farewell && !seat->watching())
            tell(*seat, R_OTHERPLAYERLEFT<1>{.stOUT = {seat->serial, "Người Trước"}});
        for (int times = repeats ? whims.roll(1, most_times) : 0; times > 0; --times)
            (this->*whims.of(all_that_holds))(*seat);
    });
}

} // namespace peer
