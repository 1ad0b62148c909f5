#include "web/address.hpp"
#include <algorithm>
#include <boost/asio/ip/address.hpp>
#include <curl/curl.h>
#include <memory>
#include <regex>

namespace {

// Only the plainest form is read, "http(s)://host:port/...": browsers and libraries disagree about where the others
// lead, such as those with a user's name or a backslash before the host. Those have no host here.
struct Address {
    bool secure = false;
    std::string host;

    explicit Address(const std::string &text) {
        constexpr size_t longest_start = 300; // a host's name has 253 letters at most
        static const std::regex start(R"(^http(s?)://(?:([\w.-]+)|\[([0-9a-f:.]+)\])(?::\d{1,5})?[/?#])",
                                      std::regex::icase);
        const std::string first = (text + "/").substr(0, longest_start);
        const bool controls = std::ranges::any_of(text, [](unsigned char c) { return std::iscntrl(c); });
        std::smatch parts;
        if (controls || !std::regex_search(first, parts, start))
            return;
        secure = parts.length(1) > 0;
        host = parts.str(2) + parts.str(3);
    }
};

} // namespace

std::string url_escaped(const std::string &text) {
    const std::unique_ptr<char, void (*)(void *)> escaped(curl_easy_escape(nullptr, text.c_str(), int(text.size())),
                                                          curl_free);
    return escaped.get();
}

std::string with_query(std::string address, Query values) {
    for (auto &[name, value] : values) {
        address += address.find('?') == address.npos ? '?' : '&';
        address.append(name).append("=").append(url_escaped(value));
    }
    return address;
}

bool is_web_address(const std::string &address) { return !Address(address).host.empty(); }

bool is_on_this_machine(const std::string &address) {
    const std::string host = Address(address).host;
    boost::system::error_code no_number;
    return host == "localhost" || boost::asio::ip::make_address(host, no_number).is_loopback();
}

bool is_private(const std::string &address) { return Address(address).secure || is_on_this_machine(address); }
