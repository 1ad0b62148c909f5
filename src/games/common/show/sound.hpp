#pragma once
#include "engine/device/sound.hpp"
#include "engine/scene/component.hpp"

// All that a table lets hear, by the names of the clips. When every player of a pool is busy, a sound is dropped.
//
//   table()->sound().EffPlay("e_card");
//   table()->sound().VoicePlay(fmt::format("holdem/VS_{}_{}_FOLD", Sound::region(), Sound::speaker(sex)));
class Sound : public Component {
  public:
    void EffPlay(std::string_view clip, float vol = 1);
    void VoicePlay(std::string_view clip, float vol = 1);
    bool IsEffPlaying(std::string_view clip) const;

    // ---- the four voices: a man and a woman each from the north and from the south, as the player has chosen
    static const char *region();                                    // "HA" or "HO"
    static const char *speaker(int sex) { return sex ? "W" : "M"; } // as Hold'em, Xi To and Mau Binh name them
    static int my_sex();
    void say(int first_line, int lines, int sex, std::string_view set = "DA"); // one of them: DA_F_HO_003
    void welcome();                                                            // in my own voice

    // ---- the switches of the menu; those of effects and voices are remembered
    void EffMute(bool); // the widgets' clicks, too
    void VoiceMute(bool);
    bool bEffMute = false, bVoiceMute = false;

    // ---- the death match's music, which counts as an effect
    void DMBGPlay();
    void DMLoopBG();
    void EndDMLoopBG(); // fades out

    void created() override;

    // ---- offered, but nothing calls them
    void EssentialEffPlay(std::string_view clip); // never dropped
    void BGMPlay(std::string_view clip);
    void BGMMute(bool);
    void AllMute(bool);

  private:
    SoundPool asEffClip{12}, asVoiceClip{4};
    SoundPlayer asEssentialEffClip, asBGMClip, duel;
};
