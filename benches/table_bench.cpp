#include "benches/table_bench.hpp"
#include "benches/bench.hpp"
#include "benches/shown.hpp"
#include "dev/dev_client.hpp"
#include "engine/script/drive.hpp"
#include "peer/tables/hall.hpp"
#include "tests/allocations.hpp"
#include "tests/temporary_folder.hpp"
#include <fstream>
#include <numeric>
#include <thread>

namespace {

constexpr int frames_a_second = 60;

// ---- in the process that plays

// A client whose frames are timed, while the server plays for it. What the servers do is no part of a frame.
class Sitting {
  public:
    explicit Sitting(const std::string &table)
        : options(Options::parse({"--headless", "--data", folder.path, "--drive", script(table)})), client(options) {
        stage().unseen = true;
        stage().change_scene("Login");
        for (Drive drive(options.drive, {}); !app().ending(); drive.step())
            frame();
        stage().unseen = false;
        frame(); // the hub has been seen, as by every player
    }

    // Without a graphics card every pixel takes time, though not on the main thread.
    void shrink_window(int by) {
        app().window.resize(1280 / by, 720 / by);
        stage().resized();
        frame();
    }

    // The longest frame until the table is on the screen.
    double ready_ms() {
        const auto frames = frames_until([this] { return me().present(); });
        return std::ranges::max(frames);
    }

    std::vector<double> round() {
        me().automatic = true;
        frames_until([this] { return table().in_round(); });
        return frames_until([this] { return !table().in_round(); });
    }

    // From now on, until that has come and gone.
    std::vector<double> show(const std::string &last_piece) {
        me().automatic = true;
        table().generous = true;
        return frames_until([&, seen = false]() mutable {
            const bool live = stage().find(last_piece)->live();
            return std::exchange(seen, live) && !live;
        });
    }

    // At my first long turn, when the shows have ended. Pings leave now and then, so the best second counts.
    double allocations_a_frame() {
        constexpr int long_turn_ms = 9'000;
        me().automatic = false;
        stage().unseen = true;
        frames_until([this] { return table().ms_left(me()) > long_turn_ms; });
        stage().unseen = false;
        table().hold(true);
        size_t least = SIZE_MAX;
        for (int second = 0; second < 8; ++second) {
            allocated = 0;
            for (int i = 0; i < frames_a_second; ++i)
                frame();
            least = std::min(least, allocated);
        }
        return double(least) / frames_a_second;
    }

  private:
    TemporaryFolder folder;
    Options options;
    DevClient client;
    size_t allocated = 0;

    std::string script(const std::string &table) const {
        const auto file = folder.path / "bench.drive";
        std::ofstream(file)
            << "wait shown login 5\ntype login/account demo\ntype login/password demo123\ntap login/ok\n"
            << "wait scene Main 10\nwait 2\nrun server table open " << table << "\n";
        return file;
    }
    peer::Table &table() { return DevClient::portal().lobby().part<peer::Hall>().latest(); }
    peer::Seat &me() { return *table().find(table().lobby.player("demo")->nick); }

    double frame() {
        for (bool busy = true; busy; std::this_thread::yield()) {
            for (const auto &work : app().before_frame)
                work(stage().now);
            busy = std::ranges::any_of(app().busy, [](const auto &under_way) { return under_way(); });
        }
        const auto one_frame = [this] {
            const size_t before = allocations().count;
            stage().frame(1. / frames_a_second);
            allocated += allocations().count - before;
        };
        const double ms = once(one_frame, CLOCK_THREAD_CPUTIME_ID) * 1e3;
        if (!stage().unseen)
            app().window.show();
        return ms;
    }

    std::vector<double> frames_until(const std::function<bool()> &done) {
        constexpr size_t most = 900 * frames_a_second;
        std::vector<double> frames;
        do {
            frames.push_back(frame());
            if (frames.size() > most)
                throw std::runtime_error("the table does not get on");
        } while (!done());
        return frames;
    }
};

double busiest_second(const std::vector<double> &frames) {
    double most = 0;
    for (auto from = frames.begin(); frames.end() - from >= frames_a_second; ++from)
        most = std::max(most, std::accumulate(from, from + frames_a_second, 0.));
    return most / frames_a_second;
}

// What a table shows now and then. All games share it, so the fullest table stands for them.
struct Show {
    std::string name, table, order, last_piece;
};
const Show shows[] = {{"jackpot", "03 seats=9", "jackpot 1284500000", "table/jackpot/ceremony/body/winner"},
                      {"death_match", "05", "deathmatch from=4", "table/death-match/winner/window"}};

void measure_show(const Show &show) {
    Sitting sitting(show.table + "\nrun server table " + show.order);
    sitting.ready_ms();
    sitting.shrink_window(4);
    const std::vector<double> frames = sitting.show(show.last_piece);
    std::printf("%g %g 0 0 0\n", busiest_second(frames), std::ranges::max(frames));
}

// ---- in the one that asks

enum Figure { frame_ms, worst_ms, ready_ms, frame_allocations, megabytes, figures };

std::vector<std::string> &tables() {
    static std::vector<std::string> all;
    return all;
}

double median(const std::string &table, Figure figure) {
    constexpr size_t runs = 5;
    static std::map<std::string, std::vector<std::vector<double>>> measured;
    auto &all = measured[table];
    while (all.size() < runs)
        all.push_back(figures_of("benches --table '" + table + "'", figures));
    std::ranges::sort(all, {}, [figure](const auto &run) { return run[figure]; });
    return all[runs / 2][figure];
}

double worst(Figure figure) {
    if (tables().empty())
        throw std::runtime_error("no game has a bench");
    double most = 0;
    for (const std::string &table : tables())
        most = std::max(most, median(table, figure));
    return most;
}

void add_frame_benches(const std::string &name, const std::string &table) {
    Bench(name + "_frame_ms", [table] { return median(table, frame_ms); });
    Bench(name + "_worst_ms", [table] { return median(table, worst_ms); });
}

[[maybe_unused]] const bool shows_added = [] {
    for (const Show &show : shows)
        add_frame_benches(show.name, show.name);
    return true;
}();

const Bench allocations_of_all("table_frame_allocations", [] { return worst(frame_allocations); });
const Bench ready_of_all("table_ready_ms", [] { return worst(ready_ms); });
const Bench memory_of_all("table_memory_over_mb", [] { return worst(megabytes) - figures_of("bare_window", 1)[0]; });

} // namespace

TableBench::TableBench(const std::string &name, const std::string &table) {
    tables().push_back(table);
    add_frame_benches(name, table);
}

void measure_table(const std::string &table) {
    if (const auto show = std::ranges::find(shows, table, &Show::name); show != std::end(shows))
        return measure_show(*show);
    Sitting sitting(table);
    const double ready = sitting.ready_ms();
    sitting.shrink_window(4);
    const std::vector<double> frames = sitting.round();
    const double allocations = sitting.allocations_a_frame();
    sitting.shrink_window(1);
    std::printf("%g %g %g %g %g\n", busiest_second(frames), std::ranges::max(frames), ready, allocations,
                resident_megabytes());
}
