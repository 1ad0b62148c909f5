#pragma once
#include "games/common/show/sound.hpp"
#include "games/holdem/round.hpp"

// Hold'em's sounds, by the names that they have in the folder "holdem": sound_03().play("GS_WIN").
class Sound_03 final : public Sound {
  public:
    static inline Weak<Sound_03> Instance;

    void play(std::string_view effect, float vol = 1);
    void speak(std::string_view word, int sex); // "ENTER", "FOLD": in the voice that the player has chosen

    void BetSound(int64_t minBet, int64_t totalBet); // the chips
    void BetSound(BTN_IDX_03, int sex);              // the word
    void name_hand(int jokbo, int sex);
    // The sting of three of a kind or better: a winner's is an effect, that of my own hand a voice.
    void celebrate(int jokbo, bool as_voice);
};

inline Sound_03 &sound_03() { return *Sound_03::Instance; }
