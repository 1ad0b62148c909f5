/*
 * Makes a fixed set of malformed bodies and puts each through a message's reading and writing.
 * expect_sturdy() checks that this takes little memory and time and that the result is stable. The
 * bodies are built once, on first use, and shared by all callers.
 */
#include "tests/net/hostile.hpp"
#include "tests/allocations.hpp"
#include <chrono>
#include <gtest/gtest.h>
#include <random>

using namespace std::string_literals;

namespace {

std::vector<std::string> make_bodies() {
    std::vector<std::string> bodies;
    for (const std::string &count :
         {"\xFF\xFF\xFF\x7F"s, "\0\0\0\x80"s, "\xFF\xFF\xFF\xFF"s, "\0\0\0\0"s, "\x01\0\0\0"s})
        for (const size_t size : {1, 2, 3, 5, 30, 4000}) { // counts and lengths of 2^31 - 1, -2^31, -1, ...
            bodies.emplace_back();
            while (bodies.back().size() < size)
                bodies.back() += count;
            bodies.back().resize(size);
        }
    // A fixed seed gives the same bodies in every run, so a failure can be repeated.
    std::mt19937 random(1);
    for (size_t size = 0; size < 400; ++size) { // mostly small numbers, so that many lists and texts fit
        bodies.emplace_back();
        for (size_t i = 0; i < size; ++i)
            bodies.back() += char(random() % 4 ? random() % 3 : random());
    }
    return bodies;
}

} // namespace

const std::vector<std::string> &hostile_bodies() {
    static const auto bodies = make_bodies();
    return bodies;
}

void expect_sturdy(const char *name, std::string (*rewrite)(std::string_view body)) {
    SCOPED_TRACE(name);
    const auto start = std::chrono::steady_clock::now();
    for (const std::string &body : hostile_bodies()) {
        // The allowance grows with the bytes that really came, 161,000 for a body of 4,000, so a
        // list cannot reserve room for the count it merely claims.
        const size_t before = allocations().bytes;
        const std::string written = rewrite(body);
        EXPECT_LE(allocations().bytes - before, 40 * body.size() + 1000) << "for " << body.size() << " bytes";
        // The first pass may drop what it cannot read, but what it has written must then survive
        // another pass unchanged.
        EXPECT_EQ(rewrite(written), written);
    }
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(1));
}
