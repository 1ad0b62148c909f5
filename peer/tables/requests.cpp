/*
 * Connects the requests that a table answers without its referee to their handlers, and passes
 * each incoming request on to whatever was registered for its id. A seat counts as synced once its
 * scene has loaded; sync then tells it all that holds at the table and may set off a round.
 * Leaving depends on whether the seat is in a round, and automatic play works by waking the turn
 * that is pending.
 */
#include "peer/tables/extra.hpp"
#include "peer/tables/hall.hpp"
#include "peer/tables/referee.hpp"

// What a table answers by itself. Chat and profiles are in company.cpp.

namespace peer {

void Table::listen() {
    const int family = room.family;
    on(this, &Table::sync, id_in<S_GAMESYNC>(family));
    on(this, &Table::ping);
    on_wish(this, &Table::leave);
    on(this, &Table::wake, id_in<S_REQ_AFKOFF>(family));
    if (bets_at(family))
        on_wish(this, &Table::switch_auto<3>, id_in<S_REQ_AUTOSET>(family));
    else
        on_wish(this, &Table::switch_auto<1>, id_in<S_REQ_AUTOSET>(family));
}

void Table::take(Seat &seat, int id, std::string_view body) {
    const auto [first, last] = answers.equal_range(id);
    // Without a judge nobody handles the moves of a game, so unknown requests are no cause for
    // complaint then.
    const bool idle_word = id == id_in<S_DISCONNECTED>(room.family) || !judge;
    if (first == last && !idle_word)
        complain(fmt::format("request {} is unknown", id));
    if (turns_down(seat, id))
        return;
    // A copy, because the seat may be emptied by an answer. The name is looked up again before
    // each further answer, so none runs for somebody who has gone.
    const std::string nick = seat.person.nick;
    for (auto answer = first; answer != last && find(nick); ++answer) // an answer may send the seat out
        answer->second(seat, body);
}

// The table's scene has loaded. Some games ask again later, and need no answer then.
void Table::sync(Seat &seat, const S_GAMESYNC<1> &request) {
    if (seat.synced && !(lenient && request.nSTEP == 0))
        return;
    if (seat.playing)
        show_chair(seat); // the others see that it is back
    seat.synced = true;
    // Remembered for end_round, which tells the chairs once more to those who came during a round.
    seat.came_late = running;
    forget_buttons(seat);
    for (const auto tell_part : all_that_holds)
        (this->*tell_part)(seat);
    if (seat.automatic)
        set_auto(seat, true);
    for (const auto &extra : extras)
        extra->greet(seat);
    // This seat may be the one that a round was waiting for. While a round is under way or being
    // prepared, the call does nothing.
    try_round();
}

void Table::tell_chairs(Seat &seat) { tell(seat, chairs()); }

void Table::tell_buttons(Seat &seat) {
    tell(seat, any(R_BUTTONSET<1>{judge ? news(seat, judge->buttons(seat)) : List<st_BUTTONSET>()}));
}

void Table::tell_level(Seat &seat) { tell(seat, R_LEVELGAGE<1>{seat.user(), seat.level()}); }

void Table::tell_round(Seat &seat) {
    if (!judge)
        return;
    if (running)
        judge->snapshot(seat);
    else
        judge->show_waiting(seat);
}

// Goes straight to the talker instead of through tell, so it adds no whims and doesn't ask whether
// the seat is present.
void Table::ping(Seat &seat, const S_PING<1> &) { seat.talker->say({own_id(R_PING<1>::ID), {}}); }

void Table::leave(Seat &seat, const S_OUTTOSESSIONROOM<1> &) {
    if (lenient) // the client may take another chair for its own
        tell(seat, R_EXIT<1>{.stUSER = {255, seat.id()}});
    // Outside a round the seat goes at once. Within one, a lenient table lets it go now, while
    // otherwise the referee decides, by default by booking the exit.
    if (!seat.playing)
        send_out(seat);
    else if (lenient)
        let_go(seat);
    else
        judge->wants_to_leave(seat);
}

void Table::wake(Seat &seat, const S_REQ_AFKOFF<1> &request) {
    // From here on the seat is no longer idle, so let_act waits for the player again.
    seat.time_outs = 0;
    tell(seat, any(R_AFK<1>{0}));
    if (request.nONAUTO)
        set_auto(seat, true);
}

template <int F> void Table::switch_auto(Seat &seat, const S_REQ_AUTOSET<F> &request) {
    set_auto(seat, request.nAUTOSTATE != 0);
}

void Table::set_auto(Seat &seat, bool on) {
    seat.automatic = on;
    tell(seat, any(R_AUTOSET<1>{on, judge ? judge->auto_buttons(seat) : List<st_BUTTONSET>()}));
    // If the seat is being asked, the server moves for it after about a second. When automatic
    // play was switched off, let_act finds a present player and leaves the move to him.
    act_soon(seat, 1);
}

} // namespace peer
