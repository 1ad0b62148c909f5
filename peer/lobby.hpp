#pragma once
#include "lobbyproto/messages_session.hpp"
#include "peer/accounts.hpp"
#include "peer/people.hpp"
#include "peer/talker.hpp"
#include <typeindex>

namespace peer {

class Lobby;

// What a feature keeps for a player or for the whole lobby: part<T>() makes a T of its own at the first call.
class Parts {
  protected:
    template <class T, class Owner> T &part_of(Owner &owner) {
        auto &part = parts[typeid(T)];
        if (!part) {
            if constexpr (std::is_constructible_v<T, Owner &>)
                part = std::make_shared<T>(owner);
            else
                part = std::make_shared<T>();
        }
        return *static_cast<T *>(part.get());
    }
    void forget_parts() { parts.clear(); }

  private:
    std::map<std::type_index, std::shared_ptr<void>> parts;
};

// Somebody who plays through a client; here from the first login to the end of the portal.
class Player : public Person, Parts {
  public:
    Player(Lobby &, Accounts::AccountP);
    template <class T> T &part() { return part_of<T>(*this); }

    template <class M> void send(const M &message) { send(M::ID, bytes_of(message)); }
    void say(const std::string &text); // in a box of its own
    void save();

    Lobby &lobby;
    const Accounts::AccountP account;
    Talker *session = nullptr; // with the lobby server; null while away
    bool waiting = false;      // the client shows its circle until message 7, which follows every answer

  private:
    void send(int id, const std::string &body);
};

// The lobby server: the people, their money, and what goes on among them.
class Lobby : Parts {
  public:
    Lobby(Accounts &, unsigned seed);
    ~Lobby();
    std::unique_ptr<Talk> talk(Line &);
    void run(double now); // does what is due

    template <class T> T &part() { return part_of<T>(*this); }
    void after(double seconds, std::function<void()>);
    void every(double seconds, std::function<void()>);
    std::string date(double ago = 0) const; // as messages show it

    Player *player(const std::string &account); // null if it does not exist
    Person *find(const std::string &nick);
    std::vector<Player *> online();
    std::vector<Player *> around(const Person &); // those who see what this one says: in the same lobby

    Accounts &accounts;
    std::string web;                        // base of the web server's addresses
    std::map<std::string, int> table_ports; // by game
    double now = 0;                         // seconds since the start
    double today = 1'750'000'000;           // what the calendar said then
    Chance chance;
    Banks banks;
    std::deque<Person> people; // the first 200 walk about in the lobbies, the others sit at the tables
    Complaints complaints;

  private:
    struct Due;
    std::vector<Due> due; // a heap
    int order = 0;
    std::map<std::string, std::unique_ptr<Player>> players;
};

// The answers of one feature, one for each request, known by the type of its second parameter:
//
//   const Answers chat{[](Player &me, const S_00_REQ_LOBBYCHAT01 &r) { ... }, ...};
class Answers {
  public:
    template <class... F> explicit Answers(F... answer) { (add(&F::operator(), answer), ...); }

    using Answer = std::function<void(Player &, std::string_view body)>;
    static std::map<int, Answer> &all();

  private:
    template <class F, class M> void add(void (F::*)(Player &, const M &) const, F answer) {
        all()[M::ID] = [answer](Player &me, std::string_view body) { answer(me, me.session->request<M>(body)); };
    }
};

// What a feature starts when the portal opens:
//
//   const Opening crowd([](Lobby &lobby) { lobby.every(2, ...); });
struct Opening {
    explicit Opening(void (*start)(Lobby &)) { all().push_back(start); }
    static std::vector<void (*)(Lobby &)> &all();
};

} // namespace peer
