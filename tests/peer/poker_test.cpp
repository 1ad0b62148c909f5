/*
 * Checks the poker rules without a server: ranking hands, splitting the stakes into pots, and the
 * order and limits of betting. The last test joins betting and pots over many random hands and
 * demands that what is paid out equals what was put in.
 */
#include "peer/people.hpp"
#include "peer/tables/poker/betting.hpp"
#include "peer/tables/poker/hand_rank.hpp"
#include "peer/tables/poker/pots.hpp"
#include "tests/games/common/read_cards.hpp"
#include <gmock/gmock.h>
#include <set>

using namespace peer;
using testing::ElementsAre;

TEST(PokerHands, AllHandsOfFiveComeOutInTheKnownNumbers) {
    std::array<int, 10> counts{};
    std::set<int> strengths;
    // Each index stays below the one before, so a set of five cards comes up once and not in its
    // 120 orders. That makes 2,598,960 hands, the sum of the counts below.
    for (int a = 1; a <= 52; a++)
        for (int b = 1; b < a; b++)
            for (int c = 1; c < b; c++)
                for (int d = 1; d < c; d++)
                    for (int e = 1; e < d; e++) {
                        const HandRank rank = best_hand(std::array{a, b, c, d, e});
                        counts[int(rank.hand)]++;
                        strengths.insert(rank.strength);
                    }
    EXPECT_THAT(counts, ElementsAre(1'302'540, 1'098'240, 123'552, 54'912, 10'200, 5'108, 3'744, 624, 36, 4));
    // Hands that differ only in suits tie, which leaves 7,462 different strengths.
    EXPECT_EQ(strengths.size(), 7462u);
}

TEST(PokerHands, EachOfTheseBeatsTheOneBefore) {
    int before = 0;
    // Neighbours differ by one rule at a time. A fifth card of 5 beats a 4 after equal pairs; of
    // three pairs the best two count; A-2-3-4-5 is a straight and beats the kings beside it, but
    // loses to 2-3-4-5-6.
    for (const char *cards : {"7s 5h", "As Kh Qd Jc 9s", "2s 2h", "2s 2h Ad 4c 3s", "2s 2h Ad 5c 3s", "3s 3h 2d 2c As",
                              "4s 4h 2d 2c 3s 3h 5d", "2s 2h 2d", "As 2h 3d 4c 5s Ks Kh", "2h 3d 4c 5s 6s As",
                              "Ts Jh Qd Kc As", "2s 3s 4s 5s 7s 6h", "2s 2h 2d As Ah", "3s 3h 3d 2s 2h 2d As",
                              "2s 2h 2d 2c 3s", "As 2s 3s 4s 5s 6h", "9s Ts Js Qs Ks Ah", "Ts Js Qs Ks As"}) {
        const int strength = best_hand(read_cards(cards)).strength;
        EXPECT_GT(strength, before) << cards;
        before = strength;
    }
}

TEST(PokerHands, TheCardsOfAHandAreNamedWithoutItsKickers) {
    const HandRank rank = best_hand(read_cards("2c Ks 9d Kh 2s Ad 4c"));
    // The better pair leads and the kicker ends the five; the 4 is left over.
    EXPECT_EQ(show_cards(rank.cards()), "Kh Ks 2c 2s Ad ");
    EXPECT_EQ(show_cards(rank.made()), "Kh Ks 2c 2s ");
}

TEST(PokerPots, AnAllInWinsOnlyWhatItHasMatched) {
    // A claim is what was put in and the strength, 0 for a folded hand. Up to 100 the pot is 100 +
    // 100 + 50 + 100 = 350, from 100 to 300 it is 2 x 200 = 400, and the last 150 go back to the
    // only one who paid them.
    const auto pots = split_pots(std::vector<Claim>{{100, 9}, {300, 5}, {50, 0}, {450, 2}});
    ASSERT_EQ(pots.size(), 3u);
    EXPECT_THAT(pots[0].shares, ElementsAre(Share{0, 350}));
    EXPECT_THAT(pots[1].shares, ElementsAre(Share{1, 400}));
    EXPECT_THAT(pots[2].shares, ElementsAre(Share{3, 150}));
    EXPECT_TRUE(pots[1].contested);
    EXPECT_FALSE(pots[2].contested);
}

TEST(PokerPots, OddCoinsAndTheStakeOfALeaverAreNotLost) {
    // The stakes make 41, the leaver's eleventh coin included. Three equal hands get 13 each, and
    // the two coins left over go out from seat 2 onwards.
    const auto pots = split_pots(std::vector<Claim>{{10, 4}, {10, 4}, {10, 4}, {11, 0}}, 2);
    ASSERT_EQ(pots.size(), 1u);
    EXPECT_THAT(pots[0].shares, ElementsAre(Share{2, 14}, Share{0, 14}, Share{1, 13}));
}

TEST(PokerBetting, TheBigBlindHasTheLastWordAndAShortAllInReopensNothing) {
    PokerBetting betting({25, 1000, 1000}, 20);
    betting.blind(2, 10);
    betting.blind(1, 20);
    ASSERT_EQ(betting.to_act_after(1), 0);
    // A full raise would be to 40, but seat 0 has only 25.
    EXPECT_EQ(betting.least_raise(0), 25);
    betting.bet(0, 20);
    betting.bet(2, 10);
    ASSERT_EQ(betting.to_act_after(2), 1);
    betting.bet(1, 0);
    EXPECT_EQ(betting.to_act_after(1), -1);

    betting.next_street();
    betting.bet(2, 0);
    betting.bet(1, 0);
    // Seat 0 has 5 left, less than a full raise of 20, so seat 2, who has already checked, may
    // call but not raise.
    betting.bet(0, 5);
    ASSERT_EQ(betting.to_act_after(0), 2);
    EXPECT_EQ(betting.to_call(2), 5);
    EXPECT_FALSE(betting.may_raise(2));
}

TEST(PokerBetting, AnyHandEndsAndPaysOutToTheLastCoin) {
    Chance chance(7);
    for (int hand = 0; hand < 5000; hand++) {
        // Stacks may be smaller than the blinds, so some are all in before the first turn.
        std::vector<int64_t> stacks(chance.roll(2, 9));
        for (int64_t &stack : stacks)
            stack = chance.roll(1, 400);
        PokerBetting betting(stacks, 20);
        betting.blind(1, 10);
        betting.blind(0, 20);
        for (int street = 0; street < 4; street++, betting.next_street())
            for (int turn = betting.to_act_after(0); turn >= 0; turn = betting.to_act_after(turn)) {
                const int choice = chance.roll(0, 3);
                if (choice == 0)
                    betting.fold(turn);
                else
                    betting.bet(turn, choice == 1 && betting.may_raise(turn) ? betting.least_raise(turn)
                                                                             : betting.to_call(turn));
            }
        std::vector<Claim> claims;
        for (const auto &seat : betting.seats) {
            ASSERT_GE(seat.stack, 0);
            // Three strengths for up to nine seats make ties frequent, which tests the odd coins
            // too.
            claims.push_back({seat.put, seat.in() ? chance.roll(1, 3) : 0});
        }
        int64_t paid = 0;
        for (const Pot &pot : split_pots(claims))
            for (const Share &share : pot.shares)
                paid += share.amount;
        ASSERT_EQ(paid, betting.pot());
    }
}
