#include "engine/device/store.hpp"
#include "engine/widgets/digits.hpp"
#include "games/xito/game_main.hpp"
#include "tests/games/common/read_cards.hpp"
#include "tests/games/common/sample_table.hpp"
#include <gmock/gmock.h>

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using enum BUTTONLIST_04;

namespace {

// The real table, and a server that says what a test wants. I am Minh on chair 2; An sits on 3 and Lan on 0.
struct XitoTable : SampleTable {
    XitoTable() {
        write("Login", "");
        cGlobalInfos::_g_pacIntoRoomOK<4> =
            std::make_shared<R_04_INTOROOMOK>(R_04_INTOROOMOK{.nMAXUSER = 5, .nSERIAL = 2, .nRULE1 = 1});
        show("Lobby");
        SubGameSocket.Connect("127.0.0.1", port);
        settle(SubGameSocket);
        stage.change_scene("Game04");
        pass(.02);
        say(R_04_CHAIRSTATE{{chair(0, "Lan"), chair(1, ""), chair(2, "Minh"), chair(3, "An"), chair(4, "")}});
    }
    ~XitoTable() { cGlobalInfos::_g_pacIntoRoomOK<4> = nullptr; }

    static st04_DIVIDCARD dealt(int serial, const char *names, int stagger = 0) {
        st04_DIVIDCARD one{.stUSER = {serial}, .nMOVE_TIME = 100, .nDELAY_TIME = stagger};
        for (int card : read_cards(names))
            one.lCARDS.push_back({card_number(card), card_suit(card)});
        return one;
    }
    void start(int sun = 3, int stagger = 0) {
        const auto ante = [](int serial) { return st04_USERBET{.stUSER = {serial}, .stHAVEMONEY = {Money::of(900)}}; };
        say(R_04_GAMESTART{
            .stSUNUSER = {sun},
            .lUSRBET = {ante(0), ante(2), ante(3)},
            .lDIVIDUSERCARD = {dealt(0, "2s 3s 4s"), dealt(2, "5s 6s 7s", stagger), dealt(3, "8s 9s 2h")}});
    }
    static R_04_USERGAMESTATE snapshot(int step, const char *mine) {
        return {.nSTEP = step, .lUSRBET = {st04_USERSTATE{.stUSER = {2}, .nLIVE = 1, .lCARDS = dealt(2, mine).lCARDS}}};
    }
    std::string score(int place) {
        Object *digits = stage.find(fmt::format("seats/{}/round/score/body/digits", place));
        return digits->live() ? Digits(digits).text() : "";
    }
    void offer(BUTTONLIST_04 action, int64_t money) { say(R_04_BETBUTTON{{{int(action), 1, "", Money::of(money)}}}); }
    bool shown(const std::string &path) { return stage.find(path)->live(); }
    std::string seen(int place) { // how many cards, and how many of them face up
        int all = 0, up = 0;
        for (const auto &card : stage.find("seats/" + std::to_string(place) + "/round/cards")->children())
            if (card->live() && card->color.a > 0) {
                ++all;
                up += card->get<Card>()->face_up();
            }
        return std::to_string(all) + "/" + std::to_string(up);
    }
    template <class M> std::vector<M> requests() {
        settle(SubGameSocket);
        std::vector<M> all;
        for (const auto &packet : std::exchange(heard, {}))
            if (packet.iProtocol == M::ID)
                all.push_back(read<M>(packet.body));
        return all;
    }
};

TEST_F(XitoTable, TheDealGoesFromTheSunByFallingPlacesAndShowsOnlyMyCards) {
    EXPECT_THAT(asked(), ElementsAre(40111, 40142));
    start(3, 500);
    pass(.3);
    EXPECT_EQ(seen(4) + seen(2) + seen(0), "1/00/00/0");
    pass(.5);
    EXPECT_EQ(seen(4) + seen(2) + seen(0), "1/01/00/0");
    pass(4);
    EXPECT_EQ(seen(4) + seen(2) + seen(0), "3/03/03/3");
}

TEST_F(XitoTable, ANewHandWithoutAnEndOrASunBeginsCleanly) {
    start(3, 500);
    say(R_04_USERBATTING{.nBETSTAT = int(BTN_DIE), .stCURRENT = {.stUSER = {0}}});
    start(200);
    pass(1);
    EXPECT_EQ(seen(4) + seen(2) + seen(0), "3/03/03/3");
    EXPECT_FALSE(shown("seats/2/round/bet"));
}

TEST_F(XitoTable, ACardRoundLandsTheDealAndPassesWhoHasFoldedOrLeft) {
    start(3, 500);
    say(R_04_USERBATTING{.nBETSTAT = int(BTN_DIE), .stCURRENT = {.stUSER = {0}}});
    say(R_04_CARDREQUEST{13, {2}, {{dealt(0, "2s 3s 4s 3h"), dealt(2, "5s 6s 7s 4h"), dealt(3, "8s 9s 2h 5h")}}});
    pass(1);
    EXPECT_EQ(seen(4) + seen(2) + seen(0), "4/13/04/4");
    R_04_USERGAMESTATE state = snapshot(13, "5s 6s 7s 4h");
    state.lUSRBET.push_back(st04_USERSTATE{.stUSER = {0}, .lCARDS = dealt(0, "2s 3s 4s").lCARDS});
    say(state);
    EXPECT_FALSE(shown("seats/2/round/bet")) << "he folded before this card";
    say(R_04_OTHERPLAYERLEFT{{3, "An"}});
    say(R_04_CARDREQUEST{18, {2}, {{dealt(3, "8s 9s 2h 5h 6h")}}});
    say(R_04_CARDACTION{.stCARDDATA = {{dealt(3, "8s 9s 2h 5h 6h")}}});
    pass(1);
    EXPECT_EQ(seen(4), "0/0");
}

TEST_F(XitoTable, ABetIsWhatItsButtonShowedAndIsSentOnce) {
    const std::string call = "hud/bets/panel/places/5";
    offer(BTN_CALL, 1'500'000);
    EXPECT_EQ(text(call + "/amount"), "1.500K");
    const Vec2 at = stage.find(call)->canvas_position();
    stage.input({InputEvent::press, at});
    pass(.02);
    offer(BTN_CALL, 9'000'000);
    stage.input({InputEvent::release, at});
    pass(.02);
    EXPECT_THAT(requests<S_04_USERBATTING>(), IsEmpty()) << "the amount changed under the finger";

    tap(call);
    tap(call);
    const auto bets = requests<S_04_USERBATTING>();
    ASSERT_EQ(bets.size(), 1u);
    EXPECT_EQ(bets[0].nBETSTAT, int(BTN_CALL));
}

TEST_F(XitoTable, ARefusedBetCanBeMadeAgain) {
    const std::string call = "hud/bets/panel/places/5";
    offer(BTN_CALL, 1'500'000);
    tap(call);
    say(R_GAMEMESSAGE<4>{.szMSG = "Không được", .nTYPE = 1});
    tap(call);
    tap(call);
    EXPECT_EQ(requests<S_04_USERBATTING>().size(), 2u);
}

TEST_F(XitoTable, AnAmountThatATapSpendsHidesNoRest) {
    offer(BTN_CALL, 1'500'900);
    EXPECT_EQ(text("hud/bets/panel/places/5/amount"), "1.500.900");
    EXPECT_EQ(text("round/pot/call/text"), "1.500.900");
}

TEST_F(XitoTable, ADoubleTapOnADialogsAnswerIsNoBet) {
    const std::string call = "hud/bets/panel/places/5";
    offer(BTN_CALL, 1000);
    tap("hud/auto");
    pass(.5);
    tap("auto-panel/frame/start");
    pass(.25);
    tap_at_once(stage.find(call)->canvas_position());
    EXPECT_THAT(requests<S_04_USERBATTING>(), IsEmpty());
    pass(.5);
    tap(call);
    EXPECT_EQ(requests<S_04_USERBATTING>().size(), 1u);
}

TEST_F(XitoTable, ICanBetOnceIAmGivenCardsOrATurnThoughTheDealForgotMe) {
    const List<st04_USERBET> others{{.stUSER = {0}}, {.stUSER = {3}}};
    const st04_DIVIDCARD mine = dealt(2, "5s 6s 7s");
    const struct {
        const char *name;
        std::function<void()> comes;
        size_t bets = 1;
        bool cards = true;
    } cases[] = {
        {"the first cards", [&] { say(R_04_GAMESTART{.lUSRBET = others, .lDIVIDUSERCARD = {mine}}); }},
        {"a card", [&] { say(R_04_CARDREQUEST{13, {3}, {{dealt(2, "5s 6s 7s 4h")}}}); }},
        {"an opened card", [&] { say(R_04_CARDACTION{.stCARDDATA = {{mine}}}); }},
        {"a snapshot", [&] { say(snapshot(13, "5s 6s 7s")); }},
        {"my turn", [&] { say(R_04_CURRENTBET{.nTIME = 9000, .stCURRENT = {.stUSRBET = {.stUSER = {2}}}}); }, 1, false},
        {"nothing", [] {}, 0, false},
    };
    for (const auto &one : cases) {
        SCOPED_TRACE(one.name);
        say(R_04_GAMESTART{.lUSRBET = others});
        offer(BTN_CALL, 1000);
        one.comes();
        say(R_04_CURRENTBET{.nTIME = 9000, .stCURRENT = {.stUSRBET = {.stUSER = {3}}}});
        tap("hud/bets/panel/places/5");
        EXPECT_EQ(requests<S_04_USERBATTING>().size(), one.bets);
        pass(3);
        EXPECT_EQ(seen(0) != "0/0", one.cards);
    }
}

TEST_F(XitoTable, ShortListsTakeNoCardsAwayAndWhoIsNotListedGetsBacks) {
    say(R_04_GAMESTART{.lUSRBET = {{.stUSER = {2}}, {.stUSER = {3}}}, .lDIVIDUSERCARD = {dealt(2, "5s 6s 7s")}});
    pass(1);
    EXPECT_EQ(seen(4) + seen(2) + seen(0), "3/00/03/3");
    st04_DIVIDCARD opened = dealt(3, "8s");
    opened.nMOVETYPE = int(CMOVE_TYPE_04::CMOVETYPE_OPEN);
    say(R_04_CARDACTION{.stCARDDATA = {{opened}}});
    say(R_04_CARDREQUEST{13, {2}, {{dealt(2, "5s 6s 7s 4h")}}});
    pass(1);
    EXPECT_EQ(seen(4) + seen(2) + seen(0), "4/10/04/4");
    say(R_04_CARDREQUEST{34, {2}, {{dealt(3, "8s 9s 2h 5h 6h")}}});
    EXPECT_EQ(seen(4), "5/5");
}

TEST_F(XitoTable, ATurnRunsItsTimeThroughASnapshotAndACard) {
    start();
    say(R_04_USERBATTING{.nBETSTAT = int(BTN_CHECK), .stCURRENT = {.stUSER = {2}}});
    say(R_04_CURRENTBET{.nTIME = 8000, .stCURRENT = {.stUSRBET = {.stUSER = {2}}}});
    EXPECT_FALSE(shown("seats/0/round/bet"));
    say(snapshot(13, "5s 6s 7s"));
    say(R_04_CARDREQUEST{13, {2}, {{dealt(2, "5s 6s 7s 4h")}}});
    pass(2);
    EXPECT_TRUE(shown("seats/0/round/time"));
    EXPECT_NEAR(Sprite(stage.find("seats/0/round/time/fill")).fill(), .75, .02);
}

TEST_F(XitoTable, AChoiceThatComesBeforeItsCardsWaitsForThem) {
    say(R_04_GAMESTEP{9, 3000});
    pass(1);
    EXPECT_FALSE(shown("choice/panel"));
    say(snapshot(8, "5s 6s 7s"));
    pass(.3);
    tap("choice/panel/cards/1");
    say(snapshot(9, "5s 6s 7s"));
    EXPECT_FALSE(shown("choice/panel"));
    EXPECT_EQ(requests<S_04_CARDACTION>().size(), 1u);
}

TEST_F(XitoTable, WhatIsToldAgainLeavesTheCoverItsSecretAndTheResultItsAmounts) {
    const char *seven = "5s 6s 7s 4h 2d 9c 8c";
    st04_DIVIDCARD mine = dealt(2, seven);
    mine.nJOKBO = int(GRADE_POINT_04::_STRAIGHT);
    mine.nDELAY_TIME = 300;
    for (double when : {0., 3.3}) // while my last card flies, and under its cover while another's does
        for (bool again : {false, true}) {
            say(R_PING<4>{});
            start();
            say(R_04_CARDREQUEST{28, {2}, {{mine}}});
            pass(when);
            if (again)
                say(R_04_CARDREQUEST{28, {2}, {{mine}}});
            else
                say(snapshot(30, seven));
            EXPECT_TRUE(game_04().squeeze().covers()) << when << again;
            EXPECT_FALSE(shown("seats/0/round/hand")) << when << again;
            pass(8 - when);
            EXPECT_TRUE(shown("seats/0/round/hand")) << when << again;
        }

    const st04_RESULT_INFO won{.stUSER = {2}, .stRESULT = Money::of(700), .nRANK = 1, .nSHOWJOKBOANI = 1, .nJOKBO = 3};
    R_04_USERGAMESTATE state = snapshot(36, seven);
    state.stTOTAL = Money::of(1000);
    start();
    say(R_04_CARDREQUEST{28, {2}, {{mine}}});
    say(R_04_RESULT{36, 2, {won}});
    EXPECT_FALSE(shown("squeeze/board"));
    say(state);
    say(R_04_RESULT{36, 2, {won}});
    say(R_04_RESULT{36, 2, {won}});
    say(state);
    EXPECT_EQ(game_04().round.chips, 300);
    EXPECT_EQ(text("round/pot/total/text"), "1.000");
    EXPECT_EQ(score(0), "+700");
    EXPECT_TRUE(shown("ceremony/window"));
    EXPECT_EQ(Sprite(stage.find("seats/0/round/hand/name")).sprite(), "word-triple");
}

TEST_F(XitoTable, ASnapshotWithoutAHandLeavesTheSeatsTheirTimersAndRolls) {
    start();
    say(R_04_GAMESTEP{41, 0});
    Player_04 &an = *game_04().player(3);
    an.start_timer(9);
    an.show_money(5000, 2);
    for (const List<st04_USERSTATE> &players : {List<st04_USERSTATE>{}, {st04_USERSTATE{.stUSER = {3}}}})
        say(R_04_USERGAMESTATE{.nSTEP = int(GAME_STEP_04::IS_DM_REBUYIN), .lUSRBET = players});
    EXPECT_TRUE(an.on_turn());
    EXPECT_NE(text("seats/4/body/person/plate/money"), "5.000");
    EXPECT_FALSE(shown("round/cards/label") || shown("seats/4/round/bet"));
}

TEST_F(XitoTable, OnlyABetMovesThePot) {
    start();
    const std::tuple<BUTTONLIST_04, int64_t, const char *> bets[] = {
        {BTN_HALF, 5000, "5.000"}, {BTN_CHECK, 0, "5.000"}, {BTN_DIE, 1, "5.000"}, {BTN_CALL, 7000, "7.000"}};
    for (const auto &[action, total, shown_pot] : bets) {
        say(R_04_USERBATTING{.nBETSTAT = int(action), .stTOTAL = Money::of(total), .stCURRENT = {.stUSER = {0}}});
        say(R_04_CURRENTBET{.stCURRENT = {.stUSRBET = {.stUSER = {3}}}});
        EXPECT_EQ(text("round/pot/total/text"), shown_pot);
    }
}

TEST_F(XitoTable, ButtonsKeepTheStateThatTheServerGaveThemLast) {
    offer(BTN_DIE, 0);
    say(R_04_GAMESTEP{41, 0});
    start();
    EXPECT_TRUE(Button(stage.find("hud/bets/panel/places/0")).enabled());

    const Button exit(stage.find("hud/menu/exit"));
    for (const auto &[state, there, usable] : {std::tuple{2, true, false}, {3, false, false}, {1, true, true}}) {
        say(R_04_BUTTONSET{{{int(BTN_EXIT), state}}});
        EXPECT_EQ(exit->active(), there) << state;
        EXPECT_EQ(exit.enabled(), usable) << state;
    }
}

TEST_F(XitoTable, TheJackpotIsAddedToTheMoneyAndItsMarkGoesWithTheHand) {
    start();
    say(R_JACKPOTOPEN<4>{.stMONEY = Money::of(5000), .nTO_POS = 3});
    say(R_04_GAMESTEP{41, 0});
    EXPECT_TRUE(shown("table/jackpot/corner/mark")) << "it is still to be won";
    say(R_04_RESULTJACKPOT{.nTO_POS = 3, .stJACKPOTMONEY = Money::of(5000)});
    pass(1);
    EXPECT_EQ(text("seats/4/body/person/plate/money"), "5.900");
    say(R_04_GAMESTEP{41, 0});
    EXPECT_FALSE(shown("table/jackpot/corner/mark"));
}

TEST_F(XitoTable, TheCoverWaitsForMeWhenAutomaticPlayEnds) {
    start();
    say(R_04_AUTOSET{1});
    say(R_04_CARDREQUEST{28, {2}, {{dealt(2, "5s 6s 7s 4h 2d 9c 8c")}}});
    pass(1);
    say(R_04_AUTOSET{0});
    pass(3);
    EXPECT_TRUE(game_04().squeeze().covers());
}

TEST_F(XitoTable, AutomaticPlayThatIsToldWhileIWatchIsNotMine) {
    say(R_04_CHAIRMOD{.nNEXTSTATE = 1, .stFROM = chair(2, "Minh"), .stTO = chair(7, "Minh")});
    say(R_04_AUTOSET{1});
    say(R_04_CHAIRMOD{.nNEXTSTATE = 2, .stFROM = chair(7, "Minh"), .stTO = chair(2, "Minh")});
    start();
    say(R_04_GAMESTEP{9, 5000});
    pass(1.1);
    EXPECT_THAT(requests<S_04_CARDACTION>(), IsEmpty());
    EXPECT_FALSE(shown("hud/bets/panel/auto"));

    say(R_04_AUTOSET{1});
    say(R_04_GAMESTEP{9, 5000});
    say(R_04_AUTOSET{0});
    pass(1.1);
    EXPECT_THAT(requests<S_04_CARDACTION>(), IsEmpty()) << "it ended before it chose";
    EXPECT_TRUE(shown("choice/panel"));
}

TEST_F(XitoTable, LooksBesideTheRoundsRunAndGoWithTheHand) {
    start();
    pass(1);
    Player_04 &an = *game_04().player(3);
    game_04().round.hands[3].nMyJokbo = 1;
    an.ResultCardOpen();
    an.gauge().TimerStart(4);
    an.plates().ReByIn();
    game_04().bets().side_pot().SetBettingGold(100);
    pass(.5);
    EXPECT_EQ(seen(4), "3/3");
    EXPECT_NEAR(stage.find("seats/4/round/gauge/line")->angle, 45, 4);
    const char *looks[] = {"seats/4/round/hand", "seats/4/round/gauge"};
    for (const char *look : looks)
        EXPECT_TRUE(shown(look)) << look;
    say(R_04_GAMESTEP{41, 0});
    for (const char *look : looks)
        EXPECT_FALSE(shown(look)) << look;
}

TEST_F(XitoTable, ASeatShadesHidesLightsAndBobsItsCards) {
    start();
    pass(1);
    Player_04 &me = *game_04().me();
    Hand_04 &hand = game_04().round.hands[2];
    hand.cards[0].nJokboCard = hand.cards[2].nJokboCard = true;
    EXPECT_EQ(hand.GetAllTopCard(), 5) << "the seven is not one of the first two";
    EXPECT_EQ(hand.GetJokboTeam(), 5);
    EXPECT_EQ(Hand_04().GetJokboTeam(), -1);

    me.SetWinCard(true);
    EXPECT_TRUE(shown("seats/0/round/cards/0/body/lit"));
    EXPECT_FALSE(shown("seats/0/round/cards/1/body/lit"));
    me.SetCardShade(1);
    me.SetCardShade(3);
    EXPECT_EQ(stage.find("seats/0/round/cards/1/body/face")->color.r, Card::earlier.r);
    me.BigCheck(2);
    pass(.16);
    EXPECT_NEAR(me.GetLastCardPos().y, -5, .5);
    me.MyCardHideOnoff(true);
    EXPECT_EQ(seen(0), "0/0");

    game_04().bets().BetTimeBoardOn(2);
    pass(.5);
    EXPECT_NEAR(Sprite(stage.find("hud/bets/time/fill")).fill(), .75, .02);
    game_04().bets().BetPanelOff();
    EXPECT_FALSE(shown("hud/bets/time"));
}

TEST_F(XitoTable, TheChoiceIsSentOnceAndNotAtAllWhenTheTimeIsOver) {
    start();
    say(R_04_GAMESTEP{9, 400});
    say(R_04_GAMESTEP{9, 1000});
    pass(.6);
    EXPECT_TRUE(shown("choice/panel"));
    pass(.5);
    EXPECT_FALSE(shown("choice/panel"));
    EXPECT_THAT(requests<S_04_CARDACTION>(), IsEmpty());

    say(R_04_AUTOSET{1});
    say(R_04_GAMESTEP{9, 5000});
    pass(1.1);
    EXPECT_EQ(requests<S_04_CARDACTION>().size(), 1u) << "by itself, after a fifth of the time";

    say(R_04_AUTOSET{0});
    say(R_04_GAMESTEP{9, 5000});
    pass(.3);
    const Vec2 card = stage.find("choice/panel/cards/2")->canvas_position();
    stage.input({InputEvent::press, card});
    say(R_04_GAMESTEP{9, 4000}); // said again under the finger
    stage.input({InputEvent::release, card});
    pass(2);
    const auto chosen = requests<S_04_CARDACTION>();
    ASSERT_EQ(chosen.size(), 1u);
    EXPECT_EQ(chosen[0].nCARDPOS, 2);
    EXPECT_EQ(chosen[0].stUSER.nSERIAL, 2);
}

TEST_F(XitoTable, TheLastCardOpensByItselfButNotAfterTheHand) {
    st04_DIVIDCARD mine = dealt(2, "5s 6s 7s 4h 2d 9c 8c");
    mine.nJOKBO = int(GRADE_POINT_04::_MAUNTAIN);
    start();
    say(R_04_CARDREQUEST{28, {2}, {{mine}}});
    pass(4.9);
    EXPECT_FALSE(shown("seats/0/round/hand"));
    pass(.4);
    EXPECT_TRUE(shown("seats/0/round/hand"));
    EXPECT_EQ(Sprite(stage.find("seats/0/round/hand/name")).sprite(), "word-straight");

    start();
    say(R_04_CARDREQUEST{28, {2}, {{mine}}});
    pass(1);
    asked();
    say(R_04_GAMESTEP{41, 0});
    EXPECT_FALSE(shown("squeeze/board"));
    EXPECT_THAT(asked(), Contains(40111));
}

TEST_F(XitoTable, ATickBesideTheCoverHalvesTheWaitForTheNextLastCard) {
    st04_DIVIDCARD mine = dealt(2, "5s 6s 7s 4h 2d 9c 8c");
    mine.nJOKBO = int(GRADE_POINT_04::_MAUNTAIN);
    start();
    say(R_04_CARDREQUEST{28, {2}, {{mine}}});
    pass(1);
    tap("squeeze/board/option/auto");
    EXPECT_EQ(store().get("CardAutoCheck", 0), 1);

    start();
    say(R_04_CARDREQUEST{28, {2}, {{mine}}});
    pass(3.2);
    EXPECT_TRUE(shown("seats/0/round/hand"));
    store().erase({"CardAutoCheck"});
}

TEST_F(XitoTable, AllInIsWhoHasNothingLeft) {
    say(R_04_GAMESTART{.lUSRBET = {{.stUSER = {3}}}, .lDIVIDUSERCARD = {dealt(3, "8s 9s 2h")}});
    EXPECT_TRUE(shown("seats/4/round/all-in"));
    start();
    for (int64_t left : {900, 0}) {
        say(R_04_USERBATTING{.nBETSTAT = int(BTN_CHECK),
                             .stCURRENT = {.stUSER = {3}, .stHAVEMONEY = {Money::of(left)}}});
        EXPECT_EQ(shown("seats/4/round/all-in"), left == 0);
    }
    say(R_04_GAMESTEP{41, 0});
    EXPECT_FALSE(shown("seats/4/round/all-in"));
}

TEST_F(XitoTable, AResultPassesAnUnknownSeatAndNamesOnlyHandsThatWereCompared) {
    const st04_RESULT_INFO nobody{.stUSER = {4}, .nRANK = 1};
    const st04_RESULT_INFO winner{
        .stUSER = {3}, .stRESULT = Money::of(700), .nRANK = 1, .nJOKBO = 2, .stHAVEMONEY = {Money::of(1600)}};
    const st04_RESULT_INFO side{.stUSER = {0}, .stSIDE = Money::of(50), .nRANK = 2}, loser{.stUSER = {2}, .nRANK = 2};
    const auto verdict = [](int serial) { return game_04().round.hands[serial].verdict; };
    start();
    say(R_04_RESULT{37, 3, {winner}});
    EXPECT_EQ(seen(0), "3/0") << "the deal goes on";
    EXPECT_EQ(text("seats/4/body/person/plate/money"), "900") << "not the step of a result";
    say(R_04_RESULT{36, 3, {nobody, winner, side, loser}});
    EXPECT_EQ(text("seats/4/body/person/plate/money"), "1.600");
    EXPECT_THAT((std::array{verdict(3), verdict(0), verdict(2)}),
                ElementsAre(Verdict::win, Verdict::win, Verdict::loss));
    say(R_04_OTHERPLAYERLEFT{{0, "Lan"}});
    EXPECT_EQ(score(table()->place_of(0)), "+50");

    start();
    say(R_04_RESULT{36, 1, {winner, side, loser}});
    EXPECT_THAT((std::array{verdict(3), verdict(0), verdict(2)}),
                ElementsAre(Verdict::unshown, Verdict::none, Verdict::none));
    EXPECT_FALSE(shown("seats/4/round/hand/name"));
}

TEST_F(XitoTable, OneWhoHasLeftStillBetsShowsAndWinsButNotANewcomersMoney) {
    const st04_USERBET an{.stUSER = {3}, .stHAVEMONEY = {Money::of(1600)}};
    const R_04_RESULT result{
        36,
        2,
        {st04_RESULT_INFO{.stUSER = {3}, .stRESULT = Money::of(700), .nRANK = 1, .stHAVEMONEY = an.stHAVEMONEY}}};
    start();
    say(R_04_CURRENTBET{.nTIME = 9000, .stCURRENT = {.stUSRBET = {.stUSER = {0}}}});
    say(R_04_OTHERPLAYERLEFT{{3, "An"}});
    say(R_04_CURRENTBET{.nTIME = 9000, .stCURRENT = {.stUSRBET = an}});
    EXPECT_FALSE(game_04().player(0)->on_turn());
    say(R_04_USERBATTING{.nBETSTAT = int(BTN_CALL), .stTOTAL = Money::of(700), .stCURRENT = an});
    EXPECT_EQ(text("round/pot/total/text"), "700");
    say(R_04_CARDREQUEST{34, {2}, {{dealt(3, "8s 9s 2h 5h 6h")}}});
    say(result);
    pass(1);
    EXPECT_EQ(seen(4), "5/5");
    EXPECT_EQ(score(4), "+700");
    EXPECT_EQ(game_04().round.chips, 0);

    say(R_04_CHAIRSTATE{{chair(0, "Lan"), chair(1, ""), chair(2, "Minh"), chair(3, "Ha", 50), chair(4, "")}});
    say(result);
    pass(1);
    EXPECT_EQ(text("seats/4/body/person/plate/money"), "50");
    EXPECT_EQ(seen(4) + score(4), "5/5+700");
}

TEST_F(XitoTable, WhatMyPredecessorPlaysOnMyChairIsNotMine) {
    start();
    say(R_04_OTHERPLAYERLEFT{{3, "An"}});
    say(R_04_CHAIRMOD{.nNEXTSTATE = 1, .stFROM = chair(2, "Minh"), .stTO = chair(7, "Minh")});
    say(R_04_CHAIRMOD{.nNEXTSTATE = 2, .stFROM = chair(7, "Minh"), .stTO = chair(3, "Minh", 50)});
    offer(BTN_CALL, 1000);
    say(R_04_CURRENTBET{.nTIME = 9000, .stCURRENT = {.stUSRBET = {.stUSER = {3, "An"}}}});
    tap("hud/bets/panel/places/5");
    EXPECT_THAT(requests<S_04_USERBATTING>(), IsEmpty());
    say(R_04_USERGAMESTATE{.lUSRBET = {{.stUSER = {3, "An"}, .lCARDS = dealt(3, "8s 9s 2h").lCARDS}}});
    EXPECT_EQ(seen(0), "0/0");
    say(R_04_RESULT{36, 1, {st04_RESULT_INFO{.stUSER = {3}, .stRESULT = Money::of(700), .nRANK = 1}}});
    EXPECT_EQ(game_04().round.hands[3].verdict, Verdict::unshown);
    EXPECT_EQ(score(0), "+700");
    EXPECT_EQ(text("seats/0/body/person/plate/money"), "50");
}

TEST_F(XitoTable, ALeaverWinsWhetherASnapshotComesBeforeOrAfter) {
    const R_04_RESULT result{36, 2, {st04_RESULT_INFO{.stUSER = {3}, .stRESULT = Money::of(700), .nRANK = 1}}};
    R_04_USERGAMESTATE state = snapshot(30, "5s 6s 7s");
    state.lUSRBET.push_back(st04_USERSTATE{.stUSER = {3}, .nLIVE = 1, .lCARDS = dealt(3, "8s 9s 2h").lCARDS});
    say(R_04_CURRENTBET{.nTIME = 9000, .stCURRENT = {.stUSRBET = {.stUSER = {3}}}});
    say(R_04_OTHERPLAYERLEFT{{3, "An"}});
    say(state);
    EXPECT_EQ(seen(4), "0/0");
    EXPECT_FALSE(game_04().player(3)->on_turn());
    say(R_04_CARDREQUEST{34, {2}, {{dealt(3, "8s 9s 2h 5h 6h")}}});
    say(result);
    say(state);
    pass(1);
    EXPECT_EQ(seen(4) + score(4), "5/5+700");
}

TEST_F(XitoTable, WhenIStandUpMyCardsShowAtNobodysPlace) {
    start();
    pass(1);
    say(R_04_CHAIRMOD{.nNEXTSTATE = 1, .stFROM = chair(2, "Minh"), .stTO = chair(7, "Minh")});
    std::string cards;
    for (int place = 0; place < 5; place++)
        cards += seen(place) + " ";
    EXPECT_EQ(cards, "3/0 0/0 3/0 0/0 0/0 ");
}

TEST_F(XitoTable, OneWhoIsLeftAloneWaits) {
    start();
    for (int serial : {0, 3})
        say(R_04_OTHERPLAYERLEFT{{serial}});
    say(R_04_CARDREQUEST{34, {2}, {{dealt(0, "2s 3s 4s"), dealt(3, "8s 9s 2h")}}});
    say(R_04_GAMESTEP{41, 0});
    say(R_04_GAMESTEP{0, 0});
    EXPECT_TRUE(shown("hud/wait"));
}

TEST_F(XitoTable, EveryStepIsTakenAndOnlyACardsStepNamesTheCard) {
    start();
    std::string labels;
    for (int step = 0; step < int(GAME_STEP_04::IS_GAME_END); step++) {
        say(R_04_GAMESTEP{step, 0});
        labels += text("round/cards/label/text").back();
    }
    EXPECT_EQ(labels, "3333333333333"
                      "444445555566666"
                      "7777777777777");
    say(R_04_EXITBOOKING{{3}, 1});
    EXPECT_TRUE(shown("seats/4/body/person/booking"));
    asked();
    for (int step = int(GAME_STEP_04::IS_GAME_END); step <= int(GAME_STEP_04::_STEP_MAX); step++)
        say(R_04_GAMESTEP{step, 0});
    EXPECT_FALSE(shown("round/cards/label") || shown("seats/4/body/person/booking"));
    EXPECT_EQ(requests<S_04_GAMESYNC>().size(), 1u);
}

TEST_F(XitoTable, TheServerBetsForMeTellsMyLevelGivesAPasswordAndRefusesMe) {
    const std::string cover = "hud/bets/panel/auto";
    say(R_04_AUTOBET_STAT{1});
    say(R_04_AUTOSET{0});
    EXPECT_TRUE(shown(cover));
    say(R_04_AUTOBET_STAT{0});
    EXPECT_FALSE(shown(cover));

    say(R_04_LEVELGAGE{
        .stLV = {.stPOINT = Money::of(125), .stMIN_POINT = Money::of(100), .stMAX_POINT = Money::of(200)}});
    EXPECT_FLOAT_EQ(Sprite(stage.find("seats/0/level/fill")).fill(), .25f);

    say(R_SESSIONID<4>{"anew"});
    EXPECT_EQ(std::exchange(cGlobalInfos::_g_strLoginPassword, ""), "anew");
    say(R_CONNECT_ERROR<4>{});
    EXPECT_TRUE(shown("table/lost"));
}

TEST_F(XitoTable, PlatesAddUpAShareAndGoWithTheHand) {
    MoneyPlates &plates = game_04().me()->plates();
    plates.ResultMoneyTakeAction(true, 300, .1, {}, {}, 0);
    pass(.2);
    plates.ResultMoneyTakeAction(true, 400, .1, {}, {}, .1);
    pass(.3);
    EXPECT_EQ(text("seats/0/round/plates/result/text"), "700");
    plates.ResultMoneySum(700, .1);
    pass(.2);
    EXPECT_EQ(text("seats/0/round/plates/bet/text"), "700");
    EXPECT_FALSE(shown("seats/0/round/plates/result"));
    plates.ResultMoneySumSecond(700, .5);
    EXPECT_EQ(text("seats/0/body/person/plate/money"), "300");
    pass(.6);
    EXPECT_EQ(text("seats/0/body/person/plate/money"), "1.000");
    plates.BetAction(5, 10, 1);
    say(R_04_GAMESTEP{41, 0});
    pass(1.2);
    EXPECT_FALSE(shown("seats/0/round/plates/result") || shown("seats/0/round/plates/bet"));
}

} // namespace
