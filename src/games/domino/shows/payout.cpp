#include "games/domino/shows/payout.hpp"
#include "games/domino/game_main.hpp"

COMPONENT(Payout);

using enum EM_TIME_07;

namespace {
constexpr int COINS = 10;
constexpr double MONEY_ROLLS = 1;
} // namespace

void Payout::CoinEffMove(const Player_07 &from, const Player_07 &to, double seconds, double wait) {
    domino().coins().CoinEff(from.marks->front(), to.money_place(), COINS, seconds, wait);
}

Routine Payout::RollMoney(int serial, double wait) {
    co_await seconds(wait);
    if (Player *seat = domino().seat(serial)) {
        domino().sound().EffPlay("e_RollingLong_Money");
        seat->roll_money(MONEY_ROLLS);
    }
}

void Payout::PassPanalty(Share collector, Share payer) {
    const Times_07 &time = domino().DicAnitime;
    const double show = time[PANALTYSHOWTIME], fade = time[PANALTYFADETIME];
    for (const Share &share : {collector, payer}) {
        start(Penalty(share));
        start(RollMoney(share.serial, show + fade));
    }
    CoinEffMove(*domino().player(payer.serial), *domino().player(collector.serial), time[PANALTYMOVETIME], show + fade);
}

// A turn that begins meanwhile clears only what is shown already.
Routine Payout::Penalty(Share share) {
    const Times_07 time = domino().DicAnitime;
    co_await seconds(time[PANALTYSHOWTIME]);
    if (Player_07 *seat = domino().player(share.serial)) {
        seat->marks->show_amount(share.amount, 0);
        seat->marks->fade_amount(time[PANALTYFADETIME], time[PANALTYSHOWTIME] + time[PANALTYFADETIME]);
    }
}

// ---- the hands are opened

void Payout::OpenBone(int place) { start(BoneOpen(place)); }

Routine Payout::BoneOpen(int place) {
    const double interval = domino().DicAnitime[OPEN_BONE_TIME];
    const DominoRound::Hand hand = domino().hand_at(place);
    const BoneRow &row = domino().cards().hand(place);
    SeatMarks &marks = domino().marks_at(place);
    marks.GameReset2();
    for (Card_07 *bone : row)
        bone->show({});
    int sum = 0;
    for (size_t i = hand.bones.size(); i-- > 0 && i < row.size(); co_await seconds(interval)) {
        sum += hand.bones[i].pips();
        row[i]->show(hand.bones[i]);
        marks.show_total(i == 0 ? hand.total() : sum, interval / 2);
        domino().sound().EffPlay("e_RollingShot_Money");
    }
}

// ---- the result

void Payout::Result(const std::vector<Share> &shares, int winner_serial, int multiplier) {
    const Times_07 &time = domino().DicAnitime;
    const double show = time[RESULT_MISSION_SHOWTIME], fade = time[RESULT_MISSION_FADETIME];
    const double heart = time[RESULT_MISSION_ANITIME];
    const bool mission = domino().round.hand(winner_serial).hearts > 0;
    const double coins_leave = mission ? 2 * show + 3 * fade + 2 * heart : show + 2 * fade;
    Player_07 *winner = domino().player(winner_serial);
    for (const Share &share : shares) {
        Player_07 &seat = *domino().player(share.serial);
        if (&seat == winner) {
            seat.marks->fade_total(0, mission ? heart : fade);
            seat.marks->show_amount(share.amount, coins_leave);
            start(RollMoney(share.serial, coins_leave));
            continue;
        }
        start(Lose(share, winner_serial, mission ? std::optional(multiplier) : std::nullopt));
        if (winner)
            CoinEffMove(seat, *winner, time[RESULT_MONEY_MOVE], coins_leave);
        start(RollMoney(share.serial, coins_leave + time[RESULT_MONEY_MOVE]));
    }
}

Routine Payout::Lose(Share share, int winner_serial, std::optional<int> multiplier) {
    const Times_07 time = domino().DicAnitime;
    const double fade = time[RESULT_MISSION_FADETIME], heart = time[RESULT_MISSION_ANITIME];
    SeatMarks &marks = *domino().player(share.serial)->marks.get();
    if (multiplier) {
        const int total = domino().round.hand(share.serial).total();
        marks.fade_total(0, heart);
        marks.MissionMove(domino().player(winner_serial)->marks->heart_place(), *multiplier, heart);
        co_await seconds(heart);
        marks.MissionEffON(*multiplier);
        co_await seconds(fade + heart);
        marks.show_total(total * *multiplier);
        marks.fade_total(1, fade);
        co_await seconds(time[RESULT_MISSION_SHOWTIME] + fade);
    }
    marks.lift_total(fade);
    marks.show_amount(share.amount, fade);
}
