#pragma once
#include "lobbyproto/messages_minigame.hpp"
#include "peer/lobby/features.hpp"
#include <algorithm>
#include <set>

// What the two mini-games share: who looks at which, results, chips and rankings.

namespace peer {

const std::string tai_xiu = "51", snail_race = "52";
const std::vector<int64_t> chips = {1'000, 5'000, 10'000, 50'000, 100'000, 500'000, 1'000'000, 5'000'000};
const int betting_time = 30;

struct MiniGames { // of a player
    std::set<std::string> open;
    std::map<std::string, List<st00_BET_RESULT_HIS>> results; // by game, the newest first
    void add(const std::string &game, int64_t round, const std::string &date, int side, int64_t gold) {
        auto &list = results[game];
        list.insert(list.begin(), {Int64::of(round), date, side, Int64::of(gold)});
        list.resize(std::min<size_t>(list.size(), 50));
    }
};

template <class M> void tell_all(Lobby &lobby, const M &message) {
    for (Player *p : lobby.online())
        p->send(message);
}
template <class M> void tell_open(Lobby &lobby, const std::string &game, const M &message, Player *except = nullptr) {
    for (Player *p : lobby.online())
        if (p != except && p->part<MiniGames>().open.contains(game))
            p->send(message);
}

List<st00_BUTTONSET> chip_buttons();

class Winnings { // of everybody who has bet, for the ranking
  public:
    void add(const Person &p, int64_t gold) { won[p.nick] = {won[p.nick].first + gold, p.photo}; }
    template <class Row> List<Row> best() const {
        List<Row> rows;
        for (auto &[nick, win] : won)
            rows.push_back({0, nick, win.second, Int64::of(win.first)});
        std::sort(rows.begin(), rows.end(), [](auto &a, auto &b) {
            return std::pair(b.stBETMONEY.value(), a.szNICK) < std::pair(a.stBETMONEY.value(), b.szNICK);
        });
        rows.resize(std::min<size_t>(rows.size(), 10));
        for (size_t i = 0; i < rows.size(); ++i)
            rows[i].nRANK = int(i) + 1;
        return rows;
    }

  private:
    std::map<std::string, std::pair<int64_t, std::string>> won;
};

struct Bet {
    int order;
    Person *who;
    BetPosition on;
    int64_t stake;
    std::string time;
};

// The freedoms that a real server has. The order "minigame-manners" takes some by a seed.
struct MiniGameManners {
    bool gold_first = false; // the new gold comes before the echo of a bet
    bool fussy = false;      // now and then a bet is refused, by a line or by silence
    bool repeats = false;    // what holds is said again at any moment
    Chance whims{0};         // they must not change the dice
};

// The rounds of one game: everybody bets for half a minute, then the game decides.
class Rounds {
  public:
    using ByGame = std::map<std::string, Rounds *>; // a part of the lobby

    Rounds(Lobby &l, const std::string &g, int64_t first_round) : lobby(l), game(g), round(first_round) {
        lobby.part<ByGame>()[game] = this;
        for (size_t i = 0; i < 10; ++i) // they have played before
            winnings.add(lobby.people[(size_t(first_round) / 10'000 + 7 * i) % lobby.people.size()],
                         int64_t(i * i + 3) * 185'000);
    }
    virtual ~Rounds() = default;
    virtual void open(Player &) = 0;
    virtual void tell_start(Player &) = 0;
    void say_again(Player &me) {
        me.send(R_00_MINI_STEP{game, step});
        if (left() > 0)
            tell_start(me);
    }
    Winnings winnings;

  protected:
    bool takes(Player &, Purse &into, int64_t stake); // false: the bet is refused
    void begin_betting() {
        ++round;
        bets.clear();
        ends = lobby.now + betting_time;
    }
    int left() const { return std::max(0, int(ends - lobby.now + 0.5)); } // seconds to bet

    template <class Step> void go_to(Step next, int time = 0) {
        step = int(next);
        tell_all(lobby, R_00_MINI_STEP{game, step, time});
    }
    const Bet &add(Person &who, BetPosition on, int64_t stake) {
        return bets.emplace_back(int(bets.size()) + 1, &who, on, stake, lobby.date().substr(11));
    }
    template <class Message> void echo(Player &me, const Message &bet) {
        if (lobby.part<MiniGameManners>().repeats && me.part<MiniGames>().open.contains(game))
            open(me); // it knows the bet already
        me.send(bet);
    }
    int64_t staked(BetPosition on, const Person *by = nullptr) const { // null: by all
        int64_t all = 0;
        for (auto &bet : bets)
            all += bet.on == on && (!by || bet.who == by) ? bet.stake : 0;
        return all;
    }

    Lobby &lobby;
    const std::string game;
    int64_t round;
    int step = 0;
    double ends = 0;
    std::vector<Bet> bets;
};

} // namespace peer
