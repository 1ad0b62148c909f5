#include "benches/bench.hpp"
#include "core/text_tables.hpp"
#include "engine/device/places.hpp"
#include "engine/scene/layout.hpp"
#include "engine/scene/stage.hpp"
#include "lobbyproto/handlers.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_reward.hpp"
#include "lobbyproto/messages_session.hpp"
#include <algorithm>

namespace {

template <class Message> void tell(const Message &message) { LobbyHandlers::all().at(Message::ID)(bytes_of(message)); }

void run(Stage &stage, double seconds) {
    for (const double end = stage.now + seconds; stage.now < end;)
        stage.frame(1 / 60.);
}

// The main thread's work for a frame of the hub, while all games are open, amounts count, the mascot talks and balloons
// guide. Hardly a pixel is drawn, and the driver's threads do not count.
double hub_frame_ms() {
    Window window({.w = 16, .h = 9, .headless = true});
    Stage stage(&window, built_assets(), source_assets("layouts"));
    LTEXTUI::Reset(1);
    layout_text = text_named;
    stage.change_scene("Main");
    run(stage, .1);
    R_00_REF_MAINGAMELIST01 games;
    R_00_REF_GAMECCUDATA01 crowds;
    for (const char *game : {"01", "02", "03", "04", "05", "06", "07"})
        games.lGAMELIST.push_back({game, 1, 4, 1, 0, 0});
    tell(games);
    tell(R_00_SHOW_INCOMINGUI{});
    run(stage, 2);

    std::vector<double> frames;
    for (int second = 1; second <= 10; second++) {
        tell(R_00_REF_MAINMYINFO01{.szNICK = "Minh Anh", .nMYMONEY = Money::of(second * 1'234'567)});
        tell(R_00_DATA_MAINGUIDEINFO01{.nQUESTREWARDCNT = second});
        tell(R_00_NPCMSG01{"Chúc bạn một ngày may mắn!"});
        crowds.lGAMECCULIST.clear();
        for (const auto &game : games.lGAMELIST)
            crowds.lGAMECCULIST.push_back({game.szGAMECODE, second * 10, second * 1'000});
        tell(crowds);
        for (int frame = 0; frame < 60; frame++)
            frames.push_back(once([&] { stage.frame(1 / 60.); }, CLOCK_THREAD_CPUTIME_ID));
    }
    std::ranges::nth_element(frames, frames.begin() + frames.size() / 2);
    return frames[frames.size() / 2] * 1e3;
}

const Bench hub("hub_frame_ms", hub_frame_ms);

} // namespace
