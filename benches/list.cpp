/*
 * Times the scrolling of a long list by flicking it like a finger and measuring the second that
 * follows. Twenty flicks are made on one stage, and the least mean frame time among their seconds
 * is the figure.
 */
#include "benches/bench.hpp"
#include "engine/device/places.hpp"
#include "engine/scene/layout.hpp"
#include "engine/scene/stage.hpp"
#include "engine/widgets/scroll_view.hpp"
#include <stdexcept>

namespace {

// A frame while ten thousand players fly past. The window is tiny, so that hardly a pixel is drawn.
double list_frame_ms() {
    Window window({.w = 16, .h = 9, .headless = true});
    Stage stage(&window, built_assets(), source_assets("layouts"));
    Object &page = stage.scene().adopt(build_layout("gallery-page-6-lists"));
    ScrollBox &players = *page.find("players")->get<ScrollBox>();
    const Vec2 middle = players.object()->canvas_position();

    stage.frame(1 / 60.);
    double best = 1e9;
    for (int flick = 0; flick < 20; flick++) {
        const double from = players.offset();
        // Steps 0 to 6 carry the pointer from 200 below the list's middle to 160 above it, 60 at a
        // time.
        auto at = [&](InputEvent::Kind kind, int step) {
            stage.input({kind, middle + Vec2{0, float(step) * 60 - 200}});
        };
        at(InputEvent::press, 0);
        for (int step = 1; step <= 6; step++) {
            at(InputEvent::move, step);
            stage.frame(1 / 60.);
        }
        at(InputEvent::release, 6);
        auto second = [&] {
            for (int i = 0; i < 60; i++)
                stage.frame(1 / 60.);
        };
        best = std::min(best, once(second, CLOCK_THREAD_CPUTIME_ID) / 60);
        // The list must have moved by 1000 since the press; otherwise the frames of a list at rest
        // would pass for a fast result.
        if (players.offset() < from + 1000)
            throw std::runtime_error("the list does not fly");
    }
    return best * 1e3;
}

const Bench figure("list_frame_ms", list_frame_ms);

} // namespace
