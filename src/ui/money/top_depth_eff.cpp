/*
 * Brings new money to a label behind a flight of coins. The figure in OwnGold changes before the
 * coins start, and the labels are told when they have landed. Free gold has a second path through
 * two flags: bReqMoneyEff while it is awaited, and held once it has come but isn't shown.
 */
#include "ui/money/top_depth_eff.hpp"
#include "anim/wqz_coroutines.hpp"
#include "engine/basics/random.hpp"
#include "engine/motion/clip.hpp"
#include "ui/money/own_gold.hpp"

COMPONENT(PANEL_TopDepthEff);

void PANEL_TopDepthEff::MoneyEff(int64_t startMoney, int64_t endMoney, double time, Label lbTarget) {
    OwnGold::set(endMoney, time);
    // Comes after set(): if the label also follows OwnGold, this count replaces the one just
    // started there and begins at startMoney.
    count_money(lbTarget, startMoney, endMoney, {.seconds = time, .ease = Ease::linear});
}

Routine PANEL_TopDepthEff::Fly(Widget to, Vec2 from) {
    constexpr size_t most_in_the_air = 32;
    if (object()->children().size() > most_in_the_air)
        co_return;
    Object &bag = coins.clone(*object());
    bag.set_world_position(from);
    play_clip(bag, "GoldGetMotion" + std::to_string(1 + random_below(4)));
    // Without a target the coins stay where they began.
    co_await WqzCoroutines::ObjGlobalMoveNormal(&bag, 1, from, to ? to->world_position() : from);
    bag.destroy();
}

Routine PANEL_TopDepthEff::Reward(int64_t startMoney, int64_t endMoney, Label lbTarget, Widget to, Vec2 from) {
    OwnGold::promise(endMoney);
    co_await Fly(to, from);
    MoneyEff(startMoney, OwnGold::amount(), 1, lbTarget); // it may have changed again meanwhile
}

void PANEL_TopDepthEff::RewardAnimation(int64_t startMoney, int64_t endMoney, Label lbTarget, Sprite sprTaget) {
    QuestRewardAnimation(startMoney, endMoney, lbTarget, sprTaget, freeChageStartPos->world_position());
}

void PANEL_TopDepthEff::QuestRewardAnimation(int64_t startMoney, int64_t endMoney, Label lbTarget, Sprite sprTaget,
                                             Vec2 objStartPos) {
    start(Reward(startMoney, endMoney, lbTarget, sprTaget ? Widget(sprTaget) : Widget(lbTarget), objStartPos));
}

// ---- free gold

void PANEL_TopDepthEff::AwaitMoney() {
    bReqMoneyEff = true;
    // Forgets money held for an earlier request.
    held = false;
}

bool PANEL_TopDepthEff::HoldMoney(int64_t money) {
    if (!bReqMoneyEff)
        return false;
    OwnGold::promise(money);
    // The figure is up to date from now on, but no label has been told; FreeGold() does that.
    held = true;
    return true;
}

void PANEL_TopDepthEff::FreeChageAnimation(int64_t startMoney, Label lbTarget) {
    if (held)
        start(FreeGold(startMoney, lbTarget));
    else
        bReqMoneyEff = false;
}

Routine PANEL_TopDepthEff::FreeGold(int64_t startMoney, Label lbTarget) {
    co_await Fly(lbTarget, freeChageStartPos->world_position());
    // Still set during the flight, so that HoldMoney() also takes money that comes while the coins
    // are in the air.
    bReqMoneyEff = false;
    // Nothing came, or another flight has already shown it.
    if (!held)
        co_return;
    held = false;
    MoneyEff(startMoney, OwnGold::amount(), 1, lbTarget);
}

// ---- offered, but nothing calls them

void PANEL_TopDepthEff::AttendRewardAnimation(Label lbTarget) {
    start(Fly(lbTarget, freeChageStartPos->world_position()));
}

void PANEL_TopDepthEff::AttendRewardAnimationEnd(int64_t startMoney, Label lbTarget) {
    start(FreeGold(startMoney, lbTarget));
}
