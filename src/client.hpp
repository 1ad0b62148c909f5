#pragma once
#include "engine/app.hpp"
#include "peer/servers.hpp"

// The program with all that it needs around it: stored settings, texts, and a portal. Where no server is named, the
// stand-in servers run inside, on the client's own clock.
class Client {
  public:
    explicit Client(const Options &);
    int run(); // the process's exit code

  private:
    std::unique_ptr<peer::Servers> servers;
    App app;
    std::string page; // that a script has opened last
    void open_portal(const Options &);
    void add_commands(); // for scripts
};
