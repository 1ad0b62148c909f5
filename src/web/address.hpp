#pragma once
#include <initializer_list>
#include <string>
#include <utility>

// Web addresses. One with a query may hold a password or a session: never log it.

// Puts names and values behind an address; the values are escaped.
std::string with_query(std::string address, std::initializer_list<std::pair<const char *, std::string>> values);

bool is_web_address(const std::string &address); // http or https, with a host

// Whether passwords and sessions may travel there: https, or the very host of a server that is itself set to http, as
// the stand-in servers are.
bool is_private(const std::string &address);
