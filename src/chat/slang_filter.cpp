#include "chat/slang_filter.hpp"
#include "engine/basics/utf.hpp"
#include "engine/device/resources.hpp"
#include <algorithm>
#include <cctype>
#include <sstream>

namespace {
bool is_punctuation(char16_t c) { return c < 0x80 && std::ispunct(c); }
} // namespace

CSlangFilter CSlangFilter::Instance;

std::string CSlangFilter::filterSlang(std::string_view text) {
    if (nodeRoot.children.empty()) {
        std::istringstream lines(read_text_resource("Slang").value_or(""));
        for (std::string line; std::getline(lines, line);)
            if (!line.starts_with("//"))
                addSlang(line);
    }
    std::u16string masked = to_utf16(text);
    for (size_t i = 0; i < masked.size();)
        if (size_t length = match(std::u16string_view(masked).substr(i))) {
            std::fill_n(masked.begin() + i, length, 'O');
            i += length;
        } else {
            i++;
        }
    return to_utf8(masked);
}

void CSlangFilter::addSlang(std::string_view words) {
    const std::u16string entry = to_utf16(words);
    if (entry.empty() || entry.size() > 256 || std::ranges::any_of(entry, is_punctuation))
        return;
    CSlangNode *node = &nodeRoot;
    for (char16_t c : entry) {
        auto &child = node->children[uint8_t(c)];
        if (!child)
            child = std::make_unique<CSlangNode>();
        node = child.get();
    }
    node->_bLeafNode = true;
}

size_t CSlangFilter::match(std::u16string_view text) const {
    if (is_punctuation(text[0]))
        return 0;
    const CSlangNode *node = &nodeRoot;
    for (size_t i = 0; i < text.size(); i++) {
        if (is_punctuation(text[i]))
            continue;
        if ((text[i] & 0xF800) == 0xD800) // half an emoticon
            return 0;
        auto child = node->children.find(uint8_t(text[i]));
        if (child == node->children.end())
            return 0;
        node = child->second.get();
        if (node->_bLeafNode)
            return i + 1;
    }
    return 0;
}
