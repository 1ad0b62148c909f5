#pragma once
#include "games/domino/steps.hpp"
#include "peer/tables/domino/chain.hpp"
#include "peer/tables/referee.hpp"

// Domino with seven bones each. Who can't play draws (rule 1) or passes, and pays the last player for it. A bone joined
// at the die's number wins a heart. The winner gets an ante for every pip of the others, times his hearts and one.
//
// Orders: "move 1 3-5" (with "second": at the later of two ends); for the next round "begins 2" (no draw) and "die 4".

namespace peer {

class DominoReferee : public Referee {
  public:
    static constexpr int NOBODY = -1;
    struct Move {
        Bone bone;
        int place;
    };

    explicit DominoReferee(Table &);

    void begin() override;
    void act(Seat &) override;
    bool obey(Seat &, Words &) override;
    bool asks_for_a_move() const override { return pickers.empty(); }
    void snapshot(Seat &) override;
    void clear() override;

    Move choice(int serial, Chance &) const; // of one who can play
    bool draws() const { return table.room.rule == int(_emRULE_07::_DRAW); }

    GAME_STEP_07 step = GAME_STEP_07::IS_STOP;
    std::map<int, std::vector<Bone>> hands; // by serial
    std::map<int, int> hearts;
    BoneChain chain;
    int boneyard = 0, mission = 0;
    std::vector<int> pickers; // who has picked each bone of the row; empty after the draw
    int sun = NOBODY;         // who begins: the last winner
    std::optional<int> next_mission;

  private:
    std::vector<Bone> row;
    int turn = NOBODY, last_player = NOBODY;

    void go(GAME_STEP_07, int ms = 0);
    List<st_TIME> times(std::initializer_list<EM_TIME_07>) const;
    List<st07_BONE> backs(size_t count) const;
    List<st07_BONE> seen_by(const Seat &, int holder, const std::vector<Bone> &) const;
    bool can_play(int serial) const;
    int pips_of(int serial) const;

    void begin_draw();
    R_07_CHOICE_SUN draw_message() const;
    void pick(Seat &, int place);
    void deal();
    void throw_die();
    void give_turn(int serial);
    void next_turn();
    void draw(Seat &);
    void pass(Seat &);
    bool may_lay(const Seat &, Move) const;
    void lay(Seat &, Move);
    void end_play();
    R_07_BONEOPEN opening() const;
    void pay_out();
    R_07_GAMESTATE state_for(const Seat &);
    void repeat_question(const Seat &);

    void picks(Seat &, const S_07_CHOICE_BONE &);
    void plays(Seat &, const S_07_BONEREG &);
};

} // namespace peer
