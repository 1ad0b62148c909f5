#include "games/tienlencommon/kept_cards.hpp"
#include "games/tienlensolo/game_main_02.hpp"
#include "tests/games/common/read_cards.hpp"
#include "tests/games/common/sample_table.hpp"

namespace {

constexpr int ME = 1, THEY = 0;
constexpr char FIVE_WITH_ITEMS[] = "3s 6c 8d Th 2h", THIRTEEN[] = "3c 3d 3h 5s 5c 5d 7s 7c 9s 9c Js Jc Ks";

// Solo's own scene. A card is counted in 0.4 s, an item takes 1 s, and the last two kinds wait 0.5 s more.
struct SoloTable : SampleTable {

    void sit(int64_t ante) {
        enter(R_INTOROOMOK<2>{.nMAXUSER = 2, .nSERIAL = ME, .stANTE = Money::of(ante)});
        say(R_CHAIRSTATE<2>{{chair(THEY, "Lan"), chair(ME, "Minh")}});
    }
    void play_out(int loser, const std::string &left) { // the winner's only card
        say(R_02_DIVIDE{.lUSERS = {{.stUSER = {loser, ""}, .lCARDS = on_wire(left)},
                                   {.stUSER = {1 - loser, ""}, .lCARDS = on_wire("Ah")}}});
        say(R_02_CARDREG{.lANITIME = {{}, {}, {}}, .stREG = {{1 - loser, ""}, on_wire("Ah"), PT_SINGLE}});
        pass(.5);
    }
    void open(int loser, const std::string &left, List<st_PENALTY_INFO> of_the_winner = {}) {
        say(R_02_CARDOPEN{
            .nSTEP = int(GAME_STEP::IS_OPEN),
            .lUSER = {{{loser, ""}, {{0, 300}, {1, 1000}, {2, 500}}, on_wire(left), FindPenalty(read_cards(left))},
                      {{1 - loser, ""}, {}, {}, of_the_winner}}});
        opened = stage.now;
    }
    void pay(int loser, int64_t amount) {
        say(R_02_RESULT{
            .nSTEP = int(GAME_STEP::IS_RESULT),
            .lANITIME = {{0, 0}, {1, 200}, {2, 200}},
            .lUSER = {st_RESULT{.stUSER = {loser, ""}, .nRANK = 2, .stRESULTMONEY = Money::of(-amount)},
                      st_RESULT{.stUSER = {1 - loser, ""}, .nRANK = 1, .stRESULTMONEY = Money::of(amount)}}});
        pass(.2);
    }
    void until(double since_opening) { pass(opened + since_opening - stage.now); }

    std::string digits(const std::string &path) { return shown(path) ? Digits(stage.find(path)).text() : "-"; }
    std::string multiplier() { return digits("above/scoring/panel/multiplier/digits"); }
    std::string money() { return digits("above/scoring/panel/money/digits"); }

    double opened = 0;
};

TEST_F(SoloTable, EndingsShowTheirAmounts) {
    const struct {
        const char *left;
        int64_t ante;
        const char *multiplier, *money;
    } cases[] = {{"4s 6c 8d Th Qs", 500, "x5", "2.500"},
                 {FIVE_WITH_ITEMS, 1'000, "x30", "30.000"},
                 {THIRTEEN, 1'000, "x26", "26.000"},
                 {FIVE_WITH_ITEMS, 100'000, "x30", "3.000K"}};
    for (const auto &one : cases)
        for (int loser : {ME, THEY}) {
            sit(one.ante);
            play_out(loser, one.left);
            open(loser, one.left);
            until(8);
            EXPECT_EQ(multiplier(), one.multiplier) << one.left;
            EXPECT_EQ(money(), "-");
            pay(loser, 1);
            EXPECT_EQ(money(), one.money) << one.left;
        }
}

TEST_F(SoloTable, WhoWalksOutHasLostHoweverFewCardsHeHeld) {
    sit(1000);
    say(R_02_DIVIDE{.lUSERS = {{.stUSER = {THEY, ""}, .lCARDS = on_wire("4c 9d")},
                               {.stUSER = {ME, ""}, .lCARDS = on_wire("5d 6s 9c Jd Qd Kc")}}});
    say(R_02_CARDREG{.lANITIME = {{}, {}, {}}, .stREG = {{ME, ""}, on_wire("5d"), PT_SINGLE}});
    say(R_OTHERPLAYERLEFT<2>{.stOUT = {THEY, "Lan"}});
    say(R_02_CARDOPEN{.nSTEP = int(GAME_STEP::IS_OPEN),
                      .lUSER = {{.stUSER = {THEY, "Lan"}, .lCARDS = on_wire("4c 9d")},
                                {.stUSER = {ME, "Minh"}, .lCARDS = on_wire("6s 9c Jd Qd Kc")}}});
    pass(5);
    EXPECT_EQ(multiplier(), "x2");
}

TEST_F(SoloTable, ItemsFollowTheCardsAndASpareHeartComesLast) {
    sit(1000);
    play_out(ME, FIVE_WITH_ITEMS);
    say(R_02_SETMISSION{.nMISSION_TYPE = M_T_MULTI2});
    open(ME, FIVE_WITH_ITEMS, {{int(PENALTY_TYPE::MISSION_SUCCESS), 2, {}}});
    for (const auto &[time, text] : {std::pair{1.2, "x2"}, {3.2, "x5"}, {4.2, "x15"}}) {
        until(time);
        EXPECT_EQ(multiplier(), text) << time;
        EXPECT_FALSE(shown("above/scoring/spare-heart"));
    }
    until(5.05);
    EXPECT_EQ(multiplier(), "x30");
    ASSERT_TRUE(shown("above/scoring/spare-heart"));
    EXPECT_EQ(stage.find("above/scoring/spare-heart")->canvas_position(),
              stage.find("above/scoring/panel/multiplier")->canvas_position());
    EXPECT_TRUE(shown("above/mission/hearts/2"));
    until(6.4);
    EXPECT_EQ(multiplier(), "x60");
    EXPECT_FALSE(shown("above/scoring/spare-heart"));
}

TEST_F(SoloTable, AnEarlyResultEndsTheCountAndTheClearFadesThePanel) {
    sit(1000);
    play_out(THEY, THIRTEEN);
    say(R_02_13PENALTY{.lUSER = {{THEY, ""}}, .lANITIME = {{}, {}, {}}}); // doubles no second time
    open(THEY, THIRTEEN);
    pay(THEY, 26'000);
    EXPECT_EQ(money(), "26.000");
    until(8);
    EXPECT_EQ(multiplier(), "x26");

    say(R_GAMESTEP<2>{.nSTEP = int(GAME_STEP::IS_STOP)});
    EXPECT_EQ(money(), "26.000");
    pass(.3);
    EXPECT_FALSE(shown("above/scoring/panel"));
}

TEST_F(SoloTable, TheMarksOfKeptCardsFadeWithThem) {
    sit(1000);
    play_out(THEY, FIVE_WITH_ITEMS);
    open(THEY, FIVE_WITH_ITEMS);
    pay(THEY, 30'000);
    const Object &marks = at("above/scoring/items");
    EXPECT_EQ(marks.children().size(), 2u);
    for (GAME_STEP step : {GAME_STEP::IS_GAMEEND, GAME_STEP::IS_STOP}) {
        say(R_GAMESTEP<2>{.nSTEP = int(step)});
        pass(.04);
        EXPECT_EQ(marks.children().size(), 2u);
        EXPECT_NEAR(marks.color.a, .65, .25);
    }
    pass(.3);
    EXPECT_FALSE(marks.live());
    EXPECT_EQ(multiplier(), "-");
}

TEST_F(SoloTable, MyFrozenHandStaysClosedUntilItIsCounted) {
    sit(1000);
    play_out(ME, THIRTEEN);
    say(R_02_13PENALTY{.lUSER = {{ME, ""}}});
    pass(.5);
    EXPECT_TRUE(shown("seats/0/round/thirteen"));
    EXPECT_FALSE(stage.find("round/cards/hands/0/Ks")->get<Card>()->face_up());
}

TEST_F(SoloTable, WhoComesBackIsShownTheScoreOnlyOfAGameThatWasPlayedOut) {
    sit(1000);
    R_02_GAMESTATE state{.nSTEP = int(GAME_STEP::IS_REG_WAIT),
                         .lUSERSTATE = {{.stUSER = {ME, ""}, .lCARDS = on_wire("4s 4c")},
                                        {.stUSER = {THEY, ""}, .lCARDS = on_wire(THIRTEEN)}},
                         .lREG = {{PT_SINGLE, on_wire("Ah")}},
                         .stMISSIONPOS = {255, ""}};
    say(state);
    EXPECT_EQ(multiplier(), "-");
    state.nSTEP = int(GAME_STEP::IS_OPEN_WAIT);
    say(state);
    EXPECT_EQ(multiplier(), "x26");
    EXPECT_TRUE(shown("seats/2/round/thirteen"));
    state.nMISSION_TYPE = M_T_ONECARD;
    state.stMISSIONPOS = {ME, ""};
    say(state);
    EXPECT_EQ(multiplier(), "x52");
    state.nMISSION_TYPE = 0;
    state.stMISSIONPOS = {255, ""};

    state.nSTEP = int(GAME_STEP::IS_SPECIAL_REG_WAIT);
    state.lREG.clear();
    say(state);
    say(R_02_CARDOPEN{.lUSER = {{{THEY, ""}, {{}, {}}, on_wire(THIRTEEN), {}}}});
    pay(THEY, 700);
    pass(1.2);
    EXPECT_EQ(digits("seats/2/round/result/body/digits"), "-700");
    EXPECT_EQ(text("seats/0/body/person/plate/money"), "1,700");
    EXPECT_TRUE(shown("round/cards/hands/2/Ks"));
    EXPECT_EQ(multiplier(), "-");
    EXPECT_EQ(digits("seats/0/round/result/body/digits"), "+700");
}

TEST_F(SoloTable, TheOpeningCountsAHandThatHasGoneBeforeIt) {
    const std::function<void()> ways[] = {[this] { say(R_OTHERPLAYERLEFT<2>{.stOUT = {THEY, "Lan"}}); },
                                          [this] { say(R_GAMESTEP<2>{.nSTEP = int(GAME_STEP::IS_GAMEEND)}); }};
    for (const auto &goes : ways) {
        sit(1000);
        play_out(THEY, "4s 4c 4d 6s 7c");
        say(R_02_SETMISSION{.nMISSION_TYPE = M_T_MULTI2});
        goes();
        open(THEY, FIVE_WITH_ITEMS, {{int(PENALTY_TYPE::MISSION_SUCCESS), 0, {}}});
        until(8);
        EXPECT_TRUE(shown("round/cards/hands/2/2h"));
        pay(THEY, 60'000);
        EXPECT_EQ(money(), "60.000");
        EXPECT_TRUE(table()->coins().flying());
        say(R_GAMESTEP<2>{.nSTEP = int(GAME_STEP::IS_GAMEEND)});
        pass(.3);
        EXPECT_EQ(multiplier(), "x60");
    }
}

TEST_F(SoloTable, ALeaverIsCountedButTheNewcomerOnHisChairDoesNotPay) {
    sit(1000);
    play_out(THEY, FIVE_WITH_ITEMS);
    say(R_CHAIRSTATE<2>{{chair(THEY, "Nam", 777), chair(ME, "Minh")}});
    open(THEY, FIVE_WITH_ITEMS);
    pay(THEY, 30'000);
    pass(1);
    EXPECT_EQ(money(), "30.000");
    EXPECT_EQ(text("seats/2/body/person/plate/money"), "777");
}

TEST_F(SoloTable, AfterAnInstantWinThePileSweepsOpenAndMyCardsNeedNoList) {
    sit(1000);
    say(R_02_DIVIDE{.lUSERS = {{.stUSER = {ME, ""}, .lCARDS = on_wire("2s 2c 2d 2h 5s")},
                               {.stUSER = {THEY, ""}, .lCARDS = on_wire(THIRTEEN)}}});
    say(R_02_SP_REG{.lREGUSER = {{{ME, ""}, on_wire("2s 2c 2d 2h"), PT_QUARD_NO2}}});
    say(R_02_CARDOPEN{.lUSER = {{{THEY, ""}, {{0, 2000}, {1, 0}}, on_wire(THIRTEEN), {}}, {{ME, ""}, {}, {}, {}}}});
    const TableCard &last = *stage.find("round/cards/hands/2/Ks")->get<TableCard>();
    pass(1);
    EXPECT_NE(last.object()->position, last.target.at);
    pass(1.1);
    EXPECT_EQ(last.object()->position, last.target.at);
    EXPECT_TRUE(shown("round/cards/hands/0/5s"));
}

TEST_F(SoloTable, WhatOnlyOtherTablesDoIsLeftOut) {
    sit(1000);
    st_CHAIR marked = chair(THEY, "Lan");
    marked.nSTANDUP = marked.nHIDDEN = 1;
    say(R_CHAIRSTATE<2>{{marked, chair(ME, "Minh")}});
    EXPECT_FALSE(shown("seats/2/body/person/cover"));
    EXPECT_FALSE(shown("seats/2/body/person/booking"));

    say(R_02_DIVIDE{.lUSERS = {{.stUSER = {ME, ""}, .lCARDS = on_wire("4s 6c")}}});
    pass(1);
    say(R_02_RANKINFO{{{{ME, ""}, 2}}});
    EXPECT_TRUE(tienlen().may_touch());

    say(R_EMO_TOSEND<2>{"Lan", "Minh", 10});
    EXPECT_EQ(stage.find("table/social/emoticons/thrown/throw-yellow")->canvas_position(),
              table()->players[OPPOSITE]->photo_place());
}

TEST_F(SoloTable, TheStrongestPlaysHaveAHaloThatOutlastsTheirGlow) {
    sit(1000);
    say(R_02_DIVIDE{.lUSERS = {{.stUSER = {THEY, ""}, .lCARDS = on_wire(THIRTEEN)}}});
    for (const auto &[effect, lights] : {std::pair{REG_SP_3CARD_3, 0u}, {REG_SP_STCARD_1, 1u}}) {
        say(R_02_CARDREG{.stREG = {{THEY, ""}, on_wire(lights ? "Ks" : "Js"), PT_SINGLE}, .nANI_IDX = effect});
        pass(.7);
        EXPECT_EQ(stage.find("round/cards/effects/air")->children().size(), lights);
    }
}

TEST_F(SoloTable, TheBombBlowsOverTheJokerOfWhoIsChopped) {
    sit(1000);
    for (const auto &[chopped, figure] : {std::pair{ME, "joker-red-thanks"}, {THEY, "joker-blue-thanks"}}) {
        say(R_02_CARDREG{.nISPENALTY = 1, .stGET = {1 - chopped, ""}, .stLOST = {chopped, ""}});
        pass(.1);
        EXPECT_EQ(Sprite(stage.find("round/chop/bomb/character")).sprite(), figure);
    }
}

TEST_F(SoloTable, ShowsThatNoMessageAsksFor) {
    sit(1000);
    play_out(THEY, FIVE_WITH_ITEMS);
    GameMain_02::Instance->SetResult();
    EXPECT_EQ(multiplier(), "x1");
    ResultPenalty_02 &panel = *stage.find("above/scoring")->get<ResultPenalty_02>();
    panel.AntiSet(7, .2);
    panel.startCountAni(Scoring(THEY, 7, {}, 0));
    panel._playEarthQuake();
    pass(1.7);
    panel.StartCntAni(.1, 0);
    start(*panel.object(), panel.ResultMove(0, .1, OPPOSITE));
    pass(.6);
    EXPECT_EQ(text("above/scoring/panel/ante"), "7,000");
    EXPECT_EQ(multiplier(), "x7");
    EXPECT_EQ(stage.find("above/scoring/panel/money")->color.a, 0);
}

TEST(SoloMoney, IsWrittenInThousands) {
    const struct {
        int64_t money;
        const char *whole, *with_tenths;
    } cases[] = {
        {999, "999", "999"}, {1500, "1K", "1.5K"}, {1'005'300, "1.005K", "1,005.3K"}, {-2500, "-2500", "-2.5K"}};
    for (const auto &one : cases) {
        EXPECT_EQ(GameMain_02::MoneyTostrComma(one.money), one.whole);
        EXPECT_EQ(GameMain_02::MoneyTostr(one.money), one.with_tenths);
    }
}

} // namespace
