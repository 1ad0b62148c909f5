/*
 * Runs a round of Xi To: antes and first cards, the choice of one card to open, then further cards
 * with a round of betting after each, and the result. deal_card() is the hub: it deals the next
 * card and starts the betting, or goes to show_down() when one seat is left or all cards are out.
 * Hands and bets are indexed by serial. What a viewer may know is decided in cards_seen_by(),
 * which compares now with the steps, so now must be set before a message with cards is built.
 */
#include "peer/tables/xito/referee.hpp"
#include "peer/tables/poker/pots.hpp"

namespace peer {

using enum GAME_STEP_04;
using enum CMOVE_TYPE_04;

static constexpr int hidden = 53, in_the_hand = 11;
static constexpr int drop_ms = 150, flight_ms = 300, stagger_ms = 80, choice_seconds = 7;
static constexpr double time_to_squeeze = 2;

static const Referees<XitoReferee> xito({.family = 4,
                                         .guide_button = int(BUTTONLIST_04::BTN_HELP),
                                         .buttons = {0, 1, 2, 5, 6, 30},
                                         .first_profile_button = int(BUTTONLIST_04::BTN_LIKE)});

// The grades have one place more than PokerHand, for a straight whose first card has number 1. A
// plain straight keeps its number, this one gets the next, and everything above a straight moves
// up by one as well.
GRADE_POINT_04 grade_of(const HandRank &rank) {
    const bool mountain = rank.hand == PokerHand::straight && card_number(rank.cards()[0]) == 1;
    return GRADE_POINT_04(int(rank.hand) + (mountain || rank.hand > PokerHand::straight));
}

static st04_CARD wire_card(int card, bool marked = false) {
    if (card == hidden)
        return {hidden, hidden};
    return {card_number(card), card_suit(card), marked ? in_the_hand : 0};
}

// Six cards take 150 + 300 + 6 * 80 = 930 ms, plus half a second of rest: 1.43 seconds.
static double deal_seconds(size_t cards) { return (drop_ms + flight_ms + stagger_ms * double(cards)) / 1000 + .5; }

XitoReferee::XitoReferee(Table &t) : Referee(t) {
    table.on(this, &XitoReferee::chose);
    table.on(this, &XitoReferee::betted);
    table.on(this, &XitoReferee::offer_auto);
    table.on(this, &XitoReferee::choose_auto);
}

// Where now is set without this, the step travels inside the message that follows.
void XitoReferee::step(GAME_STEP_04 next, int ms) {
    now = next;
    table.step(int(next), ms);
}

// What table.move reports as moved is what counts, both for the gain and for the caller.
int64_t XitoReferee::put_in(Seat &seat, int64_t amount) {
    amount = table.move(seat.money(), table.pot, amount);
    seat.gain -= amount;
    return amount;
}

// put covers the whole round and street only the current one, so the two differ once later cards
// are dealt.
st04_USERBET XitoReferee::bet_data(const Seat &seat, int64_t chips) const {
    return {.stUSER = seat.user(),
            .stBET = unread(Money::of(betting.seats[seat.serial].put)),
            .stRACE = Money::of(betting.seats[seat.serial].street),
            .stHAVEMONEY = seat.have(seat.gain),
            .stCHIPMONEY = Money::of(chips)};
}

// ---- who sees what

std::vector<int> XitoReferee::cards_seen_by(int viewer, int serial) const {
    std::vector<int> cards = hands[serial].cards;
    // One's own cards are always known. Others' are shown in full only at the showdown, when at
    // least two are left and the seat hasn't folded.
    if (viewer == serial || (now >= IS_OPEN && betting.left() > 1 && betting.seats[serial].in()))
        return cards;
    // Before the choices are opened all are hidden. Afterwards the last of the first cards and the
    // later ones are open, except the very last. With, say, three first cards and seven in all,
    // places 0, 1 and 6 stay hidden and 2 to 5 are seen.
    for (size_t order = 0; order < cards.size(); order++)
        if (now < IS_CHOICE_OPEN || order + 1 < first_cards() || order + 1 == all_cards())
            cards[order] = hidden;
    return cards;
}

HandRank XitoReferee::open_rank(int serial) const {
    // No seat has serial -1, so this is the view of a stranger: only the open cards count.
    std::vector<int> cards = cards_seen_by(-1, serial);
    std::erase(cards, hidden);
    return best_hand(cards);
}

List<st04_CARD> XitoReferee::wire_cards(const Seat &to, int serial) const {
    const std::vector<int> seen = cards_seen_by(to.serial, serial);
    const HandRank rank = best_hand(hands[serial].cards);
    // Cards that form the hand are marked only for a viewer who sees all of them; otherwise the
    // marks would give away what the hidden ones are.
    const bool marks = seen == hands[serial].cards && rank.hand > PokerHand::high;
    List<st04_CARD> cards;
    for (int card : seen)
        cards.push_back(wire_card(card, marks && std::ranges::count(rank.made(), card)));
    return cards;
}

List<st04_DIVIDCARD> XitoReferee::dealt(const Seat &to, CMOVE_TYPE_04 how) const {
    List<st04_DIVIDCARD> all;
    for (const Seat *seat : table.playing()) {
        if (!betting.seats[seat->serial].in())
            continue;
        const std::vector<int> &cards = hands[seat->serial].cards;
        // The grade follows the same rule as the marks: it is sent as 0 if a card is hidden from
        // the receiver.
        const bool known = cards_seen_by(to.serial, seat->serial) == cards;
        all.push_back(st04_DIVIDCARD{.stUSER = seat->user(),
                                     .nLIVE = unread(1),
                                     .nMOVETYPE = int(how),
                                     .nMOVE_FRONT = table.ms(drop_ms),
                                     .nMOVE_TIME = table.ms(flight_ms),
                                     .nDELAY_TIME = table.ms(stagger_ms),
                                     .lCARDS = wire_cards(to, seat->serial),
                                     .nJOKBO = known ? int(grade_of(best_hand(cards))) : 0});
    }
    return all;
}

// ---- the first cards

void XitoReferee::begin() {
    // Sized by chairs and not by players, so a serial can serve as an index; empty chairs hold 0.
    std::vector<int64_t> stacks(table.room.seats);
    for (Seat *seat : table.playing())
        stacks[seat->serial] = seat->amount();
    betting = {stacks, table.room.ante};
    betting.direction = 1;
    hands.assign(stacks.size(), {});
    street = 0;
    // The dealer moves on from the last round's, which needs the new betting to know who plays.
    // sun starts there too, and deal_card() moves it later.
    sun = dealer = betting.after(dealer);

    step(IS_READY);
    table.tell(R_04_CURRENTSUN{player(dealer).user()});
    now = IS_DIVIDE;
    List<st04_USERBET> antes;
    for (Seat *seat : table.playing()) {
        // put_in() runs before bet_data() is entered, so the entry already shows the money without
        // the ante.
        antes.push_back(bet_data(*seat, put_in(*seat, betting.blind(seat->serial, table.room.ante))));
        hands[seat->serial].cards = table.deck.draw(seat->serial, int(first_cards()));
    }
    table.tell_each([&](const Seat &to) {
        return R_04_GAMESTART{.nSTEP = unread(int(now)),
                              .stSUNUSER = player(sun).user(),
                              .stANTE = unread(Money::of(table.room.ante)),
                              .stTOTAL = Money::of(betting.pot()),
                              .lUSRBET = antes,
                              .lDIVIDUSERCARD = dealt(to, CMOVETYPE_DIVIDE)};
    });
    table.after(deal_seconds(antes.size() * first_cards()), [this] { ask_choices(); });
}

void XitoReferee::ask_choices() {
    step(IS_CHOICE, choice_seconds * 1000);
    for (Seat *seat : table.playing())
        table.ask(*seat, choice_seconds);
}

// Requests that come at the wrong time are dropped in silence; one that names another seat or a
// card out of range is a complaint. A negative position becomes huge through the cast and fails
// the same check.
void XitoReferee::chose(Seat &seat, const S_04_CARDACTION &request) {
    if (!seat.playing || hands.empty() || table.lenient)
        return;
    if (request.nACTION != 1 || request.stUSER.nSERIAL != seat.serial || size_t(request.nCARDPOS) >= first_cards())
        return table.complain(fmt::format("card {} can't be opened", request.nCARDPOS.v));
    if (!choosing() || !seat.asked()) // it may have crossed a time-out on its way
        return;
    choose(seat, request.nCARDPOS);
}

void XitoReferee::choose(Seat &seat, int position) {
    table.answered(seat);
    hands[seat.serial].chosen = position;
    // The last seat to answer opens the cards for everyone.
    if (std::ranges::none_of(table.playing(), &Seat::asked))
        open_choices();
}

void XitoReferee::open_choices() {
    now = IS_CHOICE_OPEN;
    for (Seat *seat : table.playing()) {
        Hand &hand = hands[seat->serial];
        // Puts the chosen card last among the first cards, the place that cards_seen_by() opens
        // from this step on. Choosing 0 of a, b, c leaves c, b, a. Later cards are added behind
        // it.
        std::swap(hand.cards[hand.chosen], hand.cards.back());
    }
    table.tell_each([this](const Seat &to) {
        return R_04_CARDACTION{unread(int(now)), unread(player(sun).user()), {dealt(to, CMOVETYPE_OPEN)}};
    });
    table.after(.9, [this] { deal_card(); });
}

// ---- the later ones

void XitoReferee::deal_card() {
    if (betting.left() < 2 || first_cards() + street == all_cards())
        return show_down();
    // street counts the later cards dealt so far, and its old value is used here: the first card
    // gives IS_CARD4, the second IS_CARD4 + steps_per_card.
    step(GAME_STEP_04(int(IS_CARD4) + steps_per_card * street++));
    betting.next_street();
    int best = 0;
    for (Seat *seat : table.playing()) {
        if (!betting.seats[seat->serial].in())
            continue;
        hands[seat->serial].cards.push_back(table.deck.draw(seat->serial));
        // The strongest open cards begin the betting. Only a greater strength replaces the best,
        // so on a tie the earlier seat in playing order keeps it.
        if (const int strength = open_rank(seat->serial).strength; strength > best) {
            best = strength;
            sun = seat->serial;
        }
    }
    table.tell_each([this](const Seat &to) {
        return R_04_CARDREQUEST{int(now), player(sun).user(), {dealt(to, CMOVETYPE_DIVIDE)}};
    });
    // street has already been raised, so this is true for the card just dealt. It adds 2 seconds
    // in which a player can squeeze it.
    const bool last = first_cards() + street == all_cards();
    table.after(deal_seconds(betting.left()) + last * time_to_squeeze, [this] {
        // Every card step has its betting step at the same distance, so the offset of the first
        // pair serves them all.
        step(GAME_STEP_04(int(now) + int(IS_BET1) - int(IS_CARD4)));
        // Begins one seat before sun, so that sun is the first to be considered.
        next_turn(sun - 1);
    });
}

// ---- the result

void XitoReferee::show_down() {
    table.before_result();
    // With one seat left nobody has called, so the step that would open the cards is skipped.
    if (betting.left() < 2)
        return pay_out();
    now = IS_OPEN;
    table.tell_each(
        [this](const Seat &to) { return R_04_CARDREQUEST{int(now), player(sun).user(), {dealt(to, CMOVETYPE_OPEN)}}; });
    table.after(1.5, [this] { pay_out(); });
}

void XitoReferee::pay_out() {
    std::vector<Claim> claims;
    // A claim is made for every chair to keep index and serial equal. Folded seats still bring in
    // what they put, but with strength 0.
    for (size_t serial = 0; serial < hands.size(); serial++)
        claims.push_back(
            {betting.seats[serial].put, betting.seats[serial].in() ? best_hand(hands[serial].cards).strength : 0});
    const std::vector<Pot> pots = split_pots(claims, sun);
    std::vector<int64_t> shares(hands.size());
    // One seat can have a share in several pots; they are added up before any money moves.
    for (const Pot &pot : pots)
        for (const Share &share : pot.shares)
            shares[share.serial] += share.amount;

    result = R_04_RESULT{.nSTEP = int(now = IS_RESULT), .nLIVECNT = betting.left(), .nRESULTTIME = table.ms(4000)};
    for (Seat *seat : table.playing()) {
        const int64_t put = claims[seat->serial].put,
                      share = table.move(table.pot, seat->money(), shares[seat->serial]);
        // The fee is taken from the profit alone: with 100 put in and a share of 250 it is
        // reckoned on 150, and a share of no more than the stake costs nothing.
        const int64_t paid = share - table.take_fee(seat->money(), std::max<int64_t>(share - put, 0));
        seat->gain += paid;
        // Winning means a share of the first pot. Money that comes only from later pots is
        // reported as stSIDE, with rank 2.
        const bool wins = std::ranges::count(pots[0].shares, seat->serial, &Share::serial) > 0;
        st04_RESULT_INFO entry{.stUSER = seat->user(),
                               .stBET = Money::of(put),
                               .stSIDE = Money::of(wins ? 0 : paid),
                               .stRESULT = Money::of(wins ? paid : 0),
                               .nRANK = wins ? 1 : 2};
        const HandRank rank = best_hand(hands[seat->serial].cards);
        const bool shown = betting.left() > 1 && betting.seats[seat->serial].in();
        // An uncalled winner's grade is stored here and taken out for the others in result_for().
        entry.nJOKBO = shown || wins ? int(grade_of(rank)) : 0;
        entry.nSHOWJOKBOANI = shown && wins && rank.hand >= PokerHand::triple;
        for (int card : shown &&wins ? rank.made() : Cards{})
            entry.lJOKBOCARD.push_back(wire_card(card));
        result->lRESULT.push_back(entry);
    }
    table.tell_each([this](const Seat &to) { return result_for(to); });
    table.after(4, [this, winner = pots[0].shares[0].serial] { table.won(winner, [this] { table.round_over(); }); });
}

// What a winner holds whom nobody has called is his secret. The money is that of now: one who comes back may have
// missed the jackpot's prize.
R_04_RESULT XitoReferee::result_for(const Seat &to) const {
    // Works on a copy, since the stored result serves every receiver and later snapshots.
    R_04_RESULT told = *result;
    for (st04_RESULT_INFO &entry : told.lRESULT) {
        const Seat &seat = player(entry.stUSER.nSERIAL);
        entry.stHAVEMONEY = seat.have(seat.gain);
        if (told.nLIVECNT < 2 && &seat != &to)
            entry.nJOKBO = 0;
    }
    return told;
}

// The dealer is kept, as begin() moves on from it. With hands empty, chose() ignores requests that
// arrive between rounds.
void XitoReferee::clear() {
    hands.clear();
    result.reset();
    step(IS_GAME_END);
    table.after(.5, [this] { step(IS_STOP); });
}

void XitoReferee::snapshot(Seat &to) {
    R_04_USERGAMESTATE state{.nSTEP = int(now),
                             .stSUNUSER = player(sun).user(),
                             .stANTE = unread(Money::of(table.room.ante)),
                             .stTOTAL = Money::of(betting.pot())};
    for (const Seat *seat : table.playing())
        state.lUSRBET.push_back(st04_USERSTATE{.stUSER = {seat->serial, seat->id()},
                                               .nLIVE = betting.seats[seat->serial].in(),
                                               .nEXIT = seat->leaving,
                                               .stBET = unread(Money::of(betting.seats[seat->serial].put)),
                                               .lCARDS = wire_cards(to, seat->serial),
                                               .stHAVEMONEY = unread(seat->have(seat->gain))});
    if (!table.manners.turn_first)
        table.tell(to, state);
    table.tell(to, R_04_CURRENTSUN{player(dealer).user()});
    // One who has already chosen is told to wait, though the others are still choosing.
    table.tell(to, R_04_GAMESTEP{int(choosing() && !to.asked() ? IS_CHOICE_WAIT : now), table.ms_left(to)});
    // A negative turn means that nobody is to bet. The offer goes out before the turn message.
    if (turn >= 0) {
        offer_bets(to);
        table.tell(to, turn_message(table.ms_left(player(turn))));
    }
    // Set from pay_out() until clear(), so only one who comes in between is sent the result.
    if (result)
        table.tell(to, result_for(to));
    if (table.manners.turn_first)
        table.tell(to, state);
}

} // namespace peer
