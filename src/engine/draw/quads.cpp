/*
 * Collects quads in runs of one texture and clip, then moves runs into earlier calls where nothing
 * they overlap forbids it. add() fills given and runs; gather() makes made and sorted from them.
 * clear() empties only the input, so calls() and vertices() keep the last result until the next
 * gather().
 */
#include "engine/draw/quads.hpp"

Quads::Quads() {
    given.reserve(most * 4);
    sorted.reserve(most * 4);
}

void Quads::clear() {
    runs.clear();
    given.clear();
}

// Does not ask full() itself; beyond that limit 16-bit indices no longer reach the corners.
void Quads::add(unsigned texture, const std::optional<Rect> &clip, const Vertex (&corners)[4], uint32_t colors) {
    if (runs.empty() || runs.back().texture != texture || runs.back().clip != clip)
        runs.push_back({texture, clip, 0, corners[0].at, corners[0].at, 0});
    Run &r = runs.back();
    r.quads++;
    for (const Vertex &v : corners) {
        r.low = {std::min(r.low.x, v.at.x), std::min(r.low.y, v.at.y)};
        r.high = {std::max(r.high.x, v.at.x), std::max(r.high.y, v.at.y)};
    }
    given.insert(given.end(), corners, corners + 4);
    if (colors != ~0u)
        for (auto v = given.end() - 4; v != given.end(); v++)
            v->color &= colors;
}

Rect Quads::around() const {
    if (runs.empty())
        return {};
    auto [low, high] = std::pair(runs[0].low, runs[0].high);
    for (const Run &r : runs) {
        low = {std::min(low.x, r.low.x), std::min(low.y, r.low.y)};
        high = {std::max(high.x, r.high.x), std::max(high.y, r.high.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void Quads::gather() {
    constexpr size_t reach = 256; // runs to look back at
    made.clear();
    for (size_t i = 0, old = 0; i < runs.size(); i++) {
        Run &r = runs[i];
        // Runs further back are not compared one by one. This run simply goes no lower than the
        // highest call among them.
        if (i > reach)
            old = std::max(old, runs[i - reach - 1].call);
        size_t call = old; // the first one after which nothing lies below this
        // Boxes that only touch do not count as overlapping.
        for (size_t j = i > reach ? i - reach : 0; j < i; j++)
            if (const Run &b = runs[j];
                b.call > call && b.low.x < r.high.x && r.low.x < b.high.x && b.low.y < r.high.y && r.low.y < b.high.y)
                call = b.call;
        // With textures 1, 2, 1, the third run joins call 0 if it lies clear of the second; if it
        // overlaps it, the search starts at call 1 and a new call 2 is made.
        while (call < made.size() && (made[call].texture != r.texture || made[call].clip != r.clip))
            call++;
        if (call == made.size())
            made.push_back({r.texture, r.clip, 0, 0});
        made[r.call = call].end += r.quads;
    }
    // So far end was a count. Counts 3 and 2 become the starts 0 and 3, and the copying below
    // moves each end up to 3 and 5.
    for (size_t begin = 0; Call & c : made) {
        const size_t quads = c.end;
        c.begin = c.end = begin;
        begin += quads;
    }
    sorted.resize(given.size());
    for (auto from = given.begin(); const Run &r : runs) {
        std::copy_n(from, r.quads * 4, sorted.begin() + ptrdiff_t(made[r.call].end * 4));
        made[r.call].end += r.quads;
        from += ptrdiff_t(r.quads * 4);
    }
}
