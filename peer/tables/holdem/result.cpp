/*
 * The result is worked out at once and then shown in steps. show_down() splits the pot, and
 * name_winners() and share_out() go through the parts one after another, each scheduling the next.
 * Until then the winnings are only noted in the hands; the chips leave the table's pot in
 * pay_out(), after a possible prize has been credited. The step in now must be set before result()
 * is called, because it decides whether the new money is shown.
 */
#include "peer/tables/holdem/referee.hpp"

namespace peer {

using enum GAME_STEP_03;

static int outcome(bool wins) { return int(wins ? _emRESULT::_R_WIN : _emRESULT::_R_LOSE); }

bool HoldemReferee::wins_a_pot(int serial) const {
    return std::ranges::any_of(pots, [&](const Pot &pot) {
        // A part that nobody contests is money coming back, not a win. If 300 was bet against an
        // all-in of 100, the upper 200 return to their owner, who may still lose the contested
        // 200. When all others have folded, the last one wins nevertheless.
        return (pot.contested || betting.left() == 1) && std::ranges::count(pot.shares, serial, &Share::serial) > 0;
    });
}

void HoldemReferee::show_down() {
    // Set before the split, so that no fold can change who has a claim.
    decided = true;
    std::vector<Claim> claims;
    // There is one claim for each serial. Those who folded have strength 0, but what they put in
    // still belongs to the pots.
    for (int serial = 0; serial < std::ssize(hands); serial++)
        claims.push_back({betting.seats[serial].put, betting.seats[serial].in() ? rank(serial).strength : 0});
    pots = split_pots(claims, betting.after(button));
    table.before_result();
    // The last one left wins without a showdown, and his cards stay closed.
    if (betting.left() == 1)
        return share_out(0);

    R_03_CARDOPEN message{.nSTEP = int(now = IS_CARD_OPEN)};
    for (Seat *seat : table.playing()) {
        if (!betting.seats[seat->serial].in())
            continue;
        hands[seat->serial].open = true;
        message.lUSER.push_back(st03_OPENDATA{.stUSER = seat->user(),
                                              .nJOKBO = int(rank(seat->serial).hand),
                                              .nWIN = outcome(wins_a_pot(seat->serial)),
                                              .lCARDS = wire_cards(hands[seat->serial].cards)});
    }
    table.tell(message);
    table.after(1.6, [this] { name_winners(0); });
}

void HoldemReferee::name_winners(size_t pot) {
    if (!pots[pot].contested)
        return share_out(pot);
    R_03_RESULTANI message{.nSTEP = int(now = pot == 0 ? IS_WIN_ANI1 : IS_WIN_ANI2)};
    for (const Share &share : pots[pot].shares) {
        const HandRank best = rank(share.serial);
        message.lANIUSER.push_back({player(share.serial)->user(), outcome(true), int(best.hand),
                                    wire_cards(best.made()), wire_cards(best.cards())});
    }
    table.tell(message);
    table.after(1.8, [=, this] { share_out(pot); });
}

st03_RESULTDATA HoldemReferee::result(Seat &seat, bool wins, int64_t amount) {
    const Money money = Money::of(seat.amount());
    // Before the last step the chips haven't been moved yet, so the amount goes out as unread.
    const bool is_paid = now == IS_LAST_ANI && (wins || amount > 0);
    return {.stUSER = seat.user(),
            .stMONEY = is_paid ? money : unread(money),
            .stGAP_MONEY = gap(seat),
            .nWINLOSE = outcome(wins),
            .nMOVETIME = table.ms(700),
            .nJOKBO = hands[seat.serial].open ? int(rank(seat.serial).hand) : 0,
            .stRESULTMONEY = Money::of(amount)};
}

void HoldemReferee::share_out(size_t pot) {
    R_03_RESULTINFO message{.nSTEP = int(now = pot == 0 ? IS_WIN_MONEY1 : IS_WIN_MONEY2),
                            .stPOTMONEY = unread(Money::of(pot_shown()))};
    for (const Share &share : pots[pot].shares) {
        hands[share.serial].won += share.amount;
        message.lRESULT.push_back(result(*player(share.serial), wins_a_pot(share.serial), share.amount));
    }
    table.tell(message);
    table.after(1.6, [=, this] { pot + 1 < pots.size() ? name_winners(pot + 1) : leave_room_for_a_prize(); });
}

// A jackpot is shown as a part of the first winner's share.
void HoldemReferee::leave_room_for_a_prize() {
    const int serial = pots[0].shares[0].serial;
    // The amount before is taken when the callback is created; whatever the seat has gained by the
    // time it runs is the prize.
    table.won(serial, [this, serial, before = player(serial)->amount()] {
        pay_out(serial, std::max<int64_t>(player(serial)->amount() - before, 0));
    });
}

void HoldemReferee::pay_out(int lucky, int64_t prize) {
    R_03_RESULTINFO message{.nSTEP = int(now = IS_LAST_ANI)};
    for (Seat *seat : table.playing()) {
        // Clearing won while the same amount leaves the pot keeps pot_shown() right for every seat
        // in the loop.
        const int64_t won = table.move(table.pot, seat->chips, std::exchange(hands[seat->serial].won, 0));
        // The fee is taken from the gain alone: 300 won with 100 put in is charged on 200, and a
        // loser who gets 200 of his 300 back pays nothing. The prize is already in the chips, so
        // it is only added to the message.
        const int64_t fee = table.take_fee(seat->chips, std::max<int64_t>(won - betting.seats[seat->serial].put, 0));
        message.lRESULT.push_back(
            result(*seat, wins_a_pot(seat->serial), won - fee + (seat->serial == lucky ? prize : 0)));
    }
    table.tell(message);
    table.after(1.3, [this] { table.round_over(); });
}

} // namespace peer
