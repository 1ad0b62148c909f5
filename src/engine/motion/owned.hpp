#pragma once
#include "engine/basics/weak.hpp"
#include <algorithm>
#include <cstdint>
#include <map>
#include <memory>
#include <ranges>
#include <vector>

// All that runs of one kind (routines, tweens, clips), in the order of starting. What belongs to one owner is found
// without a look at the rest, so stopping it costs the same however much else goes on.
template <class Entry> class Owned {
  public:
    Entry &add(const Tracked &owner, Entry entry) {
        auto kept = std::make_unique<Entry>(std::move(entry));
        const auto listed = by_owner.emplace(&owner, kept.get());
        return *slots.emplace_back(std::move(kept), listed).entry;
    }

    size_t size() const { return slots.size(); }
    Entry &operator[](size_t index) const { return *slots[index].entry; }
    auto all() const {
        return slots | std::views::transform([](const Slot &slot) -> Entry & { return *slot.entry; });
    }
    Entry *find(uint64_t id) const { // for entries whose ids rise as they are added
        const auto found = std::ranges::lower_bound(slots, id, {}, [](const Slot &slot) { return slot.entry->id; });
        return found != slots.end() && found->entry->id == id ? found->entry.get() : nullptr;
    }
    // May hold what a dead owner at the same address has left behind.
    auto of(const Tracked &owner) const {
        const auto [first, last] = by_owner.equal_range(&owner);
        return std::ranges::subrange(first, last) |
               std::views::transform([](const auto &listed) -> Entry & { return *listed.second; });
    }

    // What dies with an entry may call back: by then the entry is no part of the list.
    template <class F> void erase_if(F over) {
        std::vector<std::unique_ptr<Entry>> dying;
        for (Slot &slot : slots)
            if (over(*slot.entry)) {
                by_owner.erase(slot.listed);
                dying.push_back(std::move(slot.entry));
            }
        std::erase_if(slots, [](const Slot &slot) { return !slot.entry; });
    }
    void clear() {
        erase_if([](const Entry &) { return true; });
    }

  private:
    using Index = std::multimap<const Tracked *, Entry *>;
    struct Slot {
        std::unique_ptr<Entry> entry;
        typename Index::iterator listed;
    };
    std::vector<Slot> slots;
    Index by_owner;
};
