#include "lobbyproto/handlers.hpp"
#include <gmock/gmock.h>
#include <ranges>

// Handlers register themselves from all over the client, and a message without one is dropped; only the log tells.
TEST(LobbyHandlers, EveryMessageThatAPortalSendsHasOne) {
    const std::vector<std::vector<int>> heeded{
        {8, 22, 24, 27, 33, 97, 103, 166, 184, 188, 197, 199, 201},        // the client has no use for them
        {1, 5, 6, 7, 9, 28, 29, 135, 145, 162, 169, 211, 502},             // login, session and scene
        {88, 142},                                                         // options
        {11, 12, 13, 14, 16, 17, 18, 19, 20, 21, 91, 101, 109, 137, 205},  // hub
        {148, 150, 151, 153, 155, 157, 159, 168, 180, 181, 206, 208, 209}, // rewards and guides
        {190, 192, 194, 196},                                              // quests
        {202, 203},                                                        // death match
        {111, 112, 113, 117, 118, 119, 138, 170, 171, 175},                // lobby screen and channels
        {121, 123, 131, 143, 173},                                         // rooms
        {126, 128, 158},                                                   // lobby chat
        {93, 95, 99, 186},                                                 // shop and purchases
        {105, 107, 164, 176, 178},                                         // free and saved gold
        {32, 35, 38, 40, 183},                                             // user profile
        {67, 69, 70, 72, 76, 77, 79, 81, 84, 86},                          // friends, blocks and mail
        {45, 47, 60, 62, 64, 65},                                          // gifts and presents
        {49, 50, 52, 54, 56, 58, 140},                                     // safe box
        {601, 605, 606, 607, 609},                                         // mini-game frame
        {611, 612, 613, 614, 616, 618, 620, 622, 623, 624, 625},           // Tai Xiu
        {630, 631, 632, 633, 635, 637, 639, 641, 642, 643},                // snail race
    };
    std::vector<int> wanted;
    std::ranges::copy(heeded | std::views::join, std::back_inserter(wanted));
    const auto handled = LobbyHandlers::all() | std::views::keys;
    EXPECT_THAT(std::vector(handled.begin(), handled.end()), testing::UnorderedElementsAreArray(wanted));
}
