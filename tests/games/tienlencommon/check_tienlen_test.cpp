#include "games/tienlencommon/check_tienlen.hpp"
#include "tests/games/common/read_cards.hpp"
#include <algorithm>
#include <gtest/gtest.h>
#include <map>
#include <random>

namespace {
std::vector<int> ranks_of(Cards cards) {
    std::vector<int> ranks;
    for (int card : cards)
        ranks.push_back(tienlen_rank(card));
    std::ranges::sort(ranks);
    return ranks;
}

// Every combination there is, written down one by one as the ranks of its cards.
const std::map<std::vector<int>, PATTERN> &rule_book() {
    static const auto book = [] {
        std::map<std::vector<int>, PATTERN> all;
        for (int rank = 3; rank <= TWO; rank++)
            for (int n = 1; n <= 4; n++)
                all[std::vector(n, rank)] = n < 4 ? PATTERN(n) : rank == TWO ? PT_QUARD_NO2 : PT_QUADRUPLE;
        const std::map<int, PATTERN> pairs{{3, PT_DB_SERIES_3}, {4, PT_DB_SERIES_4}, {5, PT_DB_SERIES_5}};
        for (int from = 3; from < TWO; from++) {
            std::vector<int> row, twice;
            for (int rank = from; rank < TWO; rank++) {
                row.push_back(rank);
                twice.insert(twice.end(), 2, rank);
                if (row.size() >= 3)
                    all[row] = row.size() == 12 ? PT_STRAIGHT12 : PATTERN(row.size() + 1);
                if (pairs.contains(row.size()))
                    all[twice] = pairs.at(row.size());
            }
        }
        all[{3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, TWO}] = PT_STRAIGHT13;
        std::vector<int> six;
        auto add_pair = [&](auto &self, int from) -> void {
            if (six.size() == 12)
                all[six] = PT_DB_SERIES_6;
            else
                for (int rank = from; rank <= TWO; rank++)
                    if (std::ranges::count(six, rank) < 4) {
                        six.insert(six.end(), 2, rank);
                        self(self, rank);
                        six.resize(six.size() - 2);
                    }
        };
        add_pair(add_pair, 3);
        return all;
    }();
    return book;
}

std::vector<int> shuffled_deck(std::mt19937 &random, int lowest, int highest) { // cards of these ranks come first
    std::vector<int> deck(52);
    std::iota(deck.begin(), deck.end(), 1);
    std::ranges::shuffle(deck, random);
    std::ranges::partition(deck, [&](int c) { return tienlen_rank(c) >= lowest && tienlen_rank(c) <= highest; });
    return deck;
}
} // namespace

TEST(TienLen, KnowsEveryCombinationAndNoOther) {
    std::mt19937 random(1);
    for (const auto &[ranks, pattern] : rule_book()) {
        std::vector<int> deck = shuffled_deck(random, 3, TWO), cards;
        for (int rank : ranks) {
            auto card = std::ranges::find(deck, rank, tienlen_rank);
            cards.push_back(*card);
            deck.erase(card);
        }
        ASSERT_EQ(CHECK_TIENLEN::check_pattern(cards), pattern) << show_cards(cards);
        std::ranges::shuffle(cards, random);
        cards[0] = deck[0]; // one wrong card
        auto known = rule_book().find(ranks_of(cards));
        ASSERT_EQ(CHECK_TIENLEN::check_pattern(cards), known == rule_book().end() ? PT_NULL : known->second)
            << show_cards(cards);
    }
    EXPECT_EQ(CHECK_TIENLEN::check_pattern({}), PT_NULL);
}

TEST(TienLen, AHigherPlayOfTheSameKindOrABombBeatsTheTable) {
    const struct {
        const char *table, *beats, *fails;
    } cases[] = {
        {"Th", "Js", "Td"},
        {"Ts Td", "Tc Th", "9d 9h"},
        {"7s 8h 9c", "7h 8s 9d", "7h 8d 9s"},
        {"7s 8h 9c", "8s 9s Ts", "7c 8c 9h Tc"},
        {"2s", "2h", "Ah"},
        {"2h", "3s 3c 3d 3h", "2s 2c 2d"},
        {"2h", "3s 3c 4s 4c 5s 5c", "3s 3c 4s 4c 5s 5c 6s 6c 7s 7c"},
        {"2d 2h", "3s 3c 3d 3h", "3s 3c 4s 4c 5s 5c"},
        {"2d 2h", "3s 3c 4s 4c 5s 5c 6s 6c", "As Ac"},
        {"9s 9c Ts Tc Js Jc", "3s 3c 3d 3h", "9d 9h Td Th Qd Qh"},
        {"9s 9c 9d 9h", "3s 3c 4s 4c 5s 5c 6s 6c", "3s 3c 3d 3h"},
        {"9s 9c 9d 9h", "Ts Tc Td Th", "Ts Tc Js Jc Qs Qc"},
        {"2s 2c 2d", "", "3s 3c 3d 3h"},
        {"", "2s 2c 2d 2h", "Ks As 2s"},
    };
    for (const auto &[table, beats, fails] : cases) {
        CHECK_TIENLEN_01 rules;
        if (*table)
            rules.reg_Card(read_cards(table), CHECK_TIENLEN::check_pattern(read_cards(table)));
        EXPECT_EQ(rules.is_Regist(read_cards(beats)), *beats != 0) << beats << " on " << table;
        EXPECT_FALSE(rules.is_Regist(read_cards(fails))) << fails << " on " << table;
    }
}

TEST(TienLen, HintsCompleteTheRaisedCards) {
    const struct {
        const char *table, *hand, *raised, *hint, *solo;
    } cases[] = {
        {"", "5s 6h 7c 8d 9s", "5s 9s", "5s 6h 7c 8d 9s", nullptr},
        {"", "5s 6h 7c 9s", "5s 9s", "", nullptr},
        {"", "5s 5c 5d", "5s 5d", "5s 5c 5d", nullptr},
        {"", "5s 5c 5d 9s 9c 9d", "5s 9d", "", nullptr}, // two triples are no play
        {"Ts", "Js Jc Jd Jh", "Jd", "", nullptr},        // singles need no help
        {"2s", "4s 4c 5s 5c 6s 6c 7s 7c", "6s", "4s 4c 5s 5c 6s 6c 7s 7c", nullptr},
        {"8c 8d", "8s 8h", "8s", "8s 8h", ""},
        {"8s 8d", "8c 8h", "8h", "8c 8h", nullptr},
        {"9s 9c", "7s 7c Ts Tc", "7s", "", nullptr},
        {"5s 5c 5d", "9s 9c 9d 9h", "9h", "9s 9c 9h", nullptr},
        {"Ks Kc Kd", "2s 2c 2d", "2s", "", nullptr},
        {"5s 6s 7c", "5h 6h 7h", "7h", "5h 6h 7h", nullptr},
        {"5s 6s 7c", "5h 6h 7s 8s", "7s", "6h 7s 8s", nullptr},
        {"4s 4c 5s 5c 6s 6c", "7s 7c 8s 8c 9s 9c", "9c", "7s 7c 8s 8c 9s 9c", nullptr},
        {"4s 4c 5s 5c 6s 6c", "3s 3c 4d 4h 5d 5h", "5d", "", nullptr},
        {"4s 4c 5s 5c 6s 6c", "7s 7c 8s 8c 9s 9c 2h", "2h", "", nullptr}, // the two stays raised and fits nothing
        // Nothing raised: the bombs of a hand, lowest first.
        {"2s", "3s 3c 4s 4c 5s 5c 9s 9c Ts Tc Js Jc", "", "3s 3c 4s 4c 5s 5c", nullptr},
        {"3s 3c 4s 4c 5s 5c", "3s 3c 4s 4c 5s 5c 9s 9c Ts Tc Js Jc", "", "9s 9c Ts Tc Js Jc", nullptr},
    };
    for (const auto &[table, hand, raised, hint, solo] : cases) {
        CHECK_TIENLEN_01 four;
        CHECK_TIENLEN_02 two;
        for (CHECK_TIENLEN *rules : std::initializer_list<CHECK_TIENLEN *>{&four, &two}) {
            if (*table)
                rules->reg_Card(read_cards(table), CHECK_TIENLEN::check_pattern(read_cards(table)));
            rules->lSelect = read_cards(raised);
            EXPECT_EQ(rules->get_auto_jokbo(read_cards(hand)), read_cards(rules == &two && solo ? solo : hint))
                << raised << " of " << hand << " on " << table;
        }
    }
}

// Against every subset of a hand: a hint is always a play with the raised card in it, and there is one whenever a play
// of the table's own kind exists.
TEST(TienLen, HintsAgreeWithTryingEverySubset) {
    std::mt19937 random(2);
    int hints = 0, none = 0;
    for (int round = 0; round < 4000; round++) {
        const int lowest = 3 + random() % 8;
        const std::vector<int> deck = shuffled_deck(random, lowest, lowest + 5);
        const std::vector<int> hand(deck.begin(), deck.begin() + 10);
        CHECK_TIENLEN_01 rules;
        for (int size = 2 + random() % 4; rules._lPattern.empty() && size > 1; size--) { // a play from the other cards
            std::vector<int> play(deck.begin() + 10, deck.begin() + 10 + size);
            for (int tries = 0; tries < 200 && !CHECK_TIENLEN::check_pattern(play); tries++)
                for (int &card : play)
                    card = deck[10 + random() % 20];
            std::ranges::sort(play);
            if (std::ranges::adjacent_find(play) == play.end() && CHECK_TIENLEN::check_pattern(play))
                rules.reg_Card(play, CHECK_TIENLEN::check_pattern(play));
        }
        const PATTERN table = rules.GetPattern();
        if (!table)
            continue;
        rules.lSelect = {hand[random() % hand.size()]};

        bool possible = false;
        for (int subset = 1; subset < 1 << hand.size() && !possible; subset++) {
            std::vector<int> play;
            for (size_t i = 0; i < hand.size(); i++)
                if (subset >> i & 1)
                    play.push_back(hand[i]);
            possible = std::ranges::count(play, rules.lSelect[0]) && CHECK_TIENLEN::check_pattern(play) == table &&
                       rules.is_Regist(play) && !(table == PT_TRIPLE && tienlen_rank(play[0]) == TWO);
        }
        const std::vector<int> hint = rules.get_auto_jokbo(hand);
        const std::string what = show_cards(rules.lSelect) + "of " + show_cards(hand) + "on " +
                                 show_cards(rules._lPattern[0].lCard) + "gives " + show_cards(hint);
        if (possible)
            ASSERT_FALSE(hint.empty()) << what;
        if (!hint.empty()) {
            ASSERT_TRUE(rules.is_Regist(hint)) << what;
            ASSERT_TRUE(std::ranges::count(hint, rules.lSelect[0])) << what;
            ASSERT_TRUE(std::ranges::all_of(hint, [&](int card) { return std::ranges::count(hand, card) > 0; }))
                << what;
        }
        ++(hint.empty() ? none : hints);
    }
    EXPECT_GT(hints, 500); // both happen often enough to tell something
    EXPECT_GT(none, 500);
}

TEST(TienLenRules, APatternCanBeSetWithoutItsCards) {
    CHECK_TIENLEN_02 rules;
    const std::vector<int> four_fives{card_of(5, 1), card_of(5, 2), card_of(5, 3), card_of(5, 4)};
    rules.SetPattern(PT_SINGLE, 1, TWO);
    EXPECT_TRUE(rules.is_Regist(four_fives));
    rules.SetPattern(PT_QUADRUPLE, 4, 4);
    EXPECT_TRUE(rules.is_Regist(four_fives));
    rules.SetPattern(PT_QUADRUPLE, 4, 14);
    EXPECT_FALSE(rules.is_Regist(four_fives));
}
