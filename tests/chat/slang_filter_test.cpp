/*
 * Pins down how chat words are masked with the letter O, first on a filter given six words by
 * hand, then on the shared instance with its own list. The second test also sends the game's
 * interface texts through the filter, so that a harmless word or a text of the tables cannot end
 * up masked unnoticed. The last test covers the simpler Slang class, which is built from the name
 * of a list.
 */
#include "chat/slang_filter.hpp"
#include "core/text_tables.hpp"
#include "engine/device/resources.hpp"
#include <gtest/gtest.h>

TEST(SlangFilter, MasksWordsWhereverTheyStand) {
    CSlangFilter filter;
    for (const char *word : {"abc", "xy", "xyz", "m n", "đụ", "k.o"})
        filter.addSlang(word);
    // One O stands for one character, not one byte: "đụ" takes several bytes and becomes two.
    // Marks between the letters are masked with them, so "a.b?c" gives five, while marks before
    // and after a word stay. A blank has to match exactly, hence "m  n" with two blanks is left
    // alone.
    const char *cases[][2] = {
        {"--abc--", "--OOO--"}, {"1abcabc2", "1OOOOOO2"}, {"a.b?c", "OOOOO"}, {".abc", ".OOO"},
        {"xyz", "OOz"}, // the shorter word ends the search
        {"m n", "OOO"},         {"m  n mn", "m  n mn"},   {"ab", "ab"},       {"ABC", "ABC"},
        {"bị đụ!", "bị OO!"},   {"k.o ko", "k.o ko"},     {"", ""},           {"abc...", "OOO..."},
        {"😀abc👦", "😀OOO👦"},
    };
    for (const auto &[text, masked] : cases)
        EXPECT_EQ(filter.filterSlang(text), masked) << text;
}

TEST(SlangFilter, KnowsBadWordsFromGoodOnes) {
    CSlangFilter &filter = CSlangFilter::Instance;
    EXPECT_EQ(filter.filterSlang("Địt mẹ, cái l.ồn mẹ gì"), "OOO mẹ, cái OOOO mẹ gì");
    EXPECT_EQ(filter.filterSlang("what the FUCK"), "what the OOOO");
    EXPECT_EQ(filter.filterSlang("đm"), "OO");
    EXPECT_EQ(filter.filterSlang("dm dm, lồn! Đụ... vl"), "OO OO, OOO! OO... OO");
    EXPECT_EQ(filter.filterSlang("dit me, con cac"), "OOO me, OOOOOOO");
    for (const char *fine : {"đèn lồng, cái đĩa, trong phòng, nước đục", "đụng phải người quen", "5000đ/mỗi ván",
                             "cược 500 đ/mỗi ván", "admin credit", "cac ban oi", "👦uck"})
        EXPECT_EQ(filter.filterSlang(fine), fine);
    for (const char *name : {"L_TEXT_UI_VIETNAMESE", "L_TEXT_UI_ENGLISH", "L_TEXT_TIENLEN_VIETNAM"})
        for (const std::string &text : parse_texts(read_text_resource(name).value()))
            EXPECT_EQ(filter.filterSlang(text), text);
}

TEST(SlangFilter, ThePlainOneMasksLetterForLetter) {
    // Here a dot inside the word is enough to let it through, unlike above.
    EXPECT_EQ(Slang("Slang").Filter("địt f.uck fuck fuck"), "OOO f.uck OOOO OOOO");
    EXPECT_EQ(Slang("Missing").Filter("fuck"), "fuck");
}
