#include "games/tienlensolo/ante.hpp"
#include "core/global_functions.hpp"
#include "games/common/show/money_texts.hpp"
#include <algorithm>

std::string ANTE_02::int_2_char(int64_t nNumber, bool bPlus) {
    const std::string text = with_dots(cGlobalFunctions::GetSeptString(std::abs(nNumber)));
    return (nNumber < 0 ? "-" : bPlus ? "+" : "") + text;
}

// ---- offered, but nothing calls them

namespace {
bool admits(int64_t money, int64_t min, int64_t max) { return (min == 1 || money >= min) && (max == 1 || money < max); }
} // namespace

void ANTE_02::Add(int nLv, int64_t nMoney, int64_t nMIN, int64_t nMAX, int nIDX, int nAnteX, bool bDef) {
    _nIDX++;
    auto level = std::ranges::find(_mpANTE, nLv, &_ANTE_MAP_02::nLv);
    if (level == _mpANTE.end())
        level = _mpANTE.insert(level, {nLv, {}});
    level->_lANTE.push_back({.nIDX = nIDX ? nIDX : _nIDX,
                             .nMoney = nMoney,
                             .nMIN = nMIN,
                             .nMAX = nMAX,
                             .nAnteX = nAnteX,
                             .bDefault = bDef,
                             .szANTE = int_2_char(nMoney)});
}

void ANTE_02::set_ChLevel_Limit(int nLv, int64_t nMIN, int64_t nMAX) {
    for (_ANTE_MAP_02 &level : _mpANTE)
        if (level.nLv == nLv)
            for (_ANTE_02 &ante : level._lANTE) {
                ante.nCH_MIN = nMIN;
                ante.nCH_MAX = nMAX;
            }
}

void ANTE_02::clear() {
    _mpANTE.clear();
    _nIDX = 0;
}

const std::vector<_ANTE_02> &ANTE_02::find_Ante(int nLv) const {
    static const std::vector<_ANTE_02> none;
    auto level = std::ranges::find(_mpANTE, nLv, &_ANTE_MAP_02::nLv);
    return level == _mpANTE.end() ? none : level->_lANTE;
}

const _ANTE_02 *ANTE_02::get_info(int64_t nAnte, int nLv) const {
    const auto &antes = find_Ante(nLv);
    auto ante = std::ranges::find(antes, nAnte, &_ANTE_02::nMoney);
    return ante == antes.end() ? nullptr : &*ante;
}

int ANTE_02::get_index(int64_t nAnte, int nLv) const {
    for (const _ANTE_MAP_02 &level : _mpANTE)
        if (nLv == -1 || nLv == level.nLv)
            if (const _ANTE_02 *ante = get_info(nAnte, level.nLv))
                return ante - level._lANTE.data();
    return -1;
}

int ANTE_02::get_IDX(int64_t nAnte, int nLv) const {
    for (const _ANTE_MAP_02 &level : _mpANTE)
        if (const _ANTE_02 *ante = get_info(nAnte, level.nLv); ante && (nLv == -1 || nLv == level.nLv))
            return ante->nIDX;
    return -1;
}

int ANTE_02::check_Ante_char(int nLv, const std::string &pMoney) const {
    const auto &antes = find_Ante(nLv);
    const auto ante = std::ranges::find(antes, pMoney, &_ANTE_02::szANTE);
    return ante == antes.end() ? 0 : ante - antes.begin();
}

int64_t ANTE_02::get_Default(int nLv) const {
    for (const _ANTE_02 &ante : find_Ante(nLv))
        if (ante.bDefault)
            return ante.nMoney;
    return 0;
}

int64_t ANTE_02::GetLimitAnti(int nLv) const {
    int64_t lowest = 0;
    for (const _ANTE_02 &ante : find_Ante(nLv))
        if (lowest == 0 || ante.nMIN < lowest)
            lowest = ante.nMIN;
    return lowest;
}

bool ANTE_02::check_entry(int64_t nMoney, int64_t nAnte, int nLv) const {
    const _ANTE_02 *ante = get_info(nAnte, nLv);
    return ante && admits(nMoney, ante->nMIN, ante->nMAX);
}

bool ANTE_02::check_entry_chlevel(int64_t nMoney, int nLv) const {
    const auto &antes = find_Ante(nLv);
    return !antes.empty() && admits(nMoney, antes[0].nCH_MIN, antes[0].nCH_MAX);
}

bool ANTE_02::is_AnteX(int nLv, int64_t nAnte, int nMulti) const {
    return (nMulti == 2 || nMulti == 3 || nMulti == 5) &&
           std::ranges::any_of(find_Ante(nLv),
                               [&](const _ANTE_02 &ante) { return ante.nMoney == nAnte && ante.nAnteX == nMulti; });
}
