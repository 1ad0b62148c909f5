#pragma once
#include "engine/motion/routine.hpp"
#include "net/wire.hpp"
#include <functional>

// A connection to one of the portal's servers:
//
//   co_await GameSocket.Connect(address, port);
//   if (GameSocket.isActive())
//       GameSocket.send(S_00_REQ_ENTERGAME01{.szGAMECODE = code});
//
//   GameSocket.TakePackets([](auto &packet) { handle(packet.iProtocol, packet.body); }); // every frame
//
// All of it is for the main thread, and nothing waits: a thread of its own connects, sends, receives and deciphers.
class Connection {
  public:
    Connection();
    ~Connection();

    // Ends the connection that there is and makes a new one, within 6 seconds. The address is a name, an IPv4 or an
    // IPv6 address. Awaited in a routine, or not: isConnecting() tells, too.
    Wait Connect(const std::string &serverIP, int iPort);
    void End(); // also forgets the requests that are held, and what has come but was not taken

    // Up. When the server or the network ends it, it stays so until all that had come before is taken.
    bool isActive() const;
    bool isConnecting() const;
    bool greeted = false;       // the server has spoken on it, as it does first
    bool m_bfaileMsg() const;   // the last Connect() has failed
    bool m_bdisMessage() const; // the server or the network has ended it. Until End() or the next Connect()

    struct Packet {
        int32_t iProtocol; // what the message is, its ID
        std::string body;  // for read<Message>()
    };
    std::optional<Packet> GetPacket(); // the next message, if there is one
    // This frame's messages, ten at most. From the moment that a change of scene begins, whoever has asked for it, the
    // others wait for the new scene.
    void TakePackets(const std::function<void(const Packet &)> &handle);

    template <class Request> void send(const Request &request) {
        WritePacket(Request::ID, bytes_of(request), Numbered<Request>);
    }
    // A numbered body begins with a sequence number, which is set here.
    void WritePacket(int32_t iProtocol, std::string pPacket, bool numbered);

    // What is sent while the connection is down is lost, unless there is a way to bring it back: then this is called,
    // maybe again while it is still at work, and the first request is held. Those that follow are a player's repeated
    // taps: they are not. Until the server has greeted, requests are held, too.
    std::function<void()> reconnect;
    bool holds(int32_t iProtocol) const;
    void SendDelayPacket(); // after the login: sends what is held, once
    void ClearDelayPacket();

    int32_t __IDX = first_number; // the next request's; starts anew with every connection
    static constexpr int32_t first_number = 154321;

    // Something is on its way between here and the server, or will be a message in a moment. What GetPacket() can give
    // does not count. A driven run waits for it, so that each run is like the others.
    bool busy() const;

  private:
    struct Receiver;
    struct Line;
    struct DELAYPACKET {
        int32_t m_nProtocol;
        std::string m_pPacket;
        bool numbered;
    };
    std::unique_ptr<Receiver> receiver;
    std::shared_ptr<Line> line; // the last one: it may be over
    std::optional<DELAYPACKET> _DelayPacket;
};

extern Connection GameSocket;    // to the lobby server
extern Connection SubGameSocket; // to the server of the table
