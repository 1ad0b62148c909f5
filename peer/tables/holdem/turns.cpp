/*
 * Whose turn it is, what he may do and how it is carried out. next_turn() picks the seat, tells
 * everybody, and either plays a booked move or asks. Requests, orders and bookings are checked by
 * legal(), which turns them into the move that is really made; make() then announces it, sets turn
 * to -1 and schedules the next turn. Automatic play and time-outs end in make() too. Betting and
 * the seat's chips are two accounts of the same money, and announce() changes both.
 */
#include "peer/tables/holdem/referee.hpp"

namespace peer {

using enum BTN_IDX_03;
using enum BTN_STATE;

static constexpr int turn_seconds = 15, fast_turn_seconds = 10, most_grades = 40;
static constexpr std::pair<BTN_IDX_03, int> pot_raises[] = {
    {BTN_RAISE_POT, 1}, {BTN_RAISE_POTX5, 5}, {BTN_RAISE_POTX10, 10}, {BTN_RAISE_POTX20, 20}};

static BTN_STATE on_if(bool possible) { return possible ? BTN_ENABLE : BTN_DISABLE; }

static st03_BUTTONSET call_entry(int64_t amount) {
    return button_entry(amount > 0 ? BTN_CALL : BTN_CHECK, BTN_ENABLE, amount);
}

st03_RAISE_BTN HoldemReferee::raise_offer(int serial) const {
    const int64_t least = betting.least_raise(serial), most = betting.seats[serial].stack, blind = 2 * table.room.ante;
    // A step of the slider is a whole number of big blinds, chosen so that 40 steps are enough.
    // With a blind of 200, a least raise of 400 and a stack of 20400, 100 blinds lie between, so a
    // step is 3 blinds or 600, and 34 steps rounded up cover the range. The ante must not be zero.
    const int64_t grade = blind * (1 + (most - least) / blind / most_grades);
    // The order matters: all-in comes first and BTN_RAISE_POT second, where choice() looks for it.
    st03_RAISE_BTN offer{.lBTN = {button_entry(BTN_RAISE_ALLIN, on_if(betting.may_raise(serial)), unread(most))},
                         .stBUYIN_MONEY = Money::of(most),
                         .stRAISE_MONEY = Money::of(least),
                         .nGAGE_CELL_COUNT = int((most - least + grade - 1) / grade),
                         .stGAGE_CELL_MONEY = Money::of(grade)};
    for (const auto &[index, times] : pot_raises) {
        // The call comes on top of the multiple. With 200 to call and a pot of 600, the first two
        // raises are 800 and 3200; those beyond the stack are disabled.
        const int64_t amount = betting.to_call(serial) + times * betting.pot();
        offer.lBTN.push_back(
            button_entry(index, on_if(betting.may_raise(serial) && amount >= least && amount <= most), amount));
    }
    return offer;
}

R_03_CURRENTTURN HoldemReferee::turn_message(const Seat &to, int ms) const {
    // Needs a turn that is set and a player who is still there. Everybody hears whose turn it is,
    // but only that player gets buttons and raises.
    R_03_CURRENTTURN message{.nSTEP = int(now), .stUSER = player(turn)->user(), .nTIME = ms};
    if (to.playing)
        message.stCALL_MONEY = betting.to_call(to.serial);
    if (to.serial == turn) {
        message.lBTNS = table.news(to, {button_entry(BTN_FOLD, BTN_ENABLE), call_entry(betting.to_call(turn)),
                                        button_entry(BTN_RAISE, on_if(betting.may_raise(turn)))});
        message.stRAISE = raise_offer(turn);
        message.stRAISE.lBTN = table.news(to, message.stRAISE.lBTN);
    }
    return message;
}

// What a player can choose ahead of his turn; nothing, once he has no more to decide.
void HoldemReferee::offer_bookings(const Seat &seat) {
    if (!seat.playing || seat.serial == turn)
        return;
    const int64_t call = betting.to_call(seat.serial);
    std::optional<Move> &booking = hands[seat.serial].booked;
    // A bet since the booking can make it void: a call booked at 200 no longer fits when 400 is
    // due, and a check fails once there is something to call. Check-or-fold and call-any fit any
    // amount and stay.
    if (booking && !legal(seat.serial, *booking))
        table.tell(seat, R_03_BET_BOOKING{int(std::exchange(booking, {})->action), 0});
    // Hiding uses the names of the turn's buttons, which share their places with those for
    // booking.
    if (turn >= 0 && betting.seats[seat.serial].can_bet())
        table.tell(seat, R_03_BETBUTTON{table.news(seat, {button_entry(BTN_CHECKFOLD, BTN_ENABLE), call_entry(call),
                                                          button_entry(BTN_ANYCALL, BTN_ENABLE)})});
    else
        table.tell(seat,
                   R_03_BETBUTTON{table.news(seat, {button_entry(BTN_FOLD, BTN_HIDE), button_entry(BTN_CHECK, BTN_HIDE),
                                                    button_entry(BTN_RAISE, BTN_HIDE)})});
}

void HoldemReferee::next_turn(int after) {
    using enum GAME_STEP_03;
    constexpr GAME_STEP_03 steps[] = {IS_TURN_BET_1ST, IS_TURN_BET_2ND, IS_TURN_BET_3RD, IS_TURN_BET_4TH};
    turn = betting.to_act_after(after);
    // The street is over. Turn is negative by now, so offer_bookings() hides the buttons that a
    // booking would need.
    if (turn < 0) {
        for (Seat *seat : table.playing()) {
            const std::optional<Move> booking = std::exchange(hands[seat->serial].booked, {});
            if (booking)
                table.tell(*seat, R_03_BET_BOOKING{int(booking->action), 0});
            offer_bookings(*seat);
        }
        return end_street();
    }
    // The step is announced once a street, at its first turn.
    if (now != steps[street])
        step(steps[street]);
    const int seconds = table.room.rule == 1 ? turn_seconds : fast_turn_seconds;
    table.tell_each([&](const Seat &to) { return turn_message(to, seconds * 1000); });
    for (Seat *seat : table.playing())
        offer_bookings(*seat);

    Seat &seat = *player(turn);
    hands[turn].has_answered = false;
    // Taken out before it is tried, so it can never be played twice. A booking that still fits is
    // played without asking.
    const std::optional<Move> booking = std::exchange(hands[turn].booked, {});
    if (const auto move = booking ? legal(turn, *booking) : std::nullopt)
        return make(seat, *move);
    if (booking)
        table.tell(seat, R_03_BET_BOOKING{int(booking->action), 0});
    table.ask(seat, seconds, 1.1);
}

// Gives the move in the form in which it is carried out, or nothing. Check-or-fold and call-any
// always give one, so callers may dereference those without a test.
std::optional<HoldemReferee::Move> HoldemReferee::legal(int serial, Move move) const {
    const int64_t call = betting.to_call(serial), stack = betting.seats[serial].stack;
    const bool raises = betting.may_raise(serial) && move.amount >= betting.least_raise(serial) && move.amount <= stack;
    const auto only_if = [&](bool right) { return right ? std::optional(move) : std::nullopt; };
    switch (move.action) {
    // A fold has to carry no money, since announce() moves the amount whatever the action is.
    case BTN_FOLD: return only_if(move.amount == 0);
    case BTN_CHECKFOLD: return Move{call > 0 ? BTN_FOLD : BTN_CHECK};
    case BTN_ANYCALL: return Move{call > 0 ? BTN_CALL : BTN_CHECK, call};
    case BTN_CHECK:
    case BTN_CALL: return only_if(move.amount == call && (call > 0) == (move.action == BTN_CALL));
    case BTN_RAISE_OK: return only_if(raises);
    case BTN_RAISE_ALLIN: return only_if(raises && move.amount == stack);
    default:
        // The raises by the pot must match an offered button and its amount exactly. The state of
        // the button needn't be compared, because raises tests the same limits.
        return only_if(raises && std::ranges::any_of(raise_offer(serial).lBTN, [&](const st03_BUTTONSET &offer) {
                           return offer.nINDEX == move.action && offer.stMONEY.value() == move.amount;
                       }));
    }
}

void HoldemReferee::betted(Seat &seat, const S_03_BETTING &request) {
    if (!seat.playing || hands.empty())
        return;
    if (seat.serial != turn) { // it may have crossed a time-out on its way, but not its own twin
        // The flag is set by a request and cleared when the seat's next turn begins. After a
        // time-out it is still false, so the late bet is dropped without a complaint.
        if (hands[seat.serial].has_answered)
            table.complain("a second bet in one turn");
        return;
    }
    const auto move = legal(turn, {BTN_IDX_03(request.nBTNIDX), request.stBETMONEY.value()});
    if (!move)
        return table.complain(
            fmt::format("bet {} of {} was not offered", request.nBTNIDX.v, request.stBETMONEY.value()));
    // Refused before has_answered is set, so the player may bet again in the same turn.
    if (table.refuses(seat, R_03_GAMEMESSAGE{.szMSG = "Không thể cược.", .nTYPE = 1}))
        return;
    hands[turn].has_answered = true;
    make(seat, *move);
}

void HoldemReferee::booked(Seat &seat, const S_03_BET_BOOKING &request) {
    const auto action = BTN_IDX_03(request.nBTNIDX);
    if (action != BTN_CHECKFOLD && action != BTN_CHECK && action != BTN_CALL && action != BTN_ANYCALL)
        return table.complain(fmt::format("bet {} can't be booked", int(action)));
    if (!seat.playing || hands.empty() || decided || seat.serial == turn)
        return;
    std::optional<Move> &booking = hands[seat.serial].booked;
    // The same button again takes the booking back; another one replaces it.
    if (booking && booking->action == action)
        booking.reset();
    else
        booking = Move{action, action == BTN_CALL ? betting.to_call(seat.serial) : 0};
    table.tell(seat, R_03_BET_BOOKING{int(action), booking.has_value()});
}

void HoldemReferee::announce(Seat &seat, Move move) {
    table.forget_buttons(seat); // the client has switched some off
    Hand &hand = hands[seat.serial];
    const bool folds = move.action == BTN_FOLD;
    if (folds)
        betting.fold(seat.serial);
    else
        betting.bet(seat.serial, move.amount);
    // Chips move before the amounts below are read, so the message shows what is left. A seat left
    // with nothing is remembered as all-in, whatever button was used.
    hand.front += table.move(seat.chips, table.pot, move.amount);
    hand.last = seat.amount() == 0 ? BTN_RAISE_ALLIN : move.action;
    const Money money = Money::of(seat.amount());
    table.tell(R_03_BETTING{.stUSER = seat.user(),
                            .nBTNIDX = int(move.action),
                            .nISDIE = folds,
                            .stMONEY = folds ? unread(money) : money,
                            .stGAP_MONEY = folds ? unread(gap(seat)) : gap(seat),
                            .nMOVETIME = table.ms(300),
                            .stBETMONEY = Money::of(move.amount),
                            .stTOTALBETMONEY = Money::of(hand.front),
                            .stVOICETYPE = {seat.person.sex}});
    if (folds)
        table.tell(R_03_GIVEUP{seat.user()});
}

void HoldemReferee::make(Seat &seat, Move move) {
    table.answered(seat);
    announce(seat, move);
    // Turn becomes -1 at once, not after the pause, so a second bet in that half second finds no
    // turn.
    table.after(.5, [this, last = std::exchange(turn, -1)] { next_turn(last); });
}

HoldemReferee::Move HoldemReferee::choice(const Seat &seat) {
    const int serial = seat.serial;
    const auto style = boldness.find(seat.person.nick);
    // The styles 0, 1 and 2 become -2, 0 and 2; seats that don't play automatically get 0.
    const int daring = seat.automatic && style != boldness.end() ? 2 * (style->second - 1) : 0;
    const int mood = level(serial) + daring + table.chance.roll(-2, 2);
    const int64_t call = betting.to_call(serial), stack = betting.seats[serial].stack;
    // Level 6 with the boldest style and a roll of 0 gives a mood of 8. That raises while at most
    // a big blind is to be called; against more it takes 9, and the seat only calls or folds.
    if (betting.may_raise(serial) && mood >= (call > 2 * table.room.ante ? 9 : 7)) {
        const st03_RAISE_BTN offer = raise_offer(serial);
        if (const st03_BUTTONSET &pot = offer.lBTN[1]; mood >= 10 && pot.nSTATE == BTN_ENABLE)
            return {BTN_RAISE_POT, pot.stMONEY.value()};
        const int64_t wanted = offer.stRAISE_MONEY.value() + table.chance.roll(0, 2) * offer.stGAGE_CELL_MONEY.value();
        // Up to two slider steps are added to the least raise; whatever reaches the stack becomes
        // all-in.
        return wanted < stack ? Move{BTN_RAISE_OK, wanted} : Move{BTN_RAISE_ALLIN, stack};
    }
    // A call for more than half the stack needs 7, one above the big blind 4, and a smaller one 2.
    const int needed = call * 2 > stack ? 7 : call > 2 * table.room.ante ? 4 : 2;
    return *legal(serial, {mood >= needed ? BTN_ANYCALL : BTN_CHECKFOLD});
}

// The same call serves the look at the cards and the turn, so looking has to be tested first;
// during the look there is no move to choose.
void HoldemReferee::act(Seat &seat) {
    if (looking)
        has_looked(seat);
    else
        make(seat, choice(seat));
}

void HoldemReferee::time_out(Seat &seat) {
    // Silence costs no chips: it counts as having looked, then as a check where that is free, and
    // as a fold otherwise.
    if (looking)
        has_looked(seat);
    else
        make(seat, *legal(seat.serial, {BTN_CHECKFOLD}));
}

bool HoldemReferee::obey(Seat &seat, Words &words) {
    const std::string word = words.word();
    // "call" becomes a check when there is nothing to call, but "check" fails against a bet. Any
    // word not listed is read as a raise, and its number is the whole amount put in, call
    // included.
    const Move wanted = word == "fold"    ? Move{BTN_FOLD}
                        : word == "check" ? Move{BTN_CHECK}
                        : word == "call"  ? Move{BTN_ANYCALL}
                        : word == "allin" ? Move{BTN_RAISE_ALLIN, seat.amount()}
                                          : Move{BTN_RAISE_OK, int64_t(words.number())};
    const auto move = legal(seat.serial, wanted);
    if (move)
        make(seat, *move);
    return move.has_value();
}

} // namespace peer
