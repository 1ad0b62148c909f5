#include "login/account_rules.hpp"
#include "engine/basics/utf.hpp"
#include <algorithm>

static bool digit(char c) { return c >= '0' && c <= '9'; }
static bool letter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }

bool is_email(std::string_view text) {
    constexpr std::string_view others = "-_.@";
    auto fits = [&](char c) { return digit(c) || letter(c) || others.find(c) != others.npos; };
    return std::ranges::all_of(text, fits) && std::ranges::count(text, '@') == 1 && text.find('.') != text.npos;
}

AccountFault account_fault(std::string_view id, std::string_view password, std::string_view confirmation,
                           std::string_view email) {
    constexpr size_t shortest = 6;
    if (id.size() < shortest || !std::ranges::all_of(id, [](char c) { return digit(c) || letter(c); }))
        return AccountFault::ID;
    if (text_length(password) < shortest || text_length(password) > longest_password)
        return AccountFault::PASSWORD;
    if (!is_email(email))
        return AccountFault::EMAIL;
    if (confirmation != password)
        return AccountFault::CONFIRMATION;
    if (password.find(' ') != password.npos) // no login takes one
        return AccountFault::BLANK;
    const size_t digits = size_t(std::ranges::count_if(password, digit));
    const bool mixed = digits > 0 && digits < password.size();
    return mixed ? AccountFault::NONE : AccountFault::WEAK_PASSWORD;
}
