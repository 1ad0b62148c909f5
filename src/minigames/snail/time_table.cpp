/*
 * Turns the server's sections into track distances and seconds, and tells where a snail is at a
 * given time. The constructor scales the ranges to the track length, and at() walks through the
 * resulting list. An empty table answers as if the snail had arrived.
 */
#include "minigames/snail/time_table.hpp"
#include "engine/motion/tween.hpp"

TimeTable::TimeTable(const List<st00_SR_RACE> &info) {
    double sum = 0, time = 0;
    for (const st00_SR_RACE &section : info) {
        if (section.nTRAVELRANGE < 0 || section.nMOVETIME < 0)
            return;
        sum += section.nTRAVELRANGE;
        time += section.nMOVETIME;
    }
    // Guards the division below and also proves that there is a first section. Ranges of 1 and 3
    // become 215.5 and 646.5 of 862.
    if (sum == 0 || time == 0)
        return;
    bool frightened = false; // once a race
    for (const st00_SR_RACE &section : info) {
        const bool bEvent = section.nEVENT != 0 && !std::exchange(frightened, true);
        sections.push_back({float(section.nTRAVELRANGE / sum * length), section.nMOVETIME * .001, bEvent});
    }
    sections.front().bEvent = false; // nothing lies in the way at the start
}

TimeTable TimeTable::even(double seconds) {
    TimeTable table;
    table.sections = {{length, seconds, false}};
    return table;
}

double TimeTable::totalTime() const {
    double all = 0;
    for (const Section &section : sections)
        all += section.time;
    return std::round(all * 1000) / 1000; // equal milliseconds are equal times
}

TimeTable::Moment TimeTable::at(double seconds) const {
    float distance = 0;
    for (int i = 0; const Section &section : sections) {
        // The strict comparison skips sections of zero time, so the division cannot be by zero.
        if (seconds < section.time) {
            const float share = eased(section.bEvent ? Ease::out_quad : Ease::linear, float(seconds / section.time));
            return {distance + section.distance * share, i, section.bEvent};
        }
        seconds -= section.time;
        distance += section.distance;
        i++;
    }
    return {};
}
