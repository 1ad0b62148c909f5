#include "games/common/jackpot/jackpot.hpp"
#include "games/holdem/bet_manager.hpp"
#include "games/holdem/game_main.hpp"
#include "games/holdem/sound.hpp"

// The showdown, and the way of the pot to its winners.

using enum GAME_STEP_03;

// A loser may get something back, and a winner may end below nothing. The amounts of all others mean nothing.
static bool is_paid(const st03_RESULTDATA &entry) {
    const bool gets_back = entry.nWINLOSE == _emRESULT::_R_LOSE && entry.stRESULTMONEY.value() > 0;
    return entry.nWINLOSE == _emRESULT::_R_WIN || gets_back;
}

static int64_t due(const st03_RESULTDATA &entry) { return is_paid(entry) ? entry.stRESULTMONEY.value() : 0; }

void GameMain_03::listen_to_results() {
    on(this, &GameMain_03::_rec_CardOpen);
    on(this, &GameMain_03::_rec_ResultAni);
    on(this, &GameMain_03::_rec_ResultInfo);
    on(this, &GameMain_03::_rec_ResultJackpot);
}

void GameMain_03::_rec_CardOpen(const R_03_CARDOPEN &open) {
    set_step(open.nSTEP);
    end_turn();
    end_dealing();
    bets().BetBookOff();
    for (const st03_OPENDATA &shown : open.lUSER) {
        Player_03 *seat = takes_part(shown.stUSER);
        if (!seat || round.hands[seat->serial()].bFold)
            continue;
        Hand_03 &hand = round.hands[seat->serial()];
        hand.take(shown.lCARDS);
        hand.nMyJokbo = shown.nJOKBO;
        hand.named = true;
        seat->lay_cards();
        if (!hand.bCardOpen) {
            hand.bCardOpen = true;
            seat->ResultCardOpen();
        }
        seat->show_hand_name();
        hand.beaten = shown.nWIN == _emRESULT::_R_LOSE;
        seat->shade_cards(shading_seconds, 1);
    }
}

void GameMain_03::_rec_ResultAni(const R_03_RESULTANI &result) {
    set_step(result.nSTEP);
    round.name_winners(result);
    for (Player_03 *place : places)
        place->show_hand_name();
    cards->WinJokboEff();
}

void GameMain_03::_rec_ResultInfo(const R_03_RESULTINFO &result) {
    set_step(result.nSTEP);
    const bool last = round.gStep == IS_LAST_ANI;
    if ((!last && round.gStep != IS_WIN_MONEY1 && round.gStep != IS_WIN_MONEY2) || round.is_told_again(result))
        return;
    end_turn();
    end_dealing();
    bool money_moves = false;
    for (const st03_RESULTDATA &entry : result.lRESULT)
        if (Player_03 *seat = player(entry.stUSER.nSERIAL)) {
            round.hands[seat->serial()].l_frontMoney = 0;
            money_moves |= last ? pay_out(*seat, entry) : share_out(*seat, entry);
        }
    if (money_moves)
        sound_03().play("GS_GOLDMOVE");
    pot->show(round.l_gamePotMoney);
}

// It joins the winner's share, and goes into the money with that.
void GameMain_03::_rec_ResultJackpot(const R_03_RESULTJACKPOT &prize) {
    if (const Player_03 *winner = player(prize.nTO_POS); winner && !round.is_told_again(prize)) {
        int64_t &share = round.hands[winner->serial()].tempResSumMoney;
        share = balance_of(share, prize.stJACKPOTMONEY.value());
    }
    Jackpot::Instance->SetResultJackpot(Jackpot::payout_of(prize));
}

bool GameMain_03::share_out(Player_03 &seat, const st03_RESULTDATA &entry) {
    Hand_03 &hand = round.hands[seat.serial()];
    const int64_t share = due(entry);
    hand.tempResSumMoney = balance_of(hand.tempResSumMoney, share);
    hand.beaten |= entry.nWINLOSE == _emRESULT::_R_LOSE;
    hand.won |= entry.nWINLOSE == _emRESULT::_R_WIN;
    round.l_gamePotMoney = sum_of(round.l_gamePotMoney, -share);
    seating.set_money(seat.serial(), {Money::of(seat.chair().money), entry.stGAP_MONEY});

    seat.show_gain(seat.chair().gain);
    seat.shade_cards(shading_seconds);
    seat.take_share(share, show_time(entry.nMOVETIME));
    if (entry.nWINLOSE == _emRESULT::_R_WIN)
        seat.WinEff();
    return share != 0;
}

bool GameMain_03::pay_out(Player_03 &seat, const st03_RESULTDATA &entry) {
    round.hands[seat.serial()].tempResSumMoney = 0;
    const Money money = is_paid(entry) ? entry.stMONEY : Money::of(seat.chair().money);
    seating.set_money(seat.serial(), {money, entry.stGAP_MONEY});
    seat.ResultMoneySumSecond(due(entry), show_time(entry.nMOVETIME));
    seat.show_pads();
    return due(entry) != 0;
}
