#pragma once
#include "peer/line.hpp"
#include <map>
#include <string>

namespace peer {

struct Request {
    std::string method, path;
    std::map<std::string, std::string> query;  // decoded
    std::map<std::string, std::string> header; // names in small letters
    std::string body;

    std::string operator[](const std::string &key) const; // of the query; "" if it is missing
    struct File {
        std::string name, bytes;
    };
    File file() const; // the first file of a multipart form; empty if there is none
};

struct Reply {
    std::string body;
    std::string type = "text/html; charset=utf-8";
    int status = 200;
};

// HTTP/1.1 with kept connections, as much of it as a game client uses.
std::unique_ptr<Talk> http(Line &, std::function<Reply(const Request &)>);

} // namespace peer
