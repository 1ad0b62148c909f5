#pragma once
#include <string>
#include <string_view>
#include <vector>

// Sounds by name: the clip NAME.ogg of the built sounds. All answers go by the stage's clock, so a client without a
// sound device behaves the same. A clip that is missing is logged once and ends at once.

// Plays a clip of its own, and single shots over it. A muted player plays on silently.
class SoundPlayer {
  public:
    SoundPlayer();
    ~SoundPlayer();
    SoundPlayer(const SoundPlayer &) = delete;

    void set_clip(std::string_view name); // ends the clip before it
    const std::string &clip() const { return own; }
    void play(bool loop = false); // its own clip, from the start
    void play_once(std::string_view name);
    void stop();
    bool playing() const; // its own clip or a shot

    void set_volume(float); // 0 to 1
    float volume() const { return loud; }
    void fade(float volume, double seconds);
    void set_mute(bool);

  private:
    friend class Speakers;
    struct Shot {
        struct Clip *clip;
        double began;
        bool loop, single;
        int channel = -1; // of the device, once the clip is decoded
        bool over() const;
    };
    std::vector<Shot> shots;
    std::string own;
    float loud = 1;
    bool muted = false;
    struct {
        float from = 0, to = 0;
        double began = 0, seconds = 0;
    } fading;
    void begin(std::string_view name, bool loop, bool single);
    void level();
};

// A fixed number of players for one kind of sounds. When all are busy, a further sound is dropped.
class SoundPool {
  public:
    explicit SoundPool(size_t players) : all(players) {}
    SoundPlayer *idle(); // null: all are busy
    bool play(std::string_view name, float volume = 1);
    bool playing(std::string_view clip) const; // a player that has been given this clip
    void set_mute(bool);
    void set_volume(float);
    size_t size() const { return all.size(); }
    SoundPlayer &operator[](size_t i) { return all[i]; }

  private:
    std::vector<SoundPlayer> all;
};

bool sound_exists(std::string_view name);

// Sounds of widgets, all as loud as set_click_volume() says.
void widget_sound(std::string_view name);
void click_sound(std::string_view name); // of buttons and toggles: not if what they do makes a sound of its own
void set_click_volume(float);

// From the program's start and its frames
void open_sound(); // without it, or without a device, nothing is heard
void close_sound();
void step_sound();
