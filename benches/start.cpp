#include "benches/bench.hpp"
#include "benches/shown.hpp"
#include "dev/dev_client.hpp"
#include "tests/temporary_folder.hpp"
#include <chrono>

namespace {

struct Start {
    double seconds = 0, megabytes = 0;
};

// Of the program beside this one that this command line names.
Start start_of(const std::string &program) {
    const auto begin = std::chrono::steady_clock::now();
    Start start;
    const auto stop_clock = [&] {
        start.seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
    };
    start.megabytes = figures_of(program, 1, stop_clock)[0];
    return start;
}

std::string client(const std::string &options, const std::string &widget = "/") {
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
    return start_of(client(" --set scene=Main")).megabytes - start_of("bare_window").megabytes;
});

} // namespace

void first_picture_of(const std::string &path, const std::vector<std::string> &options) {
    DevClient client(Options::parse(options));
    app().before_frame.push_back([&](double) {
        const Object *widget = path == "/" ? &stage().scene() : stage().find(path);
        if (stage().frames > 0 && widget && widget->live())
            shown();
    });
    client.run();
}
