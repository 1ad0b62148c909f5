#include "peer/servers.hpp"
#include "peer/lobby.hpp"
#include "peer/lobby/features.hpp"
#include "peer/spell.hpp"
#include "peer/tables/hall.hpp"
#include "peer/web.hpp"
#include <fmt/format.h>

namespace peer {
namespace {

// Takes the first word off the front of an order.
std::string word(std::string_view &order) {
    // Takes one space away with the word and leaves the rest as it is, spaces included. Without a
    // space the word is the whole text, and the inner limit keeps remove_prefix from going one
    // past the end.
    size_t end = std::min(order.find(' '), order.size());
    std::string first(order.substr(0, end));
    order.remove_prefix(std::min(order.size(), end + 1));
    return first;
}

} // namespace

// The members are built from top to bottom: the web server and the lobby both refer to the
// accounts, which therefore come first.
struct Servers::Impl {
    Accounts accounts;
    Web web{accounts};
    Lobby lobby;
    double web_delay = 0, lobby_speed = 0;
    bool silent = false;          // the lobby greets nobody
    std::optional<double> opened; // on the caller's clock
    Ports ports;                  // last: connections end before what they use

    explicit Impl(const Setup &setup) : accounts(setup.data), lobby(accounts, setup.seed) {
        const std::tuple<std::string, std::string, int, std::string> players[] = {
            {"demo", "Minh Anh", 0, "man-1.png"},
            {"demo2", "Bảo Ngọc", 1, "woman-4.png"},
            {"demo3", "Tuấn Kiệt", 0, "man-3.png"}};
        for (auto &[id, nick, sex, photo] : players)
            accounts.create({.id = id,
                             .email = id + "@example.com",
                             .nick = nick,
                             .photo = photo,
                             .sex = sex,
                             .gold = 12'500'000,
                             .silver = 300,
                             .safe = 2'000'000,
                             .played = 130},
                            id + "123");
        accounts.create({.id = "newbie", .email = "newbie@example.com"}, "newbie123"); // has no nickname yet
        // web_delay is read as each connection opens; web_fault() changes those that are already
        // there.
        web.port = ports.listen(setup.web_port, [this](Line &line) {
            line.delay(web_delay);
            return http(line, [this](const Request &r) { return web.answer(r); });
        });
        // Port 0 lets the system choose a free one. The web server is given the number, as clients
        // learn of the lobby through it.
        web.lobby_port = ports.listen(0, [this](Line &line) {
            line.slow(lobby_speed);
            if (silent)
                line.stall();
            return lobby.talk(line);
        });
        // The name is captured by value, so each listener keeps its own game after the loop has
        // moved on.
        for (const char *game : {"01", "02", "03", "04", "05", "06", "07"})
            lobby.table_ports[game] = ports.listen(
                0, [this, game](Line &line) { return std::make_unique<TableTalker>(std::atoi(game), lobby, line); });
        // Has to wait until listen() has returned the port.
        lobby.web = fmt::format("http://127.0.0.1:{}", web.port);
        // With 0 or less the lobby keeps the date it has.
        if (setup.calendar > 0)
            lobby.today = setup.calendar;
        web.order = [this](const std::string &text) { return fault(text); };
        // Goods can be delivered only to a player whom the lobby knows at this moment. The player
        // is saved after the goods have been added, so that the purchase is in what is saved;
        // false tells the web server that nothing was delivered.
        web.paid = [this](const std::string &id, const std::string &goods) {
            Player *player = lobby.player(id);
            if (!player || !bought(*player, goods))
                return false;
            player->save();
            return true;
        };
    }

    using Fault = std::string (Impl::*)(std::string_view);
    static const std::map<std::string, std::pair<Fault, const char *>> orders;

    // "dice 1 2 3" is not among the orders here, so it goes to the declared one with "1 2 3" as
    // its words. The orders here are asked first and would hide a declared one of the same name.
    // An unknown or empty order gets the list of both kinds as its answer. What an order throws
    // goes on to the caller.
    std::string fault(std::string_view order) {
        const std::string first = word(order);
        if (auto found = orders.find(first); found != orders.end())
            return (this->*found->second.first)(order);
        if (auto found = Order::all().find(first); found != Order::all().end()) {
            Words words(order);
            found->second->carry_out(lobby, words);
            return "done";
        }
        std::string list;
        for (auto &[name, what] : orders)
            list += fmt::format("{:<8}{}\n", name, what.second);
        for (auto &[name, known] : Order::all())
            list += fmt::format("{:<8}{}\n", name, known->help);
        return list;
    }

    // Applies a trouble to the lobby connections open now. The tables and the web server are not
    // touched.
    template <class F> std::string each_player(F trouble) {
        auto lines = ports.lines(web.lobby_port);
        for (Line *line : lines)
            trouble(*line);
        return fmt::format("{} lobby connections", lines.size());
    }
    std::string drop(std::string_view) {
        return each_player([](Line &line) { line.drop(); });
    }
    std::string cut(std::string_view) {
        return each_player([](Line &line) {
            CryptAES aes = cipher_of_settings();
            // A complete frame is built first and half of it sent, so the client has a proper
            // beginning and waits for a rest that does not come.
            std::string whole =
                frame(aes, R_00_SHOW_NOTICEMSG01::ID, bytes_of(R_00_SHOW_NOTICEMSG01{.szMESSAGE = "cut"}));
            line.send(whole.substr(0, whole.size() / 2));
            line.finish();
        });
    }
    std::string send(std::string_view message) {
        const int id = std::atoi(word(message).c_str());
        // The body is the same for everybody and is spelled once; the frame is made for each line
        // with a cipher of its own.
        const std::string body = spelled(id, std::string(message));
        return each_player([&](Line &line) {
            CryptAES aes = cipher_of_settings();
            line.send(frame(aes, id, body));
        });
    }
    std::string stall(std::string_view) {
        return each_player([](Line &line) { line.stall(); });
    }
    std::string greet_nobody(std::string_view) {
        // Concerns connections made from now on, while stall() silences those already open.
        silent = true;
        return "the lobby greets nobody";
    }
    std::string garbage(std::string_view) {
        return each_player([this](Line &line) {
            std::string bytes(200, 0);
            // Drawn from the lobby's own chance, so the bytes repeat with the seed, but later
            // throws and bets come out differently than without this order.
            for (char &c : bytes)
                c = char(lobby.chance.roll(0, 255));
            line.send(bytes);
        });
    }
    std::string slow(std::string_view speed) {
        // Kept for new connections and set on the open ones. A word that is no number reads as 0,
        // which is full speed.
        lobby_speed = std::atof(std::string(speed).c_str());
        return each_player([this](Line &line) { line.slow(lobby_speed); });
    }
    std::string refuse(std::string_view) {
        // Closes the lobby's port to newcomers as well, so that a client that was cut off cannot
        // come straight back. well() opens it again.
        ports.refuse(web.lobby_port);
        return each_player([](Line &line) { line.drop(); });
    }
    std::string taken(std::string_view) {
        return each_player([](Line &line) {
            CryptAES aes = cipher_of_settings();
            R_00_SHOW_ALREADYCONNECTED01 warning{int(__BTNSTATE::ENABLE),
                                                 "Tài khoản này vừa được đăng nhập ở nơi khác."};
            line.send(frame(aes, warning.ID, bytes_of(warning)));
            line.finish();
        });
    }
    std::string well(std::string_view) {
        ports.refuse(web.lobby_port, false);
        silent = false;
        web.instead.clear();
        // Also resets the speed of lines that are open now, not just the stored value.
        slow("0");
        // "well" is none of the words that web_fault() looks for, so each of its faults is
        // switched off.
        return web_fault("well");
    }

    std::string web_fault(std::string_view order) {
        std::string kind = word(order);
        // Each kind sets all three faults anew, so a new one replaces the last: "slow 2" after
        // "nonsense" ends the nonsense and delays by 2 seconds. "slow" without a number gives 0.1.
        web.nonsense = kind == "nonsense";
        web_delay = kind == "slow" ? std::max(0.1, std::atof(std::string(order).c_str())) : 0;
        ports.refuse(web.port, kind == "down");
        for (Line *line : ports.lines(web.port))
            kind == "down" ? line->drop() : line->delay(web_delay);
        return "the web server is " + kind;
    }
    std::string page(std::string_view order) {
        std::string path = word(order);
        // The path is already cut off here, so an empty rest means that no answer was given. An
        // answer may itself contain spaces.
        if (order.empty())
            web.instead.erase(path);
        else
            web.instead[path] = order;
        return path + (order.empty() ? " answers as usual" : " answers as told");
    }
};

// A map, so the help comes out in alphabetical order. A new order needs its method and a line
// here.
const std::map<std::string, std::pair<Servers::Impl::Fault, const char *>> Servers::Impl::orders = {
    {"drop", {&Impl::drop, "cuts all lobby connections"}},
    {"cut", {&Impl::cut, "cuts them in the middle of a frame"}},
    {"send", {&Impl::send, "NUMBER [FIELDS], any message of the lobby server: 5 [0, 0, \"Title\", \"Text\"]"}},
    {"stall", {&Impl::stall, "falls silent on them, and stays connected"}},
    {"silent", {&Impl::greet_nobody, "accepts lobby connections and never says a word on them"}},
    {"garbage", {&Impl::garbage, "sends 200 bytes of nothing"}},
    {"slow", {&Impl::slow, "BYTES a second on the lobby connections; 0 for full speed"}},
    {"refuse", {&Impl::refuse, "cuts them and lets nobody in any more"}},
    {"taken", {&Impl::taken, "says that the account is in use elsewhere"}},
    {"web", {&Impl::web_fault, "down | slow SECONDS | nonsense | well"}},
    {"page",
     {&Impl::page,
      "PATH ANSWER, for example /mobile_renew/getversion.html {\"jsonrtn0\":\"N\"}; without answer: as usual"}},
    {"well", {&Impl::well, "ends all trouble"}},
};

Servers::Servers() : Servers(Setup()) {}
Servers::Servers(const Setup &setup) : my(new Impl(setup)) {}
// Stands here and not in the class because deleting an Impl needs the complete type.
Servers::~Servers() = default;

std::string Servers::web_url() const { return fmt::format("http://127.0.0.1:{}/baseinfo.html?debug=", my->web.port); }
void Servers::poll(double now, double wait) {
    // The first call sets the zero of the servers' time, whatever the caller's clock says: calls
    // at 100 and 100.5 run the lobby at 0 and 0.5. Lobby and ports get the same time, with the
    // lobby's timers first.
    if (!my->opened)
        my->opened = now;
    my->lobby.run(now - *my->opened);
    my->ports.poll(now - *my->opened, wait);
}
Lobby &Servers::lobby() { return my->lobby; }
bool Servers::busy() const { return my->ports.busy(); }
std::vector<Traffic> Servers::traffic() const { return my->ports.traffic(); }
std::string Servers::fault(const std::string &order) { return my->fault(order); }
const std::vector<std::string> &Servers::complaints() const { return my->lobby.complaints.all; }

} // namespace peer
