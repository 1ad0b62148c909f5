#pragma once
#include <string>

// Secrets that may lie in the store, under a key that this device keeps: a copy of the store opens none of them
// elsewhere. Where no file can be written, key and device id last for this run.
std::string locked(const std::string &secret);
std::string unlocked(const std::string &stored); // "" for what another device locked, or nobody

std::string random_bytes(size_t count); // for keys and salts

std::string device_id(); // tells servers this device from others; the same at every start
