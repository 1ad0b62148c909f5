/*
 * Turns a table into a tournament of up to five rounds in which a round's winner takes all chips.
 * arrange() sells the first tickets, before_round() fills the table and opens a round, and
 * after_round() counts hands until settle_round() can pay the winner. Between rounds the ante
 * doubles and the losers buy a new ticket or give up; the last round ends in crown(). The table is
 * held up by keeping its `go_on` until the step is done, so each path has to pass it on or drop it
 * on purpose.
 */
#include "peer/tables/death_match.hpp"

namespace peer {
namespace {

constexpr int last_round = 5, countdown_ms = 5'000, offer_ms = 15'000, result_ms = 3'000, ceremony_ms = 7'000;
constexpr int round_step = 3, dealer_step = 5;
constexpr int re_buy_step = 0, give_up_step = 2, result_step = 5, winner_step = 8; // counted from the first
// In percent: with a ticket of 2,000 a quitter leaves 200.
constexpr int forfeit_share = 10; // of a ticket, left behind by who gives up

const Extras<DeathMatch> death_match(10);

const TableOrder orders[] = {
    {"deathmatch", "[from=ROUND hands=N]: the table becomes a tournament",
     [](Table &table, Words &words) {
         // Refused during a round, because arranging takes back everybody's chips and sells them
         // anew.
         if (!DeathMatch::played_at(table.room.family) || table.in_round())
             throw std::invalid_argument("no death match can begin here");
         table.extra<DeathMatch>().arrange(int(words.option("from", 1)), int(words.option("hands", 1)));
     }},
    {"champion", "SERIAL wins the death match's rounds",
     [](Table &table, Words &words) { table.extra<DeathMatch>().champion = seat_named(table, words).serial; }},
    {"quit", "SERIAL gives up at the next re-buy",
     [](Table &table, Words &words) { table.extra<DeathMatch>().quitters.insert(seat_named(table, words).serial); }},
};

} // namespace

DeathMatch::DeathMatch(Table &t) : Extra(t), given_up(&t.lobby.banks.gold) { table.on(this, &DeathMatch::answer); }

// The family must be 3, 4 or 5, as it indexes the array. In family 4 the result step is 43 + 5 =
// 48.
int DeathMatch::step(int after_re_buy) const {
    constexpr int first[] = {62, 43, 35};
    return first[table.room.family - 3] + after_re_buy;
}

Said DeathMatch::room_info() const {
    return R_DMROOMINFO<1>{round, Money::of(table.room.ante), Money::of(ticket_at(first_ante)), Money::of(ticket())};
}

Said DeathMatch::waiting() const {
    return R_DMREADY<1>{0, "Đang chờ đủ người chơi…", 0, 0, int(table.seated().size()), table.room.seats};
}

void DeathMatch::greet(Seat &seat) {
    // A client that comes late or returns is told what it missed: the room, the wait for players,
    // the sum given up, and its own offer if that is still open.
    if (phase == Phase::none)
        return;
    table.tell(seat, room_info());
    if (phase == Phase::filling)
        table.tell(seat, waiting());
    if (plate >= 0)
        table.tell(seat, R_DMGIVEUPBUYIN<1>{0, Money::of(given_up), 0, {{plate, plate}}});
    if (deciding.contains(seat.serial))
        table.tell(seat, offer(seat));
}

// ---- the start

void DeathMatch::arrange(int first_round, int hands_of_a_round) {
    phase = Phase::filling;
    round = std::clamp(first_round, 1, last_round);
    hands = std::max(hands_of_a_round, 1);
    // Kept because the ante doubles with each round; end() puts it back.
    first_ante = table.room.ante;
    table.calm = true;
    table.rules.buy_in = true;
    table.rules.least_antes = 0;
    if (table.seated().size() < 2)
        table.invite();
    for (Seat *seat : table.seated())
        sell_first_ticket(*seat);
}

// Old chips go back to the gold first, so the bank's part is reckoned on all the person has. With
// a ticket of 1,000, 300 chips and 200 gold, the bank is asked for 500. The seat stays hidden
// until open_round().
void DeathMatch::sell_first_ticket(Seat &seat) {
    table.move(seat.chips, seat.person.gold, seat.chips);
    table.move(table.lobby.banks.gold, seat.person.gold, ticket() - seat.person.gold);
    table.move(seat.person.gold, seat.chips, ticket());
    seat.hidden = true;
    table.show_chair(seat);
}

void DeathMatch::before_round(Then go_on) {
    // Further hands of a round go straight through. Once the match is over `go_on` is dropped, so
    // no further round begins.
    if (phase == Phase::filling)
        fill(std::move(go_on));
    else if (phase == Phase::between_rounds)
        open_round(std::move(go_on));
    else if (phase != Phase::over)
        go_on();
}

// Calls itself after a pause for each newcomer, until invite() returns null because no chair is
// free. Then the countdown is announced and the round opened after it.
void DeathMatch::fill(Then go_on) {
    if (Seat *newcomer = table.invite()) {
        sell_first_ticket(*newcomer);
        table.tell(waiting());
        return table.after(1, [=, this] { fill(go_on); });
    }
    phase = Phase::between_rounds;
    table.tell(R_DMREADY<1>{1, "", std::max(1, table.ms(countdown_ms)), 0, table.room.seats, table.room.seats});
    table.after(countdown_ms / 1000. + .3, [=, this] { open_round(go_on); });
}

void DeathMatch::open_round(Then go_on) {
    auto seats = table.seated();
    phase = Phase::playing;
    hands_left = hands;
    for (Seat *seat : seats)
        seat->hidden = false;
    table.tell(room_info());
    table.tell(R_DMROUND<1>{round_step, round, 2'000, Money::of(table.room.ante)});
    if (!seats.empty())
        table.tell(R_DMSUNSELECTION<1>{dealer_step, table.chance.of(seats)->user(), 0});
    table.after(2.4, std::move(go_on));
}

// ---- the end of a round

void DeathMatch::after_round(Then go_on) {
    const auto seats = table.seated();
    const auto with_chips = std::ranges::count_if(seats, [](Seat *seat) { return seat->amount() > 0; });
    // With three hands to a round the first two merely go on and the third settles. It settles
    // earlier if no more than one person has chips left. An empty table has no winner and goes on
    // too.
    if (phase != Phase::playing || (--hands_left > 0 && with_chips > 1) || !settle_round())
        return go_on();
    table.after(result_ms / 1000. + .6, [=, this] { round == last_round ? crown(go_on) : offer_tickets(go_on); });
}

Seat *DeathMatch::settle_round() {
    const auto seats = table.seated();
    if (seats.empty())
        return nullptr;
    // A champion set by order wins if seated; otherwise the most chips do, and among equals the
    // lowest serial.
    Seat *winner = table.at(champion) ? table.at(champion) : *std::ranges::max_element(seats, {}, &Seat::amount);
    st_DM_RESULTDATA won{winner->user()};
    // The sum is what the winner gains, not what he holds. With 100 given up, 700 of his own and
    // losers with 200 and 100, it is 400 and he ends with 1,100.
    int64_t sum = table.move(given_up, winner->chips, given_up);
    for (Seat *loser : seats)
        if (loser != winner) {
            const int64_t taken = table.move(loser->chips, winner->chips, loser->chips);
            won.lGETS.push_back({loser->serial, Money::of(taken)});
            sum += taken;
        }
    // Some tables show zero here; the chips have moved and the prize is counted all the same.
    won.stWINMONEY = Money::of(table.manners.unread_empty ? 0 : sum);
    won.stMONEY = Money::of(winner->amount());
    prizes[winner->serial] += sum;
    // The sum given up has just been paid out, so greet() has nothing more to show of it.
    plate = -1;
    table.tell(R_DMRESULTINFO<1>{step(result_step), table.ms(result_ms), {won}});
    return winner;
}

// ---- the re-buy

Said DeathMatch::offer(const Seat &seat) const {
    // Only the missing part is paid: with a ticket of 2,000 and 500 in chips the cost is 1,500.
    // The button is on only if the gold covers it.
    const int64_t cost = ticket() - seat.amount();
    return R_DMREBUYIN<1>{.nROUND = round,
                          .stMYMONEY = Money::of(seat.person.gold),
                          .nBUYINBTN = seat.person.gold >= cost,
                          .stBUYIN = Money::of(ticket()),
                          .stANTE = Money::of(table.room.ante),
                          .szMSG = fmt::format("Bỏ cuộc sẽ mất {}% giá vé.", forfeit_share),
                          .nREMAINSEC = offer_ms,
                          .stMYCURBUYIN = Money::of(seat.amount()),
                          .stNEEDBUYIN = Money::of(cost)};
}

// Who has a ticket's worth already is not asked, and takes the rest home.
void DeathMatch::offer_tickets(Then go_on) {
    // Round and ante move on before anything is reckoned, so the offers are for the coming round.
    // `go_on` waits in `decided` until close_offers() has run.
    ++round;
    table.room.ante *= 2;
    phase = Phase::between_rounds;
    decided = std::move(go_on);
    R_DMREBUYINTURN<1> turn{step(re_buy_step), offer_ms};
    for (Seat *seat : table.seated()) {
        if (seat->amount() >= ticket()) {
            table.move(seat->chips, seat->person.gold, seat->amount() - ticket());
            table.tell(R_DMREBUYINDONE<1>{0, seat->user(), Money::of(seat->amount())});
            continue;
        }
        // The bank adds what chips and gold together lack for a ticket, so opponents, and players
        // at a generous table, can pay.
        if (!seat->player || table.generous)
            table.move(table.lobby.banks.gold, seat->person.gold, ticket() - seat->amount() - seat->person.gold);
        deciding.insert(seat->serial);
        turn.lUSERS.push_back(seat->user());
        table.tell(*seat, offer(*seat));
    }
    table.tell(turn);
    for (const int serial : deciding) {
        const bool asked = table.at(serial)->player;
        const bool buys = asked ? table.generous : !quitters.contains(serial);
        const double wait = asked ? offer_ms / 1000. + 1 : table.pace * table.chance.roll(15, 50) / 10;
        // The number of this set of offers is captured by value. close_offers() raises the
        // counter, so a timer left over from an earlier set does nothing, even if the same serial
        // is being asked again.
        table.after_exactly(wait, [=, this, offer = offers] {
            if (offer == offers)
                decide(serial, buys);
        });
    }
    // With nobody to ask, decide() would not be called and the match would stand still.
    if (deciding.empty())
        close_offers();
}

void DeathMatch::answer(Seat &seat, const S_REQ_DMREBUYIN<1> &request) {
    // This only records the complaint. decide() still runs, and as the payment fails there, the
    // seat counts as having quit.
    if (request.nREQCODE == 1 && deciding.contains(seat.serial) && seat.person.gold < ticket() - seat.amount())
        table.complain("a ticket was bought that was not on offer");
    decide(seat.serial, request.nREQCODE == 1);
}

void DeathMatch::decide(int serial, bool buys) {
    // Erasing doubles as the check: a second answer, a late timer or somebody who was not asked
    // ends here.
    if (!deciding.erase(serial))
        return;
    if (Seat *seat = table.at(serial)) {
        const int64_t cost = ticket() - seat->amount();
        if (buys && pay(seat->person.gold, seat->chips, cost))
            ++re_buys[serial];
        else
            having_quit.insert(serial);
        table.tell(R_DMREBUYINDONE<1>{0, seat->user(), Money::of(seat->amount())});
    }
    // Outside the test for a seat, so that somebody who vanished while deciding does not keep the
    // offers open.
    if (deciding.empty())
        close_offers();
}

// Raising the counter silences timers still running. Each quitter then pays a tenth of a ticket
// from his gold into `given_up`, which goes to the next round's winner. The plate lies at the
// first quitter's serial and stays there until a round is settled.
void DeathMatch::close_offers() {
    ++offers;
    R_DMREBUYINCNT<3> counts;
    R_DMGIVEUPBUYIN<1> left{step(give_up_step), {}, table.ms(1'000)};
    for (Seat *seat : table.seated()) {
        counts.lUSERS.push_back({seat->user(), re_buys[seat->serial]});
        if (!having_quit.contains(seat->serial))
            continue;
        plate = plate < 0 ? seat->serial : plate;
        const int64_t forfeit = table.move(seat->person.gold, given_up, ticket() * forfeit_share / 100);
        left.lBUYINS.push_back({seat->serial, plate, Money::of(table.manners.unread_empty ? 0 : forfeit)});
    }
    left.stTOTALMONEY = Money::of(given_up);
    if (const int id = id_in<R_DMREBUYINCNT>(table.room.family))
        table.tell({id, bytes_of(counts)});
    if (!left.lBUYINS.empty())
        table.tell(left);
    // Quitters leave only after the pause, so clients can still match the message to their chairs.
    // If fewer than two remain, the round is settled at once and the last one crowned.
    table.after(left.lBUYINS.empty() ? 1.5 : 3, [this] {
        for (const int serial : std::exchange(having_quit, {}))
            if (Seat *seat = table.at(serial))
                table.send_out(*seat);
        if (table.seated().size() < 2 && settle_round())
            return crown(std::exchange(decided, {}));
        // The member is emptied before the call, so whatever runs inside it may store a new
        // continuation there.
        std::exchange(decided, {})();
    });
}

// ---- the end

void DeathMatch::crown(Then go_on) {
    // Lists those who have chips, which after settle_round() means the winner. The prize is the
    // sum of his gains over all rounds, not the chips he holds.
    R_DMWINNER<1> result{step(winner_step), {}, 1'000, table.ms(ceremony_ms)};
    for (Seat *seat : table.seated())
        if (seat->amount() > 0)
            result.lWINNERS.push_back({seat->user(), Money::of(prizes[seat->serial]), Money::of(seat->amount()),
                                       seat->person.photo, seat->person.sex, Money::of(prizes[seat->serial])});
    table.tell(result);
    table.after(ceremony_ms / 1000. + .3, [=, this] {
        end();
        go_on();
    });
}

// All go home; at a generous table they begin again.
void DeathMatch::end() {
    // The ante is restored before arrange(), which takes the current one as its first. At a
    // generous table arrange() also replaces the phase; elsewhere it stays `over` and keeps
    // before_round() from starting another round. Must run between rounds, as send_out() does not
    // accept a playing seat.
    phase = Phase::over;
    prizes.clear();
    re_buys.clear();
    table.room.ante = first_ante;
    if (table.generous)
        return arrange(1, hands);
    for (Seat *seat : table.everybody())
        table.send_out(*seat);
}

} // namespace peer
