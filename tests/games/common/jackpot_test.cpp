#include "games/common/jackpot/jackpot.hpp"
#include "games/common/show/card.hpp"
#include "tests/games/common/sample_table.hpp"

namespace {

const std::string ceremony = "jackpot/body";

struct TableJackpot : SampleTable {
    void sit(JackpotRule rule = {}) {
        SampleGame::rules.jackpot = rule;
        enter(0);
        say(R_CHAIRSTATE<5>{{chair(0, "Minh"), chair(1, "Bao"), chair(2, ""), chair(3, "Ha")}});
    }
    static R_RESULTJACKPOT<5> payout(int to, int64_t prize, List<st_TIME> times = {{0, 2000}, {1, 500}, {2, 500}}) {
        return {.lANITIME = times, .nTO_POS = to, .stJACKPOTMONEY = Money::of(prize)};
    }
    int golden_aces() {
        int count = 0;
        for (int suit = 1; suit <= 4; suit++) {
            stage.find("card")->get<Card>()->show(card_of(1, suit));
            count += Sprite(stage.find("card/body/face")).sprite() == "card-tight-" + std::to_string(54 + suit);
        }
        return count;
    }
    std::string digits() {
        std::string all;
        for (const auto &digit : stage.find(ceremony + "/digits")->children())
            if (digit->active())
                all.insert(0, 1, Sprite(digit->find("face")).sprite().back());
        return all;
    }
    std::string money(int place) { return text(fmt::format("seats/{}/body/person/plate/money", place)); }
};

} // namespace

TEST_F(TableJackpot, AcesFollowThePercentageUntilThePayout) {
    sit();
    for (const auto &[percent, aces] : {std::pair{79, 0}, {80, 1}, {92, 3}, {79, 3}, {85, 2}, {255, 4}, {84, 1}}) {
        say(R_JACKPOTPREVIEW<5>{{}, "", percent});
        EXPECT_EQ(golden_aces(), aces) << percent;
    }
    say(R_JACKPOTOPEN<5>{Money::of(5000), "", 1, {}});
    EXPECT_EQ(golden_aces(), 4);
    say(payout(1, 5000));
    EXPECT_EQ(golden_aces(), 0);
}

TEST_F(TableJackpot, APreviewMayBeAnnouncedInTheCorner) {
    sit();
    Jackpot::Instance->SetJackpotPreview(1, "Sắp nổ hũ!");
    pass(.2);
    EXPECT_TRUE(shown("table/jackpot/corner/mark"));
    EXPECT_FALSE(shown("table/jackpot/corner/words/box"));
    pass(.3);
    EXPECT_TRUE(shown("table/jackpot/corner/words/box"));
    EXPECT_EQ(text("table/jackpot/corner/words/box/text"), "Sắp nổ hũ!");
}

TEST_F(TableJackpot, ThePayoutRollsItsDigitsAndThenTheWinnersMoney) {
    sit();
    say(payout(1, 1'234'567));
    pass(1.5);
    EXPECT_EQ(digits(), "1,234,567");
    EXPECT_EQ(stage.find(ceremony + "/bar")->size.x, 620);
    EXPECT_EQ(money(1), "1,000");
    pass(3);
    EXPECT_EQ(money(1), "1,235K");
    EXPECT_FALSE(shown(ceremony));

    say(payout(3, 80));
    pass(1.5);
    EXPECT_EQ(digits(), "80") << "nothing is left of the longer one";
}

TEST_F(TableJackpot, APayoutTakesFromItsMessageOnlyWhatCountsAtTheTable) {
    using enum JackpotMoney;
    const struct {
        JackpotMoney way;
        const char *money, *gain;
    } cases[] = {{added_with_gain, "6,000", "70"}, {added, "6,000", "0"}, {told, "300", "70"}, {later, "1,000", "0"}};
    for (const auto &[way, shown_money, shown_gain] : cases) {
        sit({.money = way});
        auto prize = payout(0, 5000);
        prize.stHAVEMONEY = {Money::of(300), Money::of(70)};
        say(prize);
        pass(5);
        EXPECT_EQ(money(0), shown_money) << int(way);
        EXPECT_EQ(text("seats/0/body/person/plate/name"), shown_gain) << int(way);
    }
}

TEST_F(TableJackpot, OnlyAPayoutVeilsTheTableAndOnlyInItsRound) {
    sit();
    const auto in_front = [&] { return shown(ceremony + "/veil") || stage.find("jackpot")->panel; };
    say(R_JACKPOTOPEN<5>{Money::of(5000), "", 1, {{0, 1000}, {1, 200}}});
    pass(2);
    EXPECT_TRUE(shown(ceremony + "/dragons"));
    EXPECT_FALSE(in_front());
    say(payout(1, 5000));
    pass(.5);
    EXPECT_TRUE(in_front());
    say(payout(3, 7000));
    EXPECT_EQ(money(1), "6,000") << "the earlier one is paid at once";
    pass(.5);
    table()->settle();
    EXPECT_EQ(money(3), "8,000");
    EXPECT_FALSE(in_front());
    pass(.9);
    EXPECT_EQ(digits(), "7,000");
    pass(5);
    EXPECT_FALSE(shown(ceremony));
    EXPECT_EQ(money(3), "8,000");
}

TEST_F(TableJackpot, MissingTimesAndMissingWinnersDoNoHarm) {
    sit({.mark = JackpotMark::on_seats});
    say(R_JACKPOTPOS<5>{{}, 255, 3, Money::of(4000)});
    pass(1.1);
    EXPECT_EQ(text("table/jackpot/badge/body/pad/amount"), "4,000");
    sit();
    say(payout(3, 5000, {{0, 1000}}));
    EXPECT_TRUE(shown(ceremony));
    pass(2);
    EXPECT_EQ(money(3), "6,000");
    say(R_JACKPOTPOS<5>{{{0, 300}}, 255, 2, Money::of(9000)});
    say(payout(2, 5000));
    pass(7);
    sit();
    say(R_OTHERPLAYERLEFT<5>{{3, "Ha"}});
    say(payout(3, 5000));
    EXPECT_EQ(text(ceremony + "/winner/name"), "Ha");
    pass(4);
    say(payout(1, 5000));
    pass(.3);
    say(R_CHAIRSTATE<5>{{chair(0, "Minh"), chair(1, "Lan", 300), chair(2, ""), chair(3, "Ha")}});
    pass(7);
    EXPECT_FALSE(shown(ceremony));
    EXPECT_EQ(money(1), "300");
}

TEST_F(TableJackpot, ANewcomerOnTheWinnersChairGetsNothing) {
    sit();
    table()->seating.deal_in(1);
    say(R_CHAIRSTATE<5>{{chair(1, "Lan", 300)}});
    say(payout(1, 5000));
    EXPECT_EQ(text(ceremony + "/winner/name"), "Bao");
    pass(7);
    table()->settle();
    EXPECT_EQ(money(1), "300");
}

TEST_F(TableJackpot, AHandOverDuringTheOpeningOutlastsIt) {
    for (const int first_holder : {1, Jackpot::the_table}) {
        sit();
        say(R_JACKPOTOPEN<5>{Money::of(5000), "", first_holder, {{0, 1000}, {1, 200}}});
        say(R_JACKPOTPOS<5>{{{0, 200}}, first_holder, 3, Money::of(7000)});
        pass(8);
        EXPECT_EQ(text("table/jackpot/corner/mark/pad/name"), "Ha");
        EXPECT_EQ(text("table/jackpot/corner/mark/pad/amount"), "7,000");
    }
}

TEST_F(TableJackpot, AWornMarkKeepsItsTimesByIndexAndGoesWithItsHolder) {
    sit({.mark = JackpotMark::on_seats, .times = JackpotTimes::by_index, .index = {.hand_over = 50}});
    const std::string badge = "table/jackpot/badge/body";
    say(R_JACKPOTPOS<5>{{{7, 0}, {50, 500}}, 255, 1, Money::of(9000)});
    say(R_JACKPOTPOS<5>{{}, 1, 3, Money::of(9000)});
    EXPECT_TRUE(shown(badge + "/rays"));
    pass(2);
    EXPECT_EQ(text(badge + "/pad/amount"), "9,000");
    EXPECT_EQ(stage.find(badge)->canvas_position(), table()->seat(3)->photo_place());
    say(R_OTHERPLAYERLEFT<5>{{3, "Ha"}});
    pass(.1);
    EXPECT_FALSE(shown(badge));
}

TEST_F(TableJackpot, AMarkForAFreeChairLeavesItsHolderAndWaitsThere) {
    sit({.mark = JackpotMark::on_seats});
    const std::string pad = "table/jackpot/badge/body/pad";
    say(R_JACKPOTPOS<5>{{}, 255, 1, Money::of(9000)});
    say(R_JACKPOTPOS<5>{{}, 1, 2, Money::of(9000)});
    pass(.1);
    EXPECT_FALSE(shown(pad));
    say(R_CHAIRSTATE<5>{{chair(0, "Minh"), chair(1, "Bao"), chair(2, "Lan"), chair(3, "Ha")}});
    pass(.1);
    EXPECT_TRUE(shown(pad));
    const Vec2 from_the_face = stage.find(pad)->canvas_position() - table()->seat(2)->photo_place();
    EXPECT_EQ(from_the_face.x, 0);
    EXPECT_GT(from_the_face.y, 70);
}

TEST_F(TableJackpot, ClipsMayStartTheDanceTheFlightAndTheReward) {
    sit();
    Object &jackpot = *stage.find("table/jackpot");
    call_action(jackpot, "_AniJackpot", "2");
    pass(1.2);
    EXPECT_TRUE(shown(ceremony + "/dragons"));
    pass(.6);
    EXPECT_FALSE(shown(ceremony));

    say(payout(1, 5000));
    pass(7);
    call_action(jackpot, "JackpotCenterMove", "2");
    pass(.4);
    EXPECT_FALSE(shown(ceremony)) << "the mark is on its way";
    pass(1.6);
    EXPECT_EQ(digits(), "5,000");
    pass(5);
    EXPECT_EQ(money(1), "6,000") << "it is not paid again";

    Object &corner = *jackpot.find("corner");
    corner.get<JackpotCorner>()->QuestRewardAnimation({300, 0}, {100, 0}, 1);
    pass(.5);
    EXPECT_NEAR(corner.find("reward")->canvas_position().x, 200, 5);
    pass(.6);
    EXPECT_FALSE(corner.find("reward")->active());
}
