/*
 * Advances values over time. step() turns each tween's elapsed time into a share from 0 to 1,
 * eases it and hands it to the setter; those that finished are then told in the order in which
 * they ended, and ended entries are erased last. Stopping only marks an entry, so the list keeps
 * its indexes while setters and done run.
 */
#include "engine/motion/tween.hpp"
#include "engine/scene/stage.hpp"
#include <array>

float eased(Ease e, float t) {
    constexpr float pi = std::numbers::pi_v<float>;
    // The first half runs the curve at half size, the second mirrors it: quad gives .125 at .25
    // and .875 at .75.
    auto both = [t](auto in) { return t < .5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2; };
    auto quad = [](float x) { return x * x; };
    auto cubic = [](float x) { return x * x * x; };
    switch (e) {
    case Ease::linear: return t;
    case Ease::in_quad: return quad(t);
    case Ease::out_quad: return 1 - quad(1 - t);
    case Ease::in_out_quad: return both(quad);
    case Ease::in_cubic: return cubic(t);
    case Ease::out_cubic: return 1 - cubic(1 - t);
    case Ease::in_out_cubic: return both(cubic);
    case Ease::in_out_sine: return (1 - std::cos(pi * t)) / 2;
    case Ease::out_back: { // 5 % over
        // Starts at 1 - 2.2 + 1.2 = 0 and peaks near t = .64 at about 1.053.
        constexpr float s = 1.2f;
        return 1 + (s + 1) * cubic(t - 1) + s * quad(t - 1);
    }
    case Ease::smooth: return t * t * (3 - 2 * t);
    }
    return t;
}

Ease ease_named(std::string_view name) {
    // In the order of Ease: the index found is cast to the value.
    constexpr std::array names{"linear",    "in-quad",      "out-quad",    "in-out-quad", "in-cubic",
                               "out-cubic", "in-out-cubic", "in-out-sine", "out-back",    "smooth"};
    auto i = std::ranges::find(names, name);
    if (i == names.end())
        throw LayoutError("there is no ease \"" + std::string(name) + "\"");
    return Ease(i - names.begin());
}

Tweens &tweens() {
    static Tweens t;
    return t;
}

Tweens::Entry *Tweens::find(uint64_t id) const {
    Entry *e = entries.find(id);
    return e && !e->ended ? e : nullptr;
}

uint64_t Tweens::add(Tracked &owner, TweenOptions how, std::function<void(float)> set) {
    entries.add(owner, {++last, owner, std::move(how), std::move(set)});
    return last;
}

void Tweens::step(double seconds) {
    over.clear();
    // The count is fixed here: a tween added by a setter first moves in the next step.
    for (size_t i = 0, n = entries.size(); i < n; i++) {
        Entry &e = entries[i];
        e.ended |= !e.owner;
        if (e.ended)
            continue;
        e.past += seconds;
        double past = e.past - e.how.delay;
        if (past < 0)
            continue;
        double runs = e.how.seconds > 0 ? past / e.how.seconds : e.how.times ? e.how.times : 1;
        bool last = e.how.times && runs >= e.how.times;
        // Two runs of .5 s with swing: past .7 is 1.4 runs, so run 1 with share .4, turned to .6.
        // At 1.1 the last run is held at share 1, turned to 0.
        double run = last ? e.how.times - 1 : std::floor(runs);
        float share = last ? 1 : float(runs - run);
        if (e.how.swing && int64_t(run) % 2)
            share = 1 - share;
        // Zero or less: one that ended .03 s ago (-.03) is told before one that ended .01 s ago.
        if (last)
            over.push_back({e.how.seconds * e.how.times - past, i});
        // Both ends skip the curve, so rounding in it cannot miss them.
        stage().guard([&] { e.set(share == 0 || share == 1 ? share : eased(e.how.ease, share)); });
    }
    std::ranges::sort(over);
    // A setter or an earlier done may have stopped it meanwhile; then its own done is not called.
    for (auto [when, i] : over)
        if (Entry &e = entries[i]; !std::exchange(e.ended, true) && e.owner)
            stage().guard(e.how.done);
    entries.erase_if([](const Entry &e) { return e.ended; });
}

bool Tweens::running(uint64_t id) const {
    Entry *e = find(id);
    return e && e->owner;
}

void Tweens::stop(uint64_t id, bool finish) {
    Entry *e = find(id);
    if (!e)
        return;
    e->ended = true;
    if (finish && e->owner) {
        // An even number of swings ends where it began; an endless swing counts as even.
        e->set(e->how.swing && e->how.times % 2 == 0 ? 0 : 1);
        e->how.done();
    }
}
void Tweens::stop(const Tracked &owner, std::string_view name) {
    for (Entry &e : entries.of(owner))
        if (name.empty() || e.how.name == name)
            e.ended = true;
}

bool Tween::running() const { return tweens().running(id); }
void Tween::stop() { tweens().stop(id, false); }
void Tween::finish() { tweens().stop(id, true); }
void stop_tweens(const Object &o, std::string_view name) { tweens().stop(o, name); }

// From where the value is when the delay is over.
template <class T> static Tween glide(Object &o, T Object::*member, T to, TweenOptions how) {
    // The reference to o holds because the setter is called only while the owner, o itself, lives.
    return Tween(tweens().add(o, std::move(how), [&o, member, to, from = std::optional<T>()](float share) mutable {
        if (!from)
            from = o.*member;
        o.*member = share == 1 ? to : lerp(*from, to, share);
    }));
}
Tween move_to(Object &o, Vec2 to, TweenOptions how) { return glide(o, &Object::position, to, std::move(how)); }
Tween scale_to(Object &o, Vec2 to, TweenOptions how) { return glide(o, &Object::scale, to, std::move(how)); }
Tween turn_to(Object &o, float to, TweenOptions how) { return glide(o, &Object::angle, to, std::move(how)); }
Tween fade_to(Object &o, float to, TweenOptions how) {
    // A negative from means that the alpha has not been read yet.
    return Tween(tweens().add(o, std::move(how), [&o, to, from = -1.f](float share) mutable {
        if (from < 0)
            from = o.color.a;
        o.color.a = lerp(from, to, share);
    }));
}
