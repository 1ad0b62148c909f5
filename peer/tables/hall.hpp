#pragma once
#include "peer/tables/table.hpp"

namespace peer {

constexpr int family_size = 10'000; // of message numbers
constexpr int in_family(int family, int id) { return family * family_size + id % family_size; }
constexpr bool bets_at(int family) { return family == 3 || family == 4; }

// The tables that are open: lobby.part<Hall>(). One that no player has needed for a while is closed.
class Hall {
  public:
    explicit Hall(Lobby &);
    Table *find(int family, int number);
    Table &open(RoomSetup);          // or finds it. Without a number it gets a new one
    Table &latest();                 // that a player has entered or been sent to; throws std::invalid_argument
    Table *table_of(const Player &); // where the player has a seat, the latest one first

    // Through the lobby server: now, or as soon as the player is connected to it.
    void send_to(Player &, Table &);
    void welcome(Player &); // the player has come to the hub or to a lobby

    Table *last = nullptr;

  private:
    Lobby &lobby;
    struct Open {
        std::unique_ptr<Table> table;
        int idle_checks = 0;
    };
    std::vector<Open> tables;
    std::map<const Player *, RoomSetup> expected;
    int last_number = 9'000;
    void close_deserted();
};

// A connection of the table server of one game.
class TableTalker : public Talker {
  public:
    TableTalker(int family, Lobby &, Line &);
    ~TableTalker() override;
    void greet() override;

    void say(const Said &);
    void burst(double seconds); // holds everything back for so long, and then sends it at once
    void flush();               // ends that now
    bool bursting() const { return holding; }
    void dismiss();                         // the table has no more use for it
    void change_room(bool to_other_server); // where the game knows that
    std::map<int, st_BUTTONSET> buttons;    // as the client has been told, by their places

  private:
    const int family;
    Lobby &lobby;
    Table *table = nullptr;
    Seat *seat = nullptr;
    std::vector<Said> held_back;
    bool holding = false;
    std::shared_ptr<bool> alive = std::make_shared<bool>(true);

    void handle(int id, std::string_view body) override;
    void enter(const S_CONNECT_INFO<1> &);
    void join(Table &, Player &, bool watches);
};

} // namespace peer
