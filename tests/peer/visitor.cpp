#include "tests/peer/visitor.hpp"
#include <arpa/inet.h>
#include <fcntl.h>
#include <fmt/format.h>
#include <sys/socket.h>
#include <unistd.h>

double &clock_of_tests() {
    static double now = 0;
    return now;
}

void settle(peer::Servers &servers) {
    do
        servers.poll(clock_of_tests());
    while (servers.busy());
}

Visitor::Visitor(peer::Servers &s, int port) : servers(s), socket(::socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in to{.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    over = connect(socket, (sockaddr *)&to, sizeof to) != 0;
    fcntl(socket, F_SETFL, O_NONBLOCK);
}
Visitor::~Visitor() { close(socket); }

void Visitor::send(std::string_view bytes) {
    while (!over && !bytes.empty()) {
        ssize_t n = ::send(socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        if (n > 0)
            bytes.remove_prefix(n);
        else if (errno != EAGAIN)
            over = true;
        settle(servers);
    }
}

std::string Visitor::read() {
    std::string all;
    char some[65536];
    for (;;) {
        settle(servers);
        ssize_t n = recv(socket, some, sizeof some, 0);
        if (n > 0) {
            all.append(some, n);
        } else {
            over = over || n == 0 || errno != EAGAIN;
            return all;
        }
    }
}

int web_port(const peer::Servers &servers) {
    std::string url = servers.web_url();
    return std::stoi(url.substr(url.rfind(':') + 1));
}

static std::string ask(peer::Servers &servers, const std::string &request) {
    Visitor visitor(servers, web_port(servers));
    visitor.send(request);
    std::string answer = visitor.read();
    size_t head = answer.find("\r\n\r\n");
    return head == answer.npos ? "" : answer.substr(head + 4);
}

std::string get(peer::Servers &servers, const std::string &path) {
    return ask(servers, "GET " + path + " HTTP/1.1\r\nHost: localhost\r\n\r\n");
}

std::string post(peer::Servers &servers, const std::string &path, const std::string &type, const std::string &body) {
    return ask(servers, fmt::format("POST {} HTTP/1.1\r\nContent-Type: {}\r\nContent-Length: {}\r\n\r\n{}", path, type,
                                    body.size(), body));
}

std::string value(const std::string &reply) {
    size_t at = reply.find("\"jsonrtn0\":\"");
    return at == reply.npos ? reply : reply.substr(at + 12, reply.find('"', at + 12) - at - 12);
}
