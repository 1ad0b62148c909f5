#include "core/global_infos.hpp"
#include "core/sound_manager.hpp"
#include "engine/basics/log.hpp"
#include "engine/device/places.hpp"
#include "engine/scene/stage.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/socket_process.hpp"
#include "tests/net/hostile.hpp"
#include <gtest/gtest.h>

// Messages come late, twice, for screens that are gone, and with nothing in them.
TEST(AnyMessage, CanComeInAnyScene) {
    Stage stage{nullptr, {}, source_assets("layouts")};
    LogCapture log;
    cSocketProcess::Start();
    stage.survivors().add("sounds").add_component<cSoundManager>();
    const auto times = std::tuple(cGlobalInfos::_g_fPingTime, cGlobalInfos::_g_fLoadingTime);
    for (const char *scene : {"Login", "Main", "Lobby"}) {
        if (!stage.knows_scene(scene))
            continue;
        stage.change_scene(scene);
        for (auto &[id, handler] : LobbyHandlers::all()) {
            SCOPED_TRACE(std::string(scene) + ": " + std::to_string(id));
            for (size_t i = 0; i < hostile_bodies().size(); i += 7) {
                EXPECT_NO_THROW(handler(hostile_bodies()[i]));
                EXPECT_NO_THROW(handler(""));
                if (i % 5 == 0)
                    stage.frame(.1);
            }
            stage.frame(.1);
        }
    }
    std::tie(cGlobalInfos::_g_fPingTime, cGlobalInfos::_g_fLoadingTime) = times;
}
