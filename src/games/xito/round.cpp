#include "games/xito/round.hpp"

using enum GAME_STEP_04;

std::vector<int> Hand_04::values() const {
    std::vector<int> all;
    for (const Card_04 &card : cards)
        all.push_back(card.nCardValue);
    return all;
}

int Hand_04::GetAllTopCardValue() const { return cards.empty() ? -1 : std::ranges::max(values()); }

Hand_04 *Round_04::hand(int serial) { return size_t(serial) < hands.size() ? &hands[serial] : nullptr; }

void Round_04::clear() {
    for (Hand_04 &hand : hands)
        hand = {.bPlaying = hand.bPlaying};
    *this = {.nMaxCard = nMaxCard, .gStep = gStep, .hands = std::move(hands), .dealer = dealer};
}

void Round_04::SetRound(GAME_STEP_04 step) {
    const int card_rounds = step < IS_CARD4 ? 0 : 1 + (int(step) - int(IS_CARD4)) / steps_per_card;
    label = std::min(first_cards() + card_rounds, nMaxCard);
}

void Round_04::set_pot(Money total) { chips = l_gamePotMoney = sum_of(0, total.value()); }

void Round_04::take_cards(Hand_04 &hand, const List<st04_CARD> &cards) const {
    const size_t count = std::min(cards.size(), nMaxCard);
    hand.fill_up_to(count);
    for (size_t order = 0; order < count; order++) {
        const st04_CARD &given = cards[order];
        hand.cards[order].nCardValue = card_value(given.nNO, given.nTYPE);
        hand.cards[order].nJokboCard = given.nISJOKBO == 1 || given.nISJOKBO == 11;
    }
}

void Round_04::fill(const R_04_USERGAMESTATE &state) {
    const auto step = GAME_STEP_04(state.nSTEP);
    nSunPlayer = state.stSUNUSER.nSERIAL;
    rebuilt = !std::ranges::all_of(state.lUSRBET, &List<st04_CARD>::empty, &st04_USERSTATE::lCARDS);
    l_gamePotMoney = sum_of(0, state.stTOTAL.value());
    if (!decided)
        chips = l_gamePotMoney;
    if (step >= IS_DIVIDE && step < IS_GAME_END)
        SetRound(step);
}

void Round_04::rebuild(Hand_04 &hand, const st04_USERSTATE &state) const {
    take_cards(hand, state.lCARDS);
    for (Card_04 &card : hand.cards)
        card.up = true;
    hand.bPlaying = true;
    if (!std::exchange(hand.bFold, state.nLIVE == 0) && hand.bFold)
        hand.bet = BUTTONLIST_04::BTN_DIE;
}

void Round_04::pay(Hand_04 &hand, const st04_RESULT_INFO &result, bool compared, bool is_mine) {
    const int64_t won = sum_of(0, result.stRESULT.value()), side = sum_of(0, result.stSIDE.value());
    if (!hand.bFold)
        hand.nMyJokbo = result.nJOKBO;
    hand.winner = result.nRANK == 1;
    hand.score = hand.winner ? won : side;
    if (won > 0)
        chips = sum_of(chips, -sum_of(won, result.stBET.value()));

    const bool gets = hand.winner || side > 0;
    if (compared || (is_mine && gets))
        hand.verdict = gets ? Verdict::win : Verdict::loss;
    else
        hand.verdict = hand.winner ? Verdict::unshown : Verdict::none;
}

// ---- offered, but nothing calls them

int Hand_04::GetAllTopCard() const {
    int top = cards.empty() ? -1 : 0;
    for (size_t order = 0; order < std::min<size_t>(cards.size(), 2); order++)
        if (cards[order].nJokboCard)
            top = std::max(top, cards[order].nCardValue);
    return top;
}

int Hand_04::GetJokboTeam() const { return cards.empty() ? -1 : (GetAllTopCard() - 1) % 13 + 1; }
