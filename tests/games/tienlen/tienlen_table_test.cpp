#include "engine/motion/clip.hpp"
#include "games/tienlen/game_main_01.hpp"
#include "games/tienlencommon/tienlen_buttons.hpp"
#include "tests/games/common/read_cards.hpp"
#include "tests/games/common/sample_table.hpp"

namespace {

// Tien Len's own scene with four players, of whom I am serial 0. Everybody holds three cards, and no message has times.
struct TienLenTable : SampleTable {
    TienLenTable() {
        enter(R_INTOROOMOK<1>{.nMAXUSER = 4, .nSERIAL = 0, .stANTE = Money::of(1000)});
        say(R_CHAIRSTATE<1>{.lCHAIRS = {chair(0, "Minh"), chair(1, "Lan"), chair(2, "Huy"), chair(3, "Mai")}});
        deal();
        pass(1);
    }

    void deal() {
        R_01_DIVIDE message{.nSTEP = int(GAME_STEP::IS_REG)};
        for (int serial = 0; serial < PLACES; serial++)
            message.lUSERS.push_back({.stUSER = {serial, ""}, .lCARDS = on_wire("3s 4s 5s")});
        say(message);
    }
    void step(GAME_STEP next, int ms = 0) { say(R_GAMESTEP<1>{int(next), ms}); }
    void snapshot(GAME_STEP at, int ms = 0) {
        say(R_01_GAMESTATE{.nSTEP = int(at),
                           .nTIME = ms,
                           .lUSERSTATE = {{.stUSER = {0, ""}, .lCARDS = on_wire("3s 4s 5s")}},
                           .lREG = {{PT_SINGLE, on_wire("3c")}}});
    }
    void leaves(int serial, const char *id) { say(R_OTHERPLAYERLEFT<1>{.stOUT = {serial, id}}); }
    void result() { // the ranks are in the order of the serials
        R_01_RESULT message{.lANITIME = {{0, 0}, {1, 200}, {2, 2000}}};
        for (const int64_t won : {8000, 4000, -4000, -8000}) {
            const int serial = int(message.lUSER.size());
            message.lUSER.push_back(st_RESULT{.stUSER = {serial, ""},
                                              .nRANK = serial + 1,
                                              .stHAVEMONEY = {Money::of(50'000), Money::of(won)},
                                              .stRESULTMONEY = Money::of(won)});
        }
        say(message);
    }
    bool timed(int place) { return shown(fmt::format("seats/{}/body/person/timer", place)); }
    std::string money(int place) { return text(fmt::format("seats/{}/body/person/plate/money", place)); }

    std::string amount(int place) {
        return std::string(Digits(stage.find(fmt::format("seats/{}/round/result/body/digits", place))).text());
    }
};

TEST_F(TienLenTable, ASnapshotsLastPlayIsTheOneToBeat) {
    R_01_GAMESTATE state{.nSTEP = int(GAME_STEP::IS_REG),
                         .lUSERSTATE = {{.stUSER = {0, ""}, .lCARDS = on_wire("3s 4s 5s")}}};
    for (const char *card : {"3c", "4c", "5c", "6c", "7c", "8c"})
        state.lREG.push_back({PT_SINGLE, on_wire(card)});
    say(state);
    EXPECT_EQ(tienlen().round.rules.top(), read_cards("8c")[0]);
}

TEST_F(TienLenTable, NoFloodOfMessagesPilesCardsUp) {
    const auto cards = [&] {
        int count = 0;
        stage.find("round/cards")->each_below([&](Object &object) { count += bool(object.get<Card>()); });
        return count;
    };
    const int pool = cards();
    for (int i = 0; i < 150; i++)
        send(R_01_CARDREG{.stREG = {{1, ""}, on_wire(i % 2 ? "Kh Ks" : "Kd Kc"), PT_PAIR}});
    pass(.5);
    EXPECT_EQ(cards(), pool);
    for (int i = 0; i < 20; i++) // the first one sends the plays away, and the others must let them go
        snapshot(GAME_STEP::IS_REG);
    EXPECT_TRUE(stage.find("round/cards/leaving")->children().empty());
    EXPECT_EQ(cards(), pool);
}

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

TEST_F(TienLenTable, TheBannersOfTwoInstantWinsStayAtTheirSeatsWhenAllSettles) {
    say(R_SP_REG<1>{.lREGUSER = {{{1, ""}, {}, int(PT_STRAIGHT12)}, {{2, ""}, {}, int(PT_DB_SERIES_6)}}});
    pass(6);
    const auto places = [&] {
        EXPECT_TRUE(shown("above/banners/0/body/word") && shown("above/banners/1/body/word"));
        return std::pair(at("above/banners/0/body").position, at("above/banners/1/body").position);
    };
    const auto after_the_show = places();
    table()->settle();
    EXPECT_EQ(places(), after_the_show);
}

TEST_F(TienLenTable, OfTwoInstantWinsEachIsSeenAloneWhateverTheTimes) {
    say(R_SP_REG<1>{
        .lREGUSER = {{{1, ""}, on_wire("Kh"), int(PT_STRAIGHT12)}, {{2, ""}, on_wire("Qd"), int(PT_DB_SERIES_6)}}});
    const auto in_the_middle = [&](const std::string &name) {
        const Object *card = stage.find("round/cards/plays/" + name);
        return card && card->live() && card->get<Card>()->face_up();
    };
    pass(.8);
    EXPECT_TRUE(in_the_middle("Kh"));
    pass(1);
    EXPECT_FALSE(in_the_middle("Kh"));
    EXPECT_TRUE(in_the_middle("Qd"));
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
    EXPECT_FALSE(shown("round/chop/old-bomb"));
    const Vec2 first = stage.find("round/chop/bomb")->position;
    say(R_01_CARDREG{.nISPENALTY = 1, .stGET = {3, ""}, .stLOST = {2, ""}});
    pass(.1);
    EXPECT_TRUE(shown("round/chop/old-bomb"));
    EXPECT_EQ(stage.find("round/chop/old-bomb")->position, first);
    EXPECT_NE(stage.find("round/chop/bomb")->position, first);
}

TEST_F(TienLenTable, ALargerMultiplierPopsLargerAndComesToRest) {
    const Vec2 &scale = stage.find("round/chop/multiplier")->scale;
    const auto pops_to = [&](int nMULT) {
        say(R_01_CARDREG{.stREG = {{1, ""}, on_wire(nMULT > 2 ? "2h" : "2d"), PT_SINGLE}, .nMULT = nMULT});
        pass(.35);
        return scale.x;
    };
    const float small = pops_to(2);
    pass(.4);
    EXPECT_EQ(scale.x, 1);
    EXPECT_GT(pops_to(32), small + .5);
    say(R_01_PENALTY{.nISPENALTY = 1, .stGET = {1, ""}, .stLOST = {2, ""}});
    pass(.4);
    EXPECT_EQ(scale.x, 1);
}

TEST_F(TienLenTable, APlayFliesOverTheSeatsAndThenLiesBelowThem) {
    const auto flies = [this] { return stage.find("round/cards/plays/Kh")->panel->order == ABOVE_SEATS; };
    const R_01_CARDREG play{.lANITIME = {{0, 200}, {1, 200}}, .stREG = {{2, ""}, on_wire("Kh"), PT_SINGLE}};
    say(play);
    pass(.3);
    EXPECT_TRUE(flies());
    pass(.3);
    EXPECT_FALSE(flies());

    deal();
    say(play);
    pass(.1);
    tienlen().settle();
    EXPECT_FALSE(flies());
}

TEST_F(TienLenTable, ATurnTakesTheTimeOfItsMessage) {
    say(R_01_CURRENTTURN{.stUSER = {1, ""}, .nTIME = 6000});
    const Sprite ring(stage.find("seats/1/body/person/timer"));
    EXPECT_EQ(ring.sprite(), "timer");
    pass(3.2);
    EXPECT_EQ(ring.sprite(), "timer-red");
}

TEST_F(TienLenTable, ASnapshotLeavesWhatCameBeforeIt) {
    say(R_01_GAMEPASS{.stUSER = {3, ""}});
    say(R_01_CURRENTTURN{.stUSER = {0, ""}, .nTIME = 15'000});
    snapshot(GAME_STEP::IS_REG_WAIT);
    EXPECT_TRUE(timed(0));
    EXPECT_TRUE(shown("seats/3/round/pass"));
    EXPECT_TRUE(Button(stage.find("hud/pass")).enabled());

    say(R_01_CHOICE_SUN{.lCARDS = on_wire("3s 4s 5s")});
    snapshot(GAME_STEP::IS_CHOICE_CARD, 8000);
    asked();
    tienlen().pick_card(1);
    EXPECT_EQ(asked(), std::vector{S_01_CHOICE_CARD::ID});
}

TEST_F(TienLenTable, APickGoesOutOnceAndAgainAfterARefusal) {
    const auto picks_sent = [this] {
        tienlen().pick_card(1);
        tienlen().pick_card(2);
        return std::ranges::count(asked(), S_01_CHOICE_CARD::ID);
    };
    step(GAME_STEP::IS_CHOICE_CARD, 8000);
    step(GAME_STEP::IS_CHOICE_CARD_WAIT);
    EXPECT_EQ(stage.find("round/choice/row")->children().size(), 5u);
    EXPECT_EQ(picks_sent(), 0);
    say(R_01_CHOICE_SUN{.lCARDS = on_wire("3s 4s 5s")});
    EXPECT_EQ(picks_sent(), 1);
    say(R_01_CHOICE_ERROR{{2, ""}});
    EXPECT_EQ(picks_sent(), 0);
    say(R_01_CHOICE_ERROR{{0, ""}});
    EXPECT_EQ(picks_sent(), 1);
    say(R_GAMEMESSAGE<1>{.szMSG = "Chưa được.", .nTYPE = 1});
    EXPECT_EQ(picks_sent(), 1);
    say(R_01_CHOICE_CARD{{0, ""}, 1, st_CARD::of(card_of(9, 1))});
    EXPECT_EQ(picks_sent(), 0);
}

TEST_F(TienLenTable, OnlyTwoStepsTakeMyHandAway) {
    for (int number = 0; number < int(GAME_STEP::_STEP_MAX); number++) {
        const auto next = GAME_STEP(number);
        deal();
        step(next);
        const bool takes = next == GAME_STEP::IS_STOP || next == GAME_STEP::IS_GAMEEND;
        EXPECT_EQ(stage.find("round/cards/hands/0")->children().empty(), takes) << number;
    }
}

TEST_F(TienLenTable, AServerMayHaveTheHandsDealtOnceMore) {
    step(GAME_STEP::IS_READY);
    say(R_01_SETMISSION{.nSTEP = int(GSTEP::IS_DIVIDE)});
    EXPECT_FALSE(tienlen().may_touch());
    pass(2);
    EXPECT_TRUE(tienlen().may_touch());
    EXPECT_TRUE(shown("round/cards/hands/0/4s"));
}

TEST_F(TienLenTable, TheMissionsHeartMakesRoomForAnEarlyPlay) {
    const Object &heart = *stage.find("above/mission/heart");
    const Vec2 home = heart.position;
    say(R_01_SETMISSION{.nMISSION_TYPE = M_T_PAIR});
    EXPECT_NE(heart.position, home);
    say(R_01_CARDREG{.stREG = {{1, ""}, on_wire("Kh"), PT_SINGLE}});
    EXPECT_EQ(heart.position, home);
}

TEST_F(TienLenTable, ANewPasswordIsIgnoredAndARefusalLeadsToTheLobby) {
    const std::string before = cGlobalInfos::_g_strLoginPassword;
    say(R_SESSIONID<1>{.szSESSIONID = "another"});
    EXPECT_EQ(cGlobalInfos::_g_strLoginPassword, before);
    say(R_CONNECT_ERROR<1>{});
    pass(3);
    EXPECT_EQ(stage.scene_name(), "Lobby");
}

TEST_F(TienLenTable, TheWinnerOfTheDrawBlinksOnWhileTheCardsAreDealt) {
    say(R_01_CHOICE_SUN{.lCARDS = on_wire("3s 4s")});
    say(R_01_CHOICE_CARD{{1, ""}, 0, st_CARD::of(card_of(2, 4))});
    say(R_01_CHOICE_CARD{{2, ""}, 1, st_CARD::of(card_of(3, 1))});
    step(GAME_STEP::IS_DIVIDE);
    deal();
    pass(1.7);
    EXPECT_TRUE(timed(2));
    EXPECT_FALSE(timed(1));
    pass(.4);
    EXPECT_FALSE(timed(2));
}

TEST_F(TienLenTable, AChopIsAddedUpWithoutTheServersSums) {
    say(R_01_PENALTY{.nISPENALTY = 1,
                     .stGET = {1, ""},
                     .stLOST = {0, ""},
                     .stGET_PENALTY = Money::of(380),
                     .stLOSE_PENALTY = Money::of(400),
                     .stLOSE_HAVEMONEY = {.stGAPMONEY = Money::of(-450)}});
    pass(1.9);
    EXPECT_FALSE(shown("seats/0/round/result/body"));
    pass(1.2);
    EXPECT_EQ(amount(0), "-400");
    EXPECT_EQ(amount(1), "+380");
    step(GAME_STEP::IS_STOP);
    EXPECT_EQ(money(0), "600");
    EXPECT_EQ(money(1), "1,380");
    EXPECT_EQ(text("seats/0/body/person/plate/name"), "-450");
}

TEST_F(TienLenTable, APaidChopsAmountsGoWhenItIsChoppedInTurn) {
    const auto chop = [this](int get, int lost) {
        say(R_01_CARDREG{.stREG = {{get, ""}, on_wire(get == 1 ? "Kh" : "Ah"), PT_QUADRUPLE},
                         .nISPENALTY = 1,
                         .stGET = {get, ""},
                         .stLOST = {lost, ""}});
    };
    const auto paid = [this](int get, int lost) {
        say(R_01_PENALTY{1, {get, ""}, {lost, ""}, Money::of(380), Money::of(400)});
        pass(3.1);
    };
    const auto amounts = [this] {
        std::string all;
        for (int place = 0; place < PLACES; place++)
            all += shown(fmt::format("seats/{}/round/result/body", place)) ? amount(place) : ".";
        return all;
    };
    chop(1, 0);
    paid(1, 0);
    EXPECT_EQ(amounts(), "-400+380..");
    chop(2, 1);
    pass(.4);
    EXPECT_EQ(amounts(), "....");
    paid(2, 1);
    EXPECT_EQ(amounts(), ".-400+380.");
    paid(3, 2); // without a play that says so
    EXPECT_EQ(amounts(), "..-400+380");
}

TEST_F(TienLenTable, WhatGoesFadesWithTheCards) {
    say(R_SP_REG<1>{
        .lREGUSER = {{{1, ""}, on_wire("3s"), int(PT_STRAIGHT12)}, {{2, ""}, on_wire("3s"), int(PT_DB_SERIES_6)}}});
    say(R_01_SETMISSION{.nMISSION_TYPE = M_T_PAIR});
    say(R_01_CARDREG{
        .stREG = {{3, ""}, on_wire("3s"), PT_SINGLE}, .nISPENALTY = 1, .stGET = {3, ""}, .stLOST = {2, ""}});
    pass(7);
    result();
    say(R_01_13PENALTY{.lUSER = {{3, ""}}, .nRANK = 4});
    say(R_01_CARDREG{
        .stREG = {{3, ""}, on_wire("4s"), PT_SINGLE}, .nISPENALTY = 1, .stGET = {3, ""}, .stLOST = {2, ""}});
    pass(4);
    step(GAME_STEP::IS_STOP);
    pass(.08);
    const char *const all[] = {"above/banners/1/body",      "above/mission",         "round/chop",
                               "seats/0/round/result/body", "seats/0/round/rank",    "seats/0/round/win",
                               "seats/0/body/person/rays",  "seats/3/round/thirteen"};
    for (const char *path : all) {
        ASSERT_TRUE(shown(path)) << path;
        EXPECT_NEAR(at(path).color.a, .6, .2) << path;
    }
    deal(); // which settles everything once more
    pass(.3);
    for (const char *path : all)
        EXPECT_FALSE(shown(path)) << path;
}

TEST_F(TienLenTable, AWinnersMarkStandsAtHisOwnSeatThoughCardsLieThere) {
    for (int serial = 0; serial < PLACES; serial++) {
        say(R_01_RESULT{.lUSER = {st_RESULT{.stUSER = {serial, ""}, .nRANK = 1}}});
        const Vec2 mark = at(fmt::format("seats/{}/round/win", serial)).canvas_position();
        const auto distance = [&](const Player *seat) { return (seat->photo_place() - mark).length(); };
        EXPECT_EQ((*std::ranges::min_element(table()->players, {}, distance))->serial(), serial);
    }
}

TEST_F(TienLenTable, AnAutoRequestWithoutAnAnswerLeavesMeMyCards) {
    const auto asks = [this] {
        asked();
        heard.clear();
        tap("hud/auto");
        settle(SubGameSocket);
        return heard.size() == 1 ? int(read<S_REQ_AUTOSET<1>>(heard[0].body).nAUTOSTATE) : -1;
    };
    say(R_01_CURRENTTURN{.stUSER = {0, ""}, .nTIME = 15'000});
    EXPECT_EQ(asks(), 1);
    EXPECT_TRUE(tienlen().may_touch() && tienlen().may_answer());
    EXPECT_EQ(asks(), 0);
    EXPECT_EQ(asks(), 1);
    say(R_GAMEMESSAGE<1>{.szMSG = "Chưa được.", .nTYPE = 1}); // refused
    EXPECT_TRUE(tienlen().may_touch() && tienlen().may_answer());
    EXPECT_EQ(asks(), 1);
    tap("hud/show"); // neither does it answer this
    EXPECT_FALSE(shown("hud/show"));
    pass(3.1);
    EXPECT_TRUE(shown("hud/show"));
    say(R_AUTOSET<1>{.nISAUTO = 1});
    EXPECT_FALSE(tienlen().may_touch() || tienlen().may_answer());
    EXPECT_EQ(asks(), 0);
}

// Whatever of it a server says again, at any moment.
TEST_F(TienLenTable, WhatHoldsMayBeSaidAgain) {
    const auto turn = [this] { say(R_01_CURRENTTURN{.stUSER = {0, ""}, .nTIME = 15'000}); };
    const std::pair<const char *, std::function<void()>> said[] = {
        {"my turn", turn},
        {"the round", [this] { snapshot(GAME_STEP::IS_REG); }},
        {"chairs",
         [this] {
             say(R_CHAIRSTATE<1>{.lCHAIRS = {chair(0, "Minh"), chair(1, "Lan"), chair(2, "Huy"), chair(3, "Mai")}});
         }},
        {"buttons", [this] { say(R_BUTTONSET<1>{{{7, 1}}}); }},
        {"auto play", [this] { say(R_AUTOSET<1>{}); }}};
    snapshot(GAME_STEP::IS_REG);
    turn();
    const Vec2 five = stage.find("round/cards/hands/0/5s")->to_canvas()({-50, 0});
    for (const auto &[what, say_again] : said) {
        tienlen().round.rules.lSelect = {card_of(5, 1)};
        tienlen().hand_changed();
        pass(.2);
        asked();
        stage.input({InputEvent::press, five + Vec2{0, 30}});
        pass(.02);
        say_again();
        stage.input({InputEvent::release, five + Vec2{0, 180}});
        pass(.04);
        EXPECT_EQ(asked(), std::vector{S_01_CARDREG::ID}) << what;
        EXPECT_TRUE(timed(0)) << what;
        say(R_01_CARDREGERROR{});
    }

    tienlen().round.move_card(0, 0, 2);
    tienlen().HandCardReturn();
    const std::vector<int> mine = tienlen().my_hand().lHand;
    result();
    pass(1);
    for (const auto &[what, say_again] : said) {
        say_again();
        EXPECT_EQ(tienlen().my_hand().lHand, mine) << what;
        EXPECT_TRUE(table()->coins().flying()) << what;
    }
    say(R_CHAIRSTATE<1>{.lCHAIRS = {chair(0, "Lan"), chair(1, "Minh"), chair(2, "Huy"), chair(3, "Mai")}});
    EXPECT_EQ(amount(0), "+4.000") << "my place shows another chair now";
}

TEST_F(TienLenTable, ARoundThatIsToldAgainUndoesNothing) {
    say(R_01_SETMISSION{.nMISSION_TYPE = M_T_PAIR});
    step(GAME_STEP::IS_PATTERN_CLEAR);
    say(R_01_CARDREG{.stREG = {{1, ""}, on_wire("2h"), PT_SINGLE}});
    say(R_01_CARDREG{
        .stREG = {{2, ""}, on_wire("Kh"), PT_QUADRUPLE}, .nISPENALTY = 1, .stGET = {2, ""}, .stLOST = {1, ""}});
    say(R_01_PENALTY{1, {2, ""}, {1, ""}, Money::of(380), Money::of(400)});
    say(R_01_GAMEPASS{.stUSER = {3, ""}});
    say(R_01_13PENALTY{.lUSER = {{0, ""}}, .nRANK = 4});
    pass(3.1);
    R_01_GAMESTATE state{.nSTEP = int(GAME_STEP::IS_PATTERN_CLEAR),
                         .lUSERSTATE = {{.stUSER = {0, ""}, .lCARDS = on_wire("3s 4s 5s")}},
                         .lREG = {{PT_SINGLE, on_wire("2h")}, {PT_QUADRUPLE, on_wire("Kh")}},
                         .nISPENALTY = 1,
                         .stGET = {2, ""},
                         .stLOST = {1, ""},
                         .nMISSION_TYPE = M_T_PAIR,
                         .stMISSIONPOS = {255, ""}};
    say(state);
    EXPECT_TRUE(shown("seats/3/round/pass"));
    EXPECT_EQ(amount(1), "-400");
    EXPECT_FALSE(shown("round/chop/bomb/body")) << "it has gone off";
    EXPECT_FALSE(tienlen().may_touch()) << "my hand is frozen";

    step(GAME_STEP::IS_GAMEEND);
    pass(.3);
    state.nSTEP = int(GAME_STEP::IS_GAMEEND_WAIT);
    say(state);
    EXPECT_FALSE(shown("above/mission"));
}

TEST_F(TienLenTable, AMomentThatIsToldAgainAsksNobodyTwice) {
    say(R_01_CURRENTTURN{.stUSER = {0, ""}, .nTIME = 15'000});
    EXPECT_EQ(tienlen().round.rules.lSelect.size(), 3u); // my whole hand
    tienlen().HandCardReturn();
    say(R_01_CURRENTTURN{.stUSER = {0, ""}, .nTIME = 15'000});
    EXPECT_TRUE(tienlen().round.rules.lSelect.empty());

    say(R_01_CHOICE_SUN{.lCARDS = on_wire("3s 4s")});
    step(GAME_STEP::IS_CHOICE_CARD, 8000);
    say(R_01_CHOICE_CARD{{1, ""}, 0, st_CARD::of(card_of(2, 4))});
    step(GAME_STEP::IS_CHOICE_CARD, 7000);
    EXPECT_FALSE(timed(1));
    EXPECT_TRUE(timed(2));
    say(R_01_CHOICE_SUN{.lCARDS = on_wire("3s 4s")});
    EXPECT_TRUE(shown("round/choice/row/0/mark")) << "whose card it is";
    EXPECT_TRUE(shown("round/choice/info"));

    pass(.5);
    asked();
    const Vec2 second = stage.find("round/choice/row/1")->canvas_position();
    stage.input({InputEvent::press, second});
    pass(.02);
    say(R_01_CHOICE_SUN{.lCARDS = on_wire("3s 4s")});
    step(GAME_STEP::IS_CHOICE_CARD, 7000);
    stage.input({InputEvent::release, second});
    pass(.02);
    EXPECT_EQ(asked(), std::vector{S_01_CHOICE_CARD::ID});
}

TEST_F(TienLenTable, APlayAWinOrAPaymentThatIsSaidTwiceCountsOnce) {
    const R_01_CARDREG play{.stREG = {{0, ""}, on_wire("3s"), PT_SINGLE}};
    const R_01_PENALTY payment{1, {1, ""}, {2, ""}, Money::of(380), Money::of(400)};
    const R_SP_REG<1> win{.lREGUSER = {{{3, ""}, on_wire("3s"), int(PT_STRAIGHT12)}}};
    for (int times = 0; times < 2; times++)
        say(play);
    say(R_01_CURRENTTURN{.stUSER = {1, ""}, .nTIME = 15'000});
    say(play);
    EXPECT_EQ(show_cards(tienlen().my_hand().lHand), "4s 5s ");
    EXPECT_TRUE(timed(1));
    for (int times = 0; times < 2; times++) {
        say(payment);
        say(win);
    }
    pass(3.1);
    EXPECT_EQ(money(1), "1,380");
    EXPECT_EQ(tienlen().hand_at(3).lHand.size(), 2u);
    EXPECT_EQ(tienlen().round.specials.size(), 1u);
}

TEST_F(TienLenTable, ACardThatHasLeftMyHandIsNotRaised) {
    const Vec2 five = stage.find("round/cards/hands/0/5s")->to_canvas()({-50, 0});
    stage.input({InputEvent::press, five});
    pass(.02);
    say(R_01_GAMESTATE{.nSTEP = int(GAME_STEP::IS_REG), .lUSERSTATE = {{.stUSER = {0, ""}, .lCARDS = on_wire("3s")}}});
    stage.input({InputEvent::release, five});
    pass(.02);
    EXPECT_TRUE(tienlen().round.rules.lSelect.empty());
}

TEST_F(TienLenTable, ALeaversTurnRunsOnWhereANewcomerSits) {
    say(R_01_CURRENTTURN{.stUSER = {3, ""}, .nTIME = 15'000});
    leaves(3, "Mai");
    say(R_CHAIRMOD<1>{.nNEXTSTATE = int(USERSTATE::US_SIT), .stFROM = chair(255, "Nam"), .stTO = chair(3, "Nam")});
    EXPECT_TRUE(timed(3));
}

TEST_F(TienLenTable, NothingIsPaidTwiceThatAListOfChairsHasToldBefore) {
    say(R_CHAIRSTATE<1>{.lCHAIRS = {chair(0, "Minh", 600, -400)}});
    say(R_01_PENALTY{.nISPENALTY = 1,
                     .stGET = {1, ""},
                     .stLOST = {0, ""},
                     .stLOSE_PENALTY = Money::of(400),
                     .stLOSE_HAVEMONEY = {.stGAPMONEY = Money::of(-400)}});
    pass(3.1);
    EXPECT_EQ(money(0), "600");
    say(R_CHAIRSTATE<1>{.lCHAIRS = {chair(0, "Minh", 50'000)}});
    result();
    pass(.5);
    EXPECT_EQ(money(0), "50,000");
}

TEST_F(TienLenTable, WhoHasLeftIsPlayedOutAndSettled) {
    leaves(3, "Mai");
    say(R_01_CARDREG{.stREG = {{3, ""}, on_wire("Kh"), PT_SINGLE}});
    EXPECT_EQ(tienlen().round.rules.top(), card_of(13, 4));
    result();
    pass(.3);
    EXPECT_EQ(amount(3), "-8.000");
    EXPECT_FALSE(stage.find("table/coins/air")->children().empty()); // the third pays later
    say(R_01_SYSTEMJACKPOT{.lANITIME = {{}}, .stUSER = {3, ""}, .stJACKPOTMONEY = Money::of(9000)});
    pass(.1);
    EXPECT_EQ(amount(3), "+1.000");

    say(R_CHAIRSTATE<1>{.lCHAIRS = {chair(3, "Nam", 777)}});
    EXPECT_EQ(amount(3), "+1.000");
    EXPECT_EQ(money(3), "777");
}

TEST_F(TienLenTable, WhoLeavesBeforeTheDealIsPlayedOutToo) {
    leaves(3, "Mai");
    deal();
    say(R_01_CARDREG{.stREG = {{3, ""}, on_wire("5s"), PT_SINGLE}});
    EXPECT_EQ(tienlen().round.rules.top(), card_of(5, 1));
}

TEST_F(TienLenTable, WhatIsPlayedOnANewcomersChairLeavesHisMoneyAlone) {
    leaves(3, "Mai");
    say(R_CHAIRMOD<1>{.nNEXTSTATE = int(USERSTATE::US_SIT), .stFROM = chair(255, "Nam"), .stTO = chair(3, "Nam", 777)});
    say(R_01_PENALTY{.nISPENALTY = 1, .stGET = {1, ""}, .stLOST = {3, ""}, .stLOSE_PENALTY = Money::of(400)});
    step(GAME_STEP::IS_GAMEEND);
    say(R_01_RANKINFO{{{{3, ""}, 4}}});
    say(R_01_CARDOPEN{.lUSER = {{.stUSER = {3, ""}, .lCARDS = on_wire("7c 8c")}}});
    result();
    say(R_01_SYSTEMJACKPOT{.lANITIME = {{}}, .stUSER = {3, ""}, .stJACKPOTMONEY = Money::of(9000)});
    pass(.3);
    EXPECT_TRUE(table()->coins().flying());
    EXPECT_TRUE(shown("seats/3/round/rank"));
    EXPECT_EQ(stage.find("round/cards/hands/3")->children().size(), 2u);
    EXPECT_EQ(money(3), "777");
    deal();
    EXPECT_EQ(money(3), "777");

    result();
    step(GAME_STEP::IS_STOP);
    EXPECT_EQ(money(3), "50,000");
}

TEST_F(TienLenTable, WhoComesBackOrSitsDownBetweenGamesIsPaid) {
    leaves(2, "Huy");
    say(R_CHAIRMOD<1>{.nNEXTSTATE = int(USERSTATE::US_SIT), .stFROM = chair(255, "Huy"), .stTO = chair(2, "Huy")});
    result();
    step(GAME_STEP::IS_STOP);
    EXPECT_EQ(money(2), "50,000");

    leaves(3, "Mai");
    say(R_CHAIRMOD<1>{.nNEXTSTATE = int(USERSTATE::US_SIT), .stFROM = chair(255, "Nam"), .stTO = chair(3, "Nam", 777)});
    say(R_01_SYSTEMJACKPOT{.lANITIME = {{}}, .stUSER = {3, ""}, .stJACKPOTMONEY = Money::of(9000)});
    pass(.1);
    EXPECT_EQ(amount(3), "+9.000");
}

TEST_F(TienLenTable, AChairsStateAndAListOfChairsLeaveTheMoneyToItsShow) {
    result();
    say(R_CHAIRMOD<1>{.nNEXTSTATE = int(USERSTATE::US_SIT), .stFROM = chair(3, "Mai"), .stTO = chair(3, "Mai")});
    EXPECT_NE(money(3), "50,000");

    table()->settle();
    table()->seating.chair(3)->money = 70'000;
    table()->seat(3)->roll_money(.2, 1);
    say(R_CHAIRSTATE<1>{{chair(3, "Mai", 70'000)}});
    EXPECT_EQ(money(3), "50,000");
    say(R_CHAIRSTATE<1>{{chair(3, "Mai", 60'000)}});
    EXPECT_EQ(money(3), "60,000") << "another amount is news";
    pass(2);
    EXPECT_EQ(money(3), "60,000");
}

TEST_F(TienLenTable, TheEndOfTheGameMayComeBeforeTheOpeningOrRightAfterTheResult) {
    say(R_01_CARDREG{.stREG = {{1, ""}, on_wire("Kh"), PT_SINGLE}});
    step(GAME_STEP::IS_GAMEEND);
    EXPECT_TRUE(stage.find("round/cards/hands/2")->children().empty());
    say(R_01_CARDOPEN{.lUSER = {{.stUSER = {2, ""}, .lCARDS = on_wire("7c 8c")}}});
    EXPECT_TRUE(shown("round/cards/hands/2/8c"));
    result();
    pass(.4);
    EXPECT_EQ(money(0), "9,000");
    EXPECT_EQ(money(1), "1,000"); // of four, the second is paid after the first
    step(GAME_STEP::IS_GAMEEND);
    EXPECT_TRUE(table()->coins().flying());
    EXPECT_TRUE(shown("round/cards/plays/Kh"));
}

TEST_F(TienLenTable, AFrozenHandShowsItsThreeOfSpades) {
    say(R_01_13PENALTY{.lUSER = {{3, ""}}, .nRANK = 4});
    say(R_01_CARDOPEN{.lUSER = {{{3, ""}, {}, on_wire("3s 8c 9c"), {{int(PENALTY_TYPE::PENALTY_NOREG_S3), 2, {}}}}}});
    EXPECT_TRUE(shown("seats/3/round/three"));
}

TEST_F(TienLenTable, ASwipePlaysOutOfTurnButTheButtonDoesNot) {
    tienlen().round.raise(card_of(3, 1));
    tienlen().hand_changed();
    pass(.2);
    EXPECT_FALSE(Button(stage.find("hud/play")).enabled());
    asked();
    const Vec2 card = stage.find("round/cards/hands/0/3s")->to_canvas()({-50, 0});
    stage.input({InputEvent::press, card});
    pass(.02);
    stage.input({InputEvent::release, card + Vec2{0, 150}});
    pass(.04);
    EXPECT_EQ(asked(), std::vector{S_01_CARDREG::ID});
}

TEST_F(TienLenTable, ShowsThatNoMessageAsksFor) {
    tienlen().Add13StraightMoney(1, 700, .1);
    tienlen().Add13StraightMoney(1, 800, .1);
    tienlen()._rec_RankStop({.stUSER = {-1, "Huy"}, .nRANK = 2});
    tienlen()._rec_RankStop({.stUSER = {-1, "Mai"}, .nRANK = 3});
    tienlen()._setSpecialWin(1);
    tienlen().AntiEffOn();
    stage.find("hud")->get<TienLenButtons>()->GameWaitMsgOnOff(true);
    EXPECT_TRUE(shown("hud/waiting"));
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
