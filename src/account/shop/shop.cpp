/*
 * Runs the shop popup from lobby messages: one opens it with the player's gold, others fill its
 * list. SetList keeps the kind of goods and announces their codes to the purchase manager, and a
 * later click depends on both: local goods go to the question popup, in-app goods to the store.
 * Lists count only while the shop is open, so the message that opens it has to come first.
 */
#include "account/shop/shop.hpp"
#include "account/shop/iap_manager.hpp"
#include "account/shop/purchase_dialogs.hpp"
#include "chat/vietnam.hpp"
#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "hub/menu_button.hpp"
#include "hub/own_box.hpp"
#include "hub/panel_hooks.hpp"
#include "ui/dialogs/message_box.hpp"
#include "ui/loading.hpp"
#include "ui/money/money_count.hpp"
#include "web/java_call_test.hpp"
#include <ctime>
#include <fmt/format.h>

COMPONENT(PANEL_Shop);

using g = cGlobalInfos;

void PANEL_Shop::Show(const R_00_SHOW_SHOP &info) {
    _strSilverURL = info.szSILVER_URL;
    UpdateMoneyInfo(info.nGAMEMONEY.value());
    m_btnReTry.set_active(false);
    // A value above DISABLE leaves the button as it was.
    if (info.nBTN_SILVER <= int(__BTNSTATE::DISABLE))
        set_state(m_btnTab, info.nBTN_SILVER);
    PopupPanel::Show(true);
}

void PANEL_Shop::UpdateMoneyInfo(int64_t lGold) { m_lbGold.set_text(short_money(lGold)); }

void PANEL_Shop::SetList(__GOODSTYPE type, const List<st00_GOODSDATA01> &listInfos) {
    _eType = type;
    goods->Fill(listInfos);
    // An empty list keeps the last codes, so the store is initialised again with those.
    if (!listInfos.empty())
        productlistInfo.clear();
    for (const auto &one : listInfos)
        productlistInfo.push_back(one.szITEMCODE);
    if (!productlistInfo.empty())
        IAPManager_UI::get().InitializePurchasing(productlistInfo);
}

void PANEL_Shop::OnItemGoldClick(const st00_GOODSDATA01 &info) {
    _infoSelectItem = info;
    if (_eType == __GOODSTYPE::LOCAL)
        tell(&PANEL_QuestionPurchase::Show, info);
    else if (_eType == __GOODSTYPE::INAPP)
        IAPManager_UI::get().BuyProductID(info.szITEMCODE);
}

void PANEL_Shop::OnSilver() {
    if (g::IsPlatformMobile())
        JavaCallTest::JavaOpenWeb(_strSilverURL);
    else
        JavaCallTest::JavaOpenWebIntent(_strSilverURL);
}

void PANEL_Shop::OnClose() {
    goods->ClearList();
    AccountPanel::OnClose();
}

void PANEL_Shop::update() {
    if (pointer().pressed)
        cVietnam::Instance.ChatClear();
}

// ---- the lobby server

static bool first_recommendation_today() {
    const std::time_t now = std::time(nullptr);
    const std::tm day = *std::localtime(&now);
    const std::string key = fmt::format("{}{}{}", day.tm_year + 1900, day.tm_mon + 1, day.tm_mday);
    // The day is recorded on the first call, so asking uses it up: a second call on the same day
    // returns false.
    if (Config::getString(CONFIGIDX::REC_SHOP_RECOMMEND) == key)
        return false;
    Config::setString(CONFIGIDX::REC_SHOP_RECOMMEND, key);
    return true;
}

static void _rec_ShowShop(const R_00_SHOW_SHOP &message) {
    // Remembered even when the shop then stays closed.
    OwnBox::RememberAssets(message.nGAMEMONEY, message.nSILVER);
    // The order matters: a message with nRECOMMEND 0 opens the shop without reaching the day
    // check, and so does not use up the day's recommendation.
    if (message.nRECOMMEND == 0 || first_recommendation_today())
        tell(&PANEL_Shop::Show, message);
}

static void _rec_UpdateShopList(const R_00_REF_GOODSLIST01 &message) {
    if (auto *shop = if_open<PANEL_Shop>())
        shop->SetList(__GOODSTYPE(message.nGOODSTYPE), message.lGOODSLIST);
}

static void _rec_InAppInfo(const R_00_SHOW_INAPPGOODSLIST01 &message) {
    // Passed on as an ordinary list of kind INAPP, so both messages share one path.
    _rec_UpdateShopList({int(__GOODSTYPE::INAPP), message.lGOODSLIST});
}

static const LobbyHandlers shop{_rec_ShowShop, _rec_UpdateShopList, _rec_InAppInfo};

// The lambda runs once during static initialisation to set the hook; the bool is there only to
// make that call happen.
static const bool installed = [] {
    panel_hooks.money_refreshed = [](int64_t gold) { tell(&PANEL_Shop::UpdateMoneyInfo, gold); };
    return true;
}();

// ---- offered, but nothing calls them

void PANEL_Shop::EndPurchase(bool bSuccess) {
    if (bSuccess)
        cSocketProcess::req_RefreshMoney();
}

void PANEL_Shop::DoneCheckUncompletedPurchase(bool bSuccess, bool bCheckResult) {
    PANEL_Loading::StopLoading();
    // On failure the retry button keeps its state.
    if (bSuccess)
        m_btnReTry.set_active(bCheckResult);
}

void PANEL_Shop::DoneCheckUncompletedPurchaseForOnItmeClick(bool bSuccess, bool bCheckResult) {
    PANEL_Loading::StopLoading();
    if (bSuccess && bCheckResult)
        PANEL_MessageBox::Show(MESSAGE_WINDOW_TYPE::CLOSE, "", LTEXTUI::get(LTEXTUIIDX::IAP_FAILED_PURCHASE));
    else if (bSuccess)
        tell(&PANEL_QuestionPurchase::Show, _infoSelectItem);
}

void PANEL_Shop::TestInitProduct() {
    constexpr int test_products = 9;
    productlistInfo.clear();
    // Gives c1gold00ac to c1gold08ac.
    for (int i = 0; i < test_products; i++)
        productlistInfo.push_back(fmt::format("c1gold0{}ac", i));
}
