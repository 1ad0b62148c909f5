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

    void begin() {
        for (auto &t : clip->tracks)
            targets.push_back(t.target.empty() ? on.get() : on->find(t.target));
    }
    bool counts(const Object *o) const { return !ended && !waits && (!o || on == o); }
    bool meant(const Object &o, int track) const { // by a stop of that track
        return !ended && on == &o && (track < 0 ? how.track < own_tracks : how.track == track);
    }
    void go_on(double seconds, size_t index, std::vector<Due> &due);
    void rest() {
        for (auto *all : {&targets, &before})
            for (auto &t : *all)
                if (t)
                    t->motion = {};
        before.clear();
    }
    void pose() const;
};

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
        happens(at - length, calls.size());
        at = length;
        return;
    }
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
void Clips::clear() { all.clear(); }
Clips &clips() {
    static Clips c;
    return c;
}

void Clips::step(double seconds) {
    due.clear();
    for (size_t i = 0; i < all.size(); i++) {
        Playing &p = *all[i];
        if (!p.on || !p.on->live()) // no end; the picture stays
            p.ended = true;
        if (p.counts(nullptr))
            p.go_on(seconds, i, due);
    }
    pose(nullptr);
    std::ranges::sort(due);
    for (size_t i = 0; i < due.size(); i++) { // clips may begin and end here
        const Due &now = due[i];
        Playing &p = *all[now.player];
        if (p.ended || !p.on)
            continue;
        if (now.call < p.clip->calls.size()) {
            const auto &c = p.clip->calls[now.call];
            stage().guard([&] { call_action(*p.on, c.name, c.value); });
            continue;
        }
        p.ended = true;
        auto next = std::ranges::find_if(all, [&](auto &q) { return q->waits && q->meant(*p.on, p.how.track); });
        if (next != all.end()) {
            (*next)->waits = false;
            (*next)->begin();
            (*next)->before = p.targets;
        }
        stage().guard(p.how.done);
    }
    std::erase_if(all, [](auto &p) { return p->ended; });
}

// Shows what plays, on one object or on all of them, anew.
void Clips::pose(const Object *on) {
    for (auto &p : all)
        if (p->counts(on))
            p->rest();
    for (auto &p : all)
        if (p->counts(on))
            p->pose();
}

void Clips::add(Object &o, std::shared_ptr<const ClipData> clip, ClipOptions how) {
    auto p = std::make_unique<Playing>();
    p->on = o;
    p->set = o.get<ClipSet>();
    how.loop |= clip->loop;
    p->clip = std::move(clip);
    p->how = std::move(how);
    p->waits = std::ranges::any_of(all, [&](auto &q) { return q->meant(o, p->how.track); });
    all.push_back(std::move(p));
    if (Playing &added = *all.back(); !added.waits) {
        added.begin();
        pose(&o); // the first picture at once: no flash of the end state
    }
}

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

void queue_clip(Object &o, std::string_view name, ClipOptions how) {
    auto clip = find_clip(o, name);
    if (!clip && !name.empty())
        report_missing("clip", name);
    if (clip && o.live())
        clips().add(o, std::move(clip), std::move(how));
    else
        how.done();
}

void stop_clips(Object &o, int track) {
    for (auto &p : clips().all)
        if (p->meant(o, track))
            p->ended = true;
}

void undo_clips(Object &o, int track) {
    for (auto &p : clips().all)
        if (p->meant(o, track)) {
            p->ended = true;
            p->rest();
        }
    clips().pose(&o);
}

bool clip_playing(const Object &o, std::string_view name) {
    return std::ranges::any_of(
        clips().all, [&](auto &p) { return p->counts(&o) && o.live() && (name.empty() || p->clip->name == name); });
}

double clip_length(const Object &o, std::string_view name) {
    auto clip = find_clip(o, name);
    return clip ? clip->length : 0;
}

double clip_length(const Object &o, int track) {
    for (auto &p : clips().all)
        if (p->counts(&o) && p->how.track == track)
            return p->clip->length;
    return 0;
}

void ClipSet::enabled() {
    int track = own_tracks;
    for (auto &c : all)
        if (c->starts) {
            stop_clips(*object(), track);
            clips().add(*object(), c, {.track = track++});
        }
}
