/*
 * Plays the shows that run between seats as timed routines, with the server's phase times from
 * DicAnitime. Figures come first, then coins fly, and the seats' money rolls to its new amount.
 * Result works out its delays in advance while Lose waits step by step, so the two must agree on
 * the length of each part. Only the penalty is kept as a task, because end_penalty has to be able
 * to cut it short.
 */
#include "games/domino/shows/payout.hpp"
#include "games/domino/game_main.hpp"

COMPONENT(Payout);

using enum EM_TIME_07;

namespace {
constexpr int COINS = 10;
constexpr double MONEY_ROLLS = 1;

// Where coins end. Who has come since the deal gets none on his plate.
Vec2 purse_of(const Player_07 &winner) {
    return domino().seating.has_newcomer(winner.serial()) ? winner.marks->front() : winner.money_place();
}
} // namespace

Routine Payout::RollMoney(int serial, double wait) {
    co_await seconds(wait);
    // Looked up after the wait, since the seat may be empty by then; in that case there is no
    // sound either.
    if (Player *seat = domino().seat(serial)) {
        domino().sound().EffPlay("e_RollingLong_Money");
        seat->roll_money(MONEY_ROLLS);
    }
}

// ---- a penalty for passing

void Payout::PassPanalty(Share collector, Share payer) { penalty = start(Penalty(collector, payer)); }

// A turn that begins meanwhile clears only what is shown already.
Routine Payout::Penalty(Share collector, Share payer) {
    const Times_07 time = domino().DicAnitime;
    const double show = time[PANALTYSHOWTIME], fade = time[PANALTYFADETIME];
    // Both serials must have a player when this starts.
    Player_07 &to = *domino().player(collector.serial), &from = *domino().player(payer.serial);
    co_await seconds(show);
    // With show 1 and fade .5, the figures come at 1, the coins leave at 1.5, and the figures fade
    // from 2.5 to 3.
    to.marks->show_penalty(collector.amount, fade + show, fade);
    from.marks->show_penalty(payer.amount, fade + show, fade);
    co_await seconds(fade);
    domino().coins().CoinEff(from.marks->penalty_place(), purse_of(to), COINS, time[PANALTYMOVETIME]);
    start(RollMoney(collector.serial, 0));
    start(RollMoney(payer.serial, 0));
    // Keeps the task running until the figures have faded, so that end_penalty can still clear
    // them.
    co_await seconds(show + fade);
}

void Payout::end_penalty() {
    if (!penalty.running())
        return;
    penalty.stop();
    // The stopped routine may not have reached its money rolls, and its two serials are not kept,
    // so all seats are brought up to date.
    for (Player *seat : domino().players) {
        domino().marks_at(seat->place()).hide_penalty();
        seat->roll_money(MONEY_ROLLS);
    }
}

// ---- the hands are opened

void Payout::OpenBone(int place) { start(BoneOpen(place)); }

Routine Payout::BoneOpen(int place) {
    const double interval = domino().DicAnitime[OPEN_BONE_TIME];
    // A copy, so that the count goes on with the same bones across the waits.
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
        // Bones of 5, 4 and 3 pips count from the last: 3, 7, 12. The final step takes total() so
        // that a lone double blank ends at 1. Each roll takes half the interval and is over before
        // the next bone.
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
    // Must match the waits in Lose. With show 1, fade .5 and heart .8, a loser's amount comes at
    // .8 + 1.3 + 1.5 + .5 = 4.1 and stands for 1 more, so the coins leave at 5.1. Without a
    // mission they leave at 2.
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
            domino().coins().CoinEff(seat.marks->front(), purse_of(*winner), COINS, time[RESULT_MONEY_MOVE],
                                     coins_leave);
        // The money rolls only when the coins have landed.
        start(RollMoney(share.serial, coins_leave + time[RESULT_MONEY_MOVE]));
    }
}

Routine Payout::Lose(Share share, int winner_serial, std::optional<int> multiplier) {
    const Times_07 time = domino().DicAnitime;
    const double fade = time[RESULT_MISSION_FADETIME], heart = time[RESULT_MISSION_ANITIME];
    SeatMarks &marks = *domino().player(share.serial)->marks.get();
    if (multiplier) {
        // Read before the waits, so the product is made from the hand as it was when the result
        // began.
        const int total = domino().round.hand(share.serial).total();
        marks.fade_total(0, heart);
        marks.MissionMove(domino().player(winner_serial)->marks->heart_place(), *multiplier, heart);
        co_await seconds(heart);
        marks.MissionEffON(*multiplier);
        co_await seconds(fade + heart);
        // Changed while the total is faded out, so that 9 comes back as 27 under a multiplier of
        // 3.
        marks.show_total(total * *multiplier);
        marks.fade_total(1, fade);
        co_await seconds(time[RESULT_MISSION_SHOWTIME] + fade);
    }
    marks.lift_total(fade);
    marks.show_amount(share.amount, fade);
}
