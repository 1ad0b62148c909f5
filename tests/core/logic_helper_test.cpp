/*
 * Covers two small helpers: one that picks the items of a given tag out of a string, and a
 * dictionary with two levels of keys.
 */
#include "core/logic_helper.hpp"
#include "core/multi_key_dictionary.hpp"
#include <gmock/gmock.h>

using testing::ElementsAre;

TEST(LogicHelper, ReadsTaggedItems) {
    auto items = [](const char *text) { return LogicHelper::GetItemsFormStringData('a', text); };
    EXPECT_THAT(items("#a:one#a:two: 2"), ElementsAre("one", "two: 2"));
    // An empty item between others is kept but moves to the end, whereas "#a:" alone gives no item
    // at all.
    EXPECT_THAT(items("#a:#a:two"), ElementsAre("two", ""));
    EXPECT_THAT(items("x#a:one#b:two#a:three#"), ElementsAre("one", "three"));
    for (auto *none : {"", "#a:", "one#b:two", "a:one"})
        EXPECT_THAT(items(none), ElementsAre()) << none;
}

TEST(MultiKeyDictionary, AddsAnInnerTableOnFirstAccess) {
    MultiKeyDictionary<int, std::string, int> table;
    EXPECT_FALSE(table.ContainsKey(1, "a"));
    // The bare subscript already inserts an empty inner table. ContainsKey needs both keys, so it
    // still says no.
    table[1];
    EXPECT_TRUE(table.contains(1));
    EXPECT_FALSE(table.ContainsKey(1, "a"));
    table[1]["a"] = 5;
    EXPECT_TRUE(table.ContainsKey(1, "a"));
}
