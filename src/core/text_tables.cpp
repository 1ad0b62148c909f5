/*
 * Turns text resources into lists of lines and finds a text by its name in a layout. parse_texts()
 * keeps only the order of the lines, so an enumerator's value has to be the position of its text.
 * text_named() goes the other way: it gets the enumerators' names from the compiler and their
 * positions give the index.
 */
#include "core/text_tables.hpp"
#include "core/keyed_texts.hpp"
#include <algorithm>
#include <array>
#include <boost/algorithm/string/replace.hpp>
#include <boost/algorithm/string/trim.hpp>

namespace {

std::string text_of_line(std::string line) {
    // Done before the trimming, which therefore also removes line breaks written at either end of
    // the text.
    boost::replace_all(line, "\\n", "\n");
    const char *separators = ",\t";
    auto key = line.find_first_not_of(separators);
    // Further separators inside the text stay. A line with only a key finds no separator, so both
    // searches end at npos and give "null".
    auto text = line.find_first_not_of(separators, line.find_first_of(separators, key));
    return text == line.npos ? "null" : boost::trim_copy(line.substr(text));
}

// "T_OK" from what the compiler writes for this function: "... [Value = LTEXTUIIDX::T_OK]"
template <auto Value> constexpr std::string_view name_of() {
    std::string_view s = __PRETTY_FUNCTION__;
    s.remove_prefix(s.rfind("::") + 2);
    return s.substr(0, s.find_first_of(";]"));
}

template <class Index>
constexpr auto names = []<size_t... I>(std::index_sequence<I...>) {
    return std::array<std::string_view, sizeof...(I)>{name_of<Index(I)>()...};
}(std::make_index_sequence<size_t(Index::T_MAX)>());

} // namespace

std::vector<std::string> parse_texts(const std::string &resource) {
    std::vector<std::string> texts;
    const char *line_ends = "\r\n";
    // Runs of line ends count as one, so blank lines take up no index.
    for (size_t from = resource.find_first_not_of(line_ends); from != resource.npos;) {
        size_t end = resource.find_first_of(line_ends, from);
        texts.push_back(text_of_line(resource.substr(from, end - from)));
        from = resource.find_first_not_of(line_ends, end);
    }
    return texts;
}

std::string text_with(std::string text, std::string_view name, const std::string &value) {
    if (const size_t at = text.find(name); at != text.npos)
        text.replace(at, name.size(), value);
    return text;
}

std::string text_named(std::string_view name) {
    const std::string *text = nullptr;
    auto look = [&]<class Table, class Index>(std::string_view prefix, TextTable<Table, Index>) {
        if (name.starts_with(prefix))
            if (auto i = std::ranges::find(names<Index>, name.substr(prefix.size())); i != names<Index>.end())
                text = &Table::get(Index(i - names<Index>.begin()));
    };
    // The empty prefix lets any name in, but one with a dot equals no enumerator and is left to
    // the tables below.
    look("", LTEXTUI());
    look("GAMELTEXTUI.", GAMELTEXTUI());
    look("DOMINOLTEXTUI.", DOMINOLTEXTUI());
    look("LTEXTHOLDEM.", LTEXTHOLDEM());
    look("LTEXTTIENLEN.", LTEXTTIENLEN());
    look("LTEXTTIENLENSOLO.", LTEXTTIENLENSOLO());
    if (name.starts_with("LTEXTXITO.") && !LTEXTXITO::bInit)
        LTEXTXITO::Reset(1);
    // get() would ask for resource 0, which this table lacks, hence the Reset(1) before.
    look("LTEXTXITO.", LTEXTXITO());
    return text ? *text : text_for(name);
}
