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

// All of main(), for this client or one that is built around it.
template <class Program> int run_program(int count, char **words) {
    try {
        return Program(Options::parse({words + 1, words + count})).run();
    } catch (const std::exception &e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 1;
    }
}
