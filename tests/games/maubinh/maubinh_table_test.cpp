#include "engine/scene/real_time.hpp"
#include "games/common/social/panel_chat.hpp"
#include "tests/games/maubinh/maubinh_table.hpp"
#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

TEST_F(MauBinhTable, ACardThatIsStillHeldAtTheEndIsReportedAtItsPlace) {
    for (const bool first_game : {true, false}) { // later the client leaves the end of the time to the server
        hold_over(0, 12);
        stand_still(first_game ? 11 : 0);
        pass(.02);
        say(R_05_GAMESTEP{int(IS_CARDINFO)});
        let_go();
        pass(.5);
        EXPECT_THAT(sent(), ElementsAre(dealt));
        EXPECT_EQ(faces(), dealt);
        EXPECT_EQ(at(0).y, at(1).y);
        all_win_at_once();
        deal();
    }
}

TEST_F(MauBinhTable, AnExchangeThatIsUnderWayAtTheEndCounts) {
    hold_over(0, 12);
    let_go();
    say(R_05_GAMESTEP{int(IS_CARDINFO)});
    EXPECT_THAT(sent(), ElementsAre(exchanged(0, 12)));
    EXPECT_EQ(faces(), exchanged(0, 12));
}

TEST_F(MauBinhTable, AFingerThatSlipsALittleHasTapped) {
    for (const int slot : {1, 2}) {
        pointer(InputEvent::press, at(slot));
        pointer(InputEvent::move, at(slot) + Vec2{12, 9});
        let_go();
    }
    EXPECT_EQ(faces(), exchanged(1, 2));
}

TEST_F(MauBinhTable, TheClickThatBringsTheWindowBackKeepsItsCard) {
    hold_over(3, 4);
    stage.focused(false);
    pass(.2);
    EXPECT_LT(at(3).x, at(4).x - 100) << "the held card has gone back";
    stage.focused(true);
    pointer(InputEvent::release, {600, 0});
    tap(at(1));
    pass(1.2);
    tap(at(2));
    EXPECT_EQ(faces(), exchanged(1, 2));
}

TEST_F(MauBinhTable, CardsThatTheServerDoesNotConfirmCanBeHandedInAgain) {
    tap(submit);
    tap(submit);
    hold_over(1, 2);
    let_go();
    EXPECT_THAT(sent(), ElementsAre(dealt));
    EXPECT_EQ(faces(), dealt);
    pass(3.1);
    hold_over(1, 2);
    let_go();
    pass(.4);
    tap(submit);
    EXPECT_THAT(sent(), ElementsAre(exchanged(1, 2)));
}

TEST_F(MauBinhTable, WhileMyCardsAreOnTheirWayTheClockStaysBesideThemAndANewStartFreesThem) {
    const Vec2 beside = stage.find("round/timer/clock")->canvas_position();
    tap(submit);
    EXPECT_EQ(stage.find("round/timer/clock")->canvas_position(), beside);
    say(R_05_MODSTART{int(IS_MAKE), 2'000, to_wire(dealt)});
    tap(submit);
    EXPECT_THAT(sent(), ElementsAre(dealt, dealt));
}

TEST_F(MauBinhTable, AStartWithHiddenCardsLeavesALateJoinerWaiting) {
    enter(0);
    seat_all();
    say(R_05_GAMESTATE{.nSTEP = int(IS_DIVIDE_WAIT), .lUSERSTATE = {{.stUSER = {1}}}});
    say(R_05_MODSTART{int(IS_MAKE), 10'000, to_wire(Hand(slot_count, hidden_card))});
    EXPECT_TRUE(shown("round/waiting") && shown("round/timer/clock"));
    EXPECT_FALSE(shown("seats/0/round/hand/cards"));
}

TEST_F(MauBinhTable, TheLeavingOfOneWhoHasStoodUpSparesTheNextOnThatChair) {
    const auto takes_over = [&](const std::string &before, const std::string &next) {
        say(R_05_CHAIRMOD{
            .nNEXTSTATE = int(USERSTATE::US_OBSERVER), .stFROM = chair(1, before), .stTO = chair(99, before)});
        say(R_05_CHAIRMOD{.nNEXTSTATE = int(USERSTATE::US_SIT), .stFROM = chair(99, next), .stTO = chair(1, next)});
        say(R_05_OTHERPLAYERLEFT{{1, before}});
    };
    takes_over("Lan", "Nam");
    EXPECT_TRUE(table()->seat("Nam"));

    enter(99);
    say(R_05_CHAIRSTATE{{chair(1, "Lan")}});
    takes_over("Lan", "Minh");
    EXPECT_TRUE(SubGameSocket.isActive());
    takes_over("Minh", "Nam");
    EXPECT_FALSE(SubGameSocket.isActive());
}

TEST_F(MauBinhTable, TheClockCountsSecondsFromEachMessageThatStartsIt) {
    const auto left = [&] { return Digits(stage.find("round/timer/clock/count")).text(); };
    EXPECT_EQ(left(), "10");
    say(R_05_GAMESTEP{int(IS_MAKE), 45'000});
    EXPECT_EQ(left(), "45");
    say(R_05_GAMESTATE{.nSTEP = int(IS_MAKE), .nTIME = 7'000, .lUSERSTATE = {{.stUSER = {0}}}});
    EXPECT_EQ(left(), "7");
    R_05_GAMESTATE told{.nSTEP = int(IS_MAKE), .nTIME = 7'000, .lUSERSTATE = {{.stUSER = {0}}, {.stUSER = {1}}}};
    told.lUSERSTATE[1].nSET = 1;
    say(told);
    EXPECT_TRUE(shown("seats/1/round/done"));
}

TEST_F(MauBinhTable, IArrangeWhateverComesFirst) {
    const R_05_MODSTART start{int(IS_MAKE), 10'000, to_wire(dealt)};
    const R_05_GAMESTATE state{.nSTEP = int(IS_MAKE), .nTIME = 9'000, .lUSERSTATE = {{.stUSER = {0}}, {.stUSER = {1}}}};
    const std::function<void()> ways[] = {[&] {
                                              seat_all();
                                              say(start);
                                              say(R_05_GAMESTATE{int(IS_READY)});
                                          },
                                          [&] {
                                              say(start);
                                              say(state);
                                              seat_all();
                                          },
                                          [&] {
                                              seat_all();
                                              say(state);
                                              say(start);
                                          },
                                          [&] {
                                              seat_all();
                                              say(R_05_MODSTART{int(IS_DIVIDE_WAIT), 10'000, to_wire(dealt)});
                                          }};
    for (const auto &way : ways) {
        enter(0);
        way();
        pass(.5);
        hold_over(1, 2);
        let_go();
        pass(.4);
        tap(submit);
        EXPECT_THAT(sent(), ElementsAre(exchanged(1, 2))) << &way - ways;
    }
}

TEST_F(MauBinhTable, MyCardsStayAsIArrangeThemWhateverComesMeanwhile) {
    const std::function<void()> messages[] = {
        [&] { say(R_05_MODSTART{int(IS_MAKE), 9'000, to_wire(dealt)}); },
        [&] {
            say(R_05_GAMESTATE{.nSTEP = int(IS_MAKE),
                               .nTIME = 9'000,
                               .lUSERSTATE = {{.stUSER = {0}, .lCARDS = to_wire(dealt)}, {.stUSER = {1}}}});
        },
        [&] { say(R_05_GAMESTEP{int(IS_MAKE), 9'000}); },
        [&] { seat_all(); },
        [&] { say(R_05_BUTTONSET{{st_BUTTONSET{.nINDEX = 7, .nSTATE = int(BTN_STATE::BTN_ENABLE)}}}); },
        [&] { say(R_05_SETJOKBO{{1, "Lan"}}); },
        [&] { say(R_05_AUTOJOKBO{.stUSER = {0, "Minh"}, .lLINE1 = to_wire(dealt)}); },
        [&] {
            say(R_05_OTHERPLAYERLEFT{{2, "Huy"}});
            say(R_05_CHAIRMOD{
                .nNEXTSTATE = int(USERSTATE::US_SIT), .stFROM = chair(99, "Nam"), .stTO = chair(2, "Nam")});
        },
    };
    hold_over(1, 2);
    let_go();
    pass(.4);
    for (const auto &comes : messages) {
        SCOPED_TRACE(&comes - messages);
        hold_over(5, 6);
        comes();
        let_go();
        pass(.4);
        hold_over(5, 6);
        let_go();
        comes();
        pass(.4);
        EXPECT_EQ(faces(), exchanged(1, 2));
    }
    tap(submit);
    say(R_05_GAMESTATE{.nSTEP = int(IS_MAKE), .nTIME = 9'000, .lUSERSTATE = {{.stUSER = {0}}}});
    tap(submit);
    EXPECT_THAT(sent(), ElementsAre(exchanged(1, 2)));
    say(R_05_CARDINFO{to_wire(dealt)});
    EXPECT_EQ(faces(), dealt) << "the server has the last word";
}

TEST_F(MauBinhTable, CardsThatComeToMeAreMineThoughTheDealWasAnothers) {
    enter(99);
    say(R_05_CHAIRSTATE{{chair(0, "Ha"), chair(1, "Lan"), chair(2, "Huy"), chair(3, "Mai")}});
    deal();
    say(R_05_SETJOKBO{{0, "Ha"}});
    say(R_05_OTHERPLAYERLEFT{{0, "Ha"}});
    say(R_05_CHAIRMOD{.nNEXTSTATE = int(USERSTATE::US_SIT), .stFROM = chair(99, "Minh"), .stTO = chair(0, "Minh")});
    say(R_05_GAMESTATE{.nSTEP = int(IS_MAKE), .nTIME = 9'000, .lUSERSTATE = {{.stUSER = {0, "Ha"}}, {.stUSER = {1}}}});
    EXPECT_TRUE(shown("round/waiting"));
    EXPECT_FALSE(shown(submit));
    say(R_05_MODSTART{int(IS_MAKE), 9'000, to_wire(dealt)});
    EXPECT_FALSE(shown("round/waiting"));
    tap(submit);
    EXPECT_THAT(sent(), ElementsAre(dealt));
}

TEST_F(MauBinhTable, ASnapshotWithoutTimeOpensNothingThatIsOver) {
    stand_still(11);
    pass(.02);
    say(R_05_GAMESTATE{.nSTEP = int(IS_MAKE), .lUSERSTATE = {{.stUSER = {0}}}});
    hold_over(1, 2);
    let_go();
    EXPECT_EQ(faces(), dealt);
}

TEST_F(MauBinhTable, OnlyMyOwnCardsAreHandedInForMe) {
    const Hand others = read_cards("2h 3c 4h 5h 6c 7h 8h 9c Th Qh Kh Ac 2c"), better = exchanged(1, 2);
    say(R_05_GAMESTEP{int(IS_MAKE), 4'000});
    say(R_05_AUTOJOKBO{.lLINE1 = to_wire(others)});
    say(R_05_AUTOSET{1});
    pass(2);
    EXPECT_THAT(sent(), ElementsAre());
    say(R_05_AUTOSET{0});
    say(R_05_AUTOJOKBO{.stUSER = {0, "Minh"}, .lLINE1 = to_wire(better)});
    say(R_05_AUTOJOKBO{.stUSER = {1, "Lan"}, .lLINE1 = to_wire(others)});
    say(R_05_AUTOSET{1});
    pass(2);
    EXPECT_THAT(sent(), ElementsAre(better));
}

TEST_F(MauBinhTable, WhatIsRefusedIsHandedInForMeOnlyOnce) {
    say(R_05_AUTOJOKBO{.lLINE1 = to_wire(dealt)});
    say(R_05_AUTOSET{1});
    for (int times = 0; times < 3; times++) {
        pass(.6);
        say(R_05_GAMEMESSAGE{.szMSG = "No", .nTYPE = 1});
    }
    EXPECT_THAT(sent(), ElementsAre(dealt));
}

TEST_F(MauBinhTable, OnlyAChairsOwnChangeUncoversIt) {
    st_CHAIR hidden = chair(1, "Lan");
    hidden.nHIDDEN = 1;
    say(R_05_CHAIRSTATE{{hidden}});
    seat_all();
    EXPECT_TRUE(shown("seats/1/body/person/cover"));
    say(R_05_CHAIRMOD{.nNEXTSTATE = int(USERSTATE::US_PLAY), .stFROM = hidden, .stTO = chair(1, "Lan")});
    EXPECT_FALSE(shown("seats/1/body/person/cover"));
}

TEST_F(MauBinhTable, ALeaversMarksAreNotHisSuccessors) {
    say(R_05_CURRENTSUN{{1}});
    say(R_05_OTHERPLAYERLEFT{{1, "Lan"}});
    EXPECT_TRUE(shown("seats/1/dealer-mark")) << "his hand is played on";
    say(R_05_CHAIRMOD{.nNEXTSTATE = int(USERSTATE::US_SIT), .stFROM = chair(99, "Nam"), .stTO = chair(1, "Nam")});
    say(R_05_GAMESTATE{.nSTEP = int(IS_MAKE),
                       .nTIME = 9'000,
                       .lUSERSTATE = {st05_STATE_PLAYER{.stUSER = {1, "Lan"}, .nEXITBOOKING = 1}}});
    EXPECT_FALSE(shown("seats/1/body/person/booking"));
}

TEST_F(MauBinhTable, TheCardsStayWhenIStandUpAndTurnWithTheirPlayersWhenISitDown) {
    const auto sees = [&] { return std::vector{card(0, 0).get<Card>()->value(), card(0, 1).get<Card>()->value()}; };
    say(R_05_GAMESTATE{.nSTEP = int(IS_RESULT_1),
                       .lUSERSTATE = {{.stUSER = {0}}, {.stUSER = {1}, .lCARDS = to_wire(exchanged(0, 1))}}});
    const Hand before{dealt[0], dealt[1]};
    EXPECT_EQ(sees(), before);
    say(R_05_CHAIRMOD{
        .nNEXTSTATE = int(USERSTATE::US_OBSERVER), .stFROM = chair(0, "Minh"), .stTO = chair(99, "Minh")});
    EXPECT_EQ(sees(), before);
    say(R_05_OTHERPLAYERLEFT{{3, "Mai"}});
    say(R_05_CHAIRMOD{.nNEXTSTATE = int(USERSTATE::US_SIT), .stFROM = chair(99, "Minh"), .stTO = chair(3, "Minh")});
    EXPECT_EQ(sees(), (Hand{Card::back, dealt[0]}));
}

TEST_F(MauBinhTable, ASuggestionOutlastsASnapshotAndOnlyAWholeOneIsHandedIn) {
    const Hand better = exchanged(1, 2);
    for (const size_t length : {size_t(line_length), size_t(slot_count)}) {
        deal();
        say(R_05_AUTOSET{0});
        say(R_05_AUTOJOKBO{.lLINE1 = to_wire(Cards(better).first(length))});
        say(R_05_GAMESTATE{.nSTEP = int(IS_MAKE), .nTIME = 4'000, .lUSERSTATE = {{.stUSER = {0}}}});
        say(R_05_AUTOSET{1});
        pass(1.5);
        EXPECT_EQ(faces(), better);
        EXPECT_EQ(sent().size(), length / slot_count);
    }
}

TEST_F(MauBinhTable, ASnapshotShowsAsManyCardsAsItHas) {
    say(R_05_GAMESTATE{.nSTEP = int(IS_RESULT_2),
                       .lUSERSTATE = {{.stUSER = {1}, .lCARDS = to_wire(Cards(dealt).first(10))}}});
    EXPECT_EQ(card(9, 1).get<Card>()->value(), dealt[9]);
    EXPECT_EQ(card(10, 1).get<Card>()->value(), Card::back);
}

TEST_F(MauBinhTable, TheSerialAsHighAsTheSeatsIsDealtTo) {
    for (const int mine : {4, 2}) {
        enter(mine);
        say(R_05_CHAIRSTATE{{chair(1, "Lan"), chair(2, mine == 2 ? "Minh" : "Huy"), chair(3, "Mai"),
                             chair(4, mine == 4 ? "Minh" : "Huy")}});
        deal(1);
        for (int place = 0; place < 4; place++)
            EXPECT_TRUE(shown(fmt::format("seats/{}/round/hand/cards", place))) << mine << " " << place;
        tap(submit);
        EXPECT_THAT(sent(), ElementsAre(dealt));
    }
}

TEST_F(MauBinhTable, OnlyTheStopClearsAndOnlyOneStepAsksForMyCards) {
    for (int step = 1; step <= int(_STEP_MAX); step++) {
        say(R_05_GAMESTEP{step, 5'000});
        EXPECT_EQ(faces(), dealt);
        EXPECT_EQ(shown(submit), step <= int(IS_MAKE_WAIT)) << step;
        EXPECT_EQ(sent().size(), step == int(IS_CARDINFO)) << step;
    }
    say(R_05_GAMESTEP{int(IS_STOP)});
    EXPECT_FALSE(shown("seats/0/round/hand/cards") || shown("round/timer/clock"));
}

TEST_F(MauBinhTable, TakesANewPasswordAndIsLostAtARefusal) {
    say(R_05_SESSIONID{"fresh"});
    EXPECT_EQ(std::exchange(cGlobalInfos::_g_strLoginPassword, ""), "fresh");
    say(R_05_CONNECT_ERROR{});
    EXPECT_TRUE(shown("table/lost"));
}

TEST_F(MauBinhTable, TheChatMakesRoomForTheResults) {
    Panel_Chat::Instance->Show(true);
    say(R_05_GAMESTEP{int(IS_CARDINFO)});
    pass(.5);
    EXPECT_FALSE(Panel_Chat::Instance->IsOpen());
}

TEST_F(MauBinhTable, NoBannerLiesOnACardAtAnEarlyResult) {
    all_win_at_once();
    R_05_RESULT result{int(IS_RESULT_TOTAL)};
    for (int serial = 0; serial < 4; serial++) {
        EXPECT_TRUE(shown(fmt::format("seats/{}/round/instant", serial)));
        result.lUSER.push_back({.stUSER = {serial}});
    }
    say(result);
    pass(.7);
    for (int place = 0; place < 4; place++) {
        const Object &banner = *stage.find(fmt::format("seats/{}/round/instant/silk", place));
        for (int slot = 0; slot < slot_count; slot++)
            EXPECT_FALSE(banner.rect().contains(banner.to_canvas().inverse()(card(slot, place).canvas_position())))
                << place << " " << slot;
    }
}

TEST_F(MauBinhTable, AProfileShowsTheGoldInFull) {
    say(R_05_USERINFO{.stUSER = {1, "Lan"}, .stMONEY = Money::of(1'234'567)});
    EXPECT_EQ(text("table/social/profile/frame/gold"), "1,234,567");
}

TEST_F(MauBinhTable, FreeChairsCanBeHiddenButForTheLast) {
    say(R_05_CHAIRSTATE{{chair(0, "Minh"), chair(1, ""), chair(2, ""), chair(3, "")}});
    ASSERT_TRUE(shown("seats/1/body/free"));
    game_05().SitBtnOff();
    EXPECT_FALSE(shown("seats/1/body/free") || shown("seats/2/body/free"));
    EXPECT_TRUE(shown("seats/3/body/free"));
}

} // namespace
