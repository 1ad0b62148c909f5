/*
 * Plays the phone's store within the client. install() builds the store, shows a message box as
 * its payment sheet and points Billing at it; the player's answer goes back as pay or cancel.
 * Scripts steer the same phone_store through obey(), and a hook before each frame polls it.
 */
#include "dev/dev_store.hpp"
#include "account/shop/iap_manager.hpp"
#include "engine/device/app.hpp"
#include "engine/script/drive.hpp"
#include "peer/phone_store.hpp"
#include "ui/dialogs/message_box.hpp"
#include <fmt/format.h>
#include <sstream>

namespace {

using Trouble = peer::PhoneStore::Trouble;

// Owned here. Billing::store is a plain pointer to it and has to be renewed whenever this one is
// replaced.
std::unique_ptr<peer::PhoneStore> phone_store;

// The product is a copy, since the routine goes on after the sheet's callback has returned.
Routine ask_to_pay(std::string product) {
    const QA_ACK answer = co_await PANEL_AutorizedMessage::Ask(MESSAGE_WINDOW_TYPE::YES_NO, "Cửa hàng thử",
                                                               "Thanh toán thử cho gói này? Bạn không mất tiền thật.");
    if (answer == QA_ACK::YES)
        phone_store->pay(product);
    else
        phone_store->cancel();
}

void install() {
    // The old store must be gone before the new one opens the same directory; the assignment alone
    // would destroy it only after the new one was built.
    phone_store.reset();
    phone_store = std::make_unique<peer::PhoneStore>(app().options.data / "phone-store");
    phone_store->sheet = [](const std::string &product) { IAPManager_UI::get().start(ask_to_pay(product)); };
    Billing::store = phone_store.get();
}

void obey(const std::string &order) {
    static const std::map<std::string, Trouble> troubles = {{"well", Trouble::NONE},
                                                            {"down", Trouble::DOWN},
                                                            {"declines", Trouble::DECLINES},
                                                            {"later", Trouble::PAYS_LATER}};
    if (!phone_store)
        throw std::runtime_error("that needs the stand-in store");
    std::string verb, value;
    std::istringstream(order) >> verb >> value;
    if (troubles.contains(verb))
        phone_store->trouble = troubles.at(verb);
    else if (verb == "pay")
        phone_store->pay(value);
    else if (verb == "restart") {
        IAPManager_UI::get().object()->destroy();
        // Only install(), not open_phone_store(), which would add a second polling hook. The
        // existing hook reads the global and so finds the new store.
        install();
    } else if (verb != "open")
        throw std::runtime_error("the store knows no order " + verb);
    else if (const size_t open = phone_store->open().size(); std::to_string(open) != value)
        throw std::runtime_error(fmt::format("{} purchases are open", open));
}

const Command store_command("store", obey);

} // namespace

void open_phone_store() {
    install();
    app().before_frame.push_back([](double) { phone_store->poll(); });
}

void close_phone_store() {
    // Cleared first, so that Billing never points to a destroyed store.
    Billing::store = nullptr;
    phone_store.reset();
}
