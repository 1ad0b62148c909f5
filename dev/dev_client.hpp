#pragma once
#include "client.hpp"
#include "peer/servers.hpp"

// The program of ./play: the client and, where no server is named, the stand-in servers inside it, on its own clock.
class DevClient {
  public:
    explicit DevClient(const Options &);
    ~DevClient();
    int run(); // the process's exit code

    static peer::Servers &portal(); // for the commands of scripts; throws where a real portal is used

  private:
    std::unique_ptr<peer::Servers> servers;
    Client client;
};
