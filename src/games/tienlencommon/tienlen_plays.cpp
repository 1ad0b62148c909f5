#include "games/tienlencommon/cards/hand_touch.hpp"
#include "games/tienlencommon/shows/card_win_eff.hpp"
#include "games/tienlencommon/shows/mission.hpp"
#include "games/tienlencommon/shows/penalty.hpp"
#include "games/tienlencommon/shows/sp_jokbo.hpp"
#include "games/tienlencommon/tienlen_buttons.hpp"
#include "games/tienlencommon/tienlen_main.hpp"

using namespace tienlen_sounds;

namespace {
// From the message that settles a chop: when the coins leave and the amounts begin to roll, and how long both take.
constexpr double COINS_LEAVE = 1.4, AMOUNTS_START = 2, CHOP_COINS = 1, CHOP_ROLL = 1;
constexpr double LEAST_SHOWN = 1; // an instant win, before the next one is laid

// The ends of a trick that have words of their own, the newest play first; the first that fits is said.
constexpr PATTERN A_TWO = PT_MAX, PAIRS_3 = PT_DB_SERIES_3, PAIRS_4 = PT_DB_SERIES_4, FOUR = PT_QUADRUPLE;
constexpr std::array<PATTERN, 4> FAMOUS_CHOPS[] = {{PAIRS_4, PAIRS_4, PAIRS_4, A_TWO},
                                                   {PAIRS_4, FOUR, FOUR, A_TWO},
                                                   {FOUR, FOUR, FOUR, A_TWO},
                                                   {FOUR, PAIRS_3, PAIRS_3, A_TWO},
                                                   {PAIRS_3, PAIRS_3, PAIRS_3, A_TWO},
                                                   {FOUR, FOUR, A_TWO, A_TWO},
                                                   {PAIRS_4, PAIRS_3, A_TWO, A_TWO},
                                                   {PAIRS_3, PAIRS_3, A_TWO},
                                                   {PAIRS_4, A_TWO, A_TWO},
                                                   {PAIRS_3, A_TWO, A_TWO},
                                                   {PAIRS_4, A_TWO},
                                                   {PAIRS_3, A_TWO}};

bool ends_with(const std::vector<stPATTERN> &trick, const std::array<PATTERN, 4> &chop) {
    for (size_t back = 0; back < chop.size() && chop[back]; back++) {
        if (back >= trick.size())
            return false;
        const stPATTERN &play = trick[trick.size() - 1 - back];
        const bool two = play.nPattern == PT_SINGLE && tienlen_rank(play.lCard[0]) == TWO;
        if (chop[back] == A_TWO ? !two : play.nPattern != chop[back])
            return false;
    }
    return true;
}

std::optional<Remark> famous_chop(const std::vector<stPATTERN> &trick) {
    for (int i = 0, count = std::size(FAMOUS_CHOPS); i < count; i++)
        if (ends_with(trick, FAMOUS_CHOPS[i]))
            return Remark{M_HA_PENATLY_01.first + count - 1 - i, 1};
    return {};
}

bool has_a_two(Cards cards) { return std::ranges::count(cards, TWO, tienlen_rank) > 0; }

bool beats_something_big(const CHECK_TIENLEN &trick) {
    const PATTERN beaten = trick.GetPattern();
    return is_bomb(beaten) || ((beaten == PT_SINGLE || beaten == PT_PAIR) && tienlen_rank(trick.top()) == TWO);
}
} // namespace

void TienLenMain::listen_to_plays() {
    on(this, &TienLenMain::_rec_currentTurn);
    my_move.when_changed({&buttons(), &TienLenButtons::CheckBtn});
    on(this, &TienLenMain::_rec_CardReg);
    on(this, &TienLenMain::_rec_CardRegError);
    on(this, &TienLenMain::_rec_GamePass);
    on(this, &TienLenMain::_rec_SP_Reg);
    on(this, &TienLenMain::_rec_Penalty);
    on(this, &TienLenMain::_rec_SetMission);
    on(this, &TienLenMain::_rec_MissionState);
    on(this, &TienLenMain::_rec_ViewCardCnt);
    on(this, &TienLenMain::_rec_AllCardDrop);
    on(this, &TienLenMain::_rec_RankInfo);
    on(this, &TienLenMain::_rec_13penalty);
    on(this, &TienLenMain::_rec_CardOpen);
    on(this, &TienLenMain::_rec_Result);
}

// ---- turns

void TienLenMain::_rec_currentTurn(const Any<R_CURRENTTURN> &message) {
    if (Player *next = player(message.stUSER.nSERIAL)) {
        const bool is_news = std::exchange(round.turn, next->serial()) != next->serial();
        seating.deal_in_late(message.stUSER);
        my_move.open();
        start_clock(in_seconds(message.nTIME));
        if (is_news)
            turn(*next);
        if (is_news && seating.IsMySerial(round.turn)) {
            waits_for_deal = false;
            cards().finish_deal();
            EffPlay(GS_TURN);
            if (may_touch() && round.CheckLastReg(next->serial()))
                hand_changed();
        }
    }
    take_local_step(message.nSTEP);
    buttons().CheckBtn();
}

void TienLenMain::_rec_CardReg(const Any<R_CARDREG> &message) {
    if (round.rules.is_last_play(cards_from(message.stREG.lCARDS))) // it is said again
        return;
    const std::vector<double> times = times_of(message.lANITIME, 3);
    const PlayTimes flight{times[0], times[1], times[2]};
    waits_for_deal = false;
    cards().finish_deal();
    mission().leave_the_middle(round.mission);
    if (TienLenPlayer *seat = player(message.stREG.stUSER.nSERIAL))
        lay_play(*seat, message, flight);
    if (message.nISPENALTY > 0)
        start_chop(message, flight.lands(0));
    stop_clock();
    show_seats();
    buttons().CheckBtn();
}

void TienLenMain::lay_play(TienLenPlayer &seat, const Any<R_CARDREG> &message, PlayTimes flight) {
    Hand &hand = hand_of(seat);
    stPATTERN play{hand.get_cards(cards_from(message.stREG.lCARDS)), pattern_from(message.stREG.nPATTERN)};
    hand.passed = false;
    hand.passCnt = seat.timeCnt = 0;
    answered(seat);
    if (play.lCard.empty())
        return;
    const bool counts = message.nMULT > 0 || tienlen_rank(play.lCard.back()) == TWO || is_bomb(play.nPattern);
    const bool last = hand.lHand.empty();
    const bool big = last || has_a_two(play.lCard) || beats_something_big(round.rules);
    order_play(play.lCard);
    round.rules.reg_Card(play.lCard, play.nPattern);
    if (seat.mine()) {
        round.rules.lSelect.clear();
        touch().drag_clear();
    }
    if (counts) {
        round.chop.plays.push_back(play.lCard);
        round.chop.nMulti = message.nMULT;
        _check_Penaly().set_PenaltyCard(round.chop, flight.lands(0));
    }

    cards().reg_Card(seat.place(), play.lCard, flight, big);
    if (!last)
        return win_effects().SetPos(play, message.nANI_IDX, flight, big);
    win_effects().last_cards(play, flight, 0, ++round.finishers == 1);
    last_card(seat, flight);
}

void TienLenMain::start_chop(const Any<R_CARDREG> &message, double delay) {
    hide_payment();
    round.chop.get = message.stGET.nSERIAL;
    round.chop.lost = message.stLOST.nSERIAL;
    _check_Penaly().setPenalty(round.chop, delay);

    const TienLenPlayer *chopped = player(round.chop.lost);
    if (const std::optional<Remark> remark = famous_chop(round.rules._lPattern))
        VoicePlay(*remark, players[0]->chair().sex);
    else if (chopped && message.nBOOM_ANI_IDX >= BOOM_1 && message.nBOOM_ANI_IDX <= BOOM_3)
        VoicePlay(std::array{M_HA_PENALTY_1_01, M_HA_PENALTY_2_01, M_HA_PENALTY_3_01}[message.nBOOM_ANI_IDX - BOOM_1],
                  chopped->sex());
}

void TienLenMain::_rec_CardRegError(const Any<R_CARDREGERROR> &) { my_move.open(); }

void TienLenMain::_rec_GamePass(const Any<R_GAMEPASS> &message) {
    waits_for_deal = false;
    stop_clock();
    if (TienLenPlayer *passer = player(message.stUSER.nSERIAL)) {
        Hand &hand = hand_of(*passer);
        hand.passed = true;
        VoicePlay(++hand.passCnt >= 2 ? M_HA_PASS2_01 : M_HA_PASS_01, passer->sex());
        answered(*passer);
    }
    show_seats();
    buttons().CheckBtn();
}

void TienLenMain::_rec_ViewCardCnt(const Any<R_VIEW_CARDCNT> &message) {
    const std::vector<double> times = times_of(message.lANITIME, 1);
    TienLenPlayer *seat = player(message.stUSER.nSERIAL);
    if (message.lANITIME.empty() || !seat)
        return;
    seat->ViewCard(message.nCARDCNT, times[0]);
    if (seat->mine()) {
        round.showCardCnt--;
        buttons().HideShowBtnTime(times[0] + .1);
    }
}

// ---- hands that win at once

void TienLenMain::_rec_SP_Reg(const Any<R_SP_REG> &message) {
    const size_t count = message.lREGUSER.size();
    const std::vector<double> times = times_of(message.lANITIME, count + 3);
    const PlayTimes flight{times[count], times[count + 1], times[count + 2]};
    cards().finish_deal();
    stop_clock();
    HandCardReturn();
    double shown = 0, lands = 0; // how long the hands before this one stay, and how long the last of them took to land
    for (size_t i = 0; i < count && round.specials.size() < spJokbo.size(); i++) {
        const st_SP_REGCARD &entry = message.lREGUSER[i];
        TienLenPlayer *winner = player(entry.stUSER.nSERIAL);
        if (!winner || std::ranges::count(round.specials, winner->serial(), &InstantWin::serial))
            continue;
        const stPATTERN play{hand_of(*winner).get_cards(cards_from(entry.lCARDS)), pattern_from(entry.nPATTERN)};
        round.specials.push_back({winner->serial(), play});
        if (!play.lCard.empty()) {
            cards().reg_SPCard(winner->place(), play.lCard, flight, shown + lands);
            win_effects().last_cards(play, flight, shown + lands, ++round.finishers == 1);
            lands = flight.lands(play.lCard.size() - 1);
        }
        const double until_next = std::max(times[i], LEAST_SHOWN) + flight.delay * play.lCard.size();
        const double stays = i + 1 < count ? std::min(until_next, SPJokbo::SHOWN) : SPJokbo::SHOWN;
        banner(round.specials.size() - 1).SetSPJokbo(play.nPattern, shown + lands, stays, count > 1, winner->place());
        constexpr Remark remarks[] = {M_HA_12STARIGHT_01, M_HA_13STRAIGHT_01, M_HA_2POKER_01, M_HA_5PAIR_01,
                                      M_HA_6PAIR_01};
        if (play.nPattern >= PT_STRAIGHT12 && play.nPattern <= PT_DB_SERIES_6)
            say_later(shown, remarks[play.nPattern - PT_STRAIGHT12], winner->sex());
        shown += until_next;
    }
    show_seats();
    buttons().CheckBtn();
}

// ---- chops

void TienLenMain::fly_coins(const Player &from, const Player &to, int count, double move, double wait,
                            int bends_at) const {
    const Vec2 middle = std::abs(from.place() - to.place()) == 2 ? PositionManager::vBezierPoint(bends_at) : Vec2{};
    coins().CoinEff(from.money_place(), to.money_place(), count, move, wait, shows->to_canvas()(middle));
}

void TienLenMain::_rec_Penalty(const Any<R_PENALTY> &message) {
    const std::vector<double> times = times_of(message.lANITIME, 1);
    const bool again =
        round.chop.paid && round.chop.get == message.stGET.nSERIAL && round.chop.lost == message.stLOST.nSERIAL;
    if (message.nISPENALTY < 1 || again)
        return;
    hide_payment();
    round.chop.get = message.stGET.nSERIAL;
    round.chop.lost = message.stLOST.nSERIAL;
    round.chop.paid = true;
    _check_Penaly().EndBomb(round.chop);
    show_seats();

    pay_chop(round.chop.get, message.stGET_PENALTY.value(), message.stGET_HAVEMONEY.stGAPMONEY.value(), times[0]);
    pay_chop(round.chop.lost, -message.stLOSE_PENALTY.value(), message.stLOSE_HAVEMONEY.stGAPMONEY.value(), times[0]);
    const TienLenPlayer *winner = player(round.chop.get), *loser = player(round.chop.lost);
    if (loser)
        VoicePlay(M_HA_PENALTY_BOMB_01, loser->sex());
    if (winner && loser)
        fly_coins(*loser, *winner, CoinCount(round.chop.nMulti, USUAL_COINS), CHOP_COINS, COINS_LEAVE, winner->place());
}

void TienLenMain::hide_payment() {
    if (std::exchange(round.chop.paid, false))
        for (int serial : {round.chop.get, round.chop.lost})
            if (TienLenPlayer *seat = player(serial)) {
                seat->roll_amount(0);
                seat->roll_money(LABEL_ROLL);
            }
}

void TienLenMain::clear_chop() {
    hide_payment();
    round.chop = {};
    _check_Penaly().show(round.chop);
}

// The server's sum need not come with a chop, so the table adds up itself.
void TienLenMain::pay_chop(int serial, int64_t amount, int64_t gain, double gain_delay) {
    TienLenPlayer *seat = player(serial);
    if (!seat)
        return;
    if (Chair *chair = seating.payee(serial)) {
        chair->money.add(amount);
        chair->gain = gain;
    }
    seat->roll_amount(amount, CHOP_ROLL, AMOUNTS_START);
    seat->show_money(seat->chair().money, CHOP_ROLL, AMOUNTS_START);
    seat->show_gain(seat->chair().gain, LABEL_ROLL, gain_delay);
}

// ---- missions

void TienLenMain::set_mission(int type) {
    round.mission.type = type;
    round.mission.holders.clear();
    for (const Chair &chair : seating.chairs())
        if (type == M_T_MULTI2 && chair.playing())
            round.mission.holders.push_back(chair.serial);
}

void TienLenMain::_rec_SetMission(const Any<R_SETMISSION> &message) {
    set_mission(message.nMISSION_TYPE);
    mission().Init(round.mission);
    take_local_step(message.nSTEP);
}

void TienLenMain::_rec_MissionState(const Any<R_MISSIONSTATE> &message) {
    const std::vector<int> holder{message.stTO.nSERIAL};
    if (!message.lANITIME.empty() && round.mission.type > M_T_MULTI2 && player(holder[0]) &&
        round.mission.holders != holder) {
        round.mission.holders = holder;
        mission().set_MissionSuccess(round.mission);
    }
    take_local_step(message.nSTEP);
}
