// Offered, but nothing calls it.
#include "games/xito/measures.hpp"
#include <fmt/format.h>

std::string_view GetBTNSprName(int place) {
    constexpr std::string_view names[] = {"BTN_FOLD", "BTN_BET",  "BTN_RAISE", "BTN_RAISE",
                                          "BTN_CALL", "BTN_CALL", "BTN_RAISE", "BTN_RAISE"};
    return size_t(place) < std::size(names) ? names[place] : "";
}

Vec2 GetOpenCardPos(int max, Vec2 seat, int dummyCnt, int order) {
    constexpr float step = 30;
    if (max != 10 || dummyCnt < 2 || dummyCnt > 3)
        return {};
    return seat + Vec2{step * (float(order) - float(dummyCnt + 1) / 2), 0};
}

float RoundSquare_04::width(float timerPer) const {
    const float from_side = 1 - std::abs(8 * std::fmod(timerPer, .25f) - 1);
    return std::min(2 * std::trunc(std::hypot(fRadius, from_side * fRadius)), std::trunc(fMaxWidth));
}

std::string MoneyTostr(int64_t money) {
    constexpr std::pair<int64_t, char> units[] = {{1'000'000'000, 'B'}, {1'000'000, 'M'}, {1'000, 'K'}};
    for (const auto &[worth, letter] : units)
        if (const int64_t tenths = std::abs(money / (worth / 10)); tenths >= 10)
            return fmt::format("{}{}.{}{}", money < 0 ? "-" : "", MoneyTostrComma(tenths / 10), tenths % 10, letter);
    return std::to_string(money);
}
