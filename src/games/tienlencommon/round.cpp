#include "games/tienlencommon/round.hpp"
#include <algorithm>

namespace {

int draw_order(int card) { return rank_value(card) * 4 + card_suit(card); }
} // namespace

std::vector<int> cards_from(const List<st_CARD> &list) {
    std::vector<int> cards;
    for (size_t i = 0; i < std::min(list.size(), FULL_HAND); i++)
        cards.push_back(card_from(list[i]));
    return cards;
}

std::vector<int> cards_of(const st_PENALTY_INFO &penalty) {
    using enum PENALTY_TYPE;
    std::vector<int> cards;
    const auto type = PENALTY_TYPE(int(penalty.nTYPE));
    if (type == PENALTY_PAIR || type == PENALTY_QUAD)
        for (const st_PT_CARD &card : penalty.lCARDS)
            cards.push_back(card.nCARD_IDX + 1);
    else if (type >= PENALTY_NO2_S && type <= PENALTY_NO2_H)
        cards.push_back(card_of(2, int(type) - int(PENALTY_NO2_S) + 1));
    else if (type == PENALTY_NOREG_S3)
        cards.push_back(THREE_OF_SPADES);
    return cards;
}

bool has_penalty(const List<st_PENALTY_INFO> &penalties, PENALTY_TYPE type) {
    return std::ranges::any_of(penalties, [type](const st_PENALTY_INFO &one) { return one.nTYPE == int(type); });
}

std::vector<double> times_of(const List<st_TIME> &list, size_t needed) {
    std::vector<double> times(needed);
    for (size_t i = 0; i < std::min(needed, list.size()); i++)
        times[i] = in_seconds(list[i].nTIME);
    return times;
}

std::vector<int> Hand::get_cards(Cards cards) {
    const std::vector<int> given(cards.begin(), cards.begin() + std::min(cards.size(), lHand.size()));
    for (int card : given) {
        const auto held = std::ranges::find(lHand, card);
        lHand.erase(held == lHand.end() ? held - 1 : held);
    }
    return given;
}

void Hand::reveal(Cards cards) {
    lHand.assign(cards.begin(), cards.end());
    std::ranges::sort(lHand, {}, tienlen_order);
    open = locked = true;
}

void Hand::mark(Cards cards) {
    for (int card : cards)
        if (const auto held = std::ranges::find(lHand, card); held != lHand.end()) {
            std::rotate(held, held + 1, lHand.end());
            if (!among(marked, card))
                marked.push_back(card);
        }
}

bool Hand::is_marked(int card) const { return all_marked || among(marked, card); }

int Draw::leader() const {
    const auto best = std::ranges::max_element(
        picks, {}, [](const Pick &pick) { return pick.serial == NOBODY ? 0 : draw_order(pick.card); });
    return best == picks.end() || best->serial == NOBODY ? -1 : int(best - picks.begin());
}

const Hand &Round::hand(int serial) const {
    static const Hand none;
    const auto found = hands.find(serial);
    return found == hands.end() ? none : found->second;
}

std::vector<int> Round::cards_left(const st_OPENDATA &entry) const {
    std::vector<int> cards = cards_from(entry.lCARDS);
    std::erase(cards, hidden_card);
    if (cards.empty())
        return hand(entry.stUSER.nSERIAL).lHand;
    for (const InstantWin &win : specials)
        std::erase_if(cards, [&](int card) { return among(win.play.lCard, card); });
    return cards;
}

void Round::forget_passes() {
    for (auto &[serial, hand] : hands)
        hand.passed = false;
}

void Round::clear_trick() {
    rules.clear();
    chop = {};
    forget_passes();
}

void Round::clear() {
    clear_trick();
    rules.lSelect.clear();
    for (auto &[serial, hand] : hands)
        hand = {.passCnt = hand.passCnt};
    draw = {};
    mission = {};
    specials.clear();
    finishers = 0;
    showCardCnt = SHOWINGS;
    by_suit = false;
}

bool Round::is_raised(int card) const { return among(rules.lSelect, card); }

void Round::raise(int card) {
    if (!is_raised(card))
        rules.lSelect.push_back(card);
}

void Round::toggle(int me, int card) {
    if (std::erase(rules.lSelect, card))
        return;
    raise(card);
    SetAutoSelect(hand(me).lHand);
}

// Leading, two raised cards ask for what lies between them; following, one asks for anything that beats the table.
void Round::SetAutoSelect(Cards hand) {
    if (!rules.GetPattern()) {
        while (!hand.empty() && !is_raised(hand.front()))
            hand = hand.subspan(1);
        while (!hand.empty() && !is_raised(hand.back()))
            hand = hand.first(hand.size() - 1);
        if (hand.size() < 3)
            return;
    } else if (rules.lSelect.size() != 1)
        return;
    for (int card : rules.get_auto_jokbo(hand))
        raise(card);
}

bool Round::CheckLastReg(int me) {
    if (!rules.is_Regist(hand(me).lHand))
        return false;
    for (int card : hand(me).lHand)
        raise(card);
    return true;
}

void Round::SortHand(int me, int golden_aces) {
    rules.lSelect.clear();
    by_suit = !by_suit;
    const auto suit_order = [golden_aces](int card) { return std::pair(is_golden(card, golden_aces), card); };
    if (by_suit)
        std::ranges::sort(hands[me].lHand, {}, suit_order);
    else
        std::ranges::sort(hands[me].lHand, {}, tienlen_order);
}

void Round::move_card(int me, size_t from, size_t to) {
    std::vector<int> &cards = hands[me].lHand;
    if (from >= cards.size() || to >= cards.size())
        return;
    const int card = cards[from];
    cards.erase(cards.begin() + from);
    cards.insert(cards.begin() + to, card);
}
