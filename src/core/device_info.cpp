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

bool on_local_network() {
    ifaddrs *all = nullptr;
    if (getifaddrs(&all) != 0)
        return false;
    bool found = false;
    for (auto *entry = all; entry; entry = entry->ifa_next)
        found |= entry->ifa_addr && (entry->ifa_flags & IFF_RUNNING) &&
                 !(entry->ifa_flags & (IFF_LOOPBACK | IFF_POINTOPOINT)) && strncmp(entry->ifa_name, "ww", 2);
    freeifaddrs(all);
    return found;
}
