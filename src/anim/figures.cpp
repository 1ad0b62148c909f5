/*
 * Limits how often a figure reacts to taps, fits a background figure to the screen's height, and
 * plays or layers figures. The handler asks its TapBudget before it plays a tap's clip and queues
 * the idle one behind it.
 */
#include "anim/figures.hpp"
#include "engine/motion/figure.hpp"
#include "engine/scene/stage.hpp"

TapBudget::TapBudget(float most, bool full) : most(most), left(full ? most : 0), counted(stage().now) {}

bool TapBudget::take() {
    const double now = stage().now;
    // Time refills the budget during a block, too. With most = 3 and .4 left, a tap leaves -.6 and
    // blocks for 3 seconds; after that 2.4 are there, enough for two taps.
    left = std::min(most, left + float(now - counted));
    counted = now;
    if (now < blocked)
        return false;
    if (--left >= 0)
        return true;
    blocked = now + most;
    return false;
}

void BgSpineUpdater::update() {
    // With 105 per cent, a basicHeight of 720 and a root 1080 high, the scale is 1.05 * 1.5 =
    // 1.575.
    if (root)
        object()->scale = Vec2{1, 1} * (*basicScale / 100 * root->size.y / *basicHeight);
}
COMPONENT(BgSpineUpdater);

// ---- offered, but nothing calls them

void SpineAnimationHandler::created() {
    if (useCoolTime)
        budget.emplace(maxTime, false);
}
void SpineAnimationHandler::SetIdle() { Figure(object()).play("idle", true); }
void SpineAnimationHandler::SetNormal() { Figure(object()).play("normal", true); }
void SpineAnimationHandler::SetAnimation() { Figure(object()).play("animation", true); }
void SpineAnimationHandler::Click() {
    if (budget && !budget->take())
        return;
    const Figure figure(object());
    figure.play("idle2");
    figure.queue("idle", true);
}
COMPONENT(SpineAnimationHandler);

void SpineDepth::DepthSpine(Object &objSpine, int Depth, Vec2 scale, int order) {
    objSpine.scale = scale;
    Panel(&objSpine).set_order(order);
    DepthSpineParent(objSpine, Depth);
}

void SpineDepth::DepthSpineParent(Object &objSpine, int Depth) {
    objSpine.set_active(true);
    SetUISpine(objSpine, Depth);
}

void SpineDepth::SetUISpine(Object &spineObj, int _rendQ) {
    if (spineObj.get<ClipSet>())
        Panel(&spineObj).set_depth(_rendQ);
}
