#pragma once
#include "games/common/seats/seating.hpp"
#include "games/holdem/messages.hpp"
#include "games/holdem/steps.hpp"
#include "games/pokercommon/values.hpp"

// All that is known of the hand that is being played. Messages change it at once; widgets only ever show it.

std::string_view JokboLabelName(int jokbo); // "Cù lũ"
BetKind bet_kind(BTN_IDX_03, int64_t sumBetMoney);

// A seat's part in it.
struct Hand_03 {
    std::vector<int> cards;
    int third_card = 0;          // one more that the server has added; it never lies on the table
    int nMyJokbo = -1;           // a JOKBO1_03
    int64_t l_frontMoney = 0;    // bet since the last gathering
    int64_t tempResSumMoney = 0; // paid out of the pot, and not yet in the player's money
    BetKind bet = BetKind::none; // the last one since that gathering
    bool bFold = false, all_in = false;
    bool bCardShake = false; // still looks at the cards
    bool bCardOpen = false;
    bool named = false; // the hand's name holds: no community card has come since the server gave it
    bool beaten = false, won = false;

    void take(const List<st03_CARD> &); // two cards from now on; one that the list lacks is as before, or hidden
    void fill(const st03_STATE_PLAYER &);
};

// What the server has told me of my own cards.
struct MyHand_03 {
    bool covered = false;     // they have been dealt, and the server waits to hear that I have looked
    std::string szHAND;       // the name of a starting hand; empty once there is a rank
    int nMyJokboLevel = 0;    // tenths
    int nBeforeMyJokbo = -1;  // the best rank that has been celebrated
    std::vector<int> made;    // the cards that make the hand
    std::vector<int> dropped; // and those that did so earlier
};

// The hand that has just been named the winner.
struct Showdown_03 {
    std::vector<int> winners; // serials
    int nJOKBO = 0;
    std::vector<int> best, made; // the five cards, and those of them that make the hand
};

enum class Shade { plain, marked, lit, beaten, dark };

struct Round_03 {
    static constexpr size_t hole_cards = 2, board_cards = 5;

    GAME_STEP_03 gStep = GAME_STEP_03::IS_STOP;
    std::vector<Hand_03> hands; // by serial
    bool dealt = false;
    std::vector<int> board;
    int64_t l_gamePotMoney = 0;
    int nSunPlayer = -1; // who has the dealer's button
    int turn = -1;
    double turn_seconds = 0, turn_ends = 0; // by real_time()
    MyHand_03 mine;
    Showdown_03 showdown;
    std::string payment; // out of the pot, as the server said it last

    Hand_03 *hand(int serial); // null: no such seat
    bool running() const;      // between the start of a hand and its end
    bool empty() const;        // nothing of a hand is on the table
    void clear();              // the dealer's button stays
    void gather();             // the bets go into the pot
    void name_my_hand(const R_03_JOKBONOTICE &);
    void drop_marks();
    void name_winners(const R_03_RESULTANI &);
    template <class M> bool is_told_again(const M &paid) { // the same payment, and not another one
        std::string body = bytes_of(paid);
        return std::exchange(payment, body) == body;
    }
    void fill(const R_03_GAMESTATE &, Seating &); // a free chair gets nothing of it

    Shade shade(int card, int holder) const; // holder -1: on the board
};

std::vector<int> card_values(const List<st03_CARD> &, size_t most);
