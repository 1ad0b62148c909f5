#include "games/common/jackpot/jackpot.hpp"
#include "games/common/show/card.hpp"

COMPONENT(Jackpot);

using enum JackpotMark;

static constexpr double count_time = 1, fade_time = .3;

static void play(std::string_view clip) { table()->sound().EffPlay(clip); }

void Jackpot::started() {
    listen();
    table()->when_settled({this, &Jackpot::settle});
}

void Jackpot::gild_aces(int count) const {
    if (mark() != on_seats)
        Card::set_golden_aces(count);
}

bool Jackpot::take_amount(int64_t amount) {
    const int64_t before = std::exchange(JackpotLastMoney, amount);
    return before != amount || mark() == opens_the_win;
}

// One ceremony at a time.
void Jackpot::begin(Routine show) {
    if (showing.running() && paying)
        if (Player *winner = table()->seat(payout.ToPos))
            winner->refresh();
    showing.stop();
    ceremony->clear();
    corner->rest();
    showing = start(std::move(show));
}

// A payout that outlasts its round makes room for the next, and leaves the seats alone.
void Jackpot::settle() {
    if (!paying)
        return;
    paying = false;
    ceremony->step_back();
    if (mark() != follows_it)
        return;
    corner->SmallJackDis();
    JackPotAllClear();
    gild_aces(0);
}

void Jackpot::PMoveHide() { corner->PMoveHide(); }

void Jackpot::JackPotAllClear() {
    showing.stop();
    ceremony->clear();
    badge->JackpotOFF();
    corner->PMoveHide();
    corner->m_bJackPotClear &= mark() == opens_the_win;
}

// ---- preview

void Jackpot::SetJackpotPreview(double fAniTime, const std::string &szMSG) {
    _prvTime = fAniTime;
    corner->_ResultMsg = szMSG;
    corner->_SmailJacOpen();
    if (mark() != opens_the_win)
        return;
    play("JackPot_Dragon_Display");
    corner->show_mark();
    if (fAniTime != 0)
        corner->announce();
}

// ---- hand-over

void Jackpot::PlayerJackpot(int serial, double Movetime) {
    if (mark() == on_seats)
        badge->put_on(serial, Movetime);
    else
        badge->PlayerJackpot(serial, Movetime, *corner.get());
}

void Jackpot::StartJackpotPos(double nMoveTime, int vTo_Pos, int64_t stMoney) {
    const bool to_a_seat = vTo_Pos != the_table;
    const bool from_a_seat = std::exchange(m_NowPosing, vTo_Pos) != the_table;
    StMoney = stMoney;
    const bool counts = take_amount(stMoney);
    if (to_a_seat || (from_a_seat && mark() == opens_the_win))
        play("Jackpot_Mark_Move");
    if (to_a_seat)
        PlayerJackpot(vTo_Pos, nMoveTime);
    if (mark() == on_seats) {
        if (to_a_seat)
            badge->JackpotMoneyRolling(nMoveTime, stMoney, counts);
        return;
    }
    if (table()->seat(vTo_Pos)) {
        corner->hide_balloon();
        if (counts)
            corner->NumberSet(stMoney, JackpotBadge::way_time(nMoveTime) + 1, nMoveTime);
        return;
    }
    badge->JackpotOFF();
    corner->show_pot();
    if (counts)
        corner->NumberSet(stMoney, 0, count_time);
}

// ---- opening

void Jackpot::SetJackpotOpen(double nAniTime, int64_t stMoney, const std::string &szMSG, double nMoveTime, int ToPos) {
    gild_aces(4);
    m_NowPosing = ToPos;
    StMoney = stMoney;
    corner->_ResultMsg = szMSG;
    corner->m_bJackPotClear = false;
    begin(Open(nAniTime, nMoveTime));
    paying = false;
}

Routine Jackpot::Open(double nAniTime, double nMoveTime) {
    badge->JackpotOFF();
    if (mark() == opens_the_win) {
        corner->_SmailJacOpen();
        corner->show_mark();
    }
    if (nAniTime == 0) {
        _OpenJackMove(0, nMoveTime);
        co_return;
    }
    if (mark() == opens_the_win) {
        corner->fly_to_middle(nMoveTime, nAniTime);
        co_await seconds(nMoveTime);
    }
    if (mark() != on_seats)
        play("Jackpot_Start");
    co_await ceremony->_StartJackpotOpen();
    co_await ceremony->_HideAll(fade_time);
    if (mark() != on_seats) {
        corner->PmoveResetPos(nMoveTime, fade_time);
        if (mark() == opens_the_win)
            _OpenJackMove(count_time, nMoveTime);
        co_await seconds(nMoveTime);
    }
    _OpenJackMove(count_time, nMoveTime);
}

// Holder and amount are those of a hand-over, if one has come during the show.
void Jackpot::_OpenJackMove(double counting, double move_time) {
    if (mark() != on_seats) {
        const bool counts = take_amount(StMoney);
        corner->show_mark();
        corner->NumberSet(StMoney, 0, counts ? counting : 0);
    }
    if (m_NowPosing == the_table)
        return;
    PlayerJackpot(m_NowPosing, move_time);
    if (mark() == on_seats)
        badge->JackpotMoneyRolling(move_time, StMoney, true);
    else if (table()->seat(m_NowPosing))
        play("Jackpot_Mark_Move");
}

// ---- payout

void Jackpot::credit(const Payout &paid) const {
    const JackpotMoney way = table()->kind.jackpot.money;
    Chair *winner = table()->seating.payee(paid.ToPos);
    if (!winner || way == JackpotMoney::later)
        return;
    if (way == JackpotMoney::told)
        return table()->seating.set_money(paid.ToPos, paid.HaveMoney);
    winner->money.add(paid.jackpotMoney);
    if (way == JackpotMoney::added_with_gain)
        winner->gain = paid.HaveMoney.stGAPMONEY.value();
}

void Jackpot::SetResultJackpot(const Payout &given) {
    if (mark() == opens_the_win)
        gild_aces(0);
    play("Jackpot_Winner");
    begin(Pay(given));
    credit(given);
    payout = given;
    paying = true;
    corner->m_bJackPotClear = true;
    const bool counts = take_amount(given.jackpotMoney);
    if (mark() == on_seats && badge->is_on(given.ToPos))
        badge->JackpotMoneyRolling(0, given.jackpotMoney, counts);
    if (mark() != on_seats && counts)
        corner->NumberSet(given.jackpotMoney, 0, mark() == follows_it ? 2 * given.nMoveTime : count_time);
}

JackpotCeremony::Times Jackpot::times_of(const Payout &paid) {
    const double T = paid.nAniTime;
    if (mark() != on_seats)
        return {.bar_at = .3, .bar = .3, .roll_at = .2 + T * 4 / 45, .roll = T / 2, .finale = T * .24, .hide = T * .06};
    const JackpotRule::Indexes &index = table()->kind.jackpot.index;
    const double start = kept[index.start], bar = kept[index.bar];
    return {.bar_at = start,
            .bar = bar,
            .roll_at = start * 2 / 3 + bar * 4 / 5,
            .roll = paid.fRollingTime,
            .finale = T * 15 / 14,
            .hide = kept[index.hide]};
}

Routine Jackpot::Pay(Payout paid) {
    constexpr double pause = .5, afterglow = 2.5;
    const JackpotCeremony::Times times = times_of(paid);
    const Chair *winner = table()->seating.party(paid.ToPos);
    const bool mine = table()->seating.IsMySerial(paid.ToPos);

    co_await ceremony->_startJackpot(paid.jackpotMoney, winner ? *winner : Chair{}, times);
    ceremony->_startRoll(paid.jackpotMoney, times.roll, mine);
    if (mark() == on_seats)
        UserTotalGoldRolling(paid);
    else if (mine)
        play("JackPot_Gold_Sound");
    co_await seconds(times.roll);

    ceremony->GoldRollEnd();
    if (mark() == on_seats)
        badge->JackpotOFF();
    else
        play("JackPot_Dragon");
    co_await seconds(times.finale);
    co_await ceremony->_HideAll(times.hide);
    if (mark() == on_seats)
        co_return;

    corner->SmallJackDis();
    co_await seconds(pause);
    corner->hide_balloon();
    if (mark() == opens_the_win)
        play("JackPot_Spring");
    if (const Player *seat = table()->at(paid.ToPos))
        corner->fly_to(seat->money_place(), paid.nMoveTime);
    co_await seconds(paid.nMoveTime);
    if (mark() == opens_the_win)
        UserTotalGoldRolling(paid);
    co_await seconds(afterglow);
    corner->PMoveHide();
}

void Jackpot::UserTotalGoldRolling(const Payout &paid) {
    Player *seat = table()->at(paid.ToPos);
    if (!seat || !paying)
        return;
    seat->AddJackpotResult(paid.jackpotMoney, paid.ResultMoney, paid.fRollingTime);
    if (table()->kind.jackpot.money != JackpotMoney::later)
        seat->roll_money(paid.fRollingTime);
}

// ---- offered, but nothing calls them

void Jackpot::_OpenJackMsg() { corner->_SmailJacShow(); }

void Jackpot::_AniJackpot(int rootCnt) { begin(Dance(rootCnt)); }

Routine Jackpot::Dance(int rootCnt) {
    constexpr double pass = .64;
    play("JackPot_Dragon");
    ceremony->show_dragons();
    co_await seconds(pass * rootCnt);
    co_await ceremony->_HideAll(fade_time);
    SetJackpotPreview(_prvTime, corner->_ResultMsg);
}

void Jackpot::JackpotCenterMove(double nAniTime) {
    payout.nAniTime = nAniTime;
    begin(PayFromTheMiddle());
}

Routine Jackpot::PayFromTheMiddle() {
    corner->fly_to_middle(payout.nMoveTime, payout.nMoveTime);
    co_await seconds(payout.nMoveTime);
    co_await Pay(payout);
}
