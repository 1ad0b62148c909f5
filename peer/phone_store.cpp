/*
 * Plays the store of a phone. Calls from the client put events into a queue, and poll() tells them
 * to the listener later, as a real store answers after the call has returned. Paid receipts are
 * also written to the folder and delivered again at each successful Initialize() until they are
 * confirmed.
 */
#include "peer/phone_store.hpp"
#include "peer/accounts.hpp"
#include <nlohmann/json.hpp>

namespace peer {
namespace {

constexpr const char *open_purchases = "open";
constexpr int paid = 0, unpaid = 4; // states of a purchase

std::string receipt_of(const std::string &product, int state) {
    // Ordered, because plain nlohmann::json would sort the fields by name. The result goes as a
    // string into an outer object, so a reader has to parse twice.
    const nlohmann::ordered_json data{{"orderId", "GPA." + random_key(12)},
                                      {"packageName", "vn.lumaven.cards"},
                                      {"productId", product},
                                      {"purchaseTime", 0},
                                      {"purchaseState", state},
                                      {"purchaseToken", random_key() + "+&"}, // has to be escaped in an address
                                      {"quantity", 1}};
    return nlohmann::json{{"Payload", data.dump()}}.dump();
}

} // namespace

PhoneStore::PhoneStore(const std::filesystem::path &folder) {
    // The folder has to be there before the store opens in it.
    create_directories(folder);
    kept.open(folder);
}

std::vector<std::string> PhoneStore::open() const {
    return nlohmann::json::parse(kept.get<std::string>(open_purchases, "[]"));
}

void PhoneStore::keep(const std::vector<std::string> &receipts) {
    kept.set(open_purchases, nlohmann::json(receipts).dump());
}

void PhoneStore::poll() {
    // The queue is emptied before anybody is told, so a purchase that the listener starts in its
    // answer waits for the next poll() and does not disturb this loop.
    for (const auto &tell : std::exchange(news, {}))
        if (listener)
            tell();
}

void PhoneStore::deliver(const std::string &receipt) {
    // Keeps its own copy of the receipt, as the caller's may be gone by the next poll().
    news.push_back([this, receipt] { listener->ProcessPurchase({receipt}); });
}

void PhoneStore::Initialize(const std::vector<std::string> &products, Listener &to) {
    listener = &to;
    offered = trouble == Trouble::DOWN ? std::vector<std::string>() : products;
    if (trouble == Trouble::DOWN)
        return news.push_back([this] { listener->OnInitializeFailed(); });
    // Queued ahead of the open purchases, so the listener hears that the store is ready before it
    // has to process any.
    news.push_back([this] { listener->OnInitialized(); });
    for (const std::string &receipt : open())
        deliver(receipt);
}

std::optional<std::string> PhoneStore::Price(const std::string &product) const {
    if (std::ranges::find(offered, product) == offered.end())
        return std::nullopt;
    return "0 VND";
}

void PhoneStore::InitiatePurchase(const std::string &product) {
    if (sheet)
        sheet(product);
    else
        pay(product);
}

void PhoneStore::pay(const std::string &product) {
    if (trouble == Trouble::DECLINES)
        return news.push_back([this] { listener->OnPurchaseFailed(Failure::OTHER); });
    // Not kept among the open purchases, so it is delivered this once and not again after a
    // restart.
    if (trouble == Trouble::PAYS_LATER) // and never does
        return deliver(receipt_of(product, unpaid));
    auto receipts = open();
    receipts.push_back(receipt_of(product, paid));
    // Written down before it is delivered: if the client is killed in between, the next
    // Initialize() still finds it.
    keep(receipts);
    deliver(receipts.back());
}

void PhoneStore::cancel() {
    news.push_back([this] { listener->OnPurchaseFailed(Failure::CANCELLED); });
}

void PhoneStore::ConfirmPendingPurchase(const Purchase &purchase) {
    auto receipts = open();
    // Compares the whole receipt. Each carries random keys, so two purchases of the same product
    // stay apart. An unknown receipt changes nothing.
    std::erase(receipts, purchase.receipt);
    keep(receipts);
}

} // namespace peer
