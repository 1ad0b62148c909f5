#include "games/pokercommon/money_texts.hpp"
#include "core/global_functions.hpp"
#include "games/common/show/money_texts.hpp"
#include <algorithm>

static constexpr int64_t million = 1'000'000;

std::string PokerMoney::GetSeptString(int64_t lMoney) { return with_dots(cGlobalFunctions::GetSeptString(lMoney)); }

std::string PokerMoney::GetGameMoneyString(int64_t lMoney) {
    if (lMoney < 1)
        return "0";
    return lMoney < million ? GetSeptString(lMoney) + " G" : GetSeptString(lMoney / 1000) + " K";
}

std::string PokerMoney::GetMoneyString(int64_t money, bool bConvertK, bool bConvetG) {
    const bool thousands = bConvertK && money >= million;
    const int64_t figure = thousands ? money / 1000 : money;
    return GetSeptString(figure) + (thousands ? "K" : "") + (bConvetG && figure < million ? " G" : "");
}

std::string PokerMoney::exact_text(int64_t money) {
    return money % 1000 == 0 ? cGlobalFunctions::GetGameMoneyString(money) : cGlobalFunctions::GetSeptString(money);
}
