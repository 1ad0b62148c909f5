#pragma once
#include "lobbyproto/records.hpp"
#include "peer/purse.hpp"
#include <cassert>
#include <deque>
#include <random>

namespace peer {

// The same numbers for the same seed, whatever the library.
class Chance {
  public:
    explicit Chance(unsigned seed) : numbers(seed) {}
    int roll(int from, int to) { return from + int(numbers() % unsigned(to - from + 1)); } // both included
    template <class List> auto &of(List &list) { return list[roll(0, int(list.size()) - 1)]; }

  private:
    std::mt19937 numbers;
};

struct Banks {                                     // of the portal itself
    ~Banks() { assert(gold == 0 && silver == 0); } // all that was paid out has come back with the last purse
    Purse gold, silver;
};

// Somebody in the portal: one of the crowd, or the player of a client.
struct Person {
    explicit Person(Banks &banks) : gold(&banks.gold), silver(&banks.silver), safe(&banks.gold) {}
    virtual ~Person() = default;

    std::string nick, photo, about;
    int sex = 0, played = 0, likes = 0;
    __FRIENDLOCATION where = __FRIENDLOCATION::OFFLINE;
    std::string game = "01"; // of the lobby or table where the person is or was last
    int channel = 1, room = 0;
    Purse gold, silver, safe;

    st00_PHOTO01 picture() const { return {photo, !photo.empty()}; }
    st00_USERLEVEL01 level() const { return {1 + played / 40, played % 40 * 100 / 40}; }
};

std::deque<Person> crowd(Banks &, Chance &, int size); // every name occurs once

// What people say in the chats.
extern const std::vector<std::string> small_talk, replies;

} // namespace peer
