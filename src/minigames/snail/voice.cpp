/*
 * Plays the music, the crawling loop and the short voices through three players, which all obey
 * the switch set by Enable. What is asked for while it is off is dropped, not kept, so after
 * switching on OnBGM must be called again to get music.
 */
#include "minigames/snail/voice.hpp"

COMPONENT(SnailVoice);

static constexpr float music_volume = .5f;

const char *SnailVoice::GetClip(SNAIL_VOICE voice) {
    // Indexed by SNAIL_VOICE, so the order must match the enum.
    constexpr std::array clips{"WaitBGM_Snail", "GameBGM_Snail",     "ZoomIn_Snail",   "Event_Snail",
                               "Move_Snail",    "FirstChange_Snail", "FirstEnd_Snail", "END"};
    return clips[size_t(voice)];
}

void SnailVoice::Enable(bool heard) {
    on = heard;
    if (!on)
        for (SoundPlayer *player : {&BGM, &MoveSound, &voices})
            player->stop();
}

void SnailVoice::Play(SNAIL_VOICE voice) {
    if (on)
        voices.play_once(GetClip(voice));
}

void SnailVoice::OnBGM(bool bWait) {
    // Stops before the switch is tested, so the crawling ends in either case.
    MoveSound.stop();
    if (!on)
        return;
    BGM.set_clip(GetClip(bWait ? SNAIL_VOICE::BGM_WAIT : SNAIL_VOICE::BGM_GAME));
    BGM.set_volume(music_volume);
    BGM.play(true);
    if (bWait)
        return;
    MoveSound.set_clip(GetClip(SNAIL_VOICE::MOVE));
    MoveSound.play(true);
}

// ---- offered, but nothing calls them

std::optional<SNAIL_VOICE> SnailVoice::VoiceOf(SNAIL_VOICE first, BetPosition colour) {
    const auto voice = SNAIL_VOICE(int(first) + int(colour) - int(BetPosition::RED));
    // FIRST_CHANGE (5) with a colour two after RED gives 7, END, which is accepted; FIRST_END
    // would give 8 and yields nothing.
    if (colour < BetPosition::RED || colour > BetPosition::YELLOW || voice > SNAIL_VOICE::END)
        return std::nullopt;
    return voice;
}

void SnailVoice::PlayVoice(SNAIL_VOICE first, BetPosition colour) {
    if (const auto voice = VoiceOf(first, colour))
        Play(*voice);
}
