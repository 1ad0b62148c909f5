#include "core/sound_manager.hpp"
#include "engine/basics/log.hpp"
#include "engine/device/limiter.hpp"
#include "engine/scene/stage.hpp"
#include "tests/temporary_folder.hpp"
#include <SDL.h>
#include <SDL_mixer.h>
#include <fstream>
#include <gtest/gtest.h>

namespace {

struct Sound : testing::Test {
    TemporaryFolder folder;
    Stage stage{nullptr, {}, folder.path};
    void run(double seconds) {
        for (double t = 0; t < seconds - .001; t += .05)
            stage.frame(.05);
    }
};

TEST_F(Sound, APoolDropsWhatFindsNoIdlePlayer) {
    SoundPool pool(2);
    EXPECT_TRUE(pool.play("Jackpot_Winner"));
    EXPECT_TRUE(pool.play("click", .5f));
    EXPECT_FALSE(pool.play("click"));
    run(1); // the click is over by now
    EXPECT_TRUE(pool.play("click"));
    EXPECT_FALSE(pool.playing("click")); // a shot gives a player no clip
    run(1);
    SoundPlayer *own = pool.idle();
    own->set_clip("DeathMatch_Count");
    own->play(true);
    run(60);
    EXPECT_TRUE(pool.playing("DeathMatch_Count"));
    own->set_volume(.8f);
    own->fade(0, 2);
    run(1);
    EXPECT_NEAR(own->volume(), .4f, .01f);
    run(1.1);
    EXPECT_EQ(own->volume(), 0);
    EXPECT_TRUE(own->playing());
    own->stop();
    EXPECT_FALSE(pool.playing("DeathMatch_Count"));
}

TEST_F(Sound, AClipStartsOnceAFrame) {
    SoundPool pool(2);
    SoundPlayer muted;
    muted.set_mute(true);
    muted.play_once("gold");
    for (int i = 0; i < 14; i++)
        pool.play("gold");
    EXPECT_TRUE(pool[0].playing());
    EXPECT_FALSE(pool[1].playing());
    stage.frame(.01);
    pool.play("gold");
    EXPECT_TRUE(pool[1].playing());
}

TEST(Limiter, LoudMomentsStayBelowFullScaleAndQuietOnesPassAsTheyAre) {
    const auto tone = [](float strength) { // a second of it
        std::vector<float> samples(88'200);
        for (size_t i = 0; i < samples.size(); i++)
            samples[i] = strength * std::sin(float(i / 2) / 20);
        return samples;
    };
    Limiter limiter;
    const auto limited = [&](float strength) {
        std::vector<float> samples = tone(strength);
        limiter.apply(samples);
        return samples;
    };
    EXPECT_TRUE(limited(.5f) == tone(.5f));
    const std::vector<float> loud = limited(12);
    EXPECT_LT(std::ranges::max(loud), .9f);
    EXPECT_GT(std::ranges::min(loud), -.9f);
    EXPECT_NEAR(loud[50'000], tone(Limiter::ceiling)[50'000], .01f); // still the same wave
    for (int second = 0; second < 2; second++)
        limited(.5f);
    EXPECT_TRUE(limited(.5f) == tone(.5f));
}

TEST_F(Sound, AMissingClipIsLoggedOnce) {
    LogCapture log;
    SoundPool pool(1);
    pool.play("no such thing");
    EXPECT_TRUE(pool.play("no such thing"));
    EXPECT_TRUE(pool.idle());
    EXPECT_EQ(log.text().find("no such thing"), log.text().rfind("no such thing"));
}

TEST_F(Sound, TheManagerPlaysByNumber) {
    std::ofstream(folder.path / "Login.xml") << R"(<scene><object name="sounds" class="cSoundManager"/></scene>)";
    stage.change_scene("Login");
    stage.frame(.01);
    cSoundManager &m = *cSoundManager::Instance;
    m.SetAudioClip("click", 3);
    m.SetAudioClip("popup_open", 3);
    EXPECT_EQ(m.GetAudioClip(3), "click");
    m.SetAudioClip("no such sound", 4);
    EXPECT_FALSE(m.IsInClipList(4));
    stage.change_scene("Login");
    stage.frame(.01);
    EXPECT_EQ(cSoundManager::Instance.get(), &m);
}

// What the device plays, as loud as it is: the volumes of its channels.
std::multiset<int> heard() {
    std::multiset<int> volumes;
    for (int channel = 0; channel < Mix_AllocateChannels(-1); channel++)
        if (Mix_Playing(channel))
            volumes.insert(Mix_Volume(channel, -1));
    return volumes;
}

TEST_F(Sound, TheManagerKeepsMusicAndEffectsApart) {
    constexpr int music = 1, effects = 0, full = MIX_MAX_VOLUME;
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    open_sound();
    auto &m = stage.scene().add("sounds").add_component<cSoundManager>();
    stage.frame(0);
    m.SetVolume(.5f, effects);
    m.SetVolume(.25f, music);
    m.SetAudioClip("hub", 7);
    m.SetBGM("DeathMatch_BG");
    m.PlayBGM();
    m.PlaySound(7);
    m.PlaySound(8);                                                     // it has no such clip
    for (int i = 0; i < 3000 && heard().size() < 2; i++, SDL_Delay(10)) // they are decoded meanwhile
        stage.frame(0);
    m.PlayBGM(); // it plays already, and goes on
    EXPECT_EQ(heard(), (std::multiset{full / 4, full / 2}));
    m.SetMute(true, music);
    EXPECT_EQ(heard(), (std::multiset{0, full / 2}));
    m.StopSound(7);
    EXPECT_EQ(heard(), (std::multiset{0}));
    m.StopBGM();
    EXPECT_TRUE(heard().empty());
    close_sound();
}

TEST_F(Sound, TheDeviceFollowsThePlayers) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    open_sound();
    {
        SoundPlayer music;
        music.set_clip("DeathMatch_BG");
        music.play(true);
        for (int i = 0; i < 500 && !Mix_Playing(-1); i++, SDL_Delay(10)) // it is decoded meanwhile
            run(.05);
        music.set_volume(.5f);
        EXPECT_EQ(heard(), std::multiset{MIX_MAX_VOLUME / 2});
        music.set_mute(true);
        EXPECT_EQ(heard(), std::multiset{0});
        EXPECT_TRUE(music.playing());
        SoundPool many(50); // more than the device has channels
        while (many.play("DeathMatch_Start_Wait"))
            stage.frame(.001);
        run(.2);
    }
    EXPECT_EQ(Mix_Playing(-1), 0);
    close_sound();
}

} // namespace
