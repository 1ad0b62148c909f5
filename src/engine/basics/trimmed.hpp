#pragma once
#include <string_view>

// Without the white space at both ends.
constexpr std::string_view trimmed(std::string_view text) {
    constexpr std::string_view blank = " \t\n\v\f\r";
    const size_t from = text.find_first_not_of(blank);
    return from == text.npos ? "" : text.substr(from, text.find_last_not_of(blank) - from + 1);
}
