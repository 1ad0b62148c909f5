#include "engine/basics/log.hpp"
#include <gtest/gtest.h>

TEST(Log, CanBeCaptured) {
    LogCapture lines;
    log_line("{} of {}", 1, "two");
    log_text("a {} stays as it is");
    EXPECT_EQ(lines.text(), "1 of two\na {} stays as it is\n");
}
