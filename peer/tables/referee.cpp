/*
 * Holds what the referees of different games share, and the registry in which a table finds the
 * one for its family. A KnownReferee enters itself when it is made and leaves when it is
 * destroyed; Table's constructor asks of() for it and calls its make. Payments go through
 * Table::move, and the gains follow what was really paid.
 */
#include "peer/tables/referee.hpp"
#include "peer/tables/extra.hpp"

namespace peer {
namespace {

constexpr int NO_SERIAL = 255;

std::vector<const KnownReferee *> &referees() {
    // Made by the first KnownReferee that registers, so the order in which static objects of
    // different sources are built doesn't matter. It also outlives the static ones, whose
    // destructors still erase themselves here.
    static std::vector<const KnownReferee *> all;
    return all;
}

} // namespace

void Referee::show_waiting(Seat &seat) { table.tell(seat, table.any(R_GAMESTEP<1>{})); }

List<st_BUTTONSET> Referee::buttons(const Seat &) const {
    constexpr int on = int(BTN_STATE::BTN_ENABLE);
    List<st_BUTTONSET> all;
    for (const int number : table.rules.buttons)
        all.push_back({number, on});
    if (table.guided)
        all.push_back(
            {table.rules.guide_button, on, fmt::format("{}/guides/0{}.png", table.lobby.web, table.room.family)});
    return all;
}

int64_t Referee::usual_buy_in() const { return table.room.ante * 100; }

void Referee::wants_to_leave(Seat &seat) {
    // Asking a second time takes the booking back.
    seat.leaving = !seat.leaving;
    table.tell(R_EXITBOOKING<1>{seat.user(), seat.leaving});
}

st_USER_BASE Referee::user(int serial) const {
    const Seat *seat = table.at(serial);
    return seat ? seat->user() : st_USER_BASE{NO_SERIAL, {}};
}

// The chair must be taken: unlike user(), this doesn't check for a free one.
st_USERMONEY Referee::money_of(int serial) const { return table.at(serial)->have(table.at(serial)->gain); }

st_USERMONEY Referee::gain_of(int serial) const {
    const st_USERMONEY both = money_of(serial);
    return {unread(both.stHAVEMONEY), both.stGAPMONEY};
}

int64_t Referee::pay(int from, int to, int64_t antes) {
    Seat &payer = *table.at(from), &winner = *table.at(to);
    // A payer with 700 who owes 10 antes of 100 pays 700, and both gains change by 700, so
    // together they stay balanced.
    const int64_t paid = table.move(payer.money(), winner.money(), antes * table.room.ante);
    payer.gain -= paid;
    winner.gain += paid;
    return paid;
}

List<st_CARD> wire_cards(Cards cards, bool seen) {
    List<st_CARD> list;
    for (int card : cards)
        list.push_back(seen ? st_CARD::of(card) : st_CARD{hidden_card, hidden_card});
    return list;
}

KnownReferee::KnownReferee(Rules r, Make m) : rules(std::move(r)), make(m) { referees().push_back(this); }
KnownReferee::~KnownReferee() { std::erase(referees(), this); }

const KnownReferee *KnownReferee::of(int family) {
    // Searched from the back, so the one registered last hides earlier ones of the same family
    // until it is destroyed.
    const auto latest = std::find_if(referees().rbegin(), referees().rend(),
                                     [&](auto *known) { return known->rules.family == family; });
    return latest == referees().rend() ? nullptr : *latest;
}

KnownExtra::KnownExtra(int order, Make make) { all().emplace(order, make); }

// Sorted by order, which is also the order in which a table makes its extras and asks them.
std::multimap<int, KnownExtra::Make> &KnownExtra::all() {
    static std::multimap<int, Make> extras;
    return extras;
}

} // namespace peer
