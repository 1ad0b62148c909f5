#pragma once
#include "peer/tables/table.hpp"

// What goes on at a table beside the game: small talk, a jackpot, a tournament. Every table has one of each:
//
//   class Jackpot : public Extra { ... void before_round(Then go_on) override { ...; table.after(2, go_on); } };
//   const Extras<Jackpot> jackpot;
//   const TableOrder open("jackpot", "AMOUNT", [](Table &t, Words &w) { t.extra<Jackpot>().open(w.number()); });

namespace peer {

// The table goes on when each extra in turn has called go_on, at once or later.
class Extra {
  public:
    explicit Extra(Table &t) : table(t) {}
    virtual ~Extra() = default;

    virtual void greet(Seat &) {}                             // has got chairs, buttons and snapshot
    virtual void before_round(Then go_on) { go_on(); }        // who plays is settled afterwards
    virtual void won(int /*serial*/, Then go_on) { go_on(); } // where the referee leaves room for a payout
    virtual void before_clear(Then go_on) { go_on(); }
    virtual void after_round(Then go_on) { go_on(); } // cleared; nobody has left or come yet

  protected:
    Table &table;
};

struct KnownExtra {
    using Make = std::unique_ptr<Extra> (*)(Table &);
    KnownExtra(int order, Make);
    static std::multimap<int, Make> &all();
};
template <class E> struct Extras : KnownExtra {
    explicit Extras(int order = 0) // the lower one has its turn first
        : KnownExtra(order, [](Table &t) -> std::unique_ptr<Extra> { return std::make_unique<E>(t); }) {}
};

} // namespace peer
