#pragma once
#include "engine/device/sound.hpp"
#include "minigames/common.hpp"

enum class SNAIL_VOICE { BGM_WAIT, BGM_GAME, ZOOM_IN, EVENT, MOVE, FIRST_CHANGE, FIRST_END, END };

// The race's music, the sound of crawling and the short voices.
class SnailVoice final : public Component {
  public:
    void Enable(bool heard); // off: all is silent and nothing begins
    void Play(SNAIL_VOICE);
    void OnBGM(bool bWait); // the music between the races, or that of a race with the crawling
    void StopMoveSound() { MoveSound.stop(); }
    void SetBGMVolume(float Value, double time) { BGM.fade(Value, time); }
    static const char *GetClip(SNAIL_VOICE);

    // ---- offered, but nothing calls them
    // The first for red, the two after it for blue and yellow.
    static std::optional<SNAIL_VOICE> VoiceOf(SNAIL_VOICE first, BetPosition);
    void PlayVoice(SNAIL_VOICE first, BetPosition);

  private:
    SoundPlayer BGM, MoveSound, voices;
    bool on = false;
};
