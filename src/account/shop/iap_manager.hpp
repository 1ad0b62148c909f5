#pragma once
#include "account/shop/billing.hpp"
#include "core/text_ids.hpp"
#include "engine/scene/component.hpp"
#include "lobbyproto/requests.hpp"
#include <deque>

// Sells gold for real money. What the store has sold is logged with the lobby server, checked by the web server, which
// pays the gold, and only then confirmed to the store. Whatever goes wrong on the way leaves the purchase open, and the
// store delivers it again the next time.
//
// Purchases take their turns: the lobby server's answer does not say which one it means.
class IAPManager_UI final : public Component, private Billing::Listener {
  public:
    static constexpr bool survivor = true;
    static inline Weak<IAPManager_UI> Instance;
    static IAPManager_UI &get(); // made when first asked for

    // The result has the products' prices as the store writes them, once it is ready.
    Result<std::vector<std::string>> InitializePurchasing(std::vector<std::string> listProductID);
    void BuyProductID(const std::string &productId); // nothing happens unless the store is ready and offers it
    bool IsInitialized() const { return initialized; }
    static void CloseAllPopup(); // the shop and the offer for saved gold

    static InappLogInfo ConvertProductToSendingInfo(const Billing::Purchase &);

    // ---- offered, but nothing calls them
    static std::string ToInAppLogInfoString(const InappLogInfo &); // holds the purchase's token: never log it

  private:
    struct Order {
        Billing::Purchase purchase;
        InappLogInfo info;
        std::string account; // who was logged in when it came
        bool may_go_on() const;
    };

    bool initialized = false;
    std::vector<std::string> addedProducts;
    Result<std::vector<std::string>> costList;
    std::deque<Order> orders; // the first one is under way

    void OnInitializeFailed() override;
    void ProcessPurchase(const Billing::Purchase &) override;
    void OnPurchaseFailed(Billing::Failure) override;
    void OnInitialized() override;

    Routine WorkOffOrders();
    Routine SendingToServerRoutine(Order);
    Routine SendingToWebRoutine(Order);
    Routine Report(LTEXTUIIDX, std::string page = {}); // in a box whose OK opens the page; then the shop closes
};
