/*
 * Runs a Connection against the Listener's server over real local sockets and checks what arrives,
 * what is sent and which state is left after the different ways to end. Messages go from notice()
 * through the server's line to the client, where received() takes them out; requests go the other
 * way and end up in heard. The server moves when its ports are polled, so settle() comes between
 * an action and the look at its result.
 */
#include "engine/basics/log.hpp"
#include "lobbyproto/messages_session.hpp"
#include "tests/net/listener.hpp"
#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <thread>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Notice = R_00_SHOW_NOTICEMSG01;

struct GameSocketConnection : testing::Test, Listener {
    Connection client;

    void settle() { Listener::settle(client); }
    void connect() {
        client.Connect("127.0.0.1", port);
        settle();
        ASSERT_TRUE(client.isActive());
    }
    std::string notice(const std::string &text) {
        return frame(cipher, Notice::ID, bytes_of(Notice{.szMESSAGE = text}));
    }
    std::vector<std::string> received() {
        std::vector<std::string> texts;
        while (auto packet = client.GetPacket())
            texts.push_back(packet->iProtocol == Notice::ID ? read<Notice>(packet->body).szMESSAGE : "?");
        return texts;
    }
    std::vector<int> numbers() { // those that the server has been sent
        std::vector<int> all;
        // Empties heard, so that the next check starts from nothing. A body too short for a Long
        // reads as 0.
        for (auto &packet : std::exchange(heard, {}))
            all.push_back(read<Long>(packet.body));
        return all;
    }
};

TEST_F(GameSocketConnection, TakesFramesHoweverTheyAreCut) {
    connect();
    std::vector<std::string> sent;
    std::string bytes;
    // Texts are held to 32,000 bytes because the wire format cuts longer ones soon after that.
    // Each gets its own letter, a to g, so a mix-up shows.
    for (int size : {0, 3, 40'000, 1, 500'000, 15, 16})
        bytes += notice(sent.emplace_back(std::min(size, 32'000), 'a' + char(sent.size())));
    server().send(bytes);
    settle();
    EXPECT_EQ(received(), sent) << "in one piece";

    for (size_t piece : {1, 7, 9, 100, 32'768}) {
        // At most 500 pieces go singly, since each needs a settle. With pieces of one byte that is
        // 500 bytes, and the rest follows in one go.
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
    // The clock is moved by hand, so the slow line costs no real time: nothing has come while it
    // is below 3, and the whole frame is there at 10.
    for (; now < 3; now += .1, settle())
        EXPECT_THAT(received(), IsEmpty());
    now = 10;
    settle();
    EXPECT_THAT(received(), ElementsAre("slow"));
}

TEST_F(GameSocketConnection, GivesWhatCameBeforeTheEnd) {
    connect();
    const std::string last = notice("last");
    // Half a frame can never become a message, so it must not keep the connection active.
    server().send(notice("first") + notice("second") + last.substr(0, last.size() / 2));
    server().finish();
    settle();
    EXPECT_TRUE(client.isActive()) << "as long as there is something to take";
    EXPECT_FALSE(client.m_bdisMessage());
    EXPECT_THAT(received(), ElementsAre("first", "second"));
    EXPECT_FALSE(client.isActive());
    EXPECT_TRUE(client.m_bdisMessage());

    connect();
    EXPECT_FALSE(client.m_bdisMessage());
    server().send(last);
    settle();
    // Leaving by oneself is neither a loss nor a failure, and it throws away what was not yet
    // taken.
    client.End();
    EXPECT_FALSE(client.isActive() || client.m_bdisMessage() || client.m_bfaileMsg());
    EXPECT_THAT(received(), IsEmpty());
    server().send(last);
    connect();
    EXPECT_THAT(received(), IsEmpty()) << "nothing of an old connection reaches the next";
}

TEST_F(GameSocketConnection, KeepsTheLastWordsOfAServerWhateverIsSent) {
    // A send on a lost connection asks for a new one, but it must not do so while messages still
    // wait to be taken.
    client.reconnect = [] { ADD_FAILURE() << "a new connection would drop them"; };
    connect();
    server().send(notice("kicked"));
    server().finish();
    settle();
    client.send(S_00_REQ_PING01{});
    EXPECT_THAT(received(), ElementsAre("kicked"));
}

TEST_F(GameSocketConnection, IsNotLostOnceTheClientHasLeft) {
    // Once with the message still waiting, once after it was taken and the loss could be seen.
    for (bool taken : {false, true}) {
        connect();
        server().send(notice("bye"));
        server().finish();
        settle();
        if (taken)
            received();
        client.End();
        EXPECT_FALSE(client.m_bdisMessage()) << taken;
    }
}

TEST_F(GameSocketConnection, MakesAFloodWaitAndLosesNothing) {
    constexpr int count = 1'500; // 45 MB, far more than the system's buffers take
    const std::string padding(30'000, ' ');
    connect();
    for (int i = 0; i < count; i++)
        server().send(notice(std::to_string(i) + padding));
    // Half a second in which nobody takes a message: the client has to stop reading, so that the
    // rest piles up at the server.
    for (int i = 0; i < 500; i++) {
        ports.poll(now);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(ports.busy()) << "the server could not get rid of it";
    // Taking makes room, and polling sends more. The numbers must come without a gap; stoi stops
    // at the padding. A lost connection ends the loop instead of letting it spin.
    for (int next = 0; next < count && client.isActive(); ports.poll(now))
        for (const std::string &text : received())
            ASSERT_EQ(std::stoi(text), next++);
    EXPECT_TRUE(client.isActive());
}

TEST_F(GameSocketConnection, EndsAtAFrameWithoutEnd) {
    const LogCapture log;
    connect();
    // The size is 0x7FFFFFF0, a multiple of 16 but far too long to wait for, so the whole
    // connection is given up and not just these bytes.
    server().send(notice("before") + std::string("\0\0\0\0\xF0\xFF\xFF\x7F", 8));
    settle();
    EXPECT_THAT(received(), ElementsAre("before"));
    EXPECT_TRUE(client.m_bdisMessage());
}

TEST_F(GameSocketConnection, GoesOnAfterBytesThatAreNoMessage) {
    const LogCapture log;
    connect();
    std::string broken = notice("broken");
    // One changed bit in the last encrypted block garbles that block, and with it the padding.
    broken.back() ^= 1;
    const std::string impossible("\0\0\0\0\x07\0\0\0...........", 20), negative("\0\0\0\0\xF0\xFF\xFF\xFF", 8);
    for (const std::string &bytes : {broken, impossible, negative, frame(cipher, -5), std::string(200, '\0')}) {
        server().send(bytes);
        // The bad bytes are dealt with before the sound frame is sent, as a frame that arrives
        // together with them can be dropped too.
        settle();
        server().send(notice("sound"));
        settle();
        const std::vector<std::string> texts = received();
        ASSERT_FALSE(texts.empty());
        // Just the last text counts: the frame with id -5 is well formed and may come out before
        // it as a question mark.
        EXPECT_EQ(texts.back(), "sound");
    }
    EXPECT_THAT(log.text(), testing::HasSubstr("impossible size")) << "a wrong key or server is hard to find otherwise";
}

TEST_F(GameSocketConnection, HoldsTheFirstRequestUntilTheNextLogin) {
    int asked = 0;
    client.reconnect = [&] { ++asked; };
    const auto greet = [&] {
        server().send(notice("hello"));
        settle();
        received();
    };
    connect();
    client.send(S_00_REQ_NPCMSG01{});
    settle();
    EXPECT_THAT(heard, IsEmpty()) << "the server speaks first";
    client.ClearDelayPacket();
    greet();
    client.send(S_00_REQ_PING01{});
    client.send(S_00_REQ_NPCMSG01{});
    client.send(S_00_REQ_RECENTROOM01{});
    settle();
    // Two of the requests carry a number that runs on from 154321. The one between them does not,
    // and reads as 0.
    EXPECT_THAT(numbers(), ElementsAre(154321, 0, 154322));

    server().drop();
    settle();
    // Each of the three asks for a new connection, but the first alone is held for it.
    client.send(S_00_REQ_RECENTROOM01{});
    client.send(S_00_REQ_NPCMSG01{});
    client.send(S_00_REQ_DELAYPING01{.nPINGDELAYTYPE = 2});
    EXPECT_EQ(asked, 3);
    client.Connect("127.0.0.1", port);
    settle();
    greet();
    client.send(S_00_REQ_PING01{});
    client.SendDelayPacket();
    client.SendDelayPacket();
    settle();
    EXPECT_THAT(heard, ElementsAre(testing::Field(&Connection::Packet::iProtocol, S_00_REQ_PING01::ID),
                                   testing::Field(&Connection::Packet::iProtocol, S_00_REQ_RECENTROOM01::ID)));
    // The held request gets its number when it is sent, not when it was asked for: it follows the
    // ping and has 154322. The count has begun anew with the connection.
    EXPECT_THAT(numbers(), ElementsAre(154321, 154322));

    client.End();
    client.send(S_00_REQ_RECENTROOM01{});
    client.End();
    client.reconnect = nullptr;
    client.send(S_00_REQ_PING01{});
    connect();
    client.SendDelayPacket();
    settle();
    EXPECT_THAT(heard, IsEmpty()) << "forgotten, or never held";
}

TEST_F(GameSocketConnection, FindsServersByNameAndEitherKindOfAddress) {
    client.Connect("localhost", port);
    settle();
    EXPECT_TRUE(client.isActive());

    const int other = socket(AF_INET6, SOCK_STREAM, 0);
    sockaddr_in6 at{.sin6_family = AF_INET6, .sin6_addr = in6addr_loopback};
    socklen_t size = sizeof at;
    // Port 0 lets the system choose, and getsockname tells which it was. Where IPv6 cannot be
    // used, this part is passed over. Nobody accepts the call, yet the system completes it for a
    // listening socket.
    if (bind(other, (sockaddr *)&at, size) == 0 && listen(other, 1) == 0) {
        getsockname(other, (sockaddr *)&at, &size);
        client.Connect("::1", ntohs(at.sin6_port));
        settle();
        EXPECT_TRUE(client.isActive());
    }
    close(other);

    ports.refuse(port);
    for (const char *address : {"127.0.0.1", "localhost", "no such host", ""}) {
        client.Connect(address, port);
        settle();
        EXPECT_TRUE(client.m_bfaileMsg()) << address;
        EXPECT_FALSE(client.isActive());
    }
}

TEST_F(GameSocketConnection, DoesNotWaitForAServerThatDoesNotAnswer) {
    const int deaf = socket(AF_INET, SOCK_STREAM, 0); // its queue of callers is full
    sockaddr_in at{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof at;
    ASSERT_EQ(bind(deaf, (sockaddr *)&at, size) + listen(deaf, 0) + getsockname(deaf, (sockaddr *)&at, &size), 0);
    const int caller = socket(AF_INET, SOCK_STREAM, 0);
    ASSERT_EQ(::connect(caller, (sockaddr *)&at, size), 0);

    int asked = 0;
    client.reconnect = [&] { ++asked; };
    client.Connect("127.0.0.1", ntohs(at.sin_port));
    client.send(S_00_REQ_PING01{});
    EXPECT_TRUE(client.isConnecting());
    EXPECT_EQ(asked, 0) << "it is being done";
    client.End();
    EXPECT_FALSE(client.isConnecting() || client.m_bfaileMsg());
    close(caller);
    close(deaf);
    connect();
}

// Run with the thread sanitizer, this finds what the two threads don't share properly.
TEST_F(GameSocketConnection, EndsAtAnyMoment) {
    const std::string bytes = notice(std::string(30'000, 'x'));
    for (int round = 0; round < 200; ++round) {
        client.Connect("127.0.0.1", port);
        for (int step = 0; step < round % 12; ++step) {
            ports.poll(now);
            for (peer::Line *line : ports.lines(port))
                line->send(bytes);
            client.send(Notice{.szMESSAGE = std::string(20'000, 'y')});
            client.GetPacket();
        }
        // The rounds end by the client, by the server, or with the next Connect() on top of a
        // running connection, after 0 to 11 steps of traffic both ways.
        if (round % 3 == 0)
            client.End();
        else if (round % 3 == 1)
            for (peer::Line *line : ports.lines(port))
                line->drop();
    }
    connect();
    server().send(bytes);
    settle();
    // Exactly one: nothing that the 200 rounds left behind may turn up here.
    EXPECT_EQ(received().size(), 1);
}

} // namespace
