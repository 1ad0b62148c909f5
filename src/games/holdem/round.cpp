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

Hand_03 *Round_03::hand(int serial) { return size_t(serial) < hands.size() ? &hands[serial] : nullptr; }

bool Round_03::running() const {
    return gStep >= GAME_STEP_03::IS_START_WAIT && gStep <= GAME_STEP_03::IS_LAST_ANI_WAIT;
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
    mine.named = true;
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
    mine.made = mine.dropped = {};
    const auto add = [](std::vector<int> &marked, const List<st03_CARD> &cards) {
        for (int card : card_values(cards, hole_cards + board_cards))
            if (card != hidden_card && !among(marked, card))
                marked.push_back(card);
    };
    for (const st03_RESULTANI &one : result.lANIUSER) {
        if (!hand(one.stUSER.nSERIAL) || one.nWINLOSE != _emRESULT::_R_WIN)
            continue;
        hands[one.stUSER.nSERIAL].beaten = false;
        showdown.winners.push_back(one.stUSER.nSERIAL);
        showdown.nJOKBO = one.nJOKBO;
        add(showdown.best, one.lRESULTCARD);
        add(showdown.made, one.lJOKBOCARD);
    }
}

void Round_03::fill(const R_03_GAMESTATE &state) {
    gStep = GAME_STEP_03(state.nSTEP);
    if (!running())
        return clear();
    l_gamePotMoney = sum_of(0, state.stPOTMONEY.value());
    for (const st03_STATE_PLAYER &player : state.lUSERSTATE) {
        Hand_03 *into = hand(player.stUSER.nSERIAL);
        if (!into)
            continue;
        const auto action = BTN_IDX_03(player.stCURBET.nBEFOREBETTYPE);
        const int64_t front = std::max<int64_t>(player.stCURBET.stTOTALBETMONEY.value(), 0);
        const bool paid = player.nISOPEN == 1 && player.nRESULT_STATE == _emRESULT::_R_WIN;
        *into = {.nMyJokbo = player.nJOKBO,
                 .l_frontMoney = front,
                 .tempResSumMoney = paid ? player.stRESULTMONEY.value() : 0,
                 .bet = bet_kind(action, front),
                 .bFold = player.nGIVEUP == 1 || player.nDIE == 1,
                 .all_in = action == BTN_IDX_03::BTN_RAISE_ALLIN,
                 .bCardOpen = player.nISOPEN == 1};
        if (!player.lCARDS.empty())
            into->take(player.lCARDS);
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
