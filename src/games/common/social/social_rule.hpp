#pragma once

// What keeps a player from showing one emoticon after the other.
enum class EmoticonLock {
    from_tap,  // my faces are locked from my choice until my emoticon has faded
    from_echo, // from the moment when it shows
    busy_seat, // I may always choose, but a seat that shows one drops the next
};

// How the games differ in chat, emoticons, profile and guide.
struct SocialRule {
    EmoticonLock lock = EmoticonLock::busy_seat;
    int passes = 3;                // how often an emoticon plays
    int first_profile_button = 10; // the server's number of "like"; friend, block and the things to throw follow
    bool watchers_act = false;     // they may like, befriend, block and throw, and their phrases bear their name
    float yellow_card_lower = 50;  // that thing is thrown from so far below the thrower
    bool server_blocks_chat = false;
    const char *chat_sound = nullptr;
    bool tick_means_by_itself = false; // the guide's tick; else it means "don't show again"
    bool clearing_tick_closes = true;
    bool guide_from_setting = false; // its address is always stored, and the menu opens the stored one
};
