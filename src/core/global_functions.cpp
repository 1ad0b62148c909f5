#include "core/global_functions.hpp"
#include <fmt/format.h>

std::string cGlobalFunctions::GetSeptString(int64_t lMoney) {
    if (lMoney < 0)
        return "";
    std::string digits = std::to_string(lMoney);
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
    int64_t thousands = std::abs(lMoney / 1000);
    return (lMoney < 0 ? "-" : "") +
           (thousands < 100 ? GetSeptString(std::abs(lMoney)) : GetSeptString(thousands) + "K");
}

std::string cGlobalFunctions::GetMoneyStringForDollar(int64_t lMoney) { return GetSeptString(lMoney / 100) + " VND"; }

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

std::string cGlobalFunctions::GetObjectNumberToFormString(int no) { return fmt::format("{:07}", no); }
