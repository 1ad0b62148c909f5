/*
 * Two popups around a purchase: one asks whether to buy and compares a silver price with the
 * player's silver, the other reports the gold received. Show in the question decides between the
 * buy and the charge button, so one of the two is active at a time. What a charge requests from
 * the lobby server depends on whether the shop is already open.
 */
#include "account/shop/purchase_dialogs.hpp"
#include "account/gold/get_gold.hpp"
#include "account/shop/save_money.hpp"
#include "account/shop/shop.hpp"
#include "core/global_infos.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_lobby.hpp"
#include "ui/loading.hpp"
#include "ui/money/money_count.hpp"
#include "ui/scroll_message.hpp"
#include "web/reply.hpp"

COMPONENT(PANEL_QuestionPurchase);
COMPONENT(PANEL_SuccessPurchase);

using g = cGlobalInfos;
using enum LTEXTUIIDX;

// ---- the question

void PANEL_QuestionPurchase::Show(const st00_GOODSDATA01 &info) {
    // Stored first, because CheckPossibleBuy reads _info and not the argument.
    _info = info;
    const bool payable = CheckPossibleBuy();
    SetTitle(info.nDIAMONDTYPE == __DIAMONDTYPE::SILVER ? LTEXTUI::get(TITLE_SHOP_SILVER_BUY_GOLD) : "");
    show_goods(m_sprItem, info);
    m_objMoney.set_text(short_money(info.nRECVALUE.value()));
    m_lbMoney.set_text(price_text(info));
    m_lbBuyMsg.set_text(LTEXTUI::get(payable ? M_DO_YOU_BUY : M_NEED_CHARGE));
    m_objBuy.set_active(payable);
    m_objCharge.set_active(!payable);
    PopupPanel::Show(true);
}

bool PANEL_QuestionPurchase::CheckPossibleBuy() const {
    if (_info.nDIAMONDTYPE != __DIAMONDTYPE::SILVER)
        return true;
    const int64_t price = _info.nDIAMONDVALUE.value();
    // The two scenes keep the player's silver in different records. With a price of 40, 40 silver
    // is enough and 39 is not; with no record at hand the answer is yes.
    if (g::GetSceneCode() == __SCENECODE::MAIN && g::_g_pacMainMyInfo)
        return g::_g_pacMainMyInfo->nMYSILVER.value() >= price;
    if (g::GetSceneCode() == __SCENECODE::LOBBY && g::_g_pacLobbyMyInfo)
        return g::_g_pacLobbyMyInfo->nSILVER.value() >= price;
    return true;
}

void PANEL_QuestionPurchase::OnBuy() {
    if (_info.nDIAMONDTYPE == __DIAMONDTYPE::SILVER) // neither server has a request for it
        PANEL_ScrollMessage::ShowMessage({LTEXTUI::get(IAP_FAILED_PURCHASE)});
    OnClose();
}

void PANEL_QuestionPurchase::OnCharge() {
    if (if_open<PANEL_Shop>())
        cSocketProcess::req_BronzeInfo();
    else
        cSocketProcess::req_ShopInfo();
    OnClose();
}

// ---- the success

void PANEL_SuccessPurchase::Show(const st00_GOODSDATA01 &info) {
    m_lbMessage.set_text("Success Receive" + short_money(info.nRECVALUE.value()));
    PopupPanel::Show(true);
}

void PANEL_SuccessPurchase::OnOK() {
    if (auto *offer = if_open<PANEL_SaveMoney>())
        offer->OnClose();
    // Calls the base class, because this class's own OnClose plays the gold effect and then comes
    // back to OnOK; calling that one here would never end.
    AccountPanel::OnClose();
}

void PANEL_SuccessPurchase::OnClose() {
    cGetGoldManager::PlayGetGold();
    OnOK();
}

// ---- offered, but nothing calls them

void PANEL_QuestionPurchase::ReturnBuyGoldFunc(bool bSuccess, const std::string &strReturn) {
    PANEL_Loading::StopLoading();
    const Reply answer = fields(strReturn);
    // A reply of 0 refreshes the money; another code shows the text that came with it.
    if (bSuccess && answer[0] == "0")
        cSocketProcess::req_RefreshMoney();
    else
        PANEL_ScrollMessage::ShowMessage({bSuccess ? answer[1] : LTEXTUI::get(M_CAN_NOT_JOIN_SERVER)});
    OnClose();
}
