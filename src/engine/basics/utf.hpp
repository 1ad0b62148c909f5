#pragma once
#include <string>
#include <string_view>

// Texts are UTF-8, but their lengths and limits count 16-bit units: one for a letter, two for most emoticons.

size_t text_length(std::string_view text);
std::string_view text_cut(std::string_view text, size_t limit); // its beginning, never half a character

std::u16string to_utf16(std::string_view text); // bytes that are no UTF-8 become U+FFFD
std::string to_utf8(std::u16string_view text);  // as do halves of a pair
