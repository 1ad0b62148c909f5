/*
 * Settles a game once the cards are in: it moves antes between the seats and tells the table in
 * timed stages. compare fixes the hands and starts a chain in which show gives the next stage to
 * the table's timer: instant wins if somebody has one, then the three lines, all-kills, fees, the
 * best seat's prize and the totals. pay keeps one stage's ledger beside the running totals in
 * hands. The messages are built from both, so a stage pays first and reports afterwards.
 */
#include "peer/tables/maubinh/referee.hpp"

// Instant wins, the three lines, all-kills and the result.

namespace peer {
namespace {

using enum GAME_STEP_05;
using enum EM_TIME_05;
using namespace maubinh;

// Milliseconds. Messages carry some of them, and sums of them say how long a stage lasts: the
// instant wins take 800 + 1200 * 11 / 2 + 1000 = 8400.
constexpr int open_ms = 800, move_ms = 1'000, label_ms = 1'200, line_ms = 3'600, kill_ms = 900, result_ms = 700;
constexpr int antes_for_a_kill = 3;

int result_code(int64_t won) {
    return int(won > 0 ? _emRESULT::_R_WIN : won < 0 ? _emRESULT::_R_LOSE : _emRESULT::_R_TIE);
}

} // namespace

// Cards neither submitted nor reported are arranged first, because failed and instant are judged
// on the final order and all later stages rely on both.
void MauBinhReferee::compare() {
    table.before_result();
    for (auto &[serial, hand] : hands) {
        if (!hand.submitted && !hand.reported)
            hand.cards = best_arrangement(hand.cards);
        hand.failed = out_of_order(hand.cards);
        hand.instant = instant_win(hand.cards);
        table.tell(seat(serial), R_05_CARDINFO{to_wire(hand.cards), hand.failed});
    }
    if (std::ranges::any_of(hands, [](const auto &entry) { return entry.second.instant.has_value(); }))
        pay_instant_wins();
    else
        pay_line(0);
}

// Books the amount that table.move returns, not the antes asked for, with opposite signs for the
// two sides. The entry {one, one} gathers the net over all opponents: who wins 2000 from one and
// loses 1000 to another has 1000 there.
void MauBinhReferee::pay(Pairs &paid, int winner, int loser, int antes) {
    const int64_t amount = table.move(seat(loser).money(), seat(winner).money(), table.room.ante * antes);
    for (const auto &[one, other, won] : {std::tuple{winner, loser, amount}, {loser, winner, -amount}}) {
        paid[{one, other}] += won;
        paid[{one, one}] += won;
        hands.at(one).total += won;
        seat(one).gain += won;
    }
}

// Instant winners stay out of the lines, so a pair with one of them gives 0. A hand in order beats
// a failed one in every line (1 - 0), and two failed ones tie.
int MauBinhReferee::outcome(int serial, int other, int line) const {
    const Hand &a = hands.at(serial), &b = hands.at(other);
    if (a.instant || b.instant)
        return 0;
    if (a.failed || b.failed)
        return b.failed - a.failed;
    return compare_lines(line_in(a.cards, line), line_in(b.cards, line));
}

// Leaves out nWINLOSE and stRESULTMONEY, which depend on the stage and on who looks; the `part`
// functions fill in what they need.
st05_RESULT_PART MauBinhReferee::entry(int serial, int line) {
    const Hand &hand = hands.at(serial);
    const Jokbo_05 jokbo = hand.instant.value_or(hand.failed ? Jokbo_05{} : grade_line(hand.cards, line));
    return {.stUSER = user(serial),
            .nJOKBO = jokbo.grade,
            .nMULTI = jokbo.multi,
            .nSETFAILED = hand.failed,
            .nMAUBINH = hand.instant.has_value(),
            .stRESULTTOTAL = Money::of(hand.total),
            .stHAVEMONEY = have(serial)};
}

// `part` gives the entry of a seat as another one sees it. Line -1 shows the instant wins only.
R_05_RESULTPART MauBinhReferee::line_message(GAME_STEP_05 step, int ms, int line,
                                             const std::function<st05_RESULT_PART(int, int)> &part) {
    R_05_RESULTPART message{unread(int(step)), table.ms(ms), line < 0};
    for (auto &[serial, hand] : hands) {
        const Cards shown = hand.instant ? Cards(hand.cards) : line < 0 ? Cards() : line_in(hand.cards, line);
        // Where the next line starts is also the number of cards in the lines shown so far. An
        // instant winner's cards lie open at once.
        hand.open = hand.instant ? slot_count : std::min(slot_count, first_slot(line + 1));
        message.lCARDS.push_back({user(serial), 0, to_wire(shown)});
        st05_RESULT_PARTINFO record{user(serial),
                                    {time(CARD_OPEN, open_ms), time(MONEY_MOVE, move_ms), time(JOKBO_VIEW, label_ms)},
                                    unread(hand.failed),
                                    hand.instant.has_value()};
        // The seat itself is among the others; for a line, `part` then finds its net in the
        // {serial, serial} entry.
        for (const auto &[other, theirs] : hands)
            record.lWINLOSE.push_back(part(other, serial));
        message.lWINLOSE.push_back(record);
    }
    return message;
}

void MauBinhReferee::show(GAME_STEP_05 step, const Said &message, int ms, Then next) {
    now = step;
    on_show = message;
    table.tell(message);
    table.after(ms / 1000., std::move(next));
}

void MauBinhReferee::pay_instant_wins() {
    constexpr int ms = open_ms + label_ms * 11 / 2 + move_ms;
    Pairs paid;
    for (const auto &[winner, hand] : hands)
        for (const auto &[loser, theirs] : hands)
            if (hand.instant && !theirs.instant)
                pay(paid, winner, loser, hand.instant->multi);
    // The totals can serve as this stage's results because nothing has been paid before it. The
    // sign goes into nWINLOSE, the bare amount into stRESULTTOTAL.
    const auto part = [this](int serial, int) {
        st05_RESULT_PART one = entry(serial, 0);
        one.nWINLOSE = result_code(hands.at(serial).total);
        one.stRESULTTOTAL = Money::of(std::abs(hands.at(serial).total));
        return one;
    };
    // With fewer than two ordinary hands there is no pair left to compare, so the lines and the
    // all-kills are skipped.
    const bool lines_follow = std::ranges::count_if(hands, [](auto &entry) { return !entry.second.instant; }) >= 2;
    show(IS_MAUBINH, line_message(IS_MAUBINH, ms, -1, part), ms,
         [this, lines_follow] { lines_follow ? pay_line(0) : finish(); });
}

void MauBinhReferee::pay_line(int line) {
    Pairs paid;
    bool big = false;
    for (const auto &[winner, hand] : hands) {
        big |= big_grade(entry(winner, line).nJOKBO);
        for (const auto &[loser, theirs] : hands)
            if (outcome(winner, loser, line) > 0)
                pay(paid, winner, loser, grade_line(hand.cards, line).multi);
    }
    // A pair without an entry reads as 0 and so as a tie. Capturing by reference works because
    // line_message calls this before pay_line returns.
    const auto part = [&](int serial, int viewer) {
        st05_RESULT_PART one = entry(serial, line);
        one.nWINLOSE = result_code(paid[{serial, viewer}]);
        one.stRESULTMONEY = Money::of(paid[{serial, viewer}]);
        return one;
    };
    const int ms = line_ms + (big ? label_ms * 3 / 2 : 0);
    show(step_of_line(line), line_message(step_of_line(line), ms, line, part), ms,
         [this, line] { line + 1 < line_count ? pay_line(line + 1) : pay_all_kills(); });
}

// A hand in order also kills a failed one, as outcome lets it win all three lines.
void MauBinhReferee::pay_all_kills() {
    constexpr int ms = 5 * kill_ms + move_ms / 2;
    Pairs paid;
    for (const auto &[winner, hand] : hands)
        for (const auto &[loser, theirs] : hands)
            if (outcome(winner, loser, 0) > 0 && outcome(winner, loser, 1) > 0 && outcome(winner, loser, 2) > 0)
                pay(paid, winner, loser, antes_for_a_kill);
    // This test must come before share and the loop below, whose lookups add zero entries to paid.
    if (paid.empty())
        return finish();

    const auto share = [&](int serial, int from) {
        return st05_ALLKILL{user(serial), Money::of(paid[{serial, from}]), Money::of(hands.at(serial).total),
                            unread(have(serial))};
    };
    R_05_RESULTALLKILL message{int(IS_RESULT_ALLKILL), table.ms(ms)};
    for (const auto &[serial, hand] : hands) {
        st05_RESULT_ALLKILL own{user(serial), {time(JOKBO_VIEW, kill_ms), time(MONEY_MOVE, move_ms)}};
        for (const auto &[other, theirs] : hands)
            if (const int64_t won = paid[{serial, other}]; other != serial && won != 0)
                (won > 0 ? own.lKILL : own.lKILLED).push_back(share(other, serial));
        own.nKILL = unread(!own.lKILL.empty());
        own.nKILLED = unread(!own.lKILLED.empty());
        message.lUSER.push_back(own);
        if (own.lKILLED.empty())
            continue;
        message.lKILLINFO.push_back(share(serial, serial));
        message.lKILLINFO.back().lTOUSER = own.lKILLED;
    }
    show(IS_RESULT_ALLKILL, message, ms, [this] { finish(); });
    on_show.reset(); // it adds to totals that a newcomer has not seen
}

void MauBinhReferee::finish() {
    for (auto &[serial, hand] : hands) {
        const int64_t fee = table.take_fee(seat(serial).money(), hand.total);
        hand.total -= fee;
        seat(serial).gain -= fee;
    }
    // Compares the totals after the fees. Among equal ones the lowest serial is taken, as the map
    // is sorted by it.
    const auto best = std::ranges::max_element(hands, {}, [](const auto &entry) { return entry.second.total; });
    // `before` is read while the callback is being made, ahead of anything won does, so the
    // difference in the callback is the prize.
    table.won(best->first, [this, serial = best->first, before = seat(best->first).amount()] {
        const int64_t prize = seat(serial).amount() - before;
        hands.at(serial).total += prize;
        show_result();
    });
}

void MauBinhReferee::show_result() {
    constexpr int ms = result_ms * 5 / 2 + 2'500;
    R_05_RESULT message{int(IS_RESULT_TOTAL), table.ms(ms)};
    for (const auto &[serial, hand] : hands)
        message.lUSER.push_back({user(serial),
                                 {time(JOKBO_VIEW, result_ms)},
                                 have(serial),
                                 hand.instant.has_value(),
                                 hand.failed,
                                 Money::of(hand.total)});
    show(IS_RESULT_TOTAL, message, ms, [this] { table.round_over(); });
}

} // namespace peer
