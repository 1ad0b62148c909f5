#pragma once

// What the jackpot's mark does at a table.
enum class JackpotMark {
    opens_the_win, // it flies to the middle, and the ceremony begins there
    follows_it,    // it comes out of the ceremony; the game's own result pays, and the aces stay golden until the clear
    on_seats,      // there is no corner and there are no golden aces: the holder wears it
};

// How the jackpot's messages give their times.
enum class JackpotTimes {
    in_order,
    as_fields, // the game reads the payout itself, and hands it to Jackpot::SetResultJackpot()
    by_index,  // a time holds until a later message brings another
};

// What a payout does to the winner's chair.
enum class JackpotMoney {
    added_with_gain, // the prize is added to the money, and the message tells the gain
    added,           // the gain stays
    told,            // the message tells both
    later,           // the game's own result brings it
};

struct JackpotRule {
    JackpotMark mark = JackpotMark::opens_the_win;
    JackpotTimes times = JackpotTimes::in_order;
    JackpotMoney money = JackpotMoney::added_with_gain;
    struct Indexes {
        int preview, opening, hand_over;
        int payout, flight, roll;
        int start = -1, bar = -1, hide = -1;
    } index{};
};
