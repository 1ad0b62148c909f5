/*
 * Runs a table through its rounds on a clock of its own that can be held. try_round marks the
 * table busy, waits, lets the extras speak and begins; the referee then asks seats and calls
 * round_over, after which clearing, counting and tidying lead back to try_round. Each question has
 * a number, and timers carry it along, so one that fires after the answer does nothing. Without a
 * known referee the table still seats guests, but judge is null and no round begins.
 */
#include "peer/tables/table.hpp"
#include "peer/tables/extra.hpp"
#include "peer/tables/hall.hpp"
#include "peer/tables/referee.hpp"

// Messages, time, turns and rounds. Chairs are in chairs.cpp, the answers to requests in requests.cpp.

namespace peer {
namespace {

constexpr double before_a_round = 1.5, for_clearing = 1; // seconds
constexpr double wait_for_absent = 5;                    // before the server moves for one who is away
constexpr int time_outs_until_idle = 2;
constexpr int fee_percent = 5;

} // namespace

Table::Table(Lobby &l, const RoomSetup &setup)
    : lobby(l), room(setup), chance(setup.seed), pot(&l.banks.gold), fees(&l.banks.gold), whims(setup.seed) {
    const KnownReferee *known = KnownReferee::of(room.family);
    rules = known ? known->rules : Rules{.family = room.family};
    // The table's own answers are registered before the referee's constructor adds those of the
    // game.
    listen();
    if (known)
        judge = known->make(*this);
    for (const auto &[order, make] : KnownExtra::all())
        extras.push_back(make(*this));
}

Table::~Table() = default;

// ---- messages

int Table::own_id(int id) const { return id / family_size == 1 ? in_family(room.family, id) : id; }

void Table::tell(const Seat &seat, const Said &said) {
    if (!seat.present())
        return;
    seat.talker->say({own_id(said.id), said.body});
    add_whims(seat);
}

void Table::tell(const Said &said) {
    for (const Seat &seat : seats)
        tell(seat, said);
}

void Table::tell_each(const std::function<Said(const Seat &)> &message) {
    // Checked before the message is made, so the function isn't called for seats that hear
    // nothing.
    for (const Seat &seat : seats)
        if (seat.present())
            tell(seat, message(seat));
}

void Table::step(int number, int ms) { tell(any(R_GAMESTEP<1>{number, ms})); }

void Table::notice(const Seat &seat, const std::string &text) {
    tell(seat, any(R_GAMEMESSAGE<1>{.szMSG = text, .nTYPE = 1, .nCLOSESEC = 3}));
}

void Table::complain(const std::string &text) {
    lobby.complaints.add(fmt::format("table 0{}, seed {}, round {}: {}", room.family, room.seed, rounds, text));
}

// ---- time

double Table::now() const { return (held ? held_since : lobby.now) - held_for; }

int Table::ms(int usual) const { return int(std::lround(usual * pace)); }

// Scaled by the table's pace; after_exactly and at_time take their times as they are.
void Table::after(double seconds, Then then) { after_exactly(seconds * pace, std::move(then)); }

void Table::after_exactly(double seconds, Then then) { at_time(now() + seconds, std::move(then)); }

void Table::at_time(double due, Then then) {
    // The lobby's clock runs on while the table is held. With a timer due at 10 and a hold from 4
    // to 7, the lobby calls at 10 when the table is only at 7, so the timer is set again for the
    // remaining 3. The table may also be gone by then, which must be checked before anything of it
    // is touched.
    lobby.after(std::max(0., due - now()), [=, this, table = std::weak_ptr(alive), held_before = held_for] {
        if (table.expired())
            return;
        if (held)
            overdue.push_back([=, this] { at_time(due, then); });
        else if (held_for != held_before)
            at_time(due, then);
        else
            then();
    });
}

void Table::hold(bool on) {
    if (std::exchange(held, on) == on)
        return;
    if (on) {
        held_since = lobby.now;
        return;
    }
    // Must grow before the parked timers restart, because they work out their waiting time from
    // now().
    held_for += lobby.now - held_since;
    for (const Then &wait_on : std::exchange(overdue, {}))
        wait_on();
}

// ---- turns

void Table::ask(Seat &seat, double seconds, double thinking) {
    // A new number makes the timers of earlier questions void, even those for the same seat.
    seat.question = ++questions;
    seat.deadline = now() + seconds;
    after_exactly(seconds, [this, serial = seat.serial, question = questions] { let_act(serial, question, true); });
    act_soon(seat, thinking);
}

void Table::answered(Seat &seat) {
    // An answer proves that the player is there, so the count of missed turns starts again.
    // Without an open question nothing changes.
    if (std::exchange(seat.question, 0))
        seat.time_outs = 0;
}

int Table::ms_left(const Seat &seat) const {
    return seat.asked() ? int(std::max(0., seat.deadline - now()) * 1'000) : 0;
}

void Table::order_move(int serial, std::string words) {
    moves[serial].push_back(std::move(words));
    if (Seat *seat = at(serial))
        act_soon(*seat, 0);
}

// Unless by then it is a player's own business.
void Table::act_soon(Seat &seat, double thinking) {
    if (!seat.asked())
        return;
    // A thinking time of 2 at pace 1 becomes 1 to 3 seconds. The wait for an absent player is not
    // scaled by the pace.
    const double wait = seat.player && !seat.present() ? wait_for_absent : thinking * pace * chance.roll(50, 150) / 100;
    // At most nine tenths of the time left, so that this call comes before the one for the
    // deadline: with 5 seconds left, after 4.5 at the latest.
    after_exactly(std::min(wait, (seat.deadline - now()) * .9),
                  [this, serial = seat.serial, question = seat.question] { let_act(serial, question, false); });
}

// The client asks whether the player is still there, and says that the server plays meanwhile.
bool Table::idle(const Seat &seat) const { return seat.time_outs >= time_outs_until_idle && !generous; }

void Table::let_act(int serial, int question, bool timed_out) {
    Seat *seat = at(serial);
    if (!seat || seat->question != question)
        return;
    // The early call is meant for opponents, absent or idle players, automatic play and ordered
    // moves. Anyone else keeps the turn until the deadline.
    if (!timed_out && seat->present() && !seat->automatic && !idle(*seat) && moves[serial].empty())
        return;
    // Closed before the move is made, since the referee may ask the next question, even of this
    // seat, while making it.
    seat->question = 0;
    if (obeys(*seat))
        return;
    if (!timed_out)
        return judge->act(*seat);
    ++seat->time_outs;
    if (idle(*seat))
        tell(*seat, any(R_AFK<1>{1}));
    judge->time_out(*seat);
}

bool Table::obeys(Seat &seat) {
    auto &ordered = moves[seat.serial];
    if (ordered.empty() || !judge->asks_for_a_move())
        return false;
    const std::string order = ordered.front();
    // Removed before it is tried, so an impossible order is reported once and the referee moves
    // instead. While the game asks for something else, orders stay in the queue.
    ordered.pop_front();
    try {
        if (Words words(order); judge->obey(seat, words))
            return true;
        complain(fmt::format("seat {} can't make the move \"{}\"", seat.serial, order));
    } catch (const std::invalid_argument &e) {
        complain(fmt::format("the move \"{}\": {}", order, e.what()));
    }
    return false;
}

// ---- money

int64_t Table::move(Purse &from, Purse &to, int64_t amount) {
    // The gold bank can pay more than it has, other purses only what they hold: 500 asked of 300
    // moves 300. Negative amounts move nothing.
    amount = std::max<int64_t>(0, &from == &lobby.banks.gold ? amount : std::min<int64_t>(amount, from));
    pay(from, to, amount);
    return amount;
}

// Rounded down, so a win of 50 costs 2 and one of 19 costs nothing.
int64_t Table::take_fee(Purse &winner, int64_t won) { return move(winner, fees, won * fee_percent / 100); }

// ---- rounds

void Table::ask_extras(std::function<void(Extra &, Then)> question, Then last, size_t from) {
    if (from == extras.size())
        return last();
    // One extra after another: the next is asked only when this one calls the function it was
    // given, so an extra that never does stops the table here.
    question(*extras[from], [=, this] { ask_extras(question, last, from + 1); });
}

// Those who would play now; nobody, if there is to be no round.
std::vector<Seat *> Table::ready() {
    auto able = seated();
    // Opponents run by the server need only money, while a player must also be present.
    std::erase_if(able, [](Seat *seat) { return seat->amount() <= 0 || (seat->player && !seat->present()); });
    const bool seen = begins_unseen || std::ranges::any_of(seats, &Seat::present);
    return seen && able.size() >= 2 ? able : std::vector<Seat *>();
}

void Table::try_round() {
    if (!judge || busy || ready().empty())
        return;
    // Set before the wait, so that further calls don't start a second round alongside this one.
    busy = true;
    after(begins_unseen ? 0 : before_a_round, [this] { ask_extras(&Extra::before_round, [this] { begin_round(); }); });
}

void Table::begin_round() {
    // Asked again, since players may have left during the wait, and before begins_unseen is used
    // up. If nobody is ready, busy falls back to false and a later try_round can start afresh.
    const auto players = ready();
    begins_unseen = false;
    busy = running = !players.empty();
    if (!running)
        return;
    // Must precede begin(), where the referee deals to table.playing().
    for (Seat *seat : players)
        seat->playing = true;
    ++rounds;
    deck.shuffle(rules.pieces, chance);
    judge->begin();
}

void Table::won(int serial, Then go_on) {
    ask_extras([serial](Extra &extra, Then next) { extra.won(serial, std::move(next)); }, std::move(go_on));
}

void Table::round_over() {
    if (pot != 0)
        complain(fmt::format("the referee has left {} in the pot", int64_t(pot)));
    for (Seat &seat : seats)
        seat.question = 0;
    // Even without a delay this goes through the timer, so the referee's current call can return
    // before the table is cleared.
    after(0, [this] { ask_extras(&Extra::before_clear, [this] { end_round(); }); });
}

void Table::end_round() {
    judge->clear();
    running = false;
    // The list is complete before count_round takes the playing mark off its seats.
    count_round(playing());
    for (Seat &seat : seats)
        if (std::exchange(seat.came_late, false)) // it may take a leaver's money for that of a successor
            tell_chairs(seat);
    after(for_clearing, [this] {
        ask_extras(&Extra::after_round, [this] {
            tidy_chairs();
            // Has to come before try_round, which would otherwise return at once.
            busy = false;
            try_round();
        });
    });
}

void Table::count_round(const std::vector<Seat *> &players) {
    std::vector<Seat *> risen;
    for (Seat *seat : players) {
        seat->playing = false;
        // Read before the round is counted, so that a rise can be seen by comparing with the level
        // afterwards.
        const int before = seat->level().nLEVEL;
        ++seat->person.played;
        if (seat->level().nLEVEL > before)
            risen.push_back(seat);
        tell(*seat, R_LEVELGAGE<1>{seat->user(), seat->level()});
        if (seat->player)
            seat->player->save();
    }
    show_level_up(risen);
}

void Table::show_level_up(const std::vector<Seat *> &risen) {
    R_LEVELUP<1> message;
    for (const Seat *seat : risen) {
        message.lUSERS.push_back({seat->user(), seat->level()});
        message.lUSERS.back().stLV.nISLEVELUP = 1;
    }
    // All who have risen share one message, which goes to the whole table.
    if (!risen.empty())
        tell(message);
}

} // namespace peer
