#include "games/domino/chat_box.hpp"
#include "games/domino/game_main.hpp"
#include "games/domino/ui_manager.hpp"
#include "peer/tables/domino/chain.hpp"
#include "tests/games/common/sample_table.hpp"

namespace {

using enum GAME_STEP_07;
using enum EM_TIME_07;

constexpr int ME = 2, THEY = 0; // at the places 0 and 2
constexpr char MY_BONE[] = "seats/0/hand/bones/0", SIGN[] = "round/bones/board/line/penalty/sign/times";

st07_BONE bone(std::string_view name) { return peer::bone_numbered(peer::bone_named(name)).on_wire(); }
st_TIME ms(EM_TIME_07 phase, int time) { return {int(phase), time}; }

// Domino's own scene.
struct DominoTable : SampleTable {
    peer::BoneChain chain;

    DominoTable() { enter(R_INTOROOMOK<7>{.nMAXUSER = 4, .nSERIAL = ME}); }

    void chairs() { say(R_07_CHAIRSTATE{{chair(THEY, "Lan"), chair(ME, "Minh")}}); }
    void turn(int serial) { say(R_07_CURRENTTURN{.nTIME = 10'000, .stUSER = {serial, ""}}); }
    void snapshot(GAME_STEP_07 step = IS_NEXT_WAIT, const char *them = "") { // each holds one bone
        say(R_07_GAMESTATE{.nSTEP = int(step),
                           .lUSERSTATE = {st07_STATE_PLAYER{.stUSER = {THEY, them}, .lBONES = {Bone{}.on_wire()}},
                                          st07_STATE_PLAYER{.stUSER = {ME, ""}, .lBONES = {bone("3-5")}}},
                           .stREG_BONE_INFO = chain.state});
    }
    void play(int serial, std::string_view name) {
        say(R_07_BONEREG{.stREG = {{serial, ""}, bone(name)},
                         .lANITIME = {ms(REG_BONE_MOVE_TIME, 500)},
                         .stUPDATE_INFO = chain.lay(Bone::of(bone(name)), chain.places_for(Bone::of(bone(name)))[0])});
    }
    bool can_play() {
        pass(.2);
        asked();
        tap(MY_BONE);
        pass(.2);
        tap("round/pad");
        return std::ranges::count(asked(), S_07_BONEREG::ID) == 1;
    }
    void penalty(int collector, int payer, int64_t got, int64_t paid) { // shown after 1 s, faded after 2.4 s
        say(R_07_PASSPANALTY{.stGET = {collector, ""},
                             .stLOST = {payer, ""},
                             .stGET_PENALTY = Money::of(got),
                             .stLOSE_PENALTY = Money::of(paid),
                             .stGET_HAVEMONEY = {.stGAPMONEY = Money::of(70)},
                             .stLOSE_HAVEMONEY = {.stGAPMONEY = Money::of(-80)},
                             .nMULTI = 2,
                             .stLAST_BONE = bone("1-3"),
                             .lANITIME = {ms(PANALTYSHOWTIME, 1000), ms(PANALTYFADETIME, 200)}});
    }
    void leaves(int serial) { say(R_07_OTHERPLAYERLEFT{.stOUT = {serial, "Lan"}}); }
    void offer(size_t count) { say(R_07_CHOICE_SUN{.lBONES = List<st07_BONE>(count)}); }
    std::string figure(const std::string &path) { return shown(path) ? Digits(stage.find(path)).text() : ""; }
    std::string fine(int place) { return figure(fmt::format("seats/{}/round/penalty/body/digits", place)); }
    std::string plate(int place, const char *line) {
        return text(fmt::format("seats/{}/body/person/plate/{}", place, line));
    }
    bool enabled(const std::string &path) { return Button(stage.find(path)).enabled(); }
    UIManager_07 &ui() { return static_cast<UIManager_07 &>(domino().ui()); }
};

TEST_F(DominoTable, ASnapshotBeforeTheChairsShowsMyHand) {
    snapshot();
    chairs();
    turn(ME);
    EXPECT_EQ(Sprite(stage.find(MY_BONE)->find("body/face")).sprite(), "bone-3-5");
    EXPECT_FALSE(shown("round/waiting"));
    EXPECT_TRUE(can_play());
}

TEST_F(DominoTable, OnlyWhoHasNoHandInTheSnapshotWaitsAndAWatcherCountsAsTheFirstChair) {
    const struct {
        int seats, serial;
        bool waits;
    } cases[]{{4, ME, false}, {4, 1, true}, {4, 255, false}, {2, 3, false}, {0, ME, false}};
    for (const auto &[seats, serial, waits] : cases) {
        enter(R_INTOROOMOK<7>{.nMAXUSER = seats, .nSERIAL = serial});
        say(R_07_CHAIRSTATE{});
        snapshot();
        EXPECT_EQ(shown("round/waiting"), waits) << serial;
    }
}

TEST_F(DominoTable, TheSeatCountIsASerialForMeAndForWhomIWatch) {
    for (const auto &[seats, mine] : {std::pair{2, 2}, {4, 4}, {4, 255}}) {
        SCOPED_TRACE(mine);
        const bool plays = mine == seats;
        enter(R_INTOROOMOK<7>{.nMAXUSER = seats, .nSERIAL = mine});
        say(R_07_GAMESTATE{.nSTEP = int(IS_NEXT_WAIT),
                           .lUSERSTATE = {st07_STATE_PLAYER{.stUSER = {seats, ""}, .lBONES = {bone("3-5")}}}});
        say(R_07_CHAIRSTATE{{chair(1, "Lan"), chair(seats, plays ? "Minh" : "Ha")}});
        turn(seats);
        ASSERT_TRUE(shown(MY_BONE));
        EXPECT_EQ(Sprite(stage.find(MY_BONE)->find("body/face")).sprite(), plays ? "bone-3-5" : "bone-back");
        EXPECT_EQ(can_play(), plays);
    }
}

TEST_F(DominoTable, AnotherWatcherWhoSitsDownIsNotMeAndAnyWatchersLeavingIsMine) {
    enter(R_INTOROOMOK<7>{.nMAXUSER = 4, .nSERIAL = 255});
    say(R_07_CHAIRSTATE{{chair(ME, "Ha")}});
    say(R_07_CHAIRMOD{.nNEXTSTATE = int(USERSTATE::US_SIT), .stFROM = chair(255, "Lan"), .stTO = chair(THEY, "Lan")});
    say(R_07_DIVIDE{.lUSERS = {{{THEY, ""}, {bone("3-5")}}}});
    turn(THEY);
    EXPECT_EQ(Sprite(stage.find(MY_BONE)->find("body/face")).sprite(), "bone-back");
    EXPECT_FALSE(can_play());
    leaves(5);
    pass(2);
    EXPECT_EQ(stage.scene_name(), "Lobby");
}

TEST_F(DominoTable, TheRingsForTheChoiceWaitForTheChairs) {
    offer(4);
    say(R_07_GAMESTEP{int(IS_CHOICE_CARD), 8000});
    chairs();
    EXPECT_TRUE(domino().my_seat()->on_turn());
}

TEST_F(DominoTable, MyTurnWaitsForTheChairs) {
    turn(THEY);
    turn(ME);
    snapshot();
    chairs();
    EXPECT_TRUE(domino().my_seat()->on_turn());
    EXPECT_TRUE(can_play());
}

TEST_F(DominoTable, AmountsFadeAtTheReset) {
    const std::string amount = "seats/2/round/front/amount";
    chairs();
    domino().marks_at(2).show_amount(500, 0);
    pass(1);
    say(R_07_GAMESTEP{int(IS_STOP), 0});
    pass(.1);
    EXPECT_TRUE(shown(amount + "/body"));
    EXPECT_LT(stage.find(amount)->color.a, 1);
    pass(.3);
    EXPECT_FALSE(shown(amount + "/body"));
}

TEST_F(DominoTable, ASnapshotLeavesMyTurnRunningUnlessThePlayIsOver) {
    chairs();
    turn(ME);
    snapshot();
    EXPECT_TRUE(domino().my_seat()->on_turn());
    EXPECT_TRUE(can_play());
    turn(ME);
    snapshot(IS_GAMEEND);
    EXPECT_FALSE(domino().my_seat()->on_turn());
    EXPECT_FALSE(can_play());
}

TEST_F(DominoTable, TheLastBoneShakesTheTableThoughTheEndComesAtOnceButNotAfterAReset) {
    chairs();
    for (GAME_STEP_07 step : {IS_STOP, IS_GAMEEND}) {
        chain = {};
        snapshot();
        play(THEY, "1-2");
        EXPECT_FALSE(shown("flash"));
        say(R_07_GAMESTEP{int(step), 0});
        EXPECT_EQ(shown("flash"), step == IS_GAMEEND);
    }
}

TEST_F(DominoTable, TheWinnersFountainTurnsIntoAGlitterAndTheBannerStaysUntilTheResult) {
    chairs();
    say(R_07_SHOWWINNER{.lANITIME = {ms(SHOW_WINNER, 1000)}, .stWINNER = {THEY, ""}, .nISALLREG = 1});
    pass(.8);
    EXPECT_FALSE(shown("seats/2/round/glitter"));
    pass(.4);
    EXPECT_TRUE(shown("seats/2/round/glitter"));
    EXPECT_TRUE(shown("seats/2/round/front/domino"));
    say(R_07_RESULT{});
    EXPECT_FALSE(shown("seats/2/round/front/domino"));
    say(R_07_GAMESTEP{int(IS_STOP), 0});
    EXPECT_FALSE(shown("seats/2/round/glitter"));
}

TEST_F(DominoTable, AShakyTapOnTheUpperRowOnlyChooses) {
    chairs();
    say(R_07_GAMESTATE{
        .nSTEP = int(IS_NEXT_WAIT),
        .lUSERSTATE = {st07_STATE_PLAYER{.stUSER = {ME, ""}, .lBONES = List<st07_BONE>(12, bone("3-5"))}}});
    turn(ME);
    asked();
    const Vec2 top = stage.find(MY_BONE)->canvas_position() + Vec2{0, 38}, slipped = top + Vec2{8, 0};
    stage.input({InputEvent::press, top});
    pass(.02);
    stage.input({InputEvent::move, slipped});
    pass(.3);
    stage.input({InputEvent::release, slipped});
    pass(.2);
    EXPECT_EQ(asked(), std::vector<int>{});
    EXPECT_TRUE(shown(std::string(MY_BONE) + "/body/chosen"));
}

TEST_F(DominoTable, TheRingRunsForTheTurnsMilliseconds) {
    chairs();
    turn(THEY);
    pass(2.5);
    EXPECT_NEAR(Sprite(stage.find("seats/2/body/person/timer")).fill(), .75, .01);
}

TEST_F(DominoTable, TheBoneStaysInMyFingerWhateverComesDuringMyTurn) {
    const std::function<void()> messages[] = {
        [&] { penalty(ME, THEY, 100, -100); },
        [&] { turn(ME); },
        [&] { play(THEY, "3-3"); },
        [&] { say(R_07_SETMISSION{.nSTEP = int(IS_MISSION_START)}); },
        [&] { snapshot(); },
        [&] { chairs(); },
        [&] { say(R_07_BUTTONSET{{st_BUTTONSET{.nINDEX = 6, .nSTATE = int(BTN_STATE::BTN_ENABLE)}}}); },
    };
    chairs();
    for (const auto &comes : messages) {
        SCOPED_TRACE(&comes - messages);
        chain = {};
        chain.lay(Bone::of(bone("1-3")), 0);
        snapshot();
        turn(ME);
        pass(.2);
        const Vec2 board = stage.find("round/pad")->canvas_position() + Vec2{300, 0};
        stage.input({InputEvent::press, stage.find(MY_BONE)->canvas_position()});
        pass(.02);
        stage.input({InputEvent::move, board});
        pass(.3);
        comes();
        pass(.6);
        asked();
        stage.input({InputEvent::release, board});
        pass(.02);
        EXPECT_EQ(std::ranges::count(asked(), S_07_BONEREG::ID), 1);
    }
}

TEST_F(DominoTable, NothingOfADealLiesOnTheBoardWhetherItHasEndedOrIsCutShort) {
    chairs();
    for (double seconds : {.1, 3.}) {
        say(R_07_DIVIDE{.lANITIME = {ms(DIVIDE_BONE_MOVE, 300)}, .lUSERS = {{{ME, ""}, {bone("3-5")}}}});
        pass(seconds);
        turn(ME);
        EXPECT_TRUE(can_play()) << seconds;
    }
}

TEST_F(DominoTable, WhatIDrawGoesOnArrivingDuringMyTurn) {
    chairs();
    snapshot();
    say(R_07_GETBONEFROMDECK{
        .lANITIME = {ms(RECV_BONE_MOVE_DELAY, 500)}, .stUSER = {ME, ""}, .lBONES = {bone("0-0"), bone("0-1")}});
    turn(ME);
    EXPECT_EQ(stage.find("seats/0/hand/bones")->children().size(), 2u);
    pass(.6);
    EXPECT_TRUE(shown("seats/0/hand/bones/2/body/light"));
}

TEST_F(DominoTable, WhatIDrawComesOnceHoweverTheYardIsCounted) {
    chairs();
    say(R_07_GAMESTATE{
        .nSTEP = int(IS_NEXT_WAIT), .lUSERSTATE = {{.stUSER = {ME, ""}, .lBONES = {bone("3-5")}}}, .nDECKCOUNT = 10});
    const R_07_GETBONEFROMDECK draw{.stUSER = {ME, ""}, .lBONES = {bone("0-1")}, .nDECKCOUNT = 10}; // before it
    for (int times = 0; times < 2; times++)
        say(draw);
    EXPECT_EQ(stage.find("seats/0/hand/bones")->children().size(), 2u);
    say(R_07_BONEREG{.stREG = {{ME, ""}, bone("0-1")}, .stUPDATE_INFO = chain.lay(Bone::of(bone("0-1")), 0)});
    say(draw);
    EXPECT_EQ(stage.find("seats/0/hand/bones")->children().size(), 1u);
}

TEST_F(DominoTable, TheRowHasTheBonesThatAreOfferedAndOutlastsASnapshot) {
    chairs();
    for (size_t count : {28, 4}) {
        offer(count);
        say(R_07_GAMESTEP{int(IS_CHOICE_CARD), 8000});
        snapshot(IS_CHOICE_CARD);
        EXPECT_TRUE(domino().my_seat()->on_turn());
        const auto &row = stage.find("round/choice/window/row")->children();
        EXPECT_EQ(size_t(std::ranges::count_if(row, [](auto &one) { return one->live(); })), count);
        asked();
        for (int taps = 0; taps < 2; taps++)
            tap(fmt::format("round/choice/window/row/{}/bone", count - 1));
        pass(.02);
        ASSERT_EQ(heard.size(), 1u);
        EXPECT_EQ(size_t(read<S_07_CHOICE_BONE>(heard[0].body).nCHOICE), count - 1);
        say(R_07_CHOICE_ERROR{});
        tap("round/choice/window/row/0/bone");
        EXPECT_EQ(std::ranges::count(asked(), S_07_CHOICE_BONE::ID), 2) << "a refused pick can be made anew";
    }
}

TEST_F(DominoTable, APenaltyRunsItsCourseThoughTheGameGoesOn) {
    chairs();
    snapshot();
    play(THEY, "1-3");
    penalty(ME, THEY, 190, -200);
    EXPECT_EQ(plate(0, "name"), "+70");
    turn(ME);
    play(ME, "3-5");
    pass(1.1);
    EXPECT_EQ(figure(SIGN), "x2");
    EXPECT_EQ(fine(0), "+190");
    EXPECT_EQ(fine(2), "-200");
    EXPECT_EQ(plate(0, "money"), "1,000");
    pass(1.5);
    EXPECT_EQ(figure(SIGN) + fine(0) + fine(2), "");
    EXPECT_EQ(plate(0, "money"), "1,190");
    EXPECT_EQ(plate(2, "money"), "800") << "the house keeps a share";
}

TEST_F(DominoTable, ASecondPenaltyEndsTheFirstAndOneOfNothingShowsOnlySignAndGain) {
    chairs();
    snapshot();
    play(THEY, "1-3");
    penalty(ME, THEY, 100, -100);
    pass(1.1);
    penalty(THEY, ME, 0, -50);
    EXPECT_EQ(plate(0, "name"), "-80");
    pass(1.5);
    EXPECT_EQ(figure(SIGN), "x2");
    EXPECT_EQ(fine(0) + fine(2), "");
    EXPECT_EQ(plate(0, "money"), "1,100");
    EXPECT_EQ(domino().seating.chair(ME)->money, 1'100);
}

TEST_F(DominoTable, APenaltyMovesMoneyOnceWhoeverTellsItToo) {
    const auto pays = [&] { penalty(ME, THEY, 190, -200); };
    const auto paid = [&] { say(R_07_CHAIRSTATE{{chair(THEY, "Lan", 800, -80), chair(ME, "Minh", 1190, 70)}}); };
    const std::vector<std::function<void()>> orders[] = {{paid, pays}, {paid, paid, pays}, {pays, paid}, {pays, pays}};
    for (const auto &order : orders) {
        SCOPED_TRACE(&order - orders);
        enter(R_INTOROOMOK<7>{.nMAXUSER = 4, .nSERIAL = ME});
        chairs();
        snapshot();
        for (const auto &message : order)
            message();
        penalty(ME, THEY, 200, -200);
        pass(2.5);
        EXPECT_EQ(plate(0, "money"), "1,390");
        EXPECT_EQ(plate(2, "money"), "600");
    }
}

TEST_F(DominoTable, WhatASnapshotHasToldAheadIsNoSecondBone) {
    const auto bones = [&] { return stage.find("seats/2/hand/bones")->children().size(); };
    const auto told = [&](int in_hand, int in_yard) {
        say(R_07_GAMESTATE{.nSTEP = int(IS_NEXT_WAIT),
                           .lUSERSTATE = {{.stUSER = {THEY, ""}, .lBONES = List<st07_BONE>(size_t(in_hand))}},
                           .stREG_BONE_INFO = chain.state,
                           .nDECKCOUNT = in_yard});
    };
    const R_07_GETBONEFROMDECK draw{.stUSER = {THEY, ""}, .lBONES = List<st07_BONE>(1), .nDECKCOUNT = 9};
    chairs();
    told(2, 10);
    say(draw);
    EXPECT_EQ(bones(), 3u);
    told(3, 9);
    say(draw);
    EXPECT_EQ(bones(), 3u);

    const Bone first = Bone::of(bone("1-3"));
    const R_07_BONEREG message{.stREG = {{THEY, ""}, bone("1-3")}, .stUPDATE_INFO = chain.lay(first, 0)};
    chain.state.lREG_PLACE_INFOS.clear(); // it need not list them
    told(2, 9);
    for (int times = 0; times < 2; times++)
        say(message);
    EXPECT_EQ(bones(), 2u);
    EXPECT_EQ(domino().round.line.bones().size(), 1u);
    EXPECT_EQ(domino().round.BoneRegPlaces.size(), 2u);
}

TEST_F(DominoTable, AMarkStaysThoughTheChairsDoNotTellIt) {
    chairs();
    say(R_07_EXITBOOKING{{THEY, ""}, 1});
    chairs();
    say(R_07_CHAIRMOD{.nNEXTSTATE = int(USERSTATE::US_PLAY), .stFROM = chair(THEY, "Lan"), .stTO = chair(THEY, "Lan")});
    EXPECT_TRUE(shown("seats/2/body/person/booking"));
    say(R_07_CHAIRSTATE{{chair(THEY, "Nam")}});
    EXPECT_FALSE(shown("seats/2/body/person/booking"));
}

TEST_F(DominoTable, OneWhoHasLeftStillTakesTheTurnCollectsAndWins) {
    chairs();
    snapshot();
    turn(ME);
    leaves(THEY);
    turn(THEY);
    EXPECT_FALSE(can_play());
    penalty(THEY, ME, 100, -100);
    pass(2.5);
    EXPECT_EQ(plate(0, "money"), "900");

    say(R_07_MISSIONSTATE{.stTO = {THEY, ""}, .nMULTI = 2});
    say(R_07_BONEOPEN{.lBONEDATA = {{{ME, ""}, {bone("3-5")}}}});
    say(R_07_RESULT{
        .lANITIME = {ms(RESULT_MONEY_MOVE, 2000)},
        .lUSER = {{{THEY, ""}, {}, Money::of(150)}, {{ME, ""}, {Money::of(740), Money::of(-260)}, Money::of(-160)}},
        .nMISSION_MULTI = 2});
    EXPECT_EQ(plate(0, "name"), "-260");
    pass(.5);
    EXPECT_TRUE(domino().coins().flying());
    EXPECT_EQ(figure("seats/0/round/front/total/digits"), "16");
    EXPECT_EQ(figure("seats/0/round/front/amount/body/digits"), "-160");
    EXPECT_EQ(figure("seats/2/round/front/amount/body/digits"), "+150");
    pass(3);
    EXPECT_EQ(plate(0, "money"), "740");
}

TEST_F(DominoTable, ANewcomerPaysOnlyForHisOwnRound) {
    const R_07_RESULT result{.lUSER = {{{THEY, ""}, {Money::of(840)}, Money::of(-160)}}};
    chairs();
    snapshot();
    say(R_07_CHAIRSTATE{{chair(THEY, "Nam", 777)}});
    penalty(ME, THEY, 50, 50);
    say(result);
    pass(3);
    EXPECT_EQ(plate(2, "money"), "777");
    say(R_07_DIVIDE{.lUSERS = {{.stUSER = {THEY, ""}}}});
    say(result);
    pass(3);
    EXPECT_EQ(plate(2, "money"), "840");
}

TEST_F(DominoTable, AfterAResetOrASnapshotWhoeverSitsThereIsPaid) {
    for (const bool reset : {true, false}) {
        chairs();
        say(R_07_DIVIDE{.lUSERS = {{.stUSER = {THEY, ""}}}});
        say(R_07_CHAIRSTATE{{chair(THEY, "Nam", 777)}});
        if (reset)
            say(R_07_GAMESTEP{int(IS_STOP)});
        else
            snapshot(IS_NEXT_WAIT, "Nam");
        say(R_07_RESULT{.lUSER = {{{THEY, ""}, {Money::of(840)}, Money::of(63)}}});
        pass(3);
        EXPECT_EQ(plate(2, "money"), "840") << reset;
    }
}

TEST_F(DominoTable, ASnapshotLeavesTheBoneThatIHaveChosenInWhateverOrderItHasThem) {
    const auto told = [&](const List<st07_BONE> &mine) {
        say(R_07_GAMESTATE{.nSTEP = int(IS_NEXT_WAIT),
                           .lUSERSTATE = {st07_STATE_PLAYER{.stUSER = {ME, ""}, .lBONES = mine}}});
    };
    chairs();
    told({bone("3-5"), bone("0-1")});
    turn(ME);
    pass(.2);
    tap(MY_BONE);
    told({bone("0-1"), bone("3-5")});
    tap("round/pad");
    EXPECT_EQ(std::ranges::count(asked(), S_07_BONEREG::ID), 1);
}

TEST_F(DominoTable, WhoIsGivenATurnOrBonesPlaysThoughTheSnapshotForgotHim) {
    const std::function<void()> ways[] = {
        [&] { turn(ME); },
        [&] {
            say(R_07_GETBONEFROMDECK{.stUSER = {ME, ""}, .lBONES = {bone("3-5")}});
            EXPECT_EQ(Sprite(stage.find(MY_BONE)->find("body/face")).sprite(), "bone-3-5");
        },
    };
    for (const auto &way : ways) {
        enter(R_INTOROOMOK<7>{.nMAXUSER = 4, .nSERIAL = ME});
        chairs();
        say(R_07_GAMESTATE{
            .nSTEP = int(IS_NEXT_WAIT),
            .lUSERSTATE = {st07_STATE_PLAYER{.stUSER = {THEY, "Lan"}}, st07_STATE_PLAYER{.stUSER = {ME, "Ha"}}}});
        EXPECT_TRUE(shown("round/waiting")) << "he had my chair before me";
        way();
        EXPECT_FALSE(shown("round/waiting"));
        EXPECT_TRUE(domino().seating.IsMySerial(ME));
    }
}

TEST_F(DominoTable, HandsThatAreOpenedAfterTheResultLeaveItsAmounts) {
    chairs();
    snapshot();
    say(R_07_RESULT{.nSTEP = int(IS_RESULT), .lUSER = {{{THEY, ""}, {}, Money::of(-160)}}});
    pass(.5);
    say(R_07_BONEOPEN{.lBONEDATA = {{{THEY, ""}, {bone("4-6")}}}});
    EXPECT_EQ(figure("seats/2/round/front/amount/body/digits"), "-160");
    EXPECT_EQ(Sprite(stage.find("seats/2/hand/bones/0/body/face")).sprite(), "bone-4-6");
    say(R_07_GAMESTEP{int(IS_GAMEEND)});
    EXPECT_EQ(Sprite(stage.find("seats/2/hand/bones/0/body/face")).sprite(), "bone-4-6");
}

TEST_F(DominoTable, TheLosersPayAWinnerWhoseChairWasTakenOver) {
    chairs();
    snapshot();
    say(R_07_CHAIRSTATE{{chair(THEY, "Nam", 777)}});
    say(R_07_RESULT{.lANITIME = {ms(RESULT_MONEY_MOVE, 2000)},
                    .lUSER = {{{THEY, ""}, {}, Money::of(150)}, {{ME, ""}, {Money::of(840)}, Money::of(-160)}}});
    pass(.5);
    EXPECT_TRUE(domino().coins().flying());
    pass(3);
    EXPECT_EQ(plate(0, "money"), "840");
    EXPECT_EQ(plate(2, "money"), "777");
    const Vec2 landed = stage.find("table/coins/bursts")->children().front()->canvas_position();
    EXPECT_LT((landed - domino().marks_at(2).front()).length(), 1) << "none lie on the newcomer's plate";
}

TEST_F(DominoTable, WhoLeavesDuringTheResultLeavesHisFiguresUntilTheReset) {
    chairs();
    say(R_07_BONEOPEN{.lBONEDATA = {{{THEY, ""}, {bone("4-6")}}}});
    say(R_07_RESULT{.lUSER = {{{THEY, ""}, {}, Money::of(-160)}}});
    pass(.2);
    leaves(THEY);
    EXPECT_EQ(figure("seats/2/round/front/total/digits"), "10");
    EXPECT_EQ(figure("seats/2/round/front/amount/body/digits"), "-160");
}

TEST_F(DominoTable, OnlyTheStepsThatBeginSomethingClearTheFiguresAndOnlyTwoEndMyTurn) {
    const GAME_STEP_07 clearing[] = {IS_STOP, IS_START_WAIT, IS_CHOICE_CARD, IS_MISSION_START};
    chairs();
    for (int number = 0; number <= int(_STEP_MAX); number++) {
        const auto step = GAME_STEP_07(number);
        turn(ME);
        domino().marks_at(2).show_total(9);
        say(R_07_GAMESTEP{number, 1000});
        pass(.4);
        EXPECT_EQ(shown("seats/2/round/front/total"), !std::ranges::count(clearing, step)) << number;
        EXPECT_EQ(domino().may_play(), step != IS_STOP && step != IS_GAMEEND) << number;
        say(R_07_PING{});
    }
}

TEST_F(DominoTable, ANewGreetingIsAnsweredWithTheNewPasswordAndARefusalLeadsToTheLobby) {
    const std::string password = cGlobalInfos::_g_strLoginPassword;
    say(R_07_SESSIONID{"fresh"});
    asked();
    say(R_07_CONNECTED{});
    ASSERT_EQ(heard.size(), 1u);
    const auto answer = read<S_07_CONNECT_INFO>(heard[0].body);
    EXPECT_EQ(std::pair(answer.szPWD, answer.nROOMMOVE.v), std::pair(std::string("fresh"), 1));
    say(R_07_CONNECT_ERROR{});
    pass(2);
    EXPECT_EQ(stage.scene_name(), "Lobby");
    cGlobalInfos::_g_strLoginPassword = password;
}

TEST_F(DominoTable, BothWaysToTheChatCloseAtTheServersWordAndBesideAHiddenPlayer) {
    const auto open = [this] { return enabled("hud/chat") + enabled("hud/face"); };
    say(R_07_BUTTONSET{{st_BUTTONSET{.nINDEX = 6, .nSTATE = int(BTN_STATE::BTN_DISABLE)}}});
    EXPECT_EQ(open(), 0);
    say(R_07_BUTTONSET{{st_BUTTONSET{.nINDEX = 6, .nSTATE = int(BTN_STATE::BTN_ENABLE)}}});
    chairs();
    EXPECT_EQ(open(), 2);
    st_CHAIR hidden = chair(THEY, "Lan");
    hidden.nHIDDEN = 1;
    say(R_07_CHAIRSTATE{{hidden}});
    EXPECT_EQ(open(), 0);
}

TEST_F(DominoTable, QuestionsAskTheServerOnlyAfterAYes) {
    const auto answer = [this](void (UIManager_07::*ask)(), const std::string &button) {
        (ui().*ask)();
        run(.5);
        asked();
        tap("table/dialogs/message-box/frame/" + button);
        run(.5);
        return asked();
    };
    chairs();
    say(R_07_AUTOSET{.nISAUTO = 1});
    EXPECT_EQ(answer(&UIManager_07::FoldOutMsgOn, "no"), std::vector<int>{});
    EXPECT_EQ(answer(&UIManager_07::FoldOutMsgOn, "yes"), std::vector{S_07_OUTTOSESSIONROOM::ID});
    EXPECT_EQ(answer(&UIManager_07::AutoCloseMsgOn, "yes"), std::vector{S_07_REQ_AUTOSET::ID});
}

using DominoChatBox = Dialogs;

TEST_F(DominoChatBox, KeepsFiveLinesAndHidesAfterTheNewest) {
    write("Box", R"(<sprite name="box" sprite="balloon" class="Balloon PanCBox_07" stays="0" size="290 190" pivot="0 1">
                      <label name="text" place="20 18 250 150" style="ink" valign="top"/><object name="pointer"/>
                    </sprite>)");
    show("Box");
    PanCBox_07 &box = *stage.find("box")->get<PanCBox_07>();
    box.EnableBox(true);
    box.SetStepPoint(2);
    for (const char *line : {"1", "2", "3", "4", "5", "6"}) {
        box.AddMsg(line);
        run(3);
    }
    EXPECT_TRUE(shown("box"));
    EXPECT_EQ(Label(stage.find("box/text")).text(), "2\n3\n4\n5\n6");
    EXPECT_EQ(stage.find("box/pointer")->position, (Vec2{-14, 20 - stage.find("box")->size.y}));
    run(1.5);
    EXPECT_FALSE(shown("box"));
}

} // namespace
