/*
 * Fixes the exact strings for amounts of money, colour codes and padded numbers. The three money
 * formats differ in where they shorten to K and in what they make of negative amounts, which is
 * why one table runs the same amounts through all of them.
 */
#include "core/global_functions.hpp"
#include <gtest/gtest.h>
#include <limits>

using Functions = cGlobalFunctions;

TEST(Money, IsWrittenAsEachScreenWantsIt) {
    const struct {
        int64_t money;
        // The plain form never shortens and is empty below zero; unit shortens from a million and
        // gives "0" below zero; game shortens from 100,000 and keeps the sign. Thousands are cut,
        // not rounded: 999,999 becomes 999K. The smallest int64_t is included because its positive
        // counterpart does not fit the type.
        const char *plain, *unit, *game;
    } cases[] = {
        {0, "0", "0", "0"},
        {999, "999", "999", "999"},
        {1000, "1,000", "1,000", "1,000"},
        {99'999, "99,999", "99,999", "99,999"},
        {100'000, "100,000", "100,000", "100K"},
        {999'999, "999,999", "999,999", "999K"},
        {1'000'000, "1,000,000", "1,000K", "1,000K"},
        {12'345'678, "12,345,678", "12,345K", "12,345K"},
        {-3, "", "0", "-3"},
        {-2500, "", "0", "-2,500"},
        {-150'000, "", "0", "-150K"},
        {std::numeric_limits<int64_t>::min(), "", "0", "-9,223,372,036,854,775K"},
    };
    for (auto &[money, plain, unit, game] : cases) {
        EXPECT_EQ(Functions::GetMoneyString(false, money), plain);
        EXPECT_EQ(Functions::GetMoneyString(true, money), unit);
        EXPECT_EQ(Functions::GetGameMoneyString(money), game);
    }
    // The amount is divided by 100 before it is written.
    EXPECT_EQ(Functions::GetMoneyStringForDollar(2'000'000), "20,000 VND");
    EXPECT_EQ(Functions::GetMoneyStringForDollar(0), "0 VND");
}

TEST(TextOption, PutsColourAndBoldCodesAround) {
    // Channels are cut to whole numbers: 0.5 × 255 = 127.5 gives 7F, and 0.05 × 255 = 12.75 gives
    // 0C. Pure black is the exception and comes out as white.
    const std::pair<Color, const char *> cases[] = {
        {{1, 0.5f, 0}, "[FF7F00]a[-]"}, {{0.05f, 0, 0}, "[0C0000]a[-]"}, {{0, 0, 0}, "[FFFFFF]a[-]"}};
    for (auto &[color, wanted] : cases) {
        std::string text = "a";
        Functions::AddTextOption(text, color, false);
        EXPECT_EQ(text, wanted);
    }
    std::string text = "a";
    Functions::AddTextOption(text, "F98D1F", true);
    EXPECT_EQ(text, "[b][F98D1F]a[-][/b]");
    EXPECT_EQ(Functions::GetObjectNumberToFormString(42), "0000042");
    EXPECT_EQ(Functions::GetObjectNumberToFormString(1234567), "1234567");
}
