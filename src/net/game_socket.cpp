/*
 * Runs connections to servers with Boost.Asio on a thread of their own, while the main thread only
 * leaves and fetches data under a lock. Each Connect() makes a new Line, which goes from
 * connecting to up or failed, and from up to lost or ended. Incoming bytes pass through read() and
 * understand() into a queue that GetPacket() empties; outgoing ones pass from WritePacket()
 * through send() into a buffer that write() empties. Requests that cannot go out yet may be held
 * until SendDelayPacket().
 */
#include "net/game_socket.hpp"
#include "core/scene_manager.hpp"
#include "engine/basics/log.hpp"
#include "net/frame.hpp"
#include <boost/asio.hpp>
#include <deque>
#include <mutex>
#include <thread>

Connection GameSocket, SubGameSocket;

namespace asio = boost::asio;
using asio::ip::tcp;
using Error = boost::system::error_code;

static constexpr int messages_per_frame = 10;

// While messages of so many bytes wait to be taken, no more are read: the server has to wait.
static constexpr size_t most_waiting = 4 << 20;
// The size of the struct is counted too, so that messages without a body also add up to the limit.
static size_t weight(const Connection::Packet &packet) { return sizeof packet + packet.body.size(); }

struct Connection::Receiver {
    asio::io_context io;
    // Without this, run() would return whenever no operation is pending, and a later Connect()
    // would find no thread to serve it. The thread is the last member because it uses io as soon
    // as it is made.
    asio::executor_work_guard<asio::io_context::executor_type> work{io.get_executor()};
    std::thread thread{[this] { io.run(); }};

    ~Receiver() {
        io.stop();
        thread.join();
    }
};

// One connection, from the first attempt to its end. Both threads work with it, always under its lock.
struct Connection::Line : std::enable_shared_from_this<Line> {
    enum State { connecting, up, failed, lost, ended };

    explicit Line(asio::io_context &io) : socket(io), resolver(io), timer(io) {}

    // What the thread does when something has happened; nothing, once the connection is over.
    template <class F> auto then(F f) {
        // The shared pointer keeps the line alive until its handler is done, even if Connect() has
        // already put another in its place.
        return [self = shared_from_this(), f](Error e, auto... found) {
            std::scoped_lock hold(self->lock);
            if (self->state <= up && e != asio::error::operation_aborted)
                f(e, found...);
        };
    }

    void connect(const std::string &host, int port) {
        resolver.async_resolve(host, std::to_string(port), tcp::resolver::numeric_service,
                               then([this](Error, tcp::resolver::results_type found) {
                                   // A failed lookup comes with an empty list, so its error needs
                                   // no check: try_next() then finds no address and the line
                                   // fails.
                                   address = found.begin();
                                   timer.expires_after(std::chrono::seconds(6));
                                   timer.async_wait(then([this](Error) {
                                       // The timer covers the attempts at all the addresses
                                       // together. It may run out just as opened() cancels it,
                                       // with its handler already queued, so the state is checked
                                       // again.
                                       if (state == connecting)
                                           over(failed);
                                   }));
                                   try_next();
                               }));
    }
    void end() {
        std::scoped_lock hold(lock);
        // A failed line stays failed, so m_bfaileMsg() still tells it after End(); a lost one
        // becomes ended.
        if (state != failed && state != ended)
            over(ended);
        packets.clear();
    }
    bool is(State what) { // what came before the end is a part of the connection
        std::scoped_lock hold(lock);
        return (state == lost && !packets.empty() ? up : state) == what;
    }

    bool busy() {
        std::scoped_lock hold(lock);
        if (state != up)
            return state == connecting;
        // While reading is paused, nothing more turns into a message until take() makes room, so
        // there is nothing to wait for.
        if (!reading)
            return false;
        char byte;
        Error e;
        // Peeking leaves the byte for read(). Anything but would_block, the end of the stream
        // included, is something that read() has yet to deal with.
        socket.receive(asio::buffer(&byte, 1), tcp::socket::message_peek, e);
        return !out.empty() || e != asio::error::would_block;
    }
    std::optional<Packet> take() {
        std::scoped_lock hold(lock);
        if (packets.empty())
            return {};
        Packet first = std::move(packets.front());
        packets.pop_front();
        waiting -= weight(first);
        // A paused line has no wait pending on the socket, so only this call can start the reading
        // again. read_on() does so once the weight is below the limit.
        if (state == up && !reading)
            read_on();
        return first;
    }
    void send(int32_t id, std::string_view body) {
        // This is done before the lock is taken, so that the network thread is not held up; that
        // thread only deciphers and does not touch the encrypting context.
        const std::string bytes = frame(cipher, id, body);
        std::scoped_lock hold(lock);
        if (state != up)
            return;
        out += bytes;
        // If older bytes are left, a write() is already waiting for the socket and will take these
        // along, in order.
        if (out.size() == bytes.size()) // nothing waits
            write();
    }

  private:
    std::mutex lock;
    State state = connecting;
    std::deque<Packet> packets;
    size_t waiting = 0; // their weight
    bool reading = true;
    tcp::socket socket; // never blocks
    tcp::resolver resolver;
    tcp::resolver::iterator address; // to try next
    asio::steady_timer timer;
    CryptAES cipher = cipher_of_settings();
    FrameReader reader{cipher};
    std::array<char, 32768> arrived;
    std::string out;

    // From here on the caller already holds the lock, and std::mutex cannot be locked twice by one
    // thread. The state is set first: handlers that are already queued then find the connection
    // over and do nothing.
    void over(State how) {
        state = how;
        Error ignored;
        socket.shutdown(tcp::socket::shutdown_both, ignored);
        socket.close(ignored);
        resolver.cancel();
        timer.cancel();
    }
    void try_next() {
        if (address == tcp::resolver::iterator())
            return over(failed);
        Error ignored;
        // async_connect() opens a closed socket with the protocol of its address, so an IPv4
        // address can follow an IPv6 one.
        socket.close(ignored);
        socket.async_connect(*address++, then([this](Error e) { e ? try_next() : opened(); }));
    }
    void opened() {
        state = up;
        timer.cancel();
        Error ignored;
        // Reads and writes happen under the lock; one that blocked would stop the main thread at
        // its next call.
        socket.non_blocking(true, ignored);
        socket.set_option(tcp::no_delay(true), ignored);
        read();
    }
    void read() {
        Error e;
        const size_t size = socket.read_some(asio::buffer(arrived), e);
        if (e && e != asio::error::would_block)
            return over(lost);
        understand({arrived.data(), size});
        // understand() may have ended the line.
        if (state == up)
            read_on();
    }
    void read_on() {
        reading = waiting < most_waiting;
        if (reading)
            socket.async_wait(tcp::socket::wait_read, then([this](Error) { read(); }));
    }
    void understand(std::string_view bytes) {
        try {
            reader.add(bytes);
            // The body is copied because the reader's view does not outlast the next call.
            while (auto packet = reader.next())
                waiting += weight(packets.emplace_back(Packet{packet->id, std::string(packet->body)}));
        } catch (const FrameTooLong &e) {
            log_line("a connection is ended: {}", e.what());
            over(lost);
        } catch (const std::exception &e) { // what comes next may be sound again
            log_line("bytes of a server are dropped: {}", e.what());
        }
    }
    void write() {
        Error e;
        // The socket may take only a part: if 60 of 100 bytes go out, 40 stay, and write() runs
        // again when there is room.
        out.erase(0, socket.write_some(asio::buffer(out), e));
        if (e && e != asio::error::would_block)
            out.clear(); // the connection is lost, and read() takes what came before
        if (!out.empty())
            socket.async_wait(tcp::socket::wait_write, then([this](Error) { write(); }));
    }
};

Connection::Connection() = default;
Connection::~Connection() { End(); }

Wait Connection::Connect(const std::string &serverIP, int iPort) {
    if (line)
        line->end();
    __IDX = first_number;
    greeted = false;
    if (!receiver)
        receiver = std::make_unique<Receiver>();
    line = std::make_shared<Line>(receiver->io);
    line->connect(serverIP, iPort);
    return until([this] { return !isConnecting(); });
}

void Connection::End() {
    ClearDelayPacket();
    if (line)
        line->end();
}

bool Connection::isActive() const { return line && line->is(Line::up); }
bool Connection::isConnecting() const { return line && line->is(Line::connecting); }
bool Connection::m_bfaileMsg() const { return line && line->is(Line::failed); }
bool Connection::m_bdisMessage() const { return line && line->is(Line::lost); }
bool Connection::busy() const { return line && line->busy(); }

std::optional<Connection::Packet> Connection::GetPacket() {
    auto packet = line ? line->take() : std::nullopt;
    // This is set when the first message is taken, not when it arrives, so requests may be held a
    // little longer.
    greeted |= packet.has_value();
    return packet;
}

void Connection::TakePackets(const std::function<void(const Packet &)> &handle) {
    // The scene is checked before each packet, since handling the last one may have begun a
    // change.
    for (int taken = 0; taken < messages_per_frame && !cSceneManager::Fading(); ++taken) {
        const auto packet = GetPacket();
        if (!packet)
            return;
        handle(*packet);
    }
}

void Connection::WritePacket(int32_t iProtocol, std::string pPacket, bool numbered) {
    const bool up = isActive(); // also while the last words of a server wait: a new connection would drop them
    if (up && (greeted || !reconnect)) {
        // The number replaces the first four bytes only when the request goes out, so a held one
        // uses none up: the first sent gets 154321, the next 154322.
        if (numbered)
            pPacket.replace(0, sizeof __IDX, bytes_of(Long{__IDX++}));
        line->send(iProtocol, pPacket);
    } else if (reconnect) {
        if (!_DelayPacket)
            _DelayPacket = {iProtocol, std::move(pPacket), numbered};
        // A line that is up but not yet greeted needs no new connection; the request just stays
        // held.
        if (!up && !isConnecting())
            reconnect();
    }
}

bool Connection::holds(int32_t iProtocol) const { return _DelayPacket && _DelayPacket->m_nProtocol == iProtocol; }

void Connection::SendDelayPacket() {
    // The place is emptied first, because WritePacket() may have to hold the same request again.
    auto held = std::exchange(_DelayPacket, {});
    if (held)
        WritePacket(held->m_nProtocol, std::move(held->m_pPacket), held->numbered);
}
void Connection::ClearDelayPacket() { _DelayPacket.reset(); }
