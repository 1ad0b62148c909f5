#pragma once
#include "games/common/records.hpp"

// Who sits on a chair, as the server said last.
struct Chair {
    int serial = -1;
    std::string id, photo; // the id is also the name shown; none on a free chair
    int sex = 0;           // 0 is a man
    int64_t money = 0;
    int64_t gain = 0; // won or lost at this table
    USERSTATE state = USERSTATE::US_NONE;
    bool leaves = false, stands_up = false; // booked for after the game
    bool hidden = false;                    // in a death match, not yet revealed
    bool dropped = false;                   // see ChairRule::drop_only_marks; the game clears it

    bool taken() const { return !id.empty(); }
    bool playing() const { return state == USERSTATE::US_PLAY || state == USERSTATE::US_DIS; }
};

// How a game's server speaks of chairs.
struct ChairRule {
    int count = 0;           // of serials that are chairs; 0: as many as the room has seats
    bool by_serials = false; // a change is told by its two serials, not by its next state
    bool drop_only_marks =
        false; // the next state US_DIS sets `dropped`, and the chair keeps its state while that is set
    bool watchers_exit_too = false; // R_EXIT of a serial that is no chair's can be somebody else's
    bool glide = false;             // the players glide to their new places when I sit down or stand up
};

// The chairs by their serials, and who I am. I sit exactly when a taken chair bears my serial.
class Seating {
  public:
    explicit Seating(const ChairRule &rule) : rule(rule) {}
    void enter(int my_serial, std::string id, int seats); // all chairs are free

    int nMySerial = -1; // a watcher's is that of no chair
    std::string my_id;
    bool sits() const { return chair(nMySerial); }
    bool IsMySerial(int serial) const { return serial == nMySerial && sits(); }
    std::string GetMyID() const { return sits() ? my_id : ""; } // as requests name me

    // Null where nobody sits. A game sets states and marks through these, and then has the seat show them.
    Chair *chair(int serial);
    const Chair *chair(int serial) const;
    const Chair *chair(std::string_view id) const;
    const std::vector<Chair> &chairs() const { return all; } // free ones too
    bool is_chair(int serial) const { return serial >= 0 && serial < int(all.size()); }
    int taken() const;
    int playing() const;
    int GetJoinPlayerIdx() const;                     // the first free chair; -1: none
    void set_money(int serial, const st_USERMONEY &); // nothing where nobody sits
    void end_playing();                               // after a hand, those who played only sit
    void forget_drops();

    // ---- the server's messages; they give the serials of the chairs that they have changed
    std::vector<int> set_all(const List<st_CHAIR> &);
    std::vector<int> change(int next_state, const st_CHAIR &from, const st_CHAIR &to);
    void free(int serial);
    bool names_me(const st_USER_BASE &) const; // seated or watching

  private:
    const ChairRule rule;
    std::vector<Chair> all;
    int last_serial = -1; // with which I came, or stood up: the server may still call me by it
    void fill(const st_CHAIR &);
    std::vector<int> sit_down(const st_CHAIR &from, const st_CHAIR &to);
    std::vector<int> stand_up(const st_CHAIR &from, const st_CHAIR &to);
};
