#pragma once
#include "engine/scene/stage.hpp"
#include "peer/tables/referee.hpp"
#include "peer/tables/sight.hpp"
#include <fmt/ranges.h>

// The player of the soak ("run play 300"): makes the moves that the referee would make, through the real widgets, and
// holds what they show against what the referee knows. Only fingers, of all in peer/, see the scene; the soak itself is
// dev/soak.cpp.
//
//   class HighCardFinger : public Finger {
//       Routine move() override {
//           co_await tap(card_on_screen(referee<HighCard>().choice(me())));
//           co_await tap("controls/play");
//       }
//       void check() override { expect_equal("my cards", faces_on_screen(), referee<HighCard>().hand(me())); }
//   };
//   const Fingers<HighCardFinger> finger(1);
//
// While a finger works, the table stands still, but it answers requests. A check that fails is tried again for some
// seconds, since a show may still be running. Names, money and left-overs are checked for all games alike.

namespace peer {

class Finger : public Component {
  public:
    virtual Routine move() = 0;                  // my seat has been asked: at the end the request is on its way
    virtual Routine wish();                      // asks for something beside the game. The move that follows is mine
    virtual void check() = 0;                    // before each of my moves: faces, counts, pot, turn
    virtual void check_result() { check(); }     // before the clear
    virtual void check_cleared() {}              // after it
    virtual void name_what_decides(Sight &) = 0; // pot, bets, bones: nothing may rest on them
    virtual bool comes_back_from_a_long_pause() const { return true; } // false: the game goes on to the login then

    // A finger's hands. Each waits a few seconds for its object to be shown and free, then throws.
    Routine tap(Weak<Object>); // where nothing covers it
    Routine tap(std::string path);
    Routine drag(Weak<Object>, Vec2 to_on_canvas, double seconds = .2);
    Routine drag(Weak<Object>, Weak<Object> onto, double seconds = .2);
    Routine swipe(Vec2 from_on_canvas, Vec2 to, double seconds = .2);
    Routine answered(int question); // waits a little for the table to hear my answer to Seat::asked_as()

    Table &table() const;
    Seat &me() const;
    template <class R> R &referee() const { return dynamic_cast<R &>(*table().referee()); }
    Chance chance{1}; // for choosing among ways to do the same

    static Object &object_at(std::string_view path); // throws if there is none
    static void expect(bool right, const std::string &what_is_wrong);
    template <class A, class B> static void expect_equal(std::string_view what, const A &shown, const B &known) {
        if (!(shown == known))
            expect(false, fmt::format("{}: {} is shown, not {}", what, shown, known));
    }

    static Finger &put_on(Table &, Object &host); // that of the table's game, for the player who is there

  private:
    Table *at = nullptr;
    Player *player = nullptr;
    Routine find_free_spot(Weak<Object>);
    Vec2 spot;
};

struct KnownFinger {
    KnownFinger(int family, const ClassInfo &);
    static std::map<int, const ClassInfo *> &all();
};
template <class F> struct Fingers : KnownFinger {
    explicit Fingers(int family) : KnownFinger(family, class_info<F>()) {}
};

} // namespace peer
