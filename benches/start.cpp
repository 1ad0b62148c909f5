#include "benches/bench.hpp"
#include "benches/shown.hpp"
#include "client.hpp"
#include "tests/temporary_folder.hpp"
#include <chrono>
#include <filesystem>
#include <stdexcept>

namespace {

struct Start {
    double seconds = 1e9, megabytes = 0;
};

// Of the program beside this one that this command line names; the best of many, for other programs only ever add to
// it.
Start start_of(const std::string &program) {
    const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    Start best;
    for (int i = 0; i < 10; i++) {
        const auto begin = std::chrono::steady_clock::now();
        FILE *answer = popen(("exec '" + folder.string() + "'/" + program).c_str(), "r");
        const bool told = answer && std::fscanf(answer, "%lf", &best.megabytes) == 1;
        const std::chrono::duration<double> took = std::chrono::steady_clock::now() - begin;
        if (!told || pclose(answer) != 0)
            throw std::runtime_error(program + " shows no picture");
        best.seconds = std::min(best.seconds, took.count());
    }
    return best;
}

std::string client(const std::string &options, const std::string &widget = "/") {
    static const TemporaryFolder data;
    return "benches --picture-of " + widget + " --headless --data " + data.path.string() + options;
}

const Bench ratio("start_ratio", [] { return start_of(client("")).seconds / start_of("bare_window").seconds; });
const Bench login("login_ready_s", [] { return start_of(client("", "login")).seconds; });
const Bench memory("memory_over_mb", [] { // with the hub on the screen
    return start_of(client(" --set scene=Main")).megabytes - start_of("bare_window").megabytes;
});

} // namespace

void first_picture_of(const std::string &path, const std::vector<std::string> &options) {
    Client client(Options::parse(options));
    app().before_frame.push_back([&](double) {
        const Object *widget = path == "/" ? &stage().scene() : stage().find(path);
        if (stage().frames > 0 && widget && widget->live())
            shown();
    });
    client.run();
}
