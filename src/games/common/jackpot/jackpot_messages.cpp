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

// None where the times go by their order, and the list is too short.
std::optional<double> Jackpot::time_of(const List<st_TIME> &times, size_t order, int index) {
    if (rule().times == JackpotTimes::in_order)
        return order < times.size() ? std::optional(show_time(times[order].nTIME)) : std::nullopt;
    for (const st_TIME &time : times)
        kept[time.nINDEX] = show_time(time.nTIME);
    return kept[index];
}

void Jackpot::_rec_JackpotPreview(const Any<R_JACKPOTPREVIEW> &preview) {
    take_percent(preview.nPER);
    if (mark() != JackpotMark::opens_the_win)
        SetJackpotPreview(time_of(preview.lANITIME, 0, rule().index.preview).value_or(0), preview.szMSG);
}

void Jackpot::_rec_JackpotPos(const Any<R_JACKPOTPOS> &position) {
    if (const auto move = time_of(position.lANITIME, 0, rule().index.hand_over))
        StartJackpotPos(*move, position.nTO_POS, position.stMONEY.value());
}

void Jackpot::_rec_JackpotOpen(const Any<R_JACKPOTOPEN> &open) {
    const auto show = time_of(open.lANITIME, 0, rule().index.opening);
    const auto move = time_of(open.lANITIME, 1, rule().index.hand_over);
    const bool timed = move && !bEnterPlay && !(mark() == JackpotMark::on_seats && open.lANITIME.empty());
    SetJackpotOpen(timed ? *show : 0, open.stMONEY.value(), open.szMSG, timed ? *move : 0, open.nTO_POS);
}

void Jackpot::_rec_ResultJackpot(const Any<R_RESULTJACKPOT> &result) {
    const auto roll = time_of(result.lANITIME, 2, rule().index.roll);
    if (!roll)
        return;
    SetResultJackpot({.ToPos = result.nTO_POS,
                      .jackpotMoney = result.stJACKPOTMONEY.value(),
                      .ResultMoney = result.stRESULTTOTAL.value(),
                      .HaveMoney = mark() == JackpotMark::follows_it ? std::nullopt : std::optional(result.stHAVEMONEY),
                      .nAniTime = *time_of(result.lANITIME, 0, rule().index.payout),
                      .nMoveTime = *time_of(result.lANITIME, 1, rule().index.flight),
                      .fRollingTime = *roll});
}

void Jackpot::_rec_PlainPreview(const R_JACKPOTPREVIEW<3> &preview) { take_percent(preview.nPER); }

void Jackpot::_rec_PlainPos(const R_JACKPOTPOS<3> &position) {
    StartJackpotPos(show_time(position.nMOVETIME), position.nTO_POS, position.stMONEY.value());
}

void Jackpot::_rec_PlainOpen(const R_JACKPOTOPEN<3> &open) {
    SetJackpotOpen(show_time(open.nANITIME), open.stMONEY.value(), open.szMSG, show_time(open.nMOVETIME), open.nTO_POS);
}
