#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace peer {

class Line;

// What a server says on one connection. It lives as long as the connection does.
class Talk {
  public:
    virtual ~Talk() = default;
    virtual void greet() {}                            // the connection is open
    virtual size_t take(std::string_view arrived) = 0; // returns how many bytes it has used; the rest comes again
};

// One accepted connection, with all that can go wrong with one.
class Line {
  public:
    virtual ~Line() = default;
    virtual void send(std::string_view) = 0;
    virtual void finish() = 0; // closes once everything is sent
    virtual void drop() = 0;   // closes now
    virtual bool open() const = 0;

    virtual void stall() = 0;                       // stays open and says nothing more
    virtual void slow(double bytes_per_second) = 0; // 0: full speed again
    virtual void delay(double seconds) = 0;         // what is sent from now on leaves so much later
};

struct Traffic { // of one open connection; equal to the client's own counts when nothing is under way
    int client_port;
    uint64_t received, sent;
    bool later; // something is held back on purpose
};

// Listening sockets on the loopback address and their connections, all on the caller's thread.
class Ports {
  public:
    using Answer = std::function<std::unique_ptr<Talk>(Line &)>;
    Ports();
    ~Ports();
    int listen(int port, Answer);       // 0: any free port; returns the port
    void refuse(int port, bool = true); // nobody can connect; the connections that exist stay
    std::vector<Line *> lines(int port) const;

    // Handles all that is ready, by the caller's clock. If nothing is, waits for at most `wait` seconds of real time.
    void poll(double now, double wait = 0);

    // Bytes or connections have come that poll() has not seen, or some are about to leave.
    bool busy() const;

    std::vector<Traffic> traffic() const;

  private:
    struct Impl;
    std::unique_ptr<Impl> my;
};

} // namespace peer
