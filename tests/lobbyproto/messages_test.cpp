#include "lobbyproto/messages_chat.hpp"
#include "lobbyproto/messages_chat_server.hpp"
#include "lobbyproto/messages_deathmatch.hpp"
#include "lobbyproto/messages_free_gold.hpp"
#include "lobbyproto/messages_friend.hpp"
#include "lobbyproto/messages_gift.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_option.hpp"
#include "lobbyproto/messages_profile.hpp"
#include "lobbyproto/messages_quest.hpp"
#include "lobbyproto/messages_reward.hpp"
#include "lobbyproto/messages_safe.hpp"
#include "lobbyproto/messages_session.hpp"
#include "lobbyproto/messages_shop.hpp"
#include "lobbyproto/messages_snail.hpp"
#include "lobbyproto/messages_taixiu.hpp"
#include "tests/net/hostile.hpp"
#include <gtest/gtest.h>

namespace {

template <class... Lists, class F> void for_each(F &&f) { (f(Lists{}), ...); }

template <class F> void for_each_list(F &&f) {
    for_each<SessionMessages, OptionMessages, HubMessages, RewardMessages, QuestMessages, DeathMatchMessages,
             LobbyMessages, RoomMessages, ChatMessages, ShopMessages, FreeGoldMessages, ProfileMessages, FriendMessages,
             GiftMessages, SafeMessages, MiniGameMessages, TaiXiuMessages, SnailMessages, ChannelServerMessages,
             ChatServerMessages>(f);
}

TEST(LobbyMessages, WithstandHostileBodies) {
    for_each_list([](auto list) { expect_sturdy(list); });
}

} // namespace
