/*
 * Keeps the register of figures, offers the stopwatches that measure them and runs those asked
 * for. Figures enter the register while static objects are built, before main starts. Some of them
 * start this same program again with a special first argument, so main looks for those modes
 * before it takes its arguments for names.
 */
#include "benches/bench.hpp"
#include "benches/shown.hpp"
#include "benches/table_bench.hpp"
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <map>

// A static inside a function exists from its first use, so figures in other files can register
// whatever order their files are initialised in. A second figure of the same name replaces the
// first.
static auto &benches() {
    static std::map<std::string, std::function<double()>> all;
    return all;
}

Bench::Bench(std::string name, std::function<double()> measure) { benches()[std::move(name)] = std::move(measure); }

double once(const std::function<void()> &run, clockid_t clock) {
    auto now = [&] {
        timespec t;
        clock_gettime(clock, &t);
        return double(t.tv_sec) + double(t.tv_nsec) / 1e9;
    };
    const double begin = now();
    run();
    return now() - begin;
}

// Rounds shorter than a millisecond are not counted but double the calls. A call of 100 µs is run
// 1, 2, 4 and 8 times in vain; 16 calls take 1.6 ms and count. The function must therefore bear
// being run again and again.
double seconds(const std::function<void()> &run) {
    using clock = std::chrono::steady_clock;
    using duration = std::chrono::duration<double>;
    double best = 1e9;
    int calls = 1; // so many that a round lasts long enough for the clock
    for (const auto end = clock::now() + std::chrono::milliseconds(500); clock::now() < end;) {
        const auto start = clock::now();
        for (int i = 0; i < calls; ++i)
            run();
        const double round = duration(clock::now() - start).count();
        if (round < 1e-3)
            calls *= 2;
        else
            best = std::min(best, round / calls);
    }
    return best;
}

std::vector<double> figures_of(const std::string &program, size_t count, const std::function<void()> &when_told) {
    const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    // The folder is quoted, the rest is not, so that the shell splits the options. With exec the
    // program takes the shell's place, and pclose gets its own exit status.
    FILE *answer = popen(("exec '" + folder.string() + "'/" + program).c_str(), "r");
    std::vector<double> figures;
    for (double one; answer && figures.size() < count && std::fscanf(answer, "%lf", &one) == 1;)
        figures.push_back(one);
    // Comes before pclose, so that a caller's clock leaves out the time in which the program ends.
    when_told();
    if (!answer || pclose(answer) != 0 || figures.size() < count)
        throw std::runtime_error(program + " has failed");
    return figures;
}

// Prints the figures whose names begin with an argument, or all. One that fails leaves the others alone.
int main(int argc, char **argv) {
    if (argc > 2 && std::string_view(argv[1]) == "--picture-of") {
        first_picture_of(argv[2], {argv + 3, argv + argc});
        return 1; // it never came
    }
    if (argc == 3 && std::string_view(argv[1]) == "--table") {
        measure_table(argv[2]);
        return 0;
    }
    if (argc == 3 && std::string_view(argv[1]) == "--burst") {
        measure_bursts(argv[2]);
        return 0;
    }
    if (argc > 1 && std::string_view(argv[1]) == "--minimised") {
        minimised_on_the_hub({argv + 2, argv + argc});
        return 1;
    }
    int failed = 0;
    for (const auto &[name, measure] : benches()) {
        bool wanted = argc == 1;
        // Beginnings suffice: "table_" picks each figure whose name starts so.
        for (int i = 1; i < argc; ++i)
            wanted |= name.starts_with(argv[i]);
        if (wanted)
            try {
                std::printf("%s %.4g\n", name.c_str(), measure());
            } catch (const std::exception &e) {
                std::fprintf(stderr, "%s: %s\n", name.c_str(), e.what());
                failed = 1;
            }
    }
    return failed;
}
