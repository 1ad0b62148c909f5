#pragma once
#include "lobbyproto/messages_chat.hpp"
#include "lobbyproto/messages_deathmatch.hpp"
#include "lobbyproto/messages_free_gold.hpp"
#include "lobbyproto/messages_friend.hpp"
#include "lobbyproto/messages_gift.hpp"
#include "lobbyproto/messages_hub.hpp"
#include "lobbyproto/messages_lobby.hpp"
#include "lobbyproto/messages_minigame.hpp"
#include "lobbyproto/messages_option.hpp"
#include "lobbyproto/messages_profile.hpp"
#include "lobbyproto/messages_quest.hpp"
#include "lobbyproto/messages_reward.hpp"
#include "lobbyproto/messages_room.hpp"
#include "lobbyproto/messages_safe.hpp"
#include "lobbyproto/messages_session.hpp"
#include "lobbyproto/messages_shop.hpp"
#include "lobbyproto/messages_snail.hpp"
#include "lobbyproto/messages_taixiu.hpp"
#include <tuple>

// All that the client and the lobby server say to each other:
//
//   std::apply([](auto... list) { (visit(list), ...); }, AllLobbyMessages());
using AllLobbyMessages =
    std::tuple<SessionMessages, HubMessages, RewardMessages, QuestMessages, DeathMatchMessages, OptionMessages,
               LobbyMessages, RoomMessages, ChatMessages, ShopMessages, FreeGoldMessages, ProfileMessages,
               FriendMessages, GiftMessages, SafeMessages, MiniGameMessages, TaiXiuMessages, SnailMessages>;
