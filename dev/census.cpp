#include "dev/resident.hpp"
#include "engine/basics/log.hpp"
#include "engine/draw/texture_count.hpp"
#include "engine/motion/scheduler.hpp"
#include "engine/scene/stage.hpp"
#include "engine/script/drive.hpp"
#include <malloc.h>

// "run census", each time at the same point of a script that repeats itself: says what the process holds, and fails if
// that has grown twice in a row. Once may be a picture that is just being loaded.

namespace {

constexpr int64_t heap_slack = 250; // KB: the stand-in servers keep every account, and caches fill

int objects_in(const Object &object) {
    int count = 1;
    for (const auto &child : object.children())
        count += objects_in(*child);
    return count;
}

int64_t heap_kilobytes() {
    const auto heap = mallinfo2();
    return int64_t(heap.uordblks + heap.hblkhd) / 1000;
}

struct Census {
    int objects = objects_in(stage().scene()) + objects_in(stage().survivors());
    int routines = scheduler().count();
    int textures = living_textures();
    int64_t heap = heap_kilobytes();

    bool exceeds(const Census &last) const {
        return objects > last.objects || routines > last.routines || textures > last.textures ||
               heap > last.heap + heap_slack;
    }
};

const Command census("census", [](const std::string &) {
    static std::optional<Census> last;
    static int rises = 0;
    const Census now;
    log_line("{} objects, {} routines, {} textures, heap {} KB, resident {:.0f} MB", now.objects, now.routines,
             now.textures, now.heap, resident_megabytes());
    rises = last && now.exceeds(*last) ? rises + 1 : 0;
    if (rises > 1)
        throw std::runtime_error("the process keeps growing");
    last = now;
});

} // namespace
