/*
 * Adds signs, dots and units to the texts of short_money() and GetSeptString().
 */
#include "games/common/show/money_texts.hpp"

// Only the absolute value reaches short_money(), so the sign is put in front here.
std::string gain_money(int64_t amount) { return (amount < 0 ? "-" : "") + short_money(std::abs(amount)); }

std::string plus_gain_money(int64_t amount) { return (amount > 0 ? "+" : "") + gain_money(amount); }

std::string with_dots(std::string text) {
    std::ranges::replace(text, ',', '.');
    return text;
}

std::string dotted_gain(int64_t amount) { return with_dots(plus_gain_money(amount)); }

std::string GetRoomAnti(int64_t ante) {
    std::string text = short_money(ante);
    // The space goes in before the last character: 2,500K becomes 2,500 K.
    return text.ends_with('K') ? text.insert(text.size() - 1, " ") : text + " G";
}

std::string MoneyTostrComma(int64_t money) {
    return money < 0 ? std::to_string(money) : cGlobalFunctions::GetSeptString(money);
}
