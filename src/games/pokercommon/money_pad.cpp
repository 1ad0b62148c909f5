#include "games/pokercommon/money_pad.hpp"
#include "anim/curve.hpp"
#include "core/global_functions.hpp"
#include "engine/draw/text_colors.hpp"
#include <fmt/format.h>

COMPONENT(MoneyPad);

const char *bet_tone(BetKind kind) { return std::array{"gold", "gold", "blue", "jade", "grey"}[int(kind)]; }

std::string stack_sprite(int place, int chips) {
    constexpr std::array worths{"1", "10", "100", "1K", "10K", "100K", "1M", "10M", "100M"};
    return fmt::format("stack-{}-{}", worths.at(size_t(place)), chips);
}

// The colour goes by the amount's highest figure, the height by its worth.
static std::string stack_of(int64_t amount) {
    int place = 0;
    for (; amount >= 10 && place < highest_chip_place; place++)
        amount /= 10;
    return stack_sprite(place, amount < 3 ? 2 : amount < 6 ? 3 : 4);
}

// A pad that its layout enlarges has larger letters, not stretched ones.
void MoneyPad::created() {
    const float zoom = object()->scale.x;
    static_cast<LabelLook &>(*text->look).style.size *= zoom;
    text->scale = {1 / zoom, 1 / zoom};
}

void MoneyPad::show(int64_t amount, BetKind kind) {
    object()->set_active(amount != 0);
    if (amount == 0)
        return;
    const bool loss = amount < 0;
    text.set_color(loss ? Color::hex(0x000000) : text_color::gold);
    text.set_text(cGlobalFunctions::GetGameMoneyString(amount));
    back.set_sprite(fmt::format("pad-{}", loss ? "loss" : bet_tone(kind)));
    back->size.x = std::max(text.printed().x * text->scale.x + 56, 100.f);
    mark.set_sprite(stack_of(std::abs(amount)));
    mark->position.x = 15 - back->size.x / 2;
}

void MoneyPad::fly(int64_t amount, BetKind kind, Vec2 from, Vec2 to, TweenOptions how, bool fades) {
    flight.finish();
    show(amount, kind);
    Object &pad = *object();
    const auto move = [&pad, fades, start = beside(pad, from), end = beside(pad, to)](float share) {
        pad.position = lerp(start, end, share);
        pad.color.a = fades ? 1 - share * share : std::min(.3f + 3 * share, 1.f);
        if (share == 1)
            pad.set_active(false);
    };
    move(0);
    flight = Tween(tweens().add(pad, std::move(how), move));
}
