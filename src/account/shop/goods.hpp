#pragma once
#include "account/row_list.hpp"
#include "engine/widgets/digits.hpp"
#include "lobbyproto/messages_shop.hpp"

// How goods are shown.

std::string price_text(const st00_GOODSDATA01 &); // "20,000 VND" or "40 C"; "" for an unknown kind of price
std::string bonus_text(int nBONUSPER);            // "Thưởng +10.5%"
// The picture that the server names, or one of ours where we have none of that name: more gold further down the list.
void show_goods(const Sprite &, const st00_GOODSDATA01 &, int place = 0);

struct ItemGold : Row<st00_GOODSDATA01> {
    Button tile{this, "tile", &ItemGold::OnItemClick}, pay{this, "pay", &ItemGold::OnItemClick};
    Sprite m_sprIcon{this, "icon"}, m_sprSalePad{this, "bonus"};
    Label m_lbPay{this, "pay/label"}, m_lbBasicMoney{this, "basic"}, m_lbSale{this, "bonus/text"};
    Digits m_objReceiveMoney{this, "gold"};

    void ItemSetting();
    void OnItemClick();
};

class GoodsList final : public RowList<ItemGold> {};
