#pragma once
#include "benches/bench.hpp"
#include "core/text_tables.hpp"
#include "engine/device/places.hpp"
#include "engine/scene/layout.hpp"
#include "engine/scene/stage.hpp"
#include "lobbyproto/handlers.hpp"
#include <algorithm>

template <class Message> void receive(const Message &message) {
    LobbyHandlers::all().at(Message::ID)(bytes_of(message));
}

// A scene whose frames are timed by the main thread's work. Hardly a pixel is drawn, and the driver's threads do not
// count.
struct Screen {
    Window window{{.w = 16, .h = 9, .headless = true}};
    Stage stage{&window, built_assets(), source_assets("layouts")};
    std::vector<double> frames;

    explicit Screen(const std::string &scene) {
        LTEXTUI::Reset(1);
        layout_text = text_named;
        stage.change_scene(scene);
        run(.1);
    }
    void run(double seconds) {
        for (const double end = stage.now + seconds; stage.now < end;)
            stage.frame(1 / 60.);
    }
    void measure(const std::function<void()> &before = [] {}) { // one frame, with what comes before it
        const auto frame = [&] {
            before();
            stage.frame(1 / 60.);
        };
        frames.push_back(once(frame, CLOCK_THREAD_CPUTIME_ID));
    }
    double median_ms() {
        std::ranges::nth_element(frames, frames.begin() + frames.size() / 2);
        return frames[frames.size() / 2] * 1e3;
    }
};
