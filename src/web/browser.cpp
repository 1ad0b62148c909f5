#include "web/browser.hpp"
#include <chrono>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>
#include <utility>
#include <vector>

namespace {

using Clock = std::chrono::steady_clock;

// An opener may run as long as the browser does. What goes wrong later than this is no failure to open.
constexpr std::chrono::seconds opens_within{10};

struct Opener {
    pid_t process;
    Clock::time_point started;
};
std::vector<Opener> openers;
bool failed = false;

} // namespace

void open_in_browser(const std::string &address) {
    std::string program = "xdg-open", page = address;
    char *const words[] = {program.data(), page.data(), nullptr}; // no shell reads the address
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1); // it gets none of our connections
    pid_t process = 0;
    const int error = posix_spawnp(&process, words[0], &files, nullptr, words, environ);
    posix_spawn_file_actions_destroy(&files);
    if (error == 0)
        openers.push_back({process, Clock::now()});
    else
        failed = true;
}

bool browser_has_failed() {
    for (const Opener &opener : std::exchange(openers, {})) {
        int status = 0;
        const pid_t ended = waitpid(opener.process, &status, WNOHANG);
        if (ended == 0)
            openers.push_back(opener);
        else if (status != 0 && Clock::now() < opener.started + opens_within)
            failed = true;
    }
    return std::exchange(failed, false);
}
