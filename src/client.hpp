#pragma once
#include "engine/device/app.hpp"

// The program with all that it needs around it: stored settings, texts, and the portal that its settings name.
class Client {
  public:
    explicit Client(const Options &);
    int run(); // the process's exit code

  private:
    App app;
};

// Reads the command line and makes the process safe to run. Nothing: it was asked for help, and has given it.
std::optional<Options> begin_program(int count, char **words);

// All of main(), for this client or one that is built around it.
template <class Program> int run_program(int count, char **words) {
    try {
        const auto options = begin_program(count, words);
        return options ? Program(*options).run() : 0;
    } catch (const std::exception &e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 1;
    }
}
