#include "dev/resident.hpp"
#include "engine/basics/log.hpp"
#include "engine/draw/texture_count.hpp"
#include "engine/motion/scheduler.hpp"
#include "engine/scene/stage.hpp"
#include "engine/script/drive.hpp"
#include <malloc.h>

// "run census", each time at the same point of a script that repeats itself: says what the process holds.

namespace {

int objects_in(const Object &object) {
    int count = 1;
    for (const auto &child : object.children())
        count += objects_in(*child);
    return count;
}

const Command census("census", [](const std::string &) {
    const auto heap = mallinfo2();
    log_line("{} objects, {} routines, {} textures, heap {} KB, resident {:.0f} MB", objects_in(stage().scene()) + objects_in(stage().survivors()), scheduler().count(), living_textures(), (heap.uordblks+heap.hblkhd)/1000, resident_megabytes());
});

} // namespace
