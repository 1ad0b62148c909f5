/*
 * Checks a scrolling list that shows thousands of entries through a handful of row objects, filled
 * again as entries come into view. Rows makes the two decisions the list leaves to it: whether two
 * entries are the same one, and how a row shows an entry. The fixture loads a small scene, sends
 * input and frames, and compares what the row objects show at their places with what the entries
 * and the scroll offset call for. Further tests cover late answers, taps on changing rows,
 * allocations, grids and rings.
 */
#include "engine/scene/stage.hpp"
#include "tests/allocations.hpp"
#include "tests/temporary_folder.hpp"
#include "ui/scroll_view_manager.hpp"
#include <fstream>
#include <gtest/gtest.h>
#include <map>
#include <random>

namespace {

class Rows;
// One reused row. Its list and key are set whenever an entry is put into it, so a tap reports the
// entry it holds at that moment.
struct Row : Part {
    Rows *list = nullptr;
    std::string key;
    Label text{this, "text"}, photo{this, "photo"};
    Button tap{this, "", &Row::OnTap};
    void OnTap();
    Routine Late(std::string answer);
};

class Rows final : public cCustumItem<Row, std::string> {
  public:
    double late = 0;     // photos take so long
    bool places = false; // rows tell them
    std::string tapped;

  private:
    // The first four characters identify an entry: "n900" and "n900 with news" are one entry whose
    // content changed, while "else" is another. By this rule n1000 and n1001 are the same as well.
    bool IsSame(const std::string &a, const std::string &b) const override { return a.substr(0, 4) == b.substr(0, 4); }
    void SubstituteItem(Row &row, cItemInfo<std::string> entry) override {
        row.list = this;
        row.key = entry.customI;
        row.text.set_text(entry.customI + (places ? " at " + std::to_string(entry.idx) : ""));
        if (late > 0) {
            // The object may still carry the photo of the entry it showed before, so it is blanked
            // until the new answer comes.
            row.photo.set_text("");
            start(row.Late(entry.customI));
        }
    }
};
COMPONENT(Rows);

void Row::OnTap() { list->tapped += key + " "; }
// The answer is taken by value because the coroutine goes on after its caller has returned; a
// reference could dangle by then.
Routine Row::Late(std::string answer) {
    co_await seconds(list->late);
    photo.set_text(answer);
}

// A window 430 high onto rows of 100.
struct Lists : testing::Test {
    // The pitch is the row's 90 plus the gap of 10 in the layout below. The literal sizes in shown
    // and expected have to change along with them.
    static constexpr float window = 430, pitch = 100;
    TemporaryFolder folder;
    Stage stage{nullptr, {}, folder.path};
    Rows *rows = nullptr;
    using Shown =
        std::map<std::pair<int, int>, std::string>; // by the place in the window, from above and from the left

    // Loading the scene makes a new list, so rows is fetched again here; a pointer to the earlier
    // list must not be used afterwards.
    void show(const std::string &more = "") {
        std::ofstream(folder.path / "Scene.xml")
            << "<scene><object name='list' class='Rows' size='300 430' gap='10' " << more
            << "><template name='row' size='90 90' touch='1'><label name='text'/><label name='photo'/></template>"
               "<scrollbar name='bar' place='290 0 10 430'/></object></scene>";
        stage.change_scene("Scene");
        stage.frame(.01);
        rows = stage.find("list")->get<Rows>();
    }
    static std::vector<std::string> numbers(int count) {
        std::vector<std::string> all;
        for (int i = 0; i < count; i++)
            all.push_back("n" + std::to_string(i));
        return all;
    }
    void run(double seconds) {
        for (double t = 0; t < seconds; t += .01)
            stage.frame(.01);
    }
    void send(InputEvent::Kind kind, Vec2 at, float wheel = 0) { stage.input({kind, at, wheel}); }
    const std::vector<std::unique_ptr<Object>> &objects() { return stage.find("list/content")->children(); }

    Shown shown(const char *label = "text") {
        Shown all;
        for (auto &o : objects()) {
            // Positions are centres, with y upwards. The first row's centre lies at (-105, 170),
            // so adding (105, -170) turns it into (0, 0). Rows further down get a negative y,
            // whose sign is turned round for the keys.
            const Vec2 corner = o->canvas_position() + Vec2{150 - 45, -window / 2 + 45};
            if (!o->active() || -corner.y <= -90 || -corner.y >= window || corner.x <= -90 || corner.x >= 300)
                continue;
            // emplace refuses a place that is taken already, which reveals two objects on top of
            // each other.
            const bool fresh = all.emplace(std::pair(int(std::lround(-corner.y)), int(std::lround(corner.x))),
                                           Label(o->find(label)).text())
                                   .second;
            EXPECT_TRUE(fresh) << "two rows at one place";
        }
        return all;
    }
    // Works out the same picture from the entries and the offset alone. At offset 250 entry 2
    // starts at -50 and entry 6 at 350; entry 7 would start at 450, below the window.
    Shown expected(const std::vector<std::string> &entries) {
        Shown all;
        const int off = int(std::round(rows->offset()));
        for (int i = 0; i < int(entries.size()); i++)
            if (const int y = i * int(pitch) - off; y > -90 && y < window)
                all[{y, 0}] = entries[i] + " at " + std::to_string(i);
        return all;
    }
};

TEST_F(Lists, WhateverHappensTheWindowShowsWhatTheEntriesSay) {
    show();
    // A fixed seed gives the same numbers in each run, so a failing step can be reached again.
    std::mt19937 chance(1);
    auto below = [&](size_t n) { return int(chance() % n); };
    std::vector<std::string> entries = numbers(10'000);
    rows->places = true;
    rows->SetListUpdate(entries);
    const size_t objects_made = objects().size();
    // A row is seen while its top lies between -89 and 429. At a pitch of 100 that is six rows at
    // most, as at -89, 11, 111, 211, 311 and 411.
    EXPECT_EQ(objects_made, 6u);
    const Vec2 middle = rows->object()->canvas_position();
    float y = 0;
    bool down = false;
    for (int step = 0; step < 20'000; step++) {
        const int count = int(entries.size());
        switch (below(24)) {
        // y keeps the finger's height between steps, so the release comes where the last move
        // ended.
        case 0:
            if (!down)
                send(InputEvent::press, middle + Vec2{0, y = float(below(400) - 200)});
            else
                send(InputEvent::release, middle + Vec2{0, y});
            down = !down;
            break;
        case 1: send(InputEvent::wheel, {}, float(below(9) - 4)); break;
        // The index may be count itself, one past the last entry.
        case 2: rows->GoToItem(below(count + 1), below(2)); break;
        case 3: ScrollBar(stage.find("list/bar")).set_value(float(below(101)) / 100); break;
        case 4:
        case 5:
            entries.push_back("new" + std::to_string(step));
            rows->AddListUpdate(entries.back());
            break;
        case 6:
        case 7:
            if (count > 0) { // mostly where it is seen
                const int idx =
                    below(2) ? below(count) : std::clamp(int(rows->offset() / pitch) + below(7) - 1, 0, count - 1);
                entries.erase(entries.begin() + idx);
                rows->DelListUpdate(idx);
            }
            break;
        case 8:
            if (count > 0) {
                const int idx = std::clamp(int(rows->offset() / pitch) + below(5), 0, count - 1);
                // The entry is written straight into the list's own data, so ItemUpdate has to
                // tell the list which one changed.
                rows->dictItemList[idx] = entries[idx] = "changed" + std::to_string(step);
                rows->ItemUpdate(idx);
            }
            break;
        case 9:
            // Four rows take 390 and fit the window, five take 490 and do not.
            if (below(20) == 0)
                rows->SetListUpdate(entries = numbers(std::array{0, 1, 4, 5, 40, 10'000}[below(6)]));
            break;
        default:
            if (down)
                send(InputEvent::move, middle + Vec2{0, y += float(below(161) - 80)});
        }
        // About one frame in ten is long, so that a glide can pass many rows at once.
        stage.frame(below(10) ? 1 / 60. : .2);
        ASSERT_EQ(shown(), expected(entries)) << "step " << step;
        ASSERT_EQ(objects().size(), objects_made);
    }
}

TEST_F(Lists, LateAnswersAndTapsNeverReachTheWrongRow) {
    show();
    rows->late = .05;
    rows->SetListUpdate(numbers(1'000));
    // A jump comes .03 seconds after the last, before a photo's .05 are over. Answers for rows
    // that were reused meanwhile arrive during later jumps and must not be shown; .03 after the
    // last jump no photo may be there yet.
    for (int jump : {500, 3, 700, 4, 900}) {
        rows->GoToItem(jump);
        run(.03);
    }
    for (auto &[place, photo] : shown("photo"))
        EXPECT_EQ(photo, "");
    run(.1);
    EXPECT_EQ(shown("photo"), shown());

    const Vec2 first = rows->object()->canvas_position() + Vec2{-105, 170};
    // Runs meanwhile between press and release. The wait before it lets the row be in view long
    // enough to take a tap.
    auto tap = [&](auto meanwhile, double later = .4) {
        run(later);
        send(InputEvent::press, first);
        stage.frame(.01);
        meanwhile();
        send(InputEvent::release, first);
        stage.frame(.01);
    };
    tap([] {});
    auto entries = numbers(1'000);
    entries[900] += " with news";
    // IsSame calls this the same entry, so the held press survives the new data and reports the
    // new text. The next tap shows that the wait does not start over either: .1 is enough.
    tap([&] { rows->SetListUpdate(entries); });
    tap([&] { rows->SetListUpdate(entries); }, .1);
    // The next four taps report nothing: the entry changes under the finger, is still too new
    // after .3, is removed under the finger, and its successor n901 is too new in turn. After .4
    // n901 answers.
    entries[900] = "else";
    tap([&] { rows->SetListUpdate(entries); }); // another one at the same place
    tap([] {}, .3);                             // which has not been seen yet
    tap([&] { rows->DelListUpdate(900); });
    tap([] {}, .3);
    tap([&] { rows->AddListUpdate("more"); });
    tap([&] { rows->DelListUpdate(7); }); // far above
    EXPECT_EQ(rows->tapped, "n900 n900 with news n900 with news n901 n901 ");
}

TEST_F(Lists, WhatIsInViewStaysThereWhenSomethingAboveItGoes) {
    show();
    rows->SetListUpdate(numbers(100));
    rows->GoToItem(50);
    stage.frame(.01);
    // The offset has to follow the removal at once, as no frame runs before the comparison. places
    // stays off because the indices of the visible rows do change.
    const auto before = shown();
    rows->DelListUpdate(7);
    EXPECT_EQ(shown(), before);
}

TEST_F(Lists, ScrollingTakesNoMemory) {
    show();
    rows->SetListUpdate(numbers(10'000));
    const Vec2 middle = rows->object()->canvas_position();
    auto flick = [&] {
        send(InputEvent::press, middle);
        for (float y = 0; y < 200; y += 40) {
            stage.frame(.01);
            send(InputEvent::move, middle + Vec2{0, y});
        }
        send(InputEvent::release, middle + Vec2{0, 160});
        stage.frame(.01);
    };
    // The first flick and its glide take whatever memory is needed once; only the glide after the
    // second is counted. It must cover more than 1,000, or ten rows, so rows were really filled
    // again meanwhile.
    flick();
    run(1);
    flick();
    const double from = rows->offset();
    const size_t taken = allocations().count;
    run(1);
    EXPECT_EQ(allocations().count, taken);
    EXPECT_GT(rows->offset(), from + 1'000);
}

TEST_F(Lists, AGridFillsItsLinesAndARingHasNoEnd) {
    show("abreast='3'");
    rows->SetListUpdate(numbers(7));
    // The keys give the height first, then the place across: lines of three fill from the left,
    // and the seventh entry begins a third line.
    EXPECT_EQ(shown(), (Shown{{{0, 0}, "n0"},
                              {{0, 100}, "n1"},
                              {{0, 200}, "n2"},
                              {{100, 0}, "n3"},
                              {{100, 100}, "n4"},
                              {{100, 200}, "n5"},
                              {{200, 0}, "n6"}}));
    show("across='1' ends='0'");
    rows->SetListUpdate(numbers(4));
    EXPECT_EQ(shown(), (Shown{{{0, 0}, "n0"}, {{0, 100}, "n1"}, {{0, 200}, "n2"}}));
    // A ring of four takes an index by its remainder: -3 is entry 1, and 1,003 is entry 3, which
    // n0 follows.
    rows->GoToItem(-3);
    stage.frame(.01);
    EXPECT_EQ(shown(), (Shown{{{0, 0}, "n1"}, {{0, 100}, "n2"}, {{0, 200}, "n3"}}));
    rows->GoToItem(1'003);
    stage.frame(.01);
    EXPECT_EQ(shown(), (Shown{{{0, 0}, "n3"}, {{0, 100}, "n0"}, {{0, 200}, "n1"}}));
    EXPECT_FALSE(stage.find("list/bar")->active());
}

} // namespace
