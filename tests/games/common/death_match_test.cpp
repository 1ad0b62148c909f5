#include "games/common/deathmatch/death_match.hpp"
#include "hub/death_match_button.hpp"
#include "tests/games/common/sample_table.hpp"
#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

const std::string overlay = "table/death-match/";

struct TableDeathMatch : SampleTable {
    DeathMatchRule rule{
        .take_step = [](int) {}, .set_dealer = [](int) {}, .show_room = [](const std::string &, int64_t) {}};

    ~TableDeathMatch() {
        SampleGame::rules.death_match = nullptr;
        cGlobalInfos::_g_bDeathMatch = false;
    }
    void sit(int round = 2) {
        SampleGame::rules.death_match = &rule;
        enter(0);
        say(R_CHAIRSTATE<5>{{chair(0, "Minh"), chair(1, "Bao"), chair(2, "Lan"), chair(3, "Ha")}});
        say(R_DMROOMINFO<5>{round, Money::of(10), Money::of(1000)});
        heard.clear();
    }
    void offer(int ms, bool may_buy = true) {
        say(R_DMREBUYIN<5>{.nROUND = 2, .nBUYINBTN = may_buy, .nREMAINSEC = ms});
        pass(.3);
    }
    std::vector<int> answers() {
        pass(.1);
        std::vector<int> codes;
        for (const auto &packet : std::exchange(heard, {}))
            if (packet.iProtocol == S_REQ_DMREBUYIN<5>::ID)
                codes.push_back(read<S_REQ_DMREBUYIN<5>>(packet.body).nREQCODE);
        return codes;
    }
    void bao_takes_all() {
        say(R_DMRESULTINFO<5>{
            0, 1000, {{{1, "Bao"}, {}, Money::of(4000), {{0, 1000}, {3, 1000}, {9, 1000}, {2, -1}}}}});
    }
    std::string money(int place) { return text(fmt::format("seats/{}/body/person/plate/money", place)); }
};

} // namespace

TEST(DeathMatchTexts, PrizesAndTimes) {
    EXPECT_EQ(DeathMatchWinner::GetGameMoneyString(1'234'567, 1'000'000), "1,234K");
    EXPECT_EQ(DeathMatchWinner::GetGameMoneyString(1'234'567, 10'000'000), "1,234,567");
    EXPECT_EQ(DeathMatchWinner::GetGameMoneyString(-5, 1'000'000), "0");
    EXPECT_EQ(Btn_DMAni::TimeConverter(3909.9), "01:05:09");
    EXPECT_EQ(Btn_DMAni::TimeConverter(360'000), "100:00:00");
}

TEST_F(TableDeathMatch, TheCountdownGoesByWholeSecondsAndNeverOutlivesTheStart) {
    sit();
    say(R_DMREADY<5>{1, "", 15'900, 1'999});
    pass(1.1);
    EXPECT_EQ(Digits(stage.find(overlay + "start/countdown/seconds")).text(), "15");
    say(R_GAMESTEP<5>{34});
    EXPECT_TRUE(shown(overlay + "start/countdown")) << "only a hand's first steps end it";
    say(R_DMREADY<5>{0, "wait", 0});
    EXPECT_FALSE(shown(overlay + "start/countdown"));
    EXPECT_EQ(text(overlay + "start/waiting/words"), "wait");

    say(R_DMREADY<5>{1, "", 15'000, 2'000});
    say(R_DMROUND<5>{3, 1});
    pass(3);
    EXPECT_FALSE(shown(overlay + "start/countdown") || shown(overlay + "start/crest") || shown(overlay + "round"));
}

TEST_F(TableDeathMatch, TheCountdownGoesOnWhileTheServerTellsItAgain) {
    sit();
    for (int left = 15; left > 10; left--) {
        say(R_DMREADY<5>{1, "", left * 1000, 2'000});
        pass(.98);
    }
    EXPECT_EQ(Digits(stage.find(overlay + "start/countdown/seconds")).text(), "13") << "as told two seconds ago";
}

TEST_F(TableDeathMatch, AnOfferTakesOneAnswerOrNone) {
    sit();
    offer(10'500);
    EXPECT_EQ(text(overlay + "re-buy/frame/clock/seconds"), "9");
    say(R_DMREBUYINTURN<5>{0, 10'000, {{0, "Minh"}}});
    EXPECT_FALSE(shown(overlay + "no-re-buy"));
    tap(overlay + "re-buy/frame/buy");
    offer(2'000, false);
    EXPECT_THAT(answers(), ElementsAre(1));
    EXPECT_FALSE(Button(stage.find(overlay + "re-buy/frame/buy")).enabled());
    EXPECT_TRUE(shown(overlay + "re-buy")) << "the closing of the first does not close the second";
    pass(2.5);
    EXPECT_FALSE(shown(overlay + "re-buy"));
    EXPECT_THAT(answers(), IsEmpty());

    offer(5'000);
    say(R_DMREBUYINDONE<5>{0, {3, "Ha"}});
    EXPECT_TRUE(shown(overlay + "re-buy"));
    say(R_DMREBUYINDONE<5>{0, {0, "Minh"}});
    pass(.3);
    EXPECT_FALSE(shown(overlay + "re-buy")) << "the server has settled mine";

    say(R_DMREBUYINTURN<5>{});
    EXPECT_TRUE(shown(overlay + "no-re-buy"));
    offer(5'000);
    tap(overlay + "re-buy/frame/give-up");
    EXPECT_THAT(answers(), ElementsAre(0));
}

TEST_F(TableDeathMatch, AResultEmptiesSeatsAndPlatesAlsoOfThoseWhoLeft) {
    sit();
    say(R_DMGIVEUPBUYIN<5>{0, Money::of(700), 0, {{2, 2}}});
    say(R_OTHERPLAYERLEFT<5>{{2, "Lan"}});
    EXPECT_EQ(text(overlay + "seats/2/give-up/money"), "700");
    bao_takes_all();
    EXPECT_TRUE(shown(overlay + "seats/3/give-up"));
    pass(1.2);
    EXPECT_THAT((std::vector{money(0), money(1), money(3)}), ElementsAre("0", "4,000", "0"));
    EXPECT_FALSE(shown(overlay + "seats/2/give-up") || shown(overlay + "seats/3/give-up"));
    EXPECT_FALSE(table()->coins().flying());
}

TEST_F(TableDeathMatch, NewcomersNeitherWinNorPay) {
    sit();
    for (int serial = 0; serial < 4; serial++)
        table()->seating.deal_in(serial);
    say(R_CHAIRSTATE<5>{{chair(1, "Nam", 77), chair(3, "Mai", 88)}});
    bao_takes_all();
    pass(1.2);
    EXPECT_THAT((std::vector{money(0), money(1), money(3)}), ElementsAre("0", "77", "88"));
}

TEST_F(TableDeathMatch, BeforeAnyDealWhoeverSitsThereWinsAndPays) {
    sit();
    say(R_CHAIRSTATE<5>{{chair(1, "Nam", 77), chair(3, "Mai", 88)}});
    bao_takes_all();
    pass(1.2);
    EXPECT_THAT((std::vector{money(0), money(1), money(3)}), ElementsAre("0", "4,000", "0"));
}

TEST_F(TableDeathMatch, TheLastRoundHasNoPlatesAndSettlingGivesTheMoneyAtOnce) {
    sit(5);
    bao_takes_all();
    EXPECT_FALSE(shown(overlay + "seats/3/give-up"));
    table()->settle();
    EXPECT_THAT((std::vector{money(1), money(2), money(3)}), ElementsAre("4,000", "1,000", "0"));
}

TEST_F(TableDeathMatch, WhichReBuysAreShown) {
    sit();
    for (const auto &[only_full, all, amount, shown_then] : {std::tuple{true, 0, 999, "1,000"},
                                                             {true, 1, 2000, "2,000"},
                                                             {false, 1, 3000, "2,000"},
                                                             {false, 0, 500, "500"},
                                                             {true, 0, 1000, "1,000"}}) {
        rule.only_full_buys = only_full;
        say(R_DMREBUYINDONE<5>{all, {3, "Ha"}, Money::of(amount)});
        pass(1.1);
        EXPECT_EQ(money(3), shown_then) << amount;
    }
}

TEST_F(TableDeathMatch, TheFirstBuyInMayCountOnlyWithANewAnte) {
    for (const bool with_ante : {false, true}) {
        rule.buy_in_with_ante = with_ante;
        sit();
        say(R_DMROOMINFO<5>{2, Money::of(10), Money::of(3000)});
        say(R_DMREBUYINDONE<5>{0, {3, "Ha"}, Money::of(2000)});
        pass(1.1);
        EXPECT_EQ(money(3), with_ante ? "2,000" : "1,000");
    }
}

TEST_F(TableDeathMatch, ThePotLiesWhereTheCoinsFlyTo) {
    sit();
    say(R_DMGIVEUPBUYIN<5>{0, Money::of(700), 1000, {{2, 1}, {3, 3}}});
    pass(2.2);
    EXPECT_EQ(text(overlay + "seats/1/give-up/money"), "700");
}

TEST_F(TableDeathMatch, TheNextRoundEndsAnOfferAndItsClocks) {
    sit();
    offer(10'000);
    say(R_DMREBUYINTURN<5>{0, 10'000, {{1, "Bao"}}});
    say(R_DMROUND<5>{3, 1});
    pass(.5);
    EXPECT_TRUE(shown(overlay + "re-buy")) << "it is for a later round";
    say(R_DMROUND<5>{3, 2});
    pass(.5);
    EXPECT_FALSE(shown(overlay + "re-buy"));
    EXPECT_FALSE(table()->seat(1)->on_turn());
    EXPECT_THAT(answers(), IsEmpty());
}

TEST_F(TableDeathMatch, WhatPrecedesAHandMayBeToldAgainInIt) {
    rule.hand_ends = 41;
    sit();
    say(R_GAMESTEP<5>{7});
    table()->seat(0)->start_timer(15);
    say(R_DMREADY<5>{0, "wait", 0});
    say(R_DMROUND<5>{3, 2});
    EXPECT_FALSE(shown(overlay + "start/waiting"));
    EXPECT_TRUE(table()->seat(0)->on_turn());
    say(R_GAMESTEP<5>{41});
    say(R_DMREADY<5>{0, "wait", 0});
    EXPECT_TRUE(shown(overlay + "start/waiting"));
}

TEST_F(TableDeathMatch, ThePotIsPaidWhenOnlyThoseWhoLeftHavePaid) {
    sit();
    say(R_DMGIVEUPBUYIN<5>{0, Money::of(700), 0, {{2, 2}}});
    say(R_OTHERPLAYERLEFT<5>{{2, "Lan"}});
    say(R_DMRESULTINFO<5>{0, 1000, {{{1, "Bao"}, {}, Money::of(1700), {{2, Money::of(500)}}}}});
    EXPECT_EQ(text(overlay + "seats/2/give-up/money"), "700");
    EXPECT_TRUE(table()->coins().flying());
    pass(1.2);
    EXPECT_FALSE(shown(overlay + "seats/2/give-up"));
    EXPECT_EQ(money(1), "1,700");
}

TEST_F(TableDeathMatch, WhoGivesUpMayBeStoodUpUntilTheChairIsNamedAgain) {
    const auto in_sight = [&] {
        std::vector<float> alphas;
        for (const Player *player : table()->players)
            alphas.push_back(player->object()->color.a);
        return alphas;
    };
    rule.plate_stands_up = true;
    sit();
    say(R_DMGIVEUPBUYIN<5>{0, Money::of(700), 0, {{2, 2}}});
    pass(1);
    EXPECT_THAT(in_sight(), ElementsAre(1, 1, 0, 1));
    bao_takes_all();
    pass(2.2);
    EXPECT_THAT(in_sight(), ElementsAre(1, 1, 0, 1)) << "the losers are back, to buy again";
    say(R_DMGIVEUPBUYIN<5>{0, Money::of(700), 0, {{0, 0}}});
    say(R_DMRESULTINFO<5>{0, 1000, {{{1, "Bao"}, {}, Money::of(4000), {{3, 1000}}}}});
    say(R_CHAIRMOD<5>{.nNEXTSTATE = int(USERSTATE::US_NONE), .stFROM = chair(3, "Ha")});
    pass(2.2);
    EXPECT_THAT(in_sight(), ElementsAre(0, 1, 0, 1)) << "who leaves names no chair to go to";
    say(R_CHAIRMOD<5>{.nNEXTSTATE = int(USERSTATE::US_SIT), .stFROM = chair(2, "Lan"), .stTO = chair(2, "Lan")});
    pass(1);
    EXPECT_THAT(in_sight(), ElementsAre(0, 1, 1, 1));
}

TEST_F(TableDeathMatch, ThePotOnASeatThatPlaysOnLiesUnderItsCards) {
    rule.plate_stands_up = true;
    sit();
    const Object &plate = *stage.find(overlay + "seats/1/give-up"), &seat = *table()->players[1]->object();
    say(R_DMGIVEUPBUYIN<5>{0, Money::of(700), 0, {{2, 1}}});
    pass(1);
    EXPECT_EQ(seat.color.a, 0);
    EXPECT_TRUE(plate.panel->order);
    EXPECT_FALSE(shown(overlay + "seats/1/give-up/word")) << "it was another who gave up";
    st_CHAIR plays = chair(1, "Bao");
    plays.nSTATE = int(USERSTATE::US_PLAY);
    say(R_CHAIRSTATE<5>{{plays}});
    pass(1);
    EXPECT_EQ(seat.color.a, 1);
    EXPECT_TRUE(plate.active());
    EXPECT_FALSE(plate.panel->order);
}

TEST_F(TableDeathMatch, ANewAnteRollsFromTheOldOneOrFromZero) {
    static int64_t ante;
    rule.show_room = [](const std::string &, int64_t shown) { ante = shown; };
    for (const bool from_zero : {false, true}) {
        rule.ante_from_zero = from_zero;
        sit();
        pass(1.1);
        say(R_DMROOMINFO<5>{3, Money::of(1000)});
        pass(.48);
        EXPECT_NEAR(ante, 500, 30);
        pass(.6);
        say(R_DMROOMINFO<5>{4, Money::of(1001)});
        EXPECT_EQ(ante < 100, from_zero);
        pass(1);
        EXPECT_EQ(ante, 1001);
    }
}

TEST_F(TableDeathMatch, TheSeatsClocksRunForTheTimeOfTheDecision) {
    sit();
    say(R_DMREBUYINTURN<5>{0, 2'000, {{1, "Bao"}}});
    pass(1);
    EXPECT_NEAR(Sprite(stage.find("seats/1/body/person/timer")).fill(), .5, .05);
}

TEST_F(TableDeathMatch, EmptiedMoneyComesBackWithATicketOrTheRound) {
    rule.result_empties = rule.shows_my_name = true;
    sit();
    EXPECT_EQ(text("seats/0/body/person/plate/name"), "Minh");
    bao_takes_all();
    pass(1.2);
    EXPECT_EQ(money(1), "");
    say(R_DMREBUYINDONE<5>{0, {3, "Ha"}, Money::of(2000)});
    pass(1.1);
    EXPECT_THAT((std::vector{money(1), money(3)}), ElementsAre("", "2,000"));
    say(R_DMROUND<5>{3, 3});
    EXPECT_EQ(money(1), "4,000");
}
