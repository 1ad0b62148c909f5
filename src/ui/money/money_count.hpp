#pragma once
#include "core/global_functions.hpp"
#include "engine/motion/tween.hpp"
#include "engine/widgets/widgets.hpp"

inline std::string short_money(int64_t money) { return cGlobalFunctions::GetMoneyString(true, money); } // 2,500K

// What a roll shows on its way; at the share 1 it is exactly `to`.
int64_t rolled(int64_t from, int64_t to, float share);

// A label that counts to an amount. A new count ends the one before it; a hidden label counts on.
//   count_money(m_lbMoney, l_money, l_money + won, {.seconds = .3});
Tween count_money(Label, int64_t from, int64_t to, TweenOptions = {}, std::string (*text)(int64_t) = short_money);

// Full amounts, 2,500,000, in labels.
class StringExtender {
  public:
    static void SetNumber(Label, int64_t number);
    static void SetNumberTween(Label, int64_t target, double time); // from the amount that it shows
    static int64_t ToLongNumber(std::string target);
};
