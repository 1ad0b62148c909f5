#include "engine/device/sound.hpp"
#include "engine/basics/log.hpp"
#include "engine/basics/missing.hpp"
#include "engine/device/limiter.hpp"
#include "engine/device/places.hpp"
#include "engine/scene/stage.hpp"
#include <SDL_mixer.h>
#include <fstream>
#include <future>
#include <map>
#include <mutex>

struct Clip {
    double seconds = 0; // 0: missing
    std::string file;
    double used = 0;
    Mix_Chunk *heard = nullptr; // decoded, in the device's format
    std::future<Mix_Chunk *> decoding;
};

namespace {

// A file's last page says how many samples there are, its first one how many a second has.
double length_of(const std::string &file) {
    std::ifstream in(file, std::ios::binary);
    char head[44];
    if (!in.read(head, sizeof head))
        return 0;
    auto number = [](const char *at, int bytes) {
        uint64_t n = 0;
        for (int i = bytes - 1; i >= 0; i--)
            n = n << 8 | uint8_t(at[i]);
        return double(n);
    };
    in.seekg(0, std::ios::end);
    const auto size = std::min<std::streamoff>(in.tellg(), 65'536);
    std::string end(size_t(size), 0);
    in.seekg(-size, std::ios::end);
    in.read(end.data(), size);
    const size_t page = end.rfind("OggS");
    const double rate = number(head + 40, 4);
    return page == end.npos || page + 14 > end.size() || rate <= 0 ? 0 : number(end.data() + page + 6, 8) / rate;
}

} // namespace

// All players, and the device that they are heard through.
class Speakers {
  public:
    std::vector<SoundPlayer *> players;
    bool open = false;
    double last_begun = -1;

    Clip &clip(std::string_view name) {
        auto i = clips.find(name);
        if (i == clips.end()) {
            i = clips.try_emplace(std::string(name)).first;
            i->second.file = built_assets("sound/") + i->first + ".ogg";
            i->second.seconds = length_of(i->second.file);
            if (i->second.seconds <= 0)
                report_missing("sound", name);
        }
        return i->second;
    }

    void step() {
        for (SoundPlayer *p : players) {
            if (auto &f = p->fading; f.seconds > 0) {
                const double share = std::min(1., (stage().now - f.began) / f.seconds);
                p->loud = std::lerp(f.from, f.to, float(share));
                if (share >= 1)
                    f.seconds = 0;
                p->level();
            }
            for (auto &s : p->shots)
                if (open && s.channel < 0)
                    hear(*p, s);
            std::erase_if(p->shots, [&](auto &s) { return s.over() && (release(s), true); });
        }
    }

    // The same clip several times at once is no more than one, but as much louder.
    bool just_begun(const Clip &c) const {
        const auto same = [&](const SoundPlayer::Shot &s) { return s.clip == &c && s.began == stage().now; };
        return std::ranges::any_of(
            players, [&](auto *p) { return !p->muted && p->loud > 0 && std::ranges::any_of(p->shots, same); });
    }

    void silence(SoundPlayer::Shot &s) {
        if (s.channel >= 0 && open)
            Mix_HaltChannel(s.channel);
        release(s);
    }

    void close() {
        if (!std::exchange(open, false))
            return;
        Mix_HaltChannel(-1);
        for (auto &[name, c] : clips) {
            if (c.decoding.valid())
                c.heard = c.decoding.get();
            Mix_FreeChunk(std::exchange(c.heard, nullptr));
        }
        Mix_CloseAudio();
    }

    static constexpr int channels = 32;

  private:
    static constexpr size_t enough = 96 << 20; // bytes of decoded clips
    std::map<std::string, Clip, std::less<>> clips;
    std::array<bool, channels> taken{};
    int next = 0;

    void release(const SoundPlayer::Shot &s) { // its last echo may ring on
        if (s.channel >= 0)
            taken[s.channel] = false;
    }

    void hear(SoundPlayer &p, SoundPlayer::Shot &s) {
        Clip &c = *s.clip;
        c.used = stage().now;
        if (!c.heard && !c.decoding.valid()) {
            make_room();
            c.decoding = std::async(std::launch::async, [file = c.file] {
                static std::mutex one_by_one;
                std::lock_guard lock(one_by_one);
                return Mix_LoadWAV(file.c_str());
            });
        }
        if (c.decoding.valid() && c.decoding.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
            c.heard = c.decoding.get();
        if (!c.heard)
            return;
        for (int i = 0; i < channels && s.channel < 0; i++)
            if (const int at = (next + i) % channels; !taken[at])
                s.channel = at;
        if (s.channel < 0)
            return;
        next = s.channel + 1;
        taken[s.channel] = true;
        p.level();
        Mix_PlayChannel(s.channel, c.heard, s.loop ? -1 : 0);
    }

    void make_room() {
        size_t bytes = 0;
        for (auto &[name, c] : clips)
            bytes += c.heard ? c.heard->alen : 0;
        while (bytes > enough) {
            Clip *oldest = nullptr;
            for (auto &[name, c] : clips)
                if (c.heard && !in_use(c) && (!oldest || c.used < oldest->used))
                    oldest = &c;
            if (!oldest)
                return;
            bytes -= oldest->heard->alen;
            Mix_FreeChunk(std::exchange(oldest->heard, nullptr)); // ends its echo, too
        }
    }
    bool in_use(const Clip &c) const {
        return std::ranges::any_of(
            players, [&](auto *p) { return std::ranges::any_of(p->shots, [&](auto &s) { return s.clip == &c; }); });
    }
};

static Speakers &speakers() {
    static Speakers s;
    return s;
}

bool sound_exists(std::string_view name) { return speakers().clip(name).seconds > 0; }
void step_sound() { speakers().step(); }
void close_sound() { speakers().close(); }

static void limit(void *, Uint8 *mix, int bytes) { // on the device's thread
    static Limiter limiter;
    limiter.apply({reinterpret_cast<float *>(mix), size_t(bytes) / sizeof(float)});
}

// Clips are added up as floats, which have room above full scale.
void open_sound() {
    if (Mix_OpenAudio(44'100, AUDIO_F32SYS, 2, 1024) != 0) {
        log_line("no sound: {}", Mix_GetError());
        return;
    }
    Mix_AllocateChannels(Speakers::channels);
    Mix_SetPostMix(limit, nullptr);
    speakers().open = true;
}

// ---- a player

SoundPlayer::SoundPlayer() { speakers().players.push_back(this); }
SoundPlayer::~SoundPlayer() {
    stop();
    std::erase(speakers().players, this);
}

bool SoundPlayer::Shot::over() const {
    const double now = stage().now;
    return now < began || (!loop && now >= began + clip->seconds); // the first: the clock began anew
}

void SoundPlayer::begin(std::string_view name, bool loop, bool single) {
    Clip &clip = speakers().clip(name);
    if (clip.seconds <= 0 || (single && speakers().just_begun(clip)))
        return;
    shots.push_back({&clip, stage().now, loop, single});
    speakers().last_begun = stage().now;
}

void SoundPlayer::set_clip(std::string_view name) {
    std::erase_if(shots, [](Shot &s) { return !s.single && (speakers().silence(s), true); });
    own = name;
}
void SoundPlayer::play(bool loop) {
    set_clip(std::string(own));
    begin(own, loop, false);
}
void SoundPlayer::play_once(std::string_view name) { begin(name, false, true); }
void SoundPlayer::stop() {
    for (auto &s : shots)
        speakers().silence(s);
    shots.clear();
}
bool SoundPlayer::playing() const {
    return std::ranges::any_of(shots, [](auto &s) { return !s.over(); });
}

void SoundPlayer::level() {
    for (auto &s : shots)
        if (s.channel >= 0)
            Mix_Volume(s.channel, muted ? 0 : int(loud * MIX_MAX_VOLUME));
}
void SoundPlayer::set_volume(float volume) {
    loud = std::clamp(volume, 0.f, 1.f);
    fading.seconds = 0;
    level();
}
void SoundPlayer::fade(float to, double seconds) {
    fading = {loud, std::clamp(to, 0.f, 1.f), stage().now, std::max(seconds, 1e-6)};
}
void SoundPlayer::set_mute(bool mute) {
    muted = mute;
    level();
}

// ---- a pool

SoundPlayer *SoundPool::idle() {
    auto i = std::ranges::find_if_not(all, &SoundPlayer::playing);
    return i == all.end() ? nullptr : &*i;
}
bool SoundPool::play(std::string_view name, float volume) {
    SoundPlayer *p = idle();
    if (!p)
        return false;
    p->set_volume(volume);
    p->play_once(name);
    return true;
}
bool SoundPool::playing(std::string_view clip) const {
    return std::ranges::any_of(all, [=](auto &p) { return p.clip() == clip && p.playing(); });
}
void SoundPool::set_mute(bool mute) {
    for (auto &p : all)
        p.set_mute(mute);
}
void SoundPool::set_volume(float volume) {
    for (auto &p : all)
        p.set_volume(volume);
}

// ---- clicks

static SoundPlayer &clicks() {
    static SoundPlayer p;
    return p;
}
void widget_sound(std::string_view name) { clicks().play_once(name); }
void click_sound(std::string_view name) {
    if (!name.empty() && speakers().last_begun != stage().now)
        widget_sound(name);
}
void set_click_volume(float volume) { clicks().set_volume(volume); }
