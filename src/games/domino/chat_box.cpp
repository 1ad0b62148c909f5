#include "games/domino/chat_box.hpp"
#include <fmt/ranges.h>

COMPONENT(PanCBox_07);

static constexpr size_t most_lines = 5;
static constexpr double stays = 4;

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
    EnableBox(true);
}

void PanCBox_07::SetPointVector(bool leftVec) {
    object()->pivot.x = !leftVec;
    if (auto *frame = dynamic_cast<SpriteLook *>(object()->look.get()))
        frame->flip = !leftVec;
}
