#pragma once
#include "ui/money/money_count.hpp"

// The player's gold on hub and lobby: one figure, and every label that shows it. The figure is always the newest that
// the server has given, even while the labels still wait for an effect; so they end on it whatever overtakes what.
//
//   OwnGold::set(message.nGAMEMONEY.value());     the labels count to it
//   OwnGold::promise(won); ... OwnGold::show();   they do so when the coins have arrived
class OwnGold {
  public:
    static constexpr double counts_in = .6;

    static int64_t amount();
    static int64_t spent(); // all that it has ever fallen by
    static void set(int64_t gold, double seconds = counts_in);
    static void promise(int64_t gold);
    static void show(double seconds = counts_in, double delay = 0);

    // From the next show() on, which it begins at 0, and for as long as it lives.
    static void attach(Label, std::string (*text)(int64_t) = short_money);
};
