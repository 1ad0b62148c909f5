#pragma once
#include "account/shop/billing.hpp"
#include "engine/device/store.hpp"
#include <deque>
#include <functional>

namespace peer {

// A phone's store, where nothing costs anything. As in a real one, what was bought stays open until the client has
// confirmed it, also when the client is killed.
class PhoneStore final : public Billing {
  public:
    explicit PhoneStore(const std::filesystem::path &folder); // keeps the open purchases

    void Initialize(const std::vector<std::string> &products, Listener &) override;
    std::optional<std::string> Price(const std::string &product) const override;
    void InitiatePurchase(const std::string &product) override;
    void ConfirmPendingPurchase(const Purchase &) override;

    void poll(); // tells the listener what has happened; once a frame

    // The player's side. The sheet asks whether to pay, and is answered by pay() or cancel(); without one, all is paid.
    std::function<void(const std::string &product)> sheet;
    void pay(const std::string &product);
    void cancel();

    enum class Trouble { NONE, DOWN, DECLINES, PAYS_LATER } trouble = Trouble::NONE;
    std::vector<std::string> open() const; // their receipts

  private:
    Store kept;
    std::vector<std::string> offered;
    Listener *listener = nullptr;
    std::deque<std::function<void()>> news;

    void keep(const std::vector<std::string> &receipts);
    void deliver(const std::string &receipt);
};

} // namespace peer
