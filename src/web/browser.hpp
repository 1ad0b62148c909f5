#pragma once
#include <string>

// The desktop's browser. Nothing waits for it, so whether a page has opened is known only some frames later.

void open_in_browser(const std::string &address);
bool browser_has_failed(); // since this was last asked
