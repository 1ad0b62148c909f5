#include "games/tienlencommon/tienlen_player.hpp"
#include "engine/motion/clip.hpp"
#include "games/tienlencommon/sounds.hpp"
#include "games/tienlencommon/tienlen_main.hpp"

using namespace tienlen_sounds;

COMPONENT(TienLenPlayer);

namespace {
constexpr int TICKING_SECONDS = 5;
constexpr double PASS_COMES = .3, SCORE_COMES = .5;

// The first clip, which is a second long, takes the given time; the other one follows.
void come_in(const FadingMark &mark, const char *first, double seconds, const char *then) {
    undo_clips(*mark.object());
    if (seconds > 0)
        play_clip(*mark.object(), first, {.speed = float(1 / seconds)});
    queue_clip(*mark.object(), then);
}

Pose pose_of(const Object &mark) { return {mark.position, 0, mark.scale.x}; }

void put(Object &mark, Pose pose) {
    mark.position = pose.at;
    mark.scale = {pose.scale, pose.scale};
}
} // namespace

void TienLenPlayer::created() {
    Player::created();
    result_home = pose_of(*resultNum->object());
    win_home = pose_of(*spr_Win->object());
}

void TienLenPlayer::show_round() {
    const Hand &hand = tienlen().hand_at(place());
    const bool ranked = hand.rank >= 1 && hand.rank <= PLACES;
    sprReady.set_active(taken() && !chair().playing() && hand.lHand.empty() && !ranked && !hand.won);
    spr_Pass->show(hand.passed && !ranked, PASS_COMES);
    const bool newly_won = hand.won && !spr_Win->stays();
    spr_Win->show(hand.won);
    if (newly_won)
        delay_win_mark(0);
    set_winner(hand.won);
    spr13Penalty->show(hand.is13Penalty);
    spr3Penalty->show(counts && std::ranges::count(hand.marked, THREE_OF_SPADES));
    if (ranked)
        Sprite(sprResult->object()).set_sprite("rank-" + std::to_string(hand.rank));
    sprResult->show(ranked);
    CardNum.set_active(counts && !hand.lHand.empty() && !hand.open);
    count_text.set_text(std::to_string(hand.lHand.size()));
    if (hand.score > 0)
        score->ScoreSet(hand.score);
    score->EnableScore(hand.score > 0, SCORE_COMES);
    if (result_aside && (hand.won || hand.amount)) // what goes stays in its place
        place_result(!hand.lHand.empty());
}

void TienLenPlayer::place_result(bool holds_cards) {
    put(*resultNum->object(), holds_cards ? pose_of(*result_aside.object()) : result_home);
    put(*spr_Win->object(), holds_cards ? pose_of(*win_aside.object()) : win_home);
}

void TienLenPlayer::roll_amount(int64_t amount, double seconds, double delay) {
    tienlen().round.hands[serial()].amount = amount;
    show_round();
    resultNum->Clear();
    if (amount)
        resultNum->roll(amount, seconds, delay);
}

void TienLenPlayer::setRank(double seconds) {
    const bool shown = sprResult->stays();
    show_round();
    if (!clip_playing(*sprResult->object()))
        come_in(*sprResult.get(), shown ? "turn" : "spin", seconds, "pulse");
}

void TienLenPlayer::set13Penalty(double delay) {
    show_round();
    come_in(*spr13Penalty.get(), "wait", delay, "stamp");
}

void TienLenPlayer::delay_win_mark(double seconds) { come_in(*spr_Win.get(), "wait", seconds, "unroll"); }

void TienLenPlayer::ViewCard(int num, double seconds) {
    viewCard.set_active(false);
    for (size_t i = 0; i < view_cards.size(); i++)
        view_cards[i].set_active(int(i) < num);
    view_hand.set_sprite("fingers-" + std::to_string(std::clamp<int>(num, 1, view_cards.size())));
    view_digits.set_text(std::to_string(num));
    viewCard.set_active(true);
    EffPlay(GS_VIEW_CARD);
    viewing.stop();
    viewing = after(this, seconds, &TienLenPlayer::hide_view);
}

void TienLenPlayer::end_shows() {
    viewing.stop();
    hide_view();
    show_round();
    for (const FadingMark *mark : {sprResult.get(), spr13Penalty.get(), spr_Win.get()})
        if (mark->stays())
            undo_clips(*mark->object());
    if (const int64_t amount = tienlen().hand_at(place()).amount)
        resultNum->show(amount);
    else
        resultNum->Clear();
}

void TienLenPlayer::AddJackpotResult(int64_t addMoney, int64_t, double time) {
    int64_t &amount = tienlen().round.hands[serial()].amount;
    amount = balance_of(amount, addMoney);
    show_round();
    resultNum->roll(amount, time);
}

void TienLenPlayer::timer_runs(double before, double left, double) {
    if (left >= TICKING_SECONDS || int(before) == int(left))
        return;
    if (mine())
        EffPlay(GS_TIMER);
    if (timeCnt >= 2 && std::exchange(bSoundTimeover, false))
        VoicePlay(M_HA_TIMEOVER_01, chair().sex);
    if (int(left) == 0 && tienlen().round.turn == serial()) {
        bSoundTimeover = true;
        timeCnt++;
    }
}
