#include "games/tienlensolo/ante.hpp"
#include <gtest/gtest.h>

TEST(Ante, AnswersForALevelOrTheCurrentOne) {
    ANTE_02 antes;
    antes.Add(3, 1000, 1, 1);
    antes.Add(3, 5000, 20'000, 100'000, 0, 2, true);
    antes.Add(7, 9000, 50'000, 1, 42, 4);
    EXPECT_EQ(antes.find_Ante(3)[1].nIDX, 2);
    EXPECT_EQ(antes.find_Ante(7)[0].nIDX, 42);

    EXPECT_EQ(antes.GetLimitAnti(7), 50'000);
    EXPECT_EQ(antes.GetLimitAnti(3), 1);
    EXPECT_EQ(antes.get_index(5000), 1); // no level yet: any
    EXPECT_EQ(antes.get_IDX(9000), 42);
    EXPECT_EQ(antes.get_IDX(9000, 3), -1);
    EXPECT_EQ(antes.check_Ante_char(3, "5.000"), 1);
    EXPECT_EQ(antes.check_Ante_char(3, "9.000"), 0);
    EXPECT_EQ(antes.get_Default(), 0);
    EXPECT_FALSE(antes.check_entry(50'000, 5000));
    ANTE_02::setLevel(3);
    EXPECT_EQ(antes.get_index(9000), -1);
    EXPECT_EQ(antes.get_Default(), 5000);
    EXPECT_TRUE(antes.check_entry(0, 1000));
    EXPECT_FALSE(antes.check_entry(19'999, 5000));
    EXPECT_TRUE(antes.check_entry(20'000, 5000));
    EXPECT_FALSE(antes.check_entry(100'000, 5000));
    antes.set_ChLevel_Limit(3, 500, 1);
    EXPECT_FALSE(antes.check_entry_chlevel(499));
    EXPECT_TRUE(antes.check_entry_chlevel(500));
    ANTE_02::setLevel(-1);

    EXPECT_TRUE(antes.is_AnteX(3, 5000, 2));
    EXPECT_FALSE(antes.is_AnteX(7, 9000, 4));
    antes.clear();
    antes.Add(1, 100, 1, 1);
    EXPECT_EQ(antes.find_Ante(1)[0].nIDX, 1);
}

TEST(Ante, WritesAmounts) {
    EXPECT_EQ(ANTE_02::int_2_char(0), "0");
    EXPECT_EQ(ANTE_02::int_2_char(1'234'567), "1.234.567");
    EXPECT_EQ(ANTE_02::int_2_char(-5000, true), "-5.000");
    EXPECT_EQ(ANTE_02::int_2_char(5000, true), "+5.000");
}
