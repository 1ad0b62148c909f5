#include "web/ip_manager.hpp"
#include <arpa/inet.h>
#include <ifaddrs.h>
#include <unistd.h>

static bool supported(int family) {
    int socket = ::socket(family, SOCK_DGRAM, 0);
    if (socket >= 0)
        close(socket);
    return socket >= 0;
}

std::optional<std::string> IPManager::GetIP(ADDRESSFAM Addfam) {
    const int family = Addfam == ADDRESSFAM::IPv4 ? AF_INET : AF_INET6;
    if (family == AF_INET6 && !supported(family))
        return std::nullopt;
    std::string result;
    ifaddrs *all = nullptr;
    if (getifaddrs(&all) != 0)
        return result;
    for (auto *entry = all; entry; entry = entry->ifa_next) {
        if (!entry->ifa_addr || entry->ifa_addr->sa_family != family)
            continue;
        const void *address = family == AF_INET
                                  ? static_cast<void *>(&reinterpret_cast<sockaddr_in *>(entry->ifa_addr)->sin_addr)
                                  : &reinterpret_cast<sockaddr_in6 *>(entry->ifa_addr)->sin6_addr;
        char text[INET6_ADDRSTRLEN];
        if (inet_ntop(family, address, text, sizeof text))
            result = text;
    }
    freeifaddrs(all);
    return result;
}
