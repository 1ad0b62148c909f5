#pragma once
#include <cstddef>

// What this thread has taken from the heap so far, freed or not.
struct Allocations {
    size_t count, bytes;
};
Allocations allocations();
