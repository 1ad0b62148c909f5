#include "peer/http.hpp"
#include "engine/basics/trimmed.hpp"
#include <algorithm>
#include <boost/algorithm/string/case_conv.hpp>
#include <charconv>
#include <fmt/format.h>

namespace peer {
namespace {

using boost::to_lower_copy;

constexpr size_t longest_head = 16 << 10, longest_body = 6 << 20;

// Takes the text up to `mark` off the front, and the mark; all of it if there is none.
std::string_view cut(std::string_view &s, std::string_view mark) {
    size_t at = std::min(s.find(mark), s.size());
    auto head = s.substr(0, at);
    s.remove_prefix(std::min(s.size(), at + mark.size()));
    return head;
}

std::string decoded(std::string_view s) {
    std::string text;
    for (size_t i = 0; i < s.size(); ++i) {
        unsigned code = 0;
        if (s[i] == '%' && i + 2 < s.size() && std::from_chars(&s[i + 1], &s[i + 3], code, 16).ptr == &s[i + 3]) {
            text += char(code);
            i += 2;
        } else {
            text += s[i] == '+' ? ' ' : s[i];
        }
    }
    return text;
}

Request parsed(std::string_view head) {
    Request r;
    auto first = cut(head, "\r\n");
    r.method = cut(first, " ");
    auto target = cut(first, " ");
    r.path = decoded(cut(target, "?"));
    while (!target.empty()) {
        auto value = cut(target, "&");
        auto key = cut(value, "=");
        r.query[decoded(key)] = decoded(value);
    }
    while (!head.empty()) {
        auto value = cut(head, "\r\n");
        auto name = cut(value, ":");
        r.header[to_lower_copy(std::string(name))] = trimmed(value);
    }
    return r;
}

class Http : public Talk {
  public:
    Http(Line &l, std::function<Reply(const Request &)> a) : line(l), answer(std::move(a)) {}

    size_t take(std::string_view arrived) override {
        size_t end = arrived.substr(0, longest_head).find("\r\n\r\n");
        if (end == arrived.npos)
            return arrived.size() < longest_head ? 0 : refuse(431, arrived);
        Request r = parsed(arrived.substr(0, end));
        size_t length = 0;
        const std::string &said = r.header["content-length"];
        auto [stop, error] = std::from_chars(said.data(), said.data() + said.size(), length);
        if (!said.empty() && (error != std::errc() || stop != said.data() + said.size()))
            return refuse(400, arrived);
        if (length > longest_body)
            return refuse(413, arrived);
        if (r.header.count("transfer-encoding"))
            return refuse(411, arrived);
        if (r.method != "GET" && r.method != "POST" && r.method != "HEAD")
            return refuse(405, arrived);
        if (arrived.size() < end + 4 + length) {
            if (!encouraged && to_lower_copy(r.header["expect"]) == "100-continue")
                line.send("HTTP/1.1 100 Continue\r\n\r\n");
            encouraged = true;
            return 0;
        }
        encouraged = false;
        r.body = arrived.substr(end + 4, length);
        bool last = to_lower_copy(r.header["connection"]) == "close";
        reply(answer(r), r.method != "HEAD", last);
        return end + 4 + length;
    }

  private:
    size_t refuse(int status, std::string_view arrived) {
        reply({.status = status}, true, true);
        return arrived.size();
    }
    void reply(const Reply &r, bool with_body, bool last) {
        line.send(fmt::format("HTTP/1.1 {} {}\r\nContent-Type: {}\r\nContent-Length: {}\r\nConnection: {}\r\n\r\n",
                              r.status, r.status == 200 ? "OK" : "Error", r.type, r.body.size(),
                              last ? "close" : "keep-alive"));
        if (with_body)
            line.send(r.body);
        if (last)
            line.finish();
    }

    Line &line;
    std::function<Reply(const Request &)> answer;
    bool encouraged = false;
};

} // namespace

std::string Request::operator[](const std::string &key) const {
    auto at = query.find(key);
    return at == query.end() ? "" : at->second;
}

Request::File Request::file() const {
    auto type = header.find("content-type");
    if (type == header.end())
        return {};
    std::string_view boundary = type->second;
    cut(boundary, "boundary=");
    boundary = trimmed(cut(boundary, ";"));
    if (boundary.size() >= 2 && boundary.front() == '"')
        boundary = boundary.substr(1, boundary.size() - 2);
    if (boundary.empty())
        return {};
    std::string_view rest = body;
    cut(rest, "--" + std::string(boundary));
    while (!rest.empty()) {
        auto head = cut(rest, "\r\n\r\n");
        auto bytes = cut(rest, "\r\n--" + std::string(boundary));
        if (head.find("filename=\"") == head.npos)
            continue;
        cut(head, "filename=\"");
        return {std::string(cut(head, "\"")), std::string(bytes)};
    }
    return {};
}

std::unique_ptr<Talk> http(Line &line, std::function<Reply(const Request &)> answer) {
    return std::make_unique<Http>(line, std::move(answer));
}

} // namespace peer
