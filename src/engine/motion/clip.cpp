/*
 * Plays clips on objects: moves their time on, writes keyframe values into the motion of their
 * targets and runs the calls and ends that fall due. A step first advances the clips and gathers
 * what is due, then rebuilds the poses from neutral, and last runs the due entries in order of
 * time. A clip that waits on a track begins when the one before it reaches its end. Stopping only
 * marks a clip as ended; the next step erases it.
 */
#include "engine/basics/missing.hpp"
#include "engine/motion/clip_data.hpp"
#include "engine/scene/stage.hpp"

static constexpr int own_tracks = 100; // from here on: clips that start by themselves

struct Clips::Playing {
    Weak<Object> on;
    Weak<ClipSet> set;
    std::shared_ptr<const ClipData> clip;
    ClipOptions how;
    std::vector<Weak<Object>> targets, before; // and those of the clip that it follows
    double at = 0;
    size_t called = 0;
    bool waits = false; // behind another one on its track
    bool ended = false;

    // Adds one entry per track, even for a target that isn't found, because pose() pairs targets
    // and tracks by index.
    void begin() {
        for (auto &t : clip->tracks)
            targets.push_back(t.target.empty() ? on.get() : on->find(t.target));
    }
    bool plays() const { return !ended && !waits && on; }
    bool meant(int track) const { // by a stop of that track
        return !ended && on && (track < 0 ? how.track < own_tracks : how.track == track);
    }
    void go_on(double seconds, size_t index, std::vector<Due> &due);
    // Sets the targets back to neutral, as pose() adds to what is there. The objects of the clip
    // before are reset just once, on the first pose; after that they are no longer this clip's
    // concern.
    void rest() {
        for (auto *all : {&targets, &before})
            for (auto &t : *all)
                if (t)
                    t->motion = {};
        before.clear();
    }
    void pose() const;
};

// Entries get the time at which they were due, as seconds before the end of this step: at speed 2,
// a call passed by 0.1 of clip time gets -0.05. A speed of 0 or less gives 0 and avoids a division
// by zero.
void Clips::Playing::go_on(double seconds, size_t index, std::vector<Due> &due) {
    const double speed = how.speed * (set ? set->speed : 1), length = clip->length;
    const auto &calls = clip->calls;
    auto happens = [&](double since, size_t call) { due.push_back({speed > 0 ? -since / speed : 0, index, call}); };
    at += seconds * speed;
    for (; called < calls.size() && calls[called].at <= at; called++)
        happens(at - calls[called].at, called);
    if (at < length)
        return;
    if (!how.loop || length <= 0) {
        // An index one past the last call stands for the end.
        happens(at - length, calls.size());
        at = length;
        return;
    }
    // With length 1, a loop that gets to 1.2 goes on at 0.2, and the calls from 0 to 0.2 are due
    // again in the same step.
    at = std::fmod(at, length);
    for (called = 0; called < calls.size() && calls[called].at <= at; called++)
        happens(at - calls[called].at, called);
}

void Clips::Playing::pose() const {
    for (size_t i = 0; i < targets.size(); i++) {
        Object *o = targets[i].get();
        if (!o)
            continue;
        const ClipData::Track &t = clip->tracks[i];
        const Vec2 v = t.value(float(at));
        switch (t.what) {
        case ClipData::Track::move: o->motion.move += v; break;
        case ClipData::Track::scale: o->motion.scale = o->motion.scale * v; break;
        case ClipData::Track::turn: o->motion.turn += v.x; break;
        case ClipData::Track::alpha: o->motion.alpha *= v.x; break;
        case ClipData::Track::sprite: Sprite(o).set_sprite(t.picture(float(at))); break;
        }
    }
}

Clips::Clips() = default;
Clips::~Clips() = default;
void Clips::clear() { playing.clear(); }
Clips &clips() {
    static Clips c;
    return c;
}

// Two passes, because clips on several tracks may share a target: resetting and posing clip by
// clip would wipe out what an earlier one has added.
static void pose_anew(const auto &some) {
    for (auto &p : some)
        if (p.plays())
            p.rest();
    for (const auto &p : some)
        if (p.plays())
            p.pose();
}

void Clips::step(double seconds) {
    due.clear();
    for (size_t i = 0; i < playing.size(); i++) {
        Playing &p = playing[i];
        if (!p.on || !p.on->live()) // no end; the picture stays
            p.ended = true;
        if (p.plays())
            p.go_on(seconds, i, due);
    }
    pose_anew(playing.all());
    std::ranges::sort(due);
    // The entries refer to clips by index, so ended ones are erased only after this loop.
    for (size_t i = 0; i < due.size(); i++) { // clips may begin and end here
        const Due &now = due[i];
        Playing &p = playing[now.player];
        // A clip that an earlier entry has stopped makes no more calls and doesn't report its end.
        if (p.ended || !p.on)
            continue;
        if (now.call < p.clip->calls.size()) {
            const auto &c = p.clip->calls[now.call];
            stage().guard([&] { call_action(*p.on, c.name, c.value); });
            continue;
        }
        p.ended = true;
        for (Playing &next : playing.of(*p.on))
            if (next.waits && next.meant(p.how.track)) {
                next.waits = false;
                next.begin();
                // The last picture of the ended clip stays until the next one is posed, which then
                // resets these objects too.
                next.before = p.targets;
                break;
            }
        stage().guard(p.how.done);
    }
    playing.erase_if([](const Playing &p) { return p.ended; });
}

void Clips::pose(const Object &o) { pose_anew(playing.of(o)); }

void Clips::add(Object &o, std::shared_ptr<const ClipData> clip, ClipOptions how) {
    how.loop |= clip->loop;
    // Waiting clips count as well, ended ones don't; so after the stop in play_clip() the new clip
    // begins at once.
    const bool waits = std::ranges::any_of(playing.of(o), [&](const Playing &p) { return p.meant(how.track); });
    Playing &added = playing.add(
        o, {.on = o, .set = o.get<ClipSet>(), .clip = std::move(clip), .how = std::move(how), .waits = waits});
    if (!waits) {
        added.begin();
        pose(o); // the first picture at once: no flash of the end state
    }
}

// The object's own clips come first and hide shared ones of the same name. An empty name takes the
// first of its own.
static std::shared_ptr<const ClipData> find_clip(const Object &o, std::string_view name) {
    if (auto *own = o.get<ClipSet>())
        for (auto &c : own->all)
            if (name.empty() || c->name == name)
                return c;
    for (auto &c : shared_clips())
        if (c->name == name)
            return c;
    return nullptr;
}

void play_clip(Object &o, std::string_view name, ClipOptions how) {
    stop_clips(o, how.track);
    queue_clip(o, name, std::move(how));
}

// Without a clip or on an object that isn't live, done is called right away, so that whoever waits
// for the end isn't left hanging. An empty name is not reported as missing.
void queue_clip(Object &o, std::string_view name, ClipOptions how) {
    auto clip = find_clip(o, name);
    if (!clip && !name.empty())
        report_missing("clip", name);
    if (clip && o.live())
        clips().add(o, std::move(clip), std::move(how));
    else
        how.done();
}

// Nothing is reset here, which is why the targets stay where they are.
void stop_clips(Object &o, int track) {
    for (auto &p : clips().playing.of(o))
        if (p.meant(track))
            p.ended = true;
}

void undo_clips(Object &o, int track) {
    for (auto &p : clips().playing.of(o))
        if (p.meant(track)) {
            p.ended = true;
            p.rest();
        }
    // The reset may have hit targets that clips on other tracks move as well; this puts their
    // share back.
    clips().pose(o);
}

bool clip_playing(const Object &o, std::string_view name) {
    return o.live() && std::ranges::any_of(clips().playing.of(o), [&](const auto &p) {
               return p.plays() && (name.empty() || p.clip->name == name);
           });
}

double clip_length(const Object &o, std::string_view name) {
    auto clip = find_clip(o, name);
    return clip ? clip->length : 0;
}

// Each clip that starts by itself gets a track of its own, 100, 101 and so on, so they all play
// together. Stopping the track first makes a clip start anew instead of queueing behind its
// earlier run.
void ClipSet::enabled() {
    int track = own_tracks;
    for (auto &c : all)
        if (c->starts) {
            stop_clips(*object(), track);
            clips().add(*object(), c, {.track = track++});
        }
}
