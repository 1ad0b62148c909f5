#pragma once
#include "games/common/show/sound.hpp"
#include "games/xito/steps.hpp"

// The clips of Xi To's effects: sound_04().EffPlay(SOUNDIDX_04::NS_MOVE).
struct SOUNDIDX_04 {
    static constexpr const char *NS_MOVE = "e_card", *NS_SORT = "e_sort", *NS_CHAT = "e_Chat", *NS_IN = "e_In",
                                *NS_START = "e_Start", *NS_TIMER = "e_timer", *NS_JOKBO = "e_Jockbo",
                                *NS_GETMONEY = "e_win", *NS_LOSTMONEY = "e_lose", *NS_CHIP2 = "Game/e_chip2",
                                *NS_HIGH_JOKBO = "Jokbo/high_jokbo";
};

// Xi To's voices: of a man or a woman, from the part of the country that the player has chosen.
class Sound_04 final : public Sound {
  public:
    static inline Weak<Sound_04> Instance;

    void PlayInSound(int sex);
    void say_bet(BUTTONLIST_04, int sex); // nothing for what has no word
    // What is no hand goes by its top card, 9 to 13, or has a stock voice.
    void say_hand(int jokbo, int top_card, int sex);
    void celebrate(int jokbo); // an effect, from three of a kind on

    // ---- offered, but nothing calls them
    void DMTESTPLAY() { EffPlay(SOUNDIDX_04::NS_IN, .4f); }

  private:
    void speak(std::string_view folder, std::string_view word, int sex);
};

inline Sound_04 &sound_04() { return *Sound_04::Instance; }
