#include "engine/scene/real_time.hpp"
#include "games/common/jackpot/jackpot.hpp"
#include "games/common/show/times.hpp"
#include "games/xito/choice_panel.hpp"
#include "games/xito/game_main.hpp"
#include "games/xito/shows/ceremony.hpp"
#include "games/xito/sound.hpp"

// From the deal to the result.

using enum GAME_STEP_04;
using enum BUTTONLIST_04;

static constexpr double pot_delay = .3; // until the chips of a bet are nearly there

void GameMain_04::listen_to_hands() {
    on(this, &GameMain_04::_rec_Start);
    on(this, &GameMain_04::_rec_CardAction);
    on(this, &GameMain_04::_rec_CardRequest);
    on(this, &GameMain_04::_rec_CurrentSun);
    on(this, &GameMain_04::_rec_CurrentBet);
    on(this, &GameMain_04::_rec_BetBtnSet);
    on(this, &GameMain_04::_rec_UserBetting);
    on(this, &GameMain_04::_rec_Result);
    on(this, &GameMain_04::_rec_ResultJackpot);
}

// ---- cards

void GameMain_04::_rec_Start(const R_04_GAMESTART &start) {
    clear_round();
    seating.end_playing();
    for (Hand_04 &hand : round.hands)
        hand.bPlaying = false;
    for (const st04_USERBET &ante : start.lUSRBET)
        if (Hand_04 *hand = round.hand(ante.stUSER.nSERIAL)) {
            seating.deal_in(ante.stUSER.nSERIAL);
            hand->bPlaying = true;
        }
    settle();

    sound().EffPlay(SOUNDIDX_04::NS_START);
    round.nSunPlayer = start.stSUNUSER.nSERIAL;
    round.set_pot(start.stTOTAL);
    round.SetRound(IS_DIVIDE);
    for (const st04_USERBET &ante : start.lUSRBET) {
        Player_04 *seat = player(ante.stUSER.nSERIAL);
        if (!seat)
            continue;
        if (Chair *chair = seating.chair(seat->serial()))
            chair->leaves = chair->stands_up = false;
        seating.set_money(seat->serial(), ante.stHAVEMONEY);
        seat->show_marks();
        seat->Betting(ante.stCHIPMONEY.value());
    }
    bets().SetPotGold();
    bets().SetPotmoney(pot_delay);
    cards->show_round_label();
    deal(round.nSunPlayer, start.lDIVIDUSERCARD, 1, false);
    show_round_marks();
}

// Whoever is given cards or a turn plays, also if nothing has named him before.
void GameMain_04::deal_in(const st_USER_BASE &user) {
    seating.deal_in_late(user);
    if (seating.payee(user.nSERIAL))
        round.hands[user.nSERIAL].bPlaying = true;
    bets().show_buttons();
}

// New cards are turned as they arrive: mine always, the others' if the deal is open and they are not the last.
void GameMain_04::deal(int sun, const List<st04_DIVIDCARD> &dealt, size_t timed_by, bool open) {
    std::vector<size_t> known;
    for (const Hand_04 &hand : round.hands)
        known.push_back(hand.cards.size());
    take_hands(dealt);
    size_t longest = round.first_cards();
    for (const Hand_04 &hand : round.hands)
        longest = std::max(longest, hand.cards.size());
    for (size_t serial = 0; serial < known.size(); serial++) {
        Hand_04 &hand = round.hands[serial];
        if (hand.in() && (!open || known[serial] > 0)) // also who is not in the list
            hand.fill_up_to(longest);
        for (size_t order = known[serial]; order < hand.cards.size(); order++)
            hand.cards[order].up = seating.IsMySerial(int(serial)) || (open && order + 1 < round.nMaxCard);
    }
    cards->CardShareStart(sun, known, dealt.empty() ? st04_DIVIDCARD{} : dealt[std::min(timed_by, dealt.size() - 1)]);
}

void GameMain_04::take_hands(const List<st04_DIVIDCARD> &given) {
    for (const st04_DIVIDCARD &one : given) {
        if (!one.lCARDS.empty())
            deal_in(one.stUSER);
        if (Hand_04 *hand = round.hand(one.stUSER.nSERIAL); hand && hand->in()) {
            hand->nMyJokbo = one.nJOKBO;
            round.take_cards(*hand, one.lCARDS);
        }
    }
}

void GameMain_04::_rec_CardAction(const R_04_CARDACTION &action) {
    using enum CMOVE_TYPE_04;
    cards->end_deal();
    sound().EffPlay(SOUNDIDX_04::NS_SORT);
    for (const st04_DIVIDCARD &one : action.stCARDDATA.lDIVIDUSERCARD) {
        deal_in(one.stUSER);
        Player_04 *seat = player(one.stUSER.nSERIAL);
        if (!seat || !seat->hand().in())
            continue;
        const bool turns = one.nMOVETYPE == CMOVETYPE_OPEN;
        if (turns || seat->my_hand())
            choice->ChoicePaneOff();
        Hand_04 &hand = round.hands[seat->serial()];
        round.take_cards(hand, one.lCARDS);
        seat->lay_missing_cards();
        for (Card_04 &card : hand.cards)
            card.up |= turns || one.nMOVETYPE == CMOVETYPE_REFRESH;
        if (turns)
            seat->MyCardSprOpenAni();
        else
            seat->lay_cards();
    }
}

void GameMain_04::_rec_CardRequest(const R_04_CARDREQUEST &request) {
    cards->end_deal();
    choice->ChoicePaneOff();
    round.nSunPlayer = request.stSUNUSER.nSERIAL;
    clear_bet_marks();
    if (GAME_STEP_04(request.nSTEP) < IS_OPEN)
        deal(round.nSunPlayer, request.stCARDDATA.lDIVIDUSERCARD, 0, true);
    else
        open_hands(request.stCARDDATA.lDIVIDUSERCARD);
}

void GameMain_04::open_hands(const List<st04_DIVIDCARD> &opened) {
    end_turn();
    for (const st04_DIVIDCARD &one : opened)
        if (Hand_04 *hand = round.hand(one.stUSER.nSERIAL))
            hand->bPlaying = true;
    take_hands(opened);
    for (Player_04 *seat : places) {
        if (!seat->hand().in())
            continue;
        seat->lay_missing_cards();
        for (Card_04 &card : round.hands[seat->serial()].cards)
            card.up = true;
        seat->MyCardSprOpenAni();
    }
}

// ---- turns

void GameMain_04::_rec_CurrentSun(const R_04_CURRENTSUN &sun) {
    if (!player(sun.stSUNUSER.nSERIAL))
        return;
    round.dealer = sun.stSUNUSER.nSERIAL;
    show_round_marks();
}

void GameMain_04::end_turn() {
    round.turn.serial = -1;
    for (Player_04 *place : places)
        if (place->on_turn())
            place->stop_timer();
}

void GameMain_04::clear_bet_marks() {
    round.rebuilt = false;
    for (Hand_04 &hand : round.hands)
        hand.bet = BTN_MAX;
    show_round_marks();
}

void GameMain_04::_rec_CurrentBet(const R_04_CURRENTBET &turn) {
    round.nSunPlayer = turn.stSUN.nSERIAL;
    if (Player_04 *seat = player(turn.stCURRENT.stUSRBET.stUSER.nSERIAL)) {
        end_turn();
        round.turn.serial = seat->serial();
        deal_in(turn.stCURRENT.stUSRBET.stUSER);
        round.turn.seconds = in_seconds(turn.nTIME);
        round.turn.ends = real_time() + round.turn.seconds;
        round.hands[round.turn.serial].bet = BTN_MAX;
        seat->start_timer(round.turn.seconds);
        if (seating.IsMySerial(round.turn.serial))
            bets().set_offered(true);
    }
    show_round_marks();
}

void GameMain_04::_rec_BetBtnSet(const R_04_BETBUTTON &buttons) {
    for (const st04_BUTTONSET &entry : buttons.lBTNS) {
        bets().BetBtnSet(entry);
        if (entry.nINDEX == BTN_CALL || entry.nINDEX == BTN_CHECK)
            round.l_callMoney = sum_of(0, entry.stMONEY.value());
    }
    bets().set_offered(true);
    bets().SetPotGold();
}

void GameMain_04::_rec_UserBetting(const R_04_USERBATTING &bet) {
    Player_04 *seat = player(bet.stCURRENT.stUSER.nSERIAL);
    if (!seat)
        return;
    if (round.turn.serial == seat->serial())
        end_turn();
    if (seat->my_hand())
        bets().set_offered(false);
    seating.set_money(seat->serial(), bet.stCURRENT.stHAVEMONEY);
    Hand_04 &hand = round.hands[seat->serial()];
    hand.bet = BUTTONLIST_04(bet.nBETSTAT);
    hand.bFold |= hand.bet == BTN_DIE;

    if (hand.bet == BTN_DIE)
        seat->FoldEff();
    else
        seat->Betting(bet.stCURRENT.stCHIPMONEY.value());
    if (hand.bet == BTN_DIE || hand.bet == BTN_CHECK || bet.stTOTAL.value() == round.l_gamePotMoney)
        return;
    round.set_pot(bet.stTOTAL);
    bets().SetPotGold();
    bets().SetPotmoney(pot_delay);
}

// ---- the result

void GameMain_04::_rec_Result(const R_04_RESULT &result) {
    if (result.nSTEP == IS_RESULT)
        cards->end_deal();
    squeeze().CheckPadOff();
    if (result.nSTEP != IS_RESULT)
        return cards->DelayJokboOn();
    choice->ChoicePaneOff();
    end_turn();
    clear_bet_marks();
    round.decided = true;
    round.chips = round.l_gamePotMoney; // the same result may be told again
    for (const st04_RESULT_INFO &entry : result.lRESULT) {
        Player_04 *seat = player(entry.stUSER.nSERIAL);
        if (!seat)
            continue;
        seating.set_money(seat->serial(), entry.stHAVEMONEY);
        round.pay(round.hands[seat->serial()], entry, result.nLIVECNT > 1, seat->my_hand());
        seat->show_result(entry.stSIDE.value());
        if (entry.nRANK == 1 && entry.nSHOWJOKBOANI == 1) {
            Hand_04 best;
            round.take_cards(best, entry.lJOKBOCARD);
            ceremony->EnableCeremony(best.values(), entry.nJOKBO);
        }
    }
    cards->settle();
    bets().SetPotGold();
    bets().SetPotmoney(0);
}

void GameMain_04::_rec_ResultJackpot(const R_04_RESULTJACKPOT &prize) {
    Jackpot::Instance->SetResultJackpot(Jackpot::payout_of(prize));
}
