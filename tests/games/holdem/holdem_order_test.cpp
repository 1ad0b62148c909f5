#include "tests/games/holdem/holdem_table.hpp"

// Messages in an order, or with gaps, that another server may choose.

using enum GAME_STEP_03;

namespace {

const List<st03_CARD> my_cards{{1, 1}, {13, 4}}, backs{{53, 53}, {53, 53}};

R_03_DIVIDE slow_deal() {
    return {.nSTEP = int(IS_DIVIDE), .lUSERS = {st03_DIVIDEDATA{.stUSER = {0}, .nMOVE_TIME = 300, .nDELAY_TIME = 600}}};
}

R_03_GAMESTATE snapshot(GAME_STEP_03 step, int others_serial = 1) {
    return {.nSTEP = int(step),
            .lUSERSTATE = {{.stUSER = {0}, .lCARDS = my_cards}, {.stUSER = {others_serial}, .lCARDS = backs}}};
}

R_03_COMCARDOPEN board(int cards) {
    R_03_COMCARDOPEN open{.nSTEP = int(IS_OPEN_COM_CARD), .nOPENTIME = 200};
    for (int number = 2; number < 2 + cards; number++)
        open.lCARDS.push_back({1, {number, 2}});
    return open;
}

st03_RESULTDATA result(int serial, _emRESULT outcome, int64_t amount, int64_t money = 0) {
    return {.stUSER = {serial},
            .stMONEY = Money::of(money),
            .nWINLOSE = int(outcome),
            .nMOVETIME = 100,
            .stRESULTMONEY = Money::of(amount)};
}

} // namespace

TEST_F(HoldemTable, WhateverComesDuringTheDealTheServerHearsOnceThatIHaveLooked) {
    const List<st03_DIVIDEDATA> named{{.stUSER = {0}, .lCARDS = my_cards}};
    const R_03_CARDADD added{.nSTEP = int(IS_DIVIDE_WAIT), .lUSER = named};
    const struct {
        const char *name;
        std::function<void()> comes;
        bool squeezes = true;
    } cases[] = {
        {"card values", [&] { say(added); }},
        {"a second deal", [&] { say(R_03_DIVIDE{.nSTEP = int(IS_DIVIDE), .lUSERS = named}); }},
        {"a snapshot", [&] { say(snapshot(IS_DIVIDE_WAIT)); }},
        {"my turn", [&] { say(added), my_turn(); }, false},
    };
    for (const auto &one : cases)
        for (double when : {.1, 2.5}) { // while the cards fly, and during the squeeze
            SCOPED_TRACE(fmt::format("{} after {} s", one.name, when));
            say(R_03_PING{});
            say(R_03_STARTPLAYER{{{0}, {1}}});
            say(slow_deal());
            pass(when);
            one.comes();
            pass(2);
            EXPECT_EQ(shown("squeeze/board"), one.squeezes);
            if (one.squeezes && when < 1)
                EXPECT_EQ(sprite_at("squeeze/board/cards/0/body/face"), "card-1");
            pass(7);
            EXPECT_EQ(looks(), 1);
            EXPECT_EQ(sprite_at("seats/0/round/cards/1/body/face"), "card-tight-52");
            step(IS_GAME_END);
        }
}

TEST_F(HoldemTable, AnothersTurnDuringTheDealLeavesMeMySqueeze) {
    say(slow_deal());
    say(R_03_CURRENTTURN{.stUSER = {1}, .nTIME = 15'000});
    pass(2);
    EXPECT_TRUE(shown("squeeze/board"));
}

TEST_F(HoldemTable, ADealRightBehindTheEndWaitsForTheOldCardsToGo) {
    deal();
    step(IS_GAME_END);
    say(R_03_DIVIDE{.nSTEP = int(IS_DIVIDE), .lUSERS = {{.stUSER = {0}, .lCARDS = my_cards}}});
    EXPECT_TRUE(shown(other + "round/cards/0"));
    pass(2);
    EXPECT_FALSE(shown(other + "round/cards/0"));
    EXPECT_TRUE(shown("squeeze/board"));
}

TEST_F(HoldemTable, MyTurnMayComeAheadOfMyCards) {
    const List<st03_DIVIDEDATA> cards{{.stUSER = {0}, .lCARDS = my_cards}};
    const std::function<void()> ways[] = {[&] { say(snapshot(IS_TURN_BET_1ST)); },
                                          [&] { say(R_03_DIVIDE{.nSTEP = int(IS_DIVIDE), .lUSERS = cards}); },
                                          [&] { say(R_03_CARDADD{.nSTEP = int(IS_DIVIDE), .lUSER = cards}); }};
    for (const auto &cards_come : ways) {
        say(R_03_STARTPLAYER{{{0}, {1}}});
        my_turn();
        cards_come();
        tap(slots + "1");
        EXPECT_THAT(sent(), ElementsAre(Bet{BTN_CALL, 2000}));
        step(IS_GAME_END);
    }
}

// It need not name a button that is as it said last, nor does it take one away by being silent.
TEST_F(HoldemTable, AButtonStaysAsTheServerSaidLast) {
    const auto turn_of = [&](int serial, List<st03_BUTTONSET> changed = {}) {
        say(R_03_CURRENTTURN{
            .stUSER = {serial}, .nTIME = 15'000, .lBTNS = std::move(changed), .stCALL_MONEY = Money::of(3000)});
        pass(.3);
    };
    const auto bet_of_mine = [&] {
        tap(slots + "1");
        say(R_03_BETTING{.stUSER = {0}, .nBTNIDX = int(BTN_CALL), .stMONEY = Money::of(898'000)});
        sent();
    };
    const std::pair<const char *, std::function<void()>> cases[] = {
        {"my turn again", [&] { turn_of(0); }},
        {"another button", [&] { say(R_03_BUTTONSET{{on(BTN_CALL, 3000)}}); }},
        {"the time is up", [&] { turn_of(1), turn_of(0); }},
        {"my next turn", [&] { bet_of_mine(), turn_of(1), turn_of(0, {on(BTN_CALL, 3000)}); }},
        {"bookings, all but one of them new",
         [&] {
             bet_of_mine();
             say(R_03_BETBUTTON{{on(BTN_CHECKFOLD), on(BTN_ANYCALL)}});
             tap(slots + "1");
             EXPECT_THAT(sent(), ElementsAre(Bet{BTN_CALL, booking}));
             say(R_03_BET_BOOKING{int(BTN_CALL), 1});
             EXPECT_TRUE(shown(slots + "1/booked"));
             say(R_03_BET_BOOKING{int(BTN_CALL), 0});
             turn_of(0, {on(BTN_FOLD), on(BTN_RAISE)});
         }},
        {"the next hand",
         [&] {
             step(IS_GAME_END);
             say(R_03_STARTPLAYER{{{0}, {1}}});
             deal();
             turn_of(0);
         }},
    };
    for (const auto &[name, comes] : cases) {
        SCOPED_TRACE(name);
        say(R_03_STARTPLAYER{{{0}, {1}}});
        deal();
        my_turn();
        comes();
        EXPECT_EQ(text(slots + "1/amount"), "3,000");
        tap(pad + "shortcuts/pot");
        say(R_03_GAMEMESSAGE{.szMSG = "Không được", .nTYPE = 1});
        tap(slots + "0");
        EXPECT_THAT(sent(), ElementsAre(Bet{BTN_RAISE_POT, 150'900}, Bet{BTN_FOLD, 0}));
        turn_of(1);
        tap(slots + "0");
        EXPECT_THAT(sent(), IsEmpty()) << "it is another's turn";
        step(IS_GAME_END);
    }
}

TEST_F(HoldemTable, WhatIsToldAgainLeavesMyFingerAlone) {
    st_CHAIR me = chair(0, "Minh", 900'000), lan = chair(1, "Lan", 900'000);
    me.nSTATE = lan.nSTATE = int(USERSTATE::US_PLAY);
    deal();
    my_turn();
    for (const auto &[button, bet] :
         {std::pair{slots + "1", Bet{BTN_CALL, 2000}}, {pad + "shortcuts/pot", Bet{BTN_RAISE_POT, 150'900}}}) {
        const Vec2 place = stage.find(button)->canvas_position();
        stage.input({InputEvent::press, place});
        say(R_03_CHAIRSTATE{{me, lan}});
        say(snapshot(IS_TURN_BET_1ST));
        say(R_03_BUTTONSET{{on(BTN_FOLD), on(BTN_CALL, 2000), on(BTN_RAISE)}});
        my_turn();
        stage.input({InputEvent::release, place});
        pass(.02);
        EXPECT_THAT(sent(), ElementsAre(bet));
        say(R_03_GAMEMESSAGE{.szMSG = "Không được", .nTYPE = 1});
    }
}

TEST_F(HoldemTable, ATurnThatIsToldAgainLeavesMeTheRaiseThatIHaveChosen) {
    deal();
    my_turn();
    stage.find(pad + "slider")->get<GradeSlider>()->set_grade(1);
    my_turn();
    EXPECT_EQ(text(slots + "2/amount"), "900,000");
    say(R_03_CURRENTTURN{.stUSER = {1}});
    my_turn();
    EXPECT_EQ(text(slots + "2/amount"), "4,000");
}

TEST_F(HoldemTable, ABookingHoldsThePadBackAndEndsWithTheTurn) {
    deal();
    offer_bookings();
    say(R_03_BET_BOOKING{int(BTN_CALL), 1});
    EXPECT_TRUE(shown(slots + "1/booked"));
    for (int told = 0; told < 2; told++) {
        my_turn();
        EXPECT_FALSE(shown(pad) || shown(slots + "1/booked"));
    }
    offer_bookings();
    say(R_03_CURRENTTURN{.stUSER = {1}});
    EXPECT_TRUE(shown(slots + "1/light"));
    EXPECT_FALSE(shown(slots + "1/booked"));
}

TEST_F(HoldemTable, WhoHasFoldedBooksNothingMore) {
    deal();
    offer_bookings();
    say(R_03_GIVEUP{.stUSER = {0}});
    say(R_03_BETBUTTON{});
    say(R_03_BET_BOOKING{int(BTN_CALL), 1});
    EXPECT_FALSE(shown(slots + "1/booked"));
    tap(slots + "1");
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(HoldemTable, TheClockOfMyTurnOutlivesMySqueezeButNotMyFold) {
    deal();
    my_turn();
    say(R_03_CHECKOK{.stUSER = {0}});
    EXPECT_TRUE(shown("seats/0/body/person/timer"));
    say(R_03_GIVEUP{.stUSER = {0}});
    EXPECT_FALSE(shown("seats/0/body/person/timer"));
}

TEST_F(HoldemTable, ASnapshotPutsNoCardsOnAFreeChair) {
    say(snapshot(IS_TURN_BET_1ST, 2));
    EXPECT_FALSE(shown("seats/4/round/cards/0"));
    say(R_03_CHAIRMOD{.nNEXTSTATE = 2, .stFROM = chair(7, "Tú"), .stTO = chair(2, "Tú")});
    game_03().settle();
    EXPECT_FALSE(shown("seats/4/round/cards/0"));
}

TEST_F(HoldemTable, ASnapshotWithoutCardsTakesNoneAway) {
    deal();
    say(R_03_GAMESTATE{.nSTEP = int(IS_TURN_BET_1ST), .lUSERSTATE = {{.stUSER = {0}}, {.stUSER = {1}}}});
    EXPECT_THAT(game_03().my_hand()->cards, ElementsAre(1, 52));
    EXPECT_TRUE(shown(other + "round/cards/1"));
}

TEST_F(HoldemTable, ASnapshotKeepsTheNameOfMyHand) {
    deal();
    say(R_03_JOKBONOTICE{.nJOKBO = int(JOKBO1_03::_TWOPAIR)});
    say(snapshot(IS_TURN_BET_2ND));
    EXPECT_EQ(game_03().my_hand()->nMyJokbo, int(JOKBO1_03::_TWOPAIR));
}

TEST_F(HoldemTable, APaymentThatIsToldAgainIsNoSecondOne) {
    const R_03_RESULTINFO share{.nSTEP = int(IS_WIN_MONEY1), .lRESULT = {result(1, _emRESULT::_R_WIN, 5000)}};
    const R_03_RESULTJACKPOT prize{.nTO_POS = 1, .stJACKPOTMONEY = Money::of(700)};
    const R_03_RESULTANI next{.lANIUSER = {{{1}, int(_emRESULT::_R_WIN)}}};
    const auto paid = [] { return game_03().round.hands[1].tempResSumMoney; };
    deal();
    say(share), say(share);
    EXPECT_EQ(paid(), 5000);
    say(next), say(share);
    EXPECT_EQ(paid(), 10'000) << "of another pot";
    say(prize), say(prize);
    EXPECT_EQ(paid(), 10'700);
}

TEST_F(HoldemTable, ASnapshotOfTheResultShowsWhoHasWonWhat) {
    R_03_GAMESTATE state = snapshot(IS_WIN_MONEY1_WAIT);
    state.lUSERSTATE[1].nISOPEN = 1;
    state.lUSERSTATE[1].nRESULT_STATE = int(_emRESULT::_R_WIN);
    state.lUSERSTATE[1].stRESULTMONEY = Money::of(5000);
    say(state);
    EXPECT_EQ(digits_at(other + "round/result/body/digits"), "+5,000");
    EXPECT_EQ(sprite_at(other + "body/person/photo/frame"), "frame-gold");
}

TEST_F(HoldemTable, AMoveOnTheSameServerLeavesTheOldHandBehind) {
    deal();
    say(board(3));
    say(R_03_CURRENTSUN{{1}});
    say(R_03_MOVEOK{});
    asked();
    say(R_03_CONNECTED{});
    settle(SubGameSocket);
    ASSERT_FALSE(heard.empty());
    EXPECT_EQ(read<S_03_CONNECT_INFO>(heard.back().body).nROOMMOVE.v, 1);
    say(R_03_GAMESTATE{.nSTEP = int(IS_TURN_BET_1ST)});
    for (const std::string &part : {std::string("round/cards/board/0"), other + "round/cards/0", other + "dealer-mark"})
        EXPECT_FALSE(shown(part)) << part;
}

TEST_F(HoldemTable, NewCommunityCardsTakeTheHandsNamesAwayUntilTheWinnerIsNamed) {
    deal();
    say(R_03_CARDOPEN{.lUSER = {{.stUSER = {0}, .lCARDS = my_cards}, {.stUSER = {1}, .lCARDS = {{2, 1}, {2, 3}}}}});
    EXPECT_TRUE(shown(other + "round/hand"));
    say(board(5));
    EXPECT_FALSE(shown(other + "round/hand"));
    EXPECT_FALSE(shown("seats/0/mine/hand"));
    say(R_03_RESULTANI{.lANIUSER = {{{1}, int(_emRESULT::_R_WIN), int(JOKBO1_03::_TRIPLE)}}});
    EXPECT_TRUE(shown(other + "round/hand"));
    EXPECT_EQ(text(other + "round/hand/name"), "Sám");
}

TEST_F(HoldemTable, AFoldAndALossNeedNotNameTheMoney) {
    deal();
    say(R_03_BETTING{.stUSER = {1}, .nBTNIDX = int(BTN_FOLD), .nISDIE = 1});
    say(R_03_RESULTINFO{.nSTEP = int(IS_LAST_ANI),
                        .lRESULT = {result(0, _emRESULT::_R_WIN, 3000, 903'000), result(1, _emRESULT::_R_LOSE, 0)}});
    pass(.2);
    EXPECT_EQ(text("seats/0/body/person/plate/money"), "903K");
    EXPECT_EQ(text(other + "body/person/plate/money"), "900K");
}

TEST_F(HoldemTable, ANewcomerOnTheWinnersChairIsPaidOnlyForHisOwnHand) {
    const R_03_RESULTINFO paid{.nSTEP = int(IS_LAST_ANI), .lRESULT = {result(1, _emRESULT::_R_WIN, 5000, 905'000)}};
    deal();
    say(R_03_CHAIRSTATE{{chair(1, "Nam", 777)}});
    say(R_03_BETTING{.stUSER = {1}, .nBTNIDX = int(BTN_CALL), .stTOTALBETMONEY = Money::of(5000)});
    step(IS_BET_4TH_END);
    EXPECT_EQ(text("round/pot/text"), "5,000");
    say(R_03_CARDOPEN{.lUSER = {{.stUSER = {1}, .lCARDS = my_cards}}});
    say(R_03_RESULTINFO{.nSTEP = int(IS_WIN_MONEY1), .lRESULT = paid.lRESULT});
    say(paid);
    pass(1);
    EXPECT_FALSE(shown("round/pot"));
    EXPECT_EQ(digits_at(other + "round/result/body/digits"), "");
    EXPECT_TRUE(shown(other + "round/cards/0")) << "the hand is played out on his chair";
    EXPECT_EQ(text(other + "body/person/plate/money"), "777");

    step(IS_GAME_END);
    say(R_03_STARTPLAYER{{{0}, {1}}});
    say(paid);
    pass(1);
    EXPECT_EQ(text(other + "body/person/plate/money"), "905K");
}

TEST_F(HoldemTable, TheBlindOfOneWhoHasLeftGoesToThePot) {
    say(R_03_OTHERPLAYERLEFT{{1, "Lan"}});
    say(R_03_BLINDBET{.lBLINDBET = {{.stUSER = {1}, .stTOTALBETMONEY = Money::of(2000)}}});
    step(IS_BLIND_END);
    EXPECT_EQ(text("round/pot/text"), "2,000");
}

TEST_F(HoldemTable, TheSharesOfTwoPotsAddUpWhateverComesBetween) {
    deal();
    say(R_03_RESULTINFO{.nSTEP = int(IS_WIN_MONEY1), .lRESULT = {result(1, _emRESULT::_R_WIN, 5000)}});
    pass(.2);
    say(snapshot(IS_WIN_MONEY1_WAIT));
    EXPECT_EQ(sprite_at(other + "body/person/photo/frame"), "frame-gold");
    say(R_03_OTHERPLAYERLEFT{{1, "Lan"}});
    EXPECT_EQ(digits_at(other + "round/result/body/digits"), "+5,000");
    say(R_03_RESULTINFO{.nSTEP = int(IS_WIN_MONEY2), .lRESULT = {result(1, _emRESULT::_R_WIN, 3000)}});
    pass(.2);
    EXPECT_EQ(digits_at(other + "round/result/body/digits"), "+8,000");
}

TEST_F(HoldemTable, WhoeverPaysIsPaidThoughNoListHasNamedHim) {
    const std::function<void()> pays[] = {
        [&] { say(R_03_BLINDBET{.lBLINDBET = {{.stUSER = {1, "Lan"}, .stMONEY = Money::of(2000)}}}); },
        [&] { say(R_03_BETTING{.stUSER = {1}, .nBTNIDX = int(BTN_CALL), .stMONEY = Money::of(2000)}); },
        [&] { say(R_03_CARDOPEN{.lUSER = {{.stUSER = {1}, .lCARDS = my_cards}}}); }};
    for (const auto &one : pays) {
        step(IS_GAME_END);
        say(R_03_STARTPLAYER{{{0}}});
        one();
        say(R_03_RESULTINFO{.nSTEP = int(IS_LAST_ANI), .lRESULT = {result(1, _emRESULT::_R_WIN, 5000, 7000)}});
        pass(.2);
        EXPECT_EQ(std::exchange(game_03().seating.chair(1)->money, 0), 7000);
    }
}

TEST_F(HoldemTable, ChairsThatSayOnlyWhoSitsTakeNobodyOutOfTheHand) {
    deal();
    say(R_03_CHAIRSTATE{{chair(0, "Minh", 900'000), chair(1, "Lan", 900'000)}});
    offer_bookings();
    tap(slots + "1");
    EXPECT_THAT(sent(), ElementsAre(Bet{BTN_CALL, booking}));
    step(IS_GAME_END);
    offer_bookings();
    tap(slots + "1");
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(HoldemTable, PlayersToldAgainDealNoNewcomerIn) {
    deal();
    say(R_03_CHAIRSTATE{{chair(1, "Nam", 777)}});
    say(R_03_STARTPLAYER{{{0, "Minh"}, {1, "Lan"}}});
    say(R_03_CARDADD{.lUSER = {{.stUSER = {1, "Lan"}, .lCARDS = my_cards}}});
    say(R_EXITBOOKING<3>{{1, "Nam"}, 1});
    say(R_03_BLINDBET{.lBLINDBET = {{.stUSER = {1, "Lan"}}}});
    EXPECT_TRUE(game_03().seating.has_newcomer(1));
    EXPECT_TRUE(game_03().seating.chair(1)->leaves) << "as he has booked, whoever pays the blind";
}

TEST_F(HoldemTable, AWinnerWhoHasLeftStillEmptiesThePot) {
    deal();
    say(R_03_OTHERPLAYERLEFT{{1, "Lan"}});
    say(R_03_BETTING{.stUSER = {1}, .nBTNIDX = int(BTN_CALL), .stTOTALBETMONEY = Money::of(5000)});
    step(IS_BET_4TH_END);
    EXPECT_EQ(text("round/pot/text"), "5,000");
    say(R_03_RESULTINFO{.nSTEP = int(IS_WIN_MONEY1), .lRESULT = {result(1, _emRESULT::_R_WIN, 5000)}});
    pass(.2);
    EXPECT_FALSE(shown("round/pot"));
    EXPECT_EQ(digits_at(other + "round/result/body/digits"), "+5,000");
}

TEST_F(HoldemTable, ButtonsMayComeAheadOfMyTurnAndTheAmountToCallGoesWithThem) {
    deal();
    say(R_03_BUTTONSET{{on(BTN_FOLD), on(BTN_CALL, 2000), on(BTN_RAISE), on(BTN_RAISE_ALLIN)}});
    say(R_03_CURRENTTURN{
        .stUSER = {0}, .stRAISE = {.stBUYIN_MONEY = Money::of(7000)}, .stCALL_MONEY = Money::of(3000)});
    pass(.3);
    EXPECT_EQ(text(slots + "1/amount"), "3,000");
    tap(pad + "shortcuts/all-in");
    EXPECT_THAT(sent(), ElementsAre(Bet{BTN_RAISE_ALLIN, 7000}));
    step(IS_GAME_END);
    EXPECT_EQ(text(slots + "1/amount"), "");

    say(R_03_BUTTONSET{{on(BTN_CALL, 500)}}); // with no call of any bet beside it, it is no booking
    tap(slots + "1");
    EXPECT_THAT(sent(), ElementsAre(Bet{BTN_CALL, 500}));
}

TEST_F(HoldemTable, WhoStandsUpDuringTheDealGoesLaterAndAChairHeldBackIsNotOffered) {
    const auto offered = [&] {
        return std::ranges::count_if(game_03().places,
                                     [](Player *place) { return place->object()->find("sit")->live(); });
    };
    say(slow_deal());
    say(R_03_CHAIRMOD{.nNEXTSTATE = 1, .stFROM = chair(0, "Minh"), .stTO = chair(9, "Minh")});
    pass(1.9);
    EXPECT_TRUE(shown("seats/0/body/person"));
    EXPECT_FALSE(shown("squeeze/board"));
    pass(1.8);
    EXPECT_FALSE(shown("seats/0/body/person"));
    EXPECT_EQ(offered(), 0);
    pass(.2);
    EXPECT_EQ(offered(), 4);
    EXPECT_EQ(looks(), 0);

    const st_CHAIR held_back{.stUSER = {3}, .nSTATE = int(USERSTATE::US_INIT)};
    say(R_03_CHAIRMOD{.nNEXTSTATE = int(USERSTATE::US_INIT), .stFROM = held_back, .stTO = held_back});
    pass(3);
    EXPECT_EQ(offered(), 3);
    say(R_03_SITERR{"Chỗ này đã có người ngồi."});
    EXPECT_EQ(offered(), 4);
}
