#include "engine/basics/utf.hpp"
#include <gtest/gtest.h>

TEST(Utf, LengthsCountSixteenBitUnitsAndCutsKeepCharactersWhole) {
    const std::string text = "Đỏ 😀!"; // 2 + 3 + 1 + 4 + 1 bytes
    EXPECT_EQ(text_length(text), 6u);
    const char *cuts[] = {"", "Đ", "Đỏ", "Đỏ ", "Đỏ ", "Đỏ 😀", "Đỏ 😀!", "Đỏ 😀!"};
    for (size_t limit = 0; limit < std::size(cuts); limit++)
        EXPECT_EQ(text_cut(text, limit), cuts[limit]) << limit;
}

TEST(Utf, ConvertsAndReplacesWhatIsBroken) {
    EXPECT_EQ(to_utf16("ấ😀"), u"ấ😀");
    EXPECT_EQ(to_utf8(u"ấ😀"), "ấ😀");
    EXPECT_EQ(to_utf8(to_utf16("a\xFF"
                               "b\xE1\xBA")),
              "a\uFFFDb\uFFFD");
    EXPECT_EQ(to_utf8({u"a\xD83D", 2}), "a\uFFFD");
}
