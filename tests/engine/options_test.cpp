#include "engine/device/options.hpp"
#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

TEST(Options, ReadAllWordsInFrontOfTheLaunchers) {
    std::string server = setting("server"), version = setting("version");
    auto o = Options::parse({"--server", "https://portal.example", "--set", "version=a=b", "--data", "d", "--headless",
                             "--drive", "play.txt", "--shots", "s", "token", "player", "--secret"});
    EXPECT_EQ(setting("server"), "https://portal.example");
    EXPECT_EQ(setting("version"), "a=b");
    EXPECT_EQ(o.data, "d");
    EXPECT_TRUE(o.headless);
    EXPECT_EQ(o.drive, "play.txt");
    EXPECT_EQ(o.shots, "s");
    EXPECT_THAT(o.launcher, ElementsAre("token", "player", "--secret"));
    set_setting("server", server);
    set_setting("version", version);
}

TEST(Options, SayWhatIsWrong) {
    const std::pair<std::vector<std::string>, const char *> cases[] = {
        {{"--sever", "x"}, "unknown option --sever"},
        {{"--headless", "--data"}, "--data needs a value"},
        {{"--set", "version"}, "needs name=value"},
        {{"--set", "verion=1"}, "no setting \"verion\""},
        {{"a", "b", "c", "--headless"}, "TOKEN ACCOUNT PASSWORD"},
    };
    for (auto &[words, text] : cases)
        EXPECT_THAT([&] { Options::parse(words); }, ThrowsMessage<OptionError>(HasSubstr(text)));
}

TEST(Options, SettingsHaveTypesAndDefaults) {
    std::string kept = setting("debug_code");
    auto with = [](const char *text) { set_setting("debug_code", text); };
    with("-12");
    EXPECT_EQ(setting("debug_code", 5), -12);
    with("0.25");
    EXPECT_EQ(setting("debug_code", 1.0), 0.25);
    EXPECT_THROW(setting("debug_code", 5), OptionError);
    EXPECT_THROW(setting("debug_code", true), OptionError);
    with("off");
    EXPECT_FALSE(setting("debug_code", true));
    with("");
    EXPECT_EQ(setting("debug_code", 5), 5);
    EXPECT_EQ(setting("debug_code", "none"), "none");
    with(kept.c_str());
}
