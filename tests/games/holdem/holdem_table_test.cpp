#include "engine/device/store.hpp"
#include "games/common/frame/notices.hpp"
#include "peer/tables/ink.hpp"
#include "tests/games/holdem/holdem_table.hpp"
#include "ui/dialogs/system_message_box.hpp"

TEST_F(HoldemTable, AShortcutSendsTheFiguresThatItShowsOnce) {
    deal();
    my_turn();
    EXPECT_EQ(text(pad + "shortcuts/pot/amount"), "150,900");
    EXPECT_EQ(text(pad + "shortcuts/all-in/amount"), "900K");
    for (const std::string &button : {pad + "shortcuts/pot", pad + "shortcuts/all-in", slots + "0"})
        tap(button);
    EXPECT_THAT(sent(), ElementsAre(Bet{BTN_RAISE_POT, 150'900}));
}

TEST_F(HoldemTable, AfterARefusalAnotherBetCanBeMadeButNotAfterNewsOfAQuest) {
    deal();
    my_turn();
    tap(pad + "shortcuts/pot");
    say(R_03_GAMEMESSAGE{.szMSG = "Xong nhiệm vụ", .nTYPE = 1, .nQUEST = int(SCROLLKIND::QUEST_DAY)});
    tap(slots + "0");
    say(R_03_GAMEMESSAGE{.szMSG = "Không được", .nTYPE = 1});
    tap(slots + "1");
    tap(slots + "0");
    EXPECT_THAT(sent(), ElementsAre(Bet{BTN_RAISE_POT, 150'900}, Bet{BTN_CALL, 2000}));
}

TEST_F(HoldemTable, ADoubleTapOnADialogDoesNotReachTheShortcutBelow) {
    deal();
    my_turn();
    say(R_03_GAMEMESSAGE{.nREQ_GOSHAP = 1});
    pass(.5);
    tap("table/shop/frame/no");
    pass(.2);
    tap_at_once(stage.find(pad + "shortcuts/pot")->canvas_position());
    EXPECT_THAT(sent(), IsEmpty());
    pass(.3);
    tap(pad + "shortcuts/pot");
    EXPECT_THAT(sent(), ElementsAre(Bet{BTN_RAISE_POT, 150'900}));
}

TEST_F(HoldemTable, BookingsThatAreOfferedInMyTurnWaitForItsEnd) {
    deal();
    my_turn();
    offer_bookings();
    tap(slots + "2");
    EXPECT_THAT(sent(), IsEmpty());
    tap(slots + "1");
    EXPECT_THAT(sent(), ElementsAre(Bet{BTN_CALL, 2000}));
    say(R_03_BETTING{.stUSER = {0}, .nBTNIDX = int(BTN_CALL), .stMONEY = Money::of(898'000)});
    EXPECT_EQ(text(slots + "1/amount"), "");
    tap(slots + "2");
    EXPECT_THAT(sent(), ElementsAre(Bet{BTN_ANYCALL, booking}));
}

TEST_F(HoldemTable, NothingIsSentInATurnWithoutCardsOrAfterTheHand) {
    offer_bookings();
    my_turn();
    tap(slots + "1");
    deal();
    my_turn();
    say(R_03_GAMESTATE{.nSTEP = int(GAME_STEP_03::IS_STOP)});
    tap(slots + "1");
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(HoldemTable, AutomaticPlayIsToldAChoiceOfEachTab) {
    store().set("Gao_Auto_tab1", 0);
    store().set("Gao_Auto_tab2", 1);
    store().set("Gao_Auto_tab3", 2);
    asked();
    hud().sendAutoStopPacket();
    settle(SubGameSocket);
    const auto sent = read<S_REQ_AUTOSET<3>>(heard.back().body);
    EXPECT_THAT((std::array{int(sent.nBUYIN_IDX), int(sent.nKEEP_IDX), int(sent.nSTYLE_IDX)}),
                ElementsAre(int(BTN_AUTO_BUYIN_1), int(BTN_AUTO_KEEP_1) + 1, int(BTN_AUTO_STYLE_1) + 2));
    store().erase({"Gao_Auto_tab1", "Gao_Auto_tab2", "Gao_Auto_tab3"});
}

TEST_F(HoldemTable, TheBuyInIsTheAmountShownAndIsSentOnce) {
    say(R_03_BUYININFO{3, Money::of(900'000), Money::of(20'000), Money::of(500'000), 50});
    pass(.5);
    EXPECT_EQ(text("buy-in/frame/amount"), "247,340");
    asked();
    tap("buy-in/frame/ok");
    tap("buy-in/frame/ok");
    settle(SubGameSocket);
    ASSERT_EQ(heard.size(), 1u);
    const S_03_REQ_BUYINSET whole{.nSIT_NO = 3, .stBUYINMONEY = Money::of(247'340), .nBUYIN_PER = 50};
    EXPECT_EQ(heard[0].body.substr(4), bytes_of(whole).substr(4)) << "all but the message's own number";
}

TEST_F(HoldemTable, WhoeverPlaysHoldsTwoCardsHoweverFewTheServerNames) {
    deal();
    EXPECT_TRUE(shown(other + "round/cards/0"));
    EXPECT_TRUE(shown(other + "round/cards/1"));
    say(R_03_CARDADD{.lUSER = {{.stUSER = {0}, .lCARDS = {{2, 1}}}}});
    EXPECT_THAT(game_03().my_hand()->cards, ElementsAre(2, 52));
    step(GAME_STEP_03::IS_GAME_END); // and then no list of players
    say(R_03_DIVIDE{.nSTEP = 11, .lUSERS = {{.stUSER = {1}}}});
    pass(1);
    EXPECT_TRUE(shown(other + "round/cards/1"));
}

TEST_F(HoldemTable, TheStateOfAutoPlayBringsItsButtons) {
    say(R_03_AUTOSET{0, {{int(BTN_AUTO_SET), int(BTN_STATE::BTN_HIDE)}}});
    EXPECT_FALSE(shown("hud/auto"));
}

TEST_F(HoldemTable, AResultBelowNothingIsShownAsALoss) {
    const st03_RESULTDATA result{.stUSER = {1},
                                 .stMONEY = Money::of(1000),
                                 .nWINLOSE = int(_emRESULT::_R_WIN),
                                 .nMOVETIME = 200,
                                 .stRESULTMONEY = Money::of(-500)};
    say(R_03_RESULTINFO{.nSTEP = int(GAME_STEP_03::IS_WIN_MONEY1), .lRESULT = {result}});
    pass(.3);
    EXPECT_EQ(digits_at(other + "round/result/body/digits"), "-500");
    EXPECT_EQ(sprite_at(other + "round/result/body/band"), "band-lose");
    say(R_03_RESULTINFO{.nSTEP = int(GAME_STEP_03::IS_LAST_ANI), .lRESULT = {result}});
    pass(.3);
    EXPECT_EQ(text(other + "body/person/plate/money"), "1,000");
    EXPECT_FALSE(shown(other + "round/result/body"));
}

TEST_F(HoldemTable, TheSqueezeOfThreeCardsEndsWithMyTwoOnTheTable) {
    say(R_03_CARDADD{.lUSER = {{.stUSER = {0}, .lCARDS = {{1, 1}, {13, 4}, {7, 1}}}}});
    game_03().squeeze().ThreeOrderPanelOn(1);
    pass(.6);
    EXPECT_EQ(Sprite(stage.find("squeeze/board/cards/2/body/face")).sprite(), "card-7");
    asked();
    pass(2);
    EXPECT_THAT(asked(), ElementsAre(S_03_GAMESYNC::ID));
    EXPECT_FALSE(shown("squeeze/board"));
    EXPECT_TRUE(shown("seats/0/round/cards/1"));
}

TEST_F(HoldemTable, ShowsThatNoMessageAsksForComeAndGo) {
    stage.find("hud/frames")->set_active(true);
    hud().bet_buttons().BetTimeBoardOn(.5);
    game_03().me()->ResultMoneySum(700, .5);
    EXPECT_TRUE(shown("hud/bets/time"));
    pass(1.1);
    EXPECT_FALSE(shown("hud/bets/time"));
    EXPECT_EQ(text("seats/0/round/bet/text"), "700");
    EXPECT_THAT(text("hud/frames"), testing::MatchesRegex("FRAME:5[01]"));

    say(R_03_GAMEMESSAGE{.nREQ_GOSHAP = 1});
    say(R_03_MESSAGE{.szMSG = "Bảo trì"});
    hud().OtherPanelOff();
    pass(.5);
    EXPECT_FALSE(shown("table/shop"));
    EXPECT_FALSE(PANEL_SystemMessageBox::Instance->IsOpen());
}

TEST_F(HoldemTable, TheKeyboardsClosingLeavesMyTurnAsItWas) {
    deal();
    my_turn();
    game_03().SoftKeySetting();
    EXPECT_TRUE(shown("seats/0/round/cards/1"));
    EXPECT_TRUE(shown("seats/0/body/person/timer"));
    tap(slots + "2");
    EXPECT_THAT(sent(), ElementsAre(Bet{BTN_RAISE_OK, 4000}));
}

TEST_F(HoldemTable, TheEndOfAHandUnlocksMyFaces) {
    const Button face(stage.find("table/social/chat/frame/pages/faces/7"));
    say(R_EMOSEND<3>{"Minh", 3});
    EXPECT_FALSE(face.enabled());
    say(R_03_GAMESTEP{.nSTEP = int(GAME_STEP_03::IS_GAME_END)});
    EXPECT_TRUE(face.enabled());
}

TEST_F(HoldemTable, ATurnLastsItsMillisecondsAndThenThePlateGoesOut) {
    const std::string plate = other + "body/person/plate", ring = other + "body/person/timer";
    say(R_03_CURRENTTURN{.stUSER = {1}, .nTIME = 4000});
    pass(3.9);
    EXPECT_EQ(sprite_at(plate), "plate-turn");
    EXPECT_EQ(sprite_at(ring), "timer-red");
    pass(.2);
    EXPECT_EQ(sprite_at(plate), "plate");
    EXPECT_FALSE(shown(ring));

    say(R_03_CURRENTTURN{.stUSER = {1}, .nTIME = 4000});
    say(R_03_CHECKOK{.stUSER = {1}});
    EXPECT_FALSE(shown(ring));
    say(R_03_GAMESTATE{.nSTEP = 15});
    EXPECT_FALSE(shown(ring));
}

TEST_F(HoldemTable, TheEmoticonsStateLeavesTheChatAlone) {
    say(R_03_BUTTONSET{{{int(BTN_EMO), int(BTN_STATE::BTN_HIDE)}}});
    EXPECT_FALSE(shown("hud/face"));
    EXPECT_TRUE(shown("hud/chat"));
}

TEST_F(HoldemTable, ThoseWhoPlayHaveTheirMoneyInAnotherColour) {
    const auto colour = [&] { return stage.find(other + "body/person/plate/money")->color; };
    EXPECT_EQ(colour(), Color::hex(0xDB7814));
    step(GAME_STEP_03::IS_GAME_END);
    EXPECT_NE(colour(), Color::hex(0xDB7814));
}

TEST_F(HoldemTable, OfAllStepsFiveGatherTheBetsAndOneEndsTheHand) {
    std::vector<int> gathering, ending;
    for (int number = 0; number < int(GAME_STEP_03::_STEP_MAX); number++) {
        say(R_03_BETTING{.stUSER = {1}, .stMONEY = Money::of(1000), .stTOTALBETMONEY = Money::of(700)});
        const int64_t pot = game_03().round.l_gamePotMoney;
        step(GAME_STEP_03(number));
        if (game_03().round.l_gamePotMoney == pot + 700)
            gathering.push_back(number);
        else if (!shown(other + "round/bet"))
            ending.push_back(number);
    }
    EXPECT_THAT(gathering, ElementsAre(9, 19, 27, 35, 43));
    EXPECT_THAT(ending, ElementsAre(60));
}

TEST_F(HoldemTable, StandingUpIsBookedOrRefused) {
    say(R_03_STANDUPBOOKING{{1}, 1});
    EXPECT_EQ(sprite_at(other + "body/person/booking/icon"), "icon-up-ink");
    EXPECT_TRUE(shown(other + "body/person/booking"));
    say(R_03_STANDUPBOOKING{{1}, 0});
    EXPECT_FALSE(shown(other + "body/person/booking"));
    say(R_03_STANDUPERR{"Chưa đứng lên được"});
    EXPECT_EQ(text("table/dialogs/scroll-message/line/text"), "Chưa đứng lên được");
}

TEST_F(HoldemTable, ANewPasswordIsKeptAndARefusalShowsTheLostPanel) {
    const std::string before = cGlobalInfos::_g_strLoginPassword;
    say(R_03_SESSIONID{"new one"});
    EXPECT_EQ(std::exchange(cGlobalInfos::_g_strLoginPassword, before), "new one");
    say(R_03_CONNECT_ERROR{});
    EXPECT_TRUE(shown("table/lost"));
}

TEST_F(HoldemTable, ALineMovesAsideWhenItsSpeakersCardsAreOpened) {
    deal();
    say(R_03_CHAT{"Lan", "Xem này"});
    say(R_03_CARDOPEN{.lUSER = {{.stUSER = {1}, .lCARDS = {{2, 1}, {2, 3}}}}});
    EXPECT_FALSE(shown(other + "talk/box"));
    EXPECT_TRUE(shown(other + "aside/box"));
    EXPECT_EQ(text(other + "aside/box/text"), "Xem này");
    step(GAME_STEP_03::IS_GAME_END);
    say(R_03_CHAT{"Lan", "Ván nữa"});
    EXPECT_TRUE(shown(other + "talk/box"));
}

TEST_F(HoldemTable, EveryBalloonHoldsALongLineWhole) {
    const Window window({.w = 16, .h = 9, .headless = true}); // for the letters' texture
    stage.fonts = std::make_unique<Fonts>(built_assets("fonts"));
    const std::string line = "Danh nhanh len nao ban oi, cho lau qua roi day, toi con phai di ngu som nua ma!!";
    const size_t letters = line.size() - std::ranges::count(line, ' ');
    for (int place = 0; place < 9; place++)
        for (const char *kind : {"talk", "aside"}) {
            Object &balloon = *stage.find(fmt::format("seats/{}/{}", place, kind));
            balloon.get<ItemGameChatBalloon>()->StartShowMessage(line);
            EXPECT_EQ(peer::letters_of(*balloon.find("box/text")).size(), letters) << kind << " " << place;
        }
    stage.fonts.reset();
}
