#include "engine/device/app.hpp"
#include "engine/script/acts.hpp"
#include "engine/script/drive.hpp"
#include <cstdio>

// For a script that only watches, while another program plays with real keys and a real pointer (tests/window).

namespace {

// "run point PATH": waits until a touch reaches that object, and prints "PATH X Y" in the window's pixels.
const Command point("point", [](const std::string &path) {
    Command::lasts_until([path] {
        const Object *object = stage().find(path);
        const std::optional<Vec2> spot = object ? free_spot(*object) : std::nullopt;
        if (!spot)
            return false;
        const Vec2 pixel = stage().to_window(*spot);
        fmt::print("{} {:.0f} {:.0f}\n", path, pixel.x, pixel.y);
        std::fflush(stdout);
        return true;
    });
});

// "run window 1000x700": waits until the window has that size.
const Command window("window", [](const std::string &size) {
    Command::lasts_until([size] { return fmt::format("{}x{}", app().window.width(), app().window.height()) == size; });
});

} // namespace
