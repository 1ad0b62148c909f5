/*
 * Encrypts packets with frame() and has a FrameReader take them apart again, checking the bytes
 * themselves, cuts at odd places and headers that cannot be right. The fixture has two ciphers
 * with the same key, one to write and one to read. feed() adds bytes and empties the reader into
 * taken, so what a test finds there builds up over its calls.
 */
#include "net/frame.hpp"
#include <gtest/gtest.h>

using namespace std::string_literals;

namespace {

const std::string key = "0123456789abcdef0123456789ABCDEF", vector = "fedcba9876543210";

std::string header(int32_t random, int32_t size) {
    return std::string(reinterpret_cast<char *>(&random), 4) + std::string(reinterpret_cast<char *>(&size), 4);
}

struct Frames : testing::Test {
    CryptAES client{key, vector}, server{key, vector};
    FrameReader reader{client};
    std::vector<std::pair<int, std::string>> taken;

    void feed(std::string_view bytes) {
        reader.add(bytes);
        while (const auto packet = reader.next())
            taken.emplace_back(packet->id, packet->body);
    }
};

TEST_F(Frames, HaveAClearHeaderAndAWholeBlockOfPadding) {
    // Four bytes of id and four of body are padded to one block of 16, which with the header of 8
    // makes 24.
    const std::string ping = frame(server, 134, "\xD1\x5A\x02\0"s);
    EXPECT_EQ(ping.size(), 24u);
    EXPECT_LT(uint8_t(ping[0]), 250);
    EXPECT_EQ(ping.substr(1, 7), "\0\0\0\x10\0\0\0"s);
    // openssl enc -aes-256-cbc of 86 00 00 00 D1 5A 02 00
    EXPECT_EQ(ping.substr(8), "\xF9\x0C\xE8\x53\x1B\xED\xEF\xD2\x9C\xCE\xD2\xC8\xFB\xB1\xCE\xD3"s);
    // The same packet gives the same blocks again: nothing is chained from one frame to the next.
    EXPECT_EQ(frame(server, 134, "\xD1\x5A\x02\0"s).substr(8), ping.substr(8));
    EXPECT_EQ(frame(server, 1).size(), 24u);
    // Here id and body fill 16 bytes exactly, so a second block of nothing but padding follows: 8
    // + 32.
    EXPECT_EQ(frame(server, 1, std::string(12, 'x')).size(), 40u);
}

TEST_F(Frames, ArriveWholeHoweverTheyAreCut) {
    const std::string bytes =
        frame(server, 1) + frame(server, 121, std::string(100'000, 'r')) + frame(server, 7, "end");
    const decltype(taken) sent = {{1, ""}, {121, std::string(100'000, 'r')}, {7, "end"}};
    // 24 + 3 ends the first piece inside the second header.
    for (size_t piece : {bytes.size(), size_t(1), size_t(7), size_t(24 + 3), size_t(32768)}) {
        taken.clear();
        for (size_t at = 0; at < bytes.size(); at += piece)
            feed(std::string_view(bytes).substr(at, piece));
        EXPECT_EQ(taken, sent) << "in pieces of " << piece;
    }
}

TEST_F(Frames, AnyRandomNumberIsRead) {
    for (int32_t random : {0, 249, -1, 1 << 30})
        feed(header(random, 16) + frame(server, 9).substr(8));
    EXPECT_EQ(taken.size(), 4u);
}

TEST_F(Frames, WhatIsNoFrameIsAnErrorAndTheNextBytesStartAnew) {
    const std::string good = frame(server, 5, "good");
    for (const std::string &bad : {header(1, 0), header(1, -16), header(1, 17), header(1, 16) + std::string(16, 'x')}) {
        // The first good frame is taken before the throw, and the one behind the bad bytes is lost
        // with them. The next feed adds another, so four cases give 8.
        EXPECT_THROW(feed(good + bad + good), std::runtime_error);
        feed(good);
    }
    EXPECT_EQ(taken.size(), 8u);
}

TEST_F(Frames, AnAnnouncedSizeTakesNoMemory) {
    for (int i = 0; i < 100'000; ++i) { // 1.6 TB, were it believed
        FrameReader one(client);
        one.add(header(0, 16 << 20));
        EXPECT_FALSE(one.next());
    }
    EXPECT_THROW(feed(header(0, (16 << 20) + 16)), FrameTooLong);
}

TEST(Cipher, RefusesKeysOfAnotherSize) {
    EXPECT_THROW(CryptAES("short", vector), std::runtime_error);
    EXPECT_THROW(CryptAES(key, "short"), std::runtime_error);
}

} // namespace
