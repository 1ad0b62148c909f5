/*
 * Picks the clip for a spoken bet, a spoken hand or a celebration, and builds its path from tables
 * of words. The voices pass through speak, which adds the region and the speaker's sex to folder
 * and file name. The tables are indexed by position, so their order has to follow the enums and
 * hand_index.
 */
#include "games/xito/sound.hpp"
#include <fmt/format.h>

COMPONENT(Sound_04);

void Sound_04::speak(std::string_view folder, std::string_view word, int sex) {
    // Every region but HO speaks with the Hanoi voices.
    const char *town = region() == std::string_view("HO") ? "Hochi" : "Hanoi";
    VoicePlay(
        fmt::format("{}/Voice({}{})/{}_{}_{}", folder, town, sex ? "Woman" : "Man", word, region(), speaker(sex)));
}

void Sound_04::PlayInSound(int sex) { VoicePlay(fmt::format("e_In_{}_Voice_{}", region(), speaker(sex))); }

void Sound_04::say_bet(BUTTONLIST_04 action, int sex) {
    constexpr const char *words[] = {"BET_DIE",  "BET_CHECK", "BET_BBING",   "BET_CALL",
                                     "BET_HALF", "BET_DDANG", "BET_QUARTER", "BET_FULL"};
    // An action before BTN_DIE turns into a huge unsigned index, so one comparison guards both
    // ends.
    if (const size_t index = int(action) - int(BUTTONLIST_04::BTN_DIE); index < std::size(words))
        speak("XitoBet", words[index], sex);
}

void Sound_04::say_hand(int jokbo, int top_card, int sex) {
    constexpr const char *hands[] = {"HIGHT", "PAIR1",     "PAIR2", "TRIPLE",  "STRAIGHT",
                                     "FLUSH", "FULLHOUSE", "POKER", "S_FLUSH", "RS_FLUSH"};
    constexpr const char *tops[] = {"TOP9", "TOP10", "TOPJ", "TOPQ", "TOPK"};
    constexpr int lowest_top = 9;
    if (const int index = hand_index(jokbo); index >= 0)
        speak("Jokbo", hands[index], sex);
    else if (const size_t top = top_card - lowest_top; top < std::size(tops))
        speak("Jokbo", tops[top], sex);
    else
        VoicePlay("Jokbo/Voice(HochiMan)/TOP10_HO_M");
}

void Sound_04::celebrate(int jokbo) {
    constexpr const char *clips[] = {"Triple", "Straight", "Flush", "Fullhouse", "Fourcard", "Sflush", "RSflush"};
    // Whatever lies below three of a kind gets the first clip.
    const int index = std::max(hand_index(jokbo) - int(GRADE_POINT_04::_TRIPLE), 0);
    EffPlay(fmt::format("Jokbo/e_{}", clips[index]), .5f);
}
