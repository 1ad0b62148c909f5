#pragma once
#include "engine/device/places.hpp"
#include "engine/scene/stage.hpp"
#include "engine/scene/taps.hpp"
#include "lobbyproto/handlers.hpp"
#include "tests/temporary_folder.hpp"
#include <fstream>
#include <gtest/gtest.h>

// Scenes with the client's own dialogs, played by hand.
struct Dialogs : testing::Test {
    TemporaryFolder folder;
    Stage stage{nullptr, {}, folder.path};

    Dialogs() {
        for (const auto &file : std::filesystem::recursive_directory_iterator(source_assets("layouts")))
            if (file.is_regular_file()) // into one folder, where a test may write its own in their place
                std::filesystem::copy(file, folder.path);
        write("One", "");
        write("Two", "");
    }
    void write(const std::string &name, const std::string &content) {
        std::ofstream(folder.path / (name + ".xml"))
            << "<scene>" << content << "<include file=\"shared-dialogs\" name=\"dialogs\"/></scene>";
    }
    void show(const std::string &name) {
        stage.change_scene(name);
        stage.frame(.02);
    }
    void run(double seconds) {
        for (double end = stage.now + seconds - 1e-9; stage.now < end;)
            stage.frame(.02);
    }
    void tap(Vec2 at) { // like a person, who looks at what has opened or changed
        while (taps_ignored(pick(at)))
            stage.frame(.02);
        tap_at_once(at);
    }
    void tap_at_once(Vec2 at) {
        stage.input({InputEvent::press, at});
        stage.input({InputEvent::release, at});
        stage.frame(.02);
    }
    void tap(const std::string &path) {
        Object *o = stage.find(path);
        ASSERT_TRUE(o && o->live()) << path;
        tap(o->canvas_position());
    }
    bool shown(const std::string &path) const {
        Object *o = stage.find(path);
        return o && o->live();
    }
    Object &at(const std::string &path) const {
        Object *o = stage.find(path);
        return o ? *o : throw std::out_of_range(path);
    }
    std::string text(const std::string &path) const { return Label(&at(path)).text(); }

    // As if the lobby server had said it.
    template <class Message> void tell(const Message &message) {
        LobbyHandlers::all().at(Message::ID)(bytes_of(message));
        stage.frame(.02);
    }
};
