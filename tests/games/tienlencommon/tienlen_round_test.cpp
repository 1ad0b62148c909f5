#include "games/tienlencommon/kept_cards.hpp"
#include "games/tienlensolo/local_records.hpp"
#include "games/tienlensolo/scoring.hpp"
#include "games/tienlensolo/seat_points.hpp"
#include "tests/games/common/read_cards.hpp"
#include <gtest/gtest.h>

namespace {

constexpr int ME = 2;

Round holding(const std::string &hand, const std::string &on_the_table = "") {
    Round round{CHECK_TIENLEN_01()};
    round.hands[ME].lHand = read_cards(hand);
    if (const std::vector<int> play = read_cards(on_the_table); !play.empty())
        round.rules.reg_Card(play, CHECK_TIENLEN::check_pattern(play));
    return round;
}

TEST(TienLenRound, TapsRaiseWhatGoesWithThem) {
    const struct {
        const char *hand, *table, *taps, *raised;
    } cases[] = {
        {"3s 4c 5d 6h 7s 8s", "", "3s 7s", "3s 7s 4c 5d 6h "}, // only what lies between
        {"3s 4c 5d 6h 7s", "", "3s 4c", "3s 4c "},
        {"3s 4c 5d 6h 7s", "", "3s 7s 5d", "3s 7s 4c 6h "},
        {"3s 9c 9d Kh", "5s 5c", "9d", "9d 9c "},
        {"3s 9c 9d Kh", "5s 5c", "3s 9d", "3s 9d "}, // a second card asks for nothing
    };
    for (const auto &one : cases) {
        Round round = holding(one.hand, one.table);
        for (int card : read_cards(one.taps))
            round.toggle(ME, card);
        EXPECT_EQ(show_cards(round.rules.lSelect), one.raised) << one.taps;
    }
}

TEST(TienLenRound, AHintFollowsCardsThatWereMoved) {
    Round round = holding("3s 4c 5d Kh");
    round.toggle(ME, read_cards("5d")[0]);
    round.move_card(ME, 3, 0);
    round.toggle(ME, read_cards("3s")[0]);
    EXPECT_EQ(show_cards(round.rules.lSelect), "5d 3s 4c ");
}

TEST(TienLenRound, SortsBySuitThenByRank) {
    Round round = holding("3s 3h Ac 2d");
    round.SortHand(ME, 1);
    EXPECT_EQ(show_cards(round.hand(ME).lHand), "3s Ac 2d 3h ");
    round.SortHand(ME, 2);
    EXPECT_EQ(show_cards(round.hand(ME).lHand), "3s 3h Ac 2d ");
    round.SortHand(ME, 2); // the jackpot has reached the ace of clubs
    EXPECT_EQ(show_cards(round.hand(ME).lHand), "3s 2d 3h Ac ");
}

TEST(TienLenRound, AHandGivesNoMoreThanItHolds) {
    Hand hand{.lHand = read_cards("3s 4s 5s")};
    EXPECT_EQ(show_cards(hand.get_cards(read_cards("Kh"))), "Kh ");
    EXPECT_EQ(show_cards(hand.lHand), "3s 4s ");
    EXPECT_EQ(show_cards(hand.get_cards(read_cards("3s 7c 8c"))), "3s 7c ");
    EXPECT_TRUE(hand.lHand.empty());
}

TEST(TienLenRound, InTheDrawTheAceIsHighAndTheTwoLow) {
    Draw draw{.picks = {{}, {}}};
    EXPECT_EQ(draw.leader(), -1);
    for (int card : read_cards("2h 9s Ac As"))
        draw.picks.push_back({0, card});
    EXPECT_EQ(draw.leader(), 4);
}

TEST(SoloScoring, CountsCardsTimesWhatWasKept) {
    const struct {
        const char *hand;
        int heart;
        int64_t ante, multiplier, money;
    } cases[] = {
        {"4s 6c 8d Th Qs", 0, 500, 5, 2'500},
        {"3s 6c 8d Th 2h", 0, 1'000, 30, 30'000},
        {"3s 6c 8d Th 2h", 3, 100'000, 90, 9'000'000},
        {"3c 3d 3h 5s 5c 5d 7s 7c 9s 9c Js Jc Ks", 0, 1'000, 26, 26'000},
        {"9s 9c 9d 9h 2s", 0, 1'000, 40, 40'000},
        {"4s 4c 5s 5c 6d 6h", 0, 1'000, 18, 18'000},
        {"4s 4c 5s 5c 6d 6h 7s 7h", 0, 1'000, 32, 32'000},
    };
    for (const auto &one : cases) {
        const std::vector<int> hand = read_cards(one.hand);
        const Scoring scoring(0, hand.size(), FindPenalty(hand), one.heart);
        EXPECT_EQ(scoring.multiplier(), one.multiplier) << one.hand;
        EXPECT_EQ(scoring.money(one.ante), one.money) << one.hand;
    }
}

TEST(SoloScoring, OddFactorsNeitherWipeOutNorOverflow) {
    const int two = int(PENALTY_TYPE::PENALTY_NO2_H);
    List<st_PENALTY_INFO> penalties{{two, 0, {}}, {int(PENALTY_TYPE::LASTREG_S3_SUCCESS), 9, {}}};
    EXPECT_EQ(Scoring(0, 5, penalties, 0).items[0].kind, Scoring::Item::LAST_THREE);
    EXPECT_EQ(Scoring(0, 5, penalties, 0).multiplier(), 10);
    penalties.insert(penalties.end(), 20, st_PENALTY_INFO{two, 255, {}});
    EXPECT_GT(Scoring(0, 5, penalties, 0).money(1'000'000'000), 1'000'000'000);
}

TEST(SoloRecords, AFormKeepsItsItemsUnlessAllIsCleared) {
    stMAKEROOM_02 form{.nMaxUser = 2, .lItemList = {{}}};
    form.clear(false);
    EXPECT_EQ(form.nMaxUser, 4);
    EXPECT_EQ(form.lItemList.size(), 1u);
    form.clear(true);
    EXPECT_TRUE(form.lItemList.empty());
}

TEST(SoloRecords, PointsOfLargerTables) {
    std::string ranges;
    for (int max : {10, 6, 4})
        for (int seat = 0; seat < max; seat++)
            ranges += std::to_string(SeatPoints::GetPosRangeByFixPos(max, seat));
    EXPECT_EQ(ranges, "22211111222211121111");
    EXPECT_EQ(SeatPoints::GetCenterOpenCardPos(2, 1), (Vec2{-55, 35}));
    EXPECT_EQ(SeatPoints::GetOpenCardPos(6, 0, 3, 1).x, -30);
    EXPECT_EQ(SeatPoints::GetCenterCard(6), (Vec2{165, 35}));
    EXPECT_EQ(SeatPoints::GetCenterCard(2), Vec2{});
    EXPECT_NE(SeatPoints::IsCardPosPlus(6, 1), SeatPoints::IsCardPosPlus(6, 5));
    EXPECT_FALSE(SeatPoints::IsDengPosRight(10, 2));
    EXPECT_TRUE(SeatPoints::IsDengPosRight(6, 2));
}

} // namespace
