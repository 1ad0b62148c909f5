/*
 * Lets coins fly to a target and then counts the money in a label up to its new amount. Reward
 * does both in turn for amounts that are known at the start. Free gold needs an order of calls:
 * AwaitMoney first, then HoldMoney for amounts that arrive, then FreeChageAnimation, which shows
 * the latest of them.
 */
#include "ui/top_depth_eff.hpp"
#include "anim/wqz_coroutines.hpp"
#include "engine/basics/random.hpp"
#include "engine/motion/clip.hpp"
#include "ui/hooks.hpp"
#include "ui/money_count.hpp"

void PANEL_TopDepthEff::MoneyEff(int64_t startMoney, int64_t endMoney, double time, Label lbTarget) {
    // The final amount is passed on at once; only the label takes its time.
    ask(ui_hooks.remember_money, endMoney);
    count_money(lbTarget, startMoney, endMoney, {.seconds = time, .ease = Ease::linear});
}

Routine PANEL_TopDepthEff::Fly(Widget to, Vec2 from) {
    Object &bag = coins.clone(*object());
    bag.set_world_position(from);
    play_clip(bag, "GoldGetMotion" + std::to_string(1 + random_below(4)));
    // Without a target the coins play their clip where they are.
    co_await WqzCoroutines::ObjGlobalMoveNormal(&bag, 1, from, to ? to->world_position() : from);
    bag.destroy();
}

Routine PANEL_TopDepthEff::Reward(int64_t startMoney, int64_t endMoney, Label lbTarget, Widget to, Vec2 from) {
    co_await Fly(to, from);
    MoneyEff(startMoney, endMoney, 1, lbTarget);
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
    l_ReqMoneyEff.reset();
}

// True tells the caller that the amount is kept for the animation; a later one replaces it.
bool PANEL_TopDepthEff::HoldMoney(int64_t money) {
    if (bReqMoneyEff)
        l_ReqMoneyEff = money;
    return bReqMoneyEff;
}

// If no amount has come, waiting just ends and nothing flies.
void PANEL_TopDepthEff::FreeChageAnimation(int64_t startMoney, Label lbTarget) {
    if (l_ReqMoneyEff)
        start(FreeGold(startMoney, lbTarget));
    else
        bReqMoneyEff = false;
}

Routine PANEL_TopDepthEff::FreeGold(int64_t startMoney, Label lbTarget) {
    co_await Fly(lbTarget, freeChageStartPos->world_position());
    // Held until the coins have landed: if 100 was kept and 150 comes during the flight, the label
    // counts straight to 150. A second flight begun meanwhile finds the amount taken and counts
    // nothing.
    bReqMoneyEff = false;
    if (const auto money = std::exchange(l_ReqMoneyEff, {})) // it may have changed again meanwhile
        MoneyEff(startMoney, *money, 1, lbTarget);
}

COMPONENT(PANEL_TopDepthEff);
