#include "web/reply.hpp"
#include <gmock/gmock.h>

using testing::ElementsAre;

TEST(Reply, ReadsMembersInOrderAsTexts) {
    Reply reply = json_reply(R"({"jsonrtn1": 5000, "jsonrtn0": "1", "jsonrtn2": null, "jsonrtn4": "behind a gap"})");
    EXPECT_THAT(reply, ElementsAre("1", "5000", ""));
    EXPECT_EQ(reply.number(1), 5000);
    EXPECT_EQ(reply.number(2), -1);
    EXPECT_EQ(reply[77], "");
    for (auto *none : {"", "{", "[1]", "<html>", "\"jsonrtn0\"", "{\"jsonrtn1\": 1}"})
        EXPECT_TRUE(json_reply(none).empty()) << none;
    EXPECT_EQ(json_reply("{\"jsonrtn0\": \"99999999999\"}").number(0), -1);

    auto games =
        json_replies(R"({"gamelist": [{"jsonrtn0": "C1", "jsonrtn1": "O"}, 5, {"jsonrtn0": "C2"}]})", "gamelist");
    EXPECT_THAT(games, ElementsAre(ElementsAre("C1", "O"), ElementsAre(), ElementsAre("C2")));
    EXPECT_TRUE(json_replies("[]", "gamelist").empty());
}

TEST(Reply, CutsPackedFieldsAndPages) {
    EXPECT_THAT(fields("0| 127.0.0.1 ||9000\r\n|"), ElementsAre("0", "127.0.0.1", "9000"));
    EXPECT_THAT(fields(" | "), ElementsAre());
    for (auto *page : {"<html><body>ok('123')</body></html>", "<body>ok('123')</body>", "<BODY>ok('123')</BODY>",
                       "<body>ok('123')"}) {
        EXPECT_EQ(page_body(page), "ok('123')");
        EXPECT_EQ(between(page_body(page), "('", "')"), "123");
    }
    EXPECT_EQ(page_body("ok('123')"), "");
}

TEST(Reply, SurvivesAnyDepthAndLength) {
    const std::string deep = std::string(100'000, '[') + std::string(100'000, ']');
    EXPECT_THAT(json_reply(R"({"jsonrtn0": )" + deep + R"(, "jsonrtn1": 7})"), ElementsAre("", "7"));
    EXPECT_THAT(json_replies(R"({"list": [{"jsonrtn0": )" + deep + "}]}", "list"), ElementsAre(ElementsAre("")));
    EXPECT_FALSE(is_json_object(R"({"a": ")" + std::string(2 << 20, 'x') + R"("})"));
}
