/*
 * Shows the player's saved gold and two deals, before and after the bonus, when the lobby server
 * sends the offer. Show stores the message, fills the popup and then has the store prepare the one
 * product it names; OnOK buys by that same code.
 */
#include "account/shop/save_money.hpp"
#include "account/shop/iap_manager.hpp"
#include "account/shop/purchase_dialogs.hpp"
#include "ui/loading.hpp"
#include "ui/money/money_count.hpp"

COMPONENT(PANEL_SaveMoney);

void PANEL_SaveMoney::Show(const R_00_SHOW_MYFEEBUY01 &info) {
    using enum LTEXTUIIDX;
    _info = info;
    m_lbNickname.set_text(info.szNICK);
    m_lbGold.set_text(short_money(info.nMYMONEY.value()));
    m_lbMsg2.set_text(
        text_with(LTEXTUI::get(T_SAVEMONEY_MSG2), "@money", cGlobalFunctions::GetSeptString(info.nMAXMONEY.value())));

    // Both deals carry the same price; they differ in the gold and the label.
    for (Deal &deal : deals)
        deal.price.set_text(cGlobalFunctions::GetMoneyStringForDollar(info.nDIAMONDSILVER.value()));
    deals[BEFORE].sale.set_text(LTEXTUI::get(M_SAVEMONEYBEFORESALE));
    deals[BEFORE].gold.set_text(short_money(info.nRECGOLD.value()));
    deals[AFTER].sale.set_text(
        text_with(LTEXTUI::get(M_SAVEMONEYAFTERSALE), "@bonus", std::to_string(info.nBONUSMULT)));
    deals[AFTER].gold.set_text(short_money(info.nRECGOLDBONUS.value()));
    m_btnBuy.set_enabled(info.nBTN_BUY == 1);

    PopupPanel::Show(true);
    // BuyProductID asks the store for a price and buys nothing without one, so the code is
    // announced here, before OnOK uses it.
    IAPManager_UI::get().InitializePurchasing({info.szGOODSCODE});
}

void PANEL_SaveMoney::OnOK() { IAPManager_UI::get().BuyProductID(_info.szGOODSCODE); }

static constexpr auto _rec_SaveMoneyPopUp = pass_to<&PANEL_SaveMoney::Show>;

static const LobbyHandlers offer{_rec_SaveMoneyPopUp};

// ---- offered, but nothing calls them

void PANEL_SaveMoney::SaveMoneyInit(bool bSuccess) {
    PANEL_Loading::StopLoading();
    OnClose();
    if (!bSuccess)
        return cSocketProcess::req_ShopInfo();
    // As CREDIT the goods pass CheckPossibleBuy without a look at the player's silver.
    tell(&PANEL_QuestionPurchase::Show, st00_GOODSDATA01{.szITEMCODE = _info.szGOODSCODE,
                                                         .szSPRITENAME = "SAVE_ITEM2",
                                                         .nDIAMONDTYPE = int(__DIAMONDTYPE::CREDIT),
                                                         .nRECVALUE = _info.nRECGOLDBONUS,
                                                         .nDIAMONDVALUE = _info.nDIAMONDSILVER});
}
