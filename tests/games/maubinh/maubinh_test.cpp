#include "games/maubinh/round.hpp"
#include "games/maubinh/sound.hpp"
#include "peer/tables/maubinh/scoring.hpp"
#include "tests/games/common/read_cards.hpp"
#include <gtest/gtest.h>
#include <numeric>
#include <random>

namespace {
Arrangement arranged(const std::string &text) {
    Arrangement cards{};
    std::ranges::copy(read_cards(text), cards.begin());
    return cards;
}
} // namespace

TEST(MauBinh, AdvisesOnAnArrangement) {
    struct Case {
        const char *cards, *marks, *banner, *voice, *second_banner = "";
    };
    for (const Case &one : std::initializer_list<Case>{
             {"Ah Jh 9h 6h 3h Tc 9d 8s 7c 6d Ks Kd 4c", "OOO", "", ""},
             {"Tc 9d 8s 7c 6d Ah Jh 9h 6h 3h Ks Kd 4c", "XXO", "", ""},
             {"2s 4d 6c 8h Ts As Qd Jc 9h 7s 3c 5d Kh", "OOO", "F_JSP14", "MAUBINH"},
             {"2s 2d 4c 4h 6s 6d 8c 8h Ts Td Qc Qh As", "OOO", "F_JSP11", "MAUBINH"},
             {"Tc 9c 8c 4c 2c Ah Jh 9h 6h 3h Ks 7s 3s", "OOO", "F_JSP13", "MAUBINH"},
             {"2c 3d 4s 5c 6d 9h Ts Jd Qc Kh 7s 8d 9c", "XXO", "", "MAUBINH"},
             {"Ks Kd Kc 2s 2d 9s 9d 9c 3s 3d 4c 7h Jh", "OOO", "F_JSP7", "LOSE_FULLHOUSE"},
             {"3s 3d 3c 3h 2d 9s 9d 9c 9h 4d 5c 7h Jh", "XXO", "", ""},
             {"5s 6s 7s 8s 9s Qs Qd Qc Qh 2d 4c 4h 4d", "OOO", "STFLUSH_FOURCARD", "RSFLUSH_FOURCARD", "F_JSP3"}}) {
        SCOPED_TRACE(one.cards);
        const Advice advice = advise(arranged(one.cards));
        std::string marks;
        for (const bool right : advice.in_order)
            marks += right ? 'O' : 'X';
        EXPECT_EQ(marks, one.marks);
        EXPECT_EQ(advice.banner, one.banner);
        EXPECT_EQ(advice.voice, one.voice);
        EXPECT_EQ(advice.second_banner, one.second_banner);
    }
    EXPECT_EQ(advise(arranged("Ah Ad 9h 9c 3h Tc Td 8s 7c 6d 4s Kd 2c")).hit, 0b010'00011'01111);
}

TEST(MauBinh, CardsFromTheServerStayWithinTheHand) {
    Holding_05 held;
    EXPECT_EQ(held.take(to_wire(read_cards("As 2s 3s 4s 5s")), 2), (std::vector{10, 11, 12}));
    EXPECT_EQ(held.take({{{14, 1}}, {{1, 5}}, {{0, 0}}, {{13, 4}}}, 1), std::vector{8});
    EXPECT_EQ(held.cards, (Arrangement{53, 53, 53, 53, 53, 53, 53, 53, 52, 53, 1, 2, 3}));

    const std::vector<int> too_many{57, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15};
    held.take(to_wire(too_many), 2);
    EXPECT_EQ(held.cards, (Arrangement{27, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13}));
}

TEST(MauBinh, SaysHowMyLineHasDone) {
    using enum _emRESULT;
    const auto said = [](_emRESULT result, int level, const char *line = "", bool second = false) {
        return WinLoseSound(result, level, read_cards(line), second);
    };
    EXPECT_EQ(said(_R_LOSE, 103), "LOSE_TRIPLE");
    EXPECT_EQ(said(_R_TIE, 5), "LOSE_STRAIGH");
    EXPECT_EQ(said(_R_WIN, 109), "WIN_ROTAL_STRAIGH_FLUSH");
    EXPECT_EQ(said(_R_NONE, 13), "THREE_FLUSH");
    EXPECT_EQ(said(_R_WIN, 0, "2s Ad 9c", true), "AWIN_HIGHCARD1");
    EXPECT_EQ(said(_R_LOSE, 0, "2s Td 9c", true), "10LOSE_HIGHCARD");
    for (const std::string &nothing :
         {said(_R_LOSE, 109), said(_R_WIN, 106), said(_R_NONE, 1), said(_R_WIN, 0, "2s 6d 3c")})
        EXPECT_EQ(nothing, "");
}

TEST(MauBinh, TheStandInArrangesAnyHandInOrder) {
    std::vector<int> deck(52);
    std::iota(deck.begin(), deck.end(), 1);
    std::mt19937 numbers(1);
    for (int game = 0; game < 200; game++) {
        std::ranges::shuffle(deck, numbers);
        Arrangement dealt;
        std::copy_n(deck.begin(), slot_count, dealt.begin());
        const Arrangement best = peer::maubinh::best_arrangement(dealt);
        EXPECT_TRUE(std::ranges::is_permutation(best, dealt));
        EXPECT_FALSE(peer::maubinh::out_of_order(best)) << show_cards(best);
    }
}
