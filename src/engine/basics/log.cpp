/*
 * Sends lines to the error output, or into a string while a LogCapture lives.
 */
#include "engine/basics/log.hpp"
#include <cstdio>
#include <mutex>

namespace {
// Held for the flag and the string together, so a line from another thread goes wholly to one
// place.
std::mutex guard;
bool capturing = false;
std::string captured;
} // namespace

void log_text(std::string_view line) {
    std::lock_guard lock(guard);
    if (capturing)
        captured.append(line) += '\n';
    else
        std::fprintf(stderr, "%.*s\n", int(line.size()), line.data()); // where nobody can hear it, it is lost
}

LogCapture::LogCapture() {
    std::lock_guard lock(guard);
    capturing = true;
    captured.clear();
}

LogCapture::~LogCapture() {
    std::lock_guard lock(guard);
    capturing = false;
}

std::string LogCapture::text() const {
    std::lock_guard lock(guard);
    return captured;
}
