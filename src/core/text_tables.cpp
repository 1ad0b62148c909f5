#include "core/text_tables.hpp"
#include <boost/algorithm/string/replace.hpp>
#include <boost/algorithm/string/trim.hpp>

namespace {

std::string text_of_line(std::string line) {
    boost::replace_all(line, "\\n", "\n");
    const char *separators = ",\t";
    auto key = line.find_first_not_of(separators);
    auto text = line.find_first_not_of(separators, line.find_first_of(separators, key));
    return text == line.npos ? "null" : boost::trim_copy(line.substr(text));
}

} // namespace

std::vector<std::string> parse_texts(const std::string &resource) {
    std::vector<std::string> texts;
    const char *line_ends = "\r\n";
    for (size_t from = resource.find_first_not_of(line_ends); from != resource.npos;) {
        size_t end = resource.find_first_of(line_ends, from);
        texts.push_back(text_of_line(resource.substr(from, end - from)));
        from = resource.find_first_not_of(line_ends, end);
    }
    return texts;
}
