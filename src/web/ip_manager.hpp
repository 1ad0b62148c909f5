#pragma once
#include <optional>
#include <string>

enum class ADDRESSFAM { IPv4, IPv6 };

class IPManager {
  public:
    // The device's own address, the last one where there are several: "" without one, nothing where the system knows no
    // IPv6.
    static std::optional<std::string> GetIP(ADDRESSFAM Addfam);
};
