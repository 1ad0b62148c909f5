/*
 * Checks the numbered text tables against their resource files and the parser that reads them. A
 * text is found by its position in the file, so the lines must follow the order of the enum; the
 * first test compares the two name by name for each table type. The others cover the choice of
 * language, look-up by name for layouts, and when a table gets loaded. The tables are static,
 * which is why tests reset them before they read.
 */
#include "core/global_infos.hpp"
#include "core/text_tables.hpp"
#include "engine/basics/missing.hpp"
#include <gmock/gmock.h>
#include <regex>

using testing::ElementsAre, testing::ElementsAreArray;

namespace {

template <auto Value> std::string name_of() { // "LTEXTUIIDX::T_OK" as the compiler writes it
    std::string name = __PRETTY_FUNCTION__;
    // Keeps what follows the last "::" up to the next ; or ], here "T_OK". __PRETTY_FUNCTION__ is
    // an extension of GCC and Clang, and its wording is not fixed by the C++ standard.
    size_t from = name.rfind("::") + 2;
    return name.substr(from, name.find_first_of(";]", from) - from);
}

// Lists the names for 0 up to T_MAX - 1, so T_MAX has to stay the last entry of the enum. The
// unnamed parameter serves to deduce the index type from the table.
template <class Table, class Index> std::vector<std::string> names(TextTable<Table, Index>) {
    return []<size_t... I>(std::index_sequence<I...>) {
        return std::vector{name_of<Index(I)>()...};
    }(std::make_index_sequence<size_t(Index::T_MAX)>());
}

std::vector<std::string> keys(const std::string &resource) {
    // With multiline, ^ matches at the start of a line and not just of the whole text.
    static const std::regex key("^[^,]+", std::regex::multiline);
    return {std::sregex_token_iterator(resource.begin(), resource.end(), key), {}};
}

// What the client fills in: {0}, @money
std::vector<std::vector<std::string>> places(const std::vector<std::string> &texts) {
    static const std::regex place(R"(\{\d\}|@\w+)");
    std::vector<std::vector<std::string>> all;
    for (auto &text : texts) {
        all.emplace_back(std::sregex_token_iterator(text.begin(), text.end(), place), std::sregex_token_iterator());
        // Sorted, because a translation may need its placeholders in another order.
        std::sort(all.back().begin(), all.back().end());
    }
    return all;
}

template <class Table> struct TextTables : testing::Test {};
using Tables =
    testing::Types<LTEXTUI, GAMELTEXTUI, DOMINOLTEXTUI, LTEXTHOLDEM, LTEXTTIENLEN, LTEXTTIENLENSOLO, LTEXTXITO>;
TYPED_TEST_SUITE(TextTables, Tables);

} // namespace

TYPED_TEST(TextTables, HaveATextForEveryNameInEveryLanguage) {
    std::vector<std::vector<std::string>> languages;
    // An entry of resources may be null and is then skipped.
    for (const char *name : TypeParam::resources)
        if (name) {
            auto resource = read_text_resource(name);
            ASSERT_TRUE(resource) << name;
            EXPECT_THAT(keys(*resource), ElementsAreArray(names(TypeParam()))) << name;
            languages.push_back(parse_texts(*resource));
            // The parser puts "null" where a line has no text, so a forgotten translation shows up
            // here.
            EXPECT_THAT(languages.back(), testing::Each(testing::AllOf(testing::Ne("null"), testing::Ne("")))) << name;
        }
    EXPECT_EQ(places(languages.front()), places(languages.back()));
}

TEST(Texts, AreReadLineByLine) {
    // Empty lines are dropped, but a line without a text gives "null", so that the texts after it
    // keep their numbers. Commas at the start of a line are passed over: ",E,the last" has the key
    // E. Commas after the first separator belong to the text, and a lone \r ends a line too.
    EXPECT_THAT(
        parse_texts("A,one, two, three\r\n"
                    "\r\n\n"
                    "B\t,  blanks at both ends \n"
                    "C,two\\nlines\n"
                    "D,\n"
                    "no separator\n"
                    ",,\r"
                    ",E,the last"),
        ElementsAre("one, two, three", "blanks at both ends", "two\nlines", "null", "null", "null", "the last"));
    EXPECT_THAT(parse_texts(""), ElementsAre());
}

TEST(Texts, FollowTheLanguage) {
    LTEXTUI::Reset(1);
    EXPECT_EQ(LTEXTUI::get(LTEXTUIIDX::T_NO), "Không");
    LTEXTUI::Reset(2);
    EXPECT_EQ(LTEXTUI::get(LTEXTUIIDX::T_NO), "Không");
    LTEXTUI::Reset(0);
    EXPECT_EQ(LTEXTUI::get(LTEXTUIIDX::T_NO), "No");

    // T_MAX and negative numbers lie outside the table and give an empty text.
    EXPECT_EQ(LTEXTUI::get(LTEXTUIIDX::T_MAX), "");
    EXPECT_EQ(LTEXTUI::get(LTEXTUIIDX(-1)), "");
}

TEST(Texts, HaveNamesForLayouts) {
    LTEXTUI::Reset(1);
    EXPECT_EQ(text_named("T_NO"), "Không");
    // A table's name before the dot picks that table.
    EXPECT_EQ(text_named("LTEXTTIENLEN.T_BTN_PASS"), "Bỏ lượt");
    EXPECT_EQ(text_named("LEVEL"), "Cấp");
    take_missing();
    // An unknown name comes back as it is, which makes it visible on screen, and is recorded as
    // missing.
    EXPECT_EQ(text_named("T_NOTHING"), "T_NOTHING");
    EXPECT_EQ(take_missing(), "there is no text T_NOTHING");
}

TEST(Texts, AreLoadedByTheFirstWhoAsks) {
    // Init finds no such resource, and storing its result in bInit marks the table as not loaded.
    // The next get() therefore loads the real texts by itself.
    LTEXTTIENLEN::bInit = LTEXTTIENLEN::Init("Text/NO_SUCH_TEXTS");
    EXPECT_TRUE(LTEXTTIENLEN::ltext.empty());
    EXPECT_EQ(LTEXTTIENLEN::get(LTEXTTIENLENIDX::T_BTN_PASS), "Bỏ lượt");

    LTEXTXITO::bInit = LTEXTXITO::Init("Text/NO_SUCH_TEXTS");
    EXPECT_EQ(LTEXTXITO::get(LTEXTXITOIDX::T_CALL), "") << "this table is loaded by its game";
    // For this table get() loads nothing and an explicit Reset is needed first.
    LTEXTXITO::Reset(1);
    EXPECT_EQ(LTEXTXITO::get(LTEXTXITOIDX::T_CALL), "Theo");
}

TEST(Texts, NameTheGames) {
    LTEXTUI::Reset(1);
    std::vector<std::string> names;
    // A code without a game, "08" or none at all, gives an empty name.
    for (const char *code : {"01", "02", "03", "04", "05", "06", "07", "08", ""})
        names.push_back(cGlobalInfos::GetGameVietName(code));
    EXPECT_THAT(names,
                ElementsAre("Tiến Lên", "Tiến Lên Solo", "Hold'em", "Xì Tố", "Mậu Binh", "Phỏm", "Domino", "", ""));
}
