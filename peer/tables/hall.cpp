#include "peer/tables/hall.hpp"
#include "lobbyproto/messages_room.hpp"
#include "peer/lobby/features.hpp"
#include "peer/tables/referee.hpp"

namespace peer {
namespace {

constexpr double between_checks = 30; // seconds
constexpr int most_watchers = 20;

std::string game_code(int family) { return fmt::format("0{}", family); }

template <int F> Said room_entry(Table &table, const Seat &seat) {
    const RoomSetup &room = table.room;
    const int seated = int(table.seated().size());
    R_INTOROOMOK<F> entry{.nROOMIDX = room.number,
                          .nNO = room.number,
                          .nMAXUSER = room.seats,
                          .nCURCNT = seated,
                          .nSERIAL = seat.user().nSERIAL,
                          .nRULE1 = room.rule,
                          .stMIN_LIMIT = Money::of(room.ante * 20),
                          .stMAX_LIMIT = Money::of(room.ante * 400),
                          .nCURVIEWPEOPLE = int(table.everybody().size()) - seated,
                          .nMAXVIEWPEOPLE = most_watchers};
    if constexpr (bets<F>) {
        entry.stMIN_BETMONEY = room.ante;
        entry.stMAX_BETMONEY = room.ante * 400;
    } else {
        entry.stANTE = room.ante;
    }
    return {in_family(room.family, entry.ID), bytes_of(entry)};
}

} // namespace

// ---- the hall

Hall::Hall(Lobby &l) : lobby(l) {
    lobby.every(between_checks, [this] { close_deserted(); });
}

void Hall::close_deserted() {
    std::erase_if(tables, [this](Open &open) {
        open.idle_checks = open.table->deserted() ? open.idle_checks + 1 : 0;
        return open.idle_checks > 1 && open.table.get() != last;
    });
}

Table *Hall::find(int family, int number) {
    for (const Open &open : tables)
        if (open.table->room.family == family && open.table->room.number == number)
            return open.table.get();
    return nullptr;
}

Table &Hall::open(RoomSetup room) {
    if (Table *known = find(room.family, room.number))
        return *known;
    if (!room.number)
        room.number = ++last_number;
    return *tables.emplace_back(std::make_unique<Table>(lobby, room)).table;
}

Table &Hall::latest() {
    if (!last)
        throw std::invalid_argument("no table is open");
    return *last;
}

Table *Hall::table_of(const Player &player) {
    if (last && last->find(player.nick))
        return last;
    for (const Open &open : tables)
        if (open.table->find(player.nick))
            return open.table.get();
    return nullptr;
}

void Hall::send_to(Player &player, Table &table) {
    const RoomSetup &room = table.room;
    last = &table;
    if (!player.session) {
        expected[&player] = room;
        return;
    }
    player.waiting = false; // the circle turns until the table is there
    player.send(R_00_RECON_GAMECHANNEL01{.szIP = "127.0.0.1",
                                         .nPORT = lobby.table_ports[game_code(room.family)],
                                         .nCHNO = room.channel,
                                         .nANTE = Money::of(room.ante),
                                         .nOPTIONIDX = room.rule,
                                         .nPLAYERCNT = room.seats,
                                         .nROOMNO = room.number,
                                         .szGAMECODE = game_code(room.family)});
}

void Hall::welcome(Player &player) {
    if (const auto due = expected.extract(&player))
        send_to(player, open(due.mapped()));
}

// ---- a connection

TableTalker::TableTalker(int family, Lobby &l, Line &line) : Talker(line, l.complaints), family(family), lobby(l) {}

TableTalker::~TableTalker() {
    if (Seat *mine = seat) {
        dismiss();
        table->disconnect(*mine);
    }
}

void TableTalker::greet() { send(id_in<R_CONNECTED>(family), {}); }

void TableTalker::say(const Said &said) {
    if (holding)
        held_back.push_back(said);
    else
        send(said.id, said.body);
}

void TableTalker::burst(double seconds) {
    holding = true;
    lobby.after(seconds, [this, talker = std::weak_ptr(alive)] {
        if (!talker.expired())
            flush();
    });
}

void TableTalker::flush() {
    holding = false;
    for (const Said &said : std::exchange(held_back, {}))
        say(said);
}

void TableTalker::dismiss() {
    if (seat && seat->person.where == __FRIENDLOCATION::GAME)
        seat->person.where = __FRIENDLOCATION::OFFLINE;
    seat = nullptr;
    flush();
    line.finish();
}

void TableTalker::handle(int id, std::string_view body) {
    if (id == id_in<S_CONNECT_INFO>(family) && !table)
        return enter(request<S_CONNECT_INFO<1>>(body));
    if (!table)
        return complaints.add(fmt::format("message {} before the entry", id));
    count(id, read<Seq>(body));
    if (!seat) // on its way to another server
        return;
    if (bets_at(family) && id == in_family(family, S_REQ_MOVEROOM<3>::ID))
        return change_room(false);
    table->take(*seat, id, body);
}

void TableTalker::enter(const S_CONNECT_INFO<1> &r) {
    Player *player = lobby.accounts.has_session(r.szID, r.szPWD) ? lobby.player(r.szID) : nullptr;
    if (!player) {
        send(id_in<R_CONNECT_ERROR>(family),
             bytes_of(R_CONNECT_ERROR<1>{0, "Phiên đăng nhập đã hết hạn. Vui lòng đăng nhập lại.", 0}));
        return line.finish();
    }
    Table &wanted = lobby.part<Hall>().open({.family = family,
                                             .channel = r.nCHANNELNO,
                                             .number = r.stINFO.nROOMNO,
                                             .seats = std::clamp<int>(r.stINFO.nMAXUSER, 2, 9),
                                             .rule = r.stINFO.nRULE1,
                                             .ante = std::max<int64_t>(1, r.stINFO.stMIN_BETMONEY.value()),
                                             .seed = unsigned(lobby.chance.roll(1, 1'000'000))});
    send(id_in<R_CONNECT_OK>(family),
         bytes_of(R_CONNECT_OK<1>{player->channel, fmt::format("Phòng {}", wanted.room.number)}));
    left(*player);
    did(*player, "play");
    join(wanted, *player, wanted.rules.buy_in);
}

void TableTalker::join(Table &to, Player &player, bool watches) {
    table = lobby.part<Hall>().last = &to;
    seat = &to.admit(player, -1, watches);
    to.connect(*seat, *this);
    player.where = __FRIENDLOCATION::GAME;
    player.game = game_code(family);
    player.room = to.room.number;
    say(bets_at(family) ? room_entry<3>(to, *seat) : room_entry<1>(to, *seat));
}

void TableTalker::change_room(bool to_other_server) {
    if (seat->playing && !table->referee()->releases(*seat))
        return table->notice(*seat, "Bạn có thể đổi bàn khi ván này kết thúc.");
    Player &player = *seat->player;
    RoomSetup room = table->room;
    room.number = 0;
    ++room.seed;
    Table &next = lobby.part<Hall>().open(room);
    next.guided = table->guided;
    next.manners = table->manners;
    for (int others = next.chance.roll(1, room.seats - 1); others > 0; --others)
        next.invite();

    table->disconnect(*seat);
    table->send_out(*std::exchange(seat, nullptr));
    const R_MOVEOK<3> way{.nRECONNECT = to_other_server,
                          .szIP = "127.0.0.1",
                          .nPORT = lobby.table_ports[game_code(family)],
                          .nCHNO = room.channel,
                          .nROOMNO = next.room.number,
                          .stROOMINFO = {.nROOMNO = next.room.number,
                                         .nRULE1 = room.rule,
                                         .stMIN_BETMONEY = Money::of(room.ante),
                                         .nMAXUSER = room.seats},
                          .nFROMCHANNEL = room.channel};
    say({in_family(family, way.ID), bytes_of(way)});
    if (!to_other_server)
        join(next, player, next.rules.buy_in);
}

} // namespace peer
