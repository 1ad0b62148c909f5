#include "anim/scene_ani.hpp"
#include "core/codes.hpp"
#include "lobbyproto/messages_session.hpp"
#include "lobbyproto/socket_process.hpp"
#include "minigames/taixiu/simulator.hpp"
#include "tests/minigames/windows.hpp"
#include "ui/hooks.hpp"

namespace {

struct MiniGameTaiXiu : MiniGameWindows {
    MiniGameTaiXiu() : MiniGameWindows("taixiu") { tell(R_00_DS_GAMESTART{Int64::of(7), 30}); }

    void join(int64_t gold = 1'000'000, int step = 3, int round = 7) {
        tell(R_00_DS_GAMEINFO{"me", step, 0, chips(), {}, {}, Int64::of(round), Money::of(gold)});
        run(.7);
    }
    void step(int number) { tell(R_00_MINI_STEP{"51", number}); }
    void chip(int number) { press("chips/tray/slide/buttons/" + std::to_string(number)); }
    static st00_DS_BET bet(int side, int64_t money, int64_t booked = 0, const char *nick = "me") {
        return {0, side, nick, "", Money::of(money), Money::of(booked)};
    }
    std::string faces() const {
        std::string all;
        for (const char *die : {"1", "2", "3"})
            all += std::to_string(at(std::string("top/dice/") + die).get<DiceScript>()->Number());
        return all;
    }
    std::string newest(int back = 0) const {
        return text("table/strip/History_" + std::to_string(15 - back) + "/number");
    }
};

TEST_F(MiniGameTaiXiu, ChipsNeedGoldAndNeverPassIt) {
    for (auto [gold, amount] : {std::pair{19'999, "0"}, {20'000, "20,000"}, {90'000, "60,000"}}) {
        tell(R_00_MINI_CLOSEGAME{"51"});
        join(gold);
        chip(3);
        chip(3);
        run(.3);
        EXPECT_EQ(text("chips/amount/value"), amount);
    }
    EXPECT_TRUE(shown("dialogs/scroll-message/line"));
}

TEST_F(MiniGameTaiXiu, OneSideARoundAndBigBetsOnlyAfterAYes) {
    join();
    chip(7);
    press("table/tai/tap");
    press("table/tai/tap");
    ASSERT_EQ(sent<S_00_REQ_DS_BET>().size(), 1u);
    chip(8);
    press("table/tai/tap");
    answer("no"); // the first bet's side holds
    chip(8);
    press("table/xiu/tap");
    EXPECT_FALSE(shown(game + "around/question"));
    press("table/tai/tap");
    answer("yes");
    chip(8);
    press("table/tai/tap");
    step(5); // the question does not outlive the betting
    run(.3);
    EXPECT_FALSE(shown(game + "around/question"));
    const auto bets = sent<S_00_REQ_DS_BET>();
    ASSERT_EQ(bets.size(), 2u);
    EXPECT_EQ(bets[1].stBET.nBETPOS, 1);
    EXPECT_EQ(bets[1].stBET.stBETMONEY.value(), 80'000);
}

TEST_F(MiniGameTaiXiu, ABetGoesToTheSideThatIsTappedAndShowsThere) {
    join();
    press("tools/bets");
    for (auto [side, position, word] : {std::tuple{"xiu", 2, "Xỉu"}, {"tai", 1, "Tài"}}) {
        const std::string tile = std::string("table/") + side;
        tell(R_00_DS_GAMESTART{Int64::of(10 + position), 30});
        step(3);
        run(.7);
        chip(position + 1);
        press(tile + "/tap");
        const st00_DS_BET asked = sent<S_00_REQ_DS_BET>().back().stBET;
        EXPECT_EQ(asked.nBETPOS, position);
        EXPECT_EQ(asked.stBETMONEY.value(), (position + 1) * 10'000);
        tell(R_00_DS_BET{"me", bet(position, 7'000)});
        run(2);
        EXPECT_EQ(text(tile + "/words/own/amount"), "7,000");
        EXPECT_EQ(text("bets/list/content/Item0/BetPosition"), word);
        EXPECT_EQ(text("bets/list/content/Item0/Money"), "7,000");
    }
}

TEST_F(MiniGameTaiXiu, TheServersLowIsTaiAndItsHighXiu) {
    tell(R_00_DS_GAMEINFO{.szNICK = "me",
                          .nSTEP = 3,
                          .stHI = {Money::of(9'000), {Money::of(800), Money::of(70)}},
                          .stLOW = {Money::of(5'000)}});
    press("tools/history");
    tell(R_00_DS_HISTORY{.nHICNT = 60, .nLOWCNT = 40});
    EXPECT_EQ(text("table/tai/words/total") + " " + text("table/xiu/words/total"), "5,000 9,000");
    EXPECT_EQ(text("table/xiu/words/own/amount") + " " + text("table/xiu/words/own/booked"), "800 70");
    EXPECT_EQ(text("history/shares/tai/count") + " " + text("history/shares/xiu/count"), "40 60");
}

// I have bet 50,000, of which the other side has covered 30,000.
TEST_F(MiniGameTaiXiu, AResultIsShownWithItsSignAndNotedWithoutTheStake) {
    const struct {
        int result;
        int64_t amount;
        const char *shown;
        int64_t noted;
    } cases[]{{1, 80'000, "+60,000", 30'000}, {2, 30'000, "-30,000", -30'000}};
    join();
    for (int round = 8; auto &c : cases) {
        tell(R_00_DS_GAMESTART{Int64::of(round++), 30});
        tell(R_00_DS_BET{"me", bet(2, 50'000, 20'000)});
        for (int times = 1; times <= 2; times++)
            tell(R_00_DS_RESULT_MONEY{"", c.result, "", Money::of(c.amount), Money::of(1)});
        run(.6);
        EXPECT_EQ(figure("top/result"), c.shown);
        EXPECT_EQ(text("table/xiu/words/own/booked"), "0");
        EXPECT_EQ(newest_own_result(), c.noted);
    }
    EXPECT_EQ(at("history/results/list").get<OwnResultList>()->dictItemList.size(), std::size(cases));
}

TEST_F(MiniGameTaiXiu, ARefusedBetDoesNotLockTheSideOfAnEarlierOne) {
    R_00_DS_GAMEINFO info{"me", 3, 0, chips(), {}, {}, Int64::of(7), Money::of(1'000'000)};
    info.stLOW.stUSERBET.stTOTAL = 5'000;
    tell(info);
    run(.7);
    for (const char *side : {"table/xiu/tap", "table/tai/tap"}) {
        chip(1);
        press(side);
    }
    const auto bets = sent<S_00_REQ_DS_BET>();
    ASSERT_EQ(bets.size(), 2u);
    EXPECT_EQ(bets[1].stBET.nBETPOS, 1);
}

TEST_F(MiniGameTaiXiu, ABetThatIsNotTakenLeavesTheOtherSideOpen) {
    const auto xiu_is_open = [this] { return Button(&at("table/xiu/tap")).enabled(); };
    const std::function<void()> refusals[]{
        [this] { run(3); }, [this] { join(); },
        [this] { tell(R_00_SHOW_NOTICEMSG01{.nMESSAGEFORM = int(__MESSAGEFORM::TOPSCROLL), .nSKIP = 1}); }};
    join();
    for (const auto &refuse : refusals) {
        chip(1);
        press("table/tai/tap");
        EXPECT_FALSE(xiu_is_open());
        refuse();
        EXPECT_TRUE(xiu_is_open());
    }
    tell(R_00_DS_BET{"me", bet(1, 10'000)}); // late, but taken
    chip(1);
    press("table/tai/tap");
    run(4);
    EXPECT_FALSE(xiu_is_open());
}

TEST_F(MiniGameTaiXiu, AStakeIsPaidOnceWheneverTheNewGoldIsTold) {
    expect_one_payment(
        [this] {
            chip(5);
            press("table/tai/tap");
        },
        [this] { tell(R_00_DS_BET{"me", bet(1, 50'000)}); }, [this] { join(); });
}

TEST_F(MiniGameTaiXiu, EachBetThatWaitsIsPaidOnce) {
    const struct {
        std::string_view events; // a bet of 50,000, the server's gold, an echo, 10,000 for something else
        const char *end;
    } cases[]{{"bgbe", "950,000"}, {"bgbegebbee", "800,000"}, {"bgbgebgee", "850,000"}, {"beobe", "890,000"}};
    for (int round = 8; const auto &c : cases) {
        join(1'000'000, 3, round++);
        int64_t gold = 1'000'000;
        for (char event : c.events)
            if (event == 'b') {
                chip(5);
                press("table/tai/tap");
                gold -= 50'000;
            } else if (event == 'g' || event == 'o')
                OwnGold::set(event == 'o' ? gold -= 10'000 : gold);
            else
                tell(R_00_DS_BET{"me", bet(1, 50'000)});
        run(.7);
        EXPECT_EQ(text("table/gold/amount"), c.end) << c.events;
    }
}

TEST_F(MiniGameTaiXiu, AStakeIsPaidOnceAlsoIfItsEchoFindsAnotherScreen) {
    join();
    chip(5);
    press("table/tai/tap");
    show("One");
    OwnGold::set(950'000);
    tell(R_00_DS_BET{"me", bet(1, 50'000)});
    EXPECT_EQ(OwnGold::amount(), 950'000);
}

TEST_F(MiniGameTaiXiu, AnEchoAddsNothingThatTheServerHasToldBefore) {
    R_00_DS_GAMEINFO info{"me", 3, 0, chips(), {}, {}, Int64::of(7), Money::of(950'000)};
    info.stLOW = {Money::of(50'000), {Money::of(50'000)}, {1}};
    const std::function<void()> told_first[]{[&] { tell(info); },
                                             [&] { tell(R_00_DS_BETCHANGE{"me", bet(1, 50'000)}); }};
    for (int round = 8; const auto &tell_first : told_first) {
        info.stGAME_IDX = round;
        join(1'000'000, 3, round++);
        chip(5);
        press("table/tai/tap");
        tell_first();
        tell(R_00_DS_BET{"me", bet(1, 50'000)});
        tell(R_00_DS_BET{"me", bet(1, 10'000)});
        run(2);
        EXPECT_EQ(text("table/tai/words/own/amount") + " of " + text("table/tai/words/total"), "60,000 of 60,000");
        EXPECT_EQ(text("table/tai/words/users") + " " + text("table/gold/amount"), "( 2 ) 940,000");
    }
}

TEST_F(MiniGameTaiXiu, ACorrectionMayComeBeforeTheBetThatItCorrects) {
    const struct {
        int counts, booked, taken; // what the correction says, then the bet of which it knew already
        const char *own;
    } cases[]{{30'000, 20'000, 50'000, "30,000 20,000"}, {40'000, 0, 0, "40,000 0"}, {70'000, 0, 30'000, "70,000 0"}};
    join();
    for (const auto &c : cases) {
        tell(R_00_DS_BETCHANGE{"me", bet(1, c.counts, c.booked)});
        if (c.taken > 0)
            tell(R_00_DS_BET{"me", bet(1, c.taken)});
        run(2);
        EXPECT_EQ(text("table/tai/words/own/amount") + " " + text("table/tai/words/own/booked"), c.own);
    }
}

// Some servers give rounds no numbers, and some tell the next one's while the last one's dice still lie.
TEST_F(MiniGameTaiXiu, ARoundBeginsEmptyWhateverItsNumber) {
    join();
    for (int round : {8, 0, 0, 9}) {
        step(3);
        tell(R_00_DS_BET{"me", bet(1, 50'000)});
        chip(1);
        press("table/tai/tap"); // is not answered
        tell(R_00_DS_SEC{0});
        EXPECT_FALSE(Button(&at("table/tai/tap")).enabled());
        if (round == 9) {
            tell(R_00_DS_RESULT_DICE{{}, 1, 2, 6, 9});
            join(1'000'000, 13, round);
        }
        tell(R_00_DS_GAMESTART{Int64::of(round), 30});
        step(3);
        run(.7);
        EXPECT_EQ(text("table/tai/words/own/amount") + faces(), "0000");
        EXPECT_TRUE(Button(&at("table/xiu/tap")).enabled());
    }
}

TEST_F(MiniGameTaiXiu, TheWinnersSideShinesAndMoreSoIfItIsMine) {
    join();
    for (auto [mine, round] : {std::pair{1, 8}, {2, 9}}) {
        tell(R_00_DS_GAMESTART{Int64::of(round), 30});
        tell(R_00_DS_BET{"me", bet(mine, 50'000)});
        tell(R_00_DS_RESULT_DICE{Int64::of(round), 1, 2, 6, 9, 1, 1});
        run(4);
        EXPECT_EQ(sprite("table/tai/tile") + " " + sprite("table/xiu/tile"), "side-tai side-xiu-off");
        EXPECT_EQ(clip_playing(at("table/tai/words")), mine == 1);
    }
    tell(R_00_DS_RESULT_MONEY{"", 1, "", Money::of(50'000), Money::of(1)});
    run(1);
    EXPECT_EQ(text("table/gold/amount"), "900,000") << "before the win has reached it";
}

TEST_F(MiniGameTaiXiu, AResultThatWasNotSeenIsMarkedInALaterRound) {
    for (auto [round, seen] : {std::pair{8, true}, {9, false}}) {
        join(1'000'000, 3, round);
        chip(1);
        press("table/tai/tap");
        tell(R_00_MINI_CLOSEGAME{"51"});
        if (seen)
            join(1'000'000, 3, round);
        EXPECT_FALSE(shown(game + "window/tools/history/new"));
        tell(R_00_DS_RESULT_MONEY{"", 2, "", Money::of(10'000), Money::of(990'000)});
        tell(R_00_MINI_CLOSEGAME{"51"});
        join(1'000'000, 3, round + 1);
        EXPECT_EQ(shown(game + "window/tools/history/new"), !seen);
        press("tools/history");
        press("history/own");
        EXPECT_FALSE(shown(game + "window/tools/history/new"));
        press("history/all");
        press("tools/history");
        tell(R_00_MINI_CLOSEGAME{"51"});
    }
}

TEST_F(MiniGameTaiXiu, TheIconTellsEachResultOnce) {
    for (int round : {7, 8}) {
        tell(R_00_DS_GAMESTART{Int64::of(round), 30});
        tell(R_00_DS_RESULT_DICE{Int64::of(round), 1, 2, 6, 9, 1, 1});
        if (round == 7)
            tell(R_00_DS_RESULT_MONEY{"", 1, "", Money::of(50'000), Money::of(1)});
        run(7);
        EXPECT_EQ(shown("icons/dice/money"), round == 7);
    }
}

TEST_F(MiniGameTaiXiu, AClosedWindowLeavesNothingOnTheScreen) {
    join();
    tell(R_00_DS_SEC{9});
    tell(R_00_DS_OTHERBET{List<st00_DS_BET>(9, bet(1, 1'000, 0, "you"))});
    chip(8);
    press("table/tai/tap");
    run(.7);
    ASSERT_TRUE(shown(game + "around/question") && !at("flights/flying").children().empty());
    tell(R_00_MINI_CLOSEGAME{"51"});
    run(.4);
    EXPECT_FALSE(shown(game + "around/question"));
    EXPECT_TRUE(at("flights/flying").children().empty());
}

TEST_F(MiniGameTaiXiu, WhatHoldsCanBeSaidAgainAtAnyMoment) {
    const R_00_MINIGAMELIST games{{{"51", 1}, {"52", 1}}};
    R_00_DS_GAMEINFO info{"me", 3, 0, chips(), {}, {}, Int64::of(7), Money::of(950'000)};
    info.stLOW = {Money::of(50'000), {Money::of(50'000)}, {1}};
    join();
    press("tools/history");
    press("history/own");
    tell(R_00_DS_BET{"me", bet(1, 50'000)});
    run(2);
    chip(2);
    run(.3);
    const std::string betting = words();
    tell(games);
    tell(R_00_DS_GAMESTART{Int64::of(7), 20});
    step(3);
    tell(info);
    EXPECT_FALSE(taps_ignored());
    run(2);
    EXPECT_EQ(words(), betting);

    const R_00_DS_RESULT_DICE dice{Int64::of(7), 1, 2, 6, 9, 1, 1};
    const R_00_DS_RESULT_MONEY money{"", 1, "", Money::of(100'000), Money::of(1'050'000)};
    step(5);
    tell(dice);
    run(6);
    tell(money);
    run(4);
    const std::string result = words();
    info.nSTEP = 11;
    info.stHAVEMONEY = money.stHAVEMONEY;
    tell(R_00_DS_SEC{0});
    tell(games);
    tell(dice);
    tell(money);
    tell(info);
    EXPECT_EQ(faces(), "126");
    EXPECT_TRUE(at("top/dice").color.a > 0 && shown("icons/dice/dice"));
    run(4);
    EXPECT_EQ(words(), result);
    step(14);
    tell(R_00_DS_SEC{0}); // no round counts down
    run(1);
    EXPECT_EQ(at("table/count").color.a, 0);

    info = R_00_DS_GAMEINFO{.szNICK = "me", .nSTEP = 14, .stGAME_IDX = Int64::of(8)}; // the step follows
    tell(R_00_DS_GAMESTART{Int64::of(8), 30});
    tell(info);
    step(3);
    run(1.5);
    EXPECT_EQ(Digits(&at("table/count/digits")).text(), "29");
    EXPECT_EQ(at("table/count").color.a, 1);
}

TEST_F(MiniGameTaiXiu, IconsThatHaveComeInStay) {
    stage.scene().add_component<SceneAniMgr>().AniPlay();
    tell(R_00_MINIGAMELIST{{{"51", 3}}});
    run(1);
    EXPECT_EQ(stage.find("icons")->color.a, 1);
}

TEST_F(MiniGameTaiXiu, BettingDoesNotOutlastALostConnection) {
    join();
    lobby_hooks.close_minigames();
    join(1'000'000, 6);
    EXPECT_FALSE(Button(&at("table/tai/tap")).enabled());
    tell(R_00_DS_OTHERBET{{bet(1, 1'000, 0, "you")}});
    run(.3);
    EXPECT_EQ(text("table/tai/words/total"), "1,000") << "no countdown runs: it doesn't fly";
    GameSocket.End(); // the session can have noticed the loss first
    run(.1);
    EXPECT_FALSE(open()) << "a bet would wait for the next connection";
}

TEST_F(MiniGameTaiXiu, ANoticeLeavesTheToolsFree) {
    join(0);
    chip(1);
    run(.5);
    ASSERT_TRUE(shown("dialogs/scroll-message/line"));
    press("tools/close");
    EXPECT_FALSE(open());
}

TEST_F(MiniGameTaiXiu, TheRankingFillsTheRowsThatItHas) {
    join();
    press("tools/ranking");
    auto &ranking = *at("ranking").get<RankingPanel>();
    ranking.EnableItem(1, false);
    tell(R_00_DS_RANK{"", List<MiniGameRank>(9, {1, "you"})});
    EXPECT_EQ(text("ranking/list/content/Item0/name"), "you"); // although without an amount
    EXPECT_EQ(at("ranking/list/content/Item1").color.a, 0);
    EXPECT_EQ(at("ranking/list").get<RankingList>()->DictionaryNowCnt(), 8);
    tell(R_00_DS_RANK{"", {{1, "you", "", Money::of(1'234'567'890)}}});
    EXPECT_EQ(text("ranking/list/content/Item0/money"), "1,234,567,890");
}

TEST_F(MiniGameTaiXiu, EveryBetCountsOnceAndNoneInTheNextRound) {
    join();
    tell(R_00_DS_BET{"me", bet(1, 50'000, 20'000)});
    R_00_DS_OTHERBET others{List<st00_DS_BET>(20, bet(1, 1'000, 0, "you"))};
    others.lBET.push_back(bet(1, 50'000)); // the own one again
    others.lBET.push_back(bet(9, 7, 0, "you"));
    tell(others);
    run(2);
    EXPECT_EQ(text("table/tai/words/own/amount"), "30,000");
    EXPECT_EQ(text("table/tai/words/own/booked"), "20,000");
    tell(R_00_DS_BETCHANGE{"", bet(1, 45'000, 5'000)});
    tell(R_00_DS_BETCHANGE{"", bet(1, 9, 9, "you")});
    step(7);
    run(1.5);
    EXPECT_EQ(text("table/tai/words/own/amount"), "45,000");
    EXPECT_EQ(text("table/tai/words/total"), "70,000");
    EXPECT_EQ(text("table/tai/words/users"), "( 21 )");
    EXPECT_EQ(text("table/gold/amount"), "950,000");

    tell(R_00_DS_SEC{9});
    tell(others);
    run(.7); // some fly, some wait
    tell(R_00_DS_GAMESTART{Int64::of(8), 30});
    run(3);
    EXPECT_EQ(text("table/tai/words/total"), "0");
}

TEST_F(MiniGameTaiXiu, DiceReachTheStripOnceHoweverTheRollEnds) {
    tell(R_00_DS_RESULT_DICE{Int64::of(7), 1, 2, 6, 9, 1, 1});
    run(1);
    join(0, 8); // opened in the middle of the roll
    tell(R_00_DS_RESULT_DICE{{}, 1, 2, 6, 9});
    tell(R_00_DS_HISTORY{"", 1, 1, {{Int64::of(6), 4, 4, 4, 12}, {Int64::of(7), 1, 2, 6, 9}}});
    EXPECT_EQ(newest(), "12"); // not before the dice have told it
    run(2);
    EXPECT_EQ(faces(), "126");
    EXPECT_EQ(newest() + " " + newest(1) + " " + newest(2), "9 12 ");

    tell(R_00_DS_RESULT_DICE{Int64::of(8), 5, 5, 1, 11, 2, 1});
    step(14);
    run(4);
    EXPECT_EQ(faces(), "000");
    EXPECT_FALSE(shown("icons/dice/dice"));
    EXPECT_EQ(sprite("table/strip/History_15/bead"), "bead-xiu-new");
    EXPECT_EQ(newest(1), "9");

    tell(R_00_DS_RESULT_DICE{{}, 3, 4, 3, 10}); // thrown before the window knew
    EXPECT_EQ(faces(), "343");
    run(4);
    EXPECT_EQ(newest(), "11");

    tell(R_00_DS_RESULT_DICE{{}, 6, 6, 5, 17, 2, 1}); // neither it nor the list names rounds
    tell(R_00_DS_HISTORY{"", 1, 1, {{{}, 4, 4, 4, 12}, {{}, 1, 2, 2, 5}}});
    run(4);
    EXPECT_EQ(newest() + " " + newest(1) + " " + newest(2), "17 5 12");
}

TEST_F(MiniGameTaiXiu, DiceThatCameBeforeTheWindowStay) {
    tell(R_00_DS_GAMESTART{Int64::of(3), 30}); // the last that it has heard of
    tell(R_00_DS_RESULT_DICE{{}, 2, 5, 6, 13});
    join(1'000'000, 9);
    EXPECT_TRUE(at("top/dice/1").live());
    EXPECT_EQ(faces(), "256");
}

TEST_F(MiniGameTaiXiu, GoldEndsOnTheServersLastFigure) {
    join();
    const struct {
        int result;
        int64_t amount;
        bool number;
    } cases[]{{1, 10'001, true},  {1, 10'000, false}, {2, 50'000, true},
              {2, 10'000, false}, {3, 0, false},      {9, 5, false}};
    for (int64_t gold = 100; auto &c : cases) {
        tell(R_00_DS_RESULT_MONEY{"", c.result, "", Money::of(c.amount), Money::of(++gold)});
        EXPECT_EQ(at("top/result").color.a > 0, c.number) << gold;
        step(14);
        run(3.4);
        EXPECT_EQ(text("table/gold/amount"), std::to_string(gold));
    }
    const auto &own = at("history/results/list").get<OwnResultList>()->dictItemList;
    EXPECT_EQ(own.at(2).stRESULT_MONEY.value(), -10'000); // a small loss is a loss

    tell(R_00_DS_RESULT_MONEY{"", 1, "", Money::of(20'000), Money::of(500)});
    OwnGold::set(700); // overtakes the win that is still flying
    run(4);
    EXPECT_EQ(text("table/gold/amount"), "700");
}

TEST_F(MiniGameTaiXiu, CountsDownToOneUnlessItRests) {
    auto count = [&] { return Digits(&at("table/count/digits")).text(); };
    tell(R_00_DS_SEC{3});
    run(6);
    EXPECT_EQ(count(), "1");
    tell(R_00_MINIGAMELIST{{{"51", 1, 0, 0, 0, 1}}});
    tell(R_00_DS_SEC{20});
    step(14);
    EXPECT_EQ(count(), "1");
    EXPECT_TRUE(shown("icons/dice/check"));
    tell(R_00_MINIGAMELIST{{{"51", 3}}});
    tell(R_00_MINIGAMELIST{});
    tell(R_00_DS_SEC{20});
    run(1);
    EXPECT_EQ(count(), "1");
    EXPECT_TRUE(shown("icons/dice/rest"));
    EXPECT_EQ(stage.find("icons")->color.a, 0);
}

TEST_F(MiniGameTaiXiu, RemembersItsColumnsAndSaysOnlyItsOwnClosing) {
    join();
    press("tools/chat");
    press("tools/ranking");
    press("tools/history");
    join(); // a second answer changes nothing
    EXPECT_TRUE(at("chat").live() && at("history").live() && !at("ranking").live());
    for (const char *code : {"51", "", "52", "9"})
        tell(R_00_MINI_CHAT{code, 0, "[b]", "hi"});
    tell(R_00_MINI_CHAT{"51", 1, "a", "whispered"});
    EXPECT_EQ(at("chat/lines/content").children().size(), 2u);
    tell(R_00_MINI_CHAT{"51", 0, "a", "what the FUCK"});
    run(.3);
    std::string words;
    at("chat/lines/content").each_below([&](Object &line) {
        if (dynamic_cast<LabelLook *>(line.look.get()))
            words += Label(&line).text();
    });
    EXPECT_NE(words.find("what the OOOO"), words.npos) << words;

    tell(R_00_MINI_CLOSEGAME{"51"});
    EXPECT_FALSE(open());
    join();
    cSocketProcess::ResetConnection();
    EXPECT_FALSE(open());
    EXPECT_TRUE(sent<S_00_REQ_CLOSEMINIGAME>().empty());
}

TEST_F(MiniGameTaiXiu, TheSimulatorThrowsThroughTheWindow) {
    auto &tester = stage.scene().add("tester").add_component<TaiXiuTester>();
    tester.RollRnd();
    run(3);
    const std::string lying = faces();
    EXPECT_EQ(newest(), std::to_string(lying[0] + lying[1] + lying[2] - 3 * '0'));
}

TEST_F(MiniGameTaiXiu, TheSimulatorMarksTheBetsThatAreCovered) {
    using enum BetPosition;
    auto &tester = stage.scene().add("tester").add_component<TaiXiuTester>();
    for (const auto &[side, amount] : {std::pair{TAI, 100}, {XIU, 250}, {TAI, 200}})
        tester.SetBet(Money::of(amount), side, "Lan");
    tester.CheckList();
    std::string marks;
    for (const st00_DS_BETLIST &bet : tester.lLIST)
        marks += bet.nIN_BETTING == 1 ? '+' : '-';
    EXPECT_EQ(marks, "++-");
}

TEST(MiniGameBetList, MarksWhatTheOtherSideCoversInOrder) {
    using enum BetPosition;
    std::vector<customBetListItem> list{{TAI, "", "", 100}, {TAI, "", "", 200}, {XIU, "", "", 250}, {TAI, "", "", 300}};
    CheckInBetting(list);
    EXPECT_TRUE(list[0].nBet && list[1].nBet && list[2].nBet);
    EXPECT_FALSE(list[3].nBet);
}

} // namespace
