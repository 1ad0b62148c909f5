#pragma once
#include "engine/draw/draw.hpp"
#include <optional>

// The quads of a picture, gathered into few calls: each draws those of one texture with one clip. What lies over
// something else stays over it; the rest may change its order.
class Quads {
  public:
    static constexpr size_t most = 65536 / 4; // as many as 16-bit indices reach
    struct Call {
        unsigned texture;
        std::optional<Rect> clip;
        size_t begin, end; // quads
    };
    Quads();
    void add(unsigned texture, const std::optional<Rect> &clip, const Vertex (&corners)[4],
             uint32_t colors = ~0u); // those bits
    bool full() const { return given.size() == most * 4; }
    void clear();
    Rect around() const; // all of them

    void gather(); // makes these two:
    const std::vector<Call> &calls() const { return made; }
    const std::vector<Vertex> &vertices() const { return sorted; }

  private:
    struct Run { // one after the other, alike
        unsigned texture;
        std::optional<Rect> clip;
        size_t quads;
        Vec2 low, high; // around them
        size_t call;
    };
    std::vector<Run> runs;
    std::vector<Vertex> given, sorted;
    std::vector<Call> made;
};
