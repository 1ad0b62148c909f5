#pragma once
#include "games/tienlencommon/round.hpp"
#include "peer/tables/referee.hpp"
#include <set>

// Tien Len and Solo up to the last card: the draw for the first turn, deal, mission, tricks and chops. How a game ends
// and what it costs is each game's own (endings.cpp).
//
// Orders: "move 1 pass", "move 1 3s 3h", "move 1 show"; for the next round "first 2" (no draw) and "mission 4".

namespace peer {

class TienLenReferee : public Referee {
  public:
    explicit TienLenReferee(Table &);

    void begin() override;
    void act(Seat &) override;
    bool obey(Seat &, Words &) override;
    bool asks_for_a_move() const override { return drawers.empty(); }
    void snapshot(Seat &) override;
    void clear() override;

    std::map<int, std::vector<int>> hands; // by serial, lowest card first
    CHECK_TIENLEN_01 trick;
    std::vector<int> drawers; // who has picked each card of the row; empty after the draw
    int sun = NOBODY;         // who begins: the last winner
    std::optional<int> next_mission;

  protected:
    struct Debt {
        int from, to;
        int64_t antes;
    };
    std::map<int, int> ranks;
    std::set<int> special_winners;

    virtual void hand_emptied(Seat &) = 0; // goes on with next_turn() or open_hands()
    virtual List<st_PENALTY_INFO> penalties(int serial) const = 0;
    virtual std::vector<Debt> debts() const = 0; // when all have a rank
    virtual List<st_TIME> opening_times() const;
    virtual double opening_takes() const;

    void next_turn();
    void open_hands(); // who has no rank yet is last
    List<st_TIME> times(std::initializer_list<int> ms) const;
    int heart_factor(int serial) const;
    bool is_in(int serial) const { return !ranks.contains(serial); }

  private:
    GAME_STEP step = GAME_STEP::IS_STOP;
    std::vector<int> row; // the cards of the draw
    int turn = NOBODY, last_player = NOBODY;
    std::set<int> passed;
    int mission = M_T_IDLE, heart = NOBODY;
    Chop chop;

    void go(GAME_STEP, int ms = 0);

    void begin_draw();
    R_CHOICE_SUN<1> draw_message() const;
    void pick(Seat &, int place);
    void deal();
    void announce_mission();
    bool show_special_hands();
    void give_turn(int serial);
    void lay(Seat &, std::vector<int> cards);
    void note_chop(Seat &, const stPATTERN &, R_CARDREG<1> &);
    void pay_chop();
    void move_heart(Seat &, PATTERN);
    void pass(Seat &);
    void show_count(Seat &);
    bool may_play(const Seat &, Cards) const;
    void pay_out();

    // snapshot.cpp
    void show_draw(const Seat &to);
    void show_turn(const Seat &to);
    R_GAMESTATE<1> state_for(const Seat &to) const;

    void picks(Seat &, const S_CHOICE_CARD<1> &);
    void plays(Seat &, const S_CARDREG<1> &);
    void passes(Seat &, const S_GAMEPASS<1> &);
    void shows(Seat &, const S_VIEW_CARDCNT<1> &);
};

} // namespace peer
