/*
 * Keeps a table's list of seats and tells the clients of each change. A newcomer is first a
 * watcher with a serial from 100 on, and sit_down() then gives it a chair and turns gold into
 * chips. Whoever leaves in the middle of a round is only marked, and tidy_chairs() removes the
 * seat between rounds. Hence two seats can share a serial for a while: one that clients believe
 * gone but still plays, and its successor.
 */
#include "peer/tables/hall.hpp"
#include "peer/tables/referee.hpp"

// Who comes to a table, sits down, stands up and goes.

namespace peer {
namespace {

// A leaver's chair is shown as moving to `nowhere`. `any_watcher` replaces a watcher's own serial
// in messages where the manners ask for one serial for them all.
constexpr int nowhere = 99, first_watcher = 100, any_watcher = 255; // serials
constexpr double chair_is_kept = 60;                                // seconds, and to the end of a round

st_CHAIR empty_chair(int serial) { return {.stUSER = {serial}}; }

// Works on a copy, so the same chair can serve as both the old and the new state of one change.
st_CHAIR moved(st_CHAIR chair, int serial, USERSTATE state) {
    chair.stUSER.nSERIAL = serial;
    chair.nSTATE = state;
    return chair;
}

} // namespace

// ---- a seat

Seat::Seat(Table &t, Person &p, int serial)
    : person(p), player(dynamic_cast<Player *>(&p)), serial(serial), chips(&t.lobby.banks.gold), table(t) {}

Seat::~Seat() {
    // Chips go back to the gold before the save, or the account would be kept without them.
    // Erasing a seat is therefore enough to pay its owner out.
    pay(chips, person.gold, chips);
    if (player)
        player->save();
}

// An opponent keeps all in chips: what the crowd does elsewhere with its gold must not show here.
Purse &Seat::money() { return player && !table.rules.buy_in ? person.gold : chips; }

// The cast is needed because money() hands out a purse that can be changed; here it is only read.
int64_t Seat::amount() const { return const_cast<Seat *>(this)->money(); }

bool Seat::watching() const { return serial >= first_watcher; }

const std::string &Seat::id() const { return player && table.manners.account_ids ? player->account->id : person.nick; }

// With `other_names` this gives the name that id() does not: an opponent "abc" is told as
// "tk.abc", and a player known by account id is told by nick, or the other way round.
std::string Seat::told_as() const {
    if (!table.manners.other_names || said_to_be_gone) // or nobody could tell a leaver from a successor
        return id();
    return !player ? "tk." + person.nick : table.manners.account_ids ? person.nick : player->account->id;
}

st_USER_BASE Seat::user() const {
    return {watching() && table.manners.one_watcher_serial ? any_watcher : serial, told_as()};
}

// The name here is id(), not told_as(), so chairs and other messages may name one person
// differently. Watching outweighs playing in the state shown, and forgetful tables show a playing
// seat as merely sitting.
st_CHAIR Seat::chair() const {
    const USERSTATE sitting = playing && !table.manners.forgetful ? USERSTATE::US_PLAY : USERSTATE::US_SIT;
    return {.stUSER = {user().nSERIAL, id()},
            .stPHOTO = {int(__PLATFORMCODE::PC), person.photo, 1, !person.photo.empty()},
            .nSEX = person.sex,
            .stHAVEMONEY = have(gain),
            .nSTATE = int(watching() ? USERSTATE::US_OBSERVER : sitting),
            .nEXIT = leaving,
            .nSTANDUP = standing_up,
            .nHIDDEN = hidden};
}

// Level 12 at 34 percent becomes 1234, between the bounds 1200 and 1300.
st_LEVEL Seat::level() const {
    const auto [level, percent] = person.level();
    return {level, Money::of(level * 100 + percent), Money::of(level * 100), Money::of(level * 100 + 100)};
}

// ---- who is here

Seat *Table::at(int serial) {
    // Of two seats with one serial the playing one is returned, so that a round under way reaches
    // its own player and not the successor. If neither plays, the first in the list is taken.
    Seat *found = nullptr;
    for (Seat &seat : seats)
        if (seat.serial == serial && (!found || seat.playing))
            found = &seat;
    return found;
}

// Overlooks those said to be gone, so their chair counts as free although they may still be
// playing. Use at() for the round and this for what clients see.
Seat *Table::shown_at(int serial) {
    const auto found =
        std::ranges::find_if(seats, [&](const Seat &seat) { return seat.serial == serial && !seat.said_to_be_gone; });
    return found == seats.end() ? nullptr : &*found;
}

Seat *Table::find(std::string_view name) {
    const auto found =
        std::ranges::find_if(seats, [&](const Seat &seat) { return seat.person.nick == name || seat.id() == name; });
    return found == seats.end() ? nullptr : &*found;
}

// Sorted by serial, which puts watchers after the chairs. The result is a list of its own, so a
// caller may send out the seat it is at and go on.
std::vector<Seat *> Table::everybody() {
    std::vector<Seat *> all;
    for (Seat &seat : seats)
        all.push_back(&seat);
    std::ranges::sort(all, {}, &Seat::serial);
    return all;
}

std::vector<Seat *> Table::seated() {
    auto all = everybody();
    std::erase_if(all, std::mem_fn(&Seat::watching));
    return all;
}

std::vector<Seat *> Table::playing() {
    auto all = everybody();
    std::erase_if(all, std::not_fn(&Seat::playing));
    return all;
}

bool Table::deserted() const { return !busy && std::ranges::none_of(seats, &Seat::player); }

// At a table for two whose players face each other the serials are 0 and 2, not 0 and 1. So a
// serial must not be checked against the number of seats.
std::vector<int> Table::chair_serials() const {
    std::vector<int> serials;
    for (int i = 0; i < room.seats; ++i)
        serials.push_back(room.seats == 2 && rules.two_face_each_other ? 2 * i : i);
    return serials;
}

// Returns -1 at a full table. sit_down() and invite() refuse that value, since it is no chair's
// serial.
int Table::free_chair() {
    for (const int serial : chair_serials())
        if (!shown_at(serial))
            return serial;
    return -1;
}

// Gives the lowest unused serial from 100 on, so a number is used again once its watcher has gone.
int Table::watcher_serial() {
    int serial = first_watcher;
    while (at(serial))
        ++serial;
    return serial;
}

// ---- showing it

R_CHAIRSTATE<1> Table::chairs() {
    R_CHAIRSTATE<1> all;
    for (const int serial : chair_serials())
        all.lCHAIRS.push_back(shown_at(serial) ? shown_at(serial)->chair() : empty_chair(serial));
    for (int last = int(all.lCHAIRS.size()) - 1; manners.chairs_shuffled && last > 0; --last)
        std::swap(all.lCHAIRS[size_t(last)], all.lCHAIRS[size_t(whims.roll(0, last))]);
    return all;
}

void Table::show_chairs() { tell(chairs()); }

// Old and new chair are the same here: the message carries a fresh picture, not a move. Nothing is
// sent for somebody whom clients believe gone.
void Table::show_chair(const Seat &seat) {
    const st_CHAIR chair = seat.chair();
    if (!seat.said_to_be_gone)
        show_change(USERSTATE(chair.nSTATE), chair, chair);
}

void Table::show_change(USERSTATE next, const st_CHAIR &from, const st_CHAIR &to) {
    tell(R_CHAIRMOD<1>{from.stUSER, int(next), from, to});
}

// ---- coming

// What somebody brings to a chair unasked. The bank sees to it that opponents can afford the table.
int64_t Table::first_stake(const Seat &seat) {
    // Without a buy-in a player plays straight from his gold, see Seat::money(), and brings no
    // chips.
    if (seat.player && !rules.buy_in)
        return 0;
    // With an ante of 100 and no buy-in, an opponent brings from 30,000 to 300,000. The minimum
    // below covers a purse that holds less than the usual sum.
    const int64_t usual = rules.buy_in ? judge->usual_buy_in() : room.ante * chance.roll(300, 3'000);
    if (!seat.player)
        move(lobby.banks.gold, seat.person.gold, usual - seat.person.gold);
    return std::min<int64_t>(usual, seat.person.gold);
}

// Only a watcher can sit down. Paying is the last condition, so a refused chair costs nothing, and
// if the payment fails the seat has not been changed yet. The old chair is copied before the
// serial changes, because the message needs both.
bool Table::sit_down(Seat &seat, int serial, int64_t buy_in) {
    if (!seat.watching() || shown_at(serial) || !std::ranges::count(chair_serials(), serial) ||
        !pay(seat.person.gold, seat.chips, buy_in))
        return false;
    const st_CHAIR before = seat.chair();
    seat.serial = serial;
    seat.only_watches = false;
    show_change(USERSTATE::US_SIT, before, seat.chair());
    try_round();
    return true;
}

// A null person, or one who is here already, is replaced by a random one until somebody new is
// found. Returns null if the chair wanted is taken or does not exist, or if none is free.
Seat *Table::invite(Person *who, int serial) {
    constexpr int first_at_tables = 200;
    if (serial < 0)
        serial = free_chair();
    if (shown_at(serial) || !std::ranges::count(chair_serials(), serial))
        return nullptr;
    while (!who || find(who->nick))
        who = &lobby.people[chance.roll(first_at_tables, int(lobby.people.size()) - 1)];
    Seat &seat = seats.emplace_back(*this, *who, watcher_serial());
    sit_down(seat, serial, first_stake(seat));
    return &seat;
}

// An opponent who is not needed gives way to a player.
void Table::make_room() {
    // free_chair() is asked again for each seat, so this stops sending people out as soon as one
    // chair is free. Opponents in a round are spared.
    for (Seat *seat : seated())
        if (free_chair() < 0 && !seat->player && !seat->playing)
            send_out(*seat);
}

// A player whose seat was kept gets it back as it was, whatever serial is asked for. A new seat
// has no talker until connect() is called; disconnect() starts the clock that removes it if that
// does not happen.
Seat &Table::admit(Player &player, int serial, bool watches) {
    if (Seat *kept = find(player.nick))
        return *kept;
    Seat &seat = seats.emplace_back(*this, player, watcher_serial());
    seat.only_watches = watches;
    if (!watches || rules.buy_in)
        make_room();
    if (!watches)
        sit_down(seat, serial < 0 ? free_chair() : serial, first_stake(seat));
    disconnect(seat);
    return seat;
}

// The new talker is in place before the old one is dismissed, so the seat is not without a
// connection in between.
void Table::connect(Seat &seat, TableTalker &talker) {
    if (TableTalker *before = std::exchange(seat.talker, &talker))
        before->dismiss();
    seat.synced = false;
    seat.time_outs = 0;
}

// ---- going

void Table::disconnect(Seat &seat) {
    seat.talker = nullptr;
    seat.away_since = now();
    if (seat.playing)
        show_change(USERSTATE::US_DIS, seat.chair(), moved(seat.chair(), seat.serial, USERSTATE::US_DIS));
    act_soon(seat, 0);
    // The check comes after 61 seconds because forget_absent() wants strictly more than 60. It
    // spares seats that are playing; tidy_chairs() asks again after the round.
    after_exactly(chair_is_kept + 1, [this] { forget_absent(); });
}

void Table::forget_absent() {
    for (Seat *seat : everybody())
        if (seat->player && !seat->talker && !seat->playing && now() - seat->away_since > chair_is_kept)
            send_out(*seat);
}

void Table::stand_up(Seat &seat) {
    assert(!seat.playing);
    if (seat.watching())
        return;
    // Copied before the chips are paid back and the serial changes, so clients see the chair as it
    // was. `only_watches` keeps tidy_chairs() from seating this person again.
    const st_CHAIR before = moved(seat.chair(), seat.serial, USERSTATE::US_NONE);
    pay(seat.chips, seat.person.gold, seat.chips);
    seat.serial = watcher_serial();
    seat.only_watches = true;
    seat.standing_up = false;
    seat.question = 0;
    show_change(USERSTATE::US_OBSERVER, before, seat.chair());
}

void Table::show_the_door(Seat &seat) {
    tell(seat, R_EXIT<1>{.stUSER = seat.user()});
    if (seat.talker)
        seat.talker->dismiss();
    seat.synced = false;
}

// The leaver is told first, then the others, and the seat is erased last, which also pays out its
// chips. The comparison is by address since serials can be shared. The reference is dead
// afterwards.
void Table::send_out(Seat &seat) {
    assert(!seat.playing);
    show_the_door(seat);
    show_leaving(seat);
    seats.remove_if([&](const Seat &one) { return &one == &seat; });
}

void Table::before_result() {
    for (Seat *seat : playing())
        if (manners.leavers_first && seat->leaving && !seat->player)
            show_leaving(*seat);
}

// The flag makes the news go out once, however often a leaver passes through here. The seat stays
// in the list; only its chair becomes free for others.
void Table::show_leaving(Seat &seat) {
    if (seat.watching() || seat.said_to_be_gone)
        return;
    seat.said_to_be_gone = true;
    const st_CHAIR chair = seat.chair();
    show_change(USERSTATE::US_NONE, moved(chair, chair.stUSER.nSERIAL, USERSTATE::US_NONE), empty_chair(nowhere));
    tell(R_OTHERPLAYERLEFT<1>{.stOUT = chair.stUSER});
}

// The client is shut out at once, but the seat remains for the round and is sent out by
// tidy_chairs(). slip_away() instead tells the others at once that the chair is empty.
void Table::let_go(Seat &seat) {
    seat.leaving = true;
    show_the_door(seat);
    disconnect(seat);
}

void Table::slip_away(Seat &seat) {
    seat.leaving = true;
    show_leaving(seat);
}

// ---- between rounds

void Table::check_money(Seat &seat) {
    if (seat.amount() >= least_money())
        return;
    // The referee gets a chance to help first, so the amount is measured again afterwards. If it
    // is still short, the bank fills up players at a generous table and opponents at a calm one.
    judge->short_of_money(seat);
    if (seat.amount() >= least_money())
        return;
    if (seat.player ? generous : calm) {
        move(lobby.banks.gold, seat.money(), least_money() + judge->usual_buy_in());
        return show_chairs();
    }
    notice(seat, "Bạn không đủ gold để chơi tiếp ở bàn này.");
    if (seat.player && rules.buy_in)
        stand_up(seat);
    else
        send_out(seat);
}

// Leavers go first, so their chairs are free when the waiting are seated. Those are watchers who
// did not choose to watch, taken in order of serial; make_room() runs for each, and without a free
// chair sit_down() refuses and they wait on.
void Table::tidy_chairs() {
    forget_absent();
    for (Seat *seat : seated())
        if (seat->leaving || seat->said_to_be_gone)
            send_out(*seat);
        else if (seat->standing_up)
            stand_up(*seat);
        else
            check_money(*seat);
    std::vector<Seat *> waiting = everybody();
    std::erase_if(waiting, [](Seat *seat) { return !seat->watching() || seat->only_watches; });
    for (Seat *seat : waiting) {
        make_room();
        sit_down(*seat, free_chair(), first_stake(*seat));
    }
}

} // namespace peer
