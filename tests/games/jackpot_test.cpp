#include "games/common/jackpot/jackpot.hpp"
#include "games/common/show/card.hpp"
#include "tests/games/sample_table.hpp"

namespace {

const std::string ceremony = "table/jackpot/ceremony/body";

struct TableJackpot : SampleTable {
    void sit(JackpotRule rule = {}) {
        SampleGame::rules.jackpot = rule;
        enter(0);
        say(R_CHAIRSTATE<5>{{chair(0, "Minh"), chair(1, "Bao"), chair(2, ""), chair(3, "Ha")}});
    }
    static R_RESULTJACKPOT<5> payout(int to, int64_t prize, List<st_TIME> times = {{0, 2000}, {1, 500}, {2, 500}}) {
        return {.lANITIME = times,
                .nTO_POS = to,
                .stJACKPOTMONEY = Money::of(prize),
                .stHAVEMONEY = {Money::of(1000 + prize), Money::of(prize)}};
    }
    int golden_aces() {
        int count = 0;
        for (int suit = 1; suit <= 4; suit++) {
            stage.find("card")->get<Card>()->show(card_of(1, suit));
            count += Sprite(stage.find("card/body/face")).sprite() == "card-" + std::to_string(54 + suit);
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

TEST_F(TableJackpot, APayoutThatIsCutShortLeavesTheMoneyAndNothingElse) {
    sit();
    say(payout(1, 5000));
    pass(.5);
    say(payout(3, 7000));
    EXPECT_EQ(money(1), "6,000");
    pass(.5);
    table()->settle();
    EXPECT_EQ(money(3), "8,000");
    for (int look = 0; look < 5; look++, pass(1))
        EXPECT_FALSE(shown(ceremony) || shown("table/jackpot/badge/body"));
    EXPECT_FALSE(shown("table/jackpot/corner/pot/plate"));
}

TEST_F(TableJackpot, MissingTimesAndMissingWinnersDoNoHarm) {
    sit();
    say(payout(1, 5000, {{0, 1000}}));
    EXPECT_FALSE(shown(ceremony));
    say(R_JACKPOTPOS<5>{{{0, 300}}, 255, 2, Money::of(9000)});
    say(payout(2, 5000));
    pass(7);
    say(payout(1, 5000));
    pass(.3);
    say(R_CHAIRSTATE<5>{{chair(0, "Minh"), chair(1, "Lan", 300), chair(2, ""), chair(3, "Ha")}});
    pass(7);
    EXPECT_FALSE(shown(ceremony));
    EXPECT_EQ(money(1), "300");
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
