/*
 * Leads a game of Mau Binh from the deal through the arranging to the collecting of the cards. The
 * path is begin, start_arranging, then submit for each player or the end of count_down, then
 * collect, and last compare. The step in now decides which requests count, so it is set before a
 * timer is started or a message sent that depends on it. The hands are keyed by serial and hold
 * the players of the current round; an entry must exist before the code that uses at() runs.
 */
#include "peer/tables/maubinh/referee.hpp"

// From the deal until the cards are in; the rest is in results.cpp.

namespace peer {
namespace {

using enum GAME_STEP_05;
using namespace maubinh;

constexpr int flight_ms = 240, pause_ms = 45, look_ms = 1'900;
constexpr double thinking = 11, time_to_report = 1.5; // seconds

const Referees<MauBinhReferee> known({.family = 5,
                                      .guide_button = int(BTN_IDX_05::_BTN_HELP),
                                      .buttons = {int(BTN_IDX_05::_BTN_AUTO_SET)},
                                      .first_profile_button = int(BTN_IDX_05::_BTN_LIKE)});

const TableOrder time_order(
    "time", "SECONDS for arranging, from the next game on",
    [](Table &table, Words &words) { referee_of<MauBinhReferee>(table).time_to_arrange = int(words.number()); }, 5);

} // namespace

MauBinhReferee::MauBinhReferee(Table &t) : Referee(t) {
    table.on(this, &MauBinhReferee::submitted);
    table.on(this, &MauBinhReferee::reported);
    table.on(this, &MauBinhReferee::switched_auto);
    table.on(this, &MauBinhReferee::stand_up);
}

Arrangement MauBinhReferee::seen_by(const Seat &viewer, int serial) const {
    const Hand &hand = hands.at(serial);
    Arrangement cards = hand.cards;
    // The first open cards are visible to others: with open at 3, slots 0 to 2 show and the rest
    // become hidden_card. The owner sees everything. This works on a copy, so the hand itself
    // stays whole.
    if (viewer.serial != serial)
        std::fill(cards.begin() + hand.open, cards.end(), hidden_card);
    return cards;
}

void MauBinhReferee::begin() {
    for (const Seat *player : table.playing()) {
        // The lookup by serial creates the player's entry, which makes him part of this round for
        // all that follows.
        std::ranges::copy(table.deck.draw(player->serial, slot_count), hands[player->serial].cards.begin());
        table.show_chair(*player);
    }
    // The sun goes to the next higher serial and wraps round at the end. With players 2, 4 and 7
    // it passes from 4 to 7 and then to 2. It needn't find its former holder, who may have left.
    const auto next = hands.upper_bound(sun);
    sun = (next == hands.end() ? hands.begin() : next)->first;
    table.tell(R_05_CURRENTSUN{seat(sun).user()});

    now = IS_DIVIDE_WAIT;
    // The wait covers the cards set off one after another, the flight of the last and a look at
    // them. With four players each slot adds 4 * 45 = 180 ms.
    const int ms = slot_count * int(hands.size()) * pause_ms + flight_ms + look_ms;
    table.tell_each([&](const Seat &to) {
        R_05_DIVIDE deal{int(IS_DIVIDE), table.ms(ms)};
        // Every player is listed with the same times, but the cards are filled in only for the one
        // who receives the message; the others' lists are empty.
        for (const auto &[serial, hand] : hands)
            deal.lUSERS.push_back(
                {seat(serial).user(),
                 {time(EM_TIME_05::CARD_MOVE, flight_ms), time(EM_TIME_05::CARD_MOVE_DELAY, pause_ms)},
                 to_wire(serial == to.serial ? Cards(hand.cards) : Cards())});
        return deal;
    });
    table.after(ms / 1000., [this] { start_arranging(); });
}

void MauBinhReferee::start_arranging() {
    now = IS_MAKE;
    seconds_left = time_to_arrange;
    table.tell_each([&](const Seat &to) -> Said {
        // A watcher has no entry in hands, so he gets the step and the time without cards.
        if (!to.playing)
            return R_05_GAMESTEP{int(now), seconds_left * 1'000};
        return R_05_MODSTART{int(now), seconds_left * 1'000, to_wire(hands.at(to.serial).cards)};
    });
    for (Seat *player : table.playing())
        table.ask(*player, seconds_left, player->player ? 1 : thinking);
    count_down(table.rounds);
}

// A chain of single seconds, each starting the next. It ends by itself when the step has moved on
// or another round has begun; otherwise a tick left over from an earlier game would shorten this
// one.
void MauBinhReferee::count_down(int round) {
    table.after_exactly(1, [this, round] {
        if (now != IS_MAKE || round != table.rounds)
            return;
        // Starting at 2, the ticks leave 1, 0 and -1, so the cards are collected after the third
        // second.
        if (--seconds_left >= 0) // a second of grace
            return count_down(round);
        collect();
    });
}

// A client that plays automatically makes the moves itself.
void MauBinhReferee::act(Seat &player) {
    if (now != IS_MAKE || hands.at(player.serial).submitted)
        return;
    const Arrangement best = best_arrangement(hands.at(player.serial).cards);
    // A player without a client is played here at once. One who is present merely gets the
    // suggestion, and his hand counts as submitted when his client sends it back.
    if (!player.present())
        return submit(player, best);
    table.tell(player, R_05_AUTOSET{player.automatic}); // an order may have switched it on
    table.tell(player, R_05_AUTOJOKBO{player.user(), 0, to_wire(best)});
}

// The table asks only once a game; a client that has come back since has lost the suggestion.
void MauBinhReferee::switched_auto(Seat &player, const S_05_REQ_AUTOSET &) {
    // While the question is open nothing is done here, so that the suggestion isn't sent twice.
    if (player.automatic && player.playing && !player.asked())
        act(player);
}

// False means that the word isn't one of this game's moves. "keep" hands the cards in as they lie,
// "best" rearranges them first.
bool MauBinhReferee::obey(Seat &player, Words &words) {
    const std::string how = words.word();
    if (how != "keep" && how != "best")
        return false;
    const Arrangement &dealt = hands.at(player.serial).cards;
    submit(player, how == "keep" ? dealt : best_arrangement(dealt));
    return true;
}

void MauBinhReferee::submit(Seat &player, const Arrangement &cards) {
    Hand &hand = hands.at(player.serial);
    hand.cards = cards;
    hand.submitted = true;
    table.answered(player);
    table.tell(R_05_SETJOKBO{player.user()});
    if (std::ranges::all_of(hands, [](const auto &entry) { return entry.second.submitted; })) {
        // Leaving IS_MAKE stops the countdown at its next tick, so collect isn't called a second
        // time from there. It also shuts out further submissions during the short wait.
        now = IS_MAKE_WAIT;
        table.after(.6, [this] { collect(); });
    }
}

std::optional<Arrangement> MauBinhReferee::own_cards(Seat &player, const List<st05_BCARD> &list) {
    Holding_05 sent;
    sent.take(list);
    const auto hand = hands.find(player.serial);
    // The order is the player's choice, but the cards must be the very ones he holds: one that is
    // swapped, doubled or missing fails. Someone without a hand fails as well, so a result also
    // proves that hands has his entry.
    if (list.size() == slot_count && hand != hands.end() && std::ranges::is_permutation(sent.cards, hand->second.cards))
        return sent.cards;
    table.complain("these are not the cards that were dealt");
    return {};
}

// One that comes too late has crossed the end of the time.
void MauBinhReferee::submitted(Seat &player, const S_05_SETJOKBO &request) {
    if (now != IS_MAKE || (player.playing && hands.at(player.serial).submitted))
        return;
    const auto cards = own_cards(player, request.lCARDS);
    // Lines out of order leave the hand open, so the player can send another. The whim of refusing
    // comes last and thus strikes only a hand that would have been accepted.
    if (cards && out_of_order(*cards))
        table.complain("lines that are out of order were handed in");
    else if (cards && !table.refuses(player, R_05_MESSAGE{"Bài chưa được nhận.", 1}))
        submit(player, *cards);
}

void MauBinhReferee::collect() {
    // From here on reports are taken and submissions are not.
    now = IS_CARDINFO;
    for (const auto &[serial, hand] : hands)
        if (!hand.submitted)
            table.tell(R_05_SETJOKBO{seat(serial).user(), 1});
    table.step(int(now), table.ms(int(time_to_report * 1'000)));
    // The wait follows the table's pace but doesn't fall below half a second: at a pace of .2 it
    // would be .3 and becomes .5. This leaves clients time to report.
    table.after_exactly(std::max(.5, time_to_report * table.pace), [this] { compare(); });
}

void MauBinhReferee::reported(Seat &player, const S_05_CARDINFO &request) {
    const auto cards = now == IS_CARDINFO ? own_cards(player, request.lCARD) : std::nullopt;
    if (!cards)
        return;
    Hand &hand = hands.at(player.serial);
    hand.reported = true;
    // A hand that was submitted stays as it was; the report just confirms it. For one that wasn't,
    // the report supplies the order in which the cards lay when the time ran out.
    if (!hand.submitted)
        hand.cards = *cards;
}

void MauBinhReferee::stand_up(Seat &player, const S_03_REQ_STANDUP &) {
    if (!player.playing)
        return table.stand_up(player);
    // A player can't leave his hand in the middle of a round, so the wish is noted and shown on
    // his chair. A watcher stands up at once.
    player.standing_up = true;
    table.show_chair(player);
}

void MauBinhReferee::snapshot(Seat &to) {
    // Time left has a meaning only while arranging; in other steps 0 is sent.
    R_05_GAMESTATE state{int(now), now == IS_MAKE ? seconds_left * 1'000 : 0, seat(sun).user()};
    for (const auto &[serial, hand] : hands) {
        const Jokbo_05 special = hand.instant.value_or(Jokbo_05{});
        state.lUSERSTATE.push_back(st05_STATE_PLAYER{.stUSER = seat(serial).user(),
                                                     .nISPLAYER = 1,
                                                     .nEXITBOOKING = seat(serial).leaving,
                                                     .nSET = hand.submitted,
                                                     .nJOKBO = special.grade,
                                                     .nMULTI = special.multi,
                                                     .nMAUBINH = hand.instant.has_value(),
                                                     .stRESULTMONEY = Money::of(hand.total),
                                                     .lCARDS = to_wire(seen_by(to, serial))});
    }
    // Some tables announce the arranging before the state that it belongs to. The message is the
    // one from start_arranging, with the seconds that are left now.
    if (table.manners.turn_first && now == IS_MAKE && to.playing)
        table.tell(to, R_05_MODSTART{int(now), state.nTIME, to_wire(hands.at(to.serial).cards)});
    table.tell(to, state);
    table.tell(to, R_05_CURRENTSUN{seat(sun).user()});
    // A result that is still on display is sent last, after the state it builds on.
    if (on_show)
        table.tell(to, *on_show);
}

void MauBinhReferee::clear() {
    now = IS_STOP;
    // Emptied so that the next deal starts with its own players alone. The sun is kept, as the
    // next round passes it on from there.
    hands.clear();
    on_show.reset();
    table.step(int(IS_STOP_WAIT));
    table.step(int(IS_STOP));
}

} // namespace peer
