/*
 * Shows one amount in digit sprites, either at once or by rolling to it. SetNumber() keeps the
 * target in _nData, Rolling() puts a value on the screen and notes it in nowData, and RollNumber()
 * runs from nowData to _nData. Opacity has two states: while the look's alphas are empty one value
 * holds for the whole number, and once a single character has faded each has its own.
 */
#include "ui/money/image_number.hpp"
#include "ui/money/money_count.hpp"

COMPONENT(ImageNumber);

static constexpr size_t most_characters = 27; // of any amount, with its sign
static constexpr const char *character_fade = "character";

void ImageNumber::created() { startPos = object()->position; }

// The cast is to a reference: a look of another type throws std::bad_cast.
DigitsLook &ImageNumber::look() const { return dynamic_cast<DigitsLook &>(*object()->look); }

void ImageNumber::InitImageNumber(bool UseWinLose, UNIT_TYPE unit, NUMBER_TYPE type) {
    bWinlose = UseWinLose;
    unitType = unit;
    numberType = type;
}

void ImageNumber::Rolling(int64_t n) {
    nowData = n;
    const int64_t amount = std::abs(n);
    // Zero gets no sign but takes the gain sprites. Without bWinlose a loss is told only by its
    // sprites.
    const char *sign = !bWinlose || !n ? "" : n > 0 ? "+" : "-";
    m_digits.set_sprites(n < 0 ? *LoseImgName : *WinImgName);
    m_digits.set_text(sign + (numberType == NUMBER_TYPE::NO_DICISION
                                  ? std::to_string(amount)
                                  : cGlobalFunctions::GetMoneyString(unitType == UNIT_TYPE::ONLY_K, amount)));
}

void ImageNumber::SetNumber(int64_t data, bool bSet) {
    _nData = data;
    // The old amount stays on the screen. A roll that is already running reads _nData at each
    // step, so it heads for the new one.
    if (!bSet)
        return;
    rollTween.stop();
    Rolling(data);
}

void ImageNumber::AlphaStop() {
    alphaTween.stop();
    tweens().stop(*this, character_fade);
}

void ImageNumber::SetAlpha(float alpha) {
    // Must come before the clear: a character's fade writes into alphas by index.
    AlphaStop();
    look().alphas.clear();
    m_digits.set_alpha(alpha);
}

void ImageNumber::AlphaChange(float value, double time, double delay) {
    AlphaStop();
    if (look().alphas.empty())
        alphaTween = fade_to(*object(), value, {.seconds = time, .ease = Ease::linear, .delay = delay});
    // Runs zero times while the number fades as a whole.
    for (size_t i = 0; i < look().alphas.size(); i++)
        FadeCharacter(i, value, time, delay);
}

// The index counts from the end of the text, commas included: in "+1,234K" the K is 0 and the + is
// 6.
void ImageNumber::FadeCharacter(size_t following, float value, double time, double delay) {
    if (look().alphas.empty()) { // from now on each has its own, until SetAlpha()
        alphaTween.stop();
        // Every slot starts at the opacity that the whole number has now, so this must be read
        // before that is set to 1.
        look().alphas.assign(most_characters, m_digits.alpha());
        m_digits.set_alpha(1);
    }
    const float from = look().alphas[following];
    tweens().add(*this, {.seconds = time, .ease = Ease::linear, .delay = delay, .name = character_fade},
                 [=, this](float share) { look().alphas[following] = std::lerp(from, value, share); });
}

// ---- offered, but nothing calls them

void ImageNumber::SetShift(SHIFTDIRECTION shift) {
    m_digits.set_align(shift == SHIFTDIRECTION::LEFT ? 0 : shift == SHIFTDIRECTION::RIGHT ? 1 : .5f);
}

void ImageNumber::SetSignShift(Vec2 by) { look().sign_shift = by; }

void ImageNumber::RollNumber(double time, double delay) {
    rollTween.stop();
    if (nowData == _nData)
        return;
    // What is on the screen, so a roll that was cut short goes on from where it stood.
    rolls_from = nowData;
    if (*rollType == ROLLING_TYPE::SLOT_DtU)
        rollTween =
            tween(*this, {.seconds = time * Reels(), .ease = Ease::linear, .delay = delay}, &ImageNumber::TurnReels);
    else
        rollTween = tween(*this, {.seconds = time}, &ImageNumber::Count);
}

void ImageNumber::Count(float share) { Rolling(rolled(rolls_from, _nData, share)); }

// The longer of both amounts decides: from 95 to 1200 there are four reels.
int ImageNumber::Reels() const { return int(std::to_string(std::max(std::abs(rolls_from), std::abs(_nData))).size()); }

void ImageNumber::TurnReels(float share) {
    int64_t shown = 0, place = 1;
    for (int i = 0; i < Reels(); i++, place *= 10) {
        // The whole turns are added to the target digit only, so with a count of 1 a reel from 9
        // to 0 runs from 9 to 10 and never backwards.
        const int64_t from = std::abs(rolls_from) / place % 10, to = std::abs(_nData) / place % 10 + roundCnt * 10;
        // Each reel moves in its own slice of the share. From 0 to 25 with one turn, at .75, the
        // last digit has finished at 15, shown as 5, and the other is halfway to 12, shown as 6:
        // the screen says 65.
        const float turned = std::clamp(share * float(Reels()) - float(i), 0.f, 1.f);
        shown += (from + int64_t(turned * float(to - from))) % 10 * place;
    }
    Rolling(_nData < 0 ? -shown : shown);
}

void ImageNumber::AlphaIndex(int i, float value, double time, double delay) {
    const size_t unit = m_digits.text().ends_with('K');
    // A K takes slot 0 and moves the digits up by one. The test for a negative i comes first,
    // because the sum is unsigned.
    if (i >= 0 && i + unit < most_characters)
        FadeCharacter(i + unit, value, time, delay);
}

void ImageNumber::AlphaSigns(float value, double time, double delay) {
    const std::string &text = m_digits.text();
    if (text.ends_with('K'))
        FadeCharacter(0, value, time, delay);
    if (text.starts_with('+') || text.starts_with('-'))
        FadeCharacter(text.size() - 1, value, time, delay);
}
