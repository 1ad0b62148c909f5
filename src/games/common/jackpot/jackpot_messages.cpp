#include "games/common/jackpot/jackpot.hpp"

// The jackpot's messages, as the families spell them.

static const JackpotRule &rule() { return table()->kind.jackpot; }

void Jackpot::listen() {
    if (rule().times == JackpotTimes::as_fields) {
        table()->on(this, &Jackpot::_rec_PlainPreview);
        table()->on(this, &Jackpot::_rec_PlainPos);
        table()->on(this, &Jackpot::_rec_PlainOpen);
        return;
    }
    table()->on(this, &Jackpot::_rec_JackpotPreview);
    table()->on(this, &Jackpot::_rec_JackpotPos);
    table()->on(this, &Jackpot::_rec_JackpotOpen);
    table()->on(this, &Jackpot::_rec_ResultJackpot);
}

void Jackpot::take_percent(int nPER) const {
    constexpr int first_ace = 80, each_further = 5;
    if (nPER >= first_ace)
        gild_aces(std::min(4, 1 + (nPER - first_ace) / each_further));
}

// 0 for one that the server has not named.
double Jackpot::time_of(const List<st_TIME> &times, size_t order, int index) {
    if (rule().times == JackpotTimes::in_order)
        return order < times.size() ? show_time(times[order].nTIME) : 0;
    for (const st_TIME &time : times)
        kept[time.nINDEX] = show_time(time.nTIME);
    return kept[index];
}

void Jackpot::_rec_JackpotPreview(const Any<R_JACKPOTPREVIEW> &preview) {
    take_percent(preview.nPER);
    if (mark() != JackpotMark::opens_the_win)
        SetJackpotPreview(time_of(preview.lANITIME, 0, rule().index.preview), preview.szMSG);
}

void Jackpot::_rec_JackpotPos(const Any<R_JACKPOTPOS> &position) {
    StartJackpotPos(time_of(position.lANITIME, 0, rule().index.hand_over), position.nTO_POS, position.stMONEY.value());
}

void Jackpot::_rec_JackpotOpen(const Any<R_JACKPOTOPEN> &open) {
    const double show = time_of(open.lANITIME, 0, rule().index.opening);
    const double move = time_of(open.lANITIME, 1, rule().index.hand_over);
    const size_t needed = rule().times == JackpotTimes::in_order ? 2 : mark() == JackpotMark::on_seats ? 1 : 0;
    const bool timed = open.lANITIME.size() >= needed && !bEnterPlay;
    SetJackpotOpen(timed ? show : 0, open.stMONEY.value(), open.szMSG, timed ? move : 0, open.nTO_POS);
}

void Jackpot::_rec_ResultJackpot(const Any<R_RESULTJACKPOT> &result) {
    SetResultJackpot({.ToPos = result.nTO_POS,
                      .jackpotMoney = result.stJACKPOTMONEY.value(),
                      .ResultMoney = result.stRESULTTOTAL.value(),
                      .HaveMoney = result.stHAVEMONEY,
                      .nAniTime = time_of(result.lANITIME, 0, rule().index.payout),
                      .nMoveTime = time_of(result.lANITIME, 1, rule().index.flight),
                      .fRollingTime = time_of(result.lANITIME, 2, rule().index.roll)});
}

void Jackpot::_rec_PlainPreview(const R_JACKPOTPREVIEW<3> &preview) { take_percent(preview.nPER); }

void Jackpot::_rec_PlainPos(const R_JACKPOTPOS<3> &position) {
    StartJackpotPos(show_time(position.nMOVETIME), position.nTO_POS, position.stMONEY.value());
}

void Jackpot::_rec_PlainOpen(const R_JACKPOTOPEN<3> &open) {
    SetJackpotOpen(show_time(open.nANITIME), open.stMONEY.value(), open.szMSG, show_time(open.nMOVETIME), open.nTO_POS);
}
