#include "web/address.hpp"
#include <boost/asio/ip/address.hpp>
#include <curl/curl.h>
#include <memory>

namespace {

struct Address {
    std::string scheme, host;
    explicit Address(const std::string &text) {
        std::unique_ptr<CURLU, void (*)(CURLU *)> url(curl_url(), curl_url_cleanup);
        if (curl_url_set(url.get(), CURLUPART_URL, text.c_str(), 0) != CURLUE_OK)
            return;
        for (auto [part, value] : {std::pair{CURLUPART_SCHEME, &scheme}, {CURLUPART_HOST, &host}}) {
            char *found = nullptr;
            if (curl_url_get(url.get(), part, &found, 0) == CURLUE_OK)
                *value = found;
            curl_free(found);
        }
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

bool is_web_address(const std::string &address) {
    Address parts(address);
    return (parts.scheme == "http" || parts.scheme == "https") && !parts.host.empty();
}

static bool is_here(std::string host) {
    if (host.starts_with('[')) // IPv6
        host = host.substr(1, host.size() - 2);
    boost::system::error_code no_number;
    return host == "localhost" || boost::asio::ip::make_address(host, no_number).is_loopback();
}

bool is_private(const std::string &address) {
    Address there(address);
    return there.scheme == "https" || (there.scheme == "http" && is_here(there.host));
}
