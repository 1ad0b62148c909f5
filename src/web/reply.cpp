#include "web/reply.hpp"
#include <charconv>
#include <nlohmann/json.hpp>

using Json = nlohmann::json;

const std::string &Reply::operator[](size_t place) const {
    static const std::string none;
    return place < size() ? at(place) : none;
}

int Reply::number(size_t place, int otherwise) const {
    const std::string &text = (*this)[place];
    int number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? number : otherwise;
}

static Json parsed(std::string_view text) {
    constexpr size_t longest = 1 << 20; // parsing takes a hundred times as much memory
    return text.size() <= longest ? Json::parse(text, nullptr, false) : Json();
}

// Lists and objects are no texts; writing them out would take stack for each level of theirs.
static std::string text_of(const Json &value) {
    if (value.is_string())
        return value.get<std::string>();
    return value.is_number() || value.is_boolean() ? value.dump() : "";
}

static Reply read_members(const Json &object) {
    Reply reply;
    if (object.is_object())
        for (int i = 0;; ++i) {
            auto member = object.find("jsonrtn" + std::to_string(i));
            if (member == object.end())
                break;
            reply.push_back(text_of(*member));
        }
    return reply;
}

Reply json_reply(std::string_view text) { return read_members(parsed(text)); }

bool is_json_object(std::string_view text) { return parsed(text).is_object(); }

static bool has_list(const Json &reply, const char *name) { return reply.contains(name) && reply[name].is_array(); }

bool has_json_list(std::string_view text, const char *name) { return has_list(parsed(text), name); }

std::vector<Reply> json_replies(std::string_view text, const char *name) {
    Json reply = parsed(text);
    std::vector<Reply> all;
    if (has_list(reply, name))
        for (auto &object : reply[name])
            all.push_back(read_members(object));
    return all;
}

Reply fields(std::string_view text, char separator) {
    Reply all;
    while (!text.empty()) {
        auto field = text.substr(0, text.find(separator));
        text.remove_prefix(std::min(text.size(), field.size() + 1));
        const char *blank = " \t\r\n";
        if (auto from = field.find_first_not_of(blank); from != field.npos)
            all.emplace_back(field.substr(from, field.find_last_not_of(blank) - from + 1));
    }
    return all;
}

bool accepted(const Reply &reply) { return fields(reply[0]).number(0) == 0; }

std::string between(std::string_view text, std::string_view opening, std::string_view closing) {
    auto from = text.find(opening);
    if (from == text.npos)
        return "";
    text.remove_prefix(from + opening.size());
    return std::string(text.substr(0, text.find(closing)));
}

std::string page_body(std::string_view page) {
    return between(page, "<body>", "</body>") + between(page, "<BODY>", "</BODY>");
}
