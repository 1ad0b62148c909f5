/*
 * Times frames of a crowded lobby while chat, emoticons and scrolling go on. The scene is filled
 * by messages through the client's own handlers and left to settle for two seconds; then 600
 * frames, ten seconds of play, are measured together with the input that comes before them. The
 * median is reported, so a few dear frames hardly move it.
 */
#include "benches/bench.hpp"
#include "benches/screen.hpp"
#include "core/global_infos.hpp"
#include "engine/widgets/scroll_view.hpp"
#include "lobbyproto/messages_chat.hpp"
#include "lobbyproto/messages_reward.hpp"
#include "lobbyproto/messages_room.hpp"
#include "ui/loading.hpp"
#include <stdexcept>

namespace {

constexpr int walkers = 200, rooms = 5000;

// Wraps at 200, so that a speaker is one of the crowd: 450 names the same player as 50.
std::string nick(int number) { return "Người chơi " + std::to_string(number % walkers); }

void fill_lobby() {
    R_00_REF_LOBBYUSERLIST01 crowd;
    for (int i = 0; i < walkers; i++)
        crowd.lUSERLIST.push_back({nick(i), i % 2});
    R_00_SHOW_ROOMLIST01 list;
    // Room 37 gets 7 both as its number and as the length of its list of users.
    for (int i = 0; i < rooms; i++)
        list.lROOMLIST.push_back({i, Money::of(i * 100), 1, i % 10, 9, List<st00_ROOMUSER01>(i % 10)});
    receive(R_00_SHOW_INCOMINGUI{});
    receive(crowd);
    receive(list);
    PANEL_Loading::StopLoading();
}

// A frame of the lobby with a full crowd, five lines and a face a second, and the room list flicked every second.
double lobby_frame_ms() {
    cGlobalInfos::_g_strGameCode = "03";
    Screen screen("Lobby");
    fill_lobby();
    screen.run(2);
    const Object &list = *screen.stage.find("room-list/frame/list");
    const Vec2 below = list.canvas_position() - Vec2{0, 150};

    for (int frame = 0; frame < 600; frame++)
        screen.measure([&] {
            if (frame % 12 == 0)
                receive(R_00_REF_LOBBYCHAT01{0, nick(frame / 12), "Ai vào bàn với mình không? Còn một chỗ!"});
            const int step = frame % 60;
            if (step == 30)
                receive(R_00_SHOW_LOBBYEMOTICON01{nick(frame), 3});
            // A flick of seven frames: press, five moves of 60 each, and a release where the last
            // move ended, 300 above the start.
            if (step <= 6)
                screen.stage.input({step == 0  ? InputEvent::press
                                    : step < 6 ? InputEvent::move
                                               : InputEvent::release,
                                    below + Vec2{0, float(std::min(step, 5)) * 60}});
        });
    // Proves that the flicks reached the list, so that the median stands for a lobby in motion.
    if (list.get<ScrollBox>()->offset() < 5000)
        throw std::runtime_error("the list does not fly");
    return screen.median_ms();
}

const Bench lobby("lobby_frame_ms", lobby_frame_ms);

} // namespace
