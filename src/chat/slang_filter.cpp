#include "chat/slang_filter.hpp"
#include "engine/basics/utf.hpp"
#include "engine/device/resources.hpp"
#include <algorithm>
#include <boost/algorithm/string/replace.hpp>
#include <cctype>
#include <sstream>

namespace {
bool is_punctuation(char16_t c) { return c < 0x80 && std::ispunct(c); }

// Overwrites a match, but for the blanks and signs around it. Returns how far on the next one can begin.
size_t mask(std::u16string &text, size_t at, size_t length) {
    const auto is_letter = [&](size_t i) { return text[i] != ' ' && !is_punctuation(text[i]); };
    size_t from = at, to = at + length;
    while (from < to && !is_letter(from))
        from++;
    while (from < to && !is_letter(to - 1))
        to--;
    std::fill(text.begin() + from, text.begin() + to, 'O');
    return std::max<size_t>(1, to - at);
}
} // namespace

CSlangFilter CSlangFilter::Instance;

std::string CSlangFilter::filterSlang(std::string_view text) {
    if (nodeRoot.children.empty()) {
        std::istringstream lines(read_text_resource("Slang").value_or(""));
        for (std::string line; std::getline(lines, line);)
            if (!line.starts_with("//"))
                addSlang(line);
    }
    // The ends of a text count as blanks, for entries that are whole words.
    std::u16string masked = u' ' + to_utf16(text) + u' ';
    for (size_t i = 0; i < masked.size();)
        i += mask(masked, i, match(std::u16string_view(masked).substr(i)));
    return to_utf8(masked.substr(1, masked.size() - 2));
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

// ---- offered, but nothing calls them

Slang::Slang(const std::string &SlangDataBase) {
    std::istringstream lines(read_text_resource(SlangDataBase).value_or(""));
    for (std::string line; std::getline(lines, line);)
        if (!line.empty())
            slangList.push_back(line);
}

std::string Slang::Filter(std::string msg) const {
    for (const std::string &entry : slangList)
        boost::replace_all(msg, entry, std::string(text_length(entry), 'O'));
    return msg;
}
