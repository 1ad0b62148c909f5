/*
 * Measures the client from outside, as a process: how soon it shows something, how much memory it
 * holds and what it costs when minimised. The upper half starts programs and reads the one number
 * that each prints; the lower half is what such a child process does. There a callback before each
 * frame watches the stage and ends the process once the moment has come.
 */
#include "benches/bench.hpp"
#include "benches/shown.hpp"
#include "dev/dev_client.hpp"
#include "net/game_socket.hpp"
#include "tests/temporary_folder.hpp"
#include <SDL.h>
#include <chrono>

namespace {

struct Start {
    double seconds = 0, told = 0; // the number that it prints: mostly its megabytes
};

// Of the program beside this one that this command line names.
Start start_of(const std::string &program) {
    const auto begin = std::chrono::steady_clock::now();
    Start start;
    // Called as soon as the number has been read, so the time covers the start up to the picture
    // and not the end of the process.
    const auto stop_clock = [&] {
        start.seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
    };
    start.told = figures_of(program, 1, stop_clock)[0];
    return start;
}

std::string client(const std::string &options, const std::string &widget = "/") {
    // One folder for all calls in this process, so later starts find what earlier ones left there.
    // Options are appended as they are and need a leading space.
    static const TemporaryFolder data;
    return "benches --picture-of " + widget + " --headless --data " + data.path.string() + options;
}

const Bench ratio("start_ratio", [] {
    double own = 1e9, bare = 1e9;
    for (int i = 0; i < 15; i++) { // in turns, so that other programs disturb both alike
        own = std::min(own, start_of(client("")).seconds);
        bare = std::min(bare, start_of("bare_window").seconds);
    }
    return own / bare;
});
const Bench login("login_ready_s", [] {
    double best = 1e9;
    for (int i = 0; i < 10; i++)
        best = std::min(best, start_of(client("", "login")).seconds);
    return best;
});
const Bench memory("memory_over_mb", [] { // with the hub on the screen
    return start_of(client(" --set scene=Main")).told - start_of("bare_window").told;
});

const Bench minimised("minimised_cpu", [] {
    const TemporaryFolder data;
    return start_of("benches --minimised --headless --data " + data.path.string() + " token demo demo123").told;
});

} // namespace

void first_picture_of(const std::string &path, const std::vector<std::string> &options) {
    DevClient client(Options::parse(options));
    app().before_frame.push_back([&](double) {
        const Object *widget = path == "/" ? &stage().scene() : stage().find(path);
        // The callback runs before a frame. A widget that is live now has been shown only if a
        // frame was drawn earlier.
        if (stage().frames > 0 && widget && widget->live())
            shown();
    });
    client.run();
}

void minimised_on_the_hub(const std::vector<std::string> &words) {
    constexpr double settles = 3, lasts = 12; // seconds; the second is longer than a server waits for a ping
    const Options options = Options::parse(words);
    DevClient client(options);
    double away = 0;
    std::clock_t used = 0;
    app().before_frame.push_back([&](double now) {
        if (stage().scene_name() != "Main") {
            // Moves on until the hub is there, so that the waiting times count from its arrival.
            away = now;
        } else if (!used && now > away + settles) {
            // Zero in `used` also says that the window has not been minimised yet, which makes
            // this happen once, 3 seconds after arrival.
            SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_MINIMIZED}};
            SDL_PushEvent(&event);
            used = std::clock();
        } else if (now > away + settles + lasts) {
            // Processor time of the whole process over the 12 seconds: 0.6 s used gives 0.05.
            std::printf("%f\n", double(std::clock() - used) / CLOCKS_PER_SEC / lasts);
            std::fflush(stdout);
            // A lost connection would make the client look cheap; status 1 lets figures_of throw
            // instead.
            _exit(GameSocket.isActive() ? 0 : 1);
        }
    });
    client.run();
}
