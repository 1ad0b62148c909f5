/*
 * A hand runs here as a chain of timed steps: begin() sets up the stacks and the button, then come
 * the blinds, the deal and the look at the cards, after which next_turn() takes over. Each
 * finished street returns through end_street(), which opens more of the board or goes to the
 * showdown. Chips enter the table's pot as soon as they are bet; the hands only remember which
 * part still lies in front of a seat. An empty list of hands means that no hand is running, and
 * many requests are refused on that ground.
 */
#include "peer/tables/holdem/referee.hpp"
#include "games/pokercommon/values.hpp"

namespace peer {

using enum GAME_STEP_03;

static const Referees<HoldemReferee> holdem({.family = 3,
                                             .guide_button = int(BTN_IDX_03::BTN_HELP),
                                             .buttons = {0, 1, 2, 3, 6, 7, 10, 58},
                                             .first_profile_button = int(BTN_IDX_03::BTN_LIKE),
                                             .least_antes = 2,
                                             .buy_in = true});

static const TableOrder button_order(
    "button", "SERIAL, the dealer's in the next hand",
    [](Table &table, Words &words) { referee_of<HoldemReferee>(table).next_button = int(words.number()); }, 3);

HoldemReferee::HoldemReferee(Table &t) : Referee(t) {
    table.on(this, &HoldemReferee::synced);
    table.on(this, &HoldemReferee::betted);
    table.on(this, &HoldemReferee::booked);
    table.on(this, &HoldemReferee::offer_buy_in);
    table.on(this, &HoldemReferee::buy_in);
    table.on(this, &HoldemReferee::stand_up);
    table.on(this, &HoldemReferee::tip);
    table.on(this, &HoldemReferee::offer_auto);
    table.on(this, &HoldemReferee::choose_auto);
}

st03_BUTTONSET button_entry(BTN_IDX_03 index, BTN_STATE state, int64_t amount) {
    return {.nINDEX = int(index), .nSTATE = int(state), .stMONEY = Money::of(amount)};
}

// Buttons for booking ahead lie where the buttons of a turn lie, so both must give the same place:
// BTN_CHECK gives that of BTN_CALL, while BTN_CALL gives its own.
int HoldemReferee::button_place(int index) const {
    using enum BTN_IDX_03;
    constexpr std::pair<BTN_IDX_03, BTN_IDX_03> shared[] = {
        {BTN_CHECKFOLD, BTN_FOLD}, {BTN_CHECK, BTN_CALL}, {BTN_ANYCALL, BTN_RAISE}};
    const auto found = std::ranges::find(shared, BTN_IDX_03(index), [](const auto &pair) { return pair.first; });
    return found == std::end(shared) ? index : int(found->second);
}

Seat *HoldemReferee::player(int serial) const {
    Seat *seat = table.at(serial);
    return seat && seat->playing ? seat : nullptr;
}

HoldemReferee::Guest &HoldemReferee::guest(const Seat &seat) {
    // A known nick keeps its record untouched, so this can be called at any moment. begin() calls
    // it before the blinds are taken, which makes them count as a loss.
    return guests.try_emplace(seat.person.nick, seat.amount()).first->second;
}

// Someone who brought 500 and now has 350 shows -150.
Money HoldemReferee::gap(const Seat &seat) { return Money::of(seat.amount() - guest(seat).brought); }

st03_BET_DATA HoldemReferee::bet_data(const Seat &seat) {
    const Hand &hand = hands[seat.serial];
    return {{seat.serial, seat.id()}, Money::of(seat.amount()), gap(seat), Money::of(hand.front), int(hand.last)};
}

List<st03_CARD> HoldemReferee::cards_seen_by(const Seat &to, int serial) const {
    const Hand &hand = hands[serial];
    // A seat sees its own cards only while it plays; somebody who merely watches from that serial
    // sees backs until the hand is open.
    return wire_cards(hand.cards, hand.open || (to.serial == serial && to.playing));
}

HandRank HoldemReferee::rank(int serial) const {
    std::vector<int> cards = hands[serial].cards;
    cards.insert(cards.end(), board.begin(), board.end());
    return best_hand(cards);
}

int HoldemReferee::level(int serial) const {
    const HandRank mine = rank(serial);
    if (!board.empty()) { // what the board holds by itself helps everybody
        // Only the lead over the board counts threefold. If the board's own hand has the value 1
        // and the player's has 2, the level is 2 + 3 + 1 = 6; with no lead it would be 3.
        const int shared = int(best_hand(board).hand);
        return std::clamp(2 + 3 * (int(mine.hand) - shared) + shared, 1, 10);
    }
    // Before the flop there are just two cards, the higher one first. A pair of value 8 gives 3 +
    // 4 = 7; 10 and 9 of one suit give 19 / 3 - 2 + 1 = 5. A 2 and a 3 would fall below zero,
    // hence the lower limit.
    const int high = mine.cards()[0], low = mine.cards()[1];
    if (mine.hand == PokerHand::pair)
        return 3 + rank_value(high) / 2;
    return std::max(1, (rank_value(high) + rank_value(low)) / 3 - 2 + (card_suit(high) == card_suit(low)));
}

int64_t HoldemReferee::pot_shown() const {
    // The table's pot also holds bets that still lie in front of the seats and winnings already
    // shown as handed out. Of 600 with 200 and 100 in front, 300 is shown.
    int64_t pot = table.pot;
    for (const Hand &hand : hands)
        pot -= hand.front + hand.won;
    return pot;
}

void HoldemReferee::step(GAME_STEP_03 next, int ms) {
    now = next;
    table.step(int(next), ms);
}

void HoldemReferee::begin() {
    std::erase_if(guests, [this](const auto &guest) {
        const Seat *seat = table.find(guest.first);
        return !seat || seat->watching();
    });
    std::vector<int64_t> stacks(table.room.seats);
    R_03_STARTPLAYER players;
    for (Seat *seat : table.playing()) {
        // Stacks are indexed by serial, so seats that don't play stay in the list with 0.
        stacks[seat->serial] = seat->amount();
        if (!table.manners.forgetful || !seat->player)
            players.lUSER.push_back(seat->user());
        guest(*seat);
        table.forget_buttons(*seat);
    }
    betting = {stacks, 2 * table.room.ante};
    hands.assign(stacks.size(), {});
    board.clear();
    street = 0;
    decided = false;
    // Betting must have been set up for this hand by now, since after() looks for the next seat
    // among those who are in it.
    button = player(next_button) ? next_button : betting.after(button);
    next_button = -1;

    step(IS_READY);
    table.tell(players);
    step(IS_START_WAIT);
    table.tell(R_03_CURRENTSUN{player(button)->user()});
    table.after(1, [this] { post_blinds(); });
}

void HoldemReferee::post_blinds() {
    // With two players the button itself pays the small blind. Otherwise it is the next one who is
    // in: with players 0, 2 and 5 and the button at 2, seat 5 pays the small blind and seat 0 the
    // big one.
    const int small = betting.left() == 2 && betting.seats[button].in() ? button : betting.after(button);
    R_03_BLINDBET blinds{.nSTEP = int(now = IS_BLIND_BETTING), .nMOVETIME = table.ms(300), .nBBDELAY = table.ms(250)};
    for (const auto &[serial, antes] : {std::pair{small, 1}, {betting.after(small), 2}}) {
        Seat &seat = *player(serial);
        hands[serial].front += table.move(seat.chips, table.pot, betting.blind(serial, antes * table.room.ante));
        blinds.lBLINDBET.push_back(bet_data(seat));
    }
    table.tell(blinds);
    table.after(1.1, [this] { gather(IS_BLIND_END, [this] { deal(); }); });
}

void HoldemReferee::deal() {
    now = IS_DIVIDE;
    for (Seat *seat : table.playing())
        hands[seat->serial].cards = table.deck.draw(seat->serial, 2);
    // One message for each receiver, since everybody may see only his own cards and the name of
    // his own hand.
    table.tell_each([this](const Seat &to) {
        R_03_DIVIDE message{.nSTEP = int(now)};
        for (Seat *seat : table.playing())
            message.lUSERS.push_back(st03_DIVIDEDATA{.stUSER = seat->user(),
                                                     .nMOVE_TIME = table.ms(300),
                                                     .nDELAY_TIME = table.ms(160),
                                                     .nJOKBO1 = seat == &to ? int(rank(to.serial).hand) : 0,
                                                     .lCARDS = cards_seen_by(to, seat->serial)});
        return message;
    });
    // This has to be set before anyone is asked: act() and time_out() take an answer for a look
    // while it is true, and for a move afterwards.
    looking = true;
    for (Seat *seat : table.playing()) {
        name_hand(*seat);
        table.ask(*seat, 9, 2.6);
    }
}

// A client reports that it has shown the cards. Only a seat that is still being asked counts, so a
// repeated report changes nothing.
void HoldemReferee::synced(Seat &seat, const S_03_GAMESYNC &request) {
    const bool comes_back = request.nSTEP == 0; // its cards lie open then
    if ((request.nSTEP == IS_2CARD_CHECK_WAIT || comes_back) && looking && seat.asked())
        has_looked(seat);
}

void HoldemReferee::has_looked(Seat &seat) {
    // The seat's own question must be closed first, or it would keep looking true by itself.
    // Betting starts when the last one has looked.
    table.answered(seat);
    table.tell(R_03_CHECKOK{int(IS_2CARD_CHECK_WAIT), seat.user()});
    looking = std::ranges::any_of(table.playing(), &Seat::asked);
    if (looking)
        return;
    // The first turn goes to the seat after the big blind. With players 0, 1 and 2 and the button
    // at 0, the big blind is 2 and seat 0 begins.
    const int big_blind = betting.after(betting.left() == 2 ? button : betting.after(button));
    table.after(1.3, [=, this] { next_turn(big_blind); });
}

void HoldemReferee::name_hand(const Seat &seat) {
    if (!betting.seats[seat.serial].in() || hands[seat.serial].cards.empty())
        return;
    const HandRank best = rank(seat.serial);
    if (!board.empty())
        return table.tell(seat, R_03_JOKBONOTICE{.nJOKBO = int(best.hand),
                                                 .nJOKBOLEVEL = level(seat.serial),
                                                 .lJOKBOCARD = best.hand > PokerHand::high ? wire_cards(best.made())
                                                                                           : List<st03_CARD>{}});
    // Without a board the text names the two cards, or one card after the word for a pair.
    const auto name = [&](size_t i) { return GetHandCard(rank_value(best.cards()[i])); };
    const std::string text = best.hand == PokerHand::pair ? "Đôi " + name(0) : name(0) + " - " + name(1);
    table.tell(seat, R_03_JOKBONOTICE{.nISHAND = 1, .szHAND = text, .nHANDLEVEL = level(seat.serial)});
}

void HoldemReferee::gather(GAME_STEP_03 at, Then next) {
    // No chips move here, as they went into the pot when they were bet. Clearing front merely
    // makes pot_shown() count them. Betting keeps its own amounts, so the blinds can still be
    // called.
    for (Hand &hand : hands) {
        hand.front = 0;
        hand.last = BTN_IDX_03::BTN_MAX;
    }
    step(at, table.ms(500));
    table.after(.7, std::move(next));
}

void HoldemReferee::end_street() {
    constexpr GAME_STEP_03 ends[] = {IS_BET_1ST_END, IS_BET_2ND_END, IS_BET_3RD_END, IS_BET_4TH_END};
    // The choice is made after the pause, so a fold during it counts. When nobody can bet any
    // more, next_turn() comes straight back here, and the board is dealt out street by street.
    gather(ends[street], [this] { betting.left() < 2 || street == 3 ? show_down() : open_board(); });
}

R_03_COMCARDOPEN HoldemReferee::board_message(size_t known) const {
    R_03_COMCARDOPEN message{.nSTEP = int(now), .nOPENTIME = table.ms(board.size() == 3 ? 1500 : 700)};
    // The flag marks cards that are new to the receiver; snapshot() passes 0, which marks all of
    // them.
    for (size_t i = 0; i < board.size(); i++)
        message.lCARDS.push_back({i >= known, st03_CARD::of(board[i])});
    return message;
}

void HoldemReferee::open_board() {
    constexpr GAME_STEP_03 openings[] = {IS_OPEN_COM_CARD, IS_OPEN_TURN_CARD, IS_OPEN_RIVER_CARD};
    // The old street picks the step and the new one the size of the board: 3, 4 and 5 cards for
    // streets 1, 2 and 3.
    now = openings[street++];
    betting.next_street();
    const size_t known = board.size();
    while (std::ssize(board) < 2 + street)
        board.push_back(table.deck.draw("board"));
    table.tell(board_message(known));
    table.after(1.3, [this] {
        for (Seat *seat : table.playing())
            name_hand(*seat);
        // From the flop on the first turn goes to the seat after the button, not after the big
        // blind.
        next_turn(button);
    });
}

// Rebuilds the whole picture for one person, in the middle of a hand. Clients differ in whether
// they want the turn before or after the state, hence the two calls of tell_turn().
void HoldemReferee::snapshot(Seat &to) {
    const auto tell_turn = [&] { table.tell(to, turn_message(to, table.ms_left(*player(turn)))); };
    R_03_GAMESTATE state{.nSTEP = int(now), .stPOTMONEY = Money::of(pot_shown())};
    for (Seat *seat : table.playing()) {
        const Hand &hand = hands[seat->serial];
        state.lUSERSTATE.push_back(
            st03_STATE_PLAYER{.stUSER = seat->user(),
                              .nISPLAYER = 1,
                              .nDIE = betting.seats[seat->serial].folded,
                              .nISOPEN = hand.open,
                              .nJOKBO = hand.open || seat == &to ? int(rank(seat->serial).hand) : 0,
                              .nRESULT_STATE = int(hand.won > 0 ? _emRESULT::_R_WIN : _emRESULT::_R_NONE),
                              .stRESULTMONEY = Money::of(hand.won),
                              .lCARDS = cards_seen_by(to, seat->serial),
                              .stCURBET = bet_data(*seat)});
    }
    if (turn >= 0 && table.manners.turn_first)
        tell_turn();
    table.tell(to, state);
    if (!board.empty())
        table.tell(to, board_message(0));
    if (const Seat *dealer = player(button))
        table.tell(to, R_03_CURRENTSUN{dealer->user()});
    if (to.playing)
        name_hand(to);
    // A booked move doesn't survive the new start of the client: it is dropped and reported as
    // off, so both sides agree.
    if (const auto booking = to.playing ? std::exchange(hands[to.serial].booked, {}) : std::nullopt)
        table.tell(to, R_03_BET_BOOKING{int(booking->action), 0});
    if (turn >= 0 && !table.manners.turn_first)
        tell_turn();
    if (turn >= 0)
        offer_bookings(to);
}

void HoldemReferee::clear() {
    // From here on hands.empty() holds, and bets and bookings that arrive late are ignored.
    hands.clear();
    board.clear();
    step(IS_GAME_END);
    table.after(.5, [this] {
        step(IS_STOP_WAIT);
        step(IS_STOP);
    });
}

} // namespace peer
