/*
 * Runs the death match by a clock that repeats every 1,020 seconds and seats players who ask for
 * it. Schedule, one for the whole lobby, turns the lobby's time into a place in that round; join,
 * show_death_match and the operator's order all work from it. Joining opens a table in the Hall,
 * seats the player and only then sets up the DeathMatch on it.
 */
#include "peer/tables/death_match.hpp"
#include "lobbyproto/messages_deathmatch.hpp"
#include "peer/lobby/features.hpp"
#include "peer/tables/hall.hpp"

// The death match is open for a quarter of an hour, then closed for two minutes. Who asks for it gets a table at once.

namespace peer {
namespace {

constexpr int open_for = 900, closed_for = 120; // seconds
constexpr int64_t ante = 1'000;

struct Schedule {
    double shift = 0;
    int held = 0; // tournaments
    // Below 900 the match is open, from 900 to 1,019 it is closed. The sum must not be negative,
    // since % would then give a negative second.
    int second(const Lobby &lobby) const { return int(lobby.now + shift) % (open_for + closed_for); }
};

void show_winners(Player &me) {
    R_00_REF_DMWINNERLIST01 winners{me.game, {}};
    for (int i = 0; i < 5; ++i) {
        Person &p = me.lobby.chance.of(me.lobby.people);
        winners.lWINNERLIST.push_back({p.nick, p.picture(), Money::of(5'000'000 / (i + 1)), Money::of(100'000)});
    }
    me.send(winners);
}

// The game of the player's lobby if it has a death match, or else each in turn.
void join(Player &me) {
    Schedule &schedule = me.lobby.part<Schedule>();
    Hall &hall = me.lobby.part<Hall>();
    if (schedule.second(me.lobby) >= open_for)
        return me.say("Giải đấu chưa bắt đầu.");
    // Comes before the look at the gold, so a player who already has a table gets back to it
    // without needing the price of another ticket.
    if (Table *kept = hall.table_of(me))
        return hall.send_to(me, *kept);
    if (me.gold < DeathMatch::ticket_at(ante))
        return show_ways_to_gold(me);
    const int here = me.where == __FRIENDLOCATION::LOBBY ? std::atoi(me.game.c_str()) : 0;
    // With no fitting lobby, held picks the game: 0, 1, 2, 3 give 3, 4, 5, 3. It is read here
    // before the next line counts this tournament.
    const int family = DeathMatch::played_at(here) ? here : 3 + schedule.held % 3;
    const unsigned seed = unsigned(++schedule.held) + unsigned(me.lobby.now);
    Table &table = hall.open({.family = family, .seats = family == 5 ? 4 : 5, .ante = ante, .seed = seed});
    table.admit(me);
    table.extra<DeathMatch>().arrange(1, 2);
    table.extra<DeathMatch>().quitters.insert(table.room.seats - 1);
    hall.send_to(me, table);
}

const Answers death_match{
    [](Player &me, const S_00_REQ_DEATHMATCH01 &) {
        show_winners(me);
        join(me);
    },
    [](Player &me, const S_00_REQ_PLAYDEATHMATCH01 &) { join(me); },
    [](Player &me, const S_00_REQ_REF_DEATHMATCH01 &) { show_death_match(me); },
};

const Order opening("deathmatch", "opens SECONDS | closes SECONDS, from now", [](Lobby &lobby, Words &words) {
    const int turning_point = words.word() == "closes" ? open_for : open_for + closed_for;
    // Picks the shift that puts the present moment SECONDS before the turning point. "closes 30"
    // makes the second 870, "opens 30" makes it 990.
    lobby.part<Schedule>().shift = turning_point - words.number() - lobby.now;
    for (Player *player : lobby.online())
        show_death_match(*player);
});

} // namespace

void show_death_match(Player &me) {
    const int second = me.lobby.part<Schedule>().second(me.lobby);
    const bool open = second < open_for;
    // At second 950 this is 70, and the match after that closes in 970. At second 100 it is 0,
    // with 800 left to play.
    const int until_open = open ? 0 : open_for + closed_for - second;
    me.send(R_00_REF_DEATHMATCHBTN01{open, until_open, open ? open_for - second : until_open + open_for});
    me.send(R_00_DMCCUDATA01{{{"03", Money::of(ante), 0, 0, open ? 45 + second % 40 : 0}}});
}

} // namespace peer
