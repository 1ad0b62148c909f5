#pragma once
#include "peer/line.hpp"
#include <filesystem>

namespace peer {

class Lobby;

// A whole portal on the loopback address, for trying the client and for its tests. It runs on the caller's thread and
// clock: in the program `peers` in real time, in a driven client one step a frame.
class Servers {
  public:
    struct Setup {
        std::filesystem::path data; // keeps the accounts; empty: nothing is kept
        unsigned seed = 1;          // the same seed and the same requests give the same portal
        int web_port = 0;           // 0: any free port
        double calendar = 0;        // the time at the start, in seconds since 1970; 0: always the same day
    };
    Servers(); // demo / demo123 and a few others can play at once
    explicit Servers(const Setup &);
    ~Servers();

    std::string web_url() const; // the server-information address, up to and including "debug="

    // Does all that is due at `now` and answers all that has come. If nothing has, waits for at most `wait` seconds of
    // real time.
    void poll(double now, double wait = 0);

    // Something has come that poll() has not answered, or an answer is about to leave. What is held back on purpose
    // until a later `now` does not count.
    bool busy() const;

    std::vector<Traffic> traffic() const;

    // Makes trouble, ends it, or has a message sent. Returns what was done, or the list of orders; throws
    // std::invalid_argument where a message is spelled wrongly.
    std::string fault(const std::string &order);

    // What clients have sent that no real server would take: wrong numbers, unknown or broken messages.
    const std::vector<std::string> &complaints() const;

    Lobby &lobby(); // for those who look behind the scenes: the soak, benches, tests

  private:
    struct Impl;
    std::unique_ptr<Impl> my;
};

} // namespace peer
