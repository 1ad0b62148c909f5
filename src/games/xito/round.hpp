#pragma once
#include "games/pokercommon/values.hpp"
#include "games/xito/messages.hpp"
#include "games/xito/steps.hpp"

// All that is known of the hand that is being played. Messages change it at once; widgets only ever show it.

struct Card_04 {
    int nCardValue = hidden_card;
    bool up = false;
    bool nJokboCard = false; // makes the player's hand
};

// What the plate on a seat's cards says of the result.
enum class Verdict { none, unshown, loss, win };

// A seat's part in it.
struct Hand_04 {
    std::vector<Card_04> cards;
    int nMyJokbo = -1;     // a GRADE_POINT_04
    bool bPlaying = false; // in this hand, or in the last one until the next begins
    bool bFold = false;
    BUTTONLIST_04 bet = BUTTONLIST_04::BTN_MAX; // the last one since the last card, until the seat's next turn
    Verdict verdict = Verdict::none;
    bool winner = false;
    int64_t score = 0; // what it gets out of the pot

    bool in() const { return bPlaying && !bFold; }
    std::vector<int> values() const;
    void fill_up_to(size_t count) { cards.resize(std::max(cards.size(), count)); } // with backs
    int GetAllTopCardValue() const; // the largest value; -1 without cards, as of those below

    // ---- offered, but nothing calls them
    int GetLastOrder() const { return int(cards.size()) - 1; } // from 0
    int GetAllTopCard() const; // the largest value of the first two cards, as far as they make the hand; else 0
    int GetJokboTeam() const;  // that card's number, 1 to 13
};

struct Round_04 {
    static constexpr size_t most_cards = 7;

    size_t nMaxCard = most_cards; // or 5
    GAME_STEP_04 gStep = GAME_STEP_04::IS_STOP;
    std::vector<Hand_04> hands; // by serial
    int nSunPlayer = -1;        // who has the sun
    int dealer = -1;            // who has the dealer's mark
    size_t label = 0;           // the number of the card that is being played for; 0 between hands
    int64_t l_gamePotMoney = 0, l_callMoney = 0;
    int64_t chips = 0; // what still lies in the pot
    struct Turn {
        int serial = -1;
        double seconds = 0, ends = 0; // by the stage's clock
    } turn;
    bool rebuilt = false; // until the next card, those of mine that the others can't see are shaded
    bool decided = false; // the cards that make each hand are marked, not only mine

    size_t first_cards() const { return nMaxCard == most_cards ? 3 : 2; } // of which each player opens one
    Hand_04 *hand(int serial);                                            // null: no such seat
    void clear();
    void SetRound(GAME_STEP_04);
    void set_pot(Money);
    // The cards of a message become the hand's first ones; those that it had keep their side, new ones lie face down.
    void take_cards(Hand_04 &, const List<st04_CARD> &) const;
    void fill(const R_04_USERGAMESTATE &); // step, turn, bets and result have messages of their own, and stay
    void rebuild(Hand_04 &, const st04_USERSTATE &) const; // a seat's part of that message
    void pay(Hand_04 &, const st04_RESULT_INFO &, bool compared, bool is_mine);
};
