/*
 * Plays real tables with a headless client and a server in the same process, and turns the timings
 * into figures. The asking process starts "benches --table" or "--burst" several times, reads the
 * printed numbers and takes medians; the process that plays logs in, opens the table and measures.
 * In the latter, the servers are served between frames and outside the stopwatch, so a figure
 * holds the client's work alone. The printed order must match the enum by which the asking side
 * picks its numbers.
 */
#include "benches/table_bench.hpp"
#include "benches/bench.hpp"
#include "benches/shown.hpp"
#include "dev/dev_client.hpp"
#include "engine/script/drive.hpp"
#include "games/common/frame/game_main.hpp"
#include "peer/tables/finger.hpp"
#include "peer/tables/hall.hpp"
#include "tests/allocations.hpp"
#include "tests/temporary_folder.hpp"
#include <fstream>
#include <numeric>
#include <thread>

namespace {

constexpr int frames_a_second = 60;

// ---- in the process that plays

// Counts a message that every table sends me once a round. Messages are handled in order, so all before it are done.
struct GaugeCounter final : Component {
    int count = 0;
    void started() override { table()->on(this, &GaugeCounter::hear); }
    void hear(const Any<R_LEVELGAGE> &) { ++count; }
};

// A client whose frames are timed, while the server plays for it. What the servers do is no part of a frame.
class Sitting {
  public:
    explicit Sitting(const std::string &table)
        : options(Options::parse({"--headless", "--data", folder.path, "--drive", script(table)})), client(options) {
        stage().unseen = true;
        stage().change_scene("Login");
        // Plays the login script step by step, a frame between two steps, without showing the
        // window.
        for (Drive drive(options.drive, {}); !app().ending(); drive.step())
            frame();
        stage().unseen = false;
        frame(); // the hub has been seen, as by every player
    }

    // Without a graphics card every pixel takes time, though not on the main thread.
    void shrink_window(int by) {
        // Dividing by 4 leaves 320 by 180 pixels; 1 brings the full size back.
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
        // These frames are thrown away: the result starts once a round is under way and ends with
        // it.
        frames_until([this] { return table().in_round(); });
        return frames_until([this] { return !table().in_round(); });
    }

    // From now on, until that has come and gone.
    std::vector<double> show(const std::string &last_piece) {
        me().automatic = true;
        table().generous = true;
        // Ends at the first frame in which the piece is gone after having been live. With live
        // going 0, 0, 1, 1, 0 it stops at the fifth; the zeros at the beginning do not count.
        return frames_until([&, seen = false]() mutable {
            const bool live = stage().find(last_piece)->live();
            return std::exchange(seen, live) && !live;
        });
    }

    // At my first long turn, when the shows have ended. Pings leave now and then, so the best second counts.
    double allocations_a_frame() {
        me().automatic = false;
        stage().unseen = true;
        frames_until([this] { return my_long_turn(); });
        stage().unseen = false;
        // Keeps the table as it is, so that the eight seconds measure a picture at rest.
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

    // The longest frame while so many whole rounds arrive at once. It ends at my turn, with the table held.
    double rounds_at_once_ms(int rounds) {
        table().generous = table().lenient = true;
        return burst_ms([&] {
            // Counted from here, since rounds have been played before. More than the wanted number
            // may end until my turn comes, so the true difference is returned.
            const int before = me().person.played;
            me().automatic = true;
            serve_alone_until([&] { return me().person.played >= before + rounds; });
            me().automatic = false;
            serve_alone_until([this] { return my_long_turn(); });
            table().hold(true);
            return me().person.played - before;
        });
    }

    double snapshots_at_once_ms(int snapshots) {
        return burst_ms([&] {
            for (int i = 0; i < snapshots; ++i)
                table().referee()->snapshot(me());
            // No round ends here, so one gauge is enough to show that the snapshots have been
            // handled.
            return 0;
        });
    }

  private:
    // The order matters: the script is written into the folder while the options are built, and
    // the client is built from the options.
    TemporaryFolder folder;
    Options options;
    DevClient client;
    size_t allocated = 0;
    // Grows and is not set back, so the servers' time does not run backwards after a burst.
    double ahead = 0; // seconds by which the servers' clock has left the client's behind

    std::string script(const std::string &table) const {
        const auto file = folder.path / "bench.drive";
        std::ofstream(file)
            << "wait shown login 5\ntype login/account demo\ntype login/password demo123\ntap login/ok\n"
            << "wait scene Main 10\nwait 2\nrun server table open " << table << "\n";
        return file;
    }
    peer::Table &table() { return DevClient::portal().lobby().part<peer::Hall>().latest(); }
    peer::Seat &me() { return *table().find(table().lobby.player("demo")->nick); }

    bool my_long_turn() {
        constexpr int long_turn_ms = 9'000;
        return table().ms_left(me()) > long_turn_ms;
    }

    void serve() {
        for (const auto &work : app().before_frame)
            work(stage().now + ahead);
    }

    // Lets the servers play on in steps of a tenth of a second without a client frame between
    // them. Gives up after 36,000 of their seconds, ten hours.
    void serve_alone_until(const std::function<bool()> &done) {
        constexpr double step = .1, longest = 36'000;
        for (const double end = ahead + longest; !done(); ahead += step) {
            if (ahead > end)
                throw std::runtime_error("the servers do not get on");
            serve();
        }
    }

    // `speak` has the table say things, and returns how many rounds have ended in them. Throws unless the client
    // handles them all, and then shows what the referee knows.
    double burst_ms(const std::function<int()> &speak) {
        constexpr double for_ever = 1e9, time_for_a_show = 10;
        // Weak, because the counter goes away with its scene if the client leaves the table; it is
        // tested before it is used.
        const Weak<GaugeCounter> gauges = stage().scene().add("gauges").add_component<GaugeCounter>();
        frame();
        peer::TableTalker &talker = *table().connection(me());
        // From here to the flush the talker gathers what the table says, so that it reaches the
        // client at once.
        talker.burst(for_ever);
        const int rounds = speak();
        // One gauge more than the rounds have sent. After 30 rounds the 31st marks the end of the
        // burst, hence the "greater than" below.
        table().tell(me(), R_LEVELGAGE<1>{me().user(), me().level()});
        talker.flush();
        const auto taking = frames_until([&] { return !gauges || gauges->count > rounds; });
        // Ten more seconds, so that shows set off by the burst are timed, too, and the screen has
        // settled before it is checked.
        const auto showing = frames_until([end = stage().now + time_for_a_show] { return stage().now >= end; });
        if (!gauges)
            throw std::runtime_error("the client has left the table");
        check_screen();
        return std::max(std::ranges::max(taking), std::ranges::max(showing));
    }

    void check_screen() { peer::Finger::put_on(table(), stage().scene().add("finger")).check(); }

    double frame() {
        // Serves at least once, and again while something is under way, so that the frame does not
        // depend on how fast background work happens to be.
        for (bool busy = true; busy; std::this_thread::yield()) {
            serve();
            busy = std::ranges::any_of(app().busy, [](const auto &under_way) { return under_way(); });
        }
        const auto one_frame = [this] {
            // Counts allocations inside the stage's frame only; those of the servers stay out.
            const size_t before = allocations().count;
            stage().frame(1. / frames_a_second);
            allocated += allocations().count - before;
        };
        const double ms = once(one_frame, CLOCK_THREAD_CPUTIME_ID) * 1e3;
        if (!stage().unseen)
            app().window.show();
        return ms;
    }

    // `done` is asked after a frame, so the result holds at least one and its maximum exists. More
    // than 54,000 frames, 15 minutes of play, count as a standstill.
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

// The mean frame of the dearest 60 in a row. The window slides by one frame: 90 frames give 31
// windows. With fewer than 60 the result is 0.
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
const Show shows[] = {{"jackpot", "03 seats=9", "jackpot 1284500000", "jackpot/body/winner"},
                      {"death_match", "05", "deathmatch from=4", "table/death-match/winner/window"}};

void measure_show(const Show &show) {
    // The script ends with the table's name, so a line break and another command appended to it
    // become one more step.
    Sitting sitting(show.table + "\nrun server table " + show.order);
    sitting.ready_ms();
    sitting.shrink_window(4);
    const std::vector<double> frames = sitting.show(show.last_piece);
    // The zeros fill the places of figures that a show does not measure, since the asking side
    // expects five numbers.
    std::printf("%g %g 0 0 0\n", busiest_second(frames), std::ranges::max(frames));
}

// ---- in the one that asks

enum Figure { frame_ms, worst_ms, ready_ms, frame_allocations, megabytes, figures };

// A function's static, because tables are added from other files while static objects are still
// being built.
std::vector<std::string> &tables() {
    static std::vector<std::string> all;
    return all;
}

// The five runs of a table are kept, so its first figure pays for them and the others reuse them.
// Whole runs are sorted by the figure asked for, and the third one gives the answer.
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

// Takes the larger of the two bursts in a run, the median of three runs, and then the worst table.
double worst_burst_ms() {
    constexpr size_t runs = 3;
    double most = 0;
    for (const std::string &table : tables()) {
        std::array<double, runs> all;
        for (double &one : all)
            one = std::ranges::max(figures_of("benches --burst '" + table + "'", 2));
        std::ranges::sort(all);
        most = std::max(most, all[runs / 2]);
    }
    return most;
}

// The objects may vanish at once: registering stores the function, which holds its own copy of the
// table's name.
void add_frame_benches(const std::string &name, const std::string &table) {
    Bench(name + "_frame_ms", [table] { return median(table, frame_ms); });
    Bench(name + "_worst_ms", [table] { return median(table, worst_ms); });
}

// Exists for its initialiser, which has to stand below the shows that it reads. They are not added
// to the tables, so the worst-of-all figures leave them out.
[[maybe_unused]] const bool shows_added = [] {
    for (const Show &show : shows)
        add_frame_benches(show.name, show.name);
    return true;
}();

const Bench allocations_of_all("table_frame_allocations", [] { return worst(frame_allocations); });
const Bench ready_of_all("table_ready_ms", [] { return worst(ready_ms); });
const Bench burst_of_all("table_burst_worst_ms", worst_burst_ms);
const Bench memory_of_all("table_memory_over_mb", [] { return worst(megabytes) - figures_of("bare_window", 1)[0]; });

} // namespace

TableBench::TableBench(const std::string &name, const std::string &table) {
    tables().push_back(table);
    add_frame_benches(name, table);
}

void measure_table(const std::string &table) {
    // A show goes by its name, such as "jackpot"; anything else is taken for a table to open.
    if (const auto show = std::ranges::find(shows, table, &Show::name); show != std::end(shows))
        return measure_show(*show);
    Sitting sitting(table);
    // The opening comes first, as it happens once. The window shrinks for the round and the
    // allocations and is back at full size when the memory is read.
    const double ready = sitting.ready_ms();
    sitting.shrink_window(4);
    const std::vector<double> frames = sitting.round();
    const double allocations = sitting.allocations_a_frame();
    sitting.shrink_window(1);
    std::printf("%g %g %g %g %g\n", busiest_second(frames), std::ranges::max(frames), ready, allocations,
                resident_megabytes());
}

void measure_bursts(const std::string &table) {
    constexpr int rounds = 30, snapshots = 100;
    Sitting sitting(table);
    sitting.ready_ms();
    sitting.shrink_window(4);
    // Must precede the snapshots: it leaves the table held at my turn, and they are taken of that
    // state.
    const double of_rounds = sitting.rounds_at_once_ms(rounds);
    std::printf("%g %g\n", of_rounds, sitting.snapshots_at_once_ms(snapshots));
}
