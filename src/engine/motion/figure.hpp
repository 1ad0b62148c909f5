#pragma once
#include "engine/motion/clip.hpp"
#include "engine/widgets/widgets.hpp"

// A jointed figure: an object whose clips are its animations (clip.hpp; mascot.xml shows one). Several tracks play
// together, each moving its own parts.
class Figure : public Widget {
  public:
    using Widget::Widget;
    void play(std::string_view animation, bool loop = false, int track = 0) const; // from its start, also while it runs
    void queue(std::string_view animation, bool loop = false, int track = 0) const; // behind what plays on the track
    void clear(int track = -1) const;                                               // the parts go back; -1: all tracks
    double length(std::string_view animation) const;
    void set_speed(float) const;
    // Every part whose sprite NAME has a sprite NAME-SKIN takes it, the others their own.
    void set_skin(std::string_view) const;
};

class FigureSkin final : public Component {
  public:
    std::string worn;
    struct Piece {
        Weak<Object> object;
        std::string base;
    };
    std::vector<Piece> pieces;
};
