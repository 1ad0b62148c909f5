/*
 * Logs what was asked for in vain and keeps the first such line until take_missing() fetches and
 * clears it.
 */
#include "engine/basics/missing.hpp"
#include "engine/basics/log.hpp"
#include <utility>

static std::string first;

void report_missing(std::string_view kind, std::string_view name) {
    const std::string line = fmt::format("there is no {} {}", kind, name);
    log_text(line);
    if (first.empty())
        first = line;
}

std::string take_missing() { return std::exchange(first, {}); }
