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
    const bool whole = list.size() >= slot_count;
    const int first = whole ? 0 : first_slot(line);
    const int count = std::min(int(list.size()), whole ? slot_count : cards_in_line(line));
    std::vector<int> slots;
    for (int i = 0; i < count; i++) {
        cards[size_t(first + i)] = card_from(list[size_t(i)]);
        slots.push_back(first + i);
    }
    return slots;
}

Holding_05 *Round_05::held_by(int serial) {
    const auto found = hands.find(serial);
    return found == hands.end() ? nullptr : &found->second;
}

bool Round_05::arranging() const {
    return !comparing && (gStep == GAME_STEP_05::IS_MAKE || gStep == GAME_STEP_05::IS_MAKE_WAIT);
}
