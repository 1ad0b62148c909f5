/*
 * Keeps a list of rooms for a game and channel, answers the lobby's requests about them and sends
 * players to tables. The lists live in the lobby's Rooms part, a player's filters and last room in
 * a Choice part. Picking a number, quick join, creating a room and returning to the last one meet
 * in enter, which checks the gold, stores the room, opens its table in the Hall and directs the
 * client there. A room's number carries its channel in the thousands, and go_to_room relies on
 * that.
 */
#include "core/global_functions.hpp"
#include "lobbyproto/messages_lobby.hpp"
#include "lobbyproto/messages_reward.hpp"
#include "lobbyproto/messages_room.hpp"
#include "peer/lobby/features.hpp"
#include "peer/lobby/games.hpp"
#include "peer/tables/hall.hpp"
#include "peer/tables/welcome.hpp"
#include <algorithm>

// The rooms of every lobby and the ways into one; the channels and play settings that go with them.

namespace peer {
namespace {

// The number is the channel times 1000 plus a place counted from 1, so 2001 is the first room of
// channel 2. option counts from 1, which leaves 0 free for the filters. seated borrows its
// pointers, so these people must stay where they are in memory.
struct Room {
    int number;
    int64_t ante;
    int option, seats;
    std::vector<Person *> seated;
};

struct Choice { // what a player has set for the next room; 0 stands for any
    int seats = 0, option = 0;
    int64_t ante = 0;
    // Number 0 in here means that there is no room to return to; go_back and show_lobby test for
    // it.
    Room last{};
    std::string last_game;
};

class Rooms {
  public:
    explicit Rooms(Lobby &l) : lobby(l) {}

    // Fills a list up to 300 rooms when it is first asked for; later calls find it long enough and
    // return it unchanged. The game must be a code that find_game knows.
    std::vector<Room> &of(const std::string &game, int channel) {
        // A std::map does not move its values, so a reference to this list stays good when lists
        // for other games or channels are added.
        auto &rooms = all[{game, channel}];
        for (int i = int(rooms.size()); i < 300; ++i) {
            Room room = empty_one(*find_game(game), channel, channel * 1000 + i + 1);
            for (int guests = lobby.chance.roll(0, room.seats); guests > 0; --guests)
                sit_down(room);
            rooms.push_back(std::move(room));
        }
        return rooms;
    }
    Room empty_one(const Game &game, int channel, int number) {
        auto amounts = antes(channel);
        return {number,
                lobby.chance.of(amounts),
                lobby.chance.roll(1, int(game.options.size())),
                lobby.chance.of(game.seats),
                {}};
    }
    // Makes 40 random draws, and the same room can be drawn again. A room with a free seat gains a
    // guest, while a full one loses the guest at the front, who has sat there longest.
    void come_and_go(std::vector<Room> &rooms) { // since somebody looked last
        for (int i = 0; i < 40; ++i) {
            Room &room = lobby.chance.of(rooms);
            if (int(room.seated.size()) < room.seats)
                sit_down(room);
            else
                room.seated.erase(room.seated.begin());
        }
    }

  private:
    void sit_down(Room &room) {
        // Guests come from index 200 upwards, so lobby.people must be longer than that. Somebody
        // already in the room is not added twice, which can leave it with fewer guests than were
        // drawn.
        Person &guest = lobby.people[lobby.chance.roll(200, int(lobby.people.size()) - 1)];
        if (std::find(room.seated.begin(), room.seated.end(), &guest) == room.seated.end())
            room.seated.push_back(&guest);
    }

    Lobby &lobby;
    std::map<std::pair<std::string, int>, std::vector<Room>> all;
};

std::vector<Room> &rooms_of(Player &me) { return me.lobby.part<Rooms>().of(me.game, me.channel); }

st00_ROOM01 shown(const Room &room) {
    st00_ROOM01 r{room.number, Money::of(room.ante), room.option, int(room.seated.size()), room.seats, {}};
    for (Person *p : room.seated)
        r.lUSERLIST.push_back({p->nick, p->sex, p->picture()});
    return r;
}
List<st00_ROOM01> list(Player &me) {
    List<st00_ROOM01> all;
    for (auto &room : rooms_of(me))
        all.push_back(shown(room));
    return all;
}

// The room's table, with those on its chairs whom the list has shown.
void open_table(Player &me, const std::string &game, const Room &room) {
    Hall &hall = me.lobby.part<Hall>();
    // Game and number are enough to find a table, as the number contains the channel. One that is
    // already open stays as it is and gets no new invitations from the room.
    if (hall.find(std::stoi(game), room.number))
        return;
    Table &table = hall.open({.family = std::stoi(game),
                              .channel = me.channel,
                              .number = room.number,
                              .seats = room.seats,
                              .rule = room.option,
                              .ante = room.ante,
                              .seed = unsigned(me.lobby.chance.roll(1, 1'000'000))});
    table.extra<Welcome>().switch_on();
    for (Person *guest : room.seated)
        table.invite(guest);
}

// Sends a player to the table server.
void enter(Player &me, const std::string &game, const Room &room, bool creates) {
    // Twenty antes are needed: a room with an ante of 1,000 asks for 20,000 gold. Turning back
    // here leaves the stored last room untouched.
    if (me.gold < room.ante * 20)
        return show_ways_to_gold(me);
    auto &choice = me.part<Choice>();
    // This is a copy, so go_back still has the room's settings after the list has grown or its
    // guests have changed.
    choice.last = room;
    choice.last_game = game;
    // The table is opened before the message goes out, so that it exists when the client arrives.
    open_table(me, game, room);
    me.waiting = false; // the circle turns until the table is there
    me.send(R_00_RECON_GAMECHANNEL01{.szIP = "127.0.0.1",
                                     .nPORT = me.lobby.table_ports[game],
                                     .nCHNO = me.channel,
                                     .nISCREATE = creates,
                                     .nANTE = Money::of(room.ante),
                                     .nOPTIONIDX = room.option,
                                     .nPLAYERCNT = room.seats,
                                     .nROOMNO = room.number,
                                     .szGAMECODE = game,
                                     .nUS_ANTE = Money::of(choice.ante),
                                     .nUS_OPTIONIDX = choice.option,
                                     .nUS_PLAYERCNT = choice.seats});
}

// Builds the three filter lists for two message types with the same fields. The entry with value 0
// comes first and is marked when the player has set nothing. Options are sent as index plus one,
// so game.options[0] has the value 1. A stored value that is not on offer marks no entry.
template <class M> M play_settings(Player &me) {
    auto &choice = me.part<Choice>();
    const Game &game = *find_game(me.game);
    M m{.lPLAYERLIST = {{"Mọi cỡ bàn", 0, choice.seats == 0, 0}},
        .lANTELIST = {{"Mọi mức cược", Money::of(0), choice.ante == 0, 0}},
        .lOPTIONLIST = {{"Mọi luật", 0, choice.option == 0, 0}},
        .nUSEFILTER_PLAYER = 1,
        .nUSEFILTER_ANTE = 1,
        .nUSEFILTER_OPTION = 1};
    for (int seats : game.seats)
        m.lPLAYERLIST.push_back({std::to_string(seats) + " người", seats, choice.seats == seats, 0});
    for (int64_t ante : antes(me.channel))
        m.lANTELIST.push_back({cGlobalFunctions::GetMoneyString(true, ante), Money::of(ante), choice.ante == ante, 0});
    for (size_t i = 0; i < game.options.size(); ++i)
        m.lOPTIONLIST.push_back({game.options[i], int(i) + 1, choice.option == int(i) + 1, 0});
    return m;
}

void show_crowds(Player &me) { // of the four buttons for a quick start
    R_00_REF_ANTECCUDATA01 crowds;
    // These percentages are drawn anew at each call and are not counted from the guests in the
    // rooms.
    for (int64_t ante : antes(me.channel))
        crowds.lANTECCULIST.push_back({Money::of(ante), me.lobby.chance.roll(10, 100)});
    std::ranges::reverse(crowds.lANTECCULIST); // the first button's comes last
    me.send(crowds);
}

void show_channels(Player &me) {
    static const char *const names[] = {"Tự do", "Nghiệp dư", "Chuyên nghiệp", "VIP"};
    R_00_REF_CHANNELLEVEL01 channels;
    R_00_REF_CHLVCCUINFO01 crowds;
    for (int level = 1; level <= 4; ++level) {
        channels.lCHLVLIST.push_back({level, names[level - 1], level == me.channel});
        // Out of 1200 places one percent is 12 players, so a draw of 25 is shown as 300.
        int percent = me.lobby.chance.roll(10, 100);
        crowds.lCHLVCCULIST.push_back({level, percent, 1200, percent * 12});
    }
    me.send(channels);
    me.send(crowds);
}

// To the chair that is kept for the player, or else to the last room.
void go_back(Player &me) {
    Hall &hall = me.lobby.part<Hall>();
    // A kept chair goes first, as the player still belongs to that game. Otherwise the stored room
    // passes through enter again, with its gold check, and its table is opened anew if it is gone.
    if (Table *table = hall.table_of(me))
        hall.send_to(me, *table);
    else if (const auto &choice = me.part<Choice>(); choice.last.number)
        enter(me, choice.last_game, choice.last, false);
}

// Assigns a whole new Choice, so the last room is cleared along with the old filters; enter sets
// it again. The values follow the order of the fields in Choice, not that of the parameters.
void remember(Player &me, int seats, int64_t ante, int option) { me.part<Choice>() = {seats, option, ante}; }

const Answers rooms{
    [](Player &me, const S_00_REQ_SAVEGAMEPLAYSET01 &r) {
        remember(me, r.nPLAYERCOUNT, r.nANTEMONEY.value(), r.nOPTIONIDX);
        me.send(play_settings<R_00_REF_GAMEPLAYSET01>(me));
    },
    [](Player &me, const S_00_REQ_ANTECCUINFO01 &) { show_crowds(me); },
    [](Player &me, const S_00_REQ_CHANGECHANNEL01 &r) {
        if (r.nCHANNELLEVEL < 1 || r.nCHANNELLEVEL > 4)
            return;
        // Called while me.channel still holds the old channel; show_lobby then enters the crowd of
        // the new one.
        left(me);
        me.channel = r.nCHANNELLEVEL;
        // Antes depend on the channel and the last room lies in the old one, so neither is carried
        // over.
        me.part<Choice>() = {};
        show_lobby(me, me.game);
    },
    [](Player &me, const S_00_REQ_ROOMLIST01 &) { me.send(R_00_SHOW_ROOMLIST01{list(me)}); },
    [](Player &me, const S_00_REQ_ROOMLISTREF01 &) {
        me.lobby.part<Rooms>().come_and_go(rooms_of(me));
        me.send(R_00_REF_ROOMLIST01{list(me)});
    },
    [](Player &me, const S_00_REQ_ENTERROOM01 &r) {
        if (!go_to_room(me, me.game, r.nROOMNO))
            me.say("Phòng này đã đầy.");
    },
    [](Player &me, const S_00_REQ_QUICKJOIN01 &r) {
        // A 0 in the request matches everything: with seats 0, ante 0 and option 2, the first room
        // in the list that has a free seat and option 2 is taken.
        auto fits = [&](const Room &room) {
            return int(room.seated.size()) < room.seats && (!r.nPLAYERCOUNT || room.seats == r.nPLAYERCOUNT) &&
                   (!r.nANTEMONEY.value() || room.ante == r.nANTEMONEY.value()) &&
                   (!r.nOPTIONIDX || room.option == r.nOPTIONIDX);
        };
        remember(me, r.nPLAYERCOUNT, r.nANTEMONEY.value(), r.nOPTIONIDX);
        auto &all = rooms_of(me);
        auto room = std::find_if(all.begin(), all.end(), fits);
        if (room == all.end())
            return me.say("Chưa có phòng phù hợp. Bạn hãy tạo phòng mới!");
        enter(me, me.game, *room, false);
    },
    [](Player &me, const S_00_REQ_MAKEROOMINFO01 &) {
        auto form = play_settings<R_00_SHOW_MAKEROOMFORM01>(me);
        // If "any" was marked, the mark moves to the first real entry; a real choice keeps its
        // own. The list needs at least two entries.
        auto preselect = [](auto &list) { // a room needs one of each
            if (list.front().nCURRENTSET)
                list[1].nCURRENTSET = 1;
            list.front().nCURRENTSET = 0;
        };
        preselect(form.lPLAYERLIST);
        preselect(form.lANTELIST);
        preselect(form.lOPTIONLIST);
        me.send(form);
    },
    [](Player &me, const S_00_REQ_CREATEROOM01 &r) {
        const Game &game = *find_game(me.game);
        auto amounts = antes(me.channel);
        // The values come from the client, so they are compared with what this game and channel
        // offer. Option 0, which is fine as a filter, is refused here.
        bool right = std::count(game.seats.begin(), game.seats.end(), int(r.nPLAYERCOUNT)) &&
                     std::count(amounts.begin(), amounts.end(), r.nANTEMONEY.value()) && r.nOPTIONIDX >= 1 &&
                     r.nOPTIONIDX <= int(game.options.size());
        if (!right)
            return me.say("Không thể tạo phòng này.");
        auto &all = rooms_of(me);
        // The list has at least 300 rooms by now, so back() exists; after 2300 comes 2301. Adding
        // can move the rooms in memory, which is why the new one is read through all.back()
        // afterwards.
        all.push_back({all.back().number + 1, r.nANTEMONEY.value(), r.nOPTIONIDX, r.nPLAYERCOUNT, {}});
        for (Player *p : me.lobby.around(me))
            p->send(R_00_ADD_ROOMLIST01{{shown(all.back())}});
        enter(me, me.game, all.back(), true);
    },
    [](Player &me, const S_00_REQ_RECENTROOM01 &) { go_back(me); },
    [](Player &me, const S_00_REQ_RECONNECTGAME01 &r) {
        if (r.nRECONNECT)
            go_back(me);
    },
};

} // namespace

// Looks for the friend by pointer in the rooms of the friend's game and channel. If the friend
// sits nowhere, the first empty room gets them as its guest. The result is false when there is no
// such room or when the friend's room is full.
bool follow(Player &me, Person &friendly) {
    auto &rooms = me.lobby.part<Rooms>().of(friendly.game, friendly.channel);
    auto sits = [&](const Room &r) { return std::count(r.seated.begin(), r.seated.end(), &friendly) > 0; };
    auto room = std::find_if(rooms.begin(), rooms.end(), sits);
    if (room == rooms.end()) {
        room = std::find_if(rooms.begin(), rooms.end(), [](const Room &r) { return r.seated.empty(); });
        if (room == rooms.end())
            return false;
        // Seated before go_to_room, so that a newly opened table invites the friend as well.
        room->seated.push_back(&friendly);
    }
    return go_to_room(me, friendly.game, room->number);
}

// Returns true once the room is found with a free seat, even if enter then turns the player away
// for lack of gold.
bool go_to_room(Player &me, const std::string &game, int number) {
    // Dividing gives back the channel: 3042 leads to 3. The clamp keeps a number outside the
    // scheme from making a list for a channel that does not exist; it simply finds no match.
    for (auto &room : me.lobby.part<Rooms>().of(game, std::clamp(number / 1000, 1, 4)))
        if (room.number == number && int(room.seated.size()) < room.seats) {
            enter(me, game, room, false);
            return true;
        }
    return false;
}

void show_lobby(Player &me, const std::string &code) {
    // The place and game are set first because the calls below read them; play_settings looks up
    // me.game, so code must be a known game.
    me.where = __FRIENDLOCATION::LOBBY;
    me.game = code;
    me.send(R_00_REF_LOBBYINFO01{code, "", me.channel, 1, 1});
    show_money(me);
    me.send(play_settings<R_00_REF_GAMEPLAYSET01>(me));
    show_channels(me);
    enter_crowd(me);
    show_crowds(me);
    // The button appears when go_back has somewhere to lead, by the same two conditions.
    const bool way_back = me.part<Choice>().last.number || me.lobby.part<Hall>().table_of(me);
    me.send(R_00_REF_RECENTROOM01{int(way_back ? __BTNSTATE::ENABLE : __BTNSTATE::INVISIBLE)});
    show_saved_money(me);
    show_mini_games(me);
    show_death_match(me);
    me.send(R_00_SHOW_INCOMINGUI{});
    me.send(R_00_OFF_LOADINGCIRCLE01{});
}

} // namespace peer
