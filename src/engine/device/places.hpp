#pragma once
#include <string>

// Where the client's own files are: those that the build has made, and those that stand in the repository.
std::string built_assets(const std::string &file = "");
std::string source_assets(const std::string &file = "");
