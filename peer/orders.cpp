/*
 * Splits the text of an order into words and numbers, and keeps the table in which orders enter
 * themselves by name.
 */
#include "peer/orders.hpp"
#include <charconv>
#include <stdexcept>
#include <utility>

namespace peer {
namespace {

// The whole word has to be a number: "12" passes, "12a" and "" throw.
template <class Number> Number number_in(std::string_view word) {
    Number number{};
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    if (error != std::errc{} || end != word.data() + word.size())
        throw std::invalid_argument("\"" + std::string(word) + "\" is no number");
    return number;
}

} // namespace

std::string Words::word() {
    const size_t end = std::min(left.find(' '), left.size());
    std::string first = left.substr(0, end);
    // Skips a run of spaces. After the last word nothing is found, and npos erases the rest.
    left.erase(0, left.find_first_not_of(' ', end));
    return first;
}

double Words::number() { return number_in<double>(word()); }

std::string Words::rest() { return std::exchange(left, {}); }

int64_t Words::option(std::string_view name, int64_t otherwise) {
    const std::string key = std::string(name) + "=";
    // Takes the text apart and puts back what does not match: "a n=5 b" asked for n gives 5 and
    // leaves "a b". If the name comes twice, the last value counts.
    Words all(rest());
    while (!all.empty())
        if (const std::string one = all.word(); one.starts_with(key))
            otherwise = number_in<int64_t>(one.substr(key.size()));
        else
            left += (left.empty() ? "" : " ") + one;
    return otherwise;
}

void Words::expect_end() const {
    if (!empty())
        throw std::invalid_argument("\"" + left + "\" is not understood");
}

Order::Order(const char *name, const char *help, Action action) : help(help), carry_out(std::move(action)) {
    all()[name] = this;
}

std::map<std::string, const Order *> &Order::all() {
    // Inside the function because orders are made before main() in several files, in no fixed
    // order; the first one to enter creates the map.
    static std::map<std::string, const Order *> orders;
    return orders;
}

} // namespace peer
