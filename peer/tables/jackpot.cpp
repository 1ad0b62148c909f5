/*
 * Runs a jackpot beside the card game through the hooks that a table calls around a round.
 * before_round fills it or, once full, opens it and gives it a random first holder; won passes it
 * to the round's winner and pays; after_round shows the fresh one. Each hook must call go_on
 * exactly once, at once or after a ceremony, or the table stands still. The amount, the holder and
 * the opened flag last from round to round, while the noted money is taken anew.
 */
#include "games/holdem/messages.hpp"
#include "games/xito/messages.hpp"
#include "peer/tables/extra.hpp"
#include "peer/tables/hall.hpp"
#include "peer/tables/welcome.hpp"

// A table's jackpot fills from round to round. When it is full it opens before the deal, and that round's winner gets it.

namespace peer {
namespace {

constexpr int nobody = 255, full = 100;
constexpr int move_ms = 700, opening_ms = 1'000, payout_ms = 5'000, roll_ms = 1'500;
constexpr double hand_over_takes = 3.6, opening_takes = 8.5, payout_takes = 8.5; // seconds

// What differs between the families: the payout's step, and the indexes of the times.
struct Dialect {
    int step;
    int opening = 0, move = 0;
    std::vector<std::pair<int, int>> payout{{0, payout_ms}, {1, move_ms}, {2, roll_ms}};
};

// Families 3 and 4 get their payout times in fields of their own messages, so just the step
// matters there. The lists of pairs serve the families whose payout message carries indexed times.
Dialect dialect_of(int family) {
    switch (family) {
    case 3: return {56};
    case 4: return {39};
    case 5: return {32, 22, 23, {{29, payout_ms}, {2, move_ms}, {28, roll_ms}}};
    case 7: return {37, 49, 50, {{51, 300}, {52, 400}, {53, 3'000}, {54, 1'600}, {55, 400}}};
    default: return {44};
    }
}

class Jackpot final : public Extra {
  public:
    explicit Jackpot(Table &t) : Extra(t), chance(t.room.seed), dialect(dialect_of(t.room.family)) { begin_anew(); }

    // Sets the jackpot to full and leaves the opening to the next before_round. A prize of 0 or
    // less keeps the amount that has gathered.
    void open_next(int64_t prize) {
        percent = full;
        amount = prize > 0 ? prize : amount;
    }

    void greet(Seat &seat) override {
        // A newcomer gets the present state with times of 0, so that nothing is played out for him
        // that the others saw earlier.
        table.tell(seat, opened ? opening(0) : position(nobody, 0));
        if (!opened)
            table.tell(seat, preview());
    }

    void before_round(Then go_on) override {
        note_money();
        // A jackpot that is still open from an earlier round goes on as it is, without a second
        // ceremony. A calm table doesn't fill its jackpot, but one made full by the order still
        // opens.
        if (opened || had.size() < 2 || (table.calm && percent < full))
            return go_on();
        // While Welcome owes first cards the opening is put off; percent stays full, so the next
        // round tries again.
        if (percent >= full)
            return table.extra<Welcome>().owes_first_cards() ? go_on() : open(std::move(go_on));
        // From a start of 40 to 70 this takes between 5 rounds (30 / 7) and 20 (60 / 3). The sum
        // may pass 100, as 98 + 5 does, hence the comparison with >=. The round that fills it is
        // still played without it.
        percent += chance.roll(3, 7);
        amount += table.room.ante * chance.roll(5, 20);
        table.tell(position(nobody, 0));
        table.tell(preview());
        go_on();
    }

    void won(int serial, Then go_on) override {
        if (!opened)
            return go_on();
        if (serial == holder)
            return pay_out(std::move(go_on));
        table.tell(position(serial, move_ms));
        // The holder changes after the message is built, because position names the old holder as
        // the place from which the jackpot moves.
        holder = serial;
        table.after(hand_over_takes, [=, this] { pay_out(go_on); });
    }

    void after_round(Then go_on) override {
        // The flag is cleared as it is read, so the new jackpot is shown once, after the round
        // that paid the old one.
        if (std::exchange(paid, false))
            table.tell(position(nobody, 0));
        go_on();
    }

  private:
    Chance chance; // its own: the cards fall as they would without it
    const Dialect dialect;
    int64_t amount = 0;
    int percent = 0, holder = nobody;
    bool opened = false, paid = false;
    std::map<int, int64_t> had; // before the round, by serial

    bool plain() const { return bets_at(table.room.family); }
    template <template <int> class M> Said in_plain(const M<3> &message) const {
        return {id_in<M>(table.room.family), bytes_of(message)};
    }

    void note_money() {
        // Cleared first, so that the money of someone who has left isn't kept under his serial.
        had.clear();
        for (const Seat *seat : table.seated())
            had[seat->serial] = seat->amount();
    }

    void begin_anew() {
        // With an ante of 100 the new jackpot starts between 20,000 and 60,000.
        amount = table.room.ante * chance.roll(200, 600);
        percent = chance.roll(40, 70);
        holder = nobody;
        opened = false;
    }

    Said preview() const {
        // A jackpot that isn't open yet is announced with 99 at most, even when percent has
        // reached 103.
        const int shown = std::min(percent, full - 1);
        const std::string words = fmt::format("Hũ đã đầy {}%. Ai sẽ là người nổ hũ?", shown);
        if (plain())
            return in_plain<R_JACKPOTPREVIEW>({0, words, shown});
        return table.any(R_JACKPOTPREVIEW<1>{{}, words, shown});
    }

    Said position(int to, int ms) const {
        if (plain())
            return in_plain<R_JACKPOTPOS>({table.ms(ms), holder, to, Money::of(amount)});
        return table.any(R_JACKPOTPOS<1>{{{dialect.move, table.ms(ms)}}, holder, to, Money::of(amount)});
    }

    Said opening(int shown) const { // 1 with the ceremony, 0 without
        const std::string words = "Nổ hũ! Người thắng ván này nhận cả hũ.";
        // A factor of 0 wipes out both times, which leaves the open state without its ceremony.
        const int show = table.ms(opening_ms * shown), move = table.ms(move_ms * shown);
        if (plain())
            return in_plain<R_JACKPOTOPEN>({show, Money::of(amount), words, move, holder});
        return table.any(
            R_JACKPOTOPEN<1>{Money::of(amount), words, holder, {{dialect.opening, show}, {dialect.move, move}}});
    }

    Said payout(const Seat &winner) {
        // The total spans the whole round and not just the prize: with 10,000 noted before and
        // 42,000 now it is 32,000. The prize must therefore have been moved to the winner already.
        const Money prize = Money::of(amount), total = Money::of(winner.amount() - had[winner.serial]);
        const int show = table.ms(payout_ms), move = table.ms(move_ms), roll = table.ms(roll_ms);
        st_USERMONEY have = winner.have(winner.gain);
        // Domino's client reads both sums, Tien Len's and Solo's only the gain, the others neither.
        if (table.manners.unread_empty && table.room.family != 7)
            have = {.stGAPMONEY = table.room.family <= 2 ? have.stGAPMONEY : Money{}};
        if (table.room.family == 3)
            return R_03_RESULTJACKPOT{dialect.step, 0, 1, show, move, roll, holder, prize, total};
        if (table.room.family == 4)
            return R_04_RESULTJACKPOT{dialect.step, 0, 1, show, move, roll, holder, prize, total, have};
        R_RESULTJACKPOT<1> message{dialect.step, 0, 1, {}, holder, prize, total, have};
        for (const auto &[index, ms] : dialect.payout)
            message.lANITIME.push_back({index, table.ms(ms)});
        return table.any(message);
    }

    void open(Then go_on) {
        auto seats = table.seated();
        // The seats can't be empty here, because before_round goes on without opening when fewer
        // than two are noted.
        holder = chance.of(seats)->serial;
        opened = true;
        if (plain()) // at step 0 these tables say that they wait for players
            table.step(1);
        table.tell(opening(1));
        table.after(opening_takes, [=, this] {
            note_money(); // somebody may have come meanwhile
            go_on();
        });
    }

    void pay_out(Then go_on) {
        Seat *winner = table.at(holder);
        // The winner may have left during the hand-over. The jackpot then stays open with its
        // amount and holder, and a later round decides it.
        if (!winner)
            return go_on();
        winner->gain += table.move(table.lobby.banks.gold, winner->money(), amount);
        // The order matters: payout reads the amount and the holder, which begin_anew replaces.
        table.tell(payout(*winner));
        begin_anew();
        paid = true;
        table.after(payout_takes, std::move(go_on));
    }
};

const Extras<Jackpot> jackpot(20);

const TableOrder order("jackpot", "[AMOUNT]: it opens before the next round", [](Table &table, Words &words) {
    table.extra<Jackpot>().open_next(words.empty() ? 0 : int64_t(words.number()));
});

} // namespace
} // namespace peer
