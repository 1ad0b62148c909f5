/*
 * Times the hub while a minigame's window is open and bets stream in. The scene is set up by
 * messages: the list of games, the start of a round, then the player's own state. Twenty seconds
 * are played, in which one frame out of three also handles a message of bets. This is done for two
 * games in turn, and the larger mean is the figure.
 */
#include "benches/screen.hpp"
#include "core/config.hpp"
#include "lobbyproto/messages_snail.hpp"
#include "lobbyproto/messages_taixiu.hpp"
#include <numeric>

namespace {

constexpr int seconds_played = 20, bets_a_message = 5, frames_a_message = 3; // 100 bets a second

// A frame of the hub under an open window with its columns, while the crowd bets.
template <class Info, class Start, class Bets>
double frame_ms(const Info &info, const Start &start, Bets bets, std::vector<BetPosition> sides) {
    Screen screen("Main");
    receive(R_00_MINIGAMELIST{{{"51", 1}, {"52", 1}}});
    receive(start);
    receive(info);
    screen.run(2);
    bets.lBET.resize(bets_a_message);
    // 1200 frames, 400 of them with a message, which makes 2000 bets in total.
    for (int frame = 0, number = 0; frame < seconds_played * 60; frame++) {
        if (frame % frames_a_message != 0) {
            screen.measure();
            continue;
        }
        // The rows are refilled outside the measured part; encoding and handling the message lie
        // inside it.
        for (auto &bet : bets.lBET) {
            number++;
            // Takes the sides in turn: with two of them, bet 1 goes to the second and bet 2 to the
            // first.
            bet.nBETPOS = sides[size_t(number) % sides.size()];
            bet.szNICK = "Người chơi " + std::to_string(number);
            bet.szBETTIME = "20:41";
            bet.stBETMONEY = number * 1'000;
        }
        screen.measure([&] { receive(bets); });
    }
    // The mean: the frames in which bets come are the dear ones.
    return std::reduce(screen.frames.begin(), screen.frames.end()) / double(screen.frames.size()) * 1e3;
}

double minigame_frame_ms() { // of the dearer game
    using enum CONFIGIDX;
    using enum BetPosition;
    // Set before a screen is built, so that the windows find the columns switched on when they
    // open.
    for (CONFIGIDX column : {DICE_BETLIST, DICE_CHAT, DICE_HISTORY, SNAIL_BETLIST, SNAIL_CHAT, SNAIL_HISTORY})
        Config::setInt(column, 1);
    const Int64 round = Int64::of(1);
    return std::max(frame_ms(R_00_DS_GAMEINFO{.szNICK = "Minh Anh", .nSTEP = {3}, .stGAME_IDX = round},
                             R_00_DS_GAMESTART{round, 30}, R_00_DS_OTHERBET{}, {TAI, XIU}),
                    frame_ms(R_00_SR_GAMEINFO{.szNICK = "Minh Anh", .nSTEP = {4}, .stGAME_IDX = round},
                             R_00_SR_BETSTART{round, 30}, R_00_SR_OTHERBET{}, {RED, BLUE, YELLOW}));
}

const Bench minigame("minigame_frame_ms", minigame_frame_ms);

} // namespace
