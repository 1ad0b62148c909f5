#include "anim/figures.hpp"
#include "engine/clip.hpp"
#include "engine/stage.hpp"

TapBudget::TapBudget(float most, bool full) : most(most), left(full ? most : 0), counted(stage().now) {}

bool TapBudget::take() {
    const double now = stage().now;
    left = std::min(most, left + float(now - counted));
    counted = now;
    if (now < blocked)
        return false;
    if (--left >= 0)
        return true;
    blocked = now + most;
    return false;
}

void SpineAnimationHandler::created() {
    if (useCoolTime)
        budget.emplace(maxTime, false);
}
void SpineAnimationHandler::SetIdle() { play_clip(*object(), "idle", {.loop = true}); }
void SpineAnimationHandler::SetNormal() { play_clip(*object(), "normal", {.loop = true}); }
void SpineAnimationHandler::SetAnimation() { play_clip(*object(), "animation", {.loop = true}); }
void SpineAnimationHandler::Click() {
    if (budget && !budget->take())
        return;
    play_clip(*object(), "idle2");
    queue_clip(*object(), "idle", {.loop = true});
}
COMPONENT(SpineAnimationHandler);
