#include "engine/script/lines.hpp"
#include <gtest/gtest.h>
#include <sstream>

static std::string played(const std::string &script) {
    std::istringstream in(script);
    std::string all;
    for (const ScriptLine &line : read_script(in))
        all += std::to_string(line.number) + ":" + line.text + " ";
    return all;
}

TEST(ScriptLines, BlocksAreWrittenOutAndKeepTheirLineNumbers) {
    EXPECT_EQ(played("# why\neach n 1..2\n  each g a b\n    $g$n\n  end\nend\n\nlast"), "4:a1 4:b1 4:a2 4:b2 8:last ");
    EXPECT_THROW(played("each n 1\nwait 1"), std::runtime_error);
    EXPECT_THROW(played("wait 1\nend\nwait 2"), std::runtime_error);
}
