#pragma once
#include "games/common/show/coin_count.hpp"
#include "games/common/show/times.hpp"
#include "games/maubinh/arrangement.hpp"
#include "games/maubinh/messages.hpp"
#include "games/maubinh/steps.hpp"
#include <map>
#include <optional>

int card_from(const st05_BCARD &); // what is no card is unknown
List<st05_BCARD> to_wire(Cards);

// A line's or a hand's name, and how often it counts.
struct Jokbo_05 {
    int grade = 0, multi = 0;
    bool operator==(const Jokbo_05 &) const = default;
};

// What is known of one who has been dealt in.
struct Holding_05 {
    Holding_05() { cards.fill(hidden_card); }

    Arrangement cards;
    bool on_table = true; // the cards; if I have not seen the deal, once a result opens them
    bool submitted = false;
    bool failed = false;                 // its lines are out of order
    std::optional<Jokbo_05> instant_win; // a special hand of all 13 cards
    std::array<bool, line_count> lost{};
    std::optional<int64_t> total, result; // so far, and in the end

    bool known() const; // every card
    // Cards from that line on, or from the first slot if there are 13. Gives the slots that they went to; a hidden
    // card leaves its slot as it is.
    std::vector<int> take(const List<st05_BCARD> &, int line = 0);
    bool operator==(const Holding_05 &) const = default;
};

// One game, as the server has told it so far.
struct Round_05 {
    GAME_STEP_05 gStep = GAME_STEP_05::IS_STOP;
    std::map<int, Holding_05> hands; // by serial
    int m_nResultNum = 0;            // lines that have been compared
    std::string last_result;         // as it came
    bool bMiddleJoin = false;        // it was running when I came
    bool rebuilt = false;            // from a snapshot, and no line has come since
    bool arranging_begun = false;
    bool comparing = false; // the arrangements are final

    // My own part in arranging
    bool dealing = false, time_is_up = false;
    bool arranged = false;     // cards have been exchanged
    std::vector<int> AutoInfo; // the server's suggestion
    Arrangement handed_in{};   // as I tried last

    int m_nRJackpotPos = -1; // who has won the jackpot, and the result with it
    int64_t _ResultMoney = 0;

    Holding_05 *held_by(int serial); // null: not in this game
    bool arranging() const;
    bool has_instant_win() const;
};

using Times_05 = PhaseTimes<EM_TIME_05>;
