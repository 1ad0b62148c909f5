#include "games/holdem/sound.hpp"
#include <fmt/format.h>

COMPONENT(Sound_03);

void Sound_03::play(std::string_view effect, float vol) { EffPlay(fmt::format("holdem/{}", effect), vol); }

void Sound_03::speak(std::string_view word, int sex) {
    VoicePlay(fmt::format("holdem/VS_{}_{}_{}", region(), speaker(sex), word));
}

void Sound_03::BetSound(int64_t minBet, int64_t totalBet) {
    play(totalBet <= 10 * minBet ? "GS_SMALLBET" : totalBet <= 20 * minBet ? "GS_MIDDLEBET" : "GS_LARGEBET");
}

void Sound_03::BetSound(BTN_IDX_03 action, int sex) {
    constexpr const char *words[] = {"FOLD", "RAISE", "CHECK", "CALL", "FOLD"};
    speak(action == BTN_IDX_03::BTN_RAISE_ALLIN ? "ALLIN" : words[int(bet_kind(action, 1))], sex);
}

void Sound_03::name_hand(int jokbo, int sex) {
    constexpr const char *words[] = {"ONE", "TWO", "TRIPLE", "STR", "FLUSH", "FULL", "FOUR", "STF", "RTF"};
    if (jokbo >= 1 && jokbo <= std::ssize(words))
        speak(words[jokbo - 1], sex);
    else
        VoicePlay("holdem/VS_JOKBO1");
}

void Sound_03::celebrate(int jokbo, bool as_voice) {
    using enum JOKBO1_03;
    if (jokbo < int(_TRIPLE) || jokbo > int(_ROYAL_SF))
        return;
    const char *sting = jokbo >= int(_FULLHOUSE) ? "holdem/VS_JOKBO2" : "holdem/VS_JOKBO1";
    if (as_voice)
        VoicePlay(sting);
    else
        EffPlay(sting);
}
