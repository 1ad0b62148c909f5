/*
 * Carries out the "table" orders of scripts. "open" is handled apart, since it makes a table and
 * brings the players to it; other names are looked up among the registered TableOrders and act on
 * the hall's latest table. TableOrder objects enter themselves into a shared multimap when they
 * are constructed, so other files can add orders too. Whatever cannot be done is reported by
 * throwing std::invalid_argument, and the list of orders travels the same way.
 */
#include "peer/lobby/games.hpp"
#include "peer/spell.hpp"
#include "peer/tables/hall.hpp"
#include "peer/tables/referee.hpp"

// "table ...": what scripts can tell the tables of all games.

namespace peer {
namespace {

// ---- open

constexpr int64_t ten_digits = 8'888'888'888;

// The players who are connected to the lobby or to the latest table.
std::vector<Player *> audience(Lobby &lobby) {
    // Starts with those in the lobby and adds players at the latest table only if they have no
    // lobby session, so that nobody is listed twice.
    std::vector<Player *> players = lobby.online();
    if (Table *table = lobby.part<Hall>().last)
        for (Seat *seat : table->everybody())
            if (table->connection(*seat) && !seat->player->session)
                players.push_back(seat->player);
    if (players.empty())
        throw std::invalid_argument("nobody is logged in");
    return players;
}

// Frees a player from his present table, if he has one, before he is sent to a new one. The
// table's time is let run first, as an earlier "hold" may have stopped it; a seat in mid-round is
// let go, another is sent out.
void call_away(Player &player) {
    Table *table = player.lobby.part<Hall>().table_of(player);
    if (!table)
        return;
    Seat &seat = *table->find(player.nick);
    table->hold(false);
    if (seat.playing)
        table->let_go(seat);
    else
        table->send_out(seat);
}

// Empties the purse into the gold bank and then draws the wanted amount from it. The result does
// not depend on what the purse held, and the money comes from the bank instead of from nowhere.
void set_amount(Table &table, Purse &purse, int64_t amount) {
    table.move(purse, table.lobby.banks.gold, purse);
    table.move(table.lobby.banks.gold, purse, amount);
}

// As long as the lobby allows, and wide.
Person &with_long_name(Lobby &lobby, int number) {
    // Counts from the end of the list: number 0 takes the last person, 1 the one before. The new
    // name stays with that person, and number must be below the size of the list.
    Person &person = lobby.people[lobby.people.size() - 1 - number];
    person.nick = fmt::format("Nguyễn Hoàng Phương MW{}", number);
    return person;
}

// Takes the game's name as the next word and the rest as options with defaults. Seats are kept
// within 2 to 9 and the ante at 1 or more, whatever the script says.
RoomSetup room_of(Words &words) {
    const Game *game = find_game(words.word());
    if (!game)
        throw std::invalid_argument("there is no such game");
    return {.family = std::atoi(game->code),
            .seats = int(std::clamp<int64_t>(words.option("seats", game->seats.front()), 2, 9)),
            .rule = int(words.option("rule", 1)),
            .ante = std::max<int64_t>(1, words.option("ante", 1'000)),
            .seed = unsigned(words.option("seed", 1))};
}

// "manners=1" takes them by the seed; each can be named besides: "account_ids=1 refusal=2".
Manners manners_of(Words &words, unsigned seed) {
    Manners manners = words.option("manners", 0) ? Manners::by_seed(seed) : Manners{};
    // The default of each option is the value already set, so a switch that is not named keeps
    // what the seed chose, and "=0" can turn a single one off.
    for (const auto &[name, manner] : Manners::switches)
        manners.*manner = words.option(name, manners.*manner);
    // The remainder brings a number past the last refusal back into the range of the enum.
    manners.refusal = Manners::Refusal(words.option("refusal", int(manners.refusal)) % Manners::refusals);
    return manners;
}

void open(Lobby &lobby, Words &words) {
    const RoomSetup room = room_of(words);
    const bool watches = words.option("watch", 0), extreme = words.option("long", 0);
    // -1 leaves the players' gold as it is; 0 is a real amount and empties the purse.
    const int64_t gold = words.option("gold", extreme ? ten_digits : -1);
    int serial = int(words.option("me", -1));
    // A watcher leaves one chair free to sit down on later, except at a table for two, which needs
    // both for opponents: 4 seats give 3 others, 2 seats give 2.
    const int64_t others = words.option("others", room.seats - (watches && room.seats > 2));

    // The list must be made before anybody is called away, because audience goes by the
    // connections to the old table.
    const auto players = audience(lobby);
    for (Player *player : players)
        call_away(*player);
    Hall &hall = lobby.part<Hall>();
    Table &table = hall.open(room);
    table.manners = manners_of(words, room.seed);
    table.calm = words.option("calm", 0);
    table.guided = words.option("guide", 0);
    table.begins_unseen = words.option("running", 0);
    words.expect_end();
    for (Player *player : players) {
        // The gold is set before admit, so that the player arrives at the table with it.
        if (gold >= 0)
            set_amount(table, player->gold, gold);
        // Only the first player gets the chair named by "me"; the exchange leaves -1 for those
        // after him.
        table.admit(*player, std::exchange(serial, -1), watches);
        hall.send_to(*player, table);
    }
    // invite may give no seat, and then nothing is set. With "long" the amounts fall by one from
    // seat to seat, 8888888888, 8888888887 and so on, so they can be told apart.
    for (int i = 0; i < others; ++i)
        if (Seat *opponent = table.invite(extreme ? &with_long_name(lobby, i) : nullptr); opponent && extreme)
            set_amount(table, opponent->chips, ten_digits - i);
}

// ---- the others

void deal(Table &table, Words &words) {
    // The colon after the serial is optional.
    std::string for_whom = words.word();
    if (for_whom.ends_with(':'))
        for_whom.pop_back();
    std::vector<int> pieces;
    while (!words.empty()) {
        const std::string name = words.word();
        pieces.push_back(table.rules.piece_named(name));
        // piece_named gives 0 for an unknown name. Nothing is laid aside until all names have been
        // read, so a misspelled one leaves the deck as it was.
        if (!pieces.back())
            throw std::invalid_argument(name + " is not in the deck");
    }
    table.deck.lay_aside(for_whom, pieces);
}

// Applies `trouble` to every seat that has a connection, and throws if there is none, so that a
// script notices an order without effect.
void each_connection(Table &table, const std::function<void(TableTalker &)> &trouble) {
    bool any = false;
    for (Seat *seat : table.everybody())
        if (TableTalker *talker = table.connection(*seat)) {
            trouble(*talker);
            any = true;
        }
    if (!any)
        throw std::invalid_argument("no client is at the table");
}

// The constructor stores the address of the object, so these must live as long as the map is used;
// a static array does.
const TableOrder orders[] = {
    {"deal", "SERIAL: 3s 10h Ad ..., in the next round; the rest by the seed", deal},
    {"move", "SERIAL WORDS, when it is asked next",
     [](Table &table, Words &words) {
         const int serial = int(words.number());
         // The words are kept unread until the seat is asked; what they mean is up to the game's
         // referee.
         table.order_move(serial, words.rest());
     }},
    {"pace", "FACTOR of all times but a player's own",
     [](Table &table, Words &words) { table.pace = std::max(0., words.number()); }},
    {"hold", "stops the table's time", [](Table &table, Words &) { table.hold(true); }},
    {"go", "lets it run again", [](Table &table, Words &) { table.hold(false); }},
    {"burst", "SECONDS: holds messages back, then sends them all",
     [](Table &table, Words &words) {
         // The number is read once, in the capture. Reading it inside the body would take another
         // word for each connection.
         each_connection(table, [seconds = words.number()](TableTalker &talker) { talker.burst(seconds); });
     }},
    {"drop", "cuts the connections; the chairs are kept",
     [](Table &table, Words &) { each_connection(table, [](TableTalker &talker) { talker.line.drop(); }); }},
    {"stall", "falls silent, and stays connected",
     [](Table &table, Words &) { each_connection(table, [](TableTalker &talker) { talker.line.stall(); }); }},
    {"back", "brings those who are away back, through the lobby",
     [](Table &table, Words &) {
         for (Seat *seat : table.everybody())
             if (seat->player && !table.connection(*seat))
                 table.lobby.part<Hall>().send_to(*seat->player, table);
     }},
    {"send", "NUMBER [FIELDS], any message: 10008 [\"Text\", 0, 0, 3]",
     [](Table &table, Words &words) {
         const int id = int(words.number());
         // Built once, before the loop, so all connections get the same message and the words are
         // used up only once.
         const Said said(id, spelled(id, words.rest()));
         each_connection(table, [&](TableTalker &talker) { talker.say(said); });
     }},
    {"transfer", "[far=1]: to another room; far: as if on another server",
     [](Table &table, Words &words) {
         // Only families for which bets_at holds have rooms to move between.
         if (!bets_at(table.room.family))
             throw std::invalid_argument("this game has no room move");
         each_connection(table, [far = words.option("far", 0)](TableTalker &talker) { talker.change_room(far); });
     }},
    {"come", "[SERIAL]: one more opponent",
     [](Table &table, Words &words) {
         if (!table.invite(nullptr, words.empty() ? -1 : int(words.number())))
             throw std::invalid_argument("no chair is free");
     }},
    {"sit", "SERIAL, where the player who watches sits down",
     [](Table &table, Words &words) {
         const auto all = table.everybody();
         const auto watcher = std::ranges::find_if(all, [](Seat *seat) { return seat->player && seat->watching(); });
         // The stake matters only in games with a buy-in; elsewhere 0 is passed.
         const int64_t stake = table.rules.buy_in ? table.referee()->usual_buy_in() : 0;
         if (watcher == all.end() || !table.sit_down(**watcher, int(words.number()), stake))
             throw std::invalid_argument("nobody can sit down there");
     }},
    {"leave", "SERIAL, at once or after the round; with successors=1 he makes room for another in mid-round",
     [](Table &table, Words &words) {
         Seat &seat = seat_named(table, words);
         // There are three ways out: an opponent at a table with successors slips away in
         // mid-round, anybody else who is playing tells the referee, and who is not playing goes
         // at once.
         if (seat.playing && !seat.player && table.manners.successors)
             table.slip_away(seat);
         else if (seat.playing)
             table.referee()->wants_to_leave(seat);
         else
             table.send_out(seat);
     }},
    {"stand-in", "SERIAL: the server plays for it from its next turn on",
     [](Table &table, Words &words) { seat_named(table, words).automatic = true; }},
    {"levelup", "SERIAL", [](Table &table, Words &words) { table.show_level_up({&seat_named(table, words)}); }},
};

[[noreturn]] void list_orders() {
    std::string list = "the tables know:\nopen GAME [seats= seed= ante= rule= me= others= gold= watch=1 running=1 "
                       "calm=1 guide=1 long=1 manners=1, or by name: account_ids=1 ...]\n";
    for (const auto &[name, order] : TableOrder::all())
        list += fmt::format("{} {}\n", name, order->help);
    throw std::invalid_argument(list);
}

// Several games can register the same name, so all entries under it are tried; family 0 fits every
// game, and the first that fits is carried out. The table is fetched only when the name is known.
// If nothing fits, the orders are listed.
const Order table_order("table", "open GAME | deal | move | ...; alone it lists them", [](Lobby &lobby, Words &words) {
    const std::string name = words.word();
    if (name == "open")
        return open(lobby, words);
    for (auto [known, end] = TableOrder::all().equal_range(name); known != end; ++known) {
        Table &table = lobby.part<Hall>().latest();
        if (const TableOrder &order = *known->second; !order.family || order.family == table.room.family)
            return order.carry_out(table, words);
    }
    list_orders();
});

} // namespace

// Takes the next word as a serial and throws if that chair is empty, so callers need not check for
// null.
Seat &seat_named(Table &table, Words &words) {
    if (Seat *seat = table.at(int(words.number())))
        return *seat;
    throw std::invalid_argument("nobody sits there");
}

TableOrder::TableOrder(const char *name, const char *help, Action action, int family)
    : help(help), carry_out(std::move(action)), family(family) {
    all().emplace(name, this);
}

// The map is a local static, made at the first call. Static orders in several files can therefore
// register themselves in whatever sequence those files are initialised.
std::multimap<std::string, const TableOrder *> &TableOrder::all() {
    static std::multimap<std::string, const TableOrder *> orders;
    return orders;
}

} // namespace peer
