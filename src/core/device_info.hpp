#pragma once
#include <string>

// What the servers hear about this device, beside its device_id().

std::string device_name(); // "[kind][its own name]model"
bool on_any_network();
bool on_local_network(); // by cable or Wi-Fi, not by mobile data
