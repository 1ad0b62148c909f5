#include "minigames/snail/colour.hpp"
#include "engine/draw/text_colors.hpp"
#include "ui/money/money_count.hpp"
#include <fmt/format.h>

COMPONENT(SnailColour);

void SnailColour::SetRate(double percent) { rate.set_text(fmt::format("{:.2f}%", percent)); }

void SnailColour::SetOwnBet(int64_t bet) {
    own = bet;
    StringExtender::SetNumberTween(ownLabel, own, .4);
    ownLabel.set_color(HasOwnBet() ? Color::hex(0x7FE0B2) : text_color::soft);
}

void SnailColour::Lead(bool leads) {
    if (leads && !aura->active())
        replay(FirstChange);
    aura.set_active(leads);
    rays.set_active(leads);
}

void SnailColour::Clear() {
    SetTotal(0);
    SetRate(0);
    SetOwnBet(0);
    counted = false;
    Lead(false);
    Dim(false);
}

Color SnailColour::Ink() const {
    return Color::hex(*position == BetPosition::RED ? 0x641511 : *position == BetPosition::BLUE ? 0x114064 : 0x794004);
}
