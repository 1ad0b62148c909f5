#include "peer/line.hpp"
#include <algorithm>
#include <array>
#include <boost/asio.hpp>
#include <deque>
#include <list>
#include <poll.h>

namespace peer {
namespace {

namespace asio = boost::asio;
using asio::ip::tcp;
using Error = boost::system::error_code;

constexpr size_t most_unread = 8 << 20; // a client that makes a server keep more than this is not one of ours

class Connection : public Line, public std::enable_shared_from_this<Connection> {
  public:
    Connection(tcp::socket s, const double &clock) : socket(std::move(s)), now(clock) {
        Error ignored;
        socket.set_option(tcp::no_delay(true), ignored);
        port = socket.local_endpoint(ignored).port();
        client_port = socket.remote_endpoint(ignored).port();
    }

    void send(std::string_view bytes) override {
        if (stalled || finishing || dead)
            return;
        if (!rate && !lag && parcels.empty()) {
            out += bytes;
            return write();
        }
        double due = std::max(now + lag, parcels.empty() ? 0 : parcels.back().due);
        size_t piece = rate ? std::max<size_t>(1, rate / 20) : std::max<size_t>(1, bytes.size());
        for (; !bytes.empty(); bytes.remove_prefix(std::min(piece, bytes.size()))) {
            due += rate ? piece / rate : 0;
            parcels.push_back({due, std::string(bytes.substr(0, piece))});
        }
    }
    void finish() override {
        finishing = true;
        write();
    }
    void drop() override {
        Error ignored;
        socket.close(ignored);
        dead = true;
    }
    bool open() const override { return !dead && !finishing; }
    void stall() override { stalled = true; }
    void slow(double bytes_per_second) override { rate = bytes_per_second; }
    void delay(double seconds) override { lag = seconds; }

    void start(std::unique_ptr<Talk> t) {
        talk = std::move(t);
        talk->greet();
        read();
    }
    void release() { // what was due by now
        for (; !parcels.empty() && parcels.front().due <= now; parcels.pop_front())
            out += parcels.front().bytes;
        write();
    }
    bool sending() const { return !out.empty() || !leaving.empty(); }

    tcp::socket socket;
    std::unique_ptr<Talk> talk;
    int port, client_port;
    uint64_t received = 0, sent = 0;
    bool dead = false;
    struct Parcel {
        double due;
        std::string bytes;
    };
    std::deque<Parcel> parcels;

  private:
    void read() {
        if (dead)
            return;
        socket.async_read_some(asio::buffer(arrived), [self = shared_from_this()](Error e, size_t n) {
            if (e)
                return self->drop();
            self->received += n;
            self->understand({self->arrived.data(), n});
            self->read();
        });
    }
    void understand(std::string_view bytes) {
        if (stalled || finishing)
            return;
        unread += bytes;
        size_t used = 0;
        while (!dead && !finishing && used < unread.size()) {
            size_t n = talk->take(std::string_view(unread).substr(used));
            if (n == 0)
                break;
            used += n;
        }
        unread.erase(0, used);
        if (unread.size() > most_unread)
            drop();
    }
    void write() {
        if (dead || !leaving.empty())
            return;
        if (out.empty()) {
            Error ignored;
            if (finishing && parcels.empty())
                socket.shutdown(tcp::socket::shutdown_send, ignored); // the client's own end follows, then read() ends
            return;
        }
        leaving.swap(out);
        asio::async_write(socket, asio::buffer(leaving), [self = shared_from_this()](Error e, size_t n) {
            self->sent += n;
            self->leaving.clear();
            if (e)
                return self->drop();
            self->write();
        });
    }

    const double &now;
    std::array<char, 16384> arrived;
    std::string unread, out, leaving;
    double rate = 0, lag = 0;
    bool stalled = false, finishing = false;
};

} // namespace

struct Ports::Impl {
    struct Listener {
        tcp::endpoint at;
        Answer answer;
        tcp::acceptor acceptor;
    };
    asio::io_context io{1};
    double now = 0;
    std::list<Listener> listeners;
    std::vector<std::shared_ptr<Connection>> connections;

    void accept(Listener &listener) {
        listener.acceptor.async_accept([this, &listener](Error e, tcp::socket socket) {
            if (e == asio::error::operation_aborted)
                return;
            if (!e) {
                auto connection = std::make_shared<Connection>(std::move(socket), now);
                connections.push_back(connection);
                connection->start(listener.answer(*connection));
            }
            accept(listener);
        });
    }
    void run() {
        io.restart();
        while (io.poll()) {
        }
    }
    void bury() {
        std::vector<std::shared_ptr<Connection>> dead; // their talks may still speak to other lines as they end
        auto living = std::partition(connections.begin(), connections.end(), [](auto &c) { return !c->dead; });
        dead.assign(living, connections.end());
        connections.erase(living, connections.end());
        for (auto &c : dead)
            c->talk.reset();
    }
};

Ports::Ports() : my(std::make_unique<Impl>()) {}
Ports::~Ports() {
    for (auto &c : my->connections)
        c->drop();
    my->bury();
}

int Ports::listen(int port, Answer answer) {
    tcp::endpoint at(asio::ip::address_v4::loopback(), port);
    auto &listener = my->listeners.emplace_back(at, std::move(answer), tcp::acceptor(my->io, at));
    listener.at = listener.acceptor.local_endpoint();
    my->accept(listener);
    return listener.at.port();
}

void Ports::refuse(int port, bool yes) {
    for (auto &listener : my->listeners) {
        if (listener.at.port() != port || listener.acceptor.is_open() != yes)
            continue;
        if (yes) {
            listener.acceptor.close();
        } else {
            listener.acceptor = tcp::acceptor(my->io, listener.at);
            my->accept(listener);
        }
    }
}

void Ports::poll(double now, double wait) {
    my->now = now;
    for (size_t i = 0; i < my->connections.size(); ++i)
        my->connections[i]->release();
    my->io.restart();
    if (wait > 0 && my->io.poll() == 0)
        my->io.run_one_for(std::chrono::microseconds(int64_t(wait * 1e6)));
    my->run();
    my->bury();
}

bool Ports::busy() const {
    std::vector<pollfd> sockets;
    for (auto &listener : my->listeners)
        if (listener.acceptor.is_open())
            sockets.push_back({listener.acceptor.native_handle(), POLLIN, 0});
    for (auto &c : my->connections) {
        if (c->dead || c->sending())
            return true;
        sockets.push_back({c->socket.native_handle(), POLLIN, 0});
    }
    return ::poll(sockets.data(), sockets.size(), 0) > 0;
}

std::vector<Line *> Ports::lines(int port) const {
    std::vector<Line *> all;
    for (auto &c : my->connections)
        if (c->port == port && !c->dead)
            all.push_back(c.get());
    return all;
}

std::vector<Traffic> Ports::traffic() const {
    std::vector<Traffic> all;
    for (auto &c : my->connections)
        all.push_back({c->client_port, c->received, c->sent, !c->parcels.empty()});
    return all;
}

} // namespace peer
