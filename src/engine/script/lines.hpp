#pragma once
#include <istream>
#include <string>
#include <vector>

struct ScriptLine {
    int number; // in the file
    std::string text;
};

// A script's steps in the order of playing: without comments, and with every "each" written out (drive.hpp).
// Throws std::runtime_error if "each" and "end" don't pair.
std::vector<ScriptLine> read_script(std::istream &);
