#pragma once
#include "games/common/play_messages.hpp"
#include "peer/lobby.hpp"
#include "peer/orders.hpp"
#include "peer/tables/deck.hpp"
#include "peer/tables/manners.hpp"
#include <list>
#include <set>

// One table of any game. It belongs to the lobby and outlives connections. It seats people, answers all that the games
// say alike, and has its referee (referee.hpp) play rounds while a player is there to see them.

namespace peer {

class Extra;
class Referee;
class Table;
class TableTalker;
using Then = std::function<void()>;

// What the table must know of a game.
struct Rules {
    int family = 0;
    int guide_button = 4;
    std::vector<int> buttons;         // that are on
    int first_profile_button = 13;    // like; then friend, block and the emoticons
    int least_antes = 20;             // who has less can't play the next round
    bool buy_in = false;              // seats play with chips; who comes from the lobby watches at first
    bool two_face_each_other = false; // a table for two has the chairs 0 and 2
    int pieces = 52;                  // in the deck
    int (*piece_named)(std::string_view) = card_named; // for "deal"; 0: there is none
};

struct RoomSetup {
    int family = 1, channel = 1, number = 0;
    int seats = 4, rule = 1;
    int64_t ante = 1'000;
    unsigned seed = 1;
};

// Somebody at the table, on a chair or watching. The same object from coming to going.
class Seat {
  public:
    Seat(Table &, Person &, int serial);
    ~Seat(); // the chips go back to their owner

    Person &person;
    Player *const player; // null: an opponent from the crowd
    int serial;           // a watcher's is above those of the chairs
    Purse chips;
    int64_t gain = 0;                          // won or lost at this table, where a referee counts it
    bool playing = false;                      // in this round. A referee may end it early: then the seat is free to go
    bool automatic = false;                    // the server plays
    bool leaving = false, standing_up = false; // after this round
    bool only_watches = false;                 // takes no chair by itself
    bool hidden = false;                       // the look of a death match

    Purse &money();         // what it plays with: a player's gold, or the chips
    int64_t amount() const; // of that
    bool watching() const;
    bool present() const { return talker && synced; }                        // a client shows the table
    bool refused() const { return asked() && refused_question == question; } // by a fussy table
    bool gone_for_clients() const { return said_to_be_gone; }
    bool asked() const { return question != 0; }
    int asked_as() const { return question; } // another number with every question

    const std::string &id() const; // as the chairs name it
    std::string told_as() const;   // as other messages may
    st_USER_BASE user() const;
    st_USERMONEY have(int64_t change = 0) const { return {Money::of(amount()), Money::of(change)}; }
    st_CHAIR chair() const;
    st_LEVEL level() const;

  private:
    friend class Table;
    Table &table;
    TableTalker *talker = nullptr;
    bool synced = false;
    bool said_to_be_gone = false;
    bool came_late = false; // the client has not seen who was dealt in
    int question = 0, refused_question = 0, time_outs = 0;
    double deadline = 0, away_since = 0;
};

// A message on its way. One of family 1 goes out in the table's own family: R_DIVIDE<1> is 20120 at a Solo table.
struct Said {
    Said(int id, std::string body) : id(id), body(std::move(body)) {}
    template <class M>
        requires requires { M::ID; }
    Said(const M &message) : id(M::ID), body(bytes_of(message)) {}
    int id;
    std::string body;
};
// For the messages of all tables whose numbers differ by more than the family: id_in<R_GAMESTEP>(3) is 30117.
template <template <int> class M> int id_in(int family) {
    return std::array{M<1>::ID, M<2>::ID, M<3>::ID, M<4>::ID, M<5>::ID, M<6>::ID, M<7>::ID}.at(size_t(family - 1));
}

class Table {
  public:
    Table(Lobby &, const RoomSetup &);
    ~Table();

    Lobby &lobby;
    RoomSetup room;
    Rules rules;
    Manners manners;
    Chance chance;
    Deck deck;
    int rounds = 0; // that have begun
    bool in_round() const { return running; }
    Referee *referee() const { return judge.get(); }
    template <class E> E &extra() const;

    // ---- who is here; all lists go by serial

    Seat *at(int serial);              // null: nobody. Who plays comes before a successor
    Seat *shown_at(int serial);        // whom the clients see on the chair
    Seat *find(std::string_view name); // by nickname or id
    std::vector<Seat *> everybody();
    std::vector<Seat *> seated();
    std::vector<Seat *> playing();

    // ---- messages

    void tell(const Said &); // all, the watchers too
    void tell(const Seat &, const Said &);
    void tell_each(const std::function<Said(const Seat &to)> &);
    void step(int number, int ms = 0); // R_GAMESTEP to all
    void notice(const Seat &, const std::string &text);
    void show_chairs();            // the whole list, to all
    void show_chair(const Seat &); // its state and money, as a change of one chair
    template <template <int> class M> Said any(const M<1> &message) const {
        return {id_in<M>(room.family), bytes_of(message)};
    }

    // Has a request answered; the table's own answer, if it has one, comes first. Family 1 stands for the table's.
    template <class C, class M> void on(C *owner, void (C::*answer)(Seat &, const M &), int id = M::ID);
    template <class C, class M> void on_wish(C *owner, void (C::*answer)(Seat &, const M &), int id = M::ID) {
        wishes.insert(own_id(id)); // beside the game: a grudging table may turn it down
        on(owner, answer, id);
    }
    // Before a referee takes a player's right move. True: a fussy table has refused it, and the seat is still asked.
    bool refuses(Seat &, const Said &error);
    void refuse(const Seat &, const Said &error); // in the table's manner
    // By the manners, without the buttons that the client of the seat shows already.
    List<st_BUTTONSET> news(const Seat &, const List<st_BUTTONSET> &) const;
    void forget_buttons(const Seat &);  // the client has changed some by itself
    void complain(const std::string &); // about a request that no client should have sent: fails the script

    // ---- time

    double pace = 1;                          // factor of all times but those that a player has for a move
    int ms(int usual) const;                  // for the times in messages
    void after(double seconds, Then);         // at that pace; dropped with the table
    void after_exactly(double seconds, Then); // for what the client takes its own time for

    // Waits for the move of a seat, or of several at once. Unless answered() comes first, the referee's act() or
    // time_out() is called: soon for an opponent, who thinks for about `thinking` seconds, at the end for a player.
    void ask(Seat &, double seconds, double thinking = 1.5);
    void answered(Seat &);
    int ms_left(const Seat &) const;

    // ---- money: it only moves

    Purse pot, fees;
    int64_t move(Purse &from, Purse &to, int64_t amount); // or what there is; returns what has moved
    int64_t take_fee(Purse &winner, int64_t won);         // 5 % of it; returns the fee

    // ---- the end of a round

    void before_result();             // by the manners, the clients hear now that leavers have gone
    void won(int serial, Then go_on); // room for a jackpot's payout; every round should leave it
    void round_over();                // the result has been seen: the referee's clear() follows. The pot is empty

    // ---- chairs

    bool sit_down(Seat &watcher, int serial, int64_t buy_in = 0); // false: taken, or too little gold
    void stand_up(Seat &);                                        // not while playing
    void send_out(Seat &);                                        // the same; the seat is gone afterwards
    void let_go(Seat &);                               // in a round: the client leaves now, and the server plays it out
    void slip_away(Seat &);                            // the same for an opponent; another may take the chair
    Seat *invite(Person * = nullptr, int serial = -1); // an opponent: anybody, anywhere. Null: no chair is free
    std::vector<int> chair_serials() const;
    int free_chair();      // -1: none
    bool calm = false;     // opponents neither talk nor come and go
    bool generous = false; // players are helped out by the bank, and never taken for idle
    bool guided = true;    // the buttons bring the guide's address

    // ---- connections

    Seat &admit(Player &, int serial = -1, bool watches = false); // finds the seat that the player has, or makes one
    void connect(Seat &, TableTalker &);
    void disconnect(Seat &); // the chair is kept for a while
    void take(Seat &, int id, std::string_view body);
    TableTalker *connection(const Seat &seat) const { return seat.talker; }
    bool deserted() const;

    // ---- for orders

    void order_move(int serial, std::string words); // what it does when it is asked next
    void show_level_up(const std::vector<Seat *> &);
    bool begins_unseen = false; // the next round needs no player who sees it
    bool lenient = false;       // the client has been lied to: it may leave at once
    void hold(bool);            // nothing that is timed happens meanwhile
    void try_round();

  private:
    using Answer = std::function<void(Seat &, std::string_view body)>;
    std::list<Seat> seats;
    std::multimap<int, Answer> answers;
    std::set<int> wishes;
    std::shared_ptr<bool> alive = std::make_shared<bool>(true);
    std::map<int, std::deque<std::string>> moves; // by serial
    std::vector<Then> overdue;
    double held_since = 0, held_for = 0;
    bool running = false, busy = false, held = false; // busy: from before a round until after it
    int questions = 0;
    Chance whims; // of the manners: they must not change the cards
    std::unique_ptr<Referee> judge;
    std::vector<std::unique_ptr<Extra>> extras;

    int own_id(int id) const;
    double now() const; // without the time for which it was held
    void at_time(double due, Then);
    void listen();
    bool turns_down(const Seat &, int id);
    void add_whims(const Seat &);
    void tell_chairs(Seat &);
    void tell_buttons(Seat &);
    void tell_level(Seat &);
    void tell_round(Seat &);
    static constexpr std::array<void (Table::*)(Seat &), 4> all_that_holds = {&Table::tell_chairs, &Table::tell_buttons,
                                                                              &Table::tell_level, &Table::tell_round};
    std::vector<Seat *> ready();
    bool idle(const Seat &) const;
    void ask_extras(std::function<void(Extra &, Then)>, Then last, size_t from = 0);
    void begin_round();
    void end_round();
    void count_round(const std::vector<Seat *> &);
    void tidy_chairs();
    void check_money(Seat &);
    void let_act(int serial, int question, bool timed_out);
    void act_soon(Seat &, double thinking);
    bool obeys(Seat &);
    int64_t least_money() const { return room.ante * rules.least_antes; }
    int64_t first_stake(const Seat &);
    void make_room();
    void show_the_door(Seat &);
    void show_leaving(Seat &);
    void forget_absent();
    void show_change(USERSTATE next, const st_CHAIR &from, const st_CHAIR &to);
    int watcher_serial();
    R_CHAIRSTATE<1> chairs();
    void sync(Seat &, const S_GAMESYNC<1> &);
    void ping(Seat &, const S_PING<1> &);
    void leave(Seat &, const S_OUTTOSESSIONROOM<1> &);
    void wake(Seat &, const S_REQ_AFKOFF<1> &);
    template <int F> void switch_auto(Seat &, const S_REQ_AUTOSET<F> &);
    void set_auto(Seat &, bool);
};

// "run server table NAME words", for the table that a player has entered or been sent to last:
//
//   const TableOrder mission("mission", "TYPE, of the next round", [](Table &table, Words &words) { ... });
//
// Several games may use one name: with a family it counts for those tables only.
class TableOrder {
  public:
    using Action = std::function<void(Table &, Words &)>;
    TableOrder(const char *name, const char *help, Action, int family = 0);
    static std::multimap<std::string, const TableOrder *> &all();

    const char *const help;
    const Action carry_out;
    const int family;
};

Seat &seat_named(Table &, Words &); // by the serial that comes next

template <class E> E &Table::extra() const {
    for (auto &one : extras)
        if (auto *found = dynamic_cast<E *>(one.get()))
            return *found;
    throw std::logic_error("the table lacks an extra");
}

template <class C, class M> void Table::on(C *owner, void (C::*answer)(Seat &, const M &), int id) {
    answers.emplace(own_id(id), [=, this](Seat &seat, std::string_view body) {
        const M request = read<M>(body);
        if (bytes_of(request).size() != body.size())
            complain(fmt::format("request {} has {} bytes", own_id(id), body.size()));
        (owner->*answer)(seat, request);
    });
}

} // namespace peer
