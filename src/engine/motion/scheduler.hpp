#pragma once
#include "engine/motion/owned.hpp"
#include "engine/motion/routine.hpp"

// Holds every running routine and every call that is due later. What falls due in one frame runs by due time, then by
// order of starting.
class Scheduler {
  public:
    Scheduler();
    ~Scheduler();
    void run(Wait::Kind phase); // frame (with times and conditions), fixed, end
    void clean();               // forgets what has ended; nothing runs meanwhile
    void clear();

    uint64_t start(Tracked &host, Object *on, Routine);
    uint64_t call(Tracked &owner, double seconds, MemberKey, std::function<void()>);
    void stop(uint64_t id);
    bool running(uint64_t id) const;
    void stop_all(const Tracked &host);
    void cancel(const Tracked &owner, const MemberKey *);
    int count() const { return int(entries.size()); }

  private:
    struct Entry;
    Owned<Entry> entries;
    std::vector<std::pair<double, uint64_t>> due;
    uint64_t last = 0;
    void step(Entry &);
};
Scheduler &scheduler();
