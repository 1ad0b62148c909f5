/*
 * Reads the resident page count, the second number in Linux's statm, and turns it into megabytes
 * of a million bytes.
 */
#pragma once
#include <fstream>
#include <unistd.h>

inline double resident_megabytes() {
    long all = 0, resident = 0;
    if (!(std::ifstream("/proc/self/statm") >> all >> resident))
        throw std::runtime_error("the system does not say how much memory is in use");
    return double(resident) * double(sysconf(_SC_PAGESIZE)) / 1e6;
}
