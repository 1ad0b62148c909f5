#include "games/common/jackpot/jackpot.hpp"
#include "games/tienlencommon/tienlen_buttons.hpp"
#include "games/tienlencommon/tienlen_main.hpp"

// The whole table, for who comes in the middle of a game.

static constexpr size_t RESTORED_PLAYS = 4; // the last ones of a trick

// It replaces what it names. Whatever has come before it stands: the turn, a pass, the draw. If it only says again what
// holds, nothing ends: no show, no roll, and no drag of a card.
void TienLenMain::_rec_gameData(const Any<R_GAMESTATE> &state) {
    Jackpot::Instance->bEnterPlay = true;
    if (GAME_STEP(int(state.nSTEP)) != round.gStep)
        StepProcess(GAME_STEP(int(state.nSTEP)), in_seconds(state.nTIME));
    const Round before = round;
    for (const st_STATE_PLAYER &entry : state.lUSERSTATE)
        restore_hand(entry);
    std::erase_if(round.rules.lSelect, [this](int card) { return !among(my_hand().lHand, card); });
    restore_trick(state);
    set_mission(state.nMISSION_TYPE);
    if (round.mission.type > M_T_MULTI2 && player(state.stMISSIONPOS.nSERIAL))
        round.mission.holders = {state.stMISSIONPOS.nSERIAL};
    if (round == before)
        return buttons().CheckBtn();
    restored(state);
    settle();
}

void TienLenMain::restore_hand(const st_STATE_PLAYER &entry) {
    Player *holder = player(entry.stUSER.nSERIAL);
    if (!holder)
        return;
    Hand &hand = hand_of(*holder);
    if (const std::vector<int> cards = cards_from(entry.lCARDS); !std::ranges::is_permutation(cards, hand.lHand))
        hand.lHand = cards;
    hand.open |= round.gStep >= GAME_STEP::IS_OPEN && !hand.lHand.empty();
    hand.locked |= hand.open;
    const auto state = USERSTATE(int(entry.nISPLAYER));
    if (state == USERSTATE::US_PLAY || state == USERSTATE::US_DIS || !hand.lHand.empty())
        seating.deal_in_late(entry.stUSER);
    if (Chair *chair = seating.payee(holder->serial())) {
        if (state >= USERSTATE::US_SIT && state <= USERSTATE::US_DIS)
            chair->state = state;
        chair->leaves |= entry.nEXITBOOKING == 1;
        holder->show_marks();
    }
}

void TienLenMain::restore_trick(const Any<R_GAMESTATE> &state) {
    const std::span plays(state.lREG);
    if (!plays.empty() && round.rules.is_last_play(cards_from(plays.back().lCARDS)))
        return;
    round.rules.clear();
    for (const st_STATE_PATTERN &play : plays.last(std::min(plays.size(), RESTORED_PLAYS)))
        if (!play.lCARDS.empty())
            round.rules.reg_Card(cards_from(play.lCARDS), pattern_from(play.nPATTERN));
    clear_chop();
    if (state.nISPENALTY <= 0)
        return;
    round.chop = {.nMulti = state.nMULT, .get = state.stGET.nSERIAL, .lost = state.stLOST.nSERIAL};
    for (const st_STATE_PATTERN &play : state.lPENALTYCARD)
        if (!play.lCARDS.empty())
            round.chop.plays.push_back(cards_from(play.lCARDS));
}
