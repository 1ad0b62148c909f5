#pragma once
#include "games/common/records.hpp"

// An amount as the server told it last. Where a game adds to it by itself, the chairs may have told the sum before.
class Balance {
  public:
    operator int64_t() const { return now; }
    void operator=(int64_t amount) { now = settled = amount; }
    void hear(int64_t amount) { now = amount; } // from the chairs
    void settle() { settled = now; }            // they have told no sum ahead
    void add(int64_t change) { *this = now == settled + change ? now : balance_of(now, change); }

  private:
    int64_t now = 0, settled = 0;
};

// Who sits on a chair, as the server said last.
struct Chair {
    int serial = -1;
    std::string id, photo; // the id is also the name shown; none on a free chair
    int sex = 0;           // 0 is a man
    Balance money;
    Balance gain;                           // won or lost at this table
    USERSTATE state = USERSTATE::US_NONE;   // a free chair has one, too
    bool leaves = false, stands_up = false; // booked for after the game
    bool hidden = false;                    // in a death match, not yet revealed

    bool taken() const { return !id.empty(); }
    bool playing() const { return state == USERSTATE::US_PLAY || state == USERSTATE::US_DIS; }
    void take(const st_USERMONEY &);
};

// What a message about a chair tells of the marks of whoever sits there.
enum class ChairMarks {
    complete,  // who leaves or stands up after the game, and who is hidden
    leaving,   // only who leaves
    list_adds, // all; but the list of all chairs takes none off
    adds       // who leaves, and who is hidden; it takes none off
};

// How a game's server speaks of chairs.
struct ChairRule {
    int count = 0;                 // of the chairs around the table; 0: as many as the room has seats
    bool may_count_from_1 = false; // that count is a serial too: the chair at the place of serial 0
    bool by_serials = false;       // a change is told by its two serials, not by its next state
    bool ignores_drops = false;    // the next state US_DIS changes no chair
    bool watchers_are_one = false; // the leaving of any serial above the seats is that of every watcher
    ChairMarks marks = ChairMarks::complete;
    bool turns_back = false; // when I stand up, I see the chairs as one who has never sat
    bool glide = false;      // the players glide to their new places when I sit down or stand up
};

// The chairs by their serials, and who I am:
//
//   I go by my nickname, until my serial comes with my account's id, or with any id on the chair that I was sent to.
//   I sit on the chair that bears the id that I go by.
//   A message names me by the chair that I have or had last. Elsewhere its id tells: watchers may share a serial.
class Seating {
  public:
    explicit Seating(const ChairRule &rule) : rule(rule) {}
    void enter(int my_serial, std::string nickname, std::string account, int seats); // all chairs are free

    int nMySerial = -1; // that of my chair, while I sit
    std::string my_id;  // as my chair names me; my nickname until one has
    bool came_to_watch = false;
    bool told = false; // who sits where, or at least that I do
    bool sits() const { return chair(nMySerial); }
    bool is_my_chair(int serial) const { return serial == nMySerial && sits(); }
    bool IsMySerial(int serial) const;                                          // and what is played there is mine, too
    int played_by_me() const { return IsMySerial(nMySerial) ? nMySerial : -1; } // -1: I watch or wait
    std::string GetMyID() const { return sits() ? my_id : ""; }
    st_USER_BASE me() const { return {nMySerial, my_id}; } // as requests name me

    // Null where nobody sits. A game sets states and marks through these, and then has the seat show them.
    Chair *chair(int serial);
    const Chair *chair(int serial) const;
    const Chair *chair(std::string_view id) const;
    const Chair *last_on(int serial) const;                  // who sits there, or has left it last
    const std::vector<Chair> &chairs() const { return all; } // free ones too
    bool is_chair(int serial) const { return serial >= 0 && serial < int(all.size()); }
    int places() const { return rule.count ? rule.count : room_seats; } // around the table
    int seats() const { return room_seats; }                            // that can be taken
    int taken() const;
    int playing() const;
    void only_sit();    // who has played till now
    void end_playing(); // after a hand: the same, and nobody is dealt in

    // ---- a round goes by serials: cards, turns, bets and amounts are the chair's, whoever sits there. Only its money
    // and its buttons are for nobody who has come since the deal.
    void deal_in(int serial); // at the deal: who sits there now; a chair that says that he plays does so, too
    // Whoever is given cards or a turn plays, though no deal has named him. After a leaver they are still that one's,
    // unless the message names who sits there now.
    void deal_in_late(const st_USER_BASE &);
    bool has_newcomer(int serial) const;              // others were dealt in, but not who sits there
    const Chair *party(int serial) const;             // who plays there, or did until he left; null: nobody is known
    Chair *payee(int serial);                         // null where nobody sits, or a newcomer
    void set_money(int serial, const st_USERMONEY &); // the payee's

    // ---- the server's messages; they give the serials of the chairs that are to be shown anew
    std::vector<int> set_all(const List<st_CHAIR> &);
    std::vector<int> change(int next_state, const st_CHAIR &from, const st_CHAIR &to);
    std::vector<int> let_go(const st_USER_BASE &); // somebody else has left
    void free(int serial, USERSTATE = USERSTATE::US_NONE);
    bool left_is_me(const st_USER_BASE &) const; // of R_OTHERPLAYERLEFT
    bool exit_is_me(const st_USER_BASE &) const; // of R_EXIT, which is mine unless it is another chair's

    // ---- offered, but nothing calls them
    int GetJoinPlayerIdx() const; // the first free chair; -1: none

  private:
    const ChairRule rule;
    int room_seats = 0;
    std::vector<Chair> all, gone, dealt_in; // by serial
    std::vector<std::string> my_ids;        // that I may go by
    bool sent_to_a_chair = false;           // and no message has shown it yet
    bool came_in_mid_round = false;         // so I don't know who has left since the deal

    bool is_my_id(std::string_view) const;
    bool names_me(const st_USER_BASE &) const;
    void find_me();
    void plays(Chair &);
    void fill(const st_CHAIR &, bool in_list);
    std::vector<int> sit_down(const st_CHAIR &to);
    std::vector<int> stand_up(int serial, int next_state, int watchers_serial);
};
