// Offered, but nothing calls it.
#include "ui/debug_log.hpp"
#include <fmt/ranges.h>

COMPONENT(DebugLogMgr);

static constexpr size_t most_lines = 20;

void DebugLogMgr::Add(std::string line) {
    // Room is made before the new line goes in, so there are never more than 20.
    if (lines.size() == most_lines)
        lines.pop_front();
    lines.push_back(std::move(line));
    m_textlistMsg.set_text(fmt::format("{}", fmt::join(lines, "\n")));
}
