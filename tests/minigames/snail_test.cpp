#include "lobbyproto/messages_taixiu.hpp"
#include "minigames/snail/game_main.hpp"
#include "minigames/snail/race.hpp"
#include "minigames/snail/snail.hpp"
#include "minigames/snail/voice.hpp"
#include "tests/minigames/windows.hpp"

namespace {

List<st00_SR_RACE> way(int ms) { return {{1, 0, ms, 1, 0}}; }

struct MiniGameSnail : MiniGameWindows {
    MiniGameSnail() : MiniGameWindows("snail") {}

    void join(int step = 3) {
        tell(R_00_SR_GAMEINFO{"",
                              "me",
                              step,
                              0,
                              0,
                              chips(),
                              {},
                              Int64::of(7),
                              Money::of(1'000'000),
                              Money::of(20'000),
                              Money::of(100'000),
                              1950,
                              5});
        run(.4);
    }
    void step(int number, int time = 0) { tell(R_00_MINI_STEP{"52", number, time}); }
    void chip(int number) { press("chips/buttons/" + std::to_string(number)); }
    static st00_SR_BET bet(int colour, int64_t money, const char *nick = "me") {
        return {0, colour, nick, "", Money::of(money)};
    }
    std::string medals() const { // of red, blue and yellow
        std::string all;
        for (const std::string colour : {"red", "blue", "yellow"})
            all += at("track/" + colour + "/medal").live() ? sprite("track/" + colour + "/medal").back() : '-';
        return all;
    }
    float run_by(const std::string &colour) const {
        return at("track/" + colour).get<Snail>()->GetPositionX() - Snail::START_X;
    }
};

TEST_F(MiniGameSnail, TheBoardAsksToWaitWhenTheRaceIsOver) {
    join(int(SNAIL_STEP::IS_PERSONAL_RESULT));
    EXPECT_EQ(text("track/timer/board/message"), "Vui lòng chờ lượt đua mới");
    tell(R_00_SR_BETSTART{Int64::of(8), 30});
    EXPECT_TRUE(text("track/timer/board/message").ends_with("x1.95"));
    tell(R_00_MINI_STEP{"52", int(SNAIL_STEP::IS_CLEAR), 0});
    tell(R_00_SR_SEC{0, 0});
    tell(R_00_SR_SEC{0, 40});
    EXPECT_EQ(text("track/timer/board/message"), "Vui lòng chờ lượt đua mới");
}

TEST_F(MiniGameSnail, ATapMakesOneBetWithinTheLimits) {
    join();
    press("colours/blue/tap");
    run(.1);
    chip(1);
    press("chips/bet"); // below the least
    chip(2);
    press("chips/bet");
    press("chips/bet");
    ASSERT_EQ(sent<S_00_REQ_SR_BET>().size(), 1u);
    chip(1); // before the echo
    tell(R_00_SR_BET{"52", "", "me", bet(4, 30'000)});
    run(.5);
    EXPECT_EQ(text("colours/blue/words/own"), "30,000");
    EXPECT_EQ(text("colours/blue/words/rate"), "100.00%");
    EXPECT_EQ(text("table/gold/amount"), "970,000");
    EXPECT_FALSE(Button(&at("colours/blue/tap")).enabled());

    press("colours/red/tap");
    run(.1);
    chip(8);
    chip(8);
    press("chips/bet");
    answer("yes");
    const auto bets = sent<S_00_REQ_SR_BET>();
    ASSERT_EQ(bets.size(), 2u);
    EXPECT_EQ(bets[1].stBET.nBETPOS, 3);
    EXPECT_EQ(bets[1].stBET.stBETMONEY.value(), 100'000);
}

TEST_F(MiniGameSnail, AStakeIsPaidOnceWheneverTheNewGoldIsTold) {
    expect_one_payment(
        [this] {
            press("colours/red/tap");
            run(.1);
            chip(5);
            press("chips/bet");
        },
        [this] { tell(R_00_SR_BET{.stBET = bet(3, 50'000)}); },
        [this] {
            step(14);
            join();
        });
}

TEST_F(MiniGameSnail, AChoiceOutlastsWhatIsSaidAgain) {
    join();
    press("colours/red/tap");
    run(.1);
    chip(2);
    run(.3);
    tell(R_00_SR_SEC{20, 0});
    const std::string before = words();
    tell(R_00_MINIGAMELIST{{{"51", 1}, {"52", 1}}});
    tell(R_00_SR_BETSTART{Int64::of(7), 20});
    step(3);
    join();
    EXPECT_EQ(words(), before);
    for (int refused = 1; refused <= 2; refused++) { // without a word
        press("chips/bet");
        press("chips/bet");
        EXPECT_EQ(sent<S_00_REQ_SR_BET>().size(), size_t(refused));
        run(3);
    }
    step(5);
    EXPECT_EQ(at("chips").color.a, 0);
}

TEST_F(MiniGameSnail, ADoubleTapOnAColourBetsNothing) {
    join();
    press("colours/red/tap");
    chip(2);
    press("chips/back"); // the amount stays
    run(.5);
    const Vec2 where_both_are = at("chips/bet").canvas_position();
    tap_at_once(where_both_are);
    tap_at_once(where_both_are);
    EXPECT_TRUE(sent<S_00_REQ_SR_BET>().empty());
    tap(where_both_are);
    EXPECT_EQ(sent<S_00_REQ_SR_BET>().size(), 1u);
}

TEST_F(MiniGameSnail, ThereIsRoomForOneWindow) {
    tell(R_00_DS_GAMEINFO{});
    join();
    const auto closed = sent<S_00_REQ_CLOSEMINIGAME>();
    ASSERT_EQ(closed.size(), 1u);
    EXPECT_EQ(closed[0].szGAMECODE, "51");
    EXPECT_TRUE(open());
}

TEST_F(MiniGameSnail, EachColourHasItsOwnNumber) {
    join();
    for (auto [colour, position] : {std::pair{"red", 3}, {"blue", 4}, {"yellow", 5}}) {
        const std::string tile = std::string("colours/") + colour;
        press(tile + "/tap");
        run(.1);
        chip(position);
        press("chips/bet");
        const st00_SR_BET asked = sent<S_00_REQ_SR_BET>().back().stBET;
        EXPECT_EQ(asked.nBETPOS, position);
        tell(R_00_SR_BET{.stBET = asked});
        run(.5);
        EXPECT_EQ(text(tile + "/words/own"), std::to_string(position) + "0,000");
    }
}

TEST_F(MiniGameSnail, AResultHasItsSignInTheWindowOnTheIconAndInTheList) {
    join();
    press("tools/history");
    press("history/own");
    for (auto [result, amount] : {std::pair{1, "+57,000"}, {2, "-57,000"}}) {
        tell(R_00_SR_RESULT_MONEY{.nWINLOSE = result, .stRESULTMONEY = Money::of(57'000)});
        run(.5);
        EXPECT_EQ(figure("top/result"), amount);
        EXPECT_EQ(Digits(stage.find("icons/snail/money/amount")).text(), amount);
        EXPECT_TRUE(text("history/results/list/content/Item0/money").ends_with(amount));
    }
}

TEST_F(MiniGameSnail, AResultStaysForTheTimeThatItsStepHasNamed) {
    step(11, 3000);
    join(11); // which names none
    tell(R_00_SR_RESULT_MONEY{.nWINLOSE = 1, .stRESULTMONEY = Money::of(57'000)});
    run(3.3);
    EXPECT_EQ(at("top/result").color.a, 1);
    run(1);
    EXPECT_EQ(at("top/result").color.a, 0);
}

TEST_F(MiniGameSnail, AnAmountThatWasNotBetEndsWithItsRoundOrWindow) {
    join();
    auto add_chip = [this] {
        press("colours/red/tap");
        run(.1);
        chip(2);
        run(.3);
        return text("chips/amount/value");
    };
    add_chip();
    press("chips/back");
    EXPECT_EQ(add_chip(), "40,000");
    press("tools/close");
    join();
    EXPECT_EQ(add_chip(), "20,000");
    step(14);
    tell(R_00_SR_BETSTART{Int64::of(8), 30});
    EXPECT_EQ(add_chip(), "20,000");
    press("chips/back");
    GameMain_Snail::Instance->NewGame(40);
    EXPECT_EQ(add_chip(), "20,000");
    EXPECT_EQ(text("tools/round"), "#40");
}

TEST_F(MiniGameSnail, ColoursAndTotalsBelongToTheirRound) {
    join();
    tell(R_00_SR_BETLIST{.lLIST = {bet(3, 5), bet(4, 5, "you")}});
    EXPECT_FALSE(Button(&at("colours/red/tap")).enabled());
    EXPECT_TRUE(Button(&at("colours/blue/tap")).enabled());
    const R_00_SR_OTHERBET others{List<st00_SR_BET>(50, bet(5, 100, "you"))};
    tell(others);
    step(5);
    run(.3);
    EXPECT_EQ(text("colours/yellow/words/total"), "5,000");

    tell(R_00_SR_BETSTART{Int64::of(8), 30});
    tell(others);
    run(.7);
    ASSERT_FALSE(at("flights/flying").children().empty());
    step(14);
    EXPECT_TRUE(at("flights/flying").children().empty());
    tell(R_00_SR_BETSTART{Int64::of(20), 75});
    run(1.5);
    EXPECT_EQ(text("colours/yellow/words/total"), "0");
    EXPECT_EQ(text("tools/round"), "#8");
    EXPECT_EQ(Label(stage.find("icons/snail/count/time")).text(), "01:14");
    EXPECT_TRUE(Button(&at("colours/red/tap")).enabled());
    join(8);
    EXPECT_FALSE(Button(&at("colours/red/tap")).enabled());
    join(14);
    EXPECT_EQ(text("tools/round"), "#7");
}

TEST_F(MiniGameSnail, ABetStartLeavesBetsAndRoundNumberAlone) {
    join();
    settle(GameSocket);
    ASSERT_GE(heard.size(), 2u);
    EXPECT_EQ(heard.end()[-2].iProtocol, S_00_REQ_SR_BETLIST::ID);
    EXPECT_EQ(heard.back().iProtocol, S_00_REQ_MINI_BET_RESULT_HIS::ID);

    tell(R_00_SR_BET{"52", "", "me", bet(4, 30'000)});
    for (const int round : {7, 0, 99}) {
        tell(R_00_SR_BETSTART{Int64::of(round), 30});
        run(.5);
        EXPECT_EQ(text("colours/blue/words/own"), "30,000");
        EXPECT_EQ(text("tools/round"), "#7");
    }
    step(14);
    tell(R_00_SR_BETSTART{{}, 30});
    EXPECT_EQ(text("tools/round"), "#8");

    tell(R_00_SR_RACE_INFO{{}, way(9000), way(9500), way(9900), 3, 0});
    join(9); // of another number than the window has counted
    run(2);
    EXPECT_GT(run_by("red"), 0) << "the race came before the window";
}

TEST_F(MiniGameSnail, ARoundInheritsNothingThatIsToldAfterTheClear) {
    const std::function<void()> told_late[]{[this] { join(14); }, [this] { step(14); }};
    for (const auto &tell_late : told_late) {
        join();
        step(14);
        tell_late();
        tell(R_00_SR_BETLIST{.lLIST = {bet(3, 5), bet(4, 5, "you")}});
        tell(R_00_SR_OTHERBET{{bet(5, 100, "you")}});
        tell(R_00_SR_BETSTART{Int64::of(8), 30});
        run(1);
        EXPECT_TRUE(Button(&at("colours/red/tap")).enabled());
        EXPECT_EQ(text("colours/yellow/words/total") + " " + text("tools/round"), "0 #8");
    }
}

TEST_F(MiniGameSnail, AStakeIsInTheTotalOnceIfASnapshotHadItFirst) {
    for (int told : {0, 50'000}) {
        step(14);
        join();
        press("colours/red/tap");
        chip(5);
        press("chips/bet");
        tell(R_00_SR_GAMEINFO{.szNICK = "me",
                              .nSTEP = 3,
                              .lBETINFO = {{3, Money::of(1'000 + told), Money::of(told)}},
                              .stGAME_IDX = Int64::of(7)});
        tell(R_00_SR_BET{.stBET = bet(3, 50'000)});
        run(1);
        EXPECT_EQ(text("colours/red/words/total"), "51,000");
    }
}

TEST_F(MiniGameSnail, TheWinnerIsTheServersAndTheOthersGoByTime) {
    const struct {
        int red, blue, yellow, winner;
        const char *medals;
    } cases[]{{900, 900, 500, 5, "321"},  {900, 500, 900, 4, "213"}, {500, 900, 900, 3, "123"},
              {1500, 900, 500, 3, "132"}, {0, 0, 700, 4, "213"},     {500, 600, 700, 9, "---"}};
    for (int round = 1; auto &c : cases) {
        tell(R_00_SR_BETSTART{Int64::of(round), 30});
        tell(R_00_SR_RACE_INFO{Int64::of(round++), way(c.red), way(c.blue), way(c.yellow), c.winner});
        run(2);
        EXPECT_EQ(medals(), c.medals);
        const std::string winner = name_of(BetPosition(c.winner));
        for (const std::string colour : {"red", "blue", "yellow"})
            EXPECT_EQ(sprite("colours/" + colour + "/tile").ends_with("-off"), c.winner != 9 && colour != winner);
    }
    EXPECT_EQ(sprite("table/strip/History_15/bead"), "bead-blue-new");
    EXPECT_EQ(sprite("table/strip/History_11/bead"), "bead-yellow");
    step(14);
    run(2.5);
    EXPECT_EQ(run_by("red"), 0);
    tell(R_00_SR_RACE_INFO{{}, way(500), way(500), way(500), 3}); // too late
    run(1);
    EXPECT_EQ(medals(), "---");
}

TEST_F(MiniGameSnail, JoinsARaceInItsMiddleAndRecordsItOnce) {
    const List<st00_SR_RACE> red{{1, 0, 4000, 1, 0}, {2, 0, 2000, 1, 0}, {3, 0, 4000, 2, 1}};
    R_00_SR_RACE_INFO race{Int64::of(7), red, way(6000), way(14'000), 4, 0};
    tell(race);
    run(1);
    join(8);
    race.nRACE_PAST_SEC = 5;
    tell(race);
    tell(R_00_SR_HISTORY{.lHISTORYS = {{Int64::of(7), 4}}});
    EXPECT_EQ(sprite("table/strip/History_15/bead"), "bead-white") << "the snails tell it first";
    EXPECT_NEAR(run_by("yellow"), 431, 3);
    EXPECT_EQ(at("track/red").get<Snail>()->State(), SNAIL_STATE::EVENT);
    EXPECT_EQ(medals(), "-1-");
    run(7.1);
    EXPECT_EQ(medals(), "213");
    tell(race);
    run(8);
    EXPECT_EQ(sprite("table/strip/History_15/bead"), "bead-blue-new");
    EXPECT_EQ(sprite("table/strip/History_14/bead"), "bead-white");
}

TEST_F(MiniGameSnail, ARaceCanBePutBackToItsStart) {
    join(8);
    tell(R_00_SR_RACE_INFO{Int64::of(7), way(5000), way(6000), way(7000), 3, 2});
    ASSERT_GT(run_by("red"), 0);
    stage.scene().get_below<SnailRace>()->SetStartPos();
    run(1);
    EXPECT_EQ(run_by("red"), 0);
}

TEST(MiniGameSnailVoice, EachColourHasItsOwnAsFarAsThereAreVoices) {
    using enum SNAIL_VOICE;
    EXPECT_EQ(SnailVoice::VoiceOf(FIRST_CHANGE, BetPosition::RED), FIRST_CHANGE);
    EXPECT_EQ(SnailVoice::VoiceOf(FIRST_CHANGE, BetPosition::YELLOW), END);
    EXPECT_FALSE(SnailVoice::VoiceOf(FIRST_END, BetPosition::YELLOW));
    EXPECT_FALSE(SnailVoice::VoiceOf(FIRST_END, BetPosition::XIU));
}

TEST_F(MiniGameSnail, TheBoardTakesTheNewestHundredAndTheGoldAnyResult) {
    join();
    press("tools/history");
    R_00_SR_HISTORY past{.nRED_PER = {7}};
    tell(past);
    for (int round = 0; round < 130; round++)
        past.lHISTORYS.push_back({Int64::of(round), round == 30 ? 5 : round == 129 ? 4 : 3});
    tell(past);
    run(1.5);
    EXPECT_EQ(sprite("history/board/History_0/bead"), "bead-yellow");
    EXPECT_EQ(sprite("history/board/History_99/bead"), "bead-blue-new");
    EXPECT_EQ(text("history/shares/red/count"), "7%");

    step(11, 500);
    for (int result : {0, 1, 2, 3}) {
        tell(R_00_SR_RESULT_MONEY{"", "", result, "", Money::of(20'000), Money::of(100 + result)});
        run(2);
        EXPECT_EQ(text("table/gold/amount"), std::to_string(100 + result));
    }
}

} // namespace
