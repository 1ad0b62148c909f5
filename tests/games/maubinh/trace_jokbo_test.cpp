#include "games/maubinh/trace_jokbo.hpp"
#include "tests/games/common/read_cards.hpp"
#include <gtest/gtest.h>
#include <map>

namespace {
JokboScore score(const std::string &line) { return TraceJokbo_05::GetJokboScore(read_cards(line)); }
} // namespace

TEST(MauBinh, EveryLineOfFiveIsOfItsKind) {
    std::map<JokboScore::Kind, int> lines;
    for (int a = 1; a <= 52; a++)
        for (int b = 1; b < a; b++)
            for (int c = 1; c < b; c++)
                for (int d = 1; d < c; d++)
                    for (int e = 1; e < d; e++)
                        lines[TraceJokbo_05::GetJokboScore(std::array{a, b, c, d, e}).kind()]++;
    using enum JokboScore::Kind; // how many there are of each is well known
    EXPECT_EQ(lines, (decltype(lines){{straight_flush, 40},
                                      {four, 624},
                                      {full_house, 3744},
                                      {flush, 5108},
                                      {straight, 10200},
                                      {triple, 54912},
                                      {two_pairs, 123552},
                                      {pair, 1098240},
                                      {high_card, 1302540}}));
}

TEST(MauBinh, ScoresAndMarksLines) {
    const struct {
        const char *line;
        unsigned score;
        const char *hit;
    } cases[] = {
        {"Tc Jc Qc Kc Ac", 0x80E02, "11111"}, {"As 2s 3s 4s 5s", 0x80501, "11111"},
        {"9s 2d 9c 9d 9h", 0x70900, "10111"}, {"Ks Kc Kd Qs Qc", 0x6DC70, "11111"},
        {"2h 9h Ah 5h 6h", 0x50E08, "11111"}, {"As 2s 3c 4d 5c", 0x40502, "11111"},
        {"Ts Jc Qd Kh Ad", 0x40E04, "11111"}, {"4h 7s 7c 7h 2s", 0x3070B, "01110"},
        {"As Ac Ks Kc 2s", 0x2ED33, "11110"}, {"8d 3s Jh 8h 2c", 0x10800, "10010"},
        {"Qs Kc Ad 2s 3c", 0x00E00, "00100"}, // no straight goes round the ace
        {"3s 3c 3d", 0x30307, "111"},         {"As Kc Qd", 0x00E00, "100"},
        {"2h 3h 4h", 0x00400, "001"},         {"Ts 4c 4d", 0x10400, "011"},
    };
    for (const auto &[line, points, hit] : cases) {
        const JokboScore found = score(line);
        EXPECT_EQ(found.score, points) << line;
        for (size_t i = 0; hit[i]; i++)
            EXPECT_EQ(found.hit[i], hit[i] == '1') << line << ", card " << i;
    }
}

TEST(MauBinh, FindsSpecialHands) {
    const struct {
        SpecialHand special;
        const char *hand;
    } cases[] = {
        {SpecialHand::all_numbers, "As 2c 3d 4h 5s  6c 7d 8h 9s Tc  Jd Qh Ks"},
        {SpecialHand::full_house, "9s 9c 9d 9h 2s  Ks Kc Kd Qh Qc  2c 3h 3s"},
        {SpecialHand::three_flushes, "As Ks 9s 5s 3s  2c 4c 6c 8c Tc  4d 5d Jd"},
        {SpecialHand::three_straights, "9s Tc Js Qd Kh  4s 5c 6s 7d 8h  Ac Kc Qc"},
        {SpecialHand::three_straights, "9s Tc Js Qd Kh  5s 6c 7s 8d 9h  Ac 2c 3d"},
        {SpecialHand::none, "9s Tc Js Qd Kh  5s 6c 7s 8d 9h  Ks Ac 2c"},
        {SpecialHand::six_pairs, "As Ac Ad Ah Qs  Qc Js Jc Ts Tc  9s 9c 2d"},
        {SpecialHand::two_straight_flushes, "9s Ts Js Qs Ks  4c 5c 6c 7c 8c  2c 2d 9h"},
        {SpecialHand::straight_flush, "9s Ts Js Qs Ks  4c 5c 6c 7c 8d  2c 2d 9h"},
        {SpecialHand::straight_flush_and_four, "Ts Js Qs Ks As  9s 9c 9d 9h 5c  2d 3d 4d"},
        {SpecialHand::straight_flush_and_four_and_triple, "Ts Js Qs Ks As  9s 9c 9d 9h 5c  2d 2h 2c"},
        {SpecialHand::two_fours, "Ts Tc Td Th As  9s 9c 9d 9h 5c  2d 3d 4h"},
        {SpecialHand::front_triple, "9s 9c 9d Qh Qs  5s 5c 5d 4h Kc  2d 2h 2c"},
        {SpecialHand::none, "9s 9c 9d Qh Qs  5s 5c 6d 4h Kc  2d 2h 2c"},
    };
    for (const auto &[special, hand] : cases)
        EXPECT_EQ(TraceJokbo_05::GetSPJokboScore(read_cards(hand)), special) << hand;
}

TEST(MauBinh, ChecksTheOrderOfLines) {
    const struct {
        const char *hand, *right;
    } cases[] = {
        {"9s 9c 9d Qh Qs  5s 5c 5d 4h Kc  2d 2h Ac", "111"},
        {"5s 5c 5d 4h Kc  9s 9c 9d Qh Qs  2d 2h Ac", "001"},
        {"5s 5c 6d 4h Kc  7s 7c 8d 3h Qs  9d 9h Ac", "000"},
        {"9s 9c 9d Qh Qs  5s 5c 6d 4h Kc  8d 8h Ac", "100"},
        // Equal scores: the next ranks decide, then a suit.
        {"8s 8c Kd 5h 3s  8d 8h Qd 5c 3c  2d 4h 6c", "111"},
        {"8s 8c Qd 5h 3s  8d 8h Kd 5c 3c  2d 4h 6c", "001"},
        {"Ks Qc 9d 5h 3s  Kc Qs 9c 5c 2c  2d 4h 6c", "111"},
        {"Ks Qc 9s 5h 3s  Kc Qs 9c 5d 2c  2d 4h 6c", "001"},
        {"Ks Qc 9s 5h 3s  Kc Js 8c 5d 2c  Kd Td 6c", "111"},
        {"Ks Qc 9s 5h 3s  Kc Ts 8c 5d 2c  Kd Jd 6c", "100"}, // all three begin with a king
        // Two flushes: ranks only, although the clubs score higher.
        {"As Ks 9s 5s 3s  Ac Kc 9c 5c 3c  2d 4h 6c", "111"},
        {"As Ks 9s 5s 2s  Ac Kc 9c 5c 3c  2d 4h 6c", "001"},
    };
    for (const auto &[hand, right] : cases) {
        const std::array<bool, 3> found = TraceJokbo_05::CheckLines(read_cards(hand));
        for (int line = 0; line < 3; line++)
            EXPECT_EQ(found[line], right[line] == '1') << hand << ", line " << line;
    }
}
