#pragma once
#include <algorithm>
#include <span>

// A card is a number from 1 to 52: the spades from ace to king, then clubs, diamonds and hearts. 53 is a card's back,
// and 55 to 58 are the aces once more, dressed up for the jackpot.

using Cards = std::span<const int>;

constexpr int hidden_card = 53;

constexpr int card_of(int number, int suit) { return number + (suit - 1) * 13; }
constexpr int card_number(int card) { return (card - 1) % 13 + 1; } // 1 ace ... 11 jack, 12 queen, 13 king
constexpr int card_suit(int card) { return (card - 1) / 13 + 1; }   // 1 spade, 2 club, 3 diamond, 4 heart
constexpr int plain_card(int card) { return card >= 55 && card <= 58 ? card_of(1, card - 54) : card; }
constexpr int rank_value(int card) { return card_number(card) == 1 ? 14 : card_number(card); } // 2 to 14, the ace

// The jackpot dresses up so many aces, in the order of the suits.
constexpr bool is_golden(int card, int golden_aces) { return card_number(card) == 1 && card_suit(card) <= golden_aces; }

// For what a message names: hidden_card for whatever is no card.
constexpr int card_value(int number, int suit) {
    return number >= 1 && number <= 13 && suit >= 1 && suit <= 4 ? card_of(number, suit) : hidden_card;
}

constexpr bool among(std::span<const int> all, int one) { return std::ranges::find(all, one) != all.end(); }
