#include "games/holdem/round.hpp"

std::vector<int> card_values(const List<st03_CARD> &cards, size_t most) {
    std::vector<int> values;
    for (size_t i = 0; i < std::min(cards.size(), most); i++)
        values.push_back(card_from(cards[i]));
    return values;
}

std::string_view JokboLabelName(int jokbo) {
    static constexpr const char *words[] = {
        "Mậu thầu", "Đôi", "Thú", "Sám", "Sảnh", "Thùng", "Cù lũ", "Tứ quý", "Sảnh đồng chất", "Sảnh đồng chất"};
    return words[size_t(jokbo) < std::size(words) ? jokbo : 0];
}

BetKind bet_kind(BTN_IDX_03 action, int64_t sumBetMoney) {
    using enum BTN_IDX_03;
    switch (action) {
    case BTN_CHECK:
    case BTN_CHECKFOLD: return BetKind::check;
    case BTN_CALL: return BetKind::call;
    case BTN_ANYCALL: return sumBetMoney > 0 ? BetKind::call : BetKind::check;
    case BTN_FOLD: return BetKind::fold;
    default: return action >= BTN_RAISE && action <= BTN_RAISE_OK ? BetKind::raise : BetKind::none;
    }
}

void Hand_03::take(const List<st03_CARD> &named) {
    cards.resize(Round_03::hole_cards, hidden_card);
    std::ranges::copy(card_values(named, Round_03::hole_cards), cards.begin());
}

void Hand_03::fill(const st03_STATE_PLAYER &player) {
    const auto action = BTN_IDX_03(player.stCURBET.nBEFOREBETTYPE);
    if (!player.lCARDS.empty())
        take(player.lCARDS);
    l_frontMoney = sum_of(0, player.stCURBET.stTOTALBETMONEY.value());
    bet = bet_kind(action, l_frontMoney);
    bFold |= player.nGIVEUP == 1 || player.nDIE == 1;
    all_in |= action == BTN_IDX_03::BTN_RAISE_ALLIN;
    bCardOpen = player.nISOPEN == 1;
    if (bCardOpen || !named) // of my closed cards the server's last notice says more
        nMyJokbo = player.nJOKBO;
    named |= bCardOpen;
    if (bCardOpen && player.nRESULT_STATE == _emRESULT::_R_WIN) {
        tempResSumMoney = player.stRESULTMONEY.value();
        won = true;
    }
}

Hand_03 *Round_03::hand(int serial) { return size_t(serial) < hands.size() ? &hands[serial] : nullptr; }

bool Round_03::running() const {
    return gStep >= GAME_STEP_03::IS_START_WAIT && gStep <= GAME_STEP_03::IS_LAST_ANI_WAIT;
}

bool Round_03::empty() const {
    const auto shows = [](const Hand_03 &hand) { return !hand.cards.empty() || hand.l_frontMoney != 0; };
    return !running() && turn < 0 && board.empty() && l_gamePotMoney == 0 && std::ranges::none_of(hands, shows);
}

void Round_03::clear() {
    *this = {.gStep = gStep, .hands = std::vector<Hand_03>(hands.size()), .nSunPlayer = nSunPlayer};
}

void Round_03::gather() {
    for (Hand_03 &hand : hands) {
        l_gamePotMoney = sum_of(l_gamePotMoney, std::exchange(hand.l_frontMoney, 0));
        hand.bet = BetKind::none;
    }
}

void Round_03::drop_marks() {
    for (int card : std::exchange(mine.made, {}))
        if (!among(mine.dropped, card))
            mine.dropped.push_back(card);
}

void Round_03::name_my_hand(const R_03_JOKBONOTICE &notice) {
    if (notice.nISHAND == 1) {
        mine.szHAND = notice.szHAND;
        mine.nMyJokboLevel = notice.nHANDLEVEL;
        return;
    }
    drop_marks();
    mine.szHAND.clear();
    mine.nMyJokboLevel = notice.nJOKBOLEVEL;
    mine.made = card_values(notice.lJOKBOCARD, hole_cards + board_cards);
    std::erase(mine.made, hidden_card);
}

void Round_03::name_winners(const R_03_RESULTANI &result) {
    for (int before : showdown.winners)
        hands[before].beaten = true;
    showdown = {};
    payment.clear();
    mine.made = mine.dropped = {};
    const auto add = [](std::vector<int> &marked, const List<st03_CARD> &cards) {
        for (int card : card_values(cards, hole_cards + board_cards))
            if (card != hidden_card && !among(marked, card))
                marked.push_back(card);
    };
    for (const st03_RESULTANI &one : result.lANIUSER) {
        Hand_03 *winner = hand(one.stUSER.nSERIAL);
        if (!winner || one.nWINLOSE != _emRESULT::_R_WIN)
            continue;
        winner->beaten = false;
        winner->nMyJokbo = one.nJOKBO;
        winner->named |= winner->bCardOpen;
        showdown.winners.push_back(one.stUSER.nSERIAL);
        showdown.nJOKBO = one.nJOKBO;
        add(showdown.best, one.lRESULTCARD);
        add(showdown.made, one.lJOKBOCARD);
    }
}

void Round_03::fill(const R_03_GAMESTATE &state, Seating &seating) {
    gStep = GAME_STEP_03(state.nSTEP);
    if (!running())
        return clear();
    l_gamePotMoney = sum_of(0, state.stPOTMONEY.value());
    for (const st03_STATE_PLAYER &player : state.lUSERSTATE)
        if (seating.chair(player.stUSER.nSERIAL)) {
            hands[player.stUSER.nSERIAL].fill(player);
            if (!player.lCARDS.empty())
                seating.deal_in_late(player.stUSER);
        }
}

Shade Round_03::shade(int card, int holder) const {
    if (holder >= 0 && (hands[holder].bFold || hands[holder].beaten))
        return hands[holder].bFold ? Shade::dark : Shade::beaten;
    if (!showdown.winners.empty() && (holder < 0 || among(showdown.winners, holder))) {
        if (among(showdown.made, card))
            return Shade::lit;
        return among(showdown.best, card) ? Shade::plain : Shade::dark;
    }
    if (among(mine.made, card))
        return Shade::marked;
    return among(mine.dropped, card) ? Shade::dark : Shade::plain;
}
