#include "games/pokercommon/values.hpp"
#include "games/xito/measures.hpp"
#include "games/xito/shows/ani_tick_mgr.hpp"
#include "games/xito/shows/betting_gold.hpp"
#include "tests/ui/dialogs.hpp"

TEST(XitoChips, StacksKeepTheWorthOfTheAmount) {
    using Stacks = std::vector<ChipStack>;
    const std::pair<int64_t, Stacks> cases[] = {{-5, {}},
                                                {0, {}},
                                                {7, {{0, 7}}},
                                                {20, {{0, 10}, {1, 1}}},
                                                {35, {{0, 5}, {0, 10}, {0, 10}, {1, 1}}},
                                                {100, {{2, 1}}},
                                                {390, {{1, 9}, {1, 10}, {2, 2}}},
                                                {2'500, {{2, 5}, {2, 10}, {3, 1}}},
                                                {2'050'000'000, {{8, 10}, {8, 10}, {7, 5}}},
                                                {15'999'999'999, Stacks(14, {8, 10})}};
    for (const auto &[money, stacks] : cases)
        EXPECT_EQ(chip_stacks(money), stacks) << money;
    for (int64_t money = 1; money < 6'000'000'000; money += money / 7 + 1) {
        int64_t worth = 0;
        for (const auto &[place, count] : chip_stacks(money))
            worth += count * std::llround(std::pow(10, place));
        EXPECT_EQ(worth, money);
    }
    EXPECT_EQ(chip_stacks(12'999'999'999).size(), 14u);
}

TEST(XitoMeasures, TextsAndTheClocksLine) {
    const std::pair<int64_t, const char *> texts[] = {
        {999, "999"}, {1'099, "1.0K"}, {-1'500'000, "-1.5M"}, {1'034'560'000'000, "1,034.5B"}};
    for (const auto &[money, text] : texts)
        EXPECT_EQ(MoneyTostr(money), text);
    EXPECT_EQ(GetMarkOfCard(14), 'D');
    EXPECT_EQ(GetBTNSprName(5), "BTN_CALL");
    EXPECT_EQ(GetBTNSprName(8), "");
    EXPECT_EQ(GetOpenCardPos(10, {100, 7}, 2, 1), (Vec2{85, 7}));
    EXPECT_EQ(RoundSquare_04().width(0), 132);
    EXPECT_EQ(RoundSquare_04().width(.125f), 174);
}

namespace {

struct XitoTicks : Dialogs {
    XitoTicks() {
        write("Three",
              R"(<object name="ticks" class="AniTickMgr_04"/><sprite name="card" sprite="a" at="10 0" size="10 10"/>)");
        show("Three");
    }
    AniTickMgr_04 &ticks() { return *stage.find("ticks")->get<AniTickMgr_04>(); }
    Object &card() { return *stage.find("card"); }
    void frames(int count, double length = .02) {
        while (count--)
            stage.frame(length);
    }
};

TEST_F(XitoTicks, ATrackTakesItsTicksHoweverLongTheFramesAre) {
    ticks().UTIL_Move(card(), 4, {50, 0});
    EXPECT_EQ(card().position.x, 50);
    frames(3, .2);
    EXPECT_FLOAT_EQ(card().position.x, 20);
    frames(1, .004);
    EXPECT_FLOAT_EQ(card().position.x, 20) << "too short for a tick";
    frames(1);
    EXPECT_EQ(card().position.x, 10);
    EXPECT_FALSE(ticks().isThereAniList(card()));
}

TEST_F(XitoTicks, ThereAndBackTurnsTheSpriteAndKeepsAnAxis) {
    ticks().UTIL_ScaleOneTurnFlipEx(card(), 2, 0, &card(), "b", AniTickMgr_04::aniEx_DisY);
    frames(1);
    EXPECT_EQ(Sprite(&card()).sprite(), "a");
    frames(1);
    EXPECT_EQ(card().scale, (Vec2{0, 1}));
    EXPECT_EQ(Sprite(&card()).sprite(), "b");
    frames(2);
    EXPECT_EQ(card().scale, (Vec2{1, 1}));
    EXPECT_EQ(ticks().GetSerial(card()), -1);

    ticks().UTIL_Move(card(), 2, {30, 0}, AniTickMgr_04::aniEx_Loop);
    frames(10);
    EXPECT_EQ(card().position.x, 30);
}

TEST_F(XitoTicks, AThrowSlowsDownAndAllMovesCanBeEnded) {
    ticks().UTIL_Move(card(), 4, {26, 0}, AniTickMgr_04::aniEx_Graby);
    const auto step = [&] {
        const float before = card().position.x;
        frames(1);
        return before - card().position.x;
    };
    const float first = step();
    EXPECT_GT(first, step());
    ticks().FinishAniAllObj();
    EXPECT_EQ(step(), 0);

    const Vec2 home = card().position;
    ticks().UTIL_MoveSeekOneTurnTimer(card(), 2, {0, 8}, .01f);
    ticks().UTIL_Blend(card(), &card(), 4, 1, 0);
    frames(2);
    EXPECT_EQ(card().position, (home + Vec2{0, 8}));
    EXPECT_FLOAT_EQ(card().color.a, .5f);
    frames(2);
    EXPECT_EQ(card().position, home);
}

TEST_F(XitoTicks, ADelayEndsInAnAlarmThatMayDeleteRecords) {
    ticks().UTIL_SpriteTimerON(card(), &card(), .1f, true);
    ticks().UTIL_Move(card(), 100, {50, 0});
    const AniTickMgr_04::Which move = ticks().GetSerial(card()) + 1;
    ticks().UTIL_TimeCallBack(card(), {&ticks(), &AniTickMgr_04::DelAniObject, move}, .2f);
    frames(4);
    EXPECT_FALSE(card().drawn);
    frames(2);
    EXPECT_TRUE(card().drawn);
    frames(6);
    EXPECT_FALSE(ticks().isThereAniList(card()));
}

} // namespace
