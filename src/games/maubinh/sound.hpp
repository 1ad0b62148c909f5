#pragma once
#include "games/common/cards.hpp"
#include "games/common/records.hpp"
#include "games/common/show/sound.hpp"

// Mau Binh's own clips: play("GS_ROUND"), speak("WIN_TRIPLE", sex).
class Sound_05 final : public Sound {
  public:
    void play(std::string_view effect);
    void play_after(double seconds, std::string_view effect); // unless the table is settled before
    void speak(std::string_view word, int sex);               // "" says nothing
    void GameResultSound(int64_t result, int sex);
};

// What is said of my line; "" for nothing. Some high cards have a second wording.
std::string WinLoseSound(_emRESULT Winlose, int level, Cards line, bool second_wording);
