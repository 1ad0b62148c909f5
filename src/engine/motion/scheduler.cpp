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
        return !routine || (on && on->switched_off() == offs && !routine->over());
    }
};

Scheduler::Scheduler() = default;
Scheduler::~Scheduler() = default;

// Variables that die with their routines may call back: by then they are no part of the list.
void Scheduler::clear() { std::exchange(all, {}).clear(); }

void Scheduler::clean() {
    for (size_t i = 0; i < all.size(); i++)
        if (Entry &e = *all[i]; e.alive() && e.routine && e.routine->drop_inner())
            e.phase = Wait::frame;
    std::vector<std::unique_ptr<Entry>> over;
    for (auto &e : all)
        if (!e->alive())
            over.push_back(std::move(e));
    std::erase(all, nullptr);
}

Scheduler::Entry *Scheduler::find(uint64_t id) const {
    auto i = std::ranges::lower_bound(all, id, {}, [](auto &e) { return e->id; });
    return i != all.end() && (*i)->id == id ? i->get() : nullptr;
}

bool Scheduler::running(uint64_t id) const {
    Entry *e = find(id);
    return e && e->alive();
}

void Scheduler::stop(uint64_t id) {
    if (Entry *e = find(id))
        e->ended = true;
}

uint64_t Scheduler::start(Tracked &host, Object *on, Routine r) {
    if (!on || !on->live()) {
        log_line("a routine was not started: {} is off", on ? on->name : "its host");
        return 0;
    }
    auto entry = std::make_unique<Entry>();
    Entry &e = *entry;
    e.id = ++last;
    e.host = host;
    e.on = on;
    e.offs = on->switched_off();
    e.routine.emplace(std::move(r));
    all.push_back(std::move(entry));
    step(e);
    return e.id;
}

uint64_t Scheduler::call(Tracked &owner, double seconds, MemberKey key, std::function<void()> f) {
    auto e = std::make_unique<Entry>();
    e->id = ++last;
    e->host = owner;
    e->key = key;
    e->call = std::move(f);
    e->due = stage().now + std::max(0., seconds);
    e->phase = Wait::time;
    e->since = stage().frames;
    all.push_back(std::move(e));
    return last;
}

void Scheduler::cancel(const Tracked &owner, const MemberKey *key) {
    for (auto &e : all)
        if (e->call && e->host == &owner && (!key || e->key == *key))
            e->ended = true;
}

bool Scheduler::pending(const Tracked &owner) const {
    return std::ranges::any_of(all, [&](auto &e) { return e->call && e->alive() && e->host == &owner; });
}

void Scheduler::stop_all(const Tracked &host) {
    for (auto &e : all)
        if (e->routine && e->host == &host)
            e->ended = true;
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
    for (auto &e : all) {
        bool mine = phase == Wait::frame ? e->phase != Wait::end && e->phase != Wait::fixed : e->phase == phase;
        if (!mine || (phase == Wait::frame && e->since >= s.frames))
            continue;
        if (e->phase == Wait::time && e->due > s.now)
            continue;
        due.push_back({std::min(e->due, s.now), e->id});
    }
    std::ranges::sort(due);
    for (size_t i = 0; i < due.size(); i++) {
        Entry *e = find(due[i].second);
        if (!e || !e->alive())
            continue;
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
bool Component::calls_pending() const { return scheduler().pending(*this); }

Task call_later(Part &owner, double seconds, MemberKey key, std::function<void()> f) {
    return Task(scheduler().call(owner, seconds, key, std::move(f)));
}
void cancel_later(Part &owner, MemberKey key) { scheduler().cancel(owner, &key); }
