#include "games/domino/messages.hpp"
#include "games/holdem/messages.hpp"
#include "games/maubinh/messages.hpp"
#include "games/phom/messages.hpp"
#include "games/tienlen/messages.hpp"
#include "games/tienlensolo/messages.hpp"
#include "games/xito/messages.hpp"
#include "tests/net/hostile.hpp"
#include <gtest/gtest.h>

using namespace std::string_literals;

namespace {

// What the servers send and expect, with empty texts and lists. One wrong width shifts all that follows it.
template <class... Message> constexpr bool take(size_t size) { return ((least_size<Message> == size) && ...); }

static_assert(take<S_01_CONNECT_INFO, S_03_CONNECT_INFO, S_04_CONNECT_INFO, S_05_CONNECT_INFO, S_06_CONNECT_INFO>(53));
static_assert(take<R_05_INTOROOMOK, R_06_INTOROOMOK>(42) && take<R_05_GAMESTEP, S_05_GAMESYNC, S_07_REQ_DMREBUYIN>(5));
static_assert(take<st_CHAIR>(35) && take<st_LEVEL>(26) && take<st_LEVELUP>(45) && take<st_ROOM_MAKE>(19));
static_assert(take<R_04_DMROUND>(14) && take<R_04_DMROOMINFO>(25) && take<st_DM_GIVEUPBUYIN>(10));
static_assert(take<S_03_BETTING>(13));
static_assert(take<st04_DIVIDCARD>(27) && take<st04_USERBET>(44) && take<st04_BETINFO>(62) && take<st04_USERSTATE>(43));
static_assert(take<st04_RESULT_INFO>(50) && take<st04_SESSIONUSERINFO>(54));
static_assert(take<R_04_RESULTJACKPOT>(51) && take<R_04_JACKPOTPOS>(14) && take<R_04_JACKPOTOPEN>(19));
static_assert(take<st05_DIVIDEDATA, st05_OPENDATA>(11) && take<st05_STATE_PLAYER>(22) && take<st05_RESULTCARD>(8));
static_assert(take<st05_RESULT_PART>(40) && take<st05_RESULT_PARTINFO>(13) && take<st05_RESULT_DATA>(33));
static_assert(take<st05_ALLKILL>(39) && take<st05_RESULT_ALLKILL>(25) && take<st05_SESSIONUSERINFO>(53));
static_assert(take<S_06_CARDREG>(20) && take<st06_RCARD>(5) && take<st06_HEART_INFO>(11) &&
              take<st06_PENALTY_INFO>(10));
static_assert(take<st07_BONE>(12) && take<st07_BONECHAIN_NODE>(14) && take<st07_REGPLACE>(9) &&
              take<R_07_BONEOPEN>(10));

TEST(TableMessages, BytesThatTheServersKnow) {
    const Seq first{154321};
    EXPECT_EQ(bytes_of(S_01_CARDREG{.nIDX = first, .stREG = {.stUSER = {.szID = "ab"}, .lCARDS = {{3, 1}}}}),
              "\xD1\x5A\x02\0\0\x02\0ab\x01\0\0\0\x03\x01\0"s);
    EXPECT_EQ(bytes_of(S_04_USERBATTING{.nIDX = first, .nBETSTAT = 10}), "\xD1\x5A\x02\0\x0A"s);
    EXPECT_EQ(bytes_of(st02_USER_BASE{3, "abc"}), "\x03\x03\0abc"s);
    EXPECT_EQ(bytes_of(st06_CARD{2, 7, {1, 4}}), "\x02\x07\x01\x04\0\0"s);

    const auto step = read<R_04_GAMESTEP>("\x0D\x88\x13\0\0"s);
    EXPECT_TRUE(step.nSTEP == 13 && step.nSTEPTIME == 5000);
}

TEST(TableMessages, AllKillsNest) {
    const st05_ALLKILL one{.stUSER = {1, "a"}}, two{.stUSER = {2, "b"}, .lTOUSER = {one, one}};
    const auto kills = read<R_05_RESULTALLKILL>(bytes_of(R_05_RESULTALLKILL{.lKILLINFO = {two, one}})).lKILLINFO;
    ASSERT_EQ(kills.size(), 2u);
    ASSERT_EQ(kills[0].lTOUSER.size(), 2u);
    EXPECT_EQ(kills[0].lTOUSER[1].stUSER.szID, "a");
    EXPECT_EQ(kills[1].stUSER.nSERIAL, 1);

    std::string endless;
    for (int i = 0; i < 100'000; ++i)
        endless += bytes_of(st05_ALLKILL{}).replace(35, 1, "\x01"); // one more inside
    EXPECT_EQ(read<st05_ALLKILL>(endless).lTOUSER.size(), 1u);
}

TEST(TableMessages, WithstandHostileBodies) {
    expect_sturdy(TableMessages<1>{}); // the families say the same,
    expect_sturdy(TableMessages<3>{}); // but for those that bet
    expect_sturdy(TienLenMessages<1>{});
    expect_sturdy(HoldemMessages{});
    expect_sturdy(XitoMessages{});
    expect_sturdy(MauBinhMessages{});
    expect_sturdy(DominoMessages{});
    expect_sturdy(PhomMessages{});
}

} // namespace
