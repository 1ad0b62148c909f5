#include "client.hpp"
#include "engine/basics/log.hpp"
#include <gmock/gmock.h>

namespace {

std::optional<Options> begin_with(std::vector<std::string> &words) {
    std::vector<char *> pointers;
    for (std::string &word : words)
        pointers.push_back(word.data());
    return begin_program(int(pointers.size()), pointers.data());
}

TEST(Program, WipesTheLaunchersPasswordFromItsCommandLine) {
    std::vector<std::string> words{"client", "--data", "d", "token", "demo", "demo123"};
    EXPECT_EQ(begin_with(words)->launcher.back(), "demo123");
    EXPECT_EQ(words.back(), std::string(7, '\0'));
    words = {"client", "--data", "d"};
    begin_with(words);
    EXPECT_EQ(words.back(), "d");
}

TEST(Program, ListsItsOptionsWhenAsked) {
    for (const char *word : {"--help", "-h"}) {
        std::vector<std::string> words{"client", word};
        testing::internal::CaptureStdout();
        EXPECT_FALSE(begin_with(words));
        EXPECT_THAT(testing::internal::GetCapturedStdout(), testing::HasSubstr("--server URL"));
    }
}

TEST(Program, RefusesAPortalThatAnybodyCanImitate) {
    const std::string before = setting("server");
    EXPECT_THROW(Client(Options::parse({"--headless", "--server", "http://portal.example/?debug="})), OptionError);
    set_setting("server", before);
}

TEST(Program, GoesOnWhereNobodyHearsItsLog) {
    FILE *const usual = std::exchange(stderr, std::fopen("/dev/full", "w"));
    std::setvbuf(stderr, nullptr, _IONBF, 0);
    EXPECT_NO_THROW(log_line("unheard"));
    std::fclose(std::exchange(stderr, usual));
}

} // namespace
