/*
 * Puts the system's name for itself into one line of text, and works out from the list of network
 * interfaces whether the machine is connected. The two network questions share one search and
 * differ only in whether mobile interfaces count.
 */
#include "core/device_info.hpp"
#include <cstring>
#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>

std::string device_name() {
    utsname system{};
    uname(&system);
    return "[Desktop][" + std::string(system.nodename) + "]" + system.sysname + " " + system.machine;
}

static bool connected(bool mobile_data_counts) {
    ifaddrs *all = nullptr;
    if (getifaddrs(&all) != 0)
        return false;
    bool found = false;
    for (auto *entry = all; entry; entry = entry->ifa_next) {
        // An interface may have no address, and the loopback one runs without a network, so
        // neither counts.
        const bool up = entry->ifa_addr && (entry->ifa_flags & IFF_RUNNING) && !(entry->ifa_flags & IFF_LOOPBACK);
        const bool mobile = (entry->ifa_flags & IFF_POINTOPOINT) || strncmp(entry->ifa_name, "ww", 2) == 0;
        found |= up && (mobile_data_counts || !mobile);
    }
    freeifaddrs(all);
    return found;
}

bool on_any_network() { return connected(true); }
bool on_local_network() { return connected(false); }
