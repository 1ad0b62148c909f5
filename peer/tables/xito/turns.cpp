#include "peer/tables/xito/referee.hpp"

namespace peer {

using enum BUTTONLIST_04;
using enum BTN_STATE;

static constexpr int turn_seconds = 12;

// A raise by a share of the pot counts the call as part of the pot. Who has less than a bet asks for is all in by it.
std::optional<int64_t> XitoReferee::cost(int serial, BUTTONLIST_04 action) const {
    const int64_t call = betting.to_call(serial), pot = betting.pot() + call;
    const auto only_if = [&](bool possible, int64_t amount) {
        return possible ? std::optional(std::min(amount, betting.seats[serial].stack)) : std::nullopt;
    };
    const bool raises = betting.may_raise(serial);
    const auto raise_by = [&](int64_t amount) { return only_if(raises, call + std::max(amount, table.room.ante)); };
    switch (action) {
    case BTN_DIE: return 0;
    case BTN_CHECK: return only_if(call == 0, 0);
    case BTN_CALL: return only_if(call > 0, call);
    case BTN_BBING: return only_if(raises && call == 0, table.room.ante);
    case BTN_DDANG: return only_if(raises && call > 0, 2 * call);
    case BTN_QUATER: return raise_by(pot / 4);
    case BTN_HALF: return raise_by(pot / 2);
    case BTN_FULL: return raise_by(pot);
    default: return std::nullopt;
    }
}

R_04_BETBUTTON XitoReferee::bet_buttons(const Seat &seat) const {
    R_04_BETBUTTON buttons;
    for (BUTTONLIST_04 action : bet_places) {
        const auto amount = seat.serial == turn ? cost(turn, action) : std::nullopt;
        buttons.lBTNS.push_back(st04_BUTTONSET{.nINDEX = int(action),
                                               .nSTATE = int(amount ? BTN_ENABLE : BTN_DISABLE),
                                               .stMONEY = Money::of(amount.value_or(0))});
    }
    return buttons;
}

void XitoReferee::offer_bets(const Seat &seat) {
    table.tell(seat, R_04_BETBUTTON{table.news(seat, bet_buttons(seat).lBTNS)});
}

R_04_CURRENTBET XitoReferee::turn_message(int ms) const {
    const st04_USERBET bet = table.manners.unread_empty ? st04_USERBET{player(turn).user()} : bet_data(player(turn), 0);
    return {unread(int(now)), ms, player(sun).user(), {.stTOTAL = Money::of(betting.pot()), .stUSRBET = bet}};
}

void XitoReferee::next_turn(int after) {
    turn = betting.to_act_after(after);
    if (turn < 0)
        return deal_card();
    Seat &seat = player(turn);
    hands[turn].has_answered = false;
    offer_bets(seat);
    table.tell(turn_message(turn_seconds * 1000));
    table.ask(seat, turn_seconds, 1.1);
}

void XitoReferee::betted(Seat &seat, const S_04_USERBATTING &request) {
    if (!seat.playing || hands.empty() || table.lenient)
        return;
    if (seat.serial != turn) { // it may have crossed a time-out on its way, but not its own twin
        if (hands[seat.serial].has_answered)
            table.complain("a second bet in one turn");
        return;
    }
    if (!cost(turn, BUTTONLIST_04(request.nBETSTAT)))
        return table.complain(fmt::format("bet {} was not offered", request.nBETSTAT.v));
    if (table.refuses(seat, bet_buttons(seat)))
        return;
    hands[turn].has_answered = true;
    make(seat, BUTTONLIST_04(request.nBETSTAT));
}

void XitoReferee::make(Seat &seat, BUTTONLIST_04 action) {
    table.answered(seat);
    const int64_t chips = put_in(seat, *cost(seat.serial, action));
    if (action == BTN_DIE)
        betting.fold(seat.serial);
    else
        betting.bet(seat.serial, chips);
    turn = -1;
    table.tell(R_04_USERBATTING{unread(seat.user()), unread(int(now)), int(action), Money::of(betting.pot()),
                                bet_data(seat, chips)});
    offer_bets(seat);
    table.after(.7, [this, last = seat.serial] { next_turn(last); });
}

// By how the hand stands against the best cards that lie open, and by whim.
BUTTONLIST_04 XitoReferee::choice(const Seat &seat) {
    const int serial = seat.serial;
    int threat = 0;
    for (const Seat *other : table.playing())
        if (other != &seat && betting.seats[other->serial].in())
            threat = std::max(threat, int(open_rank(other->serial).hand));
    const int mood = 2 * (int(best_hand(hands[serial].cards).hand) - threat) - street / 2 + table.chance.roll(0, 4) +
                     (seat.automatic ? daring[seat.person.nick] : 0);
    const int64_t call = betting.to_call(serial);
    const int caution = call * 10 > betting.seats[serial].stack ? 3 : call * 4 > betting.pot() ? 1 : 0;

    const BUTTONLIST_04 raises[] = {call > 0 ? BTN_DDANG : BTN_BBING, BTN_QUATER, BTN_HALF, BTN_FULL};
    const int boldness = mood - caution - (call > 0 ? 6 : 3);
    if (boldness >= 0 && betting.may_raise(serial))
        return raises[table.chance.roll(0, std::min(boldness + 1, 3))];
    return call == 0 ? BTN_CHECK : mood > caution ? BTN_CALL : BTN_DIE;
}

void XitoReferee::act(Seat &seat) {
    if (choosing())
        choose(seat, int(first_cards()) - 1);
    else
        make(seat, choice(seat));
}

void XitoReferee::time_out(Seat &seat) {
    if (choosing())
        act(seat);
    else
        make(seat, cost(seat.serial, BTN_CHECK) ? BTN_CHECK : BTN_DIE);
}

bool XitoReferee::obey(Seat &seat, Words &words) {
    constexpr std::string_view names[] = {"fold", "check", "quarter", "half", "ante", "call", "double", "full"};
    const auto found = std::ranges::find(names, words.word());
    if (found == std::end(names) || !cost(seat.serial, bet_places[found - names]))
        return false;
    make(seat, bet_places[found - names]);
    return true;
}

// ---- automatic play

List<st_BUTTONSET> XitoReferee::auto_buttons(const Seat &seat) const {
    return {{int(BTN_AUTO_SET), int(seat.automatic ? BTN_HIDE : BTN_ENABLE)},
            {int(BTN_AUTO_CANCEL), int(seat.automatic ? BTN_ENABLE : BTN_HIDE)}};
}

void XitoReferee::offer_auto(Seat &seat, const S_04_REQ_AUTOINFO &) {
    table.tell(seat, R_04_AUTOINFO{auto_buttons(seat)});
}

void XitoReferee::choose_auto(Seat &seat, const S_04_REQ_AUTOSET &request) {
    if (request.nBUYIN_IDX != BTN_MAX || request.nKEEP_IDX != BTN_MAX)
        table.complain("automatic play with a buy-in");
    daring[seat.person.nick] = request.nSTYLE_IDX == BTN_MAX ? 0 : request.nSTYLE_IDX - int(BTN_AUTO_STYLE_2);
}

} // namespace peer
