#include "peer/shape.hpp"
#include "peer/tables/hall.hpp"

// A server that keeps to the wire and to nothing else: wrong seats, cards, counts and amounts, at any moment.

namespace peer {
namespace {

class Liar {
  public:
    Liar(unsigned seed, std::vector<std::string> true_names) : chance(seed), names(std::move(true_names)) {}

    std::string body(const Shape &shape) {
        BodyWriter out;
        write(out, shape, 0);
        if (one_in(12)) // the rest reads as nothing
            out.body.resize(chance.roll(0, int(out.body.size())));
        return out.body;
    }

    Chance chance;

  private:
    static constexpr int deepest = 4; // lists in lists
    std::vector<std::string> names;

    bool one_in(int n) { return chance.roll(1, n) == 1; }
    template <class T> T any_of(const std::vector<T> &values) { return chance.of(values); }

    int small() {
        if (one_in(10))
            return any_of<int>({53, 99, 127, 128, 254, 255});
        return chance.roll(0, one_in(3) ? 75 : 4);
    }
    int large() {
        if (one_in(8))
            return any_of<int>({-1, -1'000, INT32_MIN, INT32_MAX, 65'536});
        return one_in(2) ? small() : chance.roll(0, 1'500);
    }
    Money amount() {
        if (one_in(8))
            return {any_of<int>({INT32_MIN, INT32_MAX, -1}), any_of<int>({INT32_MIN, INT32_MAX, 0})};
        return Money::of(int64_t(chance.roll(-200, 1'000)) * any_of<int>({0, 1, 1'000, 10'000'000}));
    }
    std::string words() {
        if (one_in(2))
            return chance.of(names);
        return any_of<std::string>({"", " ", "[ff0000][b]Đỏ", "{0} {} %s", "a\nb\n\n", "\xff\xfe", "../..",
                                    std::string(600, 'W'), "NPC_DEALER"});
    }
    int count(int depth) {
        if (depth >= deepest)
            return 0;
        return depth < 2 && one_in(4) ? any_of<int>({7, 9, 13, 14, 60}) : chance.roll(0, 5);
    }

    void write(BodyWriter &out, const Shape &shape, int depth) {
        switch (shape.kind) {
        case Shape::byte: return out.put(Byte{small()});
        case Shape::long_number: return out.put(Long{large()});
        case Shape::text: return out.put(words());
        case Shape::money: return out.put(amount());
        case Shape::record: return write_record(out, shape, depth);
        case Shape::list:
        case Shape::short_list: return write_list(out, shape, depth);
        }
    }
    void write_list(BodyWriter &out, const Shape &shape, int depth) {
        const int elements = count(depth);
        shape.kind == Shape::list ? out.put(Long{elements}) : out.put(Short{elements});
        for (int i = 0; i < elements; ++i)
            write(out, shape.parts[0](), depth + 1);
    }
    // Most users and cards exist, or the client would turn nearly everything away at the door.
    void write_record(BodyWriter &out, const Shape &shape, int depth) {
        size_t written = 0;
        if (shape.meaning == Shape::user && !one_in(6)) {
            const int serial = chance.roll(0, int(names.size()) - 1);
            return out.put(st_USER_BASE{serial, names[serial]});
        }
        if (shape.meaning == Shape::card && !one_in(10)) {
            out.put(st_CARD::of(chance.roll(1, 52)));
            written = 2;
        }
        for (size_t i = written; i < shape.parts.size(); ++i)
            write(out, shape.parts[i](), depth);
    }
};

struct Attack {
    unsigned seed;
    int times;
    double seconds;
    std::vector<int> ids, last_ids;
    std::vector<std::string> names;
    std::function<void(const Said &)> send;

    explicit Attack(Words &words)
        : seed(unsigned(words.option("seed", 1))), times(int(words.option("times", 5))),
          seconds(double(words.option("seconds", 20))) {}

    void aim_at(int first, int last) {
        for (const auto &[id, shape] : messages_to_client())
            if (id >= first && id <= last)
                ids.push_back(id);
    }

    void launch(Lobby &lobby) const {
        if (ids.empty())
            throw std::invalid_argument("there are no such messages");
        Liar liar(seed, names);
        const auto send_at = [&](double when, int id) {
            lobby.after(when, [send = send, lie = Said(id, liar.body(messages_to_client().at(id)()))] { send(lie); });
        };
        for (int i = 0; i < times; ++i)
            for (const int id : ids)
                send_at(seconds * liar.chance.roll(0, 999) / 1'000, id);
        for (const int id : last_ids)
            send_at(seconds, id);
    }
};

// After these the player may be gone from the table, or can't log in any more.
std::vector<int> endings(int family) {
    std::vector<int> ids = {id_in<R_OTHERPLAYERLEFT>(family), id_in<R_GAMEMESSAGE>(family), id_in<R_MESSAGE>(family),
                            id_in<R_CONNECT_ERROR>(family),   id_in<R_INTOROOMOK>(family),  id_in<R_EXIT>(family)};
    if (family == 3 || family == 4)
        ids.push_back(in_family(family, R_MOVEOK<3>::ID));
    return ids;
}

void aim_at_table(Attack &attack, Lobby &lobby, int family, bool with_endings) {
    Table &table = lobby.part<Hall>().latest();
    if (table.room.family != family)
        throw std::invalid_argument("the table is one of another game");
    table.lenient = true;
    attack.aim_at(in_family(family, 0), in_family(family, family_size - 1));
    std::erase(attack.ids, id_in<R_SESSIONID>(family));
    for (const int id : endings(family))
        std::erase(attack.ids, id);
    attack.ids.insert(attack.ids.end(), 5, id_in<R_GAMESTEP>(family)); // what the others mean depends on it
    if (with_endings)
        attack.last_ids = endings(family);
    for (const int serial : table.chair_serials())
        attack.names.push_back(table.at(serial) ? table.at(serial)->person.nick : "");
    attack.send = [&lobby, room = table.room](const Said &lie) {
        if (Table *still_open = lobby.part<Hall>().find(room.family, room.number))
            still_open->tell(lie);
    };
}

void aim_at_lobby(Attack &attack, Lobby &lobby, Words range) {
    const int first = int(range.number());
    attack.aim_at(first, int(range.number()));
    for (const Player *player : lobby.online())
        attack.names.push_back(player->nick);
    attack.names.push_back(lobby.people.front().nick);
    attack.send = [&lobby](const Said &lie) {
        for (Player *player : lobby.online())
            player->session->send(lie.id, lie.body);
    };
}

const Order hostile("hostile", "GAME [endings=1] | FIRST-LAST of the lobby; [seed=1 times=5 seconds=20]: lies",
                    [](Lobby &lobby, Words &words) {
                        Attack attack(words);
                        std::string aim = words.word();
                        if (const size_t dash = aim.find('-'); dash != aim.npos)
                            aim_at_lobby(attack, lobby, Words(aim.replace(dash, 1, " ")));
                        else
                            aim_at_table(attack, lobby, int(Words(aim).number()), words.option("endings", 0));
                        words.expect_end();
                        attack.launch(lobby);
                        lobby.complaints.excused = true;
                    });

} // namespace
} // namespace peer
