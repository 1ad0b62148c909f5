/*
 * Runs the race as a repeating chain of lobby timers: begin opens the betting, start closes it and
 * draws the race, pay_out settles the bets and schedules the next begin. Players and a simulated
 * crowd bet into the same round, whose bets and step are shared with the Rounds base. The race is
 * drawn by run in full before it is shown, so the clients only play back a settled result.
 * Requests and the operator's order reach the one race through the lobby's parts.
 */
#include "lobbyproto/messages_snail.hpp"
#include "peer/lobby/minigames.hpp"
#include "peer/orders.hpp"

// The snail race: bets on any of three snails, then a race of about 18 seconds.

namespace peer {
namespace {

const int64_t least = 1'000, most = 10'000'000;
// The stake is part of it: 10,000 on the winner pays 28,500, a gain of 18,500.
const int times = 2'850; // what a stake pays, in 1/1000
// run pairs these by index with its list of ways, so both must keep the same order.
const BetPosition snails[] = {BetPosition::RED, BetPosition::BLUE, BetPosition::YELLOW};

class SnailRace : public Rounds {
  public:
    explicit SnailRace(Lobby &l) : Rounds(l, snail_race, 5'110'000) {
        // A hundred races are drawn in advance, so the history is full from the start and past
        // never divides by zero.
        for (int i = 0; i < 100; ++i, ++round)
            run();
        lobby.every(1.9, [this] { bet_of_the_crowd(); });
        begin();
    }

    // NONE leaves the race to chance. run clears it after one race, so an order does not carry
    // over to the following one.
    BetPosition favourite = BetPosition::NONE; // wins the next race

    void open(Player &me) override {
        R_00_SR_GAMEINFO info{.szID = me.account->id,
                              .szNICK = me.nick,
                              .nSTEP = step,
                              .nRACERANGESEC = betting_time,
                              .lBTNS = chip_buttons(),
                              .stGAME_IDX = Int64::of(round),
                              .stHAVEMONEY = Int64::of(me.gold),
                              .stMIN_BET = Int64::of(least),
                              .stMAX_BET = Int64::of(most),
                              .nWIN_MULT = times,
                              .nBETEND_SEC = 3};
        int64_t all = 0;
        for (auto snail : snails)
            all += staked(snail);
        // The last figure is the snail's share in thousandths: 30,000 out of 120,000 gives 250.
        // The lower bound of 1 avoids a division by zero before the first bet.
        for (auto snail : snails)
            info.lBETINFO.push_back({int(snail), Int64::of(staked(snail)), Int64::of(staked(snail, &me)),
                                     int(staked(snail) * 1000 / std::max<int64_t>(1, all))});
        me.send(info);
        if (step == int(SNAIL_STEP::IS_SNAIL_RESULT)) {
            // Somebody who comes in during the race gets the same race with the seconds already
            // run, at least 1, so that the client can join in the middle.
            race.nRACE_PAST_SEC = std::max(1, int(lobby.now - started));
            me.send(race);
        } else {
            me.send(R_00_SR_SEC{left(), 0});
        }
    }

    // It brings the step with it.
    void tell_start(Player &me) override { me.send(R_00_SR_BETSTART{Int64::of(round), left()}); }

    void bet(Player &me, BetPosition snail, int64_t stake) {
        // The position is a number from the client cast to the enum, so it may be none of the
        // three snails.
        const bool known = std::find(std::begin(snails), std::end(snails), snail) != std::end(snails);
        // A player may bet once on each snail, within the limits and while at least a second is
        // left. Other requests are dropped without an answer.
        if (left() < 1 || !known || staked(snail, &me) > 0 || stake < least || stake > most)
            return;
        if (!takes(me, lobby.banks.gold, stake))
            return;
        const st00_SR_BET mine = shown(add(me, snail, stake));
        echo(me, R_00_SR_BET{game, me.account->id, me.nick, mine});
        // The player is left out here, having had the bet through echo.
        tell_open(lobby, game, R_00_SR_OTHERBET{{mine}}, &me);
        did(me, "bet");
    }

    R_00_SR_HISTORY past(Player &me) const {
        auto percent = [&](BetPosition snail) {
            auto won = std::count_if(history.begin(), history.end(), [&](auto &h) { return h.nWINNER == snail; });
            return int(won * 100 / int(history.size()));
        };
        // Shares are rounded down, so yellow gets the remainder to make 100: 33 and 33 leave 34.
        const int red = percent(BetPosition::RED), blue = percent(BetPosition::BLUE);
        return {me.account->id, me.nick, red, blue, 100 - red - blue, history};
    }
    R_00_SR_BETLIST list(Player &me) const {
        R_00_SR_BETLIST all{me.account->id, me.nick, 0, 1, {}};
        std::transform(bets.begin(), bets.end(), std::back_inserter(all.lLIST), shown);
        return all;
    }

  private:
    void begin() {
        begin_betting();
        step = int(SNAIL_STEP::IS_BET);
        for (Player *player : lobby.online())
            tell_start(*player);
        for (int passed = 5; passed <= betting_time; passed += 5)
            lobby.after(passed, [this] { tell_all(lobby, R_00_SR_SEC{left(), 0}); });
        // Half a second late, so that a countdown message due at the very end of the betting goes
        // out first.
        lobby.after(betting_time + 0.5, [this] { start(); });
    }
    void start() {
        go_to(SNAIL_STEP::IS_BET_END);
        go_to(SNAIL_STEP::IS_DISPLAY_END);
        // Drawn after the betting has closed. The race and its start time must be set before the
        // step changes, because open sends both to anyone who comes in during that step.
        const int longest = run();
        started = lobby.now;
        go_to(SNAIL_STEP::IS_SNAIL_RESULT);
        tell_all(lobby, race);
        lobby.after(longest / 1000. + 2.5, [this] { pay_out(); }); // the client shows a start picture first
    }
    void pay_out() {
        // run has just added this race at the end of the history. The winnings take the gain
        // without the stake.
        const auto winner = BetPosition(history.back().nWINNER);
        for (auto &bet : bets)
            if (bet.on == winner && pay(lobby.banks.gold, bet.who->gold, bet.stake * times / 1000))
                winnings.add(*bet.who, bet.stake * times / 1000 - bet.stake);
        go_to(SNAIL_STEP::IS_PERSONAL_RESULT, 3000);
        // Results are made after the payments, so the balance in them includes the prize.
        for (Player *p : lobby.online())
            p->send(result(*p, winner));
        lobby.after(5, [this] { go_to(SNAIL_STEP::IS_CLEAR); });
        lobby.after(8, [this] { begin(); });
    }
    R_00_SR_RESULT_MONEY result(Player &me, BetPosition winner) {
        R_00_SR_RESULT_MONEY r{
            .szID = me.account->id, .szNICK = me.nick, .szTIME = lobby.date(), .stHAVEMONEY = Int64::of(me.gold)};
        int64_t gold = 0;
        for (auto snail : snails) {
            // The net for one snail: 10,000 on the winner gives 18,500, on a loser -10,000. With
            // 10,000 on all three the sum is -1,500, which counts as a loss although one bet won.
            const int64_t stake = staked(snail, &me), won = (snail == winner ? stake * times / 1000 : 0) - stake;
            if (stake == 0)
                continue;
            gold += won;
            r.lBETSNAIL.push_back({int(snail), Int64::of(std::abs(won)), won > 0 ? 1 : 2});
        }
        if (!r.lBETSNAIL.empty())
            me.part<MiniGames>().add(game, round, r.szTIME, int(winner), gold);
        // 3 stands for no bet, 1 for a gain and 2 for the rest. The sum below is sent without its
        // sign, so this field carries the direction.
        r.nWINLOSE = r.lBETSNAIL.empty() ? 3 : gold > 0 ? 1 : 2;
        r.stRESULTMONEY = std::abs(gold);
        return r;
    }

    int run() { // draws the next race; returns its length in ms
        std::pair<int, BetPosition> order[3];
        List<st00_SR_RACE> *ways[] = {&race.lSNAIL_RED, &race.lSNAIL_BLUE, &race.lSNAIL_YELLOW};
        for (int i = 0; i < 3; ++i) {
            ways[i]->clear();
            const int event = lobby.chance.roll(1, 6);
            int passed = 0;
            for (int section = 1; section <= 6; ++section) {
                // Six sections of 1,990 make 11,940 ms, less than the 12,000 that the others need
                // at best, so the favourite is sure to win.
                const int ms = snails[i] == favourite ? 1'990 : lobby.chance.roll(2'000, 3'400);
                ways[i]->push_back({section, passed, ms, lobby.chance.roll(80, 180), section == event});
                passed += ms;
            }
            order[i] = {passed, snails[i]};
        }
        favourite = BetPosition::NONE;
        // Pairs sort by time first; on equal times the smaller BetPosition is placed ahead.
        std::sort(std::begin(order), std::end(order));
        race.stGAME_IDX = round;
        race.nWINNER = order[0].second;
        race.nRACE_PAST_SEC = 0;
        history.push_back({Int64::of(round), int(order[0].second), int(order[1].second), int(order[2].second)});
        if (history.size() > 100)
            history.erase(history.begin());
        // The time of the slowest snail, which start waits for before paying out.
        return order[2].first;
    }

    void bet_of_the_crowd() {
        if (left() < 2)
            return;
        R_00_SR_OTHERBET others;
        for (int n = lobby.chance.roll(1, 2); n > 0; --n) {
            Person &p = lobby.chance.of(lobby.people);
            const auto snail = snails[lobby.chance.roll(0, 2)];
            const int64_t stake = lobby.chance.of(chips);
            // The test for an earlier bet comes before pay, so nobody is charged for a second bet
            // on the same snail.
            if (staked(snail, &p) == 0 && pay(p.gold, lobby.banks.gold, stake))
                others.lBET.push_back(shown(add(p, snail, stake)));
        }
        tell_open(lobby, game, others);
    }
    static st00_SR_BET shown(const Bet &b) { return {b.order, int(b.on), b.who->nick, b.time, Int64::of(b.stake)}; }

    double started = 0;
    R_00_SR_RACE_INFO race;
    List<st00_SR_HISTORY> history; // the newest last
};

const Answers answers{
    [](Player &me, const S_00_REQ_SR_BET &r) {
        me.lobby.part<SnailRace>().bet(me, BetPosition(r.stBET.nBETPOS), r.stBET.stBETMONEY.value());
    },
    [](Player &me, const S_00_REQ_SR_HISTORY &) { me.send(me.lobby.part<SnailRace>().past(me)); },
    [](Player &me, const S_00_REQ_SR_BETLIST &) { me.send(me.lobby.part<SnailRace>().list(me)); },
    [](Player &me, const S_00_REQ_SR_RANK &) {
        me.send(R_00_SR_RANK{me.account->id, me.nick, me.lobby.part<SnailRace>().winnings.best<st00_SR_RANK>()});
    },
};

const Order race("race", "3 red | 4 blue | 5 yellow, the winner of the next snail race",
                 [](Lobby &lobby, Words &words) {
                     // A number that matches no snail favours none, and the race is drawn by
                     // chance.
                     lobby.part<SnailRace>().favourite = BetPosition(int(words.number()));
                 });

} // namespace

// The result is dropped: the call is there to have the race made, as its constructor starts the
// rounds.
const Opening races([](Lobby &lobby) { lobby.part<SnailRace>(); });

} // namespace peer
