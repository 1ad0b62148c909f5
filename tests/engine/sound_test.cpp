#include "core/sound_manager.hpp"
#include "engine/basics/log.hpp"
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

TEST_F(Sound, TheDeviceFollowsThePlayers) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    open_sound();
    {
        SoundPlayer music;
        music.set_clip("DeathMatch_BG");
        music.play(true);
        for (int i = 0; i < 500 && !Mix_Playing(-1); i++, SDL_Delay(10)) // it is decoded meanwhile
            run(.05);
        EXPECT_EQ(Mix_Playing(0), 1);
        music.set_volume(.5f);
        EXPECT_EQ(Mix_Volume(0, -1), MIX_MAX_VOLUME / 2);
        music.set_mute(true);
        EXPECT_EQ(Mix_Volume(0, -1), 0);
        EXPECT_TRUE(music.playing());
        SoundPool many(50); // more than the device has channels
        while (many.play("DeathMatch_Start_Wait"))
            ;
        run(.2);
    }
    EXPECT_EQ(Mix_Playing(-1), 0);
    close_sound();
}

} // namespace
