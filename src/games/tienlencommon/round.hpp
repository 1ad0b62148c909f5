#pragma once
#include "games/common/show/times.hpp"
#include "games/tienlencommon/check_tienlen.hpp"
#include "games/tienlencommon/steps.hpp"
#include "games/tienlencommon/tienlen_messages.hpp"
#include <map>

// What the table knows about the game that is being played. Players go by their serials; nothing here is drawn.

constexpr int NOBODY = -1;
constexpr size_t FULL_HAND = 13;
constexpr int THREE_OF_SPADES = card_of(3, 1);

std::vector<int> cards_from(const List<st_CARD> &); // a hand's worth at most
std::vector<int> cards_of(const st_PENALTY_INFO &); // that a penalty is about
constexpr PATTERN pattern_from(int code) {
    return code > PT_NULL && code < PT_MAX ? PATTERN(code) : code ? PT_MAX : PT_NULL;
}
bool has_penalty(const List<st_PENALTY_INFO> &, PENALTY_TYPE);
constexpr bool is_bomb(int pattern) { return pattern >= PT_QUADRUPLE && pattern <= PT_DB_SERIES_4; }

// The times of a message in seconds; so many, with 0 for those that it lacks.
std::vector<double> times_of(const List<st_TIME> &, size_t needed);

struct Hand {
    std::vector<int> lHand;  // from left to right
    std::vector<int> marked; // those of them that cost extra at the end
    bool open = false;
    bool locked = false; // its game is over: it is neither arranged nor played
    bool passed = false;
    int passCnt = 0; // since the last play
    int rank = 0, score = 0;
    int64_t amount = 0; // won or lost, as its seat shows it
    bool won = false;
    bool is13Penalty = false; // never played a card
    bool all_marked = false;

    // The cards leave the hand; for one that it doesn't hold the last one goes. Returns as many as it could give.
    std::vector<int> get_cards(Cards);
    void reveal(Cards); // it lies open, sorted
    void mark(Cards);   // those that it holds go to its end
    bool is_marked(int card) const;
    bool operator==(const Hand &) const = default;
};

// Drawing for the first turn
struct Draw {
    struct Pick {
        int serial = NOBODY;
        int card = hidden_card;
        bool operator==(const Pick &) const = default;
    };
    std::vector<Pick> picks;   // a row of cards; empty without a draw
    std::vector<int> choosing; // whose time for it runs
    bool may_pick = false;     // else the row is only for show
    bool has_picked(int serial) const { return std::ranges::count(picks, serial, &Pick::serial); }
    int leader() const; // the place in the row of the highest card so far, or -1
    bool operator==(const Draw &) const = default;
};

struct Chop {
    std::vector<std::vector<int>> plays; // the twos and bombs of the trick
    int nMulti = 0;
    int get = NOBODY, lost = NOBODY;
    bool paid = false;
    bool operator==(const Chop &) const = default;
};

struct MissionState {
    int type = M_T_IDLE;
    std::vector<int> holders; // of a heart
    bool over = false;        // it is not shown any more, but its factor still counts
    bool operator==(const MissionState &) const = default;
};

struct InstantWin {
    int serial;
    stPATTERN play;
    bool operator==(const InstantWin &) const = default;
};

class Round {
  public:
    explicit Round(const CHECK_TIENLEN &rules) : rules(rules) {}

    CHECK_TIENLEN rules; // with the plays of the trick and my raised cards
    GAME_STEP gStep = GAME_STEP::IS_STOP;
    std::map<int, Hand> hands;
    int turn = NOBODY;
    double turn_seconds = 0, turn_ends = 0; // also of the draw; by real_time()
    int blinking = NOBODY;                  // who has won the draw
    double blink_ends = 0;
    Draw draw;
    Chop chop;
    MissionState mission;
    std::vector<InstantWin> specials; // that ended the game at once
    int finishers = 0;                // hands that have run out
    int showCardCnt = SHOWINGS;       // how often I may still show how few cards I hold

    const Hand &hand(int serial) const; // empty for strangers
    bool in_play() const { return gStep >= GAME_STEP::IS_FIRST_REG && gStep <= GAME_STEP::IS_REJECT_WAIT; }
    bool isPenalty() const { return specials.empty(); } // the game is played out, so kept cards count
    // What an opening says that a player holds. The hand as it is known, where it names no card.
    std::vector<int> cards_left(const st_OPENDATA &) const;
    void forget_passes();
    void clear_trick();
    void clear(); // the clocks run on
    bool operator==(const Round &) const = default;

    // ---- my hand
    bool is_raised(int card) const;
    void raise(int card);
    void toggle(int me, int card);          // raising one may raise others that go with it
    bool CheckLastReg(int me);              // raises the whole hand if it is one legal play
    void SortHand(int me, int golden_aces); // by suit, with the jackpot's aces last, and by rank in turn
    void move_card(int me, size_t from, size_t to);

  private:
    static constexpr int SHOWINGS = 3;
    bool by_suit = false;
    void SetAutoSelect(Cards hand);
};
