/*
 * Mutes, plays and stops the client's music and its numbered effects. An effect's number leads to
 * a clip name in the map, and that name goes to a channel of the pool that is idle.
 */
#include "core/sound_manager.hpp"

COMPONENT(cSoundManager);

void cSoundManager::SetMute(bool bMute, int nType) {
    if (nType == 1)
        _BGMAudioSource.set_mute(bMute);
    else
        _AudioSource.set_mute(bMute);
}

// ---- offered, but nothing calls them

void cSoundManager::SetAudioClip(const std::string &clip, int nNumber) {
    // A clip that does not exist leaves its number free, so a later call can still fill it.
    if (sound_exists(clip))
        _dictAudioClip.emplace(nNumber, clip);
}

std::string cSoundManager::GetAudioClip(int nNumber) const {
    auto i = _dictAudioClip.find(nNumber);
    return i == _dictAudioClip.end() ? "" : i->second;
}

void cSoundManager::PlaySound(int nNumber) {
    SoundPlayer *channel = IsInClipList(nNumber) ? _AudioSource.idle() : nullptr;
    if (!channel)
        return;
    channel->set_clip(GetAudioClip(nNumber));
    channel->play();
}

void cSoundManager::StopSound(const std::string &clip) {
    // An empty name ends the loop at once: stopping an unregistered number must not match a
    // channel without a clip.
    for (size_t i = 0; i < _AudioSource.size() && !clip.empty(); i++)
        if (_AudioSource[i].clip() == clip)
            return _AudioSource[i].stop();
}

void cSoundManager::PlayBGM() {
    if (!_BGMAudioSource.playing())
        _BGMAudioSource.play(true);
}

void cSoundManager::SetVolume(float fVolume, int nType) {
    if (nType == 1)
        _BGMAudioSource.set_volume(fVolume);
    else
        _AudioSource.set_volume(fVolume);
}
