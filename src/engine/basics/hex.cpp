/*
 * Writes bytes as hexadecimal digits and reads them back, refusing odd counts and separators.
 */
#include "engine/basics/hex.hpp"
#include <fmt/ranges.h>
#include <memory>
#include <openssl/crypto.h>

std::string hex_of(std::string_view bytes) {
    auto *first = reinterpret_cast<const unsigned char *>(bytes.data());
    return fmt::format("{:02x}", fmt::join(first, first + bytes.size(), ""));
}

std::string bytes_of_hex(const std::string &digits) {
    std::string bytes(digits.size() / 2, '\0');
    size_t size = 0;
    auto *first = reinterpret_cast<unsigned char *>(bytes.data());
    bool good = OPENSSL_hexstr2buf_ex(first, bytes.size(), &size, digits.c_str(), '\0') == 1;
    // A zero byte among the digits ends the C string early, so fewer bytes may arrive than were
    // expected.
    return good && size == bytes.size() ? bytes : "";
}
