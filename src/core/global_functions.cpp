/*
 * Writes amounts of money with thousands separators, counts a label from one amount to another and
 * wraps text in color and bold codes. The money functions build on GetSeptString, which gives
 * nothing for a negative amount: GetMoneyString with its flag shows 0 instead, and
 * GetGameMoneyString takes the sign off and puts it in front itself.
 */
#include "core/global_functions.hpp"
#include "engine/motion/routine.hpp"
#include "engine/widgets/widgets.hpp"
#include <fmt/format.h>

std::string cGlobalFunctions::GetSeptString(int64_t lMoney) {
    if (lMoney < 0)
        return "";
    std::string digits = std::to_string(lMoney);
    // From the right, so that a new comma does not shift the places still to come: 1234567 gets
    // one at 4, then at 1. With 123 the loop starts at 0 and adds none.
    for (int at = int(digits.size()) - 3; at > 0; at -= 3)
        digits.insert(at, ",");
    return digits;
}

std::string cGlobalFunctions::GetMoneyString(bool bIsConversionUnit, int64_t lMoney) {
    if (!bIsConversionUnit)
        return GetSeptString(lMoney);
    return lMoney < 1'000'000 ? GetSeptString(std::max<int64_t>(lMoney, 0)) : GetSeptString(lMoney / 1000) + "K";
}

std::string cGlobalFunctions::GetGameMoneyString(int64_t lMoney) {
    // -123456 gives 123 and becomes -123K; -99999 gives 99 and is written in full. The rest of the
    // division is dropped, not rounded.
    int64_t thousands = std::abs(lMoney / 1000);
    return (lMoney < 0 ? "-" : "") +
           (thousands < 100 ? GetSeptString(std::abs(lMoney)) : GetSeptString(thousands) + "K");
}

std::string cGlobalFunctions::GetMoneyStringForDollar(int64_t lMoney) { return GetSeptString(lMoney / 100) + " VND"; }

Routine cGlobalFunctions::LabelDirection(Label lbLabel, int64_t nStartCount, int64_t nEndCount,
                                         bool bIsConversionUnit) {
    int64_t now = std::abs(nStartCount), step = 1;
    const int64_t end = std::abs(nEndCount), distance = std::abs(end - now);
    // Finds the first power of ten above a hundredth of the distance, up to ten million: 5000
    // gives 100, so 20 steps cover 2000 and the last line jumps to the end.
    while (step * 100 <= distance && step < 10'000'000)
        step *= 10;
    step = std::max(step, distance / 100);
    for (int i = 0; i < 20 && now != end; i++) {
        now += std::clamp(end - now, -step, step);
        lbLabel.set_text(GetMoneyString(bIsConversionUnit, now));
        co_await seconds(.01);
    }
    lbLabel.set_text(GetMoneyString(bIsConversionUnit, end));
}

void cGlobalFunctions::AddTextOption(std::string &text, std::string_view color, bool bold) {
    text = fmt::format("[{}]{}[-]", color, text);
    if (bold)
        text = "[b]" + text + "[/b]";
}

void cGlobalFunctions::AddTextOption(std::string &text, const Color &color, bool bold) {
    auto byte = [](float channel) { return int(std::clamp(channel, 0.f, 1.f) * 255); };
    bool black = color.r == 0 && color.g == 0 && color.b == 0;
    AddTextOption(
        text, black ? "FFFFFF" : fmt::format("{:02X}{:02X}{:02X}", byte(color.r), byte(color.g), byte(color.b)), bold);
}

// ---- offered, but nothing calls them

std::string cGlobalFunctions::GetObjectNumberToFormString(int no) { return fmt::format("{:07}", no); }
