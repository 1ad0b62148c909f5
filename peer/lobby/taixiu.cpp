/*
 * Runs the Tai Xiu rounds of a lobby on its timers: begin() opens the betting, end_betting() gives
 * back what is not covered, show_dice() throws, pay_out() pays, and then begin() is due again. The
 * stakes of players and crowd lie in one pot and are listed in the order they were made; booked()
 * walks that list to split a person's money into covered and open. The refund leaves both sides
 * equal, so the pot then holds just what the winners get. Client messages and the order for the
 * next throw reach the same object.
 */
#include "lobbyproto/messages_taixiu.hpp"
#include "peer/lobby/minigames.hpp"
#include "peer/orders.hpp"

// Tai Xiu: a round every 40 seconds. Each side pays the other, so a stake counts only as far as the other side covers
// it, in the order of the bets; what is not covered is called booked, and goes back when the betting ends.

namespace peer {
namespace {

BetPosition other(BetPosition side) { return side == BetPosition::TAI ? BetPosition::XIU : BetPosition::TAI; }

class TaiXiu : public Rounds {
  public:
    explicit TaiXiu(Lobby &l) : Rounds(l, tai_xiu, 10'230'000), pot(&l.banks.gold) {
        // Fills the history with 100 throws, each under its own round number, so that
        // history.back() has something to give before the first round is thrown.
        for (int i = 0; i < 100; ++i, ++round)
            roll();
        lobby.every(1.3, [this] { bet_of_the_crowd(); });
        begin();
    }

    std::optional<std::array<int, 3>> next_throw;

    void open(Player &me) override {
        me.send(R_00_DS_GAMEINFO{me.nick, step, 0, chip_buttons(), total(me, BetPosition::XIU),
                                 total(me, BetPosition::TAI), Int64::of(round), Int64::of(me.gold)});
        // While the dice lie open, somebody who comes in late gets them; at other times, the
        // seconds left. show_dice() throws before it goes to IS_DICE_RESULT, so history.back() is
        // already the throw of this round.
        if (step >= int(TAIXIUSTEP::IS_DICE_RESULT) && step < int(TAIXIUSTEP::IS_CLEAR)) {
            auto &last = history.back(); // without round, side and time: lies there at once
            me.send(R_00_DS_RESULT_DICE{Int64::of(0), last.nDICE1, last.nDICE2, last.nDICE3, last.nSCORE, 0, 0});
        } else {
            me.send(R_00_DS_SEC{left()});
        }
    }

    void tell_start(Player &me) override { me.send(R_00_DS_GAMESTART{Int64::of(round), left()}); }

    void bet(Player &me, BetPosition side, int64_t stake) {
        const bool known = side == BetPosition::TAI || side == BetPosition::XIU;
        // The side was cast from a number in the client's message and may be neither of the two.
        // Who has a stake on one side cannot bet on the other; pay_out() relies on that when it
        // reports one result to each player.
        if (left() < 1 || !known || staked(other(side), &me) > 0 || stake <= 0)
            return;
        if (!takes(me, pot, stake))
            return;
        const st00_DS_BET mine = shown(add(me, side, stake));
        echo(me, R_00_DS_BET{me.nick, mine});
        // A new stake also covers waiting bets on the other side, so the standing of other players
        // can change with it.
        tell_changes();
        tell_open(lobby, game, R_00_DS_OTHERBET{{mine}}, &me);
        did(me, "bet");
    }

    R_00_DS_HISTORY past(Player &me) const {
        auto won = [&](BetPosition side) {
            return int(std::count_if(history.begin(), history.end(), [&](auto &h) { return h.nWINTYPE == side; }));
        };
        return {me.nick, won(BetPosition::XIU), won(BetPosition::TAI), history};
    }
    R_00_DS_BETLIST list(Player &me) const {
        R_00_DS_BETLIST all{me.nick, 0, 1, {}};
        for (auto &b : bets)
            all.lLIST.push_back(
                {b.order, int(b.on), b.time, b.who->nick, Int64::of(b.stake), booked(*b.who, b.on) == 0});
        return all;
    }

  private:
    void begin() {
        begin_betting();
        // A missing entry reads as {0, 0}, so a player without a stake is sent no change in the
        // new round.
        told_last.clear();
        for (Player *player : lobby.online())
            tell_start(*player);
        go_to(TAIXIUSTEP::IS_BET);
        for (int passed = 5; passed < betting_time; passed += 5)
            lobby.after(passed, [this] { tell_all(lobby, R_00_DS_SEC{left()}); });
        lobby.after(betting_time, [this] { end_betting(); });
    }
    // From here it takes 11 seconds to the next begin(): 1 until the throw, 5 until the payment, 5
    // more after it.
    void end_betting() {
        tell_all(lobby, R_00_DS_SEC{0});
        go_to(TAIXIUSTEP::IS_BET_END);
        // booked() is asked anew for each bet, since a refund changes its answer. Somebody bets
        // 100 and then 50 on one side while the other holds 70: 80 are open, the second bet gets
        // 50 back, then 30 are open and the first bet gets those. That leaves 70 against 70.
        for (auto bet = bets.rbegin(); bet != bets.rend(); ++bet) { // the last ones are not covered
            const int64_t back = std::min(bet->stake, booked(*bet->who, bet->on));
            pay(pot, bet->who->gold, back);
            bet->stake -= back;
        }
        tell_changes();
        lobby.after(1, [this] { show_dice(); });
    }
    void show_dice() {
        go_to(TAIXIUSTEP::IS_DISPLAY_END);
        auto &dice = roll();
        tell_all(lobby, R_00_DS_RESULT_DICE{Int64::of(round), dice.nDICE1, dice.nDICE2, dice.nDICE3, dice.nSCORE,
                                            dice.nWINTYPE, 1});
        go_to(TAIXIUSTEP::IS_DICE_RESULT);
        lobby.after(5, [this] { pay_out(); });
    }
    void pay_out() {
        const auto winner = BetPosition(history.back().nWINTYPE);
        // Twice the stake is the stake itself and as much from the losers. With 70 against 70 the
        // pot holds 140, and 140 go out.
        for (auto &bet : bets)
            if (bet.on == winner && pay(pot, bet.who->gold, bet.stake * 2))
                winnings.add(*bet.who, bet.stake);
        go_to(TAIXIUSTEP::IS_PERSONAL_RESULT);
        for (Player *p : lobby.online()) {
            // At most one of the two is above zero, so won * 2 + lost is either the whole payment
            // or the lost stake.
            const int64_t won = staked(winner, p), lost = staked(other(winner), p);
            if (won + lost > 0)
                p->part<MiniGames>().add(game, round, lobby.date(), int(winner), won - lost);
            p->send(R_00_DS_RESULT_MONEY{p->nick,
                                         won    ? 1
                                         : lost ? 2
                                                : 3,
                                         lobby.date(), Int64::of(won * 2 + lost), Int64::of(p->gold)});
        }
        // Both delays count from the payment, so the clearing comes one second before the next
        // round.
        lobby.after(4, [this] { go_to(TAIXIUSTEP::IS_CLEAR); });
        lobby.after(5, [this] { begin(); });
    }

    const st00_DS_HISTORY &roll() {
        // Drawn even when a throw was ordered, so that an order does not shift the random numbers
        // after it. The ordered throw is taken out as it is used and holds for one round.
        const std::array drawn{lobby.chance.roll(1, 6), lobby.chance.roll(1, 6), lobby.chance.roll(1, 6)};
        const auto [a, b, c] = std::exchange(next_throw, {}).value_or(drawn);
        const auto winner = a + b + c <= 10 ? BetPosition::TAI : BetPosition::XIU;
        history.push_back({Int64::of(round), a, b, c, a + b + c, int(winner)});
        if (history.size() > 100)
            history.erase(history.begin());
        // Points into the history: use it before the next roll, which may move or drop entries.
        return history.back();
    }

    void bet_of_the_crowd() {
        if (left() < 2)
            return;
        R_00_DS_OTHERBET others;
        for (int n = lobby.chance.roll(1, 3); n > 0; --n) {
            Person &p = lobby.chance.of(lobby.people);
            // Looked up for each bet, as the one before may have turned the balance. With 50,000
            // on TAI and 80,000 on XIU, TAI is light and gets the bet on a roll of 1 to 7. At a
            // tie XIU counts as light.
            const auto light =
                staked(BetPosition::TAI) < staked(BetPosition::XIU) ? BetPosition::TAI : BetPosition::XIU;
            const auto side = lobby.chance.roll(1, 10) <= 7 ? light : other(light);
            const int64_t stake = lobby.chance.of(chips);
            // pay() stands last because it moves the money; a stake must not leave the purse when
            // no bet is added for it.
            if (staked(other(side), &p) == 0 && pay(p.gold, pot, stake))
                others.lBET.push_back(shown(add(p, side, stake)));
        }
        tell_open(lobby, game, others);
        tell_changes();
    }

    // The part of a person's stakes on a side that nobody covers yet. The bets of others have to
    // be walked too, as earlier ones use up the cover. With A 100, B 50, A 30 on one side and 120
    // on the other, the first bet is covered whole, B gets 20, and 30 stay open for each of them.
    int64_t booked(const Person &who, BetPosition side) const {
        int64_t cover = staked(other(side)), open = 0;
        for (auto &bet : bets) {
            if (bet.on != side)
                continue;
            const int64_t covered = std::min(bet.stake, cover);
            cover -= covered;
            open += bet.who == &who ? bet.stake - covered : 0;
        }
        return open;
    }
    static st00_DS_BET shown(const Bet &b) { return {b.order, int(b.on), b.who->nick, b.time, Int64::of(b.stake), {}}; }

    st00_DS_TOTALBETINFO total(Player &me, BetPosition side) const {
        // Counts bets, not people: who bets twice counts twice.
        int count = int(std::count_if(bets.begin(), bets.end(), [&](auto &b) { return b.on == side; }));
        const int64_t open = booked(me, side);
        return {Int64::of(staked(side)), {Int64::of(staked(side, &me) - open), Int64::of(open)}, count};
    }
    void tell_changes() { // to those whose own bet now stands otherwise
        for (Player *p : lobby.online())
            for (auto side : {BetPosition::TAI, BetPosition::XIU}) {
                // First what is covered, then what is booked. 100 on TAI against nothing is {0,
                // 100}; when 60 come in on XIU it becomes {60, 40}, and the player is told.
                const std::pair now{staked(side, p) - booked(*p, side), booked(*p, side)};
                if (auto &told = told_last[{p->account->id, side}]; told != now) {
                    told = now;
                    p->send(R_00_DS_BETCHANGE{
                        p->nick, {0, int(side), p->nick, "", Int64::of(now.first), Int64::of(now.second)}});
                }
            }
    }

    // It has a bank, so it cannot pay more than it holds, and what is in it at the end goes back
    // there.
    Purse pot;
    List<st00_DS_HISTORY> history; // the newest last
    std::map<std::pair<std::string, BetPosition>, std::pair<int64_t, int64_t>> told_last;
};

const Answers answers{
    [](Player &me, const S_00_REQ_DS_BET &r) {
        me.lobby.part<TaiXiu>().bet(me, BetPosition(r.stBET.nBETPOS), r.stBET.stBETMONEY.value());
    },
    [](Player &me, const S_00_REQ_DS_HISTORY &) { me.send(me.lobby.part<TaiXiu>().past(me)); },
    [](Player &me, const S_00_REQ_DS_BETLIST &) { me.send(me.lobby.part<TaiXiu>().list(me)); },
    [](Player &me, const S_00_REQ_DS_RANK &) {
        me.send(R_00_DS_RANK{me.nick, me.lobby.part<TaiXiu>().winnings.best<st00_DS_RANK>()});
    },
};

const Order dice("dice", "A B C, the next throw of Tai Xiu", [](Lobby &lobby, Words &words) {
    // Braces are evaluated from left to right, so A is the first word read. A word that is no
    // number throws before next_throw has changed.
    lobby.part<TaiXiu>().next_throw = std::array{int(words.number()), int(words.number()), int(words.number())};
});

} // namespace

const Opening rolls([](Lobby &lobby) { lobby.part<TaiXiu>(); });

} // namespace peer
