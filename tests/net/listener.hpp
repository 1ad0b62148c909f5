/*
 * Accepts connections on a local port, decrypts what arrives and keeps the packets of all
 * connections in one list, in the order in which they are completed. Tests answer through send()
 * or server() and call settle() to let both sides finish.
 */
#pragma once
#include "net/frame.hpp"
#include "net/game_socket.hpp"
#include "peer/line.hpp"

// A server that keeps what it is sent. `now` is the clock of its slow bytes.
struct Listener {
    // One for each connection, with its own reader, so that half a frame on one line never mixes
    // with bytes of another.
    struct Ear : peer::Talk {
        Ear(Listener &all) : all(all) {}
        size_t take(std::string_view bytes) override {
            reader.add(bytes);
            while (auto packet = reader.next())
                all.heard.push_back({packet->id, std::string(packet->body)});
            return bytes.size();
        }
        Listener &all;
        FrameReader reader{all.cipher};
    };
    CryptAES cipher = cipher_of_settings();
    std::vector<Connection::Packet> heard;
    peer::Ports ports;
    double now = 0;
    // Port 0 has the system pick a free one. The Ears refer back to this object, so it must stay
    // where it is.
    int port = ports.listen(0, [this](peer::Line &) { return std::make_unique<Ear>(*this); });

    // Needs at least one connection, so settle after connecting and before the first call.
    peer::Line &server() { return *ports.lines(port).back(); } // its newest connection
    template <class M> void send(const M &message) { server().send(frame(cipher, M::ID, bytes_of(message))); }
    void settle(const Connection &client) {
        do
            ports.poll(now);
        while (client.busy() || ports.busy());
    }
};
