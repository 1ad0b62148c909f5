#include "games/domino/chat_box.hpp"
#include <fmt/ranges.h>

COMPONENT(PanCBox_07);

static constexpr size_t most_lines = 5;
static constexpr double stays = 4;
static constexpr float pointer_inset = 20, pointer_reach = 14;

void PanCBox_07::EnableBox(bool onOff) {
    cancel(this, &PanCBox_07::EnableBox);
    if (!std::exchange(activeMode, onOff))
        showMsg.clear();
    if (onOff)
        after(this, stays, &PanCBox_07::EnableBox, false);
    else
        balloon->Hide();
}

void PanCBox_07::AddMsg(const std::string &msg) {
    if (!activeMode)
        return;
    if (showMsg.size() == most_lines)
        showMsg.pop_front();
    showMsg.push_back(msg);
    balloon->Say(fmt::format("{}", fmt::join(showMsg, "\n")));
    place_pointer();
    EnableBox(true);
}

void PanCBox_07::SetPointVector(bool leftVec) {
    leftPoint = leftVec;
    object()->pivot.x = !leftVec;
}

void PanCBox_07::SetStepPoint(int step) {
    if (step >= 0 && step <= 2)
        stepPoint = step;
}

void PanCBox_07::place_pointer() {
    const Rect box = object()->rect();
    const float side = leftPoint ? -1 : 1;
    BoxPoint->scale.x = -side;
    BoxPoint->position = {box.x + box.w / 2 + side * (box.w / 2 + pointer_reach),
                          box.y + lerp(box.h - pointer_inset, pointer_inset, float(stepPoint) / 2)};
}
