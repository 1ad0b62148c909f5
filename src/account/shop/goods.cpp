/*
 * Turns one goods record into the texts, colour and picture of a shop tile. An empty string from
 * price_text marks a price of unknown kind, and ItemSetting then leaves the gold amounts blank
 * too. A click on the tile or its pay button hands the record to the shop panel, which picks the
 * way to buy.
 */
#include "account/shop/goods.hpp"
#include "account/shop/shop.hpp"
#include "engine/scene/stage.hpp"
#include "ui/money/money_count.hpp"
#include <fmt/format.h>

COMPONENT(GoodsList);

static constexpr const char *tiles[] = {"tile-blue", "tile-blue",   "tile-teal",
                                        "tile-teal", "tile-violet", "tile-plum"}; // by place
// Also caps the number in the gold pictures: place 0 gives gold-1, place 5 and those after it give
// gold-6.
static constexpr int last_look = std::size(tiles) - 1;
static constexpr Color silver_green = Color::hex(0xA1EE79);

std::string price_text(const st00_GOODSDATA01 &goods) {
    const int64_t price = goods.nDIAMONDVALUE.value();
    if (goods.nDIAMONDTYPE == __DIAMONDTYPE::CREDIT)
        return cGlobalFunctions::GetMoneyStringForDollar(price);
    return goods.nDIAMONDTYPE == __DIAMONDTYPE::SILVER ? short_money(price) + " C" : "";
}

std::string bonus_text(int nBONUSPER) {
    // Hundredths of a percent come in and are cut to tenths: 1050 gives +10.5%, 1005 gives +10%.
    const int tenths = std::abs(nBONUSPER % 100) / 10;
    return fmt::format("{} +{}{}%", LTEXTUI::get(LTEXTUIIDX::T_BONUS), nBONUSPER / 100,
                       tenths > 0 ? fmt::format(".{}", tenths) : "");
}

void show_goods(const Sprite &picture, const st00_GOODSDATA01 &goods, int place) {
    const bool known = stage().atlases && stage().atlases->has(goods.szSPRITENAME);
    picture.set_sprite(known ? goods.szSPRITENAME : fmt::format("gold-{}", std::min(place, last_look) + 1));
}

void ItemGold::ItemSetting() {
    const std::string price = price_text(_info);
    const bool bonus = _info.nONBONUS == 1 && _info.nBONUSPER > 0;
    tile.set_look(tiles[std::min(place, last_look)]);
    show_goods(m_sprIcon, _info, place);
    m_sprSalePad.set_active(bonus);
    m_lbSale.set_text(bonus_text(_info.nBONUSPER));
    m_lbBasicMoney.set_text(bonus && !price.empty() ? "+ " + short_money(_info.nBASICVALUE.value()) : "");
    m_objReceiveMoney.set_text(price.empty() ? "" : short_money(_info.nRECVALUE.value()));
    m_lbPay.set_text(price);
    m_lbPay.set_color(_info.nDIAMONDTYPE == __DIAMONDTYPE::SILVER ? silver_green : Color{});
}

void ItemGold::OnItemClick() { tell(&PANEL_Shop::OnItemGoldClick, _info); }
