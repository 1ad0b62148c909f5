#pragma once
#include <string>

// The address of a page that the server names, with the query by which the portal's pages know the player. The session
// itself goes only where it is private. "" for anything but a web address. Never log it.
std::string session_page(const std::string &address);
