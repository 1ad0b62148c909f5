#include "lobbyproto/all_messages.hpp"
#include "lobbyproto/messages_chat_server.hpp"
#include "lobbyproto/messages_minigame_server.hpp"
#include "tests/net/hostile.hpp"
#include <gtest/gtest.h>

TEST(LobbyMessages, WithstandHostileBodies) {
    std::apply([](auto... list) { (expect_sturdy(list), ...); }, AllLobbyMessages());
    expect_sturdy(ChannelServerMessages{});
    expect_sturdy(ChatServerMessages{});
    expect_sturdy(MiniGameServerMessages{});
}
