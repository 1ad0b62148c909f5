#pragma once
#include <cstdint>
#include <string>

// The money texts of the poker tables. Unlike the client's other texts they group digits with dots.
struct PokerMoney {
    static std::string GetSeptString(int64_t lMoney);      // 1.234.567; "" below 0
    static std::string GetGameMoneyString(int64_t lMoney); // 999.999 G, 1.000 K; 0 below 1
    // bConvertK: 1.234K from a million on. bConvetG: " G" behind a figure below a million.
    static std::string GetMoneyString(int64_t money, bool bConvertK = true, bool bConvetG = false);
    static std::string short_text(int64_t money) { return GetMoneyString(money); } // for whatever takes a text function

    // For an amount that a tap will spend: the client's usual text, but in full where its "K" would hide a rest.
    static std::string exact_text(int64_t money);
    static std::string exact_short_text(int64_t money) { return GetMoneyString(money, money % 1000 == 0); } // with dots
};
