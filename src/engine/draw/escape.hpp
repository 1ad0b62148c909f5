#pragma once
#include <string>
#include <string_view>

// What a player has written, fit to stand in a text with inline codes: its brackets stay brackets.
inline std::string escaped(std::string_view text) {
    std::string plain;
    for (const char c : text)
        plain.append(c == '[' ? 2 : 1, c);
    return plain;
}
