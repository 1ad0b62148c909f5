#pragma once
#include <optional>
#include <string>
#include <vector>

// The store of the device, which takes real money. A purchase stays open there until it is confirmed, and every open
// one is delivered again after each Initialize(): that is all that outlives the client.
class Billing {
  public:
    static inline Billing *store = nullptr; // a desktop has none: its players pay on the portal's pages

    struct Purchase {
        std::string receipt;   // with the store's own data as escaped JSON
        bool deferred = false; // somebody else has still to agree
    };
    enum class Failure { CANCELLED, OTHER };

    // Called on the main thread, never from inside a call to the store.
    class Listener {
      public:
        virtual void OnInitializeFailed() = 0;
        virtual void ProcessPurchase(const Purchase &) = 0;
        virtual void OnPurchaseFailed(Failure) = 0;
        virtual void OnInitialized() = 0;

      protected:
        ~Listener() = default;
    };

    virtual ~Billing() = default;
    virtual void Initialize(const std::vector<std::string> &products, Listener &) = 0;
    virtual std::optional<std::string> Price(const std::string &product) const = 0; // nothing: it is not on offer
    virtual void InitiatePurchase(const std::string &product) = 0;
    virtual void ConfirmPendingPurchase(const Purchase &) = 0;
};
