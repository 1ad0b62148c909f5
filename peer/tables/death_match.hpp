#pragma once
#include "games/common/deathmatch_messages.hpp"
#include "peer/tables/extra.hpp"
#include <set>

namespace peer {

// Makes a tournament of a table of Hold'em, Xi To or Mau Binh. All begin a round with a ticket's worth of chips; after
// its hands the richest takes all. Then the ante doubles, and the others buy again or give up. Orders:
//
//   deathmatch [from=4 hands=1]     after "open"; from: the first of its five rounds
//   champion SERIAL                 wins the rounds from now on, whatever the chips say
//   quit SERIAL                     that opponent gives up at the next re-buy
class DeathMatch final : public Extra {
  public:
    static bool played_at(int family) { return family >= 3 && family <= 5; }
    static int64_t ticket_at(int64_t ante) { return ante * 100; }

    explicit DeathMatch(Table &);
    void arrange(int first_round, int hands_of_a_round);
    int champion = -1;
    std::set<int> quitters;

    void greet(Seat &) override;
    void before_round(Then go_on) override;
    void after_round(Then go_on) override;

  private:
    enum class Phase { none, filling, between_rounds, playing, over };
    Phase phase = Phase::none;
    int round = 1, hands = 1, hands_left = 0;
    int64_t first_ante = 0;
    Purse given_up;
    int plate = -1;                      // the serial on which that lies
    std::map<int, int64_t> prizes;       // won so far, by serial
    std::map<int, int> re_buys;          // by serial
    std::set<int> deciding, having_quit; // serials
    int offers = 0;                      // one more with each re-buy, and with its end
    Then decided;

    int64_t ticket() const { return ticket_at(table.room.ante); }
    int step(int after_re_buy) const;
    Said room_info() const;
    Said offer(const Seat &) const;
    Said waiting() const;
    void sell_first_ticket(Seat &);
    void fill(Then go_on);
    void open_round(Then go_on);
    Seat *settle_round();
    void offer_tickets(Then go_on);
    void answer(Seat &, const S_REQ_DMREBUYIN<1> &);
    void decide(int serial, bool buys);
    void close_offers();
    void crown(Then go_on);
    void end();
};

} // namespace peer
