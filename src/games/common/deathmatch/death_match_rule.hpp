#pragma once
#include "games/common/show/money_texts.hpp"

constexpr int last_death_round = 5;

std::string RoundSet(int round); // "Vòng tiếp theo 2nd"; empty for what is no round

// How a game plays its death match: TableKind::death_match. The defaults are those of the poker tables.
struct DeathMatchRule {
    bool shown = true; // off: the table only takes note that it is one

    // ---- the game's state, and its plate for the room
    void (*take_step)(int nSTEP) = nullptr;
    void (*set_dealer)(int serial) = nullptr;
    void (*show_room)(const std::string &title, int64_t ante) = nullptr;
    int hand_ends = 0; // the step

    // ---- texts, spelled as in layouts
    struct Texts {
        const char *start = "", *no_re_buy = "";
        const char *round = "", *after_round = ""; // the re-buy's title, up to its number
        const char *my_gold = "", *cost = "", *give_up = "";
        const char *ante = nullptr; // null: the re-buy doesn't name it
    } texts{};
    std::string (*round_banner)(int round) = RoundSet;
    std::string (*GetRoundString)(int round) = nullptr; // the re-buy's ticket; null: it doesn't name it
    MoneyText money = cGlobalFunctions::GetGameMoneyString;
    int64_t prize_in_thousands = 10'000'000; // from here on

    // ---- money
    int coin_unit = 1;             // the antes that count as one stake for a flight of coins
    bool dealer_sells = false;     // all re-buys come from her; otherwise mine comes out of its button
    bool only_full_buys = true;    // one below the first buy-in is not shown. Off: all are, but those with nALL
    bool buy_in_with_ante = false; // the room's first buy-in is taken only along with a new ante
    bool pots_need_takings = true; // a result that takes nothing from a seat leaves the given-up money where it is
    bool offers_cash = false;
    bool plate_stands_up = false; // who gets a plate is out of sight: a loser until it is paid, a quitter for good
    bool money_is_heard = true;   // giving up and a round's result have a sound of their own
    bool result_empties = false;  // after a round's result no seat shows money, until it has a new ticket

    // ---- the rest
    bool seat_timers = true;       // while the players decide
    bool money_has_steps = false;  // giving up and a round's result set the step, too
    bool counts_players = false;   // below the words of waiting
    bool notes_give_up = false;    // the re-buy says what giving up costs
    bool hidden_are_mute = false;  // no chat until the first round
    bool shows_my_name = false;    // in the place of my gain
    bool ante_from_zero = false;   // a new ante rolls up from 0, not from the one before it
    bool music_with_round = false; // after a hand it comes back with the next round, not with the room's state
    bool room_shows_round = false; // at once, also after the first time
    bool greets = false;           // a gong for who sits down
};
