/*
 * Money is kept in two places for a person: the chips of the seat, and a record by nick of what
 * was brought to the table, so that a gain or loss can be shown. Buying in writes that record and
 * buying again adds to it. Leaving and standing up both go through give_up(), which folds while a
 * fold still counts and otherwise keeps the seat in the hand. Boldness is only stored here;
 * choice() reads it when a move is due.
 */
#include "peer/tables/holdem/referee.hpp"

// What goes on beside the hand: buying in, standing up, tips, automatic play.

namespace peer {

using enum BTN_IDX_03;
using enum BTN_STATE;

static constexpr int least_buy_in = 20, most_buy_in = 400; // antes

void HoldemReferee::offer_buy_in(Seat &seat, const S_03_REQ_BUYIN_INFO &request) {
    if (!seat.watching())
        return;
    const int64_t most = most_buy_in * table.room.ante;
    // With an ante of 100 the most is 40000, so 10000 gold is suggested as 25 percent. The floor
    // of 5 equals the least buy-in, 20 of 400 antes.
    table.tell(seat, R_03_BUYININFO{.nSIT_NO = request.nSIT_NO,
                                    .stMONEY = Money::of(seat.person.gold),
                                    .stMIN_BUYIN = Money::of(least_buy_in * table.room.ante),
                                    .stMAX_BUYIN = Money::of(most),
                                    .nBUYIN_PER = int(std::clamp<int64_t>(seat.person.gold * 100 / most, 5, 50)),
                                    .nAUTOBUYIN = 1});
}

void HoldemReferee::buy_in(Seat &seat, const S_03_REQ_BUYINSET &request) {
    const int64_t amount = request.stBUYINMONEY.value();
    if (amount < least_buy_in * table.room.ante || amount > most_buy_in * table.room.ante || amount > seat.person.gold)
        return table.complain(fmt::format("a buy-in of {} was not offered", amount));
    if (!seat.watching())
        return;
    // Written before sitting down, because guest() would otherwise make up a record from the
    // chips. If the seat is taken the record stays behind, until begin() drops it or another
    // buy-in overwrites it.
    guests[seat.person.nick] = {amount, request.nAUTOBUYIN == 1};
    if (!table.sit_down(seat, request.nSIT_NO, amount))
        table.tell(seat, R_03_SITERR{"Chỗ này đã có người ngồi.", 3});
}

void HoldemReferee::short_of_money(Seat &seat) {
    Guest &guest = this->guest(seat);
    if (!guest.buys_again || seat.person.gold < least_buy_in * table.room.ante)
        return;
    // What is added to the chips is added to brought as well, so the gap doesn't jump: 100 lost
    // and 100 bought again still shows -100.
    guest.brought += table.move(seat.person.gold, seat.chips, usual_buy_in());
    table.tell(R_03_BUYIN{seat.user(), Money::of(seat.amount())});
}

bool HoldemReferee::give_up(Seat &seat) {
    if (hands.empty() || decided)
        return !hands.empty() && betting.seats[seat.serial].folded;
    if (betting.seats[seat.serial].folded)
        return true;
    if (betting.left() == 1)
        return false;
    if (seat.serial == turn) {
        make(seat, {BTN_FOLD});
        return true;
    }
    // Out of turn only the fold itself is carried out; the turn stays with whoever has it. A seat
    // still looking at its cards must also count as having looked, or the deal would wait for it.
    announce(seat, {BTN_FOLD});
    if (looking && seat.asked())
        has_looked(seat);
    // The fold left one player, who has nothing to decide any more, so his question is withdrawn
    // and the hand moves on.
    if (turn >= 0 && betting.left() == 1) {
        table.answered(*player(turn));
        next_turn(turn);
    }
    return true;
}

void HoldemReferee::wants_to_leave(Seat &seat) {
    if (!give_up(seat))
        return Referee::wants_to_leave(seat);
    seat.playing = false;
    table.send_out(seat);
}

bool HoldemReferee::releases(Seat &seat) {
    // This writes as well as answers. The empty test comes first because clear() leaves the folded
    // flags of the last hand in betting.
    seat.playing = hands.empty() || !betting.seats[seat.serial].folded;
    return !seat.playing;
}

void HoldemReferee::stand_up(Seat &seat, const S_03_REQ_STANDUP &request) {
    if (seat.watching())
        return;
    const bool in_hand = seat.playing && !hands.empty() && !decided && betting.seats[seat.serial].in();
    if (in_hand && request.nCONFIRM == 0)
        return table.tell(seat, R_03_ASKMESSAGE{0});
    if (seat.playing && !give_up(seat)) {
        // Too late to fold, so the request is kept for later, and a second one cancels it.
        seat.standing_up = !seat.standing_up;
        return table.tell(R_03_STANDUPBOOKING{seat.user(), seat.standing_up});
    }
    seat.playing = false;
    table.stand_up(seat);
}

void HoldemReferee::tip(Seat &seat, const S_03_REQ_SENDTO_TIP &) {
    const int64_t amount = table.room.ante;
    if (seat.watching() || seat.serial == turn || seat.amount() <= amount)
        return;
    // The record must exist before the chips move, or a new guest's tip would be missing from his
    // gap.
    guest(seat);
    table.move(seat.chips, table.fees, amount);
    // Betting has its own copy of the stack, which has to shrink with the chips.
    if (seat.playing && !hands.empty())
        betting.seats[seat.serial].stack -= amount;
    table.tell(R_03_SENDTO_TIP{seat.user(), 600, {Money::of(seat.amount()), gap(seat)}, Money::of(amount)});
    constexpr int heart = 7;
    table.after_exactly(.8,
                        [this, nick = seat.person.nick] { table.tell(R_03_EMO_TOSEND{"NPC_DEALER", nick, heart}); });
}

void HoldemReferee::offer_auto(Seat &seat, const S_03_REQ_AUTOINFO &) {
    R_03_AUTOINFO info;
    for (int option = 0; option < 3; option++) {
        // With an ante of 10 the three options are 1000, 2000 and 4000, and half of each to keep.
        const int64_t amount = (100 << option) * table.room.ante;
        info.lBTNS.push_back(button_entry(BTN_IDX_03(int(BTN_AUTO_BUYIN_1) + option), BTN_ENABLE, amount));
        info.lBTNS.push_back(button_entry(BTN_IDX_03(int(BTN_AUTO_KEEP_1) + option), BTN_ENABLE, amount / 2));
    }
    table.tell(seat, info);
}

void HoldemReferee::choose_auto(Seat &seat, const S_03_REQ_AUTOSET &request) {
    boldness[seat.person.nick] = std::clamp(request.nSTYLE_IDX - int(BTN_AUTO_STYLE_1), 0, 2);
}

List<st_BUTTONSET> HoldemReferee::auto_buttons(const Seat &seat) const {
    return {button_entry(BTN_AUTO_SET, seat.automatic ? BTN_HIDE : BTN_ENABLE),
            button_entry(BTN_AUTO_CANCEL, seat.automatic ? BTN_ENABLE : BTN_HIDE)};
}

} // namespace peer
