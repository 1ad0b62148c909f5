#include "engine/device/app.hpp"
#include "engine/basics/log.hpp"
#include "engine/basics/random.hpp"
#include "engine/basics/utf.hpp"
#include "engine/device/places.hpp"
#include "engine/device/sound.hpp"
#include "engine/scene/real_time.hpp"
#include "engine/script/drive.hpp"
#include "engine/widgets/input.hpp"
#include <SDL.h>
#include <chrono>
#include <thread>

static App *the_app = nullptr;
App &app() { return *the_app; }

App::App(const Options &o)
    : options(o),
      window({.w = setting("window_width", 1280), .h = setting("window_height", 720), .headless = o.headless}),
      stage(&window, built_assets(), source_assets("layouts")) {
    the_app = this;
    if (o.headless)
        return;
    window.set_icon(Image::load(built_assets("icon.png")));
    open_sound();
}
App::~App() {
    close_sound();
    the_app = nullptr;
}

void App::end(int c) {
    code = c;
    over = true;
}

static KeyPress key_of(const SDL_KeyboardEvent &e) {
    const bool shift = e.keysym.mod & KMOD_SHIFT, control = e.keysym.mod & (KMOD_CTRL | KMOD_GUI);
    auto key = [&] {
        switch (e.keysym.sym) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK: return Key::back;
        case SDLK_TAB: return Key::tab;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return Key::enter;
        case SDLK_BACKSPACE: return Key::backspace;
        case SDLK_DELETE: return Key::del;
        case SDLK_LEFT: return Key::left;
        case SDLK_RIGHT: return Key::right;
        case SDLK_UP: return Key::up;
        case SDLK_DOWN: return Key::down;
        case SDLK_HOME: return Key::home;
        case SDLK_END: return Key::end;
        case SDLK_c: return control ? Key::copy : Key::none;
        case SDLK_x: return control ? Key::cut : Key::none;
        case SDLK_v: return control ? Key::paste : Key::none;
        case SDLK_a: return control ? Key::select_all : Key::none;
        default: return Key::none;
        }
    };
    return {key(), 0, shift};
}

static bool edits(Key k) { return k >= Key::backspace && k <= Key::end; } // again and again while it is held

void App::type(std::string_view text) {
    const std::u16string units = to_utf16(text);
    for (size_t i = 0; i < units.size(); i++) {
        char32_t c = units[i];
        if (c >= 0xD800 && c < 0xDC00 && i + 1 < units.size())
            c = 0x10000 + ((c - 0xD800) << 10) + (units[++i] - 0xDC00);
        stage.input({InputEvent::key, {}, 0, {Key::letter, c}});
    }
}

void App::take_events() {
    for (SDL_Event e; SDL_PollEvent(&e);) {
        auto at = [&](int x, int y) { // events count in window units, drawing in pixels
            int w = 0, h = 0;
            SDL_GetWindowSize(SDL_GetWindowFromID(e.window.windowID), &w, &h);
            float k = w > 0 ? float(window.width()) / float(w) : 1;
            return stage.from_window(Vec2{float(x), float(y)} * k);
        };
        switch (e.type) {
        case SDL_QUIT: end(); break;
        case SDL_MOUSEMOTION: stage.input({InputEvent::move, at(e.motion.x, e.motion.y)}); break;
        case SDL_MOUSEBUTTONDOWN:
            stage.input({e.button.button == SDL_BUTTON_LEFT ? InputEvent::press : InputEvent::second_press,
                         at(e.button.x, e.button.y)});
            break;
        case SDL_MOUSEBUTTONUP:
            if (e.button.button == SDL_BUTTON_LEFT)
                stage.input({InputEvent::release, at(e.button.x, e.button.y)});
            break;
        case SDL_MOUSEWHEEL: stage.input({InputEvent::wheel, {}, e.wheel.preciseY}); break;
        case SDL_KEYDOWN:
            if (KeyPress k = key_of(e.key); k.key != Key::none && (!e.key.repeat || edits(k.key)))
                stage.input({InputEvent::key, {}, 0, k});
            break;
        case SDL_TEXTINPUT: type(e.text.text); break;
        case SDL_TEXTEDITING: input_composing(e.edit.text); break;
        case SDL_WINDOWEVENT:
            switch (e.window.event) {
            case SDL_WINDOWEVENT_SIZE_CHANGED: stage.resized(); break;
            case SDL_WINDOWEVENT_MINIMIZED: stage.paused(paused = true); break;
            case SDL_WINDOWEVENT_MAXIMIZED:
            case SDL_WINDOWEVENT_RESTORED:
                if (std::exchange(paused, false))
                    stage.paused(false);
                break;
            case SDL_WINDOWEVENT_FOCUS_GAINED: stage.focused(true); break;
            case SDL_WINDOWEVENT_FOCUS_LOST: stage.focused(false); break;
            }
        }
    }
}

static constexpr double longest_frame = .25; // seconds

// The steady clock stops while a device sleeps, and the calendar can be put right at any moment.
static double since_boot() {
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

static void count_standstill() {
    static double last = since_boot();
    const double before = std::exchange(last, since_boot());
    stand_still(last - before - longest_frame);
}

int App::run(std::string first_scene) {
    using clock = std::chrono::steady_clock;
    stage.on_error = [this](const std::exception &e) {
        log_line("an error: {}", e.what());
        if (!options.drive.empty())
            end(1);
    };
    stage.change_scene(std::move(first_scene));
    std::unique_ptr<Drive> drive;
    if (!options.drive.empty()) {
        drive = std::make_unique<Drive>(options.drive, options.shots);
        chance.seed(1);
    }
    const bool hurries = drive && options.headless; // in a window a script plays at a person's pace
    for (auto last = clock::now(); !over;) {
        if (!hurries)
            count_standstill();
        take_events();
        double seconds = 1 / 60.;
        const auto before = std::exchange(last, clock::now());
        if (!hurries) // real time; a long standstill counts as one slow frame
            seconds = std::min(std::chrono::duration<double>(last - before).count(), longest_frame);
        for (auto &f : before_frame)
            f(stage.now);
        if (hurries && std::ranges::any_of(busy, [](auto &b) { return b(); })) {
            std::this_thread::sleep_for(std::chrono::microseconds(100));
            continue;
        }
        stage.unseen = hurries || paused;
        stage.frame(seconds);
        if (stage.frames == 1 && stage.scene_name().empty())
            return 1; // the reason is in the log
        if (drive)
            drive->step();
        if (hurries) {
            if (busy.empty()) // servers elsewhere keep real time
                std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
            continue;
        }
        if (paused) { // the session goes on, slowly and without pictures
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
            continue;
        }
        window.show();
        if (auto spent = clock::now() - last; spent < std::chrono::milliseconds(15)) // nothing waits for a display
            std::this_thread::sleep_for(std::chrono::microseconds(16'600) - spent);
    }
    stage.quitting();
    if (drive && !drive->finished()) {
        log_line("the client ended before its script");
        return 1;
    }
    return code;
}
