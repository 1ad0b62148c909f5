/*
 * Lets names and bets of other players rise, then fall onto what they bet on. Due() and NextLane()
 * give a caller the pace and the lane; Launch() checks neither. It clones a label, sets its course
 * and starts Fly(), which destroys the label on arrival.
 */
#include "minigames/other_bets.hpp"
#include "anim/effects.hpp"
#include "core/global_functions.hpp"
#include "engine/basics/random.hpp"
#include "engine/motion/tween.hpp"
#include "engine/scene/stage.hpp"

COMPONENT(OtherBet);
COMPONENT(OtherBets);

static constexpr int lanes = 4;
static constexpr float start_y = 250, rise = 50;

static Color color_of(int64_t bet) {
    constexpr std::pair<int64_t, Color> colors[]{
        {50'000'000, {1, .75f, 0}}, {5'000'000, {.87f, .33f, 1}}, {500'000, {.3f, .79f, .45f}}};
    // The highest limit comes first and the first match wins: 5'000'000 gets the second color,
    // 499'999 the one below.
    for (const auto &[least, color] : colors)
        if (bet >= least)
            return color;
    return {.36f, .66f, 1};
}

void OtherBet::Initialized(const UserBetInfo &bet, Vec2 start, Vec2 end) {
    nickName.set_text(bet.name);
    money.set_text(cGlobalFunctions::GetSeptString(bet.betMoney));
    nickName.set_color(color_of(bet.betMoney));
    money.set_color(color_of(bet.betMoney));
    object()->position = start;
    TargetPos = end;
}

Routine OtherBet::Fly(double upTime, double downTime) {
    Object &label = *object();
    co_await until_ended(move_to(label, label.position + Vec2{0, rise}, {.seconds = upTime}));
    // Shrinking and fading run beside the fall. Only the fall is awaited, and as all three take
    // downTime, the label can go after it.
    scale_to(label, label.scale * .6f, {.seconds = downTime, .ease = Ease::in_cubic});
    fade_to(label, .2f, {.seconds = downTime, .ease = Ease::in_cubic});
    co_await until_ended(move_to(label, TargetPos, {.seconds = downTime, .ease = Ease::in_cubic}));
    label.destroy();
}

bool OtherBets::Due() {
    loopTime += stage().delta;
    if (loopTime <= .5)
        return false;
    // Starting from 0 to .2 makes the next gap about .3 to .5 seconds long.
    loopTime = random_between(0, .2f);
    return true;
}

int OtherBets::NextLane(int lane) {
    const int next = random_below(lanes);
    // A repeated lane moves on by one, and lane 3 wraps to 0.
    return next == lane ? (lane + 1) % lanes : next;
}

void OtherBets::Launch(const UserBetInfo &bet, float x, const Object &to, double upTime, double downTime) {
    auto &label = OtherBetObject.clone<OtherBet>(*parentTrans.object());
    label.Initialized(bet, {x + random_between(-50, 50), start_y + random_between(-25, 0)},
                      parentTrans->to_canvas().inverse()(to.canvas_position()));
    label.StartAni(upTime, downTime);
}

void OtherBets::Clear() { destroy_children(parentTrans); }
