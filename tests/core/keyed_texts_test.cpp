/*
 * Compares the texts under text/rooms with the places that name them, by searching the source tree
 * with regular expressions. The first test goes both ways: a key that is used must have a text,
 * and a text must have a use. The second looks for words written straight into layouts instead of
 * being named by a key. The last makes sure that a look-up by key does not allocate.
 */
#include "core/keyed_texts.hpp"
#include "core/text_tables.hpp"
#include "engine/basics/missing.hpp"
#include "engine/device/places.hpp"
#include "tests/allocations.hpp"
#include <gmock/gmock.h>
#include <regex>

namespace {

struct Finding {
    std::string file, text;
};

// What the pattern's group matches in the files below a folder, line by line; comments of code apart.
std::vector<Finding> search(const std::string &folder, const std::string &pattern) {
    const std::regex wanted(pattern);
    std::vector<Finding> found;
    for (const auto &entry : std::filesystem::recursive_directory_iterator(source_assets(folder))) {
        if (!entry.is_regular_file())
            continue;
        std::ifstream file(entry.path());
        for (std::string line; std::getline(file, line);) {
            // Only a comment that starts its line is skipped; an indented one, or one behind code,
            // is still searched.
            if (line.starts_with("//"))
                continue;
            // The 1 asks for the first group instead of the whole match, and the iterator without
            // arguments marks the end.
            for (std::sregex_token_iterator i(line.begin(), line.end(), wanted, 1), end; i != end; ++i)
                found.push_back({entry.path().filename(), *i});
        }
    }
    return found;
}

// A key is written as "$KEY" in layouts, and as "$KEY" or text_for("KEY") in code. A key put
// together at run time is not found this way and would be reported as unused.
std::vector<Finding> uses() {
    auto found = search("layouts", R"("\$([\w.]+))");
    std::ranges::move(search("../src", R"((?:"\$|text_for\(")([\w.]+))"), std::back_inserter(found));
    return found;
}

} // namespace

TEST(KeyedTexts, AreThoseThatLayoutsAndCodeName) {
    std::set<std::string> used;
    // Empties the record of missing texts, or one left by an earlier test would be blamed on the
    // first file here.
    take_missing();
    for (const auto &[file, key] : uses()) {
        EXPECT_NE(text_named(key), "") << file;
        EXPECT_EQ(take_missing(), "") << file;
        used.insert(key);
    }
    std::set<std::string> keys, texts;
    for (const auto &[file, key] : search("text/rooms", "^([^,]+)")) {
        EXPECT_TRUE(used.contains(key)) << key << " of " << file << " is not used";
        // insert() reports in second whether the entry was new, so false means that the key, or
        // below it the text, was there before.
        EXPECT_TRUE(keys.insert(key).second) << key << " of " << file << " stands twice";
        EXPECT_TRUE(texts.insert(text_for(key)).second) << key << " of " << file << " says what another key says";
        EXPECT_EQ(text_named(key), text_for(key)) << key << " of " << file << " is a name of a numbered table";
    }
}

TEST(KeyedTexts, LeaveNoWordsInLayouts) {
    // These parts are no words of a language and are blanked before the search.
    // "[FF7F00]{name}[-]" is left with no two letters in a row and passes.
    const std::regex filled_in(R"(\{[\w-]+\}|\[\w{6}\]|\\n|&\w+;|…|·|×|–|—)");
    // Bytes from 80 up count as letters, so a single accented letter in UTF-8 already makes a
    // "word" of two. That is why one_letter has to let such a text pass when it consists of
    // nothing else.
    const std::regex word("[A-Za-z\x80-\xFF]{2}");
    const std::regex one_letter("[\xC0-\xFF][\x80-\xBF]+"); // of a word that moves letter by letter
    const std::string said = R"re(\s(?:text|hint|title|words|caption|question|advice)="([^"$][^"]*)")re";
    // The first search takes the attributes known to hold text, unless the value starts with a $.
    // The second takes any attribute with a byte beyond ASCII, so that accented words are noticed
    // under other names too.
    auto found = search("layouts", said);
    std::ranges::move(search("layouts", "=\"([^\"]*[\x80-\xFF][^\"]*)\""), std::back_inserter(found));
    for (const auto &[file, text] : found) {
        const std::string own = std::regex_replace(text, filled_in, " ");
        if (!file.starts_with("gallery") && !std::regex_match(own, one_letter))
            EXPECT_FALSE(std::regex_search(own, word)) << file << " spells out " << text;
    }
}

TEST(KeyedTexts, AreFoundWithoutTheHeap) {
    // This look-up comes before the count is taken, so whatever the first one has to set up is not
    // counted. The result below is held by reference, as a copy of so long a string would itself
    // allocate.
    EXPECT_EQ(text_for("LEVEL_NUMBER", 12), "Cấp 12");
    const size_t before = allocations().count;
    const std::string &text = text_for("WATCHERS_CANNOT_CHAT");
    EXPECT_EQ(allocations().count, before);
    EXPECT_EQ(text, "Người xem không thể trò chuyện");
}
