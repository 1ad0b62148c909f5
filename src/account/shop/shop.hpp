#pragma once
#include "account/panel.hpp"
#include "account/shop/goods.hpp"

// The shop: gold for silver (purchase_dialogs.hpp) or for real money (iap_manager.hpp), as the lobby server lists it.
class PANEL_Shop final : public AccountPanel {
  public:
    static inline Weak<PANEL_Shop> Instance;

    void Show(const R_00_SHOW_SHOP &);
    void SetList(__GOODSTYPE, const List<st00_GOODSDATA01> &);
    void UpdateMoneyInfo(int64_t lGold);
    void OnItemGoldClick(const st00_GOODSDATA01 &);
    void OnClose() override;
    void update() override;

    // ---- offered, but nothing calls them
    // For a store that reports by itself how a purchase has ended, and whether one is still open
    void EndPurchase(bool bSuccess);
    void DoneCheckUncompletedPurchase(bool bSuccess, bool bCheckResult);
    void DoneCheckUncompletedPurchaseForOnItmeClick(bool bSuccess, bool bCheckResult);
    void TestInitProduct(); // the next empty list registers the store's test products

  private:
    __GOODSTYPE _eType = __GOODSTYPE::INAPP;
    std::string _strSilverURL;
    st00_GOODSDATA01 _infoSelectItem;
    std::vector<std::string> productlistInfo;

    Label m_lbGold{this, "frame/mine/money"};
    Button m_btnTab{this, "frame/silver", &PANEL_Shop::OnSilver};
    Widget m_btnReTry{this, "frame/retry"};
    Ref<GoodsList> goods{this, "frame/list"};

    void OnSilver();
};
