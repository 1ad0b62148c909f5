#pragma once
#include "engine/device/sound.hpp"
#include "engine/scene/component.hpp"
#include <map>

// The client's own sounds for its whole run: one music player, and channels for effects that are played by number.
class cSoundManager final : public Component {
  public:
    static constexpr bool survivor = true;
    static inline Weak<cSoundManager> Instance;

    // Type 1 is the music, any other all effects; those start at volume 0.
    void SetMute(bool bMute, int nType);

    void started() override { _AudioSource.set_volume(0); }

    // ---- offered, but nothing calls them

    void SetVolume(float fVolume, int nType);

    void SetAudioClip(const std::string &clip, int nNumber); // the first clip of a number stays
    bool IsInClipList(int nNumber) const { return _dictAudioClip.contains(nNumber); }
    std::string GetAudioClip(int nNumber) const; // "" if there is none

    void PlaySound(int nNumber); // with no idle channel nothing plays
    void StopSound(int nNumber) { StopSound(GetAudioClip(nNumber)); }
    void StopSound(const std::string &clip); // on the first channel that has it

    void SetBGM(const std::string &clip) { _BGMAudioSource.set_clip(clip); }
    void PlayBGM();
    void StopBGM() { _BGMAudioSource.stop(); }

  private:
    SoundPlayer _BGMAudioSource;
    SoundPool _AudioSource{8};
    std::map<int, std::string> _dictAudioClip;
};
