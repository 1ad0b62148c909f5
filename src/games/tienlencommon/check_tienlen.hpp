#pragma once
#include "games/common/cards.hpp"
#include <vector>

// The rules of Tien Len, for guiding the player only: the server judges every play.

enum PATTERN { // what cards form; the server names plays by the same numbers
    PT_NULL,
    PT_SINGLE,
    PT_PAIR,
    PT_TRIPLE,
    PT_SERIES_3, // ranks in a row; a two never belongs to one
    PT_SERIES_4,
    PT_SERIES_5,
    PT_SERIES_6,
    PT_SERIES_7,
    PT_SERIES_8,
    PT_SERIES_9,
    PT_SERIES_10,
    PT_SERIES_11,
    PT_QUADRUPLE,
    PT_DB_SERIES_3, // pairs in a row
    PT_DB_SERIES_4,
    PT_STRAIGHT12,
    PT_STRAIGHT13, // all ranks, the two included
    PT_QUARD_NO2,  // the four twos
    PT_DB_SERIES_5,
    PT_DB_SERIES_6, // any six pairs
    PT_12_RED,      // only the server knows these
    PT_12_BLACK,
    PT_13_RED,
    PT_13_BLACK,
    PT_MAX
};
using PATTERN_01 = PATTERN;
using PATTERN_02 = PATTERN;

constexpr int TWO = 15; // the highest rank; 3 is the lowest, and the ace counts 14
constexpr int tienlen_rank(int card) { return card_number(card) < 3 ? card_number(card) + 13 : card_number(card); }
constexpr int tienlen_order(int card) { return tienlen_rank(card) * 4 + card_suit(card); } // lowest card first

struct stPATTERN {
    std::vector<int> lCard;
    PATTERN nPattern = PT_NULL;
    bool operator==(const stPATTERN &) const = default;
};

class CHECK_TIENLEN {
  public:
    std::vector<int> lSelect;         // the cards that the player has raised, in that order
    std::vector<stPATTERN> _lPattern; // the plays of this trick, oldest first; none: any play may lead

    static PATTERN check_pattern(Cards cards);
    bool is_Regist(Cards cards) const; // may they be played now?

    // Completes the raised cards, with others of the hand, to something that may be played now. Empty: no idea.
    std::vector<int> get_auto_jokbo(Cards hand) const;

    void reg_Card(Cards cards, PATTERN nPattern) { _lPattern.push_back({{cards.begin(), cards.end()}, nPattern}); }
    PATTERN GetPattern() const { return _lPattern.empty() ? PT_NULL : _lPattern.back().nPattern; }
    int top() const;                // the highest card of the last play; 0 without one
    bool is_last_play(Cards) const; // whatever their order
    void clear() { _lPattern.clear(); }

    // A raised card may be too low for the pair on the table, by its suit. Tien Len finds it a partner that is high
    // enough, Solo has no idea.
    const bool lifts_low_cards;
    bool operator==(const CHECK_TIENLEN &) const = default;

    // ---- offered, but nothing calls them
    // As if that lay alone on the table; type and no are the suit and rank of its top card.
    void SetPattern(PATTERN pattern, int type, int no) {
        _lPattern = {{{card_of(no > 13 ? no - 13 : no, type)}, pattern}};
    }

  protected:
    explicit CHECK_TIENLEN(bool lifts) : lifts_low_cards(lifts) {}
};

struct CHECK_TIENLEN_01 : CHECK_TIENLEN {
    CHECK_TIENLEN_01() : CHECK_TIENLEN(true) {}
};
struct CHECK_TIENLEN_02 : CHECK_TIENLEN {
    CHECK_TIENLEN_02() : CHECK_TIENLEN(false) {}
};
