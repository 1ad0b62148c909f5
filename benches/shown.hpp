#pragma once
#include "dev/resident.hpp"
#include <cstdio>
#include <string>
#include <unistd.h>
#include <vector>

// For programs whose start ./bench measures: says how many megabytes are in use when the first picture is shown, and
// ends.
[[noreturn]] inline void shown() {
    std::printf("%.1f\n", resident_megabytes());
    std::fflush(stdout);
    _exit(0);
}

// The client with these options until the widget at this path is on the screen ("/": anything). It needs a process of
// its own: "benches --picture-of PATH OPTION...".
void first_picture_of(const std::string &path, const std::vector<std::string> &options);

// Logs in, minimises the window and prints the share of one core that the client takes then: "benches --minimised
// OPTION...".
void minimised_on_the_hub(const std::vector<std::string> &options);
