#pragma once
#include <map>
#include <vector>

namespace peer {

// What a message or a part of it is made of, for those who write messages without knowing their types.
struct Shape {
    enum Kind { byte, long_number, text, money, list, short_list, record } kind;
    enum Meaning { plain, user, card } meaning = plain; // of a record
    using Of = const Shape &(*)();                      // a function, since records may hold their like
    std::vector<Of> parts;                              // a record's members, or a list's element
};

// All that the lobby server and the tables can say, by number.
const std::map<int, Shape::Of> &messages_to_client();

} // namespace peer
