/*
 * Signs a test client in through two web pages, the first giving the lobby's port and the second
 * the account's session, then exchanges framed packets over that connection and stores what
 * arrives as pairs of id and body.
 */
#include "tests/peer/guest.hpp"

static int lobby_port(peer::Servers &servers) {
    std::string information = value(get(servers, "/mobile_renew/gamecnnt_mproc.html"));
    // Without a '|' rfind gives npos, and npos + 1 is 0, so the whole text is parsed.
    return std::stoi(information.substr(information.rfind('|') + 1));
}

Guest::Guest(peer::Servers &servers, int port) : visitor(servers, port) { read(); }

Guest::Guest(peer::Servers &servers, const std::string &account, int scene, bool forced)
    : Guest(servers, lobby_port(servers)) {
    std::string answer =
        value(get(servers, "/mobile_renew/login_mproc.html?userid=" + account + "&passwd=" + account + "123"));
    id = answer.substr(0, answer.find('|'));
    session = answer.substr(id.size() + 1);
    send(S_00_REQ_LOGIN01{
        .szID = id, .szSID = session, .nCURSCENECODE = scene, .szGAMECODE = "01", .nFORCELOGIN = forced});
}

void Guest::read() {
    // One answer may hold several packets, hence the loop.
    reader.add(visitor.read());
    while (auto packet = reader.next())
        messages.emplace_back(packet->id, std::string(packet->body));
}

void pass(peer::Servers &servers, double seconds) {
    for (double end = clock_of_tests() + seconds; clock_of_tests() < end;) {
        clock_of_tests() += 1. / 60;
        settle(servers);
    }
}
