/*
 * Measures and cuts UTF-8 by the 16-bit units it would take, and converts between the two
 * encodings.
 */
#include "engine/basics/utf.hpp"
#include <boost/nowide/utf/convert.hpp>

namespace {
size_t units(unsigned char byte) { // that a character's first byte announces; its other bytes add none
    return (byte & 0xC0) == 0x80 ? 0 : byte >= 0xF0 ? 2 : 1;
}

template <class To, class From> std::basic_string<To> converted(std::basic_string_view<From> text) {
    return boost::nowide::utf::convert_string<To>(text.data(), text.data() + text.size());
}
} // namespace

size_t text_length(std::string_view text) {
    size_t length = 0;
    for (char c : text)
        length += units(c);
    return length;
}

std::string_view text_cut(std::string_view text, size_t limit) {
    size_t length = 0;
    // The sum grows only at a character's first byte, so the cut falls before a whole character.
    // With limit 3, "aé😀" would reach 4 at the emoticon and becomes "aé".
    for (size_t i = 0; i < text.size(); i++)
        if ((length += units(text[i])) > limit)
            return text.substr(0, i);
    return text;
}

std::u16string to_utf16(std::string_view text) { return converted<char16_t>(text); }
std::string to_utf8(std::u16string_view text) { return converted<char>(text); }
