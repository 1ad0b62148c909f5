#include "lobbyproto/messages_minigame_server.hpp"
#include <gtest/gtest.h>

using namespace std::string_literals;

static_assert(least_size<S_50_MEC_REQ_PING01> == 0 && least_size<S_50_MEC_REQ_SR_RANK> == 10);
static_assert(least_size<R_50_MEC_DS_GAMEINFO> == 92 && least_size<R_50_MEC_SR_GAMEINFO> == 68);
static_assert(least_size<S_50_MEC_REQ_DS_BET> == 51 && least_size<R_50_MEC_SR_RACE_INFO> == 33);

TEST(MiniGameServer, BytesThatItKnows) {
    const S_50_MEC_REQ_SR_BET bet{"52", Int64::of(100'000'002), "a", "b", {0, 3, "", "", Money::of(5)}, 9};
    EXPECT_EQ(bytes_of(bet), "\2\00052\1\0\0\0\2\0\0\0\1\0a\1\0b\0\0\0\0\3\0\0\0\0\0\0\0\0\5\0\0\0\x09\0\0\0"s);
}
