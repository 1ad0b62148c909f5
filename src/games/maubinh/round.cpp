#include "games/maubinh/round.hpp"
#include <algorithm>

int card_from(const st05_BCARD &card) { return card_from(card.stINFO); }

List<st05_BCARD> to_wire(Cards cards) {
    List<st05_BCARD> list;
    for (const int card : cards)
        list.push_back({card == hidden_card ? st_CARD{hidden_card, hidden_card} : st_CARD::of(card), 1});
    return list;
}

bool Holding_05::known() const { return std::ranges::count(cards, hidden_card) == 0; }

std::vector<int> Holding_05::take(const List<st05_BCARD> &list, int line) {
    int slot = list.size() >= slot_count ? 0 : first_slot(line);
    std::vector<int> slots;
    for (const st05_BCARD &given : list) {
        if (const int card = card_from(given); card != hidden_card && slot < slot_count) {
            cards[size_t(slot)] = card;
            slots.push_back(slot);
        }
        slot++;
    }
    return slots;
}

Holding_05 *Round_05::held_by(int serial) {
    const auto found = hands.find(serial);
    return found == hands.end() ? nullptr : &found->second;
}

bool Round_05::arranging() const {
    using enum GAME_STEP_05;
    return !comparing && gStep <= IS_MAKE_WAIT && (arranging_begun || gStep >= IS_MAKE);
}

bool Round_05::has_instant_win() const {
    return std::ranges::any_of(hands, [](const auto &hand) { return hand.second.instant_win.has_value(); });
}
