/*
 * Starts the servers with the settings from the command line, prints the web address and then
 * polls in a loop until a signal ends it.
 */
#include "peer/servers.hpp"
#include <atomic>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>

// peers [--data FOLDER] [--port NUMBER]: the stand-in servers for a person who tries the client.

static std::atomic<bool> ended = false;

int main(int count, char **words) {
    peer::Servers::Setup setup{
        .seed = unsigned(std::time(nullptr)), .web_port = 7080, .calendar = double(std::time(nullptr) + 7 * 3600)};
    // Reads pairs of name and value; a last word without a value is passed over.
    for (int i = 1; i + 1 < count; i += 2) {
        if (!std::strcmp(words[i], "--data"))
            setup.data = words[i + 1];
        else if (!std::strcmp(words[i], "--port"))
            setup.web_port = std::atoi(words[i + 1]);
    }
    // The handlers do no more than set a flag, and the loop ends once the running poll() returns.
    std::signal(SIGINT, [](int) { ended = true; });
    std::signal(SIGTERM, [](int) { ended = true; });
    try {
        peer::Servers servers(setup);
        std::printf("%s\n", servers.web_url().c_str());
        // Output into a pipe is buffered, and a script waiting for the address would not see it
        // while the loop runs.
        std::fflush(stdout);
        auto start = std::chrono::steady_clock::now();
        while (!ended)
            servers.poll(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count(), 0.02);
    } catch (const std::exception &e) {
        std::fprintf(stderr, "peers: %s\n", e.what());
        return 1;
    }
}
