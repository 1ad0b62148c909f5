/*
 * Carries a purchase from the store through two servers and back to the store's confirmation. The
 * panels call InitializePurchasing first and BuyProductID later; the store answers through the
 * listener methods. ProcessPurchase puts an accepted purchase in `orders`, and a single
 * WorkOffOrders coroutine takes them one by one through the lobby server's log and the web
 * server's check. An order keeps the account it arrived under, and may_go_on is asked again
 * between the steps, since the player can change scene or log out meanwhile.
 */
#include "account/shop/iap_manager.hpp"
#include "account/shop/save_money.hpp"
#include "account/shop/shop.hpp"
#include "core/global_infos.hpp"
#include "engine/device/options.hpp"
#include "engine/scene/stage.hpp"
#include "ui/dialogs/message_box.hpp"
#include "ui/loading.hpp"
#include "ui/scroll_message.hpp"
#include "web/java_call_test.hpp"
#include "web/www_manager.hpp"
#include <boost/algorithm/string/erase.hpp>
#include <fmt/format.h>

using g = cGlobalInfos;
using enum LTEXTUIIDX;

static constexpr double log_delay = 1.5, log_patience = 10; // seconds
static constexpr double check_patience = 60;                // the web server has to ask the store
static constexpr double ask_pause = 5, overlay_stays = 3;
static constexpr int most_asks = 4, quick_asks = 2;

static constexpr const char *order_prefix = "GPA.";
static constexpr const char *state_paid = "0", *state_unpaid = "4"; // of a receipt
static constexpr const char *ask_again = "1", *known_already = "2"; // answers of the check

// ---- receipts

static std::string receipt_value(const std::string &receipt, const char *key, const char *next_key) {
    constexpr const char *punctuation = "\\\":,";
    // The value is whatever stands between the two keys, so next_key has to be the one that
    // follows in the receipt. From "purchaseState":0,"purchaseToken" the part between is ":0,"
    // with its quotes, and trimming leaves 0. A missing next_key gives an empty string.
    std::string value = receipt.find(next_key) == receipt.npos ? "" : between(receipt, key, next_key);
    value.erase(value.find_last_not_of(punctuation) + 1);
    return value.erase(0, value.find_first_not_of(punctuation));
}

static std::string GetProductState(const Billing::Purchase &purchase) {
    return receipt_value(purchase.receipt, "purchaseState", "purchaseToken");
}

InappLogInfo IAPManager_UI::ConvertProductToSendingInfo(const Billing::Purchase &purchase) {
    const std::string &receipt = purchase.receipt;
    // The order number travels without its prefix, GPA.12-34 as 12-34; WebLoadingCode puts the
    // prefix back for the web server.
    return {.platform = g::_g_ePlatformCode,
            .packageName = receipt_value(receipt, "packageName", "productId"),
            .androidProductKey = receipt_value(receipt, "purchaseToken", "quantity"),
            .orderId = boost::erase_all_copy(receipt_value(receipt, "orderId", "packageName"), order_prefix),
            .productId = receipt_value(receipt, "productId", "purchaseTime")};
}

// ---- the store

IAPManager_UI &IAPManager_UI::get() {
    if (!Instance)
        stage().survivors().add("purchases").add_component<IAPManager_UI>();
    return *Instance;
}

Result<std::vector<std::string>> IAPManager_UI::InitializePurchasing(std::vector<std::string> listProductID) {
    addedProducts = std::move(listProductID);
    // A new result before the store is called, so that the caller waits for the prices of this
    // list and not for those of an earlier one.
    costList = {};
    if (Billing::store)
        Billing::store->Initialize(addedProducts, *this);
    return costList;
}

void IAPManager_UI::OnInitialized() {
    initialized = true;
    std::vector<std::string> prices;
    // A product that is not on offer is skipped, so the prices can be fewer than addedProducts and
    // their positions need not match.
    for (const std::string &product : addedProducts)
        if (auto price = Billing::store->Price(product))
            prices.push_back(std::move(*price));
    costList.set(std::move(prices));
}

void IAPManager_UI::OnInitializeFailed() { start(Report(IAP_FAILED_INITIALIZE)); }

void IAPManager_UI::BuyProductID(const std::string &productId) {
    if (!Billing::store)
        PANEL_ScrollMessage::ShowMessage({LTEXTUI::get(IAP_NOT_READY_PRODUCT)});
    else if (IsInitialized() && Billing::store->Price(productId))
        Billing::store->InitiatePurchase(productId);
}

void IAPManager_UI::OnPurchaseFailed(Billing::Failure reason) {
    start(Report(reason == Billing::Failure::CANCELLED ? IAP_CANCELLED_PURCHASE : IAP_FAILED_PURCHASE));
}

// ---- a purchase on its way

static bool CheckCurrentSceneIsMain() {
    return g::GetSceneCode() == __SCENECODE::MAIN || g::GetSceneCode() == __SCENECODE::LOBBY;
}

// At a table there is no lobby server to tell, and after a logout no session that the gold could go to.
bool IAPManager_UI::Order::may_go_on() const { return CheckCurrentSceneIsMain() && account == g::_g_strLoginID; }

void IAPManager_UI::ProcessPurchase(const Billing::Purchase &purchase) {
    // Returning here leaves the purchase unconfirmed, so the store hands it over again after a
    // later Initialize.
    if (!CheckCurrentSceneIsMain())
        return;
    if (GetProductState(purchase) == state_unpaid) {
        start(Report(IAP_FAILED_CONFIRM_RECEIPT, setting("order_history_page")));
        return;
    }
    if (std::ranges::any_of(orders, [&](const Order &order) { return order.purchase.receipt == purchase.receipt; }))
        return; // delivered again while it is under way
    orders.push_back({purchase, ConvertProductToSendingInfo(purchase), g::_g_strLoginID});
    // One entry means the queue was empty and no worker is running; with more, the running worker
    // gets to the new one by itself.
    if (orders.size() == 1)
        start(WorkOffOrders());
}

Routine IAPManager_UI::WorkOffOrders() {
    while (!orders.empty()) {
        // The order stays at the front until it is done. Taken out earlier, it would escape the
        // duplicate check in ProcessPurchase, and an empty queue would let a second worker start
        // beside this one.
        co_await SendingToServerRoutine(orders.front());
        orders.pop_front();
    }
}

Routine IAPManager_UI::SendingToServerRoutine(Order order) {
    co_await seconds(log_delay);
    if (!order.may_go_on())
        co_return;
    const Result<bool> logged = cSocketProcess::req_SaveInappLog(order.info);
    const double give_up = stage().now + log_patience;
    co_await until([logged, give_up] { return logged.ready() || stage().now >= give_up; });
    // After a timeout the report is started and not awaited, so an open message box does not hold
    // up the next order.
    if (logged.ready())
        co_await SendingToWebRoutine(order);
    else
        start(Report(IAP_CONFIRM_REQTIME_DELAYED));
}

// The number in "word('0')". Some other page with a script in it, such as a hotspot's login, has no code: "".
static std::string CodeFilter(const std::string &page) {
    const std::string code = between(page, "('", "')");
    // ('-1') gives -1 and ('abc') gives an empty string.
    return code.find_first_not_of("-0123456789") == code.npos ? code : "";
}

// The web server's code; "" where none has come.
static Download<std::string> WebLoadingCode(const InappLogInfo &info) {
    HttpRequest request =
        cWWWManager::Request(WEBURL::REQ_ANDROID_PURCHASE_CHECK, {{"orderId", order_prefix + info.orderId},
                                                                  {"package", info.packageName},
                                                                  {"productid", info.productId},
                                                                  {"product_token", info.androidProductKey},
                                                                  {"sid", g::_g_strLoginPassword},
                                                                  {"exectype", "N"}});
    // The configured time can only lengthen the wait: 30 becomes 60, 90 stays 90.
    request.seconds = std::max(check_patience, g::_g_fInappAuthTime);
    return get(std::move(request), [](const HttpReply &reply) { return reply.good ? CodeFilter(reply.text) : ""; });
}

static void show_on_overlay(LTEXTUIIDX text) {
    if (!CheckCurrentSceneIsMain())
        return;
    PANEL_Loading::EnableShow(LOADING_TYPE::MESSAGE_CIRCLE, true, LTEXTUI::get(text));
    PANEL_Loading::AutoHide(overlay_stays);
}

Routine IAPManager_UI::SendingToWebRoutine(Order order) {
    // Starts as ask_again so that the loop is entered for the first ask.
    std::string code = ask_again;
    for (int asks = 0; asks < most_asks && code == ask_again; asks++) {
        if (!order.may_go_on())
            co_return;
        const Result<std::string> answer = WebLoadingCode(order.info);
        // Asks 0 and 1 go straight to their answer; asks 2 and 3 wait five seconds first, and
        // after the fourth the loop gives up.
        if (asks >= quick_asks)
            co_await seconds(ask_pause);
        code = co_await answer;
    }
    if (code.empty() || code == ask_again) // left open, it is checked again; confirmed, its gold could be lost
        co_return show_on_overlay(IAP_FAILED_CONFIRM_RECEIPT);
    // known_already still leads to confirmation when the receipt says paid and the purchase is not
    // deferred; otherwise the purchase stays open.
    if (code == known_already && (order.purchase.deferred || GetProductState(order.purchase) != state_paid))
        co_return show_on_overlay(IAP_ALREADY_CONFIRM_RECEIPT);

    // Confirmed even if the player has left the lobby by now, as the web server has given its
    // answer; only the refresh depends on may_go_on.
    Billing::store->ConfirmPendingPurchase(order.purchase);
    if (order.may_go_on() && !order.info.productId.ends_with('g'))
        cSocketProcess::req_RefreshMoney();
    CloseAllPopup();
}

// ---- what the player is told

Routine IAPManager_UI::Report(LTEXTUIIDX text, std::string page) {
    if (!CheckCurrentSceneIsMain())
        co_return;
    PANEL_Loading::AutoHide(overlay_stays);
    const QA_ACK answer = co_await PANEL_MessageBox::Ask(MESSAGE_WINDOW_TYPE::OK, "", LTEXTUI::get(text));
    // The page needs an OK; the popups close after any answer.
    if (answer == QA_ACK::OK && !page.empty())
        JavaCallTest::JavaOpenWebIntent(page);
    CloseAllPopup();
}

void IAPManager_UI::CloseAllPopup() {
    tell(&PANEL_Shop::OnClose);
    if (auto *offer = if_open<PANEL_SaveMoney>())
        offer->OnClose();
}

// ---- offered, but nothing calls them

std::string IAPManager_UI::ToInAppLogInfoString(const InappLogInfo &info) {
    return fmt::format("platform {}packageName {}androidProductKey {}orderId {}productId {}", int(info.platform),
                       info.packageName, info.androidProductKey, info.orderId, info.productId);
}
