/*
 * Reads clips from XML and plays them on objects of the scene. read_clip() makes tracks of keys
 * and a list of timed calls; queue_clip() ties such a clip to an object in a Playing, and
 * Clips::step() moves it on. Clips on different tracks of an object run together and their motions
 * add up, while those on the same track wait for each other. Stopping only marks a Playing as
 * ended; step() removes it from the list when its loops are done.
 */
#include "engine/clip_data.hpp"
#include "engine/log.hpp"
#include "engine/stage.hpp"
#include <sstream>

// ---- reading

static std::string_view trimmed(std::string_view s) {
    // The cast matters: isspace() is undefined for negative characters, which UTF-8 bytes can be.
    while (!s.empty() && isspace(uint8_t(s.front())))
        s.remove_prefix(1);
    while (!s.empty() && isspace(uint8_t(s.back())))
        s.remove_suffix(1);
    return s;
}

// Splits the text at its bars. "0: 1 2 | 0.5: 3" gives (1, 2) at 0 and (3, 3) at 0.5, since a
// single number serves for both axes. The result is never empty, which value() and picture() rely
// on.
static std::vector<ClipData::Key> read_keys(std::string_view text, ClipData::Track::What what, const std::string &where) {
    std::vector<ClipData::Key> keys;
    while (!text.empty()) {
        auto bar = text.find('|');
        std::string part(text.substr(0, bar));
        text = bar == text.npos ? std::string_view{} : text.substr(bar + 1);
        ClipData::Key key{};
        std::istringstream in(part);
        char colon = 0;
        if (!(in >> key.at >> colon) || colon != ':')
            throw LayoutError(where + ": \"" + part + "\" is no key (TIME: VALUE)");
        if (what == ClipData::Track::sprite) {
            std::string rest;
            std::getline(in, rest);
            key.sprite = trimmed(rest);
        } else {
            if (!(in >> key.value.x))
                throw LayoutError(where + ": \"" + part + "\" lacks its value");
            if (!(in >> key.value.y))
                key.value.y = key.value.x;
        }
        // Equal times are allowed and make a jump: from that moment on the later key counts.
        if (!keys.empty() && key.at < keys.back().at)
            throw LayoutError(where + ": the keys are not in order");
        keys.push_back(std::move(key));
    }
    if (keys.empty())
        throw LayoutError(where + " has no keys");
    return keys;
}

std::shared_ptr<const ClipData> read_clip(pugi::xml_node node, const std::string &outer) {
    auto clip = std::make_shared<ClipData>();
    clip->name = node.attribute("name").as_string();
    const std::string where = outer + ": clip " + clip->name;
    clip->length = node.attribute("length").as_float();
    clip->loop = node.attribute("loop").as_bool();
    clip->starts = node.attribute("auto").as_bool();
    // The clip's ease is the default for tracks that name none.
    const char *ease = node.attribute("ease").as_string("linear");
    // The position in this list becomes the track's What, so the order must match that enum.
    constexpr std::array kinds{"move", "scale", "turn", "alpha", "sprite"};
    for (auto child : node.children()) {
        std::string_view kind = child.name();
        if (kind == "call") {
            clip->calls.push_back({child.attribute("at").as_float(), child.attribute("do").as_string(), child.attribute("value").as_string()});
            continue;
        }
        auto k = std::ranges::find(kinds, kind);
        if (k == kinds.end())
            throw LayoutError(where + " has no tracks named " + std::string(kind));
        auto what = ClipData::Track::What(k - kinds.begin());
        clip->tracks.push_back({what, child.attribute("target").as_string(), ease_named(child.attribute("ease").as_string(ease)),
                                read_keys(child.attribute("keys").as_string(), what, where)});
        // A key beyond the given length extends the clip; a call does not, and one that lies later
        // than the end is never reached.
        clip->length = std::max(clip->length, clip->tracks.back().keys.back().at);
    }
    // call_until() walks the list in order of time. Calls at the same time keep the order of the
    // file.
    std::ranges::stable_sort(clip->calls, {}, &ClipData::Call::at);
    return clip;
}

const std::vector<std::shared_ptr<const ClipData>> &shared_clips() {
    static std::filesystem::path read_from;
    static std::vector<std::shared_ptr<const ClipData>> all;
    // Read again only when the layout folder changes. Clips that are playing hold their data
    // themselves, so clearing the list does not end them.
    if (read_from != stage().layouts) {
        read_from = stage().layouts;
        all.clear();
        pugi::xml_document file;
        if (file.load_file((read_from / "clips.xml").c_str()))
            for (auto clip : file.document_element().children("clip"))
                all.push_back(read_clip(clip, "clips.xml"));
    }
    return all;
}

Vec2 ClipData::Track::value(float at) const {
    auto next = std::ranges::upper_bound(keys, at, {}, &Key::at);
    if (next == keys.begin())
        return keys.front().value;
    if (next == keys.end())
        return keys.back().value;
    const Key &a = next[-1], &b = *next;
    // The divisor is above 0, because upper_bound() found b later than the time and a is not
    // later. With a linear ease, keys 0: 0 and 2: 10 give 2.5 at 0.5.
    return lerp(a.value, b.value, eased(ease, (at - a.at) / (b.at - a.at)));
}

// Pictures do not blend: the last key reached holds until the next one.
const std::string &ClipData::Track::picture(float at) const {
    auto next = std::ranges::upper_bound(keys, at, {}, &Key::at);
    return next == keys.begin() ? keys.front().sprite : next[-1].sprite;
}

// ---- playing

static constexpr int own_tracks = 100; // from here on: clips that start by themselves

// One run of a clip on an object, either playing or waiting for its track. The object is held
// weakly and may vanish at any time; the clip's data is shared and stays.
struct Clips::Playing {
    Weak<Object> on;
    Weak<ClipSet> set;
    std::shared_ptr<const ClipData> clip;
    ClipOptions how;
    std::vector<Weak<Object>> targets, before; // and those of the clip that it follows
    double at = 0;
    // Index of the next call due; a new round sets it back to 0.
    size_t called = 0;
    bool waits = false; // behind another one on its track
    bool ended = false;

    // Looks up the targets when the clip's turn comes, not when it is queued. targets[i] belongs
    // to tracks[i], so a target that is not found keeps its place as null.
    void begin() {
        for (auto &t : clip->tracks)
            targets.push_back(t.target.empty() ? on.get() : on->find(t.target));
    }
    void call_until(double time) {
        // The object and the end are checked anew after each call, since an action may destroy the
        // one or bring about the other. The count moves on before the action runs, so the same
        // call is not repeated from within it.
        while (called < clip->calls.size() && clip->calls[called].at <= time && on && !ended) {
            auto &c = clip->calls[called++];
            call_action(*on, c.name, c.value);
        }
    }
    bool counts(const Object &o) const { return !ended && !waits && on == &o; }
    bool meant(const Object &o, int track) const { // by a stop of that track
        // A negative track means those below own_tracks, so clips that started by themselves go
        // on. Waiting clips are meant as well, unlike in counts().
        return !ended && on == &o && (track < 0 ? how.track < own_tracks : how.track == track);
    }
    // Takes back the motion of its targets, and once also that of the clip before it, whose last
    // pose had stayed. Sprites are not taken back.
    void rest() {
        for (auto *all : {&targets, &before})
            for (auto &t : *all)
                if (t)
                    t->motion = {};
        before.clear();
    }
    // Adds to the motion that is there, so rest() must have run for the clips sharing a target
    // before the first of them poses.
    void pose() const {
        for (size_t i = 0; i < targets.size(); i++) {
            Object *o = targets[i].get();
            if (!o)
                continue;
            const ClipData::Track &t = clip->tracks[i];
            if (t.what == ClipData::Track::sprite) {
                Sprite(o).set_sprite(t.picture(float(at)));
                continue;
            }
            Vec2 v = t.value(float(at));
            switch (t.what) {
            case ClipData::Track::move: o->motion.move += v; break;
            case ClipData::Track::scale: o->motion.scale = o->motion.scale * v; break;
            case ClipData::Track::turn: o->motion.turn += v.x; break;
            case ClipData::Track::alpha: o->motion.alpha *= v.x; break;
            default: break;
            }
        }
    }
};

Clips::Clips() = default;
Clips::~Clips() = default;
void Clips::clear() { all.clear(); }
Clips &clips() {
    static Clips c;
    return c;
}

void Clips::step(double seconds) {
    // A pass of its own: if resting and posing were mixed, the second clip on a target would wipe
    // out the motion of the first.
    for (size_t i = 0, n = all.size(); i < n; i++) {
        Playing &p = *all[i];
        if (p.ended || p.waits)
            continue;
        if (!p.on || !p.on->live()) { // switched off: no end, the picture stays
            p.ended = true;
            continue;
        }
        p.rest();
        p.at += seconds * p.how.speed * (p.set ? p.set->speed : 1);
    }
    for (size_t i = 0, n = all.size(); i < n; i++) {
        Playing &p = *all[i];
        if (p.ended || p.waits)
            continue;
        const double length = p.clip->length;
        // A looping clip of length 0 ends at once, as fmod() could not wrap its time.
        const bool round = p.at >= length, loops = p.how.loop && length > 0;
        p.call_until(std::min(p.at, length));
        // Going from 1.9 to 2.1 in a clip of length 2 runs the calls up to 2, then starts over and
        // runs those up to 0.1. Of a step that spans several rounds, those in the middle are
        // skipped.
        if (round && loops) {
            p.at = std::fmod(p.at, length);
            p.called = 0;
            p.call_until(p.at);
        } else
            p.at = std::min(p.at, length);
        p.pose();
        if (round && !loops) {
            // Set before the search and done(), so that this clip no longer occupies its track.
            // The next in line is woken first; what done() queues there lines up behind it.
            p.ended = true;
            for (auto &q : all)
                if (q->waits && !q->ended && q->on == p.on && q->how.track == p.how.track) {
                    q->waits = false;
                    q->begin();
                    q->before = p.targets;
                    break;
                }
            p.how.done();
        }
    }
    // Erased only here, so the indexes above stay valid. Clips added meanwhile may move the
    // pointers in the list, but not the Playing that p refers to.
    std::erase_if(all, [](auto &p) { return p->ended; });
}

// The object's own clips go before shared ones of the same name. An empty name takes the first of
// its own.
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
    if (!clip || !o.live()) {
        // The caller hears of the end even if nothing can play, so what it has planned for
        // afterwards still happens.
        how.done();
        return;
    }
    auto p = std::make_unique<Clips::Playing>();
    p->on = o;
    p->set = o.get<ClipSet>();
    // Either side can ask for the loop; the options cannot switch off a clip's own.
    how.loop |= clip->loop;
    p->clip = std::move(clip);
    p->how = std::move(how);
    auto &all = clips().all;
    p->waits = std::ranges::any_of(all, [&](auto &q) { return !q->ended && q->on == &o && q->how.track == p->how.track; });
    const bool begins = !p->waits;
    // Must come before the pose below, which works on the targets found here.
    if (begins)
        p->begin();
    all.push_back(std::move(p));
    if (begins)
        clips().pose(o); // the first picture at once: no flash of the end state
}

// Shows what plays on an object anew, after something began or ended between two steps.
void Clips::pose(const Object &o) {
    // Two passes for the same reason as in step(): poses add up and need a clean start.
    for (auto &p : all)
        if (p->counts(o))
            p->rest();
    for (auto &p : all)
        if (p->counts(o))
            p->pose();
}

// The picture stays as it was at that moment and done() is not called.
void stop_clips(Object &o, int track) {
    for (auto &p : clips().all)
        if (p->meant(o, track))
            p->ended = true;
}

// Like stop_clips(), but the motion is taken back too.
void undo_clips(Object &o, int track) {
    for (auto &p : clips().all)
        if (p->meant(o, track)) {
            p->ended = true;
            p->rest();
        }
    // Other clips may move the same targets, and their share was wiped out as well.
    clips().pose(o);
}

bool clip_playing(const Object &o, std::string_view name) {
    return std::ranges::any_of(clips().all, [&](auto &p) {
        // Clips of an object that was switched off remain in the list until the next step, so
        // live() is asked too.
        return p->counts(o) && o.live() && (name.empty() || p->clip->name == name);
    });
}

double clip_length(const Object &o, std::string_view name) {
    auto clip = find_clip(o, name);
    return clip ? clip->length : 0;
}

// The clip that plays on the track now; waiting ones do not count, and an idle track gives 0.
double clip_length(const Object &o, int track) {
    for (auto &p : clips().all)
        if (p->counts(o) && p->how.track == track)
            return p->clip->length;
    return 0;
}

void ClipSet::enabled() {
    int track = own_tracks;
    // Tracks 100, 101 and so on: with one for each, these clips run side by side. Enabling again
    // starts them anew on the same tracks.
    for (auto &c : all)
        if (c->starts)
            play_clip(*object(), c->name, {.track = track++});
}
