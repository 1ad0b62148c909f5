#pragma once
#include "games/common/cards.hpp"
#include "games/common/messages.hpp"
#include <sstream>
#include <string>
#include <string_view>
#include <vector>

// "Ts Jh 2d": number and suit (spade, club, diamond, heart) of each card
inline std::vector<int> read_cards(const std::string &text) {
    std::vector<int> cards;
    std::istringstream in(text);
    for (std::string card; in >> card;)
        cards.push_back(
            card_of(std::string_view("A23456789TJQK").find(card[0]) + 1, std::string_view("scdh").find(card[1]) + 1));
    return cards;
}

inline List<st_CARD> on_wire(const std::string &text) {
    List<st_CARD> list;
    for (int card : read_cards(text))
        list.push_back(st_CARD::of(card));
    return list;
}

inline std::string show_cards(Cards cards) {
    std::string text;
    for (int card : cards)
        text += {"A23456789TJQK"[card_number(card) - 1], "scdh"[card_suit(card) - 1], ' '};
    return text;
}
