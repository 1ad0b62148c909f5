#include "engine/motion/clip.hpp"
#include "games/tienlen/game_main_01.hpp"
#include "tests/games/read_cards.hpp"
#include "tests/games/sample_table.hpp"

namespace {

// Tien Len's own scene with four players, of whom I am serial 0. Everybody holds three cards, and no message has times.
struct TienLenTable : SampleTable {
    TienLenTable() {
        enter(R_INTOROOMOK<1>{.nMAXUSER = 4, .nSERIAL = 0});
        say(R_CHAIRSTATE<1>{.lCHAIRS = {chair(0, "Minh"), chair(1, "Lan"), chair(2, "Huy"), chair(3, "Mai")}});
        R_01_DIVIDE deal{.nSTEP = int(GAME_STEP::IS_REG)};
        for (int serial = 0; serial < PLACES; serial++)
            deal.lUSERS.push_back({.stUSER = {serial, ""}, .lCARDS = on_wire("3s 4s 5s")});
        say(deal);
        pass(1);
    }

    std::string amount(int place) {
        return std::string(Digits(stage.find(fmt::format("seats/{}/round/result/body/digits", place))).text());
    }
};

TEST_F(TienLenTable, MessagesWithoutTimesStillCount) {
    say(R_01_CARDREG{.stREG = {{1, ""}, on_wire("Kh"), PT_SINGLE}});
    EXPECT_TRUE(shown("round/cards/plays/Kh"));
    EXPECT_EQ(text("seats/1/round/count/text"), "2");
    say(R_01_13PENALTY{.lUSER = {{3, ""}}, .nRANK = 4});
    EXPECT_TRUE(shown("seats/3/round/thirteen"));
    say(R_01_CARDOPEN{.lUSER = {{.stUSER = {2, ""}, .lCARDS = on_wire("7c 8c 9c")}}});
    EXPECT_TRUE(tienlen().hand_at(2).open);
    say(R_01_RESULT{.lUSER = {st_RESULT{.stUSER = {1, ""}, .nRANK = 1, .stRESULTMONEY = Money::of(500)}}});
    pass(.1);
    EXPECT_EQ(amount(1), "+500");
}

TEST_F(TienLenTable, ARankSpinsForTheTimeOfItsMessage) {
    say(R_01_ALLCARDDROP{.stUSER = {2, ""}, .nRANK = 1, .lANITIME = {{0, 3000}}});
    const Object &mark = *stage.find("seats/2/round/rank");
    pass(4.1); // with its pulses
    EXPECT_TRUE(clip_playing(mark));
    pass(.4);
    EXPECT_FALSE(clip_playing(mark));
}

TEST_F(TienLenTable, TheWinMarkWaitsForARankThatIsNew) {
    say(R_01_RESULT{.lUSER = {st_RESULT{.stUSER = {1, ""}, .nRANK = 1}}});
    const Object &mark = *stage.find("seats/1/round/win");
    pass(1.5);
    EXPECT_EQ(mark.motion.alpha, 0);
    pass(1.5);
    EXPECT_EQ(mark.motion.alpha, 1);
}

TEST_F(TienLenTable, ABombThatIsChoppedMovesOn) {
    say(R_01_CARDREG{.nISPENALTY = 1, .stGET = {2, ""}, .stLOST = {1, ""}});
    pass(.1);
    EXPECT_FALSE(shown("above/chop/old-bomb"));
    const Vec2 first = stage.find("above/chop/bomb")->position;
    say(R_01_CARDREG{.nISPENALTY = 1, .stGET = {3, ""}, .stLOST = {2, ""}});
    pass(.1);
    EXPECT_TRUE(shown("above/chop/old-bomb"));
    EXPECT_EQ(stage.find("above/chop/old-bomb")->position, first);
    EXPECT_NE(stage.find("above/chop/bomb")->position, first);
}

TEST_F(TienLenTable, ShowsThatNoMessageAsksFor) {
    tienlen().Add13StraightMoney(1, 700, .1);
    tienlen().Add13StraightMoney(1, 800, .1);
    tienlen()._rec_RankStop({.stUSER = {-1, "Huy"}, .nRANK = 2});
    tienlen()._rec_RankStop({.stUSER = {-1, "Mai"}, .nRANK = 3});
    tienlen()._setSpecialWin(1);
    tienlen().AntiEffOn();
    stage.find("round/cards")->get<CardManager>()->HandCollecting(1);
    pass(1.1);
    EXPECT_EQ(amount(1), "+1.500");
    EXPECT_TRUE(shown("seats/2/round/win"));
    EXPECT_FALSE(shown("seats/3/round/win"));
    EXPECT_EQ(Sprite(stage.find("seats/3/round/rank")).sprite(), "rank-3");
    EXPECT_NEAR(stage.find("above/special")->color.g, 185 / 255., .001);
    EXPECT_EQ(stage.find("hud/room/ante")->position.x, -50);
    const auto &pile = stage.find("round/cards/hands/1")->children();
    EXPECT_EQ(pile.front()->position, pile.back()->position);
}

} // namespace
