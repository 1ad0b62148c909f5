#pragma once
#include "lobbyproto/messages_snail.hpp"

// One snail's race as the server has run it: sections that together are as long as the track.
class TimeTable {
  public:
    static constexpr float length = 862;

    TimeTable() = default;
    explicit TimeTable(const List<st00_SR_RACE> &); // sections that make no race give an empty one
    static TimeTable even(double seconds);          // one section

    bool empty() const { return sections.empty(); }
    double totalTime() const;

    struct Moment {
        float distance = length; // from the start
        int section = -1;        // -1: it has arrived
        bool bEvent = false;     // it has had a fright
    };
    Moment at(double seconds) const;

  private:
    struct Section {
        float distance;
        double time;
        bool bEvent;
    };
    std::vector<Section> sections;
};
