#include "benches/screen.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_reward.hpp"
#include "lobbyproto/messages_session.hpp"

namespace {

// The main thread's work for a frame of the hub, while all games are open, amounts count, the mascot talks and balloons
// guide.
double hub_frame_ms() {
    Screen screen("Main");
    R_00_REF_MAINGAMELIST01 games;
    R_00_REF_GAMECCUDATA01 crowds;
    for (const char *game : {"01", "02", "03", "04", "05", "06", "07"})
        games.lGAMELIST.push_back({game, 1, 4, 1, 0, 0});
    receive(games);
    receive(R_00_SHOW_INCOMINGUI{});
    screen.run(2);

    for (int second = 1; second <= 10; second++) {
        receive(R_00_REF_MAINMYINFO01{.szNICK = "Minh Anh", .nMYMONEY = Money::of(second * 1'234'567)});
        receive(R_00_DATA_MAINGUIDEINFO01{.nQUESTREWARDCNT = second});
        receive(R_00_NPCMSG01{"Chúc bạn một ngày may mắn!"});
        crowds.lGAMECCULIST.clear();
        for (const auto &game : games.lGAMELIST)
            crowds.lGAMECCULIST.push_back({game.szGAMECODE, second * 10, second * 1'000});
        receive(crowds);
        for (int frame = 0; frame < 60; frame++)
            screen.measure();
    }
    return screen.median_ms();
}

const Bench hub("hub_frame_ms", hub_frame_ms);

} // namespace
