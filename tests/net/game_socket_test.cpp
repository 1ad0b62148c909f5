#include "net/game_socket.hpp"
#include "lobbyproto/messages_session.hpp"
#include "net/frame.hpp"
#include "peer/line.hpp"
#include "peer/servers.hpp"
#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <numeric>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Notice = R_00_SHOW_NOTICEMSG01;

// A server that keeps what it is sent, and a client. `now` is the clock of its slow bytes.
struct GameSocketConnection : testing::Test {
    struct Ear : peer::Talk {
        Ear(GameSocketConnection &test) : test(test) {}
        size_t take(std::string_view bytes) override {
            reader.add(bytes);
            while (auto packet = reader.next())
                test.heard.push_back({packet->id, std::string(packet->body)});
            return bytes.size();
        }
        GameSocketConnection &test;
        FrameReader reader{test.cipher};
    };
    CryptAES cipher = cipher_of_settings();
    std::vector<Connection::Packet> heard;
    peer::Ports ports;
    double now = 0;
    int port = ports.listen(0, [this](peer::Line &) { return std::make_unique<Ear>(*this); });
    Connection client;

    void settle() {
        do
            ports.poll(now);
        while (client.busy() || ports.busy());
    }
    void connect() {
        client.Connect("127.0.0.1", port);
        settle();
        ASSERT_TRUE(client.isActive());
    }
    peer::Line &server() { return *ports.lines(port).back(); }
    std::string notice(const std::string &text) { return frame(cipher, Notice::ID, bytes_of(Notice{.szMESSAGE = text})); }
    std::vector<std::string> received() {
        std::vector<std::string> texts;
        while (auto packet = client.GetPacket())
            texts.push_back(packet->iProtocol == Notice::ID ? read<Notice>(packet->body).szMESSAGE : "?");
        return texts;
    }
    std::vector<int> numbers() { // those that the server has been sent
        std::vector<int> all;
        for (auto &packet : std::exchange(heard, {}))
            all.push_back(read<Long>(packet.body));
        return all;
    }
};

TEST_F(GameSocketConnection, TakesFramesHoweverTheyAreCut) {
    connect();
    std::vector<std::string> sent;
    std::string bytes;
    for (int size : {0, 3, 40'000, 1, 500'000, 15, 16})
        bytes += notice(sent.emplace_back(std::min(size, 32'000), 'a' + char(sent.size())));
    server().send(bytes);
    settle();
    EXPECT_EQ(received(), sent) << "in one piece";

    for (size_t piece : {1, 7, 9, 100, 32'768}) {
        for (size_t at = 0; at < std::min<size_t>(bytes.size(), piece * 500); at += piece) {
            server().send(std::string_view(bytes).substr(at, piece));
            settle();
        }
        if (bytes.size() > piece * 500)
            server().send(std::string_view(bytes).substr(piece * 500));
        settle();
        EXPECT_EQ(received(), sent) << piece;
    }

    server().slow(10);
    server().send(notice("slow"));
    for (; now < 3; now += .1, settle())
        EXPECT_THAT(received(), IsEmpty());
    now = 10;
    settle();
    EXPECT_THAT(received(), ElementsAre("slow"));
}

} // namespace
