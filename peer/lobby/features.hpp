#pragma once
#include "peer/lobby.hpp"

// What the features of the lobby server need of one another.

namespace peer {

// The way of a player
void arrived(Player &, int scene, const std::string &game); // after the login; -1 or 255 is no scene of the lobby
void left(Player &);
void move_to(Player &, const char *scene);
void show_hub(Player &); // all that the hub shows
void show_lobby(Player &, const std::string &game);
void enter_crowd(Player &);      // shows who is in the lobby, and the others who has come
bool follow(Player &, Person &); // to the table of the other; false: there is no free seat
bool go_to_room(Player &, const std::string &game, int number); // false: there is no free seat

bool bought(Player &, const std::string &goods); // paid for in the store; false: there are no such goods

// Small things beside the buttons, sent anew when they change
void show_money(Player &);
void show_gift_count(Player &);
void show_mail_count(Player &);
void show_quest_count(Player &);
void show_saved_money(Player &);
void show_mini_games(Player &);
void show_death_match(Player &);

// Money and mail that reach a player from elsewhere
void reward(Player &, const std::string &title, const std::string &text, int64_t gold);
void give(Player &, Person *from, int64_t gold, const std::string &text); // into the gift box; null: from the portal
bool blocked(Player &, const std::string &nick);
bool is_friend(Player &, const std::string &nick);
bool is_liked(Player &, const std::string &nick);
bool befriend(Player &, Person &); // these three: false if it was so already, or the other is the player
bool block(Player &, Person &);
bool like(Player &, Person &);
void write(Player &, Person *from, __MSGTYPE, const std::string &text); // into the mailbox

int quests_done(Player &);                                  // with a reward that waits
void did(Player &, const std::string &what, int times = 1); // counts towards the quests that name it

// Windows that open from several places
void show_shop(Player &, bool recommended = false);
void show_free_gold(Player &);
void show_ways_to_gold(Player &); // where the gold doesn't suffice
void show_profile(Player &, Person &);

} // namespace peer
