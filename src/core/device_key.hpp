#pragma once
#include <string>

// Secrets that may lie in the store, under a key that this device keeps: a copy of the store opens none of them
// elsewhere.
std::string locked(const std::string &secret);   // "" where no key can be kept
std::string unlocked(const std::string &stored); // "" for what another device locked, or nobody

std::string device_id(); // tells servers this device from others; the same at every start
