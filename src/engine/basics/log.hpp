#pragma once
#include <fmt/core.h>
#include <string>
#include <string_view>

// Lines for developers on the error output, from any thread. Never pass a password, a session or a message's body.
void log_text(std::string_view line);

template <class... T> void log_line(fmt::format_string<T...> text, T &&...values) {
    log_text(fmt::format(text, std::forward<T>(values)...));
}

// Collects the lines instead while it lives; one at a time.
class LogCapture {
  public:
    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture &) = delete;
    std::string text() const;
};
