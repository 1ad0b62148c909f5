#pragma once
#include "peer/tables/table.hpp"

// The rules of a game. A referee is made with its table and plays one round after another:
//
//   class HighCard : public Referee {
//     public:
//       explicit HighCard(Table &t) : Referee(t) { table.on(this, &HighCard::play); }
//       void begin() override {
//           for (Seat *seat : table.playing())
//               hands[seat->serial] = table.deck.draw(seat->serial, 13);
//           table.tell_each([&](const Seat &to) { return deal_as_seen_by(to); });
//           table.after(2, [this] { table.ask(*table.playing().front(), 15); });
//       }
//       void act(Seat &seat) override { lay(seat, choice(seat)); }
//       void play(Seat &seat, const S_CARDREG<1> &request) {
//           if (!seat.asked())
//               return table.complain("a play out of turn");
//           table.answered(seat);
//           ...                                   // and at last: table.round_over()
//       }
//       ...
//   };
//   const Referees<HighCard> high_card({.family = 1, .guide_button = 4, .buttons = {0, 2, 6, 7}});

namespace peer {

class Referee {
  public:
    explicit Referee(Table &t) : table(t) {}
    virtual ~Referee() = default;

    // A round among table.playing(), at least two. They stay on their chairs until it is cleared.
    virtual void begin() = 0;
    // The move of a seat that was asked: an opponent's, or that of a player who is away or lets the server play.
    virtual void act(Seat &) = 0;
    virtual void time_out(Seat &seat) { act(seat); }
    // The same for the order "move SERIAL WORDS". False: no such move is possible, and nothing has happened.
    virtual bool obey(Seat &, Words &) { return false; }
    // False while seats are asked for something else: ordered moves wait.
    virtual bool asks_for_a_move() const { return true; }
    // Shows the running round to one who has just got the chairs and the buttons: a player who is back, or a newcomer.
    virtual void snapshot(Seat &) = 0;
    // Sends what clears the table, after round_over(). What it times must be over within a second.
    virtual void clear() = 0;

    // ---- what most games do alike

    // Between rounds, in place of the snapshot: step 0.
    virtual void show_waiting(Seat &);
    // Those of the rules, enabled, and the guide's address.
    virtual List<st_BUTTONSET> buttons(const Seat &) const;
    // Go with the answer to switching automatic play: none.
    virtual List<st_BUTTONSET> auto_buttons(const Seat &) const { return {}; }
    // Of two buttons with one place, the client shows the one that was listed last.
    virtual int button_place(int index) const { return index; }
    // What one takes to the chair who is not asked, where the rules want a buy-in: a hundred antes.
    virtual int64_t usual_buy_in() const;
    // Between rounds the seat has too little. Unless it has enough afterwards, it stands up (buy-in) or leaves.
    virtual void short_of_money(Seat &) {}
    // A player wants to go in a round: leaving is booked, or the booking taken back.
    virtual void wants_to_leave(Seat &);
    // A player wants another room in a round. True: the seat is not playing any more.
    virtual bool releases(Seat &) { return false; }

  protected:
    Table &table;

    st_USER_BASE user(int serial) const;          // nobody, where the chair is free
    st_USERMONEY money_of(int serial) const;      // with the gain at this table
    st_USERMONEY gain_of(int serial) const;       // the same, where the client reads only the gain
    int64_t pay(int from, int to, int64_t antes); // or what there is; it counts for both gains

    // For a field that the client does not read: empty, if those are the table's manners.
    template <class Field> Field unread(Field value) const { return table.manners.unread_empty ? Field{} : value; }
};

// For an order that only one game knows.
template <class R> R &referee_of(Table &table) {
    if (auto *referee = dynamic_cast<R *>(table.referee()))
        return *referee;
    throw std::invalid_argument("this order is for another game");
}

List<st_CARD> wire_cards(Cards, bool seen = true); // or as many backs

// Makes a referee known for the tables of rules.family. Tables without one seat their guests, and nobody deals.
class KnownReferee {
  public:
    using Make = std::unique_ptr<Referee> (*)(Table &);
    KnownReferee(Rules, Make);
    ~KnownReferee(); // one that a test has made hides the game's own until then
    static const KnownReferee *of(int family);

    const Rules rules;
    const Make make;
};
template <class R> struct Referees : KnownReferee {
    explicit Referees(Rules rules)
        : KnownReferee(std::move(rules), [](Table &t) -> std::unique_ptr<Referee> { return std::make_unique<R>(t); }) {}
};

} // namespace peer
