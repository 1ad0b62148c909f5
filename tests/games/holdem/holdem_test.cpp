#include "games/common/show/coin_count.hpp"
#include "games/holdem/positions.hpp"
#include "games/holdem/round.hpp"
#include "games/holdem/slider.hpp"
#include "games/pokercommon/card_fan.hpp"
#include "games/pokercommon/dealing.hpp"
#include "games/pokercommon/money_texts.hpp"
#include "games/pokercommon/squeeze_cover.hpp"
#include "tests/games/common/read_cards.hpp"
#include <gmock/gmock.h>

using testing::ElementsAre;

static List<st03_CARD> wire(const char *names) {
    List<st03_CARD> cards;
    for (int card : read_cards(names))
        cards.push_back(st03_CARD::of(card));
    return cards;
}

static int card(const char *name) { return read_cards(name)[0]; }

TEST(PokerMoney, GroupsWithDots) {
    EXPECT_EQ(PokerMoney::GetGameMoneyString(-3), "0");
    EXPECT_EQ(PokerMoney::GetGameMoneyString(999'999), "999.999 G");
    EXPECT_EQ(PokerMoney::GetGameMoneyString(1'000'000), "1.000 K");
    EXPECT_EQ(PokerMoney::GetMoneyString(2'500'000), "2.500K");
    EXPECT_EQ(PokerMoney::GetMoneyString(500, false, true), "500 G");
    EXPECT_EQ(PokerMoney::GetMoneyString(3'000'000'000, false, true), "3.000.000.000");
    for (auto [stakes, coins] : {std::pair{-1, 0}, {1, 5}, {2, 10}, {9, 15}, {10, 25}, {19, 35}, {500, 45}})
        EXPECT_EQ(CoinCount(stakes), coins) << stakes;
}

TEST(PokerSqueeze, TheLightIsFullAtEachLimit) {
    const std::pair<Vec2, float> cases[] = {{{44, 0}, 44 / 45.f},   {{45, 0}, 1},   {{-90, 0}, 0},
                                            {{-100, 0}, 10 / 45.f}, {{-135, 0}, 1}, {{0, 150}, 20 / 55.f},
                                            {{0, 185}, 1},          {{0, -55}, 1}};
    for (const auto &[offset, light] : cases)
        EXPECT_FLOAT_EQ(SqueezeCover::light_at(offset), light) << offset.x << ' ' << offset.y;
}

TEST(PokerDeal, WalksDownFromTheButtonAndEndsWithoutOne) {
    Seating seating({});
    seating.enter(0, "me", "", 5);
    EXPECT_THAT(dealing_walk(seating, 2), ElementsAre(2, 1, 0, 4, 3));
    EXPECT_THAT(dealing_walk(seating, -1), ElementsAre(4, 3, 2, 1, 0));
}

TEST(HoldemPlaces, MyChairIsTheFirstAndNoTwoShareAPlace) {
    EXPECT_EQ(PositionManager_03::place(7, 6, 9), 1);
    EXPECT_EQ(PositionManager_03::place(5, 6, 9), 8);
    EXPECT_EQ(PositionManager_03::place(4, -1, 9), 0);
    EXPECT_EQ(PositionManager_03::place(2, -1, 5), 0);
    for (int chairs = 1; chairs <= 9; chairs++)
        for (int serial = 0, before = -1; serial < chairs; serial++) {
            const int place = PositionManager_03::place(serial, 0, chairs);
            EXPECT_GT(place, std::exchange(before, place));
            EXPECT_LT(place, 9);
        }
}

TEST(HoldemPlaces, FiguresThatTheTableDoesNotAskFor) {
    EXPECT_EQ(PositionManager_03::GetCenterOpenCardPos(3, 1), (Vec2{-110, 35}));
    EXPECT_EQ(PositionManager_03::GetCenterOpenCardPos(2, 2), (Vec2{55, 35}));
    EXPECT_EQ(PositionManager_03::GetCenterOpenCardPos(4, 1), Vec2{});
    for (const auto &[max, expected] : {std::pair{10, "22211111221"}, {6, "22111211111"}, {7, "11111111111"}}) {
        std::string ranges;
        for (int place = 0; place <= 10; place++)
            ranges += std::to_string(PositionManager_03::GetPosRangeByFixPos(max, place));
        EXPECT_EQ(ranges, expected);
    }
    EXPECT_FALSE(PositionManager_03::IsDengPosRight(10, 3));
    EXPECT_TRUE(PositionManager_03::IsDengPosRight(6, 3));
}

TEST(PokerFan, CardsLeanAwayFromItsMiddle) {
    using enum CardPosType;
    const struct {
        CardPosType type;
        float angle, spin;
        bool clockwise;
        std::string_view clip;
    } cases[] = {{BicLeft, 15, 195, true, "shareRotateBicLeft"},    {Left, 7.5, 187.5, true, "shareRotateLeft"},
                 {Center, 0, 180, true, "shareRotateRight"},        {Right, 7.5, 172.5, false, "shareRotateRight"},
                 {BicRight, 15, 165, false, "shareRotateBicRight"}, {CardPosType(9), 0, 180, true, "shareRotateRight"}};
    for (const auto &one : cases) {
        SCOPED_TRACE(int(one.type));
        EXPECT_EQ(GetCardOpenAngle(one.type), one.angle);
        EXPECT_EQ(GetRotateAngle(one.type), one.spin);
        EXPECT_EQ(GetCardOpenClockwise(one.type), one.clockwise);
        EXPECT_EQ(GetRotateAniName(one.type), one.clip);
    }
    EXPECT_THAT((std::array{GetCardPosType(3, -1), GetCardPosType(2, -1), GetCardPosType(1, 5), GetCardPosType(2, 0),
                            GetCardPosType(3, 5)}),
                ElementsAre(BicLeft, Left, Center, Right, BicRight));
}

TEST(HoldemGrades, TheLastOneIsTheMostAndNoneIsMore) {
    const Grades grades{100, 280, 50, 4};
    for (auto [grade, amount] : {std::pair{0, 100}, {1, 150}, {3, 250}, {4, 280}})
        EXPECT_EQ(grades.amount(grade), amount);
    EXPECT_EQ((Grades{100, 280, INT64_MAX / 50, INT32_MAX}.amount(1'000'000)), 280);
}

TEST(HoldemRound, StartingHandsThatAreWorthPlaying) {
    for (const char *cards : {"As Kh", "Js Kc", "Qs Kd", "As 2c", "4s 4d", "3s 9s"})
        EXPECT_TRUE(MyChanceCheck(read_cards(cards))) << cards;
    for (const char *cards : {"2s 7d", "As Qd", "As"})
        EXPECT_FALSE(MyChanceCheck(read_cards(cards))) << cards;
    EXPECT_EQ(GetMyLowCard(read_cards("As Kh")), 13);
    EXPECT_EQ(GetMyLowCard({}), -1);
}

TEST(HoldemRound, EachPotsWinnerIsLitAndTheOneBeforeStepsBack) {
    Round_03 round{.hands = std::vector<Hand_03>(3)};
    const auto winner = [](int serial, const char *made, const char *best) {
        return R_03_RESULTANI{.lANIUSER = {{{serial}, int(_emRESULT::_R_WIN), 1, wire(made), wire(best)}, {{200}, 2}}};
    };
    round.name_winners(winner(0, "As Ad", "As Ad Kd 9c 4h"));
    EXPECT_EQ(round.shade(card("As"), 0), Shade::lit);
    EXPECT_EQ(round.shade(card("3s"), 0), Shade::dark);
    EXPECT_EQ(round.shade(card("Kd"), -1), Shade::plain);
    EXPECT_EQ(round.shade(card("2c"), -1), Shade::dark);

    round.hands[1].beaten = true;
    round.name_winners(winner(1, "Ks Kd", "Ks Kd Ad 9c 4h"));
    EXPECT_EQ(round.shade(card("As"), 0), Shade::beaten);
    EXPECT_EQ(round.shade(card("Ks"), 1), Shade::lit);
    EXPECT_EQ(round.shade(card("Ad"), -1), Shade::plain);
}

TEST(HoldemRound, ASnapshotKeepsTheBoardOfItsHandOnly) {
    Round_03 round{.hands = std::vector<Hand_03>(5), .board = read_cards("Kd 9c Ad")};
    const st03_STATE_PLAYER player{.stUSER = {1},
                                   .lCARDS = {{53, 53}, {14, 1}, {1, 1}},
                                   .stCURBET = {.stTOTALBETMONEY = Money::of(700), .nBEFOREBETTYPE = 12}};
    Seating seating({});
    seating.enter(0, "me", "", 5);
    seating.set_all({st_CHAIR{.stUSER = {1, "Lan"}, .nSTATE = int(USERSTATE::US_PLAY)}});
    round.fill({.nSTEP = 23, .stPOTMONEY = Money::of(3'000'000'000), .lUSERSTATE = {player, {.stUSER = {5}}}}, seating);
    EXPECT_EQ(round.board.size(), 3u);
    EXPECT_THAT(round.hands[1].cards, ElementsAre(hidden_card, hidden_card));
    EXPECT_TRUE(round.hands[1].all_in);
    round.gather();
    EXPECT_EQ(round.l_gamePotMoney, 3'000'000'700);

    round.fill({.nSTEP = 60, .stPOTMONEY = Money::of(5), .lUSERSTATE = {player}}, seating);
    EXPECT_TRUE(round.board.empty());
    EXPECT_TRUE(round.hands[1].cards.empty());
    EXPECT_EQ(round.l_gamePotMoney, 0);
}
