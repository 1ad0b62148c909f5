#pragma once
#include "engine/widgets/widgets.hpp"
#include "games/common/show/pose.hpp"

// Where cards and the things of a round lie. Places are 0 for me at the bottom, 1 right, 2 top and 3 left.

constexpr int PLACES = 4;
constexpr int BELOW_OPEN_CARDS = 0; // a sorting order; the balloons lie over what has it
constexpr int ABOVE_SEATS = 2;      // another, for cards in flight

struct CONST_NUM {
    static constexpr float CardDistance = 61.75f, CardDegree = 15;
};

// The hands of the others are fans that open towards the middle of the table. A layout may give them other shapes, each
// as the angle of the first card and the step to the next: dealt="120 10" held="270 0" opened="270 -12".
class PositionManager : public Component {
  public:
    enum Shape { DEALT, HELD, OPENED };
    struct Points {
        Vec2 hand, banner, bomb, heart;
    };

    Points of(int place) const; // they go with its seat
    Pose getCardPos(int place, int nowNum, int totalNum, Shape = HELD) const;
    Pose on_circle(int place, float degrees) const; // clockwise from the top
    bool first_on_top(int place, Shape) const;      // so that every card's corner shows

    // A card of a play in the middle, under so many later plays.
    static Pose played(int card, int nowNum, int totalNum, int later);
    static Pose summary(int nowNum, int totalNum); // the last play as a plain row
    static Vec2 vBezierPoint(int place);           // that a flight to the place opposite bends through

  private:
    static constexpr Vec2 CENTRED{-1, 0};
    Setting<Vec2> dealt{this, "dealt", CENTRED}, held{this, "held", CENTRED}, opened{this, "opened", CENTRED};
    Vec2 angles(Shape shape) const { return shape == DEALT ? *dealt : shape == HELD ? *held : *opened; }
};
