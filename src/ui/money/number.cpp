// Offered, but nothing calls it.
#include "ui/money/number.hpp"
#include "ui/money/money_count.hpp"

namespace ui {

COMPONENT(Number);

static constexpr double fades_in = .4;

void Number::Store(int64_t data, bool bEnable) {
    rolling.stop();
    // Must be read before SetNumber(), which replaces the amount that getGold() returns.
    // NumStartAdd() counts from it.
    before = getGold();
    image->SetNumber(data, bEnable);
}

void Number::NumSet(int64_t data, bool bEnable) {
    // The format comes first, because Store() may draw the number at once.
    image->InitImageNumber(bWinlose, UNIT_TYPE::ONLY_K, NUMBER_TYPE::DEFALUT);
    Store(data, bEnable);
}

void Number::NumSetNotComma(int64_t data, bool bEnable) {
    image->InitImageNumber(false, UNIT_TYPE::NOT_USE, NUMBER_TYPE::NO_DICISION);
    Store(data, bEnable);
}

void Number::Clear() {
    Store(0, true);
    // Storing 0 has just drawn a "0", so the text is emptied after it.
    image->DestoryNumber();
    SetBg(false);
}

void Number::AlphaChange(int idx, float value, double time, double delay) {
    image->AlphaIndex(idx, value, time, delay);
    image->AlphaSigns(value, time, delay);
}

// ---- counting

void Number::NumStart(double time, double delay) { Roll(0, time, delay); }

void Number::NumStartAdd(double time, double delay) {
    // After 1000 and NumSetAdd(500) it counts from 1000 to 1500. If the amount is unchanged, even
    // the background is left as it was.
    if (before != getGold())
        Roll(before, time, delay);
}

void Number::Roll(int64_t from, double time, double delay) {
    rolling.stop();
    rolling = start(GoldRolling(from, time, delay));
}

Routine Number::GoldRolling(int64_t from, double time, double delay) {
    co_await seconds(delay);
    SetBg(true);
    // Read after the delay, so an amount that was set meanwhile counts, and before the next line
    // overwrites it with the start.
    const int64_t to = getGold();
    image->SetNumber(from, true);
    // Sets only the target. RollNumber() starts from what is shown, which is `from`, and does
    // nothing if both are equal.
    image->SetNumber(to, false);
    image->RollNumber(time);
}

void Number::LabelSet(int64_t startMoney, int64_t endMoney) {
    // The start of the last call stays, so -1 itself can't be a start.
    if (startMoney != -1)
        label_from = startMoney;
    label_to = endMoney;
}

void Number::labelRolling(Label label, double time, double delay) {
    count_money(label, label_from, label_to, {.seconds = time, .ease = Ease::linear, .delay = delay},
                cGlobalFunctions::GetSeptString);
}

// ---- moving

void Number::MoveNumber(float upDistance, std::optional<Vec2> toPos, double upTime, double downTime, double delayTime,
                        Reaction done) {
    // The routine goes first, as it waits for the tweens that the next line stops.
    moving.stop();
    stop_tweens(*object());
    moving = start(Move(upDistance, toPos, upTime, downTime, delayTime, std::move(done)));
}

Routine Number::Move(float upDistance, std::optional<Vec2> toPos, double upTime, double downTime, double delayTime,
                     Reaction done) {
    // Back to the place it was created at, before the rise is measured from there. Otherwise each
    // call would begin where the last one ended.
    image->ResetPos();
    // Not awaited: it fades in while it rises, after the same delay.
    image->AlphaChange(1, fades_in, delayTime);
    co_await until_ended(
        move_to(*object(), object()->position + Vec2{0, upDistance}, {.seconds = upTime, .delay = delayTime}));
    if (toPos)
        co_await until_ended(move_to(*object(), *toPos, {.seconds = downTime, .ease = Ease::in_quad}));
    image->AlphaChange(0, fades_in);
    // Comes as the fade-out begins, not when it has ended.
    done();
}

} // namespace ui
