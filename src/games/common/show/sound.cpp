/*
 * Plays a table's sounds through separate players for effects, voices, the death match and
 * background music, so that each can be muted without the others. created() passes the saved
 * switches through EffMute() and VoiceMute(), which set the flag, the setting and the players
 * together. Spoken lines are clip names put together from a set, a sex, the chosen region and a
 * number.
 */
#include "games/common/show/sound.hpp"
#include "core/config.hpp"
#include "core/global_infos.hpp"
#include "engine/basics/random.hpp"
#include "lobbyproto/messages_hub.hpp"
#include <fmt/core.h>

COMPONENT(Sound);

void Sound::created() {
    // Any stored value but 1 mutes, and remember() then saves it as 0.
    EffMute(Config::getInt(CONFIGIDX::SOUND_EFF) != 1);
    VoiceMute(Config::getInt(CONFIGIDX::SOUND_VOICE) != 1);
}

void Sound::EffPlay(std::string_view clip, float vol) { asEffClip.play(clip, vol); }

void Sound::VoicePlay(std::string_view clip, float vol) { asVoiceClip.play(clip, vol); }

bool Sound::IsEffPlaying(std::string_view clip) const {
    // The death match has its own player, so it is asked separately.
    return asEffClip.playing(clip) || (duel.playing() && duel.clip() == clip);
}

// ---- voices

const char *Sound::region() { return Config::getInt(CONFIGIDX::SOUND_AREA) == 1 ? "HO" : "HA"; }

// Until my own data is there this is 0, which line_of() takes as a man.
int Sound::my_sex() { return cGlobalInfos::_g_pacMainMyInfo ? cGlobalInfos::_g_pacMainMyInfo->nSEX.v : 0; }

static std::string line_of(std::string_view set, int sex, int line) {
    return fmt::format("{}_{}_{}_{:03}", set, sex ? "F" : "M", Sound::region(), line);
}

void Sound::say(int first_line, int lines, int sex, std::string_view set) {
    // Fewer than one line counts as one, so random_below() gets at least 1.
    VoicePlay(line_of(set, sex, first_line + random_below(std::max(lines, 1))));
}

void Sound::welcome() { VoicePlay(line_of("A", my_sex(), 2)); }

// ---- switches

static void remember(CONFIGIDX setting, bool on) {
    // The bool compares as 0 or 1, and an unchanged setting isn't written again.
    if (Config::getInt(setting) != on)
        Config::setInt(setting, on);
}

void Sound::EffMute(bool mute) {
    bEffMute = mute;
    remember(CONFIGIDX::SOUND_EFF, !mute);
    asEffClip.set_mute(mute);
    asEssentialEffClip.set_mute(mute);
    duel.set_mute(mute);
    // Clicks don't come from these players, so their volume is set to 0 or 1 apart.
    set_click_volume(!mute);
}

void Sound::VoiceMute(bool mute) {
    bVoiceMute = mute;
    remember(CONFIGIDX::SOUND_VOICE, !mute);
    asVoiceClip.set_mute(mute);
}

// ---- the death match

static void play_on(SoundPlayer &player, std::string_view clip, float volume, bool loop) {
    player.set_clip(clip);
    // Set at each start, because EndDMLoopBG() fades this same player to 0.
    player.set_volume(volume);
    player.play(loop);
}

void Sound::DMBGPlay() { play_on(duel, "DeathMatch_Start_Wait", .4f, false); }

void Sound::DMLoopBG() { play_on(duel, "DeathMatch_BG", .2f, true); }

void Sound::EndDMLoopBG() {
    constexpr double fade_time = 3;
    duel.fade(0, fade_time);
}

// ---- offered, but nothing calls them

void Sound::EssentialEffPlay(std::string_view clip) { asEssentialEffClip.play_once(clip); }

void Sound::BGMPlay(std::string_view clip) {
    asBGMClip.set_clip(clip);
    asBGMClip.play(true);
}

void Sound::BGMMute(bool mute) { asBGMClip.set_mute(mute); }

void Sound::AllMute(bool mute) {
    VoiceMute(mute);
    BGMMute(mute);
    EffMute(mute);
}
