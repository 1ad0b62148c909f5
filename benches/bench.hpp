#pragma once
#include <ctime>
#include <functional>
#include <string>
#include <vector>

// A figure of ./bench. Declared in any file of this folder, it is measured and printed as a line "name value":
//
//   static Bench share("decode_share", [] { return seconds(openssl) / seconds(decode); });
struct Bench {
    Bench(std::string name, std::function<double()> measure);
};

// How long one call takes: the best of many, since other programs only ever add to it.
double seconds(const std::function<void()> &);
double once(const std::function<void()> &, clockid_t = CLOCK_MONOTONIC); // this one call

// The numbers that the program beside this one prints which this command line names; when_told: as soon as they have come.
std::vector<double>
figures_of(const std::string &program, size_t count, const std::function<void()> &when_told = [] {});
