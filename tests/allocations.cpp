/*
 * Replaces the global operator new with one that tallies the requests of each thread.
 */
#include "tests/allocations.hpp"
#include <cstdlib>
#include <new>

static thread_local Allocations taken;

Allocations allocations() { return taken; }

// Weak: the sanitizers have their own.
[[gnu::weak]] void *operator new(size_t size) {
    ++taken.count;
    taken.bytes += size;
    // malloc may answer a size of zero with null, which would be taken for exhaustion below.
    if (void *memory = std::malloc(size ? size : 1))
        return memory;
    throw std::bad_alloc();
}
[[gnu::weak]] void operator delete(void *memory) noexcept { std::free(memory); }
[[gnu::weak]] void operator delete(void *memory, size_t) noexcept { std::free(memory); }
