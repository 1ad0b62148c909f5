/*
 * Turns an amount into stacks of chips and shows them as a row of sprites that can also fly over
 * the canvas. chip_stacks does the arithmetic, SetBettingGold keeps its answer in wanted, and draw
 * paints what is in shown. For a pot the two may differ, and GoldStack then brings shown up to
 * wanted. A new amount stops both the growing and the flight, so fly sets its amount first and
 * starts its tween afterwards.
 */
#include "games/xito/shows/betting_gold.hpp"
#include "anim/curve.hpp"
#include "games/pokercommon/money_pad.hpp"
#include <fmt/format.h>

COMPONENT(PF_BETTING_GOLD_04);

static constexpr size_t most_stacks = 14;
static constexpr int full_stack = 10;
static constexpr int64_t billion = 1'000'000'000;
static constexpr float stack_step = 20, back_row = 18;
static constexpr double chip_seconds = .05;

// Each billion is a full stack of ten: 2,300,000,000 gives two of them and then a stack of three.
// Pairing worth with place this way needs highest_chip_place to be 8.
static std::vector<ChipStack> stacks_of_billions(int64_t money) {
    std::vector<ChipStack> stacks(std::min<size_t>(money / billion, most_stacks), {highest_chip_place, full_stack});
    // With seven full stacks only seven are left, so the figures stop at place 2 and the tens and
    // units are not shown.
    const int lowest = std::max(0, highest_chip_place + 1 - int(most_stacks - stacks.size()));
    int64_t worth = billion / 10;
    for (int place = highest_chip_place; place >= lowest; place--, worth /= 10)
        if (const int figure = int(money / worth % 10))
            stacks.push_back({place, figure});
    return stacks;
}

std::vector<ChipStack> chip_stacks(int64_t money) {
    if (money >= billion)
        return stacks_of_billions(money);
    std::vector<ChipStack> stacks;
    int place = 0, figure = 0;
    for (; money >= 10; money /= 10, place++)
        if ((figure = int(money % 10)) > 0)
            stacks.push_back({place, figure});
    if (money < 1)
        return stacks;
    // 500 becomes two stacks of ten tens and one of three hundreds. 100 stays a single chip,
    // because one must be left at the top.
    const int changed = place == 0 ? 0 : std::min(int(money) - 1, figure == 9 ? 1 : 2);
    stacks.insert(stacks.end(), changed, {place - 1, full_stack});
    stacks.push_back({place, int(money) - changed});
    return stacks;
}

void PF_BETTING_GOLD_04::created() {
    while (m_sprGold.size() < most_stacks)
        m_sprGold.emplace_back(stack.clone(*object(), std::to_string(m_sprGold.size())).children().front().get());
    draw();
}

void PF_BETTING_GOLD_04::draw() const {
    for (size_t i = 0; i < m_sprGold.size(); i++) {
        const Sprite &sprite = m_sprGold[i];
        sprite.set_active(i < shown.size() && shown[i].count > 0);
        if (!sprite->active())
            continue;
        const bool behind = i % 2;
        sprite.set_sprite(stack_sprite(shown[i].place, shown[i].count));
        sprite->position = {(float(shown.size() - 1) / 2 - float(i)) * stack_step, behind ? back_row : 0};
        sprite->depth = !behind;
    }
}

void PF_BETTING_GOLD_04::SetBettingGold(int64_t nMoney, bool bPot) {
    growing.stop();
    flight.stop();
    object()->color.a = 1;
    wanted = chip_stacks(nMoney);
    shown.resize(wanted.size());
    for (size_t i = 0; i < wanted.size(); i++) {
        // Places share a unit in threes, 0 to 2, 3 to 5 and so on. Within its unit a stack grows
        // on from its old count, otherwise from nothing.
        const bool same_unit = shown[i].place / 3 == wanted[i].place / 3;
        shown[i] = {wanted[i].place, !bPot ? wanted[i].count : same_unit ? shown[i].count : 0};
    }
    draw();
    if (shown != wanted)
        growing = start(GoldStack());
}

Routine PF_BETTING_GOLD_04::GoldStack() {
    while (shown != wanted) {
        co_await seconds(chip_seconds);
        for (size_t i = 0; i < shown.size(); i++)
            shown[i].count += std::clamp(wanted[i].count - shown[i].count, -1, 1);
        draw();
    }
}

void PF_BETTING_GOLD_04::fly(int64_t nMoney, Vec2 from, Vec2 to, double seconds, float opaque, float last_alpha) {
    SetBettingGold(nMoney);
    Object &chips = *object();
    const auto move = [&chips, opaque, last_alpha, start = beside(chips, from), end = beside(chips, to)](float share) {
        chips.position = lerp(start, end, share);
        // `opaque` must be below 1. With .75 and a last alpha of 0, the chips are at half alpha
        // after .875 of the way.
        chips.color.a = lerp(1.f, last_alpha, std::max(share - opaque, 0.f) / (1 - opaque));
    };
    move(0);
    flight = Tween(tweens().add(
        chips, {.seconds = seconds, .ease = Ease::linear, .done = {this, &PF_BETTING_GOLD_04::Clear}}, move));
}
