#include "games/common/frame/notices.hpp"
#include "games/holdem/game_main.hpp"
#include "games/holdem/ui_manager.hpp"
#include "tests/games/sample_table.hpp"
#include "ui/dialogs/system_message_box.hpp"
#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;
using enum BTN_IDX_03;

// The real table, with a server that says what the stand-in never would. I have chair 0, the other player chair 1.
struct HoldemTable : SampleTable {
    using Bet = std::pair<BTN_IDX_03, int64_t>;
    static constexpr int64_t booking = -1; // in the place of a bet's amount
    const std::string other = "seats/2/", slots = "hud/bets/slots/", pad = "hud/bets/raise/pad/";

    HoldemTable() {
        enter(R_INTOROOMOK<3>{.nMAXUSER = 5});
        say(R_03_CHAIRSTATE{{chair(0, "Minh", 900'000), chair(1, "Lan", 900'000)}});
        say(R_03_STARTPLAYER{{{0}, {1}}});
    }

    static st03_BUTTONSET on(BTN_IDX_03 index, int64_t money = 0) {
        return {int(index), int(BTN_STATE::BTN_ENABLE), "", Money::of(money)};
    }
    void deal() {
        say(R_03_DIVIDE{.nSTEP = 11, .lUSERS = {{.stUSER = {0}, .lCARDS = {{1, 1}, {13, 4}}}}});
        pass(.1);
    }
    void offer_bookings() { say(R_03_BETBUTTON{{on(BTN_CHECKFOLD), on(BTN_CALL, 2000), on(BTN_ANYCALL)}}); }
    void my_turn() {
        say(R_03_CURRENTTURN{.stUSER = {0},
                             .nTIME = 15'000,
                             .lBTNS = {on(BTN_FOLD), on(BTN_CALL, 2000), on(BTN_RAISE)},
                             .stRAISE = {.lBTN = {on(BTN_RAISE_ALLIN), on(BTN_RAISE_POT, 150'900)},
                                         .stBUYIN_MONEY = Money::of(900'000),
                                         .stRAISE_MONEY = Money::of(4000)}});
        pass(.3);
    }
    std::vector<Bet> sent() {
        settle(SubGameSocket);
        std::vector<Bet> bets;
        for (const auto &packet : std::exchange(heard, {}))
            if (packet.iProtocol == S_03_BETTING::ID) {
                const auto bet = read<S_03_BETTING>(packet.body);
                bets.emplace_back(BTN_IDX_03(bet.nBTNIDX), bet.stBETMONEY.value());
            } else if (packet.iProtocol == S_03_BET_BOOKING::ID) {
                bets.emplace_back(BTN_IDX_03(read<S_03_BET_BOOKING>(packet.body).nBTNIDX), booking);
            }
        return bets;
    }
    UIManager_03 &hud() { return static_cast<UIManager_03 &>(game_03().ui()); }
};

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
    tap(pad + "shortcuts/pot");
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

TEST_F(HoldemTable, TheBuyInIsTheAmountShownAndIsSentOnce) {
    say(R_03_BUYININFO{3, Money::of(900'000), Money::of(20'000), Money::of(500'000), 50});
    pass(.5);
    EXPECT_EQ(text("buy-in/frame/amount"), "247,340");
    asked();
    tap("buy-in/frame/ok");
    tap("buy-in/frame/ok");
    settle(SubGameSocket);
    ASSERT_EQ(heard.size(), 1u);
    EXPECT_EQ(read<S_03_REQ_BUYINSET>(heard[0].body).stBUYINMONEY.value(), 247'340);
}

TEST_F(HoldemTable, WhoeverPlaysHoldsTwoCardsHoweverFewTheServerNames) {
    deal();
    EXPECT_TRUE(shown(other + "round/cards/0"));
    EXPECT_TRUE(shown(other + "round/cards/1"));
    say(R_03_CARDADD{.lUSER = {{.stUSER = {0}, .lCARDS = {{2, 1}}}}});
    EXPECT_THAT(game_03().my_hand()->cards, ElementsAre(2, 52));
}

TEST_F(HoldemTable, TheStateOfAutoPlayBringsItsButtons) {
    say(R_03_AUTOSET{0, {{int(BTN_AUTO_SET), int(BTN_STATE::BTN_HIDE)}}});
    EXPECT_FALSE(shown("hud/auto"));
}

TEST_F(HoldemTable, AResultBelowNothingLiesOnThePadOfALoss) {
    const st03_RESULTDATA result{.stUSER = {1},
                                 .stMONEY = Money::of(1000),
                                 .nWINLOSE = int(_emRESULT::_R_WIN),
                                 .nMOVETIME = 200,
                                 .stRESULTMONEY = Money::of(-500)};
    say(R_03_RESULTINFO{.nSTEP = int(GAME_STEP_03::IS_WIN_MONEY1), .lRESULT = {result}});
    pass(.3);
    EXPECT_EQ(text(other + "round/result/text"), "-500");
    EXPECT_EQ(Sprite(stage.find(other + "round/result/back")).sprite(), "pad-loss");
    say(R_03_RESULTINFO{.nSTEP = int(GAME_STEP_03::IS_LAST_ANI), .lRESULT = {result}});
    pass(.3);
    EXPECT_EQ(text(other + "body/person/plate/money"), "1,000");
    EXPECT_FALSE(shown(other + "round/result"));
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
