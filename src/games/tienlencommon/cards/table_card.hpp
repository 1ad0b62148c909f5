#pragma once
#include "games/common/show/card.hpp"
#include "games/tienlencommon/cards/positions.hpp"

struct PlayTimes {
    double move, down, delay; // a card's lift, its drop, and how much later the next one starts
    double lands(size_t card) const { return move + down + delay * card; }
};

// A card that travels over the table. A new move ends the one before it.
class TableCard final : public Card {
  public:
    Pose target; // where it lies, or will

    void set_Pos(Pose);
    void MoveTo(Pose, double seconds, double delay = 0, Ease = Ease::out_quad);
    void ObjCircleMove(Vec2 middle, Pose, double seconds, double delay = 0); // round that point, as its angle changes
    void move_divide(Pose from, Pose to, double seconds, double delay, bool open);
    void MoveReg(Pose lifted, Pose end, PlayTimes, double delay, bool big); // face up into the middle

  private:
    Pose from, to;
    std::optional<Vec2> around;
    Tween moving;

    Pose pose() const;
    void put(Pose);
    void glide_to(Pose, TweenOptions);
    void glide(float share);
    Routine Deal(double seconds, double delay, bool open);
    Routine CardReg(Pose lifted, PlayTimes, double delay, bool big);
};
