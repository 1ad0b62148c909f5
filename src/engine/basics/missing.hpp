#pragma once
#include <string>
#include <string_view>

// A sprite, clip or sound was asked for that does not exist. The log says so; a script fails.
void report_missing(std::string_view kind, std::string_view name);

std::string take_missing(); // the first such line since the last call, or ""
