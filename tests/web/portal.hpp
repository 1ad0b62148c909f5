#pragma once
#include "engine/device/get.hpp"
#include "engine/device/places.hpp"
#include "engine/scene/stage.hpp"
#include "peer/servers.hpp"
#include "web/www_manager.hpp"
#include <gmock/gmock.h>

// A client that knows its portal: stand-in servers that run on its clock.
struct Portal : testing::Test {
    explicit Portal(Window *window = nullptr) : stage(window, built_assets(), {}) {}
    peer::Servers servers;
    Stage stage;

    void SetUp() override { cWWWManager::ReadServerInfo(wait(get({servers.web_url() + "15"})).text); }
    void TearDown() override { cWWWManager::ReadServerInfo("{\"jsonrtn0\": \"1\"}"); }

    void frame(double seconds = 0) {
        servers.poll(stage.now, .001);
        stage.frame(seconds);
    }
    // Frames until something has come. Time passes only while the servers hold an answer back.
    template <class T> T wait(Result<T> result) {
        wait([&] { return result.ready(); });
        return result.ready() ? result.value() : T();
    }
    template <class F>
        requires std::is_invocable_v<F>
    void wait(F until) {
        for (int i = 0; i < 9000 && !until(); i++)
            frame(std::ranges::any_of(servers.traffic(), &peer::Traffic::later) ? .5 : 0);
        EXPECT_TRUE(until());
    }
};
