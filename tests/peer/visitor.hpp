#pragma once
#include "peer/servers.hpp"
#include <string>

// A plain socket to the stand-in servers, on their own thread: what it sends is answered before it reads.
class Visitor {
  public:
    Visitor(peer::Servers &, int port);
    ~Visitor();
    Visitor(const Visitor &) = delete;
    void send(std::string_view bytes);
    std::string read();                 // all that has come
    bool ended() const { return over; } // the server has closed the connection; known after read()

  private:
    peer::Servers &servers;
    int socket;
    bool over = false;
};

double &clock_of_tests(); // what the servers take for the time
void settle(peer::Servers &);

// The body of a page, "" if nothing answers. `path` begins with "/".
std::string get(peer::Servers &, const std::string &path);
std::string post(peer::Servers &, const std::string &path, const std::string &type, const std::string &body);
int web_port(const peer::Servers &);
std::string value(const std::string &reply); // the first field of most pages' answers
