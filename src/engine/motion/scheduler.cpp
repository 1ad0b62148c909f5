/*
 * Keeps routines and delayed calls in one list and gives each its turn. start() takes a routine's
 * first step at once; after that run() collects what is due in a phase, sorts it and steps it, and
 * step() notes the next wait. Stopping only marks an entry; clean() erases it later, so entries
 * stay put while a round runs.
 */
#include "engine/motion/scheduler.hpp"
#include "engine/basics/log.hpp"
#include "engine/scene/stage.hpp"

Scheduler &scheduler() {
    static Scheduler s;
    return s;
}

struct Scheduler::Entry {
    uint64_t id;
    std::optional<Routine> routine;
    std::function<void()> call;
    MemberKey key{};
    Weak<Tracked> host;
    Weak<Object> on; // the host's object
    unsigned offs = 0;
    double due = 0;
    Wait::Kind phase = Wait::frame;
    uint64_t since = 0; // the frame in which its wait began
    bool ended = false;

    bool alive() const {
        if (ended || !host)
            return false;
        // A call outlives switching off and needs just its owner. A routine also ends if its
        // object went off and on again between two looks, as the count has then changed.
        return !routine || (on && on->switched_off() == offs && !routine->over());
    }
};

Scheduler::Scheduler() = default;
Scheduler::~Scheduler() = default;

void Scheduler::clear() { entries.clear(); }

void Scheduler::clean() {
    // The phase noted here came from the dropped inner routine, perhaps a fixed step; the outer
    // one goes on in a frame.
    for (size_t i = 0; i < entries.size(); i++)
        if (Entry &e = entries[i]; e.alive() && e.routine && e.routine->drop_inner())
            e.phase = Wait::frame;
    entries.erase_if([](const Entry &e) { return !e.alive(); });
}

bool Scheduler::running(uint64_t id) const {
    Entry *e = entries.find(id);
    return e && e->alive();
}

void Scheduler::stop(uint64_t id) {
    if (Entry *e = entries.find(id))
        e->ended = true;
}

uint64_t Scheduler::start(Tracked &host, Object *on, Routine r) {
    if (!on || !on->live()) {
        log_line("a routine was not started: {} is off", on ? on->name : "its host");
        return 0;
    }
    Entry &e =
        entries.add(host, {.id = ++last, .routine = std::move(r), .host = host, .on = on, .offs = on->switched_off()});
    // May start further entries and so raise last. The reference holds, as the list keeps entries
    // by pointer, and e.id is still the right one to return.
    step(e);
    return e.id;
}

uint64_t Scheduler::call(Tracked &owner, double seconds, MemberKey key, std::function<void()> f) {
    // With since at this frame even a delay of 0 has to wait: called in frame 10, it runs in frame
    // 11 at the earliest.
    entries.add(owner, {.id = ++last,
                        .call = std::move(f),
                        .key = key,
                        .host = owner,
                        .due = stage().now + std::max(0., seconds),
                        .phase = Wait::time,
                        .since = stage().frames});
    return last;
}

void Scheduler::cancel(const Tracked &owner, const MemberKey *key) {
    for (Entry &e : entries.of(owner))
        if (e.call && (!key || e.key == *key))
            e.ended = true;
}

void Scheduler::stop_all(const Tracked &host) {
    for (Entry &e : entries.of(host))
        if (e.routine)
            e.ended = true;
}

void Scheduler::step(Entry &e) {
    bool on = true;
    if (e.call) {
        e.ended = true;
        stage().guard(e.call);
    } else
        on = e.routine->step();
    if (!on) {
        e.ended = true;
        return;
    }
    if (e.routine) {
        const Wait &w = e.routine->wait();
        e.phase = w.kind;
        e.due = stage().now + w.seconds;
        e.since = stage().frames;
    }
}

void Scheduler::run(Wait::Kind phase) {
    // What is started or newly waits while this runs comes in a later round.
    due.clear();
    const Stage &s = stage();
    for (const Entry &e : entries.all()) {
        // End and fixed waits may fall due in the frame they began in; the others need a later
        // one.
        bool mine = phase == Wait::frame ? e.phase != Wait::end && e.phase != Wait::fixed : e.phase == phase;
        if (!mine || (phase == Wait::frame && e.since >= s.frames))
            continue;
        if (e.phase == Wait::time && e.due > s.now)
            continue;
        // At 5.0 a timer due at 4.98 runs before one due at 4.99, then come plain frame waits,
        // whose infinite due is capped to 5.0. The id breaks ties.
        due.push_back({std::min(e.due, s.now), e.id});
    }
    std::ranges::sort(due);
    for (size_t i = 0; i < due.size(); i++) {
        // Looked up again, since an earlier step of this round may have ended it.
        Entry *e = entries.find(due[i].second);
        if (!e || !e->alive())
            continue;
        // Asked only now, so it sees what earlier steps of this round did.
        if (e->phase == Wait::condition && !e->routine->wait().done())
            continue;
        step(*e);
    }
}

// ---- the interface

bool Task::running() const { return id && scheduler().running(id); }
void Task::stop() {
    if (id)
        scheduler().stop(id);
}

Task start(Component &host, Routine r) { return Task(scheduler().start(host, host.object(), std::move(r))); }
Task start(Object &host, Routine r) { return Task(scheduler().start(host, &host, std::move(r))); }
void stop_all(Component &host) { scheduler().stop_all(host); }
void stop_all(Object &host) { scheduler().stop_all(host); }

Task Component::start(Routine r) { return ::start(*this, std::move(r)); }
void Component::stop_all() { ::stop_all(*this); }
void Component::cancel_calls() { scheduler().cancel(*this, nullptr); }

Task call_later(Part &owner, double seconds, MemberKey key, std::function<void()> f) {
    return Task(scheduler().call(owner, seconds, key, std::move(f)));
}
void cancel_later(Part &owner, MemberKey key) { scheduler().cancel(owner, &key); }
