#pragma once
#include <initializer_list>
#include <string>
#include <utility>

// Web addresses. One with a query may hold a password or a session: never log it.

// Puts names and values behind an address; the values are escaped.
using Query = std::initializer_list<std::pair<const char *, std::string>>;
std::string with_query(std::string address, Query);

std::string url_escaped(const std::string &); // as a value, or one part of a path

bool is_web_address(const std::string &address); // http or https, with a plainly written host
bool is_on_this_machine(const std::string &address);

// Whether passwords and sessions may travel there: by https, or without leaving this machine.
bool is_private(const std::string &address);
