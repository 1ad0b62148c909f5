#pragma once
#include <cstdint>
#include <functional>

// News of the hub's messages that the account's panels want, too; they install these at start.
inline struct PanelHooks {
    std::function<void()> mails_counted;
    std::function<void(int64_t gold)> money_refreshed;
} panel_hooks;
