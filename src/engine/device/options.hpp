#pragma once
#include <filesystem>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// What the program was started with:
//   client [--server URL] [--set NAME=VALUE]... [--data DIR] [--headless] [--drive FILE] [--shots DIR]
//          [TOKEN ACCOUNT PASSWORD]
struct Options {
    std::filesystem::path data; // holds all that the client stores; the user's own folder unless --data names one
    bool headless = false;
    std::filesystem::path drive;       // a script to play
    std::filesystem::path shots;       // where the script's pictures go
    std::vector<std::string> launcher; // the words that the PC launcher passes: token, account, password

    // Also puts --set and --server in force. Throws OptionError with a text for the person at the keyboard.
    static Options parse(const std::vector<std::string> &words); // without the program's name
};

struct OptionError : std::runtime_error {
    using runtime_error::runtime_error;
};

// A setting of assets/config.ini or its replacement from the command line; `otherwise` where it is missing or empty.
// A value that is no number, or neither of yes/no, true/false, on/off, 1/0, throws OptionError.
std::string setting(std::string_view name, const char *otherwise = "");
int setting(std::string_view name, int otherwise);
double setting(std::string_view name, double otherwise);
bool setting(std::string_view name, bool otherwise);

// Replaces a setting of the file for this run. An unknown name throws OptionError.
void set_setting(std::string_view name, std::string value);
