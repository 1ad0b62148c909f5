#pragma once
#include "net/wire.hpp"
#include <typeinfo>

const std::vector<std::string> &hostile_bodies(); // what no honest server sends

// Feeds them to a message. rewrite reads a body and writes what it has understood.
void expect_sturdy(const char *name, std::string (*rewrite)(std::string_view body));

// All messages of a header:  expect_sturdy(HubMessages{});
template <class... M> void expect_sturdy(Messages<M...>) {
    (expect_sturdy(typeid(M).name(), [](std::string_view body) { return bytes_of(read<M>(body)); }), ...);
}
